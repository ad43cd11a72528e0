/*
 * Puts sample data on the tournament screen in the order of real use: the list is requested, the
 * request is answered, and then the details of the selected entry are filled in.
 */
#include "net/packets/lobby/tournament/details.h"
#include "pc/lobby/tables/sample_screen.h"
#include "pc/lobby/tournaments/table_list_page_tournament.h"
#include "tournament/lists/pages/sample_list.h"

namespace pc {
namespace {

void FillTournamentsSample(TableListHost& screen) {
    tournament::SetSampleTags();
    screen.OnPage({.currency = CurrencyType::COIN});
    tournament::AnswerSampleList();

    const MTT_InfoSection& section = static_cast<TableListPage_Tournament&>(screen).GetInfoSection();
    // Needs the answer above, because this is the entry that the information section got from the
    // list.
    const tournament::MTT_ListInfo& entry = *section.ListInfo();
    packets::P_MTT_KRV_Detail_Info_RES reply;
    auto& detail = reply.data;
    detail.starting_chips = 20'000;
    // Buy-in, prize, player limit, state and registrations are taken from the list's entry, so
    // both halves of the screen agree. The other values are fixed.
    detail.buyin = entry.data->buyin;
    detail.update_data.prize_pool = entry.data->total_prize;
    detail.last_level = 30;
    detail.update_data.Current_Level = 3;
    detail.update_data.cur_blind_SB = 200;
    detail.update_data.cur_blind_BB = 400;
    detail.update_data.Blinds_up = 600;
    detail.level_1_bb = 200;
    detail.min_player = 6;
    detail.max_player = entry.max_player;
    detail.update_data.state = entry.data->state;
    detail.update_data.join_user_cnt = entry.data->reg_players;
    section.Page_Info()->SetDetailInfoRES(reply);
}

const SampleScreen tournaments_sample("TableListPage_Tournament", FillTournamentsSample);

}  // namespace
}  // namespace pc
