/*
 * Opens a made-up tournament table and shows the result popup over it, with values from the
 * component's fields. TestTournament and TestPickAndGo choose the kind and set a few fields, then
 * both end in TournamentResult. That one fills a reward and a rank packet and hands them to the
 * table's popup controller, so the table has to be there first.
 */
#include "devtools/popups/test_tournament_result.h"

#include "app/game_setting_manager.h"
#include "devtools/offline/fabricated_packets.h"
#include "devtools/offline/test_operations.h"
#include "net/packets/game/connection.h"
#include "table/samples/samples.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/model/spin_and_go_manager.h"

namespace devtools {

void TestTournamentResult::OnFirstRun() {
    OpenTestTables(*mainCanvas);
    After(0.2, [] { table::ShowSampleTable(packets::_e_si_no::HO_TOURNEY, 6); });
}

void TestTournamentResult::TestTournament(bool bounty) {
    type = TestType::Tournament;
    isBounty = bounty;
    // Both prizes are written in either case, so a run without bounty doesn't keep the million of
    // an earlier one.
    Win_bounty_prize = Bounty_prize = bounty ? 1'000'000 : 0;
    BountyType = bounty ? packets::_e_currency::gold : packets::_e_currency{};
    TournamentResult(0);
}

void TestTournamentResult::TestPickAndGo(int rank_) {
    type = TestType::PickAndGo;
    rank = rank_;
    TournamentResult(0);
}

void TestTournamentResult::TournamentResult(int popupType) {
    constexpr int64_t kKey = TestTableValues::kGCKey;
    constexpr uint32_t kMostPreys = 30;
    const auto popups = table::TableCommonFuction::GetTablePopupController(kKey);
    // As long as no controller is found under the test table's key, the call does nothing.
    if (!popups) return;
    popups->CloseAllPopup();
    app::GameSettingManager::Instance()->SetShowFlag(true);

    const auto reward = SampleReward();
    reward->tournament_name = tournamentName;
    // Pick-and-go ranks end at 3 here: a rank of 5 is sent as 3, while the field keeps its 5.
    reward->rank = type == TestType::PickAndGo ? std::min(rank, 3) : rank;
    reward->winning_hand = "Td 3s Qs 7h 2h 2c Js";
    reward->first_type = firstRewardType;
    reward->first_amount = firstRewardAmount;
    reward->first_name = firstRewardName;
    reward->second_type = secondRewardType;
    reward->second_amount = secondRewardAmount;
    reward->second_name = secondRewardName;
    reward->added_type = addedRewardType;
    reward->added_amount = addedRewardAmount;
    reward->is_live_event_prize = isMultiDay;
    reward->live_event_prize_title = multiDayMsg;
    reward->is_abnormally = isAbnormal;
    reward->bounty_type = BountyType;
    reward->win_bounty_prize = Win_bounty_prize;
    reward->bounty_prize = Bounty_prize;
    reward->total_preys_count = int16_t(total_preys_count);
    // The sample reward may bring preys of its own, and only those made below should show.
    reward->preys.clear();
    // The limit is written back to the field, so 45 becomes 30 and stays so for the next run.
    view_preys_count = std::min(view_preys_count, kMostPreys);
    // With showPlayers off the loop ends before its first round. The zeros in the names are fixed
    // text: prey 3 is "Test_003" and prey 10 is "Test_0010".
    for (uint32_t prey = 1; showPlayers && prey <= view_preys_count; ++prey)
        reward->preys.push_back({.user_no = prey,
                                 .nickname = fmt::format("Test_00{}", prey),
                                 .img = fmt::format("avata_00{}", prey),
                                 .bounty_chip = 1'000'000,
                                 .flag = "us"});

    const auto ranks = std::make_shared<packets::P_GENERAL_Rank_Change_NOTI>();
    // Without showRank the packet still goes to the popup, with an empty list.
    if (showRank)
        ranks->rank_change_info_list = {{0, "연간 랭킹", {}, yearlyPrevRank, yearlyNewRank, 1'000, 1'088},
                                        {0, "월간 랭킹", {}, monthlyPrevRank, monthlyNewRank, 1'000, 2'088},
                                        {0, "주간 랭킹", {}, weeklyPrevRank, weeklyNewRank, 1'000, 3'088}};
    if (type == TestType::PickAndGo) {
        // Set before the popup is asked for, so that it opens while the manager counts as running.
        tournament::SpinAndGoManager::Instance()->_state = tournament::SpinAndGoManager::Running;
        popups->ShowSpinAndGoResultPopup(kKey, 0, "가나다라마바사아", "avata_002", nationalFlag, reward,
                                         ranks, 100, popupType);
    } else {
        popups->ShowTournamentResultPopup(kKey, 0, userName, "avata_002", nationalFlag, reward, ranks,
                                          isBounty, popupType);
    }
}

}  // namespace devtools
