/*
 * Runs jobs one after another on a single worker thread and sends each follow-up to the main
 * queue. With KeepBackgroundOnMain set, the work goes through the main queue too, and no worker is
 * started for it.
 */
#include "engine/content/background.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "engine/draw/picture_files.h"

namespace engine {
namespace {

struct Job {
    std::function<void()> work, then;

    void Run() {
        // The exchange empties `work`, so what it captured is released before `then` can run. A
        // throwing job is logged, and its follow-up still comes.
        RunGuarded("background job", std::exchange(work, nullptr));
        if (then) PostToMain(std::move(then));
    }
};

class Worker {
public:
    ~Worker() {
        {
            std::lock_guard lock(mutex_);
            ending_ = true;
        }
        added_.notify_one();
        StopPictureFiles();  // closing the program waits for no picture
        thread_.join();
    }

    void Add(Job job) {
        {
            std::lock_guard lock(mutex_);
            jobs_.push_back(std::move(job));
        }
        added_.notify_one();
    }

private:
    void Run() {
        std::unique_lock lock(mutex_);
        while (true) {
            added_.wait(lock, [&] { return ending_ || !jobs_.empty(); });
            // Ending goes before waiting jobs: they are dropped with their follow-ups, and only
            // the one already running is finished.
            if (ending_) return;
            Job job = std::move(jobs_.front());
            jobs_.pop_front();
            lock.unlock();
            job.Run();
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable added_;
    std::deque<Job> jobs_;
    bool ending_ = false;
    std::thread thread_{[this] { Run(); }};  // last: it uses the others
};

std::atomic<bool> on_main = false;

}  // namespace

void KeepBackgroundOnMain(bool on) { on_main = on; }

void InBackground(std::function<void()> job, std::function<void()> then) {
    Job both{std::move(job), std::move(then)};
    if (on_main) return PostToMain([both = std::move(both)]() mutable { both.Run(); });
    // The thread starts with the first job that needs it and is joined when the program's statics
    // are destroyed.
    static Worker worker;
    worker.Add(std::move(both));
}

}  // namespace engine
