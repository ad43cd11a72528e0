#include "handhistory/lobby/samples.h"

#include "commands/host/client_host.h"
#include "handhistory/lobby/lobby_hand_history_popup.h"
#include "handhistory/rows/sample_hands.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace handhistory {
namespace {

packets::P_Game_History_Depth_1_RES SampleGames() {
    using enum packets::_e_currency;
    packets::P_Game_History_Depth_1_RES reply;
    reply.datas = {
        {.game_type = 101,
         .stake_info = "100/200",
         .start_date = "2026-06-12 21:40:07",
         .hand_cnt = 86,
         .winloss = 12'450'000,
         .table_nm = "Table 12",
         .currency = gold},
        {.game_type = 2,
         .start_date = "2026-06-12 20:00:00",
         .hand_cnt = 143,
         .winloss = 18'500'000,
         .rank = 3,
         .table_nm = "Friday Bounty",
         .currency = gold,
         .bounty_winloss = 2'500'000,
         .is_bounty_tour = true},
        {.game_type = 3,
         .start_date = "2026-06-12 19:31:55",
         .hand_cnt = 17,
         .rank = 2,
         .table_nm = "5K",
         .png_multiple = 5,
         .png_insurance = true,
         .currency = gold},
        {.game_type = 106,
         .stake_info = "50/100",
         .start_date = "2026-06-12 18:02:31",
         .hand_cnt = 41,
         .winloss = -3'200,
         .table_nm = "Table 31",
         .currency = poker_chip},
    };
    return reply;
}

ui::PopupSample LobbyHistorySample(const char* screen, void (*fill)(engine::Object&)) {
    return {screen, [fill] {
                commands::ClientHost::Instance();  // the popup asks, although nobody answers
                ui::ShowLobbyHandHistoryPopup();
                fill(ui::PopupManager::Instance()->Find<LobbyHandHistoryPopup>()->GetObject());
            }};
}

const ui::PopupSample lobby_history_samples[] = {LobbyHistorySample("LobbyHandHistoryPopup", ShowSampleGames),
                                                 LobbyHistorySample("HandHistoryListPopup", ShowSampleHands)};

}  // namespace

void ShowSampleGames(engine::Object& screen) {
    ui::PopupManager::Instance()->HideForceLoading();
    screen.GetBelow<GameBrowser>()->ShowSample(SampleGames());
}

void ShowSampleHands(engine::Object& screen) {
    ShowSampleGames(screen);
    screen.GetBelow<HandHistoryListPopup>(true)->ShowSample(
        SampleGames().datas.front(),
        {MakeSampleHand(SampleHand::BadBeatJackpot), MakeSampleHand(SampleHand::RunTwice),
         MakeSampleHand(SampleHand::AllIn)});
    SendSamplePortraits();
}

}  // namespace handhistory
