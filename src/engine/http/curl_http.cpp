/*
 * Runs transfers on one worker thread around a curl multi handle and brings their results back to
 * the main thread. Send keeps the callbacks in waiting_ and hands the request to the worker as a
 * task; the number ties the two sides together. When curl is done, the reply is posted to the main
 * thread, which looks the callback up by that number. Posts hold the map weakly, so one that runs
 * after the client is gone finds nothing.
 */
#include "engine/http/curl_http.h"

#include <signal.h>

#include <mutex>
#include <thread>

#include "engine/base/main_queue.h"
#include "engine/http/curl_transfer.h"

namespace engine {

class CurlHttp::Worker {
public:
    explicit Worker(std::weak_ptr<WaitingMap> waiting)
        : waiting_(std::move(waiting)), multi_(curl_multi_init()), thread_([this] { Run(); }) {}

    ~Worker() {
        // Set by a task, so the flag needs no lock and the waiting thread wakes up. After the join
        // this thread may touch transfers_, whose handles must leave the multi handle before they
        // are cleaned up.
        Do([this] { stopping_ = true; });
        thread_.join();
        for (auto& [number, transfer] : transfers_) curl_multi_remove_handle(multi_, transfer->Handle());
        transfers_.clear();
        curl_multi_cleanup(multi_);
    }

    void Start(int number, HttpRequest request, bool with_progress) {
        CurlTransfer::Report report;
        if (with_progress)
            report = [this, number](auto progress) { PostProgress(number, std::move(progress)); };
        // Shared because std::function has to be copyable, and so must what the task captures.
        auto transfer = std::make_shared<CurlTransfer>(number, std::move(request), std::move(report));
        Do([this, number, transfer] {
            transfers_[number] = transfer;
            curl_multi_add_handle(multi_, transfer->Handle());
        });
    }

    void Cancel(int number) {
        Do([this, number] { Remove(number); });
    }

private:
    // Hands a task to the thread.
    void Do(std::function<void()> task) {
        {
            std::lock_guard lock(mutex_);
            tasks_.push_back(std::move(task));
        }
        // A wakeup that comes before the poll is not lost: the next poll then returns at once.
        curl_multi_wakeup(multi_);
    }

    void Run() {
        // A peer that hangs up while something is written must not end the program.
        sigset_t pipe;
        sigemptyset(&pipe);
        sigaddset(&pipe, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &pipe, nullptr);
        while (!stopping_) {
            curl_multi_poll(multi_, nullptr, 0, 60'000, nullptr);  // woken by bytes, time limits and tasks
            std::vector<std::function<void()>> tasks;
            {
                std::lock_guard lock(mutex_);
                // Taken out in one go, so that tasks run without the lock and in the order they
                // were given: a start comes before its cancel.
                tasks.swap(tasks_);
            }
            for (auto& task : tasks) task();
            int running = 0, left = 0;
            curl_multi_perform(multi_, &running);
            while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
                if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
            }
        }
    }

    void Finish(CURL* handle, CURLcode result) {
        CurlTransfer* transfer = nullptr;
        curl_easy_getinfo(handle, CURLINFO_PRIVATE, &transfer);
        int number = transfer->Number();
        // The reply is made here, on the worker, so a file is written off the main thread. It must
        // happen before Remove, which lets go of the transfer.
        PostToMain([waiting = waiting_, number, reply = transfer->Finish(result)] {
            auto known = waiting.lock();
            // The entry leaves the map before the callback runs, so the callback may send or
            // cancel freely. After a cancel there is no entry and the reply is dropped.
            auto found = known ? known->extract(number) : WaitingMap::node_type();
            if (found && found.mapped().on_reply) found.mapped().on_reply(reply);
        });
        Remove(number);
    }

    void PostProgress(int number, std::shared_ptr<CurlTransfer::Progress> progress) {
        PostToMain([waiting = waiting_, number, progress = std::move(progress)] {
            // Set before the numbers are read, so bytes that arrive from now on can cause a new
            // report.
            progress->reported = true;
            auto known = waiting.lock();
            auto found = known ? known->find(number) : WaitingMap::iterator();
            if (!known || found == known->end()) return;
            auto on_progress = found->second.on_progress;  // a copy: it may cancel its own request
            on_progress(progress->loaded, progress->total);
        });
    }

    void Remove(int number) {
        auto found = transfers_.find(number);
        if (found == transfers_.end()) return;
        curl_multi_remove_handle(multi_, found->second->Handle());
        transfers_.erase(found);
    }

    std::weak_ptr<WaitingMap> waiting_;
    CURLM* multi_;
    std::map<int, std::shared_ptr<CurlTransfer>> transfers_;  // the thread's own, as is `stopping_`
    bool stopping_ = false;
    std::mutex mutex_;
    std::vector<std::function<void()>> tasks_;
    // Declared last, because the thread starts at once and uses the members above.
    std::thread thread_;
};

CurlHttp::CurlHttp() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    worker_ = std::make_unique<Worker>(waiting_);
}

// worker_ is the last member and goes first, so its thread has ended before waiting_ is freed.
CurlHttp::~CurlHttp() = default;

int CurlHttp::Send(HttpRequest request, Callback on_reply) {
    int number = ++last_number_;
    auto on_progress = std::exchange(request.on_progress, nullptr);
    bool with_progress = on_progress != nullptr;
    // Entered before the worker starts, so that a quick reply finds its callbacks. Numbers begin
    // at 1.
    waiting_->emplace(number, Waiting{std::move(on_reply), std::move(on_progress)});
    worker_->Start(number, std::move(request), with_progress);
    return number;
}

void CurlHttp::Cancel(int number) {
    // Erasing silences even a reply that is already posted. An unknown or finished number does
    // nothing.
    if (waiting_->erase(number) > 0) worker_->Cancel(number);
}

namespace {

Http* replacement = nullptr;

}  // namespace

Http* ReplaceHttp(Http* http) { return std::exchange(replacement, http); }

Http& TheHttp() {
    if (replacement) return *replacement;
    // Made at the first call without a replacement, so the thread starts no sooner.
    static CurlHttp real;
    return real;
}

}  // namespace engine
