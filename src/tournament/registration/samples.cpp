/*
 * Supplies five samples that open the registration popups with made-up data. Two build a full list
 * entry through SampleTournament; the other three go through ShowSampleResult, which needs no
 * entry and only chooses the panel. Both helpers use the same id, name and start, so all five
 * samples show one tournament.
 */
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/registration/confirmation_popup.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

using SamplePanel = ConfirmationPopup::E_PANEL_TYPE;

// Not a pure builder: it also sets the account's gold to 4,825,000, against the 550,000 of buy-in
// and fee.
packets::_s_list_info SampleTournament() {
    app::AccountManager::Instance()->SetCurrency(packets::_e_currency::gold, 48'250'00, 1);
    return {.si_no = packets::_e_si_no::HO_TOURNEY,
            .tournament_id = 4107,
            .name = "Sunday Deep Stack",
            .buyin = 5'000'00,
            .fee = 500'00,
            .time_start = int(engine::UnixSeconds(app::GetCurrentUTCTime())) + 95 * 60,
            .state = packets::tour::_e_state::reg,
            .d_buyin_yn = true,
            .startchip = 30'000,
            .buyin_type = int(packets::_e_currency::gold),
            .is_bubble_protection = true};
}

void ShowSampleResult(SamplePanel panel) {
    // Must agree with time_start in SampleTournament. 95 * 60 is 5,700 seconds, counted from the
    // call, so the start lies ahead whenever the sample is opened.
    const int start = int(engine::UnixSeconds(app::GetCurrentUTCTime())) + 95 * 60;
    ui::ShowTournamentConfirmPopup(int(panel), 4107, "Sunday Deep Stack", true, start);
}

const ui::PopupSample registration_samples[] = {
    {"MTT_ConfirmPopup",
     [] {
         // Starting chips, bubble protection and d_buyin_yn repeat the values in SampleTournament.
         // Change them together, or the popup gets two differing accounts of one tournament.
         const packets::_s_mtt_krv_lobby_detail_base_data detail{.starting_chips = 30'000,
                                                                 .game_type = 201,
                                                                 .is_bubble_protection = true,
                                                                 .d_buyin_yn = true,
                                                                 .mtt_sit_out_block_lv = 6};
         ui::Show_MTT_ConfirmPopup(
             0, std::make_shared<const packets::_s_mtt_krv_lobby_detail_base_data>(detail),
             std::make_shared<MTT_ListInfo>(SampleTournament(), false, false), false, ui::OnRefresh());
     }},
    {"MTT_ConfirmPopup.Registered", [] { ShowSampleResult(SamplePanel::Panel_Registration); }},
    {"MTT_ConfirmPopup.Cancel", [] { ShowSampleResult(SamplePanel::Panel_Registration_cancelConfirm); }},
    {"MTT_ConfirmPopup.TooLate", [] { ShowSampleResult(SamplePanel::Panel_Registration_cancel_error); }},
    {"TournamentConfirmPopup",
     [] {
         ui::ShowTournamentConfirmPopup(0, std::make_shared<const packets::_s_list_info>(SampleTournament()),
                                        true);
     }},
};

}  // namespace
}  // namespace tournament
