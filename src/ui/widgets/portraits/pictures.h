#pragma once

#include "app/config/game_config.h"
#include "engine/content/web_pictures.h"

namespace ui {

// One of those that come with the client, with or without its file's ending.
engine::Sprite BuiltInAvatar(std::string_view name);

// A picture that somebody has uploaded, kept on disk. `done` gets an empty one when it can't be had. Names
// come from other players: one that could lead out of the store is refused.
[[nodiscard]] engine::WebPictures::Load LoadStoredPicture(app::ImageStore store, const std::string& name,
                                                          std::function<void(const engine::Sprite&)> done);

}  // namespace ui
