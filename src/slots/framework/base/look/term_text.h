#pragma once

#include <functional>
#include <string>

#include "app/text/term.h"
#include "engine/ui/text.h"

namespace slots {

// Words that are made in code, on a text that follows the language all the same: in the PC program the player
// may change it in the lobby, while the machine stands beside it.
class TermText : public engine::Component {
public:
    using Words = std::function<std::string()>;
    static void Write(engine::Text& text, Words words);

private:
    void OnLanguageChanged();

    Words make;
    std::string written;  // since then, somebody may have written something else
    EXPOSE(TermText)
};

// A term with values: ShowTerm(*freeSpinCount, "slot_1047_spins", spins);
template <class... Values>
void ShowTerm(engine::Text& text, std::string term, Values... values) {
    TermText::Write(text, [=] { return app::FillTerm(term, values...); });
}

}  // namespace slots
