/*
 * Holds small operations that put parts of the client into a state worth looking at, without
 * playing up to it. Unlike fabricated packets, they call the table's views, popups and managers
 * directly, and those that need a view return quietly if it isn't there. DoTestOperation runs
 * seven of them by name; the table switching, EnterTest, ChangeLanguage and Logout are called on
 * their own. EnterTest sends a real request over the session.
 */
#include "devtools/offline/test_operations.h"

#include "app/signal_manager.h"
#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "net/packets/game/connection.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/session/network_manager.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/seat_info.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "tournament/model/spin_and_go_manager.h"

namespace devtools {

using namespace packets;
using namespace table;
using namespace table::TableCommonFuction;

// Equal to TestTableValues::kGCKey, so that the lookups find the table opened for the made-up
// packets. Change both together.
static constexpr int64 kKey = 1;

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
    // The list is as long as total_preys_count says. The number is appended to a fixed "00", so
    // the tenth is Test_0010.
    for (int prey = 1; prey <= reward->total_preys_count; ++prey)
        reward->preys.push_back({.user_no = prey,
                                 .nickname = fmt::format("Test_00{}", prey),
                                 .img = fmt::format("avata_00{}", prey)});
    return reward;
}

void CardOpenTest() {
    const auto seat = GetPlayerSeat(kKey, 0);
    // Either the seat or its player's data may be absent, and both are needed below.
    if (!seat || !seat->mSeatInfo) return;
    for (const int32 card : {4, 5}) seat->mSeatInfo->AddHoleCards(card, 2);
    seat->_playerHoleCards->Reset();
    seat->_playerHoleCards->PlayOpenCardAnimation(false, true);
}

void Betting() {
    const auto input = GetInputController(kKey);
    if (!input) return;
    P_Select_CMD turn;
    // Stacks and limits of 50,000,000,000 don't fit into 32 bits, so this also shows how the
    // controls cope with very long amounts.
    turn._long_userChip = 50'000'000'000;
    turn.calc_bet_pot_chip = turn._long_betPotChip = 10'000;
    turn._long_halfBetPotChip = 5'000;
    turn._rSelect = {_e_select_flag::CO_BTN_CHECK, 1'000'000'000, 1'000'000'000, 50'000'000'000};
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
    // Kept between calls so that repeated presses go through the layouts 0, 1, 2 and then 0 again.
    // It moves on only after a popup was requested; a call without a popup controller leaves it
    // alone.
    static int layout = 0;
    const auto popups = GetTablePopupController(kKey);
    if (!popups) return;
    const auto ranks = std::make_shared<P_GENERAL_Rank_Change_NOTI>();
    ranks->rank_change_info_list = {{0, "연간 랭킹", {}, 1'000, 88, 1'000, 1'088},
                                    {0, "월간 랭킹", {}, 2'000, 288, 1'000, 2'088},
                                    {0, "주간 랭킹", {}, 100, 8, 1'000, 3'088}};
    popups->ShowTournamentResultPopup(kKey, 0, "가나다라마바사아", "avata_002", "EN", SampleReward(), ranks,
                                      false, layout);
    layout = (layout + 1) % 3;
}

void SpinAndGoRefund() {
    const auto games = tournament::SpinAndGoManager::Instance();
    games->SetRefund(kKey, 100);
    // Reads the amount back from the manager instead of logging the 100, so the line shows what
    // was really stored.
    engine::LogInfo("The refund of table {} is {}.", kKey, games->GetRefund(kKey));
}

void TimeAttack() {
    tournament::SpinAndGoManager::Instance()->SetTimeAttack({.time_attack_unique_no = 1,
                                                             .cur_point = 100,
                                                             .rank_point = 10'000,
                                                             .state = tournament::SpinAndGoManager::Running,
                                                             .end_time = "2021-07-18 15:00:00"});
    // Comes after the data is set, so that a listener that reads the manager finds the new state.
    app::SignalManager::Instance()->EmitSngTimeAttack();
}

engine::Routine DoAutoSwitchTableTest() {
    const auto tables = GetGameTableController();
    // The controller is looked up once, before the loop, and without one the routine ends at once.
    // Table 1 switches to 2, and any other index goes to 1.
    while (tables) {
        tables->OnClickTableButton(tables->GetShowTableIndex() == 1 ? 2 : 1);
        // Gives control back to the engine between switches; without it the loop would hold up
        // everything else.
        co_await engine::Seconds(0.5);
    }
}

void EnterTest() {
    constexpr int32 kOption = 121;
    const packets::int32 slot = GetEmptyTableIndex(false, true);
    if (slot == -1) return;
    // The slot's type and option are stored before the request goes out, and must be the same as
    // those in the request. The slot number travels along as relay_client_key.
    session::NetworkManager::Instance()->tables.SetTableDataInfo(
        slot, {._connectGameType = _e_si_no::HO_NORMAL, ._gameOption = kOption});
    P_RingGame_GS_Info_REQ request;
    request.si_no = _e_si_no::HO_NORMAL;
    request.gameOptinNo = kOption;
    request.relay_client_key = slot;
    session::Send(request);
}

// True means that the name is known and its operation was called, even if that returned early for
// want of a table.
bool DoTestOperation(std::string_view name) {
    constexpr std::pair<std::string_view, void (*)()> kOperations[] = {{"CardOpenTest", CardOpenTest},
                                                                       {"Betting", Betting},
                                                                       {"SpinAndGoUI", SpinAndGoUI},
                                                                       {"SpinWheel", SpinWheel},
                                                                       {"TournamentResult", TournamentResult},
                                                                       {"SpinAndGoRefund", SpinAndGoRefund},
                                                                       {"TimeAttack", TimeAttack}};
    for (const auto& [known, perform] : kOperations)
        if (known == name) return perform(), true;
    return false;
}

bool ChangeLanguage(app::Language& stored, app::Language wanted) {
    // A language below EN wraps round to a huge index, so the single comparison with size()
    // rejects both ends. The names in kLanguages have to follow the order of the enum from EN on.
    const size_t index = size_t(wanted) - size_t(app::Language::EN);
    // The exchange comes first, so stored takes the wanted language even if the later conditions
    // fail. The result is true only if the language differs from the old one, has an entry and was
    // accepted by SetLanguage.
    return std::exchange(stored, wanted) != wanted && index < engine::Terms::kLanguages.size() &&
           engine::Terms::SetLanguage(engine::Terms::kLanguages[index].name);
}

void Logout() { session::NetworkManager::Instance()->ReconnectDisconnect(); }

}  // namespace devtools
