/*
 * Fills a profile card from three sources: the account for name and money, the user summary for
 * level and experience, and a room's statistics for the games. ShowPopup starts them all, and the
 * last two answer through callbacks. The statistics stay in _dataList, so another game only
 * redraws, while another room asks again.
 */
#include "profile/player/popups/lobby_profile_popup.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "commands/lobby/balance_hooks.h"
#include "engine/data/text_pattern.h"
#include "profile/model/own_profile.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace profile {

using app::AccountManager;

static const ui::PopupClass<LobbyProfilePopup> lobby_profile(ui::PopupType::LobbyProfile);
static const studio::Receiver profile_currency(commands::SetProfileCurrency, [] {
    if (const auto popup = ui::PopupManager::Instance()->Find<LobbyProfilePopup>()) popup->SetCurrency();
});

constexpr int kOpenFaceChinese = 151;  // has no percentages
// _curGameType is an index into this table, so the order must match the numbers that OnClickGame
// gets: 2 picks code 151. Only 0 to 4 are valid.
constexpr GameKind kGames[] = {{101, "common_nlh"},
                               {102, "common_plo"},
                               {kOpenFaceChinese, "common_ofc"},
                               {2, "common_mtt", true},
                               {1, "common_sng", true}};

void LobbyProfilePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    OwnProfileChanged.Add(this, &LobbyProfilePopup::ChangeNickname);
}

bool LobbyProfilePopup::ShowPopup() {
    _curGameType = 0;
    _imageLevelGauge->SetShown(0);
    ChangeNickname();
    SetCurrency();
    GetUserSummary(0, this, [this](const UserSummary* summary) {
        if (summary) UpdateInfo(*summary);
    });
    AskForGames(_roomType);
    return InstantiatePopup::ShowPopup();
}

void LobbyProfilePopup::ChangeNickname() { _top->SetUserInfo(DefaultProfileInfo::OfAccount()); }

void LobbyProfilePopup::UpdateInfo(const UserSummary& summary) {
    _textUID->Set(fmt::format("(UID : {})", summary.uid));
    _textRP->Set(engine::NumberText(summary.rp / 100, "#,0"));
    // A zero expn gives 0 instead of a division by zero. With exp 30 and expn 120 the part is
    // 0.25, shown as 25.00%; the gauge is clamped, the text is not.
    const float part = summary.expn > 0 ? float(summary.exp) / float(summary.expn) : 0;
    _imageLevelGauge->SetShown(std::clamp(part, 0.f, 1.f));
    _textExp->Set(fmt::format("{:.2f}%", part * 100));
    _top->UpdateLevel(summary.lv);
}

void LobbyProfilePopup::SetCurrency() {
    const auto account = AccountManager::Instance();
    _textGold->Set(
        app::DisplayChipText(account->GetCurrency(packets::_e_currency::gold), app::MoneyType::Gold));
    _textJewel->SetNumber(account->GetCurrency(packets::_e_currency::jewel));
}

// The figures of another room never stay under this one's name.
void LobbyProfilePopup::AskForGames(RoomType room) {
    _roomType = room;
    _dataList.reset();
    UpdateGameInfo();
    // An answer counts only if no newer question was asked since, so a slow reply about the former
    // room can't replace this one's figures. Without figures the panel stays hidden.
    GetGameStatistics(0, room, this, [this, request = ++request_](const std::vector<MyProfileData>* games) {
        if (request != request_ || !games) return;
        _dataList = *games;
        UpdateGameInfo();
    });
}

void LobbyProfilePopup::OnClickGame(int64_t game) {
    _curGameType = int(game);
    UpdateGameInfo();
}

void LobbyProfilePopup::UpdateGameInfo() {
    const GameKind& kind = kGames[_curGameType];
    _btnQuestionMark->SetActive(kind.code != kOpenFaceChinese);
    _gameInfo->GetObject().SetActive(_dataList.has_value());
    if (!_dataList) return;
    // A game without a record still reaches SetInfo, as null beside its kind.
    const auto record = std::ranges::find(*_dataList, kind.code, &MyProfileData::_siNum);
    _gameInfo->SetInfo(record == _dataList->end() ? nullptr : &*record, kind);
}

}  // namespace profile
