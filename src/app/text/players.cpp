#include "app/text/players.h"

#include "app/game_setting_manager.h"
#include "app/ui_util.h"

namespace app {

void SetHighlightPlayer_TMP(packets::_e_client_label label, std::string_view plain_color,
                            engine::Ref<engine::Text> name, engine::Ref<engine::Image> badge) {
    struct Highlight {
        std::string_view color;
        const char* badge;
    };
    const Highlight highlights[] = {{plain_color, nullptr},       {plain_color, nullptr},
                                    {"#ffad00", "icon-teampro"},  {"#e8ca7e", "icon-ambassador"},
                                    {"#1d9bf0", "icon-partners"}, {"#1d9bf0", "icon-partners"},
                                    {"#d2a6ff", "icon-streamer"}};
    if (size_t(label) >= std::size(highlights)) return;
    const Highlight& highlight = highlights[size_t(label)];
    name->SetColor(UIUtil::ColorByHex(highlight.color));
    if (!badge) return;
    if (highlight.badge) badge->Set("00.common", highlight.badge);
    badge->GetObject().SetActive(highlight.badge != nullptr);
}

engine::Sprite GetNationalSprite(std::string_view code) {
    constexpr const char* kFlags = "099.national_flag";
    std::string name(code.empty() || code == "OO" ? "00" : code);
    for (char& letter : name) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    const engine::Sprite flag = engine::Sprites::Find(kFlags, name);
    return flag.Empty() ? engine::Sprites::Find(kFlags, "00") : flag;
}

void SettingNationalImage(engine::Ref<engine::Image> image, std::string_view code) {
    if (!image) return;
    const bool wanted = GameSettingManager::Instance()->IsShowFlag();
    if (wanted) image->Set(GetNationalSprite(code));
    image->GetObject().SetActive(wanted);
}

}  // namespace app
