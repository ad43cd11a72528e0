#include "engine/content/background.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/log.h"
#include "engine/base/main_queue.h"

namespace engine {
namespace {

class Worker {
public:
    ~Worker() {
        {
            std::lock_guard lock(mutex_);
            ending_ = true;
        }
        added_.notify_one();
        thread_.join();
    }

    void Add(std::function<void()> job) {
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
            if (ending_) return;
            const std::function<void()> job = std::move(jobs_.front());
            jobs_.pop_front();
            lock.unlock();
            RunGuarded("background job", job);
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable added_;
    std::deque<std::function<void()>> jobs_;
    bool ending_ = false;
    std::thread thread_{[this] { Run(); }};  // last: it uses the others
};

std::atomic<bool> on_main = false;

}  // namespace

void KeepBackgroundOnMain(bool on) { on_main = on; }

void InBackground(std::function<void()> job) {
    if (on_main) return PostToMain(std::move(job));
    static Worker worker;
    worker.Add(std::move(job));
}

}  // namespace engine
