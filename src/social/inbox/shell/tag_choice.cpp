/*
 * Keeps one tag of a row chosen and raises Changed when the choice moves.
 */
#include "social/inbox/shell/tag_choice.h"

namespace social {

void TagChoice::SetTags(std::vector<std::string> terms) {
    chosen_ = 0;
    for (size_t i = 0; i < _tags.size() && i < terms.size(); ++i)
        _tags[i]->SetTagToggle(
            terms[i], [this, tag = int(i)](bool on) { Choose(on ? tag : 0); }, i == 0);
}

void TagChoice::Choose(int tag) {
    const bool changed = std::exchange(chosen_, tag) != tag;
    // Runs without a change too: taking off the first tag calls Choose(0), which must light it
    // again.
    for (size_t i = 0; i < _tags.size(); ++i) _tags[i]->SetSilent(int(i) == tag);
    if (changed) Changed.Raise(tag);
}

}  // namespace social
