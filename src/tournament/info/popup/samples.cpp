/*
 * Registers a sample that opens the tournament information popup with made-up data. It first shows
 * the popup for a list row, then passes a detail reply straight to the popup's information page.
 * The order matters, because the reply goes to the popup that the manager finds after the first
 * step.
 */
#include "app/text/server_time.h"
#include "net/packets/lobby/tournament/details.h"
#include "tournament/info/popup/mtt_info_popup.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

// The start is counted from the clock at the time of opening, 708 seconds or 11:48 minutes ahead,
// so the tournament has yet to start whenever the sample is run.
void ShowSampleInformation() {
    using packets::tour::_e_state;
    // Without a number, so that no server is asked.
    const packets::_s_list_info row{.name = "Sunday Deep Stack",
                                    .time_start = int32(engine::UnixSeconds(app::GetCurrentUTCTime())) + 708,
                                    .state = _e_state::reg};
    ui::Show_MTT_InfoPopup(std::make_shared<MTT_ListInfo>(row, false, false),
                           MTT_InfoPopup::E_PANEL_TYPE::Info);

    packets::P_MTT_KRV_Detail_Info_RES reply;
    // The figures fit together: the blinds of 50 and 100 at level 1 agree with level_1_bb, and
    // 20,000 starting chips make 200 big blinds.
    reply.data = {.update_data = {.state = _e_state::reg,
                                  .prize_pool = 10'000'000'00,
                                  .join_user_cnt = 164,
                                  .Current_Level = 1,
                                  .Blinds_up = 600,
                                  .cur_blind_SB = 50,
                                  .cur_blind_BB = 100},
                  .starting_chips = 20'000,
                  .game_type = 201,
                  .buyin = 45'000'00,
                  .buyin_fee = 5'000'00,
                  .min_player = 9,
                  .max_player = 900,
                  .break_time_start_minute = 55,
                  .break_time_interval_minute = 5,
                  .re_entry_cnt = 2,
                  .last_level = 40,
                  .level_1_bb = 100};
    ui::PopupManager::Instance()->Find<MTT_InfoPopup>()->Page_Info()->SetDetailInfoRES(reply);
}

const ui::PopupSample information_sample("MTT_InfoPopup", ShowSampleInformation);

}  // namespace
}  // namespace tournament
