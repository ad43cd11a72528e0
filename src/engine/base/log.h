// The program's log. Every line goes to the log file (or the terminal) and, as an event, to the listeners.
//
//   // Text from outside goes in as an argument, never as the pattern.
//   LogError("{}: {} is no colour", file, word);
//   // Until `listening` is dropped.
//   auto listening = ListenToLog([](const LogEvent& event) { ... });
#pragma once
#include <fmt/format.h>

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

enum class LogKind { Info, Warning, Error };

struct LogEvent {
    LogKind kind;
    std::string text;
    std::string stack;  // of errors only; one frame a line, for addr2line
};

// May be called from any thread.
void WriteLog(LogKind kind, std::string text);

template <class... Args>
void LogInfo(fmt::format_string<Args...> pattern, Args&&... args) {
    WriteLog(LogKind::Info, fmt::format(pattern, std::forward<Args>(args)...));
}
template <class... Args>
void LogWarning(fmt::format_string<Args...> pattern, Args&&... args) {
    WriteLog(LogKind::Warning, fmt::format(pattern, std::forward<Args>(args)...));
}
template <class... Args>
void LogError(fmt::format_string<Args...> pattern, Args&&... args) {
    WriteLog(LogKind::Error, fmt::format(pattern, std::forward<Args>(args)...));
}

// For `catch (...)` blocks: logs what was thrown, after the name of the place that caught it.
void LogCaught(std::string_view where);

// Runs the call. What it throws is logged with the name, and goes no further. Answers whether it ran through.
template <class Call>
bool RunGuarded(std::string_view name, Call&& call) {
    try {
        std::forward<Call>(call)();
        return true;
    } catch (...) {
        LogCaught(name);
        return false;
    }
}

// Listeners are called on the main thread only: at once for lines of the main thread, through the main queue
// for those of other threads. What a listener itself logs is written, but raises no event.
using LogListener = std::function<void(const LogEvent&)>;
[[nodiscard]] std::shared_ptr<void> ListenToLog(LogListener listener);

// Lines go to standard error until a file is set. An empty path leads back there.
void SetLogFile(const std::filesystem::path& path);

// Switched off, nothing is written, but listeners still hear of everything.
void SetLogWritten(bool written);

}  // namespace engine
