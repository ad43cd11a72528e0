#pragma once

#include "engine/ui/image.h"
#include "ui/widgets/portraits/pictures.h"

namespace rankings {

// A ranking's picture. The image is hidden until it has arrived.
[[nodiscard]] inline engine::WebPictures::Load LoadBoardPicture(const std::string& name,
                                                                engine::Ref<engine::Image> image) {
    image->Show(false);
    return ui::LoadStoredPicture(app::ImageStore::rankingboard, name, [image](const engine::Sprite& picture) {
        image->Set(picture);
        image->Show(!picture.Empty());
    });
}

}  // namespace rankings
