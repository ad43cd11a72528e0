/*
 * Keeps the function that made a text's words beside the text, to run it again when the language
 * changes. Writing again on the same text reuses its component.
 */
#include "slots/framework/base/look/term_text.h"

namespace slots {

void TermText::Write(engine::Text& text, Words words) {
    const engine::Ref<TermText> known = text.GetObject().Get<TermText>();
    TermText& own = known ? *known : text.GetObject().Add<TermText>();
    engine::Terms::Changed().Add(&own, &TermText::OnLanguageChanged);
    own.written = words();
    own.make = std::move(words);
    text.Set(own.written);
}

void TermText::OnLanguageChanged() {
    const engine::Ref<engine::Text> text = GetObject().Get<engine::Text>();
    // Any other content was written by somebody else since, and stays.
    if (!make || !text || text->Get() != written) return;
    written = make();
    text->Set(written);
}

}  // namespace slots
