#pragma once

#include "engine/content/web_pictures.h"
#include "engine/ui/image.h"

namespace ui {

// The picture of a venue. It is loaded once the portrait is shown.
class PubPortrait : public engine::Component {
public:
    void SetAvatar(const std::string& imageName);
    void ShowCustomAvatar();
    void Clear();
    void OnShown() override { ShowCustomAvatar(); }

private:
    engine::Ref<engine::Image> _imageCustom;
    std::string pending_;
    engine::WebPictures::Load load_;
    EXPOSE(PubPortrait, _imageCustom)
};

}  // namespace ui
