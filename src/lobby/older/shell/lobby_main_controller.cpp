/*
 * Feeds the home page: it requests the recommended tournaments by index range, passes their change
 * notices to the base list, and fills and opens the two ring game shortcuts. The shortcut texts
 * and the clicks both ask RecommendedFor, each at its own moment, so a click enters what is
 * recommended then.
 */
#include "lobby/older/shell/lobby_main_controller.h"

#include "commands/boxes.h"
#include "lobby/model/recommendations.h"
#include "lobby/model/table_entry.h"
#include "lobby/tournament_rows/row_parts.h"
#include "net/packets/lobby/tournament/lists.h"
#include "ui/inputs/lobby_sub_menu_popup.h"

namespace lobby {

void LobbyMainController::OnCreated() {
    TournamentScroll::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateRecommandMttList, this,
                                                &LobbyMainController::slot_OnUpdateRecommendMTT);
}

void LobbyMainController::StartUpdateList() {
    // Listeners are told to renew the user's image each time this page starts its list, not only
    // when the image changes.
    app::SignalManager::Instance()->EmitUpdateUserImage();
    TournamentScroll::StartUpdateList();
}

void LobbyMainController::Ask(int start, int end) {
    packets::P_MTT_Recommended_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    session::Send(request);
}

void LobbyMainController::End() { SendEnd(packets::P_MTT_Recommended_End_REQ()); }

void LobbyMainController::slot_OnUpdateRecommendMTT(const studio::QNVariant& bag) {
    Take<packets::P_MTT_Recommended_Change_INFO>(bag);
}

void LobbyMainController::CheckLiveEvent() { _scrLiveEvent->ShowLiveSeries(); }

void LobbyMainController::UpdateShortCutData() {
    for (const auto& [game, buy_in, stake] :
         {std::tuple{packets::_e_si_no::HO_NORMAL, _textHoldemBuyIn, _textHoldemStake},
          {packets::_e_si_no::OM_NORMAL, _textOmahaBuyIn, _textOmahaStake}}) {
        const Recommendation* suits = RecommendedFor(game);
        // With no recommendation for a game, its texts stay as they were and the other game is
        // still handled.
        if (!suits) continue;
        buy_in->Set(engine::Terms::Text("common_buy-in") + " " + GoldUnitText(suits->min_buyin));
        stake->Set(GoldUnitText(suits->sb) + "/" + GoldUnitText(suits->bb));
    }
}

void LobbyMainController::Enter(packets::_e_si_no game) {
    const Recommendation* suits = RecommendedFor(game);
    // The order matters: the guard is taken only when there is a table to enter, so a click
    // without a recommendation doesn't use it up. OnShown clears it for the next visit.
    if (suits && guard_.Take()) EnterRingGame(game, suits->game_option_No);
}

void LobbyMainController::OnClickGotoAoF() { commands::Tell("Under development"); }
void LobbyMainController::OnClickMenu() { ui::ShowSubMenuPopup(); }

}  // namespace lobby
