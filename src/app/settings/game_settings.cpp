/*
 * Finds a language's code by its name in the engine's table; the name must match exactly.
 */
#include "app/settings/game_settings.h"

#include "engine/content/terms.h"

namespace app {

std::string_view GameSettings::GetLanguageCodeByLanguage(std::string_view name) {
    for (const engine::Language& language : engine::Terms::kLanguages)
        if (language.name == name) return language.code;
    return "ko";
}

}  // namespace app
