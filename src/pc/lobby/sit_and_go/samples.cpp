/*
 * Fills the sit-and-go and pick-and-go screens with made-up games, so that they can be looked at
 * without a server. Each sample gets the finished screen as its host. The first opens the page and
 * then emits a list change as a push would, while the second fills the shared model before it
 * opens the page.
 */
#include "app/signal_manager.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "pc/lobby/sit_and_go/table_list_page_pick_and_go.h"
#include "pc/lobby/tables/sample_screen.h"
#include "tournament/details/single_table/sng_info_panel.h"
#include "tournament/model/spin_and_go_manager.h"

namespace pc {
namespace {

const SampleScreen sit_and_go_sample("TableListPage_SitAndGo", [](TableListHost& screen) {
    screen.OnPage({});
    packets::P_SNG_List_Change_INFO push;
    // Four buy-ins with two table sizes make eight rows. Initialisers run in the order written, so
    // total_cnt is raised for the id before the last field reads it: the first row is 9001 with 30
    // - 3 = 27 players, the eighth 9008 with 30 - 24 = 6. The first prize pool is 10,000 * 6 =
    // 60,000.
    for (const int64_t buyin : {10'000, 50'000, 200'000, 1'000'000})
        for (const auto& [name, seats] : {std::pair{"Six-Max", 6}, {"Full Ring", 9}})
            push.datas.push_back({.tournament_id = 9000 + ++push.total_cnt,
                                  .name = name,
                                  .buyin = buyin,
                                  .fee = buyin / 10,
                                  .reg_players = seats,
                                  .prize_pool = buyin * seats,
                                  .sng_player_cnt = 30 - 3 * push.total_cnt});
    push.e_idx = push.total_cnt;
    app::SignalManager::Instance()->EmitUpdateSngList(push);

    const auto page = screen.GetObject().GetBelow<tournament::SNG_InfoPanel>(true);
    // These figures repeat the first row of the list, so pane and list agree: buy-in 10,000, fee
    // 1,000, pool 60,000 and 27 players.
    page->UpdateInfo({.reg_players = 6,
                      .name = "Six-Max",
                      .buyin = 10'000,
                      .fee = 1'000,
                      .start_chips = 10'000,
                      .si_no = packets::_e_si_no::HO_TOURNEY,
                      .speed = packets::_e_bliend_up_speed::normal,
                      .Blinds_up = 300,
                      .prize_pool = 60'000,
                      .sng_player_cnt = 27,
                      .level_1_bb = 200});
    // The two prizes add up to the pool: 39,000 + 21,000 = 60,000, or 65 and 35 percent.
    page->UpdatePrizeInfo(
        {{1, 1, packets::_e_currency::gold, 39'000}, {2, 2, packets::_e_currency::gold, 21'000}});
});

const SampleScreen pick_and_go_sample("TableListPage_PickAndGo", [](TableListHost& screen) {
    tournament::SpinAndGoManager::Options channels;
    int64_t buyin = 10'000;
    for (const char* name : {"Pebble", "Copper", "Silver", "Gold"}) {
        // The number is taken before the channel is added, so it runs from 1 to 4. The buy-in is
        // multiplied before use and goes from 100,000 to 100,000,000; the highest top prize is
        // then 10,000,000,000, which needs 64 bits. Users fall from 12 to 3 and tables from 4 to
        // 1.
        const int number = int(channels.size()) + 1;
        buyin *= 10;
        channels.push_back({.buyin = buyin,
                            .png_maximum_prize = 100 * buyin,
                            .png_option_no = number,
                            .name = name,
                            .user_cnt = 15 - 3 * number,
                            .table_cnt = 5 - number});
    }
    tournament::SpinAndGoManager& model = *tournament::SpinAndGoManager::Instance();
    model.SetSpinAndGoList(channels);
    model._timeAttackList = {{1, 3, 1, 5'000, 3'000'000}, {2, 3, 2, 25'000, 20'000'000}};
    // Number 2 is the channel named "Copper". The panel is opened after this call because OnPage
    // hides the side panels.
    screen.OnPage({.number = 2});
    // The cast holds because the host made for this screen's name is a TableListPage_PickAndGo.
    static_cast<TableListPage_PickAndGo&>(screen).ShowTimeAttackListPanel();
});

}  // namespace
}  // namespace pc
