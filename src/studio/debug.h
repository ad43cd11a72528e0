#pragma once

#include <fmt/format.h>

#include <chrono>
#include <string>
#include <string_view>

#include "engine/base/log.h"

namespace studio {

// Developer lines, each with a prefix that says who writes: QNDebug::Log("Lobby", "{} tables", count).
//
// Log and LogErr write only while the test log is switched on; tests hear of errors always. What a player's log
// must show goes to engine::LogError.
class QNDebug {
public:
    using Stamp = std::chrono::system_clock::time_point;
    template <class... Args>
    using Format = fmt::format_string<Args...>;

    enum class LogColor { Default, Green, Yellow, Red, Blue, Pink };

    inline static bool showLog = false;
    inline static bool showErrors = false;  // also without the log

    template <class... Args>
    static void Log(std::string_view prefix, Format<Args...> format, Args&&... args) {
        if (showLog) Write(Line::Plain, prefix, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void LogErr(std::string_view prefix, Format<Args...> format, Args&&... args) {
        if (showLog || showErrors) Write(Line::Error, prefix, fmt::format(format, std::forward<Args>(args)...));
    }
    static void Log(std::string_view message, LogColor color);

    // These always write. LogIn answers the moment from which LogOut and LogTime count.
    template <class... Args>
    static Stamp LogIn(std::string_view prefix, Format<Args...> format, Args&&... args) {
        const Stamp now = std::chrono::system_clock::now();
        Write(Line::In, prefix, fmt::format(format, std::forward<Args>(args)...));
        return now;
    }
    template <class... Args>
    static void LogOut(std::string_view prefix, Stamp since, Format<Args...> format, Args&&... args) {
        Write(Line::Out, prefix, fmt::format(format, std::forward<Args>(args)...), since);
    }
    template <class... Args>
    static void LogTime(std::string_view prefix, Stamp since, Format<Args...> format, Args&&... args) {
        Write(Line::Time, prefix, fmt::format(format, std::forward<Args>(args)...), since);
    }
    template <class... Args>
    static void LogTemp(std::string_view prefix, Format<Args...> format, Args&&... args) {
        Write(Line::Temp, prefix, fmt::format(format, std::forward<Args>(args)...));
    }

private:
    enum class Line { Plain, Error, In, Out, Time, Temp };
    static void Write(Line line, std::string_view prefix, std::string_view message, Stamp since = {});
};

// Remembers the prefix, and the moment of its last LogIn, for an object that lives long.
class QNDebugEx {
public:
    explicit QNDebugEx(std::string prefix) : prefix_(std::move(prefix)) {}

    template <class... Args>
    void Log(QNDebug::Format<Args...> format, Args&&... args) const {
        QNDebug::Log(prefix_, format, std::forward<Args>(args)...);
    }
    template <class... Args>
    void LogErr(QNDebug::Format<Args...> format, Args&&... args) const {
        QNDebug::LogErr(prefix_, format, std::forward<Args>(args)...);
    }
    template <class... Args>
    void LogIn(QNDebug::Format<Args...> format, Args&&... args) {
        since_ = QNDebug::LogIn(prefix_, format, std::forward<Args>(args)...);
    }
    template <class... Args>
    void LogOut(QNDebug::Format<Args...> format, Args&&... args) const {
        QNDebug::LogOut(prefix_, since_, format, std::forward<Args>(args)...);
    }
    // Before the first LogIn there is no time to tell: a plain line.
    template <class... Args>
    void LogWithElapseTime(QNDebug::Format<Args...> format, Args&&... args) const {
        if (since_ == QNDebug::Stamp{}) return Log(format, std::forward<Args>(args)...);
        QNDebug::LogTime(prefix_, since_, format, std::forward<Args>(args)...);
    }

private:
    std::string prefix_;
    QNDebug::Stamp since_{};
};

}  // namespace studio
