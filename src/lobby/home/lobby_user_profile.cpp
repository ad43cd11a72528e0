#include "lobby/home/lobby_user_profile.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/ui_util.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "ui/openers/games.h"
#include "ui/openers/people.h"
#include "ui/widgets/motion/tween_action.h"

namespace lobby {
namespace {

using engine::Terms;

void Show(const engine::Ref<engine::Object>& object, bool show) {
    if (object) object->SetActive(show);
}

std::string PlaceText(int32 rank) {
    constexpr const char* kTerms[] = {"common_optout", "common_number_one", "common_number_two",
                                      "common_number_third"};
    if (rank >= 0 && rank < 4) return Terms::Text(kTerms[rank]);
    return std::to_string(rank) + Terms::Text("rank_up_place");
}

}  // namespace

void LobbyUserProfile::ResetData() {
    ShowPlayer();
    tournamentRank = 0;
    tournamentName.clear();
}

void LobbyUserProfile::ShowPlayer() {
    const auto account = app::AccountManager::Instance();
    _text_name->Set(account->userName);
    _text_level->SetNumber(account->level);
    if (!_playerPortrait) return;
    _playerPortrait->SetAvatar(account->avatarImageName);
    _playerPortrait->SetFrame(account->frame_idx, account->frame_lv);
}

void LobbyUserProfile::OnShown() { Terms::Changed().Add(this, &LobbyUserProfile::OnLocalize); }

void LobbyUserProfile::OnHidden() {
    Terms::Changed().Remove(this, &LobbyUserProfile::OnLocalize);
    Clear(mCorDoUpdateTime);
}

void LobbyUserProfile::OnLocalize() {
    UpdateTourmentRank(tournamentRank);
    UpdateTourmentName(tournamentName);
}

// --- The tournament's box

void LobbyUserProfile::UpdateTourmentRank(int32 rank) {
    tournamentRank = rank;
    _text_tourment_rank->Set(PlaceText(rank));
}

void LobbyUserProfile::UpdateTourmentName(const std::string& name) {
    tournamentName = name;
    if (_text_tourment_name)
        _text_tourment_name->SetText(name.empty() ? Terms::Text("common_toprank") : name);
}

void LobbyUserProfile::UpdateTourmentPoint(int64 point) {
    const bool is_long = std::to_string(point).size() > 8;
    _text_tourment_point->Set(
        "(" +
        (is_long ? app::DisplayChipText(point, app::MoneyType::Gold) : engine::NumberText(point, "#,0")) +
        " Pts)");
}

void LobbyUserProfile::UpdateTourmentUpDown(int32 state) {
    Show(_img_down, state == -1);
    Show(_img_up, state == 1);
}

void LobbyUserProfile::UpdateTourmentBox(bool on) {
    Show(_obj_tourbox, on);
    if (_text_tourment_rank) _text_tourment_rank->GetObject().SetActive(!on);
}

void LobbyUserProfile::UpdateTourmentTime(int32 startTime) {
    if (_obj_tourbox && _obj_tourbox->Active())
        mCorDoUpdateTime.Restart(*this, DoUpdateTime(engine::FromUnixSeconds(startTime)));
}

engine::Routine LobbyUserProfile::DoUpdateTime(engine::UtcTime start) {
    for (;; co_await engine::Seconds(0.1)) {
        const auto left = start - app::GetCurrentUTCTime();
        const bool waits = left.count() > 0;
        const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(waits ? left : -left);
        _text_tourment_time_name->SetTerm(waits ? "filter_title_timeleft" : "common_waytime");
        _text_tourment_time->SetColor(app::UIUtil::ColorByHex(waits ? "#f1bb00" : "#dadada"));
        _text_tourment_time->Set(app::GetTimeStringDayHourMinSeconds_Digit(int32(seconds.count())));
    }
}

void LobbyUserProfile::ShowAction() {
    ui::TweenAction::LocalMoveAction(GetObject(), 0, -160, 0.5, 0, engine::Ease::OutSine);
}

void LobbyUserProfile::HideAction() {
    ui::TweenAction::LocalMoveAction(GetObject(), 0, 160, 0.3, 0, engine::Ease::OutSine);
}

// --- Buttons

void LobbyUserProfile::OnClickProfile() {
    ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, 0);
}

void LobbyUserProfile::OnClickTournament() {
    const auto account = app::AccountManager::Instance();
    if (account->lobbyRankId > 0) ui::ShowRankingInfoPopup(account->lobbyRankId, int32(account->lobbyRank));
}

void LobbyUserProfile::OnClickMyTournaments() {
    const bool chips = tourType == packets::tour::_e_tour_type::mtt_game_poker_chip;
    using enum ui::enums::CurrencyTypeSelector::TYPE;
    ui::ShowTournamentListPopup(false, chips ? POKERCHIP : COIN, 1);
}

}  // namespace lobby
