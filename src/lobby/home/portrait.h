#pragma once

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/text/players.h"
#include "ui/widgets/pictures/web_image_loader.h"

namespace lobby {

// The player's own picture: one that comes with the client, or one that the player has uploaded.
inline void ShowOwnPicture(const engine::Ref<ui::WebImageLoader>& portrait) {
    if (!portrait) return;
    const std::string& name = app::AccountManager::Instance()->avatarImageName;
    if (app::IsCustomAvatarImage(name))
        portrait->Set(app::GameConfig::Current().Images(app::ImageStore::user) + name);
    else
        portrait->Set(engine::Sprites::Find("avatar", name.substr(0, name.find('.'))));
}

}  // namespace lobby
