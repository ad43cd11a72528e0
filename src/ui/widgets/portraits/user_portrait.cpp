/*
 * Fills the picture, the badge and the name beside it in one call.
 */
#include "ui/widgets/portraits/user_portrait.h"

#include "app/ui_util.h"

namespace ui {

void UserPortrait::Set(const std::string& url, const std::string& name, packets::_e_client_label label,
                       PlayerPortrait::Done onComplete) {
    if (url.empty() || !_portrait) return;
    // Read only while it is empty, so later calls pass the colour found at the first.
    if (baseColor_.empty()) baseColor_ = app::UIUtil::HexByColor(_textName->GetColor());
    GetObject().SetActive(true);
    _portrait->Clear();
    _portrait->SetAvatar(url, std::move(onComplete));
    _portrait->SetUserBadge(label, baseColor_, _textName, _imageLabel);
    _textName->Set(name);
    _textName->Show(!name.empty());
}

}  // namespace ui
