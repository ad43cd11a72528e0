/*
 * Drives a running client by hand in three ways. Some functions fill in a packet and Push it into
 * the command queue, under the test table's key or the lobby's. Others look up a part of the table
 * and feed it values directly, and return quietly when the lookup finds nothing. EnterTest and
 * Logout work on the real network session.
 */
#include "table/developer/test_operations.h"

#include "app/account/account_manager.h"
#include "commands/command_manager.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/session/network_manager.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/seat_info.h"
#include "table/seats/player_seat.h"
#include "table/view/game_table_controller.h"
#include "table/view/holdem_game_table.h"
#include "table/view/table_lookups.h"
#include "table/view/table_popup_controller.h"

namespace table::developer {
namespace {

using namespace packets;
using namespace TableCommonFuction;
using enum _e_seat_state_t;

constexpr int64 kKey = 1;

template <class P>
void Push(const P& packet, int64 gcKey = kKey) {
    // The packet is copied to the heap, so the caller's local one may go out of scope before the
    // command is carried out.
    commands::CommandManager::Instance()->Push(commands::Command(std::make_shared<P>(packet), gcKey));
}

// Seats count from 0, names and user numbers from 1: seat 0 holds user_1 with number 1. The state
// has SD_SITDOWN without the SD_SITPLAY that TableDataInfo adds.
P_Table_Data_INFO::SEAT_DATA WaitingPlayer(uint8 seat, int64 chips) {
    const std::string name = fmt::format("user_{}", seat + 1);
    return {.byte_seatIdx = seat,
            .uint_seatState = SD_SITDOWN,
            .userData = {.userNo = seat + 1,
                         .userID = name,
                         .nickName = name,
                         .flag = "KO",
                         .userChip = chips,
                         .clubNo = 1}};
}

// Queues three packets in order: the start of a table with six seats, its options, then the
// table's data with two seated players.
void EnterFinalTable() {
    P_Table_Enter_Start_INFO start;
    start.byte_max_seat = start.byte_max_player = 6;
    start.bool_isReconnect = start.isTourStart = true;
    start.tournament_id = 1;
    start.table_no = 1;
    Push(start);

    P_Option_INFO options;
    options.tour_type = tour::_e_tour_type::mtt_game;
    options.si_no = _e_si_no::HO_TOURNEY;
    options._enum_gameLimitTy = _e_game_limit::no_limit;
    options._enum_gameOptionTy = _e_game_option::normal;
    Push(options);

    P_Table_Data_INFO data;
    data.sblindSeatIdx = 1;
    data.bblindSeatIdx = 2;
    data.rTD = {._e_timeTy = _e_time::turnWaitTime, ._ushort_timeCount = 60};
    data.rBCard = {{1, 2, 3}};
    data.seatDataList = {WaitingPlayer(0, 10'000), WaitingPlayer(1, 5'000)};
    Push(data);
}

std::shared_ptr<P_TGM_Reward_NOTI> SampleReward() {
    const auto reward = std::make_shared<P_TGM_Reward_NOTI>();
    reward->tournament_name = "Test Tournament";
    reward->re_entry_cnt = 5;
    reward->entry_no = 2;
    reward->rank = reward->club_no = 1;
    reward->png_ta_point = reward->png_ta_point_cur = 900'000;
    reward->png_ta_point_max = 1'000'000;
    reward->start_game_chip = 5'000;
    reward->buyin_type = tour::_e_buyin_type::gold;
    reward->isEnableDoubleBuyin = true;
    reward->buyin = 10'000;
    reward->fee = 100;
    reward->total_preys_count = 10;
    // The list is as long as the total says, so the two agree. The zeros are part of the text, not
    // padding: prey 1 is Test_001, prey 10 is Test_0010.
    for (int prey = 1; prey <= reward->total_preys_count; ++prey)
        reward->preys.push_back({.user_no = prey,
                                 .nickname = fmt::format("Test_00{}", prey),
                                 .img = fmt::format("avata_00{}", prey)});
    return reward;
}

}  // namespace

// The seat carries the account's own user number, so the client can tell it as the player's. It is
// seat 3, one of the two that CardDealing deals to.
void TableDataInfo() {
    P_Table_Data_INFO data;
    data.seatDataList = {{.byte_seatIdx = 3,
                          .isParticipate = true,
                          .uint_seatState = SD_SITDOWN | SD_SITPLAY,
                          .userData = {.userNo = app::AccountManager::Instance()->userNumber,
                                       .nickName = "Test_1",
                                       .userChip = 1'000'000},
                          .rPCard = {{11, 12}}}};
    Push(data);
}

void CardDealing() {
    P_PCard_INFO cards;
    cards._list_seatPCard = {{0, {{1, 2}}}, {3, {{3, 4}}}};
    Push(cards);
}

// The notice and the start packet inside EnterFinalTable both name tournament 1; change them
// together. The final-table packet goes last, after the table's own data has been queued.
void MoveTableTest() {
    P_TGM_Notice_NOTI notice;
    notice._tournament_id = 1;
    notice._code = tour::e_notice_type::table_move;
    notice.param1 = 1;
    Push(notice);
    EnterFinalTable();
    P_TGM_Enter_Final_Table_INFO final_table;
    final_table.event_ty = P_TGM_Enter_Final_Table_INFO::Event_t::table_enter;
    final_table.is_seat_shuffle = true;
    Push(final_table);
}

void SpinAndGoBroadcast() {
    P_PNG_Multiple_INFO info;
    info.multiple = 100;
    Push(info, session::kLobby);
}

void TopSpiner() {
    P_PNG_Top_Spiner_Live_INFO info;
    // Names std::pair in the first entry alone; the type of the other braces is deduced from it,
    // so a new first entry has to name it too.
    for (const auto& [multiple, reward] :
         {std::pair(200, 10'000'000), {500, 10'000'000}, {500, 20'000'000}, {200, 30'000'000}})
        info.datas.push_back({.buyin = 1'000,
                              .mutiple = multiple,
                              .total_reward = reward,
                              .user_1_img_name = "avata_001",
                              .user_2_img_name = "avata_002",
                              .user_3_img_name = "avata_003"});
    Push(info, session::kLobby);
}

void Achievement() {
    P_Achievement_info info;
    info.list_data = {{9, 10}, {10, 10}, {0, 1}, {1, 1}, {2, 1}, {3, 1}};
    Push(info, session::kLobby);
}

void RankAchievement() {
    P_Schedule_Rank_Achievement_Data_INFO info;
    info.list_data = {{.achievement_no = 1, .bedge_cnt = 21, .frame_idx = 1, .frame_lv = 1}};
    Push(info, session::kLobby);
}

void CardOpenTest() {
    const auto seat = GetPlayerSeat(kKey, 0);
    // A seat can be found and still have no info, and the cards are added to that info.
    if (!seat || !seat->mSeatInfo) return;
    for (const int32 card : {4, 5}) seat->mSeatInfo->AddHoleCards(card, 2);
    seat->_playerHoleCards->Reset();
    seat->_playerHoleCards->PlayOpenCardAnimation(false, true);
}

void Betting() {
    const auto input = GetInputController(kKey);
    if (!input) return;
    P_Select_CMD turn;
    // Too large for 32 bits, so the run also covers wide amounts. The half pot below is 5'000 to
    // match the 10'000 of the pot.
    turn._long_userChip = 50'000'000'000;
    turn.calc_bet_pot_chip = turn._long_betPotChip = 10'000;
    turn._long_halfBetPotChip = 5'000;
    turn._rSelect = {_e_select_flag::CO_BTN_CHECK, 1'000'000'000, 1'000'000'000, 50'000'000'000};
    // The offer goes in before the controls are switched to, so they open with its amounts.
    input->_bettingControls->Set(turn);
    input->SetControls(InputController::Betting);
}

void SpinAndGoUI() {
    if (const auto view = GetHoldemGameTable(kKey)) view->ShowSpinAndGoUI(true, 2'000'000, 2'000'000, false);
}

void SpinWheel() {
    if (const auto popups = GetTablePopupController(kKey)) popups->ShowSpinAndGoMatchingPopup(kKey, 200, 0);
}

void TournamentResult() {
    // Outlives the call. It moves on after a popup has been asked for, so a call without a table
    // uses up no layout: 0, 1, 2, then 0 again.
    static int layout = 0;
    const auto popups = GetTablePopupController(kKey);
    if (!popups) return;
    const auto ranks = std::make_shared<P_GENERAL_Rank_Change_NOTI>();
    // The rows are the yearly, monthly and weekly rankings.
    ranks->rank_change_info_list = {{0, "연간 랭킹", {}, 1'000, 88, 1'000, 1'088},
                                    {0, "월간 랭킹", {}, 2'000, 288, 1'000, 2'088},
                                    {0, "주간 랭킹", {}, 100, 8, 1'000, 3'088}};
    popups->ShowTournamentResultPopup(kKey, 0, "가나다라마바사아", "avata_002", "EN", SampleReward(), ranks,
                                      false, layout);
    layout = (layout + 1) % 3;
}

engine::Routine DoAutoSwitchTableTest() {
    const auto tables = GetGameTableController();
    // Has no end of its own while the controller is there. From table 1 it switches to 2, from
    // another index to 1, the first time without a wait.
    while (tables) {
        tables->OnClickTableButton(tables->GetShowTableIndex() == 1 ? 2 : 1);
        co_await engine::Seconds(0.5);
    }
}

void EnterTest() {
    constexpr int32 kOption = 121;
    const int32 slot = GetEmptyTableIndex(false, true);
    if (slot == -1) return;
    // The slot is filled in before the request leaves, so that an answer finds the table's type
    // and option there. Both carry option 121, and the request names the slot as relay_client_key.
    session::NetworkManager::Instance()->tables.SetTableDataInfo(
        slot, {._connectGameType = _e_si_no::HO_NORMAL, ._gameOption = kOption});
    P_RingGame_GS_Info_REQ request;
    request.si_no = _e_si_no::HO_NORMAL;
    request.gameOptinNo = kOption;
    request.relay_client_key = slot;
    session::Send(request);
}

void Logout() { session::NetworkManager::Instance()->ReconnectDisconnect(); }

}  // namespace table::developer
