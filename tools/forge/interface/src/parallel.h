#pragma once

#include <atomic>
#include <exception>
#include <thread>
#include <vector>

// Calls work(0) to work(count - 1) on a few threads; the first failure is thrown again at the end.
template <typename Work> void in_parallel(int count, const Work& work)
{
    constexpr int thread_count = 4;
    std::atomic<int> next = 0;
    std::vector<std::exception_ptr> failures(thread_count);
    {
        std::vector<std::jthread> threads;
        for (std::exception_ptr& failure : failures)
            threads.emplace_back([&] {
                try {
                    for (int i; (i = next++) < count;) work(i);
                } catch (...) {
                    failure = std::current_exception();
                    next = count;
                }
            });
    }
    for (const std::exception_ptr& failure : failures)
        if (failure) std::rethrow_exception(failure);
}
