#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/settings/game_settings.h"

namespace app {

// One member of the settings document.
struct SettingMember {
    enum class Kind { Flag, Number, Text };

    std::string key;
    Kind kind{};
    bool bet = false;        // a preset of the bet controls
    bool seen = false;       // tables show it
    engine::Json missing;    // what a document without it means, for the catalogue
    std::optional<int> max;  // larger values are brought down

    std::function<engine::Json(const GameSettings&)> write;
    // False when the value can't be understood; the setting then stays as it was.
    std::function<bool(GameSettings&, const engine::Json&)> read;
    std::function<void(GameSettings&)> set_missing;

    static const std::vector<SettingMember>& All();  // in the document's order
    // The member of a quick-bet button. They are numbered from 0.
    static const std::string& PresetKey(bool tournament, bool omaha, bool post_flop, int button);
};

}  // namespace app
