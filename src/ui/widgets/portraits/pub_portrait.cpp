/*
 * Keeps a requested picture name until the portrait is active, then loads it once and shows the
 * result. A new name drops the earlier load first.
 */
#include "ui/widgets/portraits/pub_portrait.h"

#include "ui/widgets/portraits/pictures.h"

namespace ui {

void PubPortrait::SetAvatar(const std::string& imageName) {
    Clear();
    pending_ = imageName;
    ShowCustomAvatar();
}

void PubPortrait::ShowCustomAvatar() {
    if (pending_.empty() || !IsActive()) return;
    // The exchange empties the name, so a later OnShown starts no second load.
    load_ = LoadStoredPicture(app::ImageStore::pub, std::exchange(pending_, {}),
                              [this](const engine::Sprite& picture) {
                                  _imageCustom->Set(picture);
                                  _imageCustom->Show(!picture.Empty());
                              });
}

void PubPortrait::Clear() {
    load_.reset();
    pending_.clear();
    _imageCustom->Hide();
}

}  // namespace ui
