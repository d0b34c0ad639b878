#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

// Does jobs in the background, one after another, in the order in which they came.
class Worker {
public:
    Worker() = default;
    ~Worker();  // waits for the job in hand and drops the others
    void post(std::function<void()> job);
    void finish();  // waits until all jobs are done

private:
    void work();
    std::mutex lock;
    std::condition_variable changed;
    std::deque<std::function<void()>> jobs;  // the first one is in hand
    bool ending = false;
    std::thread thread;  // starts with the first job
};
