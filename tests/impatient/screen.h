#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "tests/impatient/news.h"

namespace harness {
class Playthrough;
class TableWindow;
}  // namespace harness

namespace impatient {

struct Button {
    std::string name;
    std::shared_ptr<harness::TableWindow> window;  // null: in the lobby, or on a phone
};

// What the player sees and presses, on a PC in all windows. Each act is a line of a tour, so that these
// repeat the play.
class Screen {
public:
    Screen(harness::Playthrough& play, uint64_t seed);

    // Of the buttons that can be pressed, there or anywhere, the one that stands last in the list.
    std::optional<Button> Nearest(const std::vector<std::string>& names,
                                  const std::shared_ptr<harness::TableWindow>& there = nullptr) const;
    bool Shows(const std::string& name) const;  // a widget, or a text: "@" and its term

    void Press(const Button& button);
    void Wait(double seconds);
    void Do(const std::string& lines);
    void Note(const std::string& comment) { script_ += "# " + comment + '\n'; }

    double Now() const;
    const std::vector<std::string>& Told() const { return news_.Told(); }  // since the last press
    const std::string& Script() const { return script_; }

private:
    bool Offers(const Button& button) const;

    harness::Playthrough& play_;
    News news_;
    std::string script_;
    double waited_ = 0;  // since the last line of the script
};

}  // namespace impatient
