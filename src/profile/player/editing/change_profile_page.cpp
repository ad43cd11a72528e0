/*
 * Lets the player choose a built-in picture or upload one, and shows their flag. SetUserImage
 * resets the page to what the account says; Select updates the marks, the button and the preview
 * for each choice. An upload waits in new_ until OnClickConfirm sends it. The page doesn't write
 * to the account itself: it listens to OwnProfileChanged and starts over when the account's
 * picture has become another.
 */
#include "profile/player/editing/change_profile_page.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/countries.h"
#include "app/serialization.h"
#include "app/text/errors.h"
#include "app/text/players.h"
#include "commands/boxes.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "profile/model/own_profile.h"
#include "ui/openers/people.h"

namespace profile {

using app::AccountManager;

// "avata_003.png" is 3.
int ChangeProfilePage::BuiltInNumber(const std::string& image) {
    if (app::IsCustomAvatarImage(image)) return kUploaded;
    const size_t at = image.find('_');
    // In "avata_012.png" the underscore is at 5 and the dot at 9, so the three characters from 6
    // on give 12. Without a dot the length is huge, and substr stops at the end of the text.
    return at == image.npos ? kNone : engine::NumberOr0<int>(image.substr(at + 1, image.find('.') - at - 1));
}

// A new flag leaves alone what was chosen meanwhile.
void ChangeProfilePage::OnCreated() {
    OwnProfileChanged.Add(this, [this] {
        SetCountry();
        if (image_ != AccountManager::Instance()->avatarImageName) SetUserImage();
    });
}

void ChangeProfilePage::SetUserImage() {
    image_ = AccountManager::Instance()->avatarImageName;
    // new_ and in_force_ must be settled before Select, which reads both to decide on the button
    // and the portrait.
    new_.reset();
    _imageNew->Hide();
    in_force_ = BuiltInNumber(image_);
    _goUploadImage->Show(in_force_ == kUploaded);
    if (in_force_ == kUploaded && _uploaded) _uploaded->SetAvatar(image_);
    Select(in_force_);
    SetCountry();
}

void ChangeProfilePage::SetCountry() {
    const std::string& flag = AccountManager::Instance()->nationalFlag;
    const auto code = app::ParseEnum<app::NationalCode>(flag);
    _imageFlag->Set(app::GetNationalSprite(flag));
    // A flag that can't be parsed as a code leaves the name empty.
    _textCountryName->Set(code ? app::GetNationalName(*code) : "");
}

void ChangeProfilePage::Select(int index) {
    _selectIndex = index;
    // Picture 3 has its mark at position 2; with 0 or -1 no built-in mark shows.
    for (size_t i = 0; i < _goImageSelect.size(); ++i) _goImageSelect[i]->Show(int(i) + 1 == index);
    _goUploadImageSelect->Show(index == kUploaded);
    // The index can't tell a fresh upload from an uploaded picture already in force, both being
    // kUploaded, so new_ enables the button too.
    _goChangeBtn->SetInteractable(index != in_force_ || (index == kUploaded && new_));
    if (!_playerPortrait) return;
    if (index > kUploaded)
        _playerPortrait->SetAvatar(fmt::format("avata_{:03}", index));
    else if (!new_)
        _playerPortrait->SetAvatar(AccountManager::Instance()->avatarImageName);
    _playerPortrait->SetFrame(AccountManager::Instance()->frame_idx, AccountManager::Instance()->frame_lv);
}

// --- A picture of the player's own. The file itself is only read.

void ChangeProfilePage::OnClickUpload() {
    using orvane::PlatformManager;
    PlatformManager::Instance()->UploadUserImage(
        app::GameConfig::Current().Url(app::WebService::imageUpload),
        ui::Answer(this, [this](const PlatformManager::Upload& upload) { OnUploaded(upload); }));
}

void ChangeProfilePage::OnUploaded(const orvane::PlatformManager::Upload& upload) {
    // A failed upload returns before new_ is touched, so an earlier upload and the selection stay.
    if (upload.unreadable) return commands::TellTerm("profile_picture_unreadable");
    if (upload.result != 0) return commands::TellTerm("profile_picture_refused");
    new_ = upload;
    _goUploadImage->Show();
    _imageNew->Set(engine::Sprite("uploaded", upload.picture));
    _imageNew->Show();
    Select(kUploaded);
}

void ChangeProfilePage::OnClickChangeFlag() {
    ui::ShowProfileChangeFlagPopup(ui::enums::ProfileChangeFlagPopup::Type::Profile,
                                   AccountManager::Instance()->nationalFlag, {});
}

void ChangeProfilePage::OnClickConfirm() {
    packets::P_Edit_Avatar_REQ request;
    request.country_code = AccountManager::Instance()->nationalFlag;
    request.auto_img = packets::uint8(_selectIndex);
    // Only a selected fresh upload sends its ver and name; otherwise var is -1.
    request.var = _selectIndex == kUploaded && new_ ? new_->ver : -1;
    if (_selectIndex == kUploaded && new_) request.img_name = new_->name;
    session::Send(request);
}

}  // namespace profile
