/*
 * Drives a test table by packets made up on the spot, as if a server had sent them. Initialize
 * opens the tables and pushes an opening series; later pushes go by name through Push, which also
 * knows the table operations. The packets are filled from this object, so a field such as
 * tableState has to be set before the packet that carries it is pushed. Other methods bypass the
 * packets and work on the seats, chips and cards of the table directly.
 */
#include "devtools/offline/test_protocol_manager.h"

#include "app/account/account_manager.h"
#include "devtools/offline/scripted_hand.h"
#include "devtools/offline/test_operations.h"
#include "table/chips/chips_controller.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/model/table_common.h"
#include "table/model/user_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "ui/popup/popup_manager.h"

namespace devtools {

using app::RunItTwiceBoard;
using table::Card;

void TestProtocolManager::OnFirstRun() {
    // With the wait in Initialize, the test marks appear about 3.2 seconds after the first run.
    After(0.2, [this] { Initialize(); });
}

void TestProtocolManager::Initialize() {
    AttachTableToCanvas();
    app::AccountManager::Instance()->userNumber = myPlayerSeat;  // each player has the number of the seat
    ShuffleCard();
    // Order matters: account, entry and table details come before the button and the blinds, which
    // refer to seats at that table.
    for (const char* packet :
         {"AccountInfo", "Enter", "TableOption", "TableInfo", "DealerButton", "SmallBlindSeat",
          "BigBlindSeat", "SmallBlind", "BigBlind", "CommunityCardInfo"})
        Push(packet);
    After(3, [this] { Test(); });  // by then the packets have built the seats
}

void TestProtocolManager::AttachTableToCanvas() { OpenTestTables(*canvas); }

void TestProtocolManager::Push(const std::string& name) {
    // A packet is tried first; only if there is none of that name is it taken as an operation. The
    // error is logged when both answer false.
    if (!PushFabricated(name, *this) && !DoTestOperation(name)) engine::LogError("There is no test {}", name);
}

void TestProtocolManager::PlayHand() {
    ResetTable();
    ScriptedHand(*this).Push();
}

// Repeats only the part of the opening series that sets up the table, without account, button or
// blinds.
void TestProtocolManager::ResetTable() {
    for (const char* packet : {"Enter", "TableOption", "TableInfo"}) Push(packet);
}

void TestProtocolManager::ClearTable() {
    if (const auto view = View()) view->Clear();
}

// Walks through the states of a hand, eight steps of 1.5 seconds, so 12 seconds in all.
engine::Routine TestProtocolManager::DoAutoTest() {
    using enum packets::_e_table_state_t;
    for (const auto state : {CO_STATE_ANTE, CO_STATE_BLIND, CO_STATE_BET_FIRST, CO_STATE_BET_SECOND,
                             CO_STATE_BET_THIRD, CO_STATE_BET_LAST, CO_STATE_SHOW, CO_STATE_END}) {
        tableState = state;
        Push("TableState");
        co_await engine::Seconds(1.5);
    }
}

engine::Routine TestProtocolManager::MoveTableTest() {
    // A local of the routine, so it is held across the wait and released only when the table has
    // been set up again.
    const ui::WaitGuard waits;
    ClearTable();
    co_await engine::Seconds(1);
    ResetTable();
}

// --- Parts of the table

engine::Ref<table::HoldemGameTable> TestProtocolManager::View() const {
    // Looked up at each call and not kept, since the table may have been closed or replaced in
    // between. Callers have to expect null.
    return table::TableCommonFuction::GetHoldemGameTable(kGCKey);
}

template <class Act>
void TestProtocolManager::ForEachSeat(const Act& act) const {
    // Holds the view for the whole walk. Without a table there is no pass.
    const auto view = View();
    for (int place = 0; view && place < view->_seatRing->GetSeatCount(); ++place)
        if (const auto seat = view->_seatRing->GetPlayerSeat(place)) act(*seat, place);
}

void TestProtocolManager::Test() {
    TestTag();
    TestBetting();
}

void TestProtocolManager::TestTag() {
    ForEachSeat([](table::PlayerSeat& seat, int) {
        if (!seat.mSeatInfo || !seat.mSeatInfo->mUserInfo) return;
        seat.mSeatInfo->mUserInfo->_tag = 2;
        seat.Refresh();
    });
}

void TestProtocolManager::TestBetting() {
    ForEachSeat([this](table::PlayerSeat&, int place) {
        // View() needs no test here, because ForEachSeat calls this only when it has found a
        // table.
        if (const auto chips = View()->_chipController->GetChips(place)) {
            chips->Show(true);
            chips->DisplayBettingChips(1'234'567'890);
        }
    });
}

// Deals fixed cards to the first board. A street other than flop, turn or river deals nothing, and
// no earlier street is dealt along with the one asked for.
void TestProtocolManager::CommunityCardDealingAnimationTest(app::Street street) {
    const auto view = View();
    if (!view) return;
    constexpr auto kBoard = RunItTwiceBoard::First;
    table::CardDealingController& dealer = *view->_cardDealingController;
    const Card king("Kc"), diamond("Kd"), flop[] = {Card("Ac"), Card("5d"), Card("4s")};
    if (street == app::Street::Flop)
        dealer.FlopCardDealing(flop[0].mNumber, flop[0].mSuit, flop[1].mNumber, flop[1].mSuit,
                               flop[2].mNumber, flop[2].mSuit, kBoard, false);
    if (street == app::Street::Turn) dealer.TurnCardDealing(king.mNumber, king.mSuit, kBoard, false, false);
    if (street == app::Street::River)
        dealer.RiverCardDealing(diamond.mNumber, diamond.mSuit, kBoard, false, false, false);
}

void TestProtocolManager::FoldTest() {
    ForEachSeat([](table::PlayerSeat& seat, int) { seat._playerHoleCards->PlayFoldAnimation(false); });
}

void TestProtocolManager::LevelUpTest() {
    if (const auto seat = table::TableCommonFuction::GetPlayerSeat(kGCKey, 3)) seat->Refresh();
}

}  // namespace devtools
