/*
 * Opens the spin-and-go popups and side panels of the lobby with made-up data. Most samples write
 * their figures into the shared SpinAndGoManager or the account first, since the popups take them
 * from there, and these figures remain after the popup has closed. The boards are the exception in
 * their order: they are opened first and get their rows afterwards, as they would from the server.
 */
#include "app/account/account_manager.h"
#include "commands/host/client_host.h"
#include "engine/ui/layout.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/spin/lobby/top_spiner_popups.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

// The figures agree with each other: 100 times the buy-in of 10,000 makes the total of 1,000,000,
// which the three players share as 800,000, 120,000 and 80,000.
TopSpinerTotalData SampleTopSpiner() {
    packets::_s_png_top_spiner_end_data game;
    game.end_time = "2025-03-14 20:41:00";
    game.tour_no = 48'213;
    game.buyin = 10'000'00;
    game.mutiple = 100;
    game.total_reward = 1'000'000'00;
    game.datas = {{.user_no = 1, .user_name = "Marguerite", .reward = 800'000'00, .flag = "KR"},
                  {.user_no = 2, .user_name = "RiverRat", .reward = 120'000'00, .flag = "JP"},
                  {.user_no = 3, .user_name = "Old Tom", .reward = 80'000'00, .flag = "TW"}};
    return TopSpinerTotalData(game);
}

// The next three ask the server. Without one, they show what the model holds.
void ShowSampleBuyin() {
    commands::ClientHost::Instance();
    // The balance of 48,250 pays for four games at 10,000 but not for five, or for two with
    // insurance but not for three, so both looks of the popup can be reached by changing the
    // count.
    app::AccountManager::Instance()->SetCurrency(packets::_e_currency::gold, 48'250'00, 1);
    ui::ShowSpinAndGoBuyinPopup(10'000'00, 2, false);
}

void ShowSampleTimeAttack() {
    commands::ClientHost::Instance();
    SpinAndGoManager& model = *SpinAndGoManager::Instance();
    model._timeAttackList = {{1, 3, 1, 50'00, 30'000'00}};
    model._timeAttackRankPointList = {{1'000'00, 50, 25, 10}, {10'000'00, 5'00, 2'50, 1'00}};
    // Completed is the state in which TimeAttackInfoPanel offers the reward and runs no countdown.
    // The points, 52'50, lie above the 50'00 that were needed.
    model.SetTimeAttack({1, 52'50, 50'00, SpinAndGoManager::Completed});
    ui::ShowSpinAndGoTimeAttackInfoPopup();
}

// Takes a plain function pointer, so a lambda passed here cannot capture anything.
void ShowSampleBoard(void (*open)()) {
    commands::ClientHost::Instance();
    SpinAndGoManager& model = *SpinAndGoManager::Instance();
    model._topSpinerWeeklyList = {{.schedul_no = 2, .schedul_title = "03.10 - 03.16"}, {.schedul_no = 1}};
    open();
    // Adding a row tells nobody by itself; the signal after the loop announces all eight together,
    // as AddTopSpiners does for rows from the server.
    for (int row = 0; row < 8; ++row) model.AddTopSpinerTotalData(SampleTopSpiner());
    TopSpinerBoard::RowsArrived.Raise();
}

// As wide as the side of the PC lobby's page, where it lies.
template <class Panel>
engine::Ref<Panel> SampleSidePanel() {
    engine::Object& side = ui::PopupManager::Instance()->GetPopupController()->GetObject().AddChild("side");
    side.SetPlace({.size = {396, 660}});
    return engine::Layouts::Build<Panel>(side, false);
}

const ui::PopupSample spin_lobby_samples[] = {
    {"SpinAndGoBuyinPopup", ShowSampleBuyin},
    {"SpinAndGoTimeAttackInfoPopup", ShowSampleTimeAttack},
    {"SpinAndGoTopSpinerPopup",
     [] { ShowSampleBoard([] { ui::ShowSpinAndGoTopSpinerPopup(TopSpinerBoard::Weekly); }); }},
    {"SubPopup_PickAndGoLuckyPlayers",
     [] {
         ShowSampleBoard(
             [] { SampleSidePanel<SubPopup_PickAndGoLuckyPlayers>()->ShowPopup(TopSpinerBoard::Weekly); });
     }},
    {"SubPopup_PickAndGoLuckyPlayersResult",
     [] { SampleSidePanel<SubPopup_PickAndGoLuckyPlayersResult>()->ShowPopup(SampleTopSpiner()); }},
    {"SpinAndGoTopSpinerResultPopup",
     [] {
         ui::ShowSpinAndGoTopSpinerResultPopup(std::make_shared<const TopSpinerTotalData>(SampleTopSpiner()));
     }},
    {"SpinAndGoTimeAttackListPopup",
     [] {
         auto& offers = SpinAndGoManager::Instance()->_timeAttackList;
         // The list is shared, so without this the offers would pile up each time the sample is
         // opened.
         offers.clear();
         // The fourth value grows evenly from 250'00 to 1'000'00, the last one with the square of
         // the step: 20'000'00, 80'000'00, 180'000'00 and 320'000'00.
         for (int32 step = 1; step <= 4; ++step)
             offers.push_back({step, 3, step, step * 250'00, int64(step) * step * 20'000'00});
         ui::ShowSpinAndGoTimeAttackListPopup();
     }},
    {"SpinAndGoBroadcastPopup",
     [] {
         const auto info = std::make_shared<packets::P_PNG_Multiple_INFO>();
         info->multiple = 100;
         // Three entries with default values are enough to give the banner a full table.
         info->list_data.resize(3);
         ui::ShowSpinAndGoBroadcastPopup(info);
     }},
};

}  // namespace
}  // namespace tournament
