#include "tests/harness/log/errors.h"

#include "engine/base/log.h"

namespace harness {
namespace {

ErrorWatch* watch = nullptr;

ErrorWatch& Watch() {
    if (!watch) throw std::logic_error("errors can be announced only inside a test");
    return *watch;
}

// The client's lines for developers tell of small things, too, such as a press that came too early. Of these,
// only its alarms count.
bool IsNote(const std::string& text) {
    return text.find("::<Err>") != text.npos && text.find("Logical Exception") == text.npos;
}

}  // namespace

void ExpectError(std::string text) { Watch().announced_.push_back({std::move(text), true}); }
void AllowError(std::string text) { Watch().announced_.push_back({std::move(text), false}); }

ErrorWatch::ErrorWatch(Report report) : report_(std::move(report)) {
    watch = this;
    listening_ = engine::ListenToLog([this](const engine::LogEvent& event) {
        if (event.kind == engine::LogKind::Error) OnError(event.text);
    });
}

ErrorWatch::~ErrorWatch() {
    watch = nullptr;
    for (const Announced& error : announced_)
        if (error.owed) report_("This error was expected, but not logged: " + error.text);
}

void ErrorWatch::OnError(const std::string& text) {
    bool known = false;
    for (Announced& error : announced_) {
        if (text.find(error.text) == text.npos) continue;
        known = true;
        error.owed = false;
    }
    if (!known && !IsNote(text)) report_("An error was logged: " + text);
}

}  // namespace harness
