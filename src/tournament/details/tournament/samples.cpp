/*
 * Registers a sample that opens the tournament popup on invented data. It first opens the popup
 * from a bare list entry, then hands a reply filled in by hand to the first page, as if it had
 * arrived, and last sets the ticket count.
 */
#include "app/text/server_time.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/tournament/details.h"
#include "tournament/details/tournament/tournament_information_popup.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

// Without a number in its entry, the popup asks no server.
void ShowSampleDetail() {
    using namespace packets;
    // 754 seconds is 12 minutes 34 seconds, so the sample tournament has already started, which
    // fits its state of play further down.
    const int32 start = int32(engine::UnixSeconds(app::GetCurrentUTCTime())) - 754;
    ui::ShowMTTInformationPopup(
        std::make_shared<const _s_list_info>(_s_list_info{.time_start = start, .is_bubble_protection = true}),
        Tournament_InformationPopup::E_PANEL_TYPE::Info);
    P_MTT_Detail_Info_RES reply;
    reply.tour_no = 4107;
    // The quote marks in the amounts set the last two digits apart: 45'000'00 is the integer
    // 4,500,000.
    reply.detailData = {.tournament_name = "Sunday Deep Stack",
                        .time_start = start,
                        .starting_chips = 20'000,
                        .game_type = 201,
                        .buyin = 45'000'00,
                        .buyin_fee = 5'000'00,
                        .min_player = 9,
                        .max_player = 900,
                        .lr_type = tour::_e_lr_state::time,
                        .lr_time = 3600,
                        .rebuyin_enable = true,
                        .rebuyin_cnt = 2,
                        .rebuy_chips = 20'000,
                        .rebuyin_gold = 45'000'00,
                        .break_time_start_minute = 55,
                        .break_time_interval_minute = 5};
    reply.detail_updateData = {.remain_user_cnt = 151,
                               .join_user_cnt = 164,
                               .Current_Level = 2,
                               .Blinds_up = 600,
                               .state = tour::_e_state::play,
                               .cur_blind_SB = 100,
                               .cur_blind_BB = 200,
                               .prize_pool = 10'000'000'00};
    // The popup must have been opened above, since this looks it up among the manager's popups.
    const auto popup = ui::PopupManager::Instance()->Find<Tournament_InformationPopup>();
    popup->Page_Info().UpdateInfo(reply);
    // This has to follow the opening, because ShowPopup clears the ticket text.
    popup->SetTicketCount(2);
}

const ui::PopupSample detail_sample("Tournament_InformationPopup", ShowSampleDetail);

}  // namespace
}  // namespace tournament
