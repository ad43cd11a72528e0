#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "platform_sdk/services/platform_manager.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace profile {

// The player's picture: one that comes with the client, or one of their own. And the flag beside it.
class ChangeProfilePage : public engine::Component {
public:
    void SetProfilePage() { SetUserImage(); }
    void SetUserImage();  // as the account says
    void SetCountry();

    void OnCreated() override;
    void OnShown() override { SetUserImage(); }

private:
    // In place of a built-in picture's number: one of the player's own, or none yet.
    static constexpr int kUploaded = 0, kNone = -1;
    static int BuiltInNumber(const std::string& image);

    void OnUploaded(const orvane::PlatformManager::Upload& upload);
    void Select(int index);
    void OnClickImage(int64_t index) { Select(int(index)); }
    void OnClickUploadImage() { Select(kUploaded); }
    void OnClickUpload();
    void OnClickChangeFlag();
    void OnClickConfirm();

    engine::Ref<ui::PlayerPortrait> _playerPortrait, _uploaded;
    engine::Ref<engine::Image> _imageFlag, _imageNew;
    engine::Ref<engine::Text> _textCountryName;
    engine::Ref<engine::Widget> _goUploadImage, _goUploadImageSelect;
    engine::Ref<engine::Button> _goChangeBtn;
    std::vector<engine::Ref<engine::Widget>> _goImageSelect;  // the marks, by the picture's number less one

    int _selectIndex = kNone;
    int in_force_ = kNone;
    std::string image_;                                   // in force
    std::optional<orvane::PlatformManager::Upload> new_;  // uploaded, but not yet the player's portrait
    EXPOSE(ChangeProfilePage, _playerPortrait, _uploaded, _imageFlag, _imageNew, _textCountryName,
           _goUploadImage, _goUploadImageSelect, _goChangeBtn, _goImageSelect, OnClickImage,
           OnClickUploadImage, OnClickUpload, OnClickChangeFlag, OnClickConfirm)
};

}  // namespace profile
