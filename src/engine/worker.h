// A thread beside the game's, for what takes long and touches nothing of the game. First come, first served.
#pragma once

#include <condition_variable>
#include <deque>
#include <future>
#include <mutex>
#include <thread>

namespace engine {

class Worker {
public:
    // What is still waiting when the worker goes is never done.
    template <class Job> auto ask(Job job)
    {
        std::packaged_task<decltype(job())()> task(std::move(job));
        auto answer = task.get_future();
        {
            const std::lock_guard guard(lock_);
            jobs_.emplace_back(std::move(task));
        }
        comes_.notify_one();
        return answer;
    }

private:
    void work(const std::stop_token& stop)
    {
        std::unique_lock guard(lock_);
        while (comes_.wait(guard, stop, [this] { return !jobs_.empty(); }) && !stop.stop_requested()) {
            auto job = std::move(jobs_.front());
            jobs_.pop_front();
            guard.unlock();
            job();
            guard.lock();
        }
    }

    std::mutex lock_;
    std::condition_variable_any comes_;
    std::deque<std::packaged_task<void()>> jobs_;
    std::jthread thread_{[this](const std::stop_token& stop) { work(stop); }};
};

}
