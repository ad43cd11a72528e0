/*
 * Switches a tournament notice and the table's game type in opposite directions, so that one gives
 * way to the other on the felt.
 */
#include "table/modes/tournament_overlay.h"

#include "table/model/table_window.h"
#include "table/screen/holdem_game_table.h"

namespace table {

void TournamentOverlay::SetShown(bool isShow, int64 gcKey) {
    // Hiding keeps the old key, whatever key is passed with it.
    if (isShow) mGCKey = gcKey;
    GetObject().SetActive(isShow);
    if (const auto view = GetObject().GetAbove<HoldemGameTable>()) view->ShowGameType(!isShow);
}

void TournamentOverlay::HideAfter(const std::string& clip) {
    if (IsShow()) _aniPopupShowHide->PlayForward(clip, [this](auto&) { SetShown(false, 0); });
}

int TournamentOverlay::OpenDelay() { return Window ? int(Window->TableOpenDelay()) : 0; }

}  // namespace table
