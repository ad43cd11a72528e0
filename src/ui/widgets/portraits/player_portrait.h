#pragma once

#include <functional>
#include <string>

#include "engine/content/web_pictures.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"

namespace ui {

// A player's picture wherever one is shown, with frame, flag and badge. It is one that comes with the client
// or one that the player has uploaded; until that has arrived, a placeholder shows.
class PlayerPortrait : public engine::Component {
public:
    using Done = std::function<void()>;

    // `onComplete` comes when the picture is up or has failed, but not for the one that shows already.
    void SetAvatar(const std::string& imageName, Done onComplete = {});
    // For those who wait for IsAvatar_LoadingSuccess: a picture that fails or is held back counts as loaded.
    void SetAvatarLoading(const std::string& imageName, Done onComplete = {});
    // Loads the picture that was held back while the portrait was hidden. Showing it does that too.
    void ShowCustomAvatar();
    void ShowDefalut();
    void Clear();

    // "12_3" is frame 12 at level 3. Level 0 shows only where it is allowed.
    void SetFrame(std::string_view frameIdLevel, bool isAllowEmptyGrade = false);
    void SetFrame(int frame, int level);
    void SetFrame_GrayScale(bool isOnGrayScale);
    void SetUserBadge(packets::_e_client_label label, std::string_view originColor,
                      engine::Ref<engine::Text> userNickName, engine::Ref<engine::Image> imgUserBadge = {});

    void DisplayNationalFlag(std::string_view nationCode);
    void ShowNationalFlag(bool isShow);
    void SetDirection(bool flagOnTheLeft);

    void PlayPortraitFlickering(bool isPlay);

    const std::string& GetImageName() const { return mImageName; }
    bool IsDefaultImage() const { return _goDefault && _goDefault->Active(); }
    bool IsAvatar_LoadingSuccess() const { return loaded_; }

    void OnShown() override { ShowCustomAvatar(); }
    void OnHidden() override;

private:
    void Set(const std::string& imageName, Done onComplete, bool failureCounts);
    void Load(Done onComplete, int failures);
    void ShowPicture(const engine::Sprite& picture);
    engine::Routine Reload(int failures);
    engine::Routine Blink();

    engine::Ref<engine::Image> _imageAvatar, _imageFrame, _imageBadge, _imageFlag, _imageSubFlag;
    engine::Ref<engine::Object> _goDefault, _goBlink, _trFlagLeft, _trFlagRight;

    std::string mImageName;
    bool pending_ = false;
    bool loaded_ = false;
    bool failureCounts_ = false;
    engine::WebPictures::Load load_;
    engine::RoutineSlot reload_, blink_;
    EXPOSE(PlayerPortrait, _imageAvatar, _imageFrame, _imageBadge, _imageFlag, _imageSubFlag, _goDefault,
           _goBlink, _trFlagLeft, _trFlagRight)
};

}  // namespace ui
