#pragma once

#include "ui/widgets/portraits/player_portrait.h"

namespace ui {

// A portrait with the player's name and label beside it.
class UserPortrait : public engine::Component {
public:
    // Nothing without a picture's name.
    void Set(const std::string& url, const std::string& name, packets::_e_client_label label,
             PlayerPortrait::Done onComplete = {});

private:
    engine::Ref<PlayerPortrait> _portrait;
    engine::Ref<engine::Image> _imageLabel;
    engine::Ref<engine::Text> _textName;
    std::string baseColor_;
    EXPOSE(UserPortrait, _portrait, _imageLabel, _textName)
};

}  // namespace ui
