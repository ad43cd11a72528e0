/*
 * Supplies samples of the full and compact result popups, each over a sample table. SecondPlace
 * and Finish build the notices, the latter with a function that adds what is special to the case.
 * The full popup is opened through ShowSampleResult, which adds ranking changes; the compact ones
 * are opened directly on the table's popup controller. The table must exist first, since its key
 * finds that controller.
 */
#include "table/samples/samples.h"

#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/result/tournament_result_popup.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

table::TablePopupController::Reward SecondPlace() {
    const auto notice = std::make_shared<packets::P_TGM_Reward_NOTI>();
    notice->tournament_name = "Bounty Hunters' Night";
    notice->rank = 2;
    // One currency for bounties and first prize, so ResultRewards can add them up: 18,400,000 and
    // six bounties of 500,000 make 21,400,000 when it counts bounties.
    notice->first_type = notice->bounty_type = packets::_e_currency::gold;
    notice->first_amount = 184'000'00;
    notice->second_type = packets::_e_currency::ticket;
    notice->second_amount = 1;
    notice->second_name = "Sunday Deep Stack";
    notice->winning_hand = "As Kd Ks 7c 2h Ah 9d";
    notice->rank_board_before_point = 1'200;
    notice->rank_board_current_point = 1'250;
    for (const char* name : {"RiverRat", "Mina", "coolhand", "Tortoise", "BigSlick", "Hana"}) {
        // The count rises with each player and also numbers the avatars, avata_001 to avata_006.
        // As it equals the length of the list, PreyList adds no remainder row.
        const int32 number = ++notice->total_preys_count;
        // The integer division in 1 + number / 3 gives 1, 1, 2, 2, 2, 3 over the six players.
        notice->preys.push_back(
            {number, name, fmt::format("avata_00{}", number), 5'000'00, 1 + number / 3, {}, "KR"});
        // Raised by the same amount as each player's bounty, or PreyList would work out a false
        // remainder.
        notice->bounty_prize += 5'000'00;
    }
    return notice;
}

// The callback runs after the name and rank are set, so it could replace them too. It is a plain
// function pointer, so a lambda passed here can't capture anything.
table::TablePopupController::Reward Finish(int32 rank, void (*more)(packets::P_TGM_Reward_NOTI&)) {
    const auto notice = std::make_shared<packets::P_TGM_Reward_NOTI>();
    notice->tournament_name = "Sunday Deep Stack";
    notice->rank = rank;
    more(*notice);
    return notice;
}

void OnTheBubble(packets::P_TGM_Reward_NOTI& notice) {
    notice.is_bubble_protection = true;
    notice.first_type = packets::_e_currency::gold;
    notice.first_amount = 5'000'00;
}

void EndedEarlyWithHonours(packets::P_TGM_Reward_NOTI& notice) {
    notice.is_abnormally = true;
    notice.first_type = packets::_e_currency::poker_chip;
    notice.first_amount = 1'250'000;
    // Categories 3 and 4 become a badge, "badge_12", and a frame, "frame_1_3". The sort in
    // ResultRewards puts the frame first, although it is the second item.
    notice.item_category_1 = 3;
    notice.item_name_1 = "Sunday champion";
    notice.item_img_code_1 = 12;
    notice.item_category_2 = 4;
    notice.item_name_2 = "Golden frame";
    notice.item_img_code_2 = 1;
    notice.item_lv_2 = 3;
    // Nine cards, so ResultHand shows four hole cards and the board; the hand in SecondPlace has
    // seven and leaves two views hidden.
    notice.winning_hand = "As Kd Qh Jc Ks 7c 2h Ah 9d";
}

void ThroughToTheLiveEvent(packets::P_TGM_Reward_NOTI& notice) {
    // No amounts are set, so the title is the only reward that ResultRewards lists.
    notice.is_live_event_prize = true;
    notice.live_event_prize_title = "A seat in the Harbour Festival Main Event, with hotel and flight";
}

int64 ShowResultTable() {
    return table::ShowSampleTable(packets::_e_si_no::HO_TOURNEY, 9).GetTableInfo()->mGCKey;
}

// The default argument is evaluated at each call, so every sample gets a fresh notice.
engine::Ref<TournamentResultPopup> ShowSampleResult(
    table::TablePopupController::Reward notice = SecondPlace()) {
    const int64 key = ShowResultTable();
    const auto popups = table::TableCommonFuction::GetTablePopupController(key);
    const auto ranks = std::make_shared<packets::P_GENERAL_Rank_Change_NOTI>();
    // Three outcomes of MoveOf: no earlier rank, 22 places up and 14 places down.
    ranks->rank_change_info_list = {
        {1, "This week", {}, 0, 57}, {2, "This month", {}, 310, 288}, {3, "This year", {}, 1'020, 1'034}};
    // The last argument is true only for SecondPlace; the notices from Finish carry no bounties.
    popups->ShowTournamentResultPopup(key, 1, "Nightowl", "avata_008", "KR", notice, ranks,
                                      notice->bounty_prize > 0);
    // The opened popup is returned so that the samples below can skip its steps at once; the steps
    // sample ignores it and lets them play.
    return popups->GetPopup(ui::PopupType::TournamentResult)->GetObject().Get<TournamentResultPopup>();
}

const ui::PopupSample result_steps_sample("TournamentResultSteps", [] { ShowSampleResult(); });
const ui::PopupSample result_sample("TournamentResultPopup", [] { ShowSampleResult()->OnClickSkip(); });
const ui::PopupSample result_bubble_sample("TournamentResultBubble",
                                           [] { ShowSampleResult(Finish(28, OnTheBubble))->OnClickSkip(); });
const ui::PopupSample result_honours_sample("TournamentResultHonours", [] {
    ShowSampleResult(Finish(1, EndedEarlyWithHonours))->OnClickSkip();
});
const ui::PopupSample result_seat_sample("TournamentResultLiveSeat", [] {
    ShowSampleResult(Finish(4, ThroughToTheLiveEvent))->OnClickSkip();
});

const ui::PopupSample prize_sample("TournamentPrizePopupKRV", [] {
    const int64 key = ShowResultTable();
    table::TableCommonFuction::GetTablePopupController(key)->ShowTournamentPrizePopup(key, 1, SecondPlace());
});

const ui::PopupSample plain_prize_sample("TournamentPrizePopup", [] {
    const int64 key = ShowResultTable();
    // The bag is filled by hand in order to name the plain layout. Object_path must equal the path
    // registered with TournamentPrizePopup, and RewardInfo is the key under which Fill looks for
    // the notice.
    studio::QNVariant bag;
    bag.AppendString("Object_path", "Tournament/TournamentPrizePopup");
    bag.AppendLong("gcKey", key);
    bag.AppendObject("RewardInfo", SecondPlace());
    table::TableCommonFuction::GetTablePopupController(key)->OpenPopup(ui::PopupType::TournamentPrize, bag);
});

}  // namespace
}  // namespace tournament
