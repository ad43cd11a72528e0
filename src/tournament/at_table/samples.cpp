// Both are about tournament 0, for which no server is asked.
#include "table/samples/samples.h"
#include "app/text/server_time.h"
#include "net/packets/game/tournament.h"
#include "net/packets/lobby/tournament/details.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/at_table/sit_and_go_at_table_pane.h"
#include "tournament/at_table/tournament_at_table_pane.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

using namespace packets;
using table::TableCommonFuction::GetTablePopupController;

// Answers its key.
int64 ShowTableInLevelFour(int seats) {
    // The level goes both into the table's record and into the notice for the model, because the
    // sit-and-go pane reads one or the other. The two must agree, or the blinds shown would depend
    // on which was picked.
    table::TableInfo& table = *table::ShowSampleTable(_e_si_no::HO_TOURNEY, seats).GetTableInfo();
    const auto model = TournamentManager::Instance();
    P_TGM_Level_NOTI level;
    level._levelInfo._curLevel = table.mTourCurrLevel = 4;
    level._levelInfo._curInterval = table.mTourCurrBlindsTime = 480;
    level._levelInfo._curSB = table.mSBValue = 200;
    level._levelInfo._curBB = table.mBBValue = 400;
    level._levelInfo._nextSB = table.mTourNextSBValue = 300;
    level._levelInfo._nextBB = table.mTourNextBBValue = 600;
    // 0 is also the tournament number that both samples open their popups with.
    model->AddTournamentInfo(0, table.mGCKey, level);
    return table.mGCKey;
}

// Counted back from the present, so a sample looks equally far into its play whenever it is
// opened: 1'512 gives a start 25 minutes and 12 seconds ago.
int32 SecondsAgo(int32 seconds) { return int32(engine::UnixSeconds(app::GetCurrentUTCTime())) - seconds; }

// The popup has to be open before its pane can be looked up and filled. The reply is built here
// and handed straight to the pane.
const ui::PopupSample tournament_at_table_sample("TournamentInfoInGamePopup", [] {
    const int64 key = ShowTableInLevelFour(9);
    const auto popups = GetTablePopupController(key);
    popups->ShowTournamentInfoInGamePopup(key, 0, _e_si_no::HO_TOURNEY);
    P_MTT_InGame_Info_RES reply;
    reply.InGame_Detail_Info = {.time_start = SecondsAgo(1'512),
                                .lr_type = tour::_e_lr_state::time,
                                .name = "Sunday Deep Stack",
                                .lr_time = 3'600,
                                .break_time_start_minute = 55,
                                .break_time_interval_minute = 5};
    // The numbers fit together: 164 stacks of 20'000 are 3'280'000 chips, which over 151 players
    // gives about 21'722. Keep the average between the smallest and the largest stack when
    // changing them.
    reply.InGame_Detail_update_Info = {.remain_user_cnt = 151,
                                       .join_user_cnt = 164,
                                       .my_position = 14,
                                       .avgerage = 21'722,
                                       .largest = 68'400,
                                       .smallest = 1'250,
                                       .total_buyin_cnt = 171,
                                       .state = tour::_e_state::play};
    const auto popup = popups->GetPopup(ui::PopupType::TournamentInfoInGame);
    popup->GetObject().GetBelow<TournamentAtTablePane>()->UpdateInfo(reply);
});

// Six seats here, to go with the six registered players below.
const ui::PopupSample sit_and_go_at_table_sample("SitAndGoInfoInGamePopup", [] {
    const int64 key = ShowTableInLevelFour(6);
    const auto popups = GetTablePopupController(key);
    popups->ShowSitAndGoInfoInGamePopup(key, 0, 1, tour::_e_tour_type::sng_game);
    const auto pane =
        popups->GetPopup(ui::PopupType::SitAndGoInfoInGame)->GetObject().GetBelow<SitAndGoAtTablePane>();
    // Called directly and not by way of the signal, so the pane's checks for the right tournament
    // and for Streaming() don't apply. It works on the game that the pane holds, so the popup is
    // opened first.
    pane->UpdateInfo({{.state = tour::_e_state::play,
                       .remain_players = 4,
                       .reg_players = 6,
                       .name = "Six-handed Turbo",
                       .time_start = SecondsAgo(649)},
                      2});
    // The separators don't change the values: 39'000'00 is 3'900'000. Together the prizes make
    // 6'000'000, split 65 to 35.
    pane->UpdatePrizeInfo({{1, 1, _e_currency::gold, 39'000'00}, {2, 2, _e_currency::gold, 21'000'00}});
});

}  // namespace
}  // namespace tournament
