/*
 * Opens the popups of a spin-and-go table on made-up data. Each sample first fills the table, the
 * reward or SpinAndGoManager and then opens its popup, because the all-in and result popups read
 * that state while they fill themselves. The manager is a shared instance, so what one sample
 * writes there is still set when the next one opens.
 */
#include "net/packets/game/tournament.h"
#include "table/samples/popup_samples.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/spin/game/spin_seats.h"
#include "ui/openers/tables.h"

namespace tournament {
namespace {

using SamplePopups = table::TablePopupController;

// The player's own seat and its user info must exist already, as both are written to without a
// check. The others take the seats from 1 up, and the same number becomes their answer: seat 1 has
// agreed and seat 2 has refused.
void SeatSamplePlayers(table::TableInfo& table, int others) {
    table.mTourBuyinValue = 10'000'00;
    table.GetMySeatInfo()->mRealSeatIndex = 0;
    table.GetMySeatInfo()->mUserInfo->_nickName = "Marguerite";
    for (int index = 1; index <= others; ++index) {
        const auto seat = std::make_shared<table::SeatInfo>();
        seat->mUserInfo = std::make_shared<table::UserInfo>();
        seat->mRealSeatIndex = seat->mDisplaySeatIndex = index;
        seat->mStateAgreeAllIn = table::SeatInfo::AgreeAllInState(index);
        table.AddSeatInfo(seat);
    }
}

void ShowSampleSpinResult(SamplePopups& popups, table::TableInfo& table, int rank) {
    const auto reward = std::make_shared<packets::P_TGM_Reward_NOTI>();
    reward->tournament_name = "Pick & Go 10K";
    reward->rank = rank;
    reward->first_type = packets::_e_currency::gold;
    // Any other place gets no gold, which brings up the result popup's view without a prize.
    reward->first_amount = rank == 1 ? 100'000'00 : 0;
    reward->winning_hand = rank == 1 ? "Ks Kh Kd 7c 2h 9s 7d" : "";
    // The points of this game are already part of the current sum, so the gauge runs from 32,340 -
    // 12,340 = 20,000 up to 32,340.
    reward->png_ta_point = 12'340;
    reward->png_ta_point_cur = 32'340;
    reward->png_ta_point_max = 50'000;
    SpinAndGoManager::Instance()->_state = rank == 1 ? SpinAndGoManager::Running : SpinAndGoManager::Ready;
    table.mSngOptionNo = 1;
    // The offer carries the option number just given to the table, since the popup asks for the
    // retry price by that number.
    SpinAndGoManager::Instance()->SetSpinAndGoList({{.buyin = 10'000'00, .png_option_no = 1}});
    popups.ShowSpinAndGoResultPopup(table.mGCKey, 1, "Marguerite", "", "KR", reward, {}, 10, 0);
}

const table::TablePopupSample spin_game_samples[] = {
    {"PickAndGoMatchingPopup",
     [](SamplePopups& popups, table::TableInfo& table) {
         SeatSamplePlayers(table, 1);
         popups.ShowSpinAndGoMatchingPopup(table.mGCKey, 500, 0);
     }},
    {"SpinAndGoWaitingPopup",
     [](SamplePopups& popups, table::TableInfo& table) {
         SeatSamplePlayers(table, 1);
         studio::QNVariant bag;
         bag.AppendString("Object_path", "SpinAndGoWaitingPopup").AppendLong("gcKey", table.mGCKey);
         popups.OpenPopup(ui::PopupType::SpinAndGoWaiting, bag);
     }},
    {"SpinAndGoAutoFlipAllInPopup",
     [](SamplePopups& popups, table::TableInfo& table) {
         SeatSamplePlayers(table, 2);
         popups.ShowSpinAndGoAutoFlipAllInPopup(table.mGCKey, 1, 1, 2);
     }},
    {"SpinAndGoResultPopup", [](auto& popups, auto& table) { ShowSampleSpinResult(popups, table, 1); }},
    {"SpinAndGoResultPopup.Third", [](auto& popups, auto& table) { ShowSampleSpinResult(popups, table, 3); }},
};

}  // namespace
}  // namespace tournament
