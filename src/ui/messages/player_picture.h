#pragma once

#include "engine/ui/image.h"

namespace ui {

// A player as banners show one: a picture that comes with the client or that the player has uploaded, and the
// flag.
class PlayerPicture : public engine::Component {
public:
    void Set(const std::string& picture, std::string_view flag);

private:
    engine::Ref<engine::Image> _avatar, _flag;
    EXPOSE(PlayerPicture, _avatar, _flag)
};

}  // namespace ui
