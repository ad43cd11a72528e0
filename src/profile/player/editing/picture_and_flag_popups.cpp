/*
 * Serves the popup with the picture and frame pages, and the popup for choosing a flag. The flag
 * popup keeps the flag it was opened with apart from the one now marked, and the confirm button
 * depends on the two differing. Typing rebuilds the list of codes from which the rows are drawn; a
 * click on a row only moves the mark. Confirming either hands the code to the caller's callback or
 * sends it to the server, depending on the popup's parameters.
 */
#include "app/account/account_manager.h"
#include "app/serialization.h"
#include "app/text/players.h"
#include "app/text/texts.h"
#include "engine/data/text.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "profile/player/editing/editing_popups.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace profile {

using app::NationalCode;
using Mode = ui::enums::ProfileChangeFlagPopup::Type;

static const ui::PopupClass<ProfileChangeImagePopup> image_popup(ui::PopupType::Profile_ChangeAvatar);
static const ui::PopupClass<ProfileChangeFlagPopup> flag_popup(ui::PopupType::Profile_ChangeFlag);

// --- Picture and frame

void ProfileChangeImagePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    screenSwipe_Main->MoveStarted.Add(this,
                                      [](int) { ui::PopupManager::Instance()->ForceHideBottomToastPopup(); });
}

void ProfileChangeImagePopup::ClosePopup() {
    ui::PopupManager::Instance()->ForceHideBottomToastPopup();
    InstantiatePopup::ClosePopup();
}

// --- A row of the flags

void gridItem_lobbyprofile_ChangeFlag::UpdateInfo(NationalCode code, bool isCheck) {
    _imageFlag->Set(app::GetNationalSprite(packets::ToText(code)));
    _textCountryName->Set(app::GetNationalName(code));
    _goCheck->Show(isCheck);
}

// --- The flags

void ProfileChangeFlagPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _scroll->Init(0, this, &ProfileChangeFlagPopup::OnGetItemByIndex);
}

bool ProfileChangeFlagPopup::ShowPopup() {
    // A code that can't be parsed counts as None.
    _nationalCode =
        app::ParseEnum<NationalCode>(GetParam().GetString("NationalCode")).value_or(NationalCode::None);
    _changeNationalCode = _nationalCode;
    _goConfirmBtn->SetInteractable(false);
    _inputField->SetSilent("");
    // Fills the list, here with all the countries, since an empty search is found in any name. The
    // lookup below needs it filled.
    OnValueChange();
    const auto own = std::ranges::find(_listNationalCode, _nationalCode);
    // Leaves two rows above the current flag: at position 10 the list moves to 8, at position 1 to
    // 0.
    if (own != _listNationalCode.end())
        _scroll->MoveTo(std::max(0, int(own - _listNationalCode.begin()) - 2));
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

// Small letters find any; capitals only themselves.
void ProfileChangeFlagPopup::OnValueChange() {
    const std::string wanted = app::TypedWord(_inputField);
    const auto has = [&](std::string_view name) {
        std::string small(name);
        // std::tolower needs a value that fits unsigned char; passing a negative char, as the
        // bytes of accented letters can be, would be undefined behaviour.
        for (char& letter : small) letter = char(std::tolower(static_cast<unsigned char>(letter)));
        return name.find(wanted) != name.npos || small.find(wanted) != small.npos;
    };
    _listNationalCode.clear();
    // Available is the end of the codes and not itself offered, so the codes below it must run
    // from 0 without gaps.
    for (int code = 0; code < int(NationalCode::Available); ++code)
        if (has(app::GetNationalName(NationalCode(code)))) _listNationalCode.push_back(NationalCode(code));
    _goNone->Show(_listNationalCode.empty());
    _scroll->SetCount(int(_listNationalCode.size()), true, true);
}

engine::Ref<engine::Object> ProfileChangeFlagPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(_listNationalCode)) return {};
    const NationalCode code = _listNationalCode[size_t(index)];
    const auto row = list.NewRow("item_Changeflag");
    row->SetName("item_Changeflag_" + packets::ToText(code));
    const auto flag = row->Get<gridItem_lobbyprofile_ChangeFlag>();
    // The mark follows the code and not the row, so it survives a search that hides the flag and
    // later brings it back.
    flag->UpdateInfo(code, code == _changeNationalCode);
    flag->Clicked.RemoveAll();
    flag->Clicked.Add(this, [this, code] { OnCheckFlag(code); });
    return row;
}

void ProfileChangeFlagPopup::OnCheckFlag(NationalCode code) {
    _changeNationalCode = code;
    _scroll->RefreshShown();
    // Going back to the flag the popup was opened with turns the button off again.
    _goConfirmBtn->SetInteractable(code != _nationalCode);
}

void ProfileChangeFlagPopup::OnClickConfirm() {
    const std::string code = packets::ToText(_changeNationalCode);
    const Mode* mode = GetParam().GetObject<Mode>("Type");
    // Without a Type, the choice goes to the server like the player's own flag.
    if (mode && *mode == Mode::Club) {
        const auto* callback = GetParam().GetObject<ui::OnSelectNationalFlag>("callback");
        // A missing or empty callback is passed over, and the popup closes all the same.
        if (callback && *callback) (*callback)(code);
        return ClosePopup();
    }
    packets::P_Edit_Avatar_REQ request;  // without a name, the picture stays
    request.country_code = code;
    session::Send(request);
}

}  // namespace profile
