/*
 * Joins three parts that don't know each other: the profile view, the relation buttons and the
 * memo. ShowPopup reads the parameters, resets the parts and starts the view, whose Loading event
 * asks for the card. The card then fills the name, the memo and the buttons. Events carry the
 * frame from the view's summary to the buttons, and the gold from the buttons to the view.
 */
#include "profile/player/popups/profile_popup.h"

#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "profile/model/achievements.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "ui/popup/popup_class.h"

namespace profile {

using studio::QNVariant;

static const ui::PopupClass<ProfilePopup> profile_popup(ui::PopupType::ProfilePopup);

void ProfilePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _profile->Loading.Add(this, &ProfilePopup::AskForCard);
    _profile->SummaryCame.Add(this, [this](const UserSummary& summary) {
        _relation->SetFrame(summary.frame_idx, summary.frame_lv);
    });
    _relation->GoldMayShow.Add(this, [this](bool shown) { _profile->ShowGold(shown); });
    _relation->GoldChanged.Add(this, [this](int64 gold) { _profile->SetGold(gold); });
}

bool ProfilePopup::ShowPopup() {
    const QNVariant& bag = GetParam();
    const int64 own = app::AccountManager::Instance()->userNumber;
    // Without a type, a popup process means the Popup scene; in any other process the scene stays
    // as it was.
    if (bag.IsExistKey("type"))
        _scenetype = E_SCENE_TYPE(bag.GetInt("type"));
    else if (app::ProcessRole::IsPopup())
        _scenetype = E_SCENE_TYPE::Popup;
    _userNo = bag.IsExistKey("userNo") ? bag.GetLong("userNo") : own;
    // The lobby scene drops the table key even if one is given, and 0 then stands for no table
    // throughout this class.
    _gcKey = !InLobby() && bag.IsExistKey("gckey") ? bag.GetLong("gckey") : 0;

    const bool is_other = _userNo != own;
    if (_obj_other) _obj_other->SetActive(is_other);
    _btnReport->Hide();
    _relation->Wait();
    // Saves the note on the former user too. Both waits come before ShowUser, so that they can't
    // wipe what a new card has filled in.
    _memo->Wait(_userNo);
    _profile->ShowUser(_userNo, _gcKey);
    // The table page takes precedence: tapNo counts only when no table is shown.
    if (!ShowTable() && bag.IsExistKey("tapNo")) _profile->Bottom().SetTab(bag.GetInt("tapNo"));
    return InstantiatePopup::ShowPopup();
}

bool ProfilePopup::ShowTable() {
    const auto* player = GetParam().GetObject<ui::SeatedPlayer>("userinfo");
    const table::TablePtr table =
        _gcKey == 0 ? nullptr : table::TableInfoManager::Instance()->GetTableInfoByGCKey(_gcKey);
    // Needs the table as well as the player's seat data. If either is missing, the bottom part is
    // told to show no table page and SetUserInfo is skipped.
    const bool shown = table && player && *player;
    _myGameSetting = _profile->Bottom().ShowTablePage(shown);
    if (shown) _myGameSetting->SetUserInfo(*table, **player);
    return shown;
}

// The service knows its name. A note may be saved before that has come, and takes the colour along.
void ProfilePopup::DisplayTag(int32 tag) {
    _memo->DisplayTag(tag, "");
    AskForCard();
}

// The reply may come when the popup shows somebody else.
void ProfilePopup::AskForCard() {
    // Counted before the check for one's own profile, so turning to oneself also makes an
    // outstanding answer about somebody else stale.
    const int request = ++request_;
    if (_profile->IsOwn()) return;
    const table::TablePtr table =
        _gcKey == 0 ? nullptr : table::TableInfoManager::Instance()->GetTableInfoByGCKey(_gcKey);
    // From a table the card is asked for with that table's number, otherwise with a default one.
    GetProfileCard(_userNo, table ? table->mSiNumber : packets::_e_si_no(), this,
                   [this, request](const ProfileCard* card) {
                       if (request != request_) return;
                       // After a failure the memo stays locked and the report button hidden, since
                       // only a card releases them.
                       if (!card) return _profile->ShowFailure();
                       _profile->Top().UpdateName(card->n);
                       _memo->Set(*card);
                       _btnReport->Show();
                       _relation->SetUser(_userNo, *card, InLobby());
                   });
}

}  // namespace profile
