/*
 * Writes log lines under a mutex and passes them on to listeners on the main thread. WriteLog
 * first writes the line on the calling thread, then builds an event if anybody listens, and raises
 * it at once or through the main queue. The least kind and the written switch hold back only the
 * written line, not the event. The list keeps weak pointers, so a listener lives as long as the
 * handle from ListenToLog.
 */
#include "engine/base/log.h"

#include <cxxabi.h>
#include <execinfo.h>
#include <fmt/chrono.h>

#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <vector>

#include "engine/base/log_level.h"
#include "engine/base/main_queue.h"

namespace engine {
namespace {

struct Log {
    std::mutex mutex;  // guards the next three
    FILE* file = stderr;
    bool written = true;
    LogKind least = LogKind::Info;

    // Main thread only.
    std::vector<std::weak_ptr<LogListener>> listeners;
    bool raising = false;
    // Read by all threads, so that lines nobody listens to cost no event.
    std::atomic<int> listener_count = 0;
};

// Never destroyed: threads may still log while the program ends.
Log& TheLog() {
    static Log& log = *new Log;
    return log;
}

void Write(LogKind kind, const std::string& text) {
    Log& log = TheLog();
    std::lock_guard lock(log.mutex);
    // The order of LogKind matters here and for the letter below: with Warning as the least, Info
    // is dropped, and Error, being 2, picks the E.
    if (!log.written || kind < log.least) return;
    auto now = std::chrono::system_clock::now();
    auto milliseconds =
        std::chrono::duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count() % 1000;
    fmt::print(log.file, "{:%H:%M:%S}.{:03} {} {}\n",
               fmt::localtime(std::chrono::system_clock::to_time_t(now)), milliseconds,
               "IWE"[static_cast<int>(kind)], text);
    // Flushed line by line, so that what was logged before a crash is in the file.
    std::fflush(log.file);
}

std::string Stack() {
    std::array<void*, 24> frames;
    int count = backtrace(frames.data(), static_cast<int>(frames.size()));
    char** names = backtrace_symbols(frames.data(), count);
    std::string stack;
    // Starts at 2 to leave out the logging functions' own frames at the top.
    for (int i = 2; names && i < count; ++i) stack.append(names[i]).push_back('\n');
    // backtrace_symbols allocates one block for all names, so a single free releases them.
    std::free(names);
    return stack;
}

void Raise(const LogEvent& event) {
    Log& log = TheLog();
    // A listener that logs comes back here through WriteLog; without this it would call itself
    // without end.
    if (log.raising) return;
    log.raising = true;
    // A copy, because a listener may add others while it runs, which would invalidate an iterator
    // over the real list. Locking each pointer keeps that listener alive through its call.
    auto snapshot = log.listeners;
    for (auto& known : snapshot) {
        auto listener = known.lock();
        if (!listener) continue;
        try {
            (*listener)(event);
        } catch (const std::exception& error) {
            Write(LogKind::Error, fmt::format("log listener: {}", error.what()));
        }
    }
    log.raising = false;
}

}  // namespace

void WriteLog(LogKind kind, std::string text) {
    Write(kind, text);
    if (TheLog().listener_count == 0) return;
    // The stack is taken now, on the thread that logged; once the event comes out of the queue,
    // those frames are gone.
    LogEvent event{kind, std::move(text), kind == LogKind::Error ? Stack() : std::string()};
    if (OnMainThread()) return Raise(event);
    PostToMain([event = std::move(event)] { Raise(event); });
}

void LogCaught(std::string_view where) {
    try {
        // Throws the exception being handled once more to learn its type. Outside a catch block
        // there is none, and the program would end.
        throw;
    } catch (const std::exception& error) {
        int status = 0;
        std::unique_ptr<char, void (*)(void*)> type(
            abi::__cxa_demangle(typeid(error).name(), nullptr, nullptr, &status), std::free);
        LogError("{}: {} ({})", where, error.what(), type ? type.get() : typeid(error).name());
    } catch (...) {
        LogError("{}: something that is no exception was thrown", where);
    }
}

std::shared_ptr<void> ListenToLog(LogListener listener) {
    Log& log = TheLog();
    // The deleter keeps the count in step with the living listeners. The expired entry stays in
    // the list until the next listener is added.
    std::shared_ptr<LogListener> known(new LogListener(std::move(listener)), [](LogListener* gone) {
        --TheLog().listener_count;
        delete gone;
    });
    std::erase_if(log.listeners, [](auto& old) { return old.expired(); });
    log.listeners.push_back(known);
    ++log.listener_count;
    return known;
}

void SetLogFile(const std::filesystem::path& path) {
    FILE* file = path.empty() ? stderr : std::fopen(path.c_str(), "ae");
    // Must come before the lock: LogError takes the same mutex, which can't be locked twice by one
    // thread.
    if (!file) return LogError("{}: can't be written, the log stays where it was", path.string());
    Log& log = TheLog();
    std::lock_guard lock(log.mutex);
    if (log.file != stderr) std::fclose(log.file);
    log.file = file;
}

void SetLeastWritten(LogKind kind) {
    std::lock_guard lock(TheLog().mutex);
    TheLog().least = kind;
}

void SetLogWritten(bool written) {
    std::lock_guard lock(TheLog().mutex);
    TheLog().written = written;
}

}  // namespace engine
