/*
 * Turns a range of rows into the start request for tournaments or sit-and-gos. The stored filters
 * and the registered tournaments are read at each call, so a changed filter takes effect with the
 * next request.
 */
#include "lobby/older/common/subscriptions.h"

#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "tournament/model/tournament_manager.h"

namespace lobby {

void StartTournaments(int start, int end, TournamentTab tab) {
    packets::P_MTT_Lists_Start_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    // The tabs count from 0 here and from 1 in the request: MTTTAB_MY is 1 and goes out as 2.
    request.mtt_filter = packets::uint8(int(tab) + 1);
    request.buy_in = filters::GetMTTBuyInFilter();
    request.mtt_type = filters::GetMTTNormalFilter();
    request.tour_game_type = filters::GetGameTypeFilter(filters::Game::MTT);
    request.join_list = tournament::TournamentManager::Instance()->GetRegistTourNoList();
    if (tab == TournamentTab::MTTTAB_MY) request.tournament_list = request.join_list;
    session::Send(request);
}

void StartSitAndGos(int start, int end) {
    packets::P_SNG_List_Start_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    request.buyin = filters::GetSNGBuyInFilter();
    request.tour_game_type = filters::GetGameTypeFilter(filters::Game::SNG);
    request.tournament_list = tournament::TournamentManager::Instance()->GetRegistTourNoList();
    session::Send(request);
}

}  // namespace lobby
