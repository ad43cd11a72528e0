#pragma once

#include <string>
#include <string_view>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"

// How other players are shown: names, badges, pictures, flags.
namespace app {

// What the service calls somebody: a team pro, an ambassador ... Null for everybody else.
struct PlayerLabel {
    const char* color;
    const char* term;
    const char* badge;  // in the atlas "00.common"
};
const PlayerLabel* FindLabel(packets::_e_client_label label);

// By which the player has marked somebody, 1 to 9; white for any other number.
engine::Color TagColor(int tag);

// Known players have a name in their colour and a badge; others have the name in `plain_color`, "#ffffff".
void SetHighlightPlayer_TMP(packets::_e_client_label label, std::string_view plain_color,
                            engine::Ref<engine::Text> name, engine::Ref<engine::Image> badge);

// Pictures that come with the client have these in their names; all others are downloaded.
inline constexpr std::string_view _strAvatar = "avata_0";
inline constexpr std::string_view _strClub = "club_mark_";
inline constexpr std::string_view _strTag = "tagicon_";
inline bool IsCustomAvatarImage(std::string_view name) {
    return !name.empty() && name.find(_strAvatar) == name.npos;
}
inline bool IsCustomMarkImage(std::string_view name) { return name.find(_strClub) == name.npos; }
inline bool IsCustomTagImage(std::string_view name) { return name.find(_strTag) == name.npos; }

// --- Flags, by their countries' codes
engine::Sprite GetNationalSprite(std::string_view code);  // "KR"
// Hidden when the player wants no flags.
void SettingNationalImage(engine::Ref<engine::Image> image, std::string_view code);

}  // namespace app
