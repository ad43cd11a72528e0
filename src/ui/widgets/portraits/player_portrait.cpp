#include "ui/widgets/portraits/player_portrait.h"

#include <fmt/format.h>

#include "app/game_setting_manager.h"
#include "app/text/players.h"
#include "engine/data/numbers.h"
#include "ui/widgets/portraits/pictures.h"

namespace ui {

using namespace engine;

void PlayerPortrait::SetAvatar(const std::string& imageName, Done onComplete) {
    Set(imageName, std::move(onComplete), false);
}
void PlayerPortrait::SetAvatarLoading(const std::string& imageName, Done onComplete) {
    Set(imageName, std::move(onComplete), true);
}

void PlayerPortrait::Set(const std::string& imageName, Done onComplete, bool failureCounts) {
    failureCounts_ = failureCounts;
    if (imageName == mImageName && _imageAvatar->GetObject().Active()) {
        loaded_ = true;
        return;
    }
    // Seats are drawn anew at every hand: a picture on its way isn't asked for again.
    if (imageName == mImageName && load_ && !onComplete) return;
    Clear();
    mImageName = imageName;
    if (!app::IsCustomAvatarImage(imageName)) {
        ShowPicture(BuiltInAvatar(imageName));
        if (onComplete) onComplete();
    } else if (IsActive()) {
        Load(std::move(onComplete), 0);
    } else {
        pending_ = true;
        loaded_ = failureCounts;
    }
}

void PlayerPortrait::ShowCustomAvatar() {
    if (IsActive() && std::exchange(pending_, false)) Load({}, 0);
}

void PlayerPortrait::Load(Done onComplete, int failures) {
    load_ = LoadStoredPicture(app::ImageStore::user, mImageName, [=, this](const Sprite& picture) {
        loaded_ = failureCounts_;
        if (!picture.Empty())
            ShowPicture(picture);
        else if (IsActive())
            reload_.Restart(*this, Reload(failures + 1));
        else
            pending_ = true;
        if (onComplete) onComplete();
    });
}

// The link or the service may be back later. But a picture that can't be read is loaded in vain each time.
Routine PlayerPortrait::Reload(int failures) {
    co_await Seconds(failures < 3 ? 3 : 60 << std::min(failures - 3, 6));
    Load({}, failures);
}

void PlayerPortrait::ShowPicture(const Sprite& picture) {
    _imageAvatar->Set(picture);
    _imageAvatar->Show();
    if (_goDefault) _goDefault->SetActive(false);
    loaded_ = true;
}

void PlayerPortrait::ShowDefalut() {
    _imageAvatar->Hide();
    if (_goDefault) _goDefault->SetActive(true);
}

void PlayerPortrait::Clear() {
    load_.reset();
    reload_.Stop();
    mImageName.clear();
    pending_ = loaded_ = false;
    PlayPortraitFlickering(false);
    ShowDefalut();
}

void PlayerPortrait::OnHidden() {
    if (reload_.Running()) pending_ = true;
    reload_.Stop();
    PlayPortraitFlickering(false);
}

// --- Around the picture

void PlayerPortrait::SetFrame(int frame, int level) { SetFrame(fmt::format("{}_{}", frame, level)); }

void PlayerPortrait::SetFrame(std::string_view frameIdLevel, bool isAllowEmptyGrade) {
    const size_t split = frameIdLevel.find('_');
    const bool shown = split != frameIdLevel.npos &&
                       (isAllowEmptyGrade || NumberOr0<int32_t>(frameIdLevel.substr(split + 1)) != 0);
    if (shown) _imageFrame->Set("025.achievement_frame", fmt::format("frame_{}", frameIdLevel));
    _imageFrame->Show(shown);
}

void PlayerPortrait::SetFrame_GrayScale(bool isOnGrayScale) {
    _imageFrame->SetGrey(isOnGrayScale);
    _imageBadge->SetGrey(isOnGrayScale);
}

void PlayerPortrait::SetUserBadge(packets::_e_client_label label, std::string_view originColor,
                                  Ref<Text> userNickName, Ref<Image> imgUserBadge) {
    app::SetHighlightPlayer_TMP(label, originColor, userNickName, imgUserBadge ? imgUserBadge : _imageBadge);
}

void PlayerPortrait::DisplayNationalFlag(std::string_view nationCode) {
    app::SettingNationalImage(_imageFlag, nationCode);
    app::SettingNationalImage(_imageSubFlag, nationCode);
    if (nationCode.empty()) _imageFlag->Hide();
}

void PlayerPortrait::ShowNationalFlag(bool isShow) {
    _imageFlag->Show(isShow);
    _imageSubFlag->Show(isShow);
}

void PlayerPortrait::SetDirection(bool flagOnTheLeft) {
    const Ref<Object>& anchor = flagOnTheLeft ? _trFlagLeft : _trFlagRight;
    if (anchor && _imageFlag) _imageFlag->GetObject().SetParent(*anchor, Keep::Nothing);
}

void PlayerPortrait::PlayPortraitFlickering(bool isPlay) {
    blink_.Stop();
    if (!_goBlink) return;
    _goBlink->SetActive(false);
    if (isPlay) blink_.Restart(*this, Blink());
}

Routine PlayerPortrait::Blink() {
    for (;; co_await Seconds(0.5)) _goBlink->SetActive(!_goBlink->Active());
}

}  // namespace ui
