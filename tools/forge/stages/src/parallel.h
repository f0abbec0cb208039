#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <thread>
#include <vector>

// Does the numbered jobs on a few threads; each job must write to its own place. Jobs within jobs stay on their thread.
inline void in_parallel(int jobs, const std::function<void(int)>& work)
{
    constexpr int thread_count = 3;
    thread_local bool is_worker = false;
    if (is_worker || jobs == 1) {
        for (int job = 0; job < jobs; ++job) work(job);
        return;
    }
    std::atomic<int> next = 0;
    std::vector<std::exception_ptr> failures(thread_count);
    std::vector<std::jthread> threads;
    for (std::exception_ptr& failure : failures)
        threads.emplace_back([&] {
            is_worker = true;
            try {
                for (int job; (job = next++) < jobs;) work(job);
            } catch (...) {
                failure = std::current_exception();
            }
        });
    threads.clear(); // waits for them
    for (const std::exception_ptr& failure : failures)
        if (failure) std::rethrow_exception(failure);
}
