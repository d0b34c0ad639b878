/*
 * Runs jobs on a thread of its own, with one condition for both directions: post() wakes the
 * thread, and the thread wakes finish(). A job stays in the queue while it runs, so an empty queue
 * means that all are done.
 */
#include "engine/platform/Worker.h"

#include <SDL.h>

#include "engine/platform/Log.h"

Worker::~Worker() {
    {
        const std::lock_guard held(lock);
        ending = true;
    }
    changed.notify_all();
    if (thread.joinable()) thread.join();
}

void Worker::post(std::function<void()> job) {
    {
        const std::lock_guard held(lock);
        jobs.push_back(std::move(job));
    }
    changed.notify_all();
    if (!thread.joinable()) thread = std::thread(&Worker::work, this);
}

void Worker::finish() {
    std::unique_lock held(lock);
    changed.wait(held, [this] { return jobs.empty(); });
}

void Worker::work() {
    std::unique_lock held(lock);
    while (true) {
        changed.wait(held, [this] { return ending || !jobs.empty(); });
        if (ending) return SDL_TLSCleanup();  // what SDL keeps for a thread that used it
        const auto& job = jobs.front();       // more jobs behind it don't move it
        // Held during the job, the lock would make post() wait for its end.
        held.unlock();
        guarded(job);
        held.lock();
        jobs.pop_front();
        changed.notify_all();
    }
}
