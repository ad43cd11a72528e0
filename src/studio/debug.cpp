/*
 * Formats developer lines and passes them to the engine's log. Write puts the time, prefix,
 * message and elapsed milliseconds into the layout of its kind of line; it tests no switch, so its
 * callers decide whether to write. The coloured Log tests showLog itself and goes past Write
 * unless the colour is Default.
 */
#include "studio/debug.h"

#include "engine/data/dates.h"
#include "engine/data/numbers.h"

namespace studio {
namespace {

// The local time of day, to the millisecond.
std::string TimeText(QNDebug::Stamp now) {
    return engine::DateText(engine::ToLocal(std::chrono::time_point_cast<engine::Ticks>(now)),
                            "HH:mm:ss.fff");
}

}  // namespace

void QNDebug::Write(Line line, std::string_view prefix, std::string_view message, Stamp since) {
    // {0} time, {1} prefix, {2} message, {3} milliseconds since the start
    static constexpr std::string_view kLines[] = {
        "<{0}>         {1}::{2}",      "<{0}>         {1}::<Err>{2}", "<{0}>          {1}::==> {2}",
        "<{0}>{3}       {1}::<== {2}", "<{0}>{3}       {1}::{2}",     "<{0}>         {1}::<Temp>{2}"};
    // Without a start, since is the clock's epoch and elapsed means nothing; only the layouts for
    // Out and Time print {3}.
    const Stamp now = std::chrono::system_clock::now();
    const double elapsed = std::chrono::duration<double, std::milli>(now - since).count();
    engine::WriteLog(line == Line::Error ? engine::LogKind::Error : engine::LogKind::Info,
                     fmt::format(fmt::runtime(kLines[size_t(line)]), TimeText(now), prefix, message,
                                 engine::ShortestText(elapsed)));
}

void QNDebug::Log(std::string_view message, LogColor color) {
    // Indexed by LogColor, so both must keep the same order.
    static constexpr std::string_view kCodes[] = {"", "#00FF22", "#FAD656", "#F60000", "#0000F6", "#F600F6"};
    if (!showLog) return;
    if (color == LogColor::Default) return Write(Line::Plain, "", message);
    engine::LogInfo("<color={}><{}>         {}</color>", kCodes[size_t(color)],
                    TimeText(std::chrono::system_clock::now()), message);
}

}  // namespace studio
