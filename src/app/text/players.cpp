/*
 * Chooses colours, badges and flags for players and puts them on the screen's objects. Labels,
 * tags and country codes each have a fallback for values without an entry, and the two setters
 * also show or hide the picture, so a reused row doesn't keep the previous player's badge or flag.
 */
#include "app/text/players.h"

#include "app/game_setting_manager.h"
#include "app/palette.h"
#include "app/ui_util.h"

namespace app {

// Rows follow the label's numbers from 2 on: label 4 is row 2, "krv_parthers". The table is static
// because callers get a pointer into it.
const PlayerLabel* FindLabel(packets::_e_client_label label) {
    constexpr int kFirst = 2;
    static constexpr PlayerLabel kLabels[] = {{"#ffad00", "krv_team_pros", "icon-teampro"},
                                              {"#e8ca7e", "krv_ambassador", "icon-ambassador"},
                                              {"#1d9bf0", "krv_parthers", "icon-partners"},
                                              {"#1d9bf0", "krv_fpeople", "icon-partners"},
                                              {"#d2a6ff", "krv_streamer", "icon-streamer"}};
    const int row = int(label) - kFirst;
    return row >= 0 && row < std::ssize(kLabels) ? &kLabels[row] : nullptr;
}

// The tag is the index, so the order of the colours matters.
engine::Color TagColor(int tag) {
    constexpr engine::Color kColors[] = {TAG_DEFAULT, TAG_RED, TAG_YELLOW,      TAG_ORANGE, TAG_PINK,
                                         TAG_BLUE,    TAG_SKY, TAG_YELLOWGREEN, TAG_GREEN,  TAG_PUPPLE};
    return kColors[tag >= 0 && tag < std::ssize(kColors) ? tag : 0];
}

void SetHighlightPlayer_TMP(packets::_e_client_label label, std::string_view plain_color,
                            engine::Ref<engine::Text> name, engine::Ref<engine::Image> badge) {
    // Labels up to 1 are plain players. A higher one without a row returns early and leaves name
    // and badge untouched.
    const PlayerLabel* known = FindLabel(label);
    if (!known && int(label) > 1) return;  // one that this version doesn't know
    name->SetColor(UIUtil::ColorByHex(known ? known->color : plain_color));
    if (!badge) return;
    if (known) badge->Set("00.common", known->badge);
    badge->GetObject().SetActive(known != nullptr);
}

engine::Sprite GetNationalSprite(std::string_view code) {
    constexpr const char* kFlags = "099.national_flag";
    std::string name(code.empty() || code == "OO" ? "00" : code);
    // The cast matters: std::tolower is undefined for negative values, which a plain char can
    // hold.
    for (char& letter : name) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    const engine::Sprite flag = engine::Sprites::Find(kFlags, name);
    return flag.Empty() ? engine::Sprites::Find(kFlags, "00") : flag;
}

void SettingNationalImage(engine::Ref<engine::Image> image, std::string_view code) {
    if (!image) return;
    // The setting is read at each call, so a flag already on the screen changes with the next
    // call.
    const bool wanted = GameSettingManager::Instance()->IsShowFlag();
    if (wanted) image->Set(GetNationalSprite(code));
    image->GetObject().SetActive(wanted);
}

}  // namespace app
