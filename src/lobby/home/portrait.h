#pragma once

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/text/players.h"
#include "ui/widgets/pictures/image_loader_utility.h"

namespace lobby {

// The player's own picture: one that comes with the client, or one that the player has uploaded.
inline void ShowOwnPicture(const engine::Ref<engine::Image>& portrait) {
    const std::string& name = app::AccountManager::Instance()->avatarImageName;
    if (app::IsCustomAvatarImage(name))
        return ui::ImageLoaderUtility::LoadImage(
            app::GameConfig::Current().Images(app::ImageStore::user) + name, portrait, {}, {},
            engine::Sprites::Find("common", "player"));
    ui::ImageLoaderUtility::CancelActiveLoad(portrait);
    portrait->Set("avatar", name.empty() ? "avata_000" : name.substr(0, name.find('.')));
}

}  // namespace lobby
