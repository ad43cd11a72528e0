/*
 * A mutex-guarded queue of jobs that any thread fills and the main thread empties in order. Jobs
 * run with the mutex released, so they may post further ones, which the same drain then runs as
 * well.
 */
#include "engine/base/main_queue.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/log.h"

namespace engine {
namespace {

struct Queue {
    std::mutex mutex;
    std::condition_variable posted;
    std::deque<std::function<void()>> jobs;
};

// Never destroyed: threads may still post while the program ends.
Queue& TheQueue() {
    static Queue& queue = *new Queue;
    return queue;
}

// Set while the program's globals are initialised, which happens on the thread that started it.
const std::thread::id kMainThread = std::this_thread::get_id();

}  // namespace

void PostToMain(std::function<void()> job) {
    Queue& queue = TheQueue();
    {
        std::lock_guard lock(queue.mutex);
        queue.jobs.push_back(std::move(job));
    }
    queue.posted.notify_one();
}

void DrainMainQueue() {
    Queue& queue = TheQueue();
    std::unique_lock lock(queue.mutex);
    while (!queue.jobs.empty()) {
        auto job = std::move(queue.jobs.front());
        queue.jobs.pop_front();
        lock.unlock();
        RunGuarded("job of the main queue", job);
        job = nullptr;  // what it holds may post again when it goes
        lock.lock();
    }
}

bool OnMainThread() { return std::this_thread::get_id() == kMainThread; }

bool DrainMainQueueUntil(const std::function<bool()>& condition, std::chrono::milliseconds longest) {
    auto end = std::chrono::steady_clock::now() + longest;
    Queue& queue = TheQueue();
    while (true) {
        DrainMainQueue();
        if (condition()) return true;
        std::unique_lock lock(queue.mutex);
        // A job posted since the drain ends the wait at once. The condition is looked at again
        // only after a job arrives, so a change made without posting isn't noticed before the time
        // is over.
        if (!queue.posted.wait_until(lock, end, [&] { return !queue.jobs.empty(); })) return false;
    }
}

}  // namespace engine
