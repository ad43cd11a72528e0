#pragma once

#include "app/text/term.h"

namespace app {

// What to say in a box. The player may choose another language while it is open, on the PC in another window:
// what is given by its term is then said anew, and a finished text stays as it is.
class Words {
public:
    Words(std::string text = {}) : text_(std::move(text)) {}
    Words(const char* text) : text_(text) {}
    explicit Words(std::function<std::string()> make) : make_(std::move(make)) {}

    std::string Text() const { return make_ ? make_() : text_; }
    bool Empty() const { return Text().empty(); }

private:
    std::string text_;
    std::function<std::string()> make_;
};

// As FillTerm: Say("krv_time_before", hours).
template <class... Values>
Words Say(std::string_view term, const Values&... values) {
    return Words([term = std::string(term), ... values = engine::PatternValue(values)] {
        return FillTerm(term, values...);
    });
}

}  // namespace app
