/*
 * Looks a term up under its override first and falls back to the plain id.
 */
#include "slots/framework/base/slot_machine_localization.h"

namespace slots {

std::string LocalizationSystem::GetText(const std::string& id) {
    if (id.empty()) return {};
    if (!overrideScriptID.empty())
        if (auto text = app::TextOfTerm(id + "#" + overrideScriptID)) return *text;
    return engine::Terms::Text(id);
}

}  // namespace slots
