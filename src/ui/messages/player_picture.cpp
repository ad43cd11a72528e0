/*
 * Shows a player's uploaded picture from the user image store, or else one that comes with the
 * client, and the flag.
 */
#include "ui/messages/player_picture.h"

#include "app/config/game_config.h"
#include "app/text/players.h"
#include "ui/widgets/pictures/image_loader_utility.h"

namespace ui {

void PlayerPicture::Set(const std::string& picture, std::string_view flag) {
    // The client's own pictures lose their file ending: "avata_003.png" becomes "avata_003". An
    // empty name gives "avata_000".
    if (app::IsCustomAvatarImage(picture))
        ImageLoaderUtility::LoadImage(app::GameConfig::Current().Images(app::ImageStore::user) + picture,
                                      _avatar, {}, {}, engine::Sprites::Find("common", "player"));
    else
        _avatar->Set("avatar", picture.empty() ? "avata_000" : picture.substr(0, picture.find('.')));
    app::SettingNationalImage(_flag, flag);
}

}  // namespace ui
