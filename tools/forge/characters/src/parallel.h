#pragma once
#include <atomic>
#include <functional>
#include <thread>
#include <vector>

constexpr int thread_count = 3;

// Does the numbered jobs on a few threads; each job must write to its own place.
inline void in_parallel(size_t jobs, const std::function<void(size_t)>& work)
{
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> threads;
    for (int i = 0; i < thread_count; ++i)
        threads.emplace_back([&] {
            for (size_t job; (job = next++) < jobs;) work(job);
        });
}
