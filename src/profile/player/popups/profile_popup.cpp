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

bool ProfilePopup::ShowPopup() {
    const QNVariant& bag = GetParam();
    const int64 own = app::AccountManager::Instance()->userNumber;
    if (bag.IsExistKey("type"))
        _scenetype = E_SCENE_TYPE(bag.GetInt("type"));
    else if (app::ProcessRole::IsPopup())
        _scenetype = E_SCENE_TYPE::Popup;
    _userNo = bag.IsExistKey("userNo") ? bag.GetLong("userNo") : own;
    _gcKey = !InLobby() && bag.IsExistKey("gckey") ? bag.GetLong("gckey") : 0;

    _profile->SummaryCame.RemoveAll();
    _profile->SummaryCame.Add(this, [this](const UserSummary& summary) {
        _relation->SetFrame(summary.frame_idx, summary.frame_lv);
    });
    _profile->ShowUser(_userNo, _gcKey);
    const bool is_other = !_profile->IsOwn();
    if (_obj_other) _obj_other->SetActive(is_other);
    _btnReport->Show(is_other);
    ++request_;
    _memo->Wait(_userNo);
    if (is_other) AskForCard();
    if (!ShowTable() && bag.IsExistKey("tapNo")) _profile->Bottom().SetTab(bag.GetInt("tapNo"));
    return InstantiatePopup::ShowPopup();
}

bool ProfilePopup::ShowTable() {
    const auto* player = GetParam().GetObject<ui::SeatedPlayer>("userinfo");
    const table::TablePtr table =
        _gcKey == 0 ? nullptr : table::TableInfoManager::Instance()->GetTableInfoByGCKey(_gcKey);
    const bool shown = table && player && *player;
    _myGameSetting = _profile->Bottom().ShowTablePage(shown);
    if (shown) _myGameSetting->SetUserInfo(*table, **player);
    return shown;
}

// The reply may come when the popup shows somebody else.
void ProfilePopup::AskForCard(std::optional<int32> tag) {
    const table::TablePtr table =
        _gcKey == 0 ? nullptr : table::TableInfoManager::Instance()->GetTableInfoByGCKey(_gcKey);
    const int request = ++request_;
    GetProfileCard(_userNo, table ? table->mSiNumber : packets::_e_si_no(), this,
                   [this, request, tag](const ProfileCard* card) {
                       if (request != request_ || !card) return;
                       if (tag) return _memo->DisplayTag(card->c, card->ct);
                       _profile->Top().UpdateName(card->n);
                       _memo->Set(*card);
                       _relation->SetUser(_userNo, *card, InLobby());
                   });
}

// Badges that were counted as new have been seen.
void ProfilePopup::ClosePopup() {
    _memo->Save();
    if (_profile->IsOwn() && _profile->Bottom().isDeleteInfo()) NewBadges::Forget();
    InstantiatePopup::ClosePopup();
}

void ProfilePopup::OnHidden() {
    InstantiatePopup::OnHidden();
    ++request_;
}

}  // namespace profile
