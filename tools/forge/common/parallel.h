#pragma once

#include <algorithm>
#include <atomic>
#include <exception>
#include <thread>
#include <vector>

// Calls work(0) to work(count - 1) on as many threads as the machine runs at once. Each call must write to its own
// place. Jobs within jobs stay on their thread; the first failure is thrown again at the end.
template <class Work> void in_parallel(std::size_t count, const Work& work)
{
    const unsigned thread_count = std::max(1u, std::thread::hardware_concurrency());
    thread_local bool is_worker = false;
    if (is_worker || count <= 1) {
        for (std::size_t i = 0; i < count; ++i) work(i);
        return;
    }
    std::atomic<std::size_t> next = 0;
    std::vector<std::exception_ptr> failures(thread_count);
    {
        std::vector<std::jthread> threads;
        for (std::exception_ptr& failure : failures)
            threads.emplace_back([&] {
                is_worker = true;
                try {
                    for (std::size_t i; (i = next++) < count;) work(i);
                } catch (...) {
                    failure = std::current_exception();
                    next = count;
                }
            });
    }
    for (const std::exception_ptr& failure : failures)
        if (failure) std::rethrow_exception(failure);
}
