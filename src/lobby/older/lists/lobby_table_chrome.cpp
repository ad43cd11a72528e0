// What lies around the list of LobbyTableController, and the buttons that choose another list.
#include "engine/store/preferences.h"
#include "lobby/older/lists/lobby_table_controller.h"
#include "lobby/tournament_rows/row_parts.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"

namespace lobby {

static constexpr const char* kViewTypeKey = "table_viewType";

void LobbyTableController::init(E_GAME_TYPE gameType_) {
    // What decides the wanted list is altered inside Change(), which ends the old subscription by
    // the old values and starts the new one by the new values.
    Change([&] {
        _curGameType = gameType_;
        // A stored value other than GROUP counts as TABLE and is written back as such.
        const bool groups = engine::StoredPreferences().GetInteger(kViewTypeKey) == int(E_VIEW_TYPE::GROUP);
        _viewType = groups ? E_VIEW_TYPE::GROUP : E_VIEW_TYPE::TABLE;
        engine::StoredPreferences().SetInteger(kViewTypeKey, int(_viewType));
        _mttTabType = E_MTT_TABTYPE::MTTTAB_ALL;
    });
    _mainPageViewController->init(int(gameType_));
}

void LobbyTableController::SetGameType(E_GAME_TYPE type) {
    Change([&] { _curGameType = type; });
}

void LobbyTableController::SetSnapGameType(int type) {
    // This turns the page and closes the selection, but doesn't set _curGameType itself.
    if (E_GAME_TYPE(type) == _curGameType) return;
    OnClickGameSelectClose();
    _mainPageViewController->JumpToPage(type);
}

void LobbyTableController::SetViewType(E_VIEW_TYPE view) {
    // Set even if the view stays the same, so that the next push of tables or groups scrolls to
    // the recommended row again.
    IsRequestList = true;
    if (view == _viewType) return;
    engine::StoredPreferences().SetInteger(kViewTypeKey, int(view));
    Change([&] { _viewType = view; });
}

void LobbyTableController::SetMttTab(E_MTT_TABTYPE tab) {
    // Choosing the present tab again keeps its rows and its subscription, which Change() would
    // drop.
    if (tab != _mttTabType) Change([&] { _mttTabType = tab; });
}

float LobbyTableController::ListHeight(E_GAME_TYPE type, bool in_game) {
    if (type != E_GAME_TYPE::MTT) return in_game ? 875 : 1015;
    // A live event takes 190 from the height in the lobby (970 to 780) and 205 in a game (835 to
    // 630).
    if (tournament::TournamentManager::Instance()->IsExistLiveEvent()) return in_game ? 630 : 780;
    return in_game ? 835 : 970;
}

void LobbyTableController::ShowChrome() {
    const List list = Wanted();
    const bool tournaments = list == List::Tournaments;
    // The enum values serve as positions in these three lists, so their orders have to agree.
    ShowOnly(_goGameTypeBack, int(_curGameType));
    ShowOnly({_goToggleList, _goToggleGroup}, int(_viewType));
    ShowOnly({_mttAll, _mttMy, _mttResult}, int(_mttTabType));
    ShowPart(_goListTypeToggle, list == List::Tables || list == List::Groups);
    // Groups have no filter button, nor have the tournament tabs other than that of all.
    ShowPart(_btnFilter, tournaments ? _mttTabType == E_MTT_TABTYPE::MTTTAB_ALL : list != List::Groups);
    ShowLeaderBoardButton();

    // ShowLiveSeries() hides the strip itself when nothing is live, but it is called for
    // tournaments alone. For other lists the strip is hidden here.
    if (!tournaments) _scrLiveEvent->Hide();
    const bool live = tournaments && _scrLiveEvent->ShowLiveSeries();
    ShowPart(_myMttToggle, tournaments);
    if (_myMttToggle) _myMttToggle->SetAnchoredPosition({0, live ? 260.f : 440.f});
    SetHeight(_rtScrollViewBack, ListHeight(_curGameType, _isIngame));
}

void LobbyTableController::UpdateGold(int64_t gold_) { _textGold->Set(GoldText(gold_)); }

void LobbyTableController::ShowLeaderBoardButton() {
    ShowPart(_goLeaderBoardBtn, _curGameType == E_GAME_TYPE::MTT &&
                                    tournament::TournamentManager::Instance()->IsExistLeaderBoard());
}

void LobbyTableController::OnClickLeaderBoardBtn() {
    const auto manager = tournament::TournamentManager::Instance();
    // Asked again at the click, as the answer may have changed since the button was shown.
    if (manager->IsExistLeaderBoard())
        ui::ShowTournamentLeaderBoardPopup(manager->GetExistLeaderBoardEventNo());
}

void LobbyTableController::HideFilter() { ShowOnly({_goRingFilter, _goSngFilter}, -1); }

void LobbyTableController::OnClickFilter() {
    // Tournaments have a popup of their own. Otherwise the comparison is the position: false picks
    // _goRingFilter, true _goSngFilter.
    if (_curGameType == E_GAME_TYPE::MTT)
        ui::ShowTournamentFilterPopup();
    else
        ShowOnly({_goRingFilter, _goSngFilter}, _curGameType == E_GAME_TYPE::SNG);
}

}  // namespace lobby
