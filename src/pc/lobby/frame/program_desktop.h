#pragma once

#include "pc/lobby/frame/linked_desktop.h"

namespace pc {

// While it lives, pc/desktop works on this desktop, and on the program's real settings, preferences and
// tables.
class ProgramDesktop : private WindowHost {
public:
    explicit ProgramDesktop(Desktop& own) : desktop_(own) {}

private:
    WindowSettings Settings() const override;
    int64_t UserNumber() const override;
    std::optional<std::vector<TableWindowEntry>> TableWindows() const override;
    int GetInteger(std::string_view key) override;
    void SetInteger(std::string_view key, int value) override;
    void InOneStep(const std::function<void()>& change) override;

    LinkedDesktop desktop_;
    DesktopScope scope_{desktop_, *this};
};

}  // namespace pc
