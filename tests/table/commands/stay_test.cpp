// The table's commands, in the whole client against the sandbox.
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "commands/command_manager.h"
#include "commands/command_row.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "sandbox/server/world.h"
#include "sandbox/table/refusals.h"
#include "sandbox/table/truth.h"
#include "table/input/seat_requests.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info.h"
#include "table/screen/chip_demand.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "table/sequencer/nhplo_fx_controller.h"
#include "tests/harness/play_test.h"
#include "tournament/model/tournament_manager.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using namespace packets;
using namespace TableCommonFuction;

// Every test here has its one table under this key. A move or a reconnect puts another record
// under the same key, so a table is told apart by its number or its record, not by the key.
constexpr int64 kKey = 1;

// The helpers build on each other: Watch opens a table as a spectator, SitDown goes on from there
// to a seat with chips, and Agrees compares the client's record with the sandbox server's. Receive
// goes round the server and runs a packet's command directly.
class StayTest : public harness::PlayTest {
protected:
    // Looked up anew at each call, because the record is replaced after a lost link or a move. It
    // is null while no table is open, so conditions that span such a change test it before using
    // it.
    TablePtr Table() { return GetTableInfo(kKey); }
    SeatPtr Mine() { return GetMyPlayerSeatInfo(kKey); }
    sandbox::TableTruth Truth() {
        return sandbox::TruthOf(Sandbox(), int32(Table()->mNumber), Player().number);
    }
    static int64 Gold() { return app::AccountManager::Instance()->GetCurrency(_e_currency::gold); }
    static bool InLobby() { return ui::Host().Scene() == ui::SceneType::Lobby; }

    void Watch() {
        EnterLobby();
        Scenario("table holdem 6\nhouse quick\nfeatures off");
        Press("enterGameButton");
        ASSERT_TRUE(Until([&] { return Agrees(); }));
    }
    void SitDown() {
        Watch();
        // Takes the lowest real seat without a player: with seats 0 and 1 taken, it ends at 2. The
        // table must have a free seat.
        int32 free = 0;
        while (Table()->GetSeatInfoByRealSeatIndex(free)) ++free;
        GetPlayerSeat(kKey, free)->OnClickEmptySeat();
        // Once false it stays false, so a single poll without the hold, at any time between the
        // click and the box, fails the check below.
        bool in_use = true;
        ASSERT_TRUE(Until([&] {
            in_use = in_use && GetHoldemGameTable(kKey)->Wants().Holds();
            return Sees("_btnOK");
        }));
        EXPECT_TRUE(in_use) << "another table could come over the box";
        Wait(1);
        Press("_btnOK");
        // The seat can be there before its chips are, so having a seat is not enough to count as
        // bought in.
        ASSERT_TRUE(Until([&] { return Mine() && Mine()->mUserInfo->_chips > 0; }, 10));
        Wait(1);
    }
    // The record has the server's players and stacks, and nothing waits to be played.
    bool Agrees() {
        // A step still to be played may change the stacks, so a comparison before the sequencer
        // rests would prove nothing. The null check also comes before Truth, which reads the
        // table's number and needs a table.
        const auto sequencer = GetFXController(kKey);
        if (!sequencer || !sequencer->IsResting()) return false;
        const sandbox::TableTruth truth = Truth();
        const auto same = [&](const auto& entry) {
            const SeatPtr seat = GetSeatInfo(kKey, entry.first);
            return seat && seat->mUserInfo->_userNumber == entry.second.user &&
                   seat->mUserInfo->_chips == entry.second.stack &&
                   seat->mIsMySeat == (entry.first == truth.own_seat);
        };
        // Without the first condition an empty table would agree, since all_of holds for an empty
        // range. The counts catch players whom only the client has; all_of catches those it lacks
        // or shows with another stack.
        return !truth.seats.empty() && std::ssize(truth.seats) == Table()->GetPlayerCount() &&
               std::ranges::all_of(truth.seats, same);
    }
    template <class P>
    static void Receive(const P& packet, int64 gcKey = kKey) {
        // The command runs before this returns, so its direct effects can be checked on the next
        // line; what it hands to the sequencer has to be waited for. The server knows nothing of
        // the packet. Replies that belong to the lobby need session::kLobby as key.
        commands::Command(std::make_shared<P>(packet), gcKey).RunCommand();
    }
};

TEST(TableRowsTest, EveryPacketOfARingTableHasItsRow) {
    for (const session::Receipt& receipt : session::AllReceipts()) {
        // Other receipts are left out, as are those of these segments that do not start a command.
        // A missing row is reported by name and the loop goes on, so one run lists them all.
        const bool of_table = receipt.Segment() == 11 || receipt.Segment() == 12 || receipt.Segment() == 21;
        if (of_table && receipt.start == session::Receipt::Start::command)
            EXPECT_TRUE(commands::FindRow(receipt.packet)) << receipt.Name();
    }
}

TEST_F(StayTest, ANoteLeavesTheColourOfItsSeatAlone) {
    SitDown();
    const auto tables = TableCommonFuction::GetGameTableController();
    const int64 user = Mine()->mUserInfo->_userNumber;
    tables->RefreshTag(user, 3, false, false);
    // Tag 0 comes here together with a note. It must set the note and leave the 3 from the line
    // before in place.
    tables->RefreshTag(user, 0, true, true);
    EXPECT_EQ(Mine()->mUserInfo->_tag, 3);
    EXPECT_TRUE(Mine()->mUserInfo->_isHaveNote);
}

TEST_F(StayTest, WhatHoldsAfterEveryHandOutlivesALostLink) {
    SitDown();
    Table()->mAofIsAutoChipDown = true;
    const auto lose = [&](const char* what, const char* then) {
        // A weak pointer, so that the test itself does not keep the old record alive. Its expiry
        // proves that the flag checked below was carried over to a new record and did not just
        // survive in the old one.
        const std::weak_ptr<TableInfo> before = Table();
        Scenario(what);
        EXPECT_TRUE(Until([&] { return before.expired(); }, 20));
        Do(then);
        EXPECT_TRUE(Until([&] { return Mine() != nullptr; }, 30));
        EXPECT_TRUE(Table()->mAofIsAutoChipDown) << what;
    };
    lose("drop links", "");
    // After the relays alone are dropped, the player has to press a button to get back; after all
    // links are dropped, he returns without doing anything.
    lose("drop relays", "press btn_DualType_Right");
}

TEST_F(StayTest, FromTheLobbyToASeatAndBack) {
    SitDown();
    EXPECT_EQ(BalanceDifference(), "");
    // The real seat is whichever was free, yet the player's own place on the screen is the one
    // with display index 3.
    EXPECT_EQ(Mine()->mDisplaySeatIndex, 3);
    EXPECT_TRUE(Until([&] { return Agrees(); }));

    Press("_btnMenu");
    P_Change_User_Option_RES choice;
    choice._changeTy = P_Change_User_Option_REQ::ChangeType_t::SitoutNextHand;
    for (const bool sits_out : {true, false}) {
        choice._flag = sits_out;
        // Puts the player in a hand, so that the choice concerns the next one. The menu then has
        // to offer the opposite of what was chosen: coming back after true, sitting out after
        // false.
        Mine()->mIsInPlay = true;
        Receive(choice);
        Do(sits_out ? "expect text @sitout_next_hand" : "expect no text @sitout_next_hand");
        Do(sits_out ? "expect in Sitout @krv_hotkey_comeback" : "expect in Sitout @menu_sitout");
    }
    Do("key Escape");

    RequestSitout(kKey, *Mine());
    EXPECT_TRUE(Until([&] { return Mine()->IsSitout(); }));
    RequestComeback(kKey, *Mine());
    EXPECT_TRUE(Until([&] { return !Mine()->IsSitout(); }));

    // Read after the buy-in has been paid, so standing up has to raise it by bringing the stack
    // back.
    const int64 seated = Gold();
    RequestStandUp(kKey, *Mine());
    EXPECT_TRUE(Until([&] { return !Mine() && Agrees() && Gold() > seated; }));
    EXPECT_EQ(BalanceDifference(), "");

    GetHoldemGameTable(kKey)->CloseTable(false);
    ASSERT_TRUE(Until(InLobby, 5));
    Wait(1);
    EXPECT_FALSE(Table());
    // Reaching the lobby is not enough: the record and the table's session must be gone too, or
    // the key could not serve the table opened next.
    EXPECT_THAT(session::NetworkManager::Instance()->tables.GetConnectedGSKeyList(), testing::IsEmpty());
    Press("enterGameButton");
    EXPECT_TRUE(Until([&] { return Agrees(); })) << "the same slot and the pooled screen serve again";
}

TEST_F(StayTest, LeavingFromTheSeatBringsTheChipsHome) {
    SitDown();
    const int64 seated = Gold();
    GetHoldemGameTable(kKey)->CloseTable(false);
    ASSERT_TRUE(Until([&] { return InLobby() && Gold() > seated; }));
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(StayTest, MovingLeadsToAnotherTableUnderTheSameKey) {
    SitDown();
    const uint32 first = Table()->mNumber;
    Send_RingGame_Table_Move_GS_Info_REQ(kKey);
    // The limit is long because a player who is in a hand moves only when it is over.
    ASSERT_TRUE(Until([&] { return Table() && Table()->mNumber != first && Agrees(); }, 120));
    EXPECT_FALSE(IsReserveMoveTable(kKey));
    EXPECT_EQ(GetGameTableController()->GetOpenedTableCount(), 1);
    Wait(1);
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(StayTest, AWishToMoveOutlivesALostLinkAndIsDoneAfterTheHand) {
    SitDown();
    const uint32 first = Table()->mNumber;
    // The player must be in a hand and not folded; otherwise he could move at once and there would
    // be no wish to outlive the link.
    ASSERT_TRUE(Until([&] { return Mine()->mIsInPlay && !Mine()->mIsFoldedInGame; }, 120));
    Send_RingGame_Table_Move_GS_Info_REQ(kKey);
    Do("sandbox drop links\nwait 1");
    ASSERT_TRUE(Until([&] { return Table() && Mine(); }, 20));
    // Still the first table: the reconnect must lead back to the seat, and only afterwards does
    // the kept wish take effect.
    EXPECT_EQ(Table()->mNumber, first);
    EXPECT_TRUE(Until([&] { return Table() && Table()->mNumber != first; }, 120));
    EXPECT_FALSE(IsReserveMoveTable(kKey));
}

TEST_F(StayTest, WhoLosesTheLinkWhileHeMovesHasOneTable) {
    Watch();
    // With answers 0.6 seconds late, these moments cut the link at different stages of the move:
    // 0.3 is before a single delay has passed, 3.0 after five of them. Whichever table results,
    // there must be exactly one, and the next round starts from it.
    for (const double moment : {0.3, 1.0, 1.6, 2.2, 3.0}) {
        Scenario("link late 0.6");
        Send_RingGame_Table_Move_GS_Info_REQ(kKey);
        Wait(moment);
        Scenario("link normal\ndrop links");
        Wait(8);
        ASSERT_TRUE(Table()) << moment;
        EXPECT_EQ(GetGameTableController()->GetOpenedTableCount(), 1) << moment;
    }
}

// Only the table's own session ends, while the player is somewhere else.
TEST_F(StayTest, WhoLosesHisSeatUnseenIsLedBack) {
    SitDown();
    // The number shows that he is led back to the same table and not just to some seat elsewhere.
    const uint32 number = Table()->mNumber;
    GetGameTableController()->ShowLobby();
    Do("sandbox drop relays\nexpect text @pc_table_died_seat\npress btn_DualType_Right");
    EXPECT_TRUE(Until([&] { return Table() && Table()->mNumber == number && Mine(); }));
}

TEST_F(StayTest, WhoHasFoldedAndMovesDuringTheResultStandsUpOnce) {
    SitDown();
    Do("try _toggleDirectJoin");
    const auto sequencer = GetHoldemGameTable(kKey)->_fxController;
    // Both conditions have to meet: the player has folded and the result of that same hand is
    // playing. That may take several hands, hence the long limit.
    ASSERT_TRUE(Until(
        [&] { return Mine()->mIsFoldedInGame && sequencer->GetState() == FXController::FXState::Rusult; },
        400));
    const uint32 first = Table()->mNumber;
    // A second request to stand up would be refused by the server, so an unchanged count shows
    // that just one was sent.
    const auto refusals = Sandbox().parts.Get<sandbox::Refusals>().count;
    Scenario("link late 8");  // so the result ends before the seat is gone
    Send_RingGame_Table_Move_GS_Info_REQ(kKey);
    Wait(8);
    Scenario("link normal");
    EXPECT_TRUE(Until([&] { return Table() && Table()->mNumber != first; }));
    EXPECT_EQ(Sandbox().parts.Get<sandbox::Refusals>().count, refusals);
}

TEST_F(StayTest, ARefusedMoveLeavesThePlayerAtTheTable) {
    Watch();
    session::RelaySessions& sessions = session::NetworkManager::Instance()->tables;
    // Stands for a move that was asked for and has no address yet, which is the state in which a
    // refusal can arrive. The refusal must remove this record but keep the session.
    sessions.SetTableDataInfo(kKey, {._isTableMove = true});
    P_RingGame_Table_Move_GS_Info_RES refusal;
    refusal.errCd = _e_lcs_err_t::no_such_game_server;
    refusal.relay_client_key = kKey;
    Receive(refusal, session::kLobby);
    Wait(1);
    EXPECT_TRUE(sessions.IsConnectedGSKey(kKey));
    EXPECT_EQ(sessions.GetTableDataInfo(kKey), nullptr) << "the session's end would be taken for the move";
}

TEST_F(StayTest, AMoveThatNobodyWaitsForLeavesTheTableAlone) {
    Watch();
    const uint32 number = Table()->mNumber;
    P_RingGame_Table_Move_GS_Info_RES late;
    late.ip = "nowhere";
    late.table_no = int32(number) + 1;
    late.relay_client_key = kKey;
    session::RelaySessions& sessions = session::NetworkManager::Instance()->tables;
    // Neither record waits for an answer: the first is no move at all, and the second already has
    // its address. Acting on the late reply would take the player to the address and table number
    // given above.
    const session::TableDataInfo joined{}, moved{._ip = "here", ._isTableMove = true};
    for (const session::TableDataInfo& record : {joined, moved}) {
        sessions.SetTableDataInfo(kKey, record);
        Receive(late, session::kLobby);
        Wait(1);
        ASSERT_TRUE(sessions.IsConnectedGSKey(kKey));
        EXPECT_EQ(Table()->mNumber, number);
    }
}

TEST_F(StayTest, AWishToMoveEndsWithItsTable) {
    Watch();
    // The wish is stored under the key, not in the record. If it stayed after the table closed,
    // the next table under this key would inherit it.
    AddPlayerPref_ReserveMoveTable(kKey);
    P_NOTICE_INFO blocked;
    blocked.noticeTy = P_NOTICE_INFO::_e_notice::notice_kick_out;
    blocked.param1 = 4;
    Receive(blocked);
    ASSERT_TRUE(Until([&] { return !Table(); }, 5));
    EXPECT_FALSE(IsReserveMoveTable(kKey));
}

TEST_F(StayTest, ABuyInReplyBringsItsStackAlsoWhileAStepPlays) {
    SitDown();
    const auto sequencer = GetFXController(kKey);
    // A step must be under way when the reply arrives, or the new stack could show at once and the
    // check for its waiting would fail.
    ASSERT_TRUE(Until([&] { return !sequencer->IsResting(); }));
    P_Buyin_RES reply;
    reply._long_usedCurrency = reply._long_userChip = 123'456'700;
    Receive(reply);
    EXPECT_NE(Mine()->mUserInfo->_chips, reply._long_userChip) << "not ahead of the step";
    EXPECT_TRUE(Until([&] { return Mine()->mUserInfo->_chips == reply._long_userChip; }, 10));
}

TEST_F(StayTest, ChipsThatAreOnTheirWayAreWaitedForAtThisTableAlone) {
    SitDown();
    ASSERT_TRUE(AwaitChips(kKey));
    Table()->mBuyinCurrencyValue = 500;
    P_Buyin_INFO bought;
    bought.seat = int8(Mine()->mRealSeatIndex);
    bought.userChip = Mine()->mUserInfo->_chips;
    // With 500 asked for, the notice about 300 must leave the wait standing and the one about 500
    // must end it.
    for (const int64 chips : {300, 500}) {  // those before, and these, though their answer got lost
        bought.changeChip = chips;
        Receive(bought);
        Wait(1);
        ASSERT_TRUE(Until([&] { return GetFXController(kKey)->IsResting(); }, 20));
        EXPECT_EQ(AwaitsChips(kKey), chips == 300);
    }

    ASSERT_TRUE(AwaitChips(kKey));
    P_Table_Enter_Start_INFO next;
    // One higher than the present number, so that the client enters a different table under the
    // same key. Chips awaited at the old table must not hold up the new one.
    next.table_no = uint32(Table()->mNumber) + 1;
    EnterTable(next, kKey);
    EXPECT_FALSE(AwaitsChips(kKey));
}

// The steps that wait may be those of the next hand, which the seat would have sat out.
TEST_F(StayTest, ASeatThatIsGivenBackIsMissedByNoStep) {
    SitDown();
    const auto sequencer = GetFXController(kKey);
    // Needs a step that is playing and a player outside the hand. The sit-out received next then
    // waits behind that step and is reached when its seat is already gone.
    ASSERT_TRUE(Until([&] { return !sequencer->IsResting() && !Mine()->mIsInPlay; }));
    P_Sit_Play_INFO sits_out;
    sits_out._seatIdx = int8(Mine()->mRealSeatIndex);
    Receive(sits_out);
    P_Buyin_RES given_up;
    given_up._enum_buyinTy = _e_buyin_t::cancel;
    Receive(given_up);
    EXPECT_FALSE(Mine());
    // The waiting step finds no seat. It has to pass all the same, or the sequencer would never
    // rest again.
    EXPECT_TRUE(Until([&] { return sequencer->IsResting(); }));
}

TEST_F(StayTest, DevelopersPacketsThatNothingReactsToAreDropped) {
    Watch();
    // Pushed to the manager instead of run through Receive, so that it takes the queue's way. The
    // packet is a request, which a client sends and does not expect to get.
    commands::CommandManager::Instance()->Push(commands::Command(std::make_shared<P_Close_REQ>(), kKey));
    Wait(1);
    EXPECT_TRUE(Table());
}

TEST_F(StayTest, SystemMessagesRunOneAfterTheOther) {
    Watch();
    const auto& waiting = app::DataManager::Instance()->queue_ingameSysMsg;
    const auto tickers = [] {
        return GetGameTable(kKey)->GetObject().GetAllBelow<ui::IngameSystemMsgPopup>().size();
    };
    P_System_GS_Message_INFO info;
    info.message = "Hello";
    // Of two messages one shows and one waits; the second leaves the queue when the first has
    // ended. The repeat proves that an emptied queue starts again.
    for (int round = 0; round < 2; ++round) {
        Receive(info);
        Receive(info);
        EXPECT_EQ(tickers(), 1u);
        EXPECT_EQ(waiting.size(), 1u);
        ASSERT_TRUE(Until([&] { return waiting.empty() && tickers() == 0; }, 120));
    }
}

TEST_F(StayTest, ASeatOutlivesALostLinkAndAPause) {
    SitDown();
    const int32 seat = Mine()->mRealSeatIndex;
    // The same real seat is required, not just any seat, and Agrees adds that the stacks match the
    // server's.
    const auto is_back = [&] { return Mine() && Mine()->mRealSeatIndex == seat && Agrees(); };
    CutLink();
    ASSERT_TRUE(Until([&] { return !Table(); }, 5));
    ASSERT_TRUE(Until(is_back));
    EXPECT_FALSE(InLobby());
    EXPECT_EQ(GetGameTableController()->GetOpenedTableCount(), 1);

    Client().Suspend();
    Wait(8);
    // Kept for comparing identity: a different seat object after Resume means that the table was
    // set up anew and the packets piled up in the 8 seconds were not played one by one.
    const SeatPtr stale = Mine();
    Client().Resume();
    EXPECT_TRUE(Until([&] { return Mine() && Mine() != stale; }, 2)) << "the backlog is not played";
    EXPECT_TRUE(Until(is_back, 15));  // the hand plays on, so the sequencer rests only after its result
}

TEST_F(StayTest, ASpectatorWhoLosesTheLinkIsBackInTheLobby) {
    Watch();
    CutLink();
    ASSERT_TRUE(Until([&] { return !Table(); }, 5));
    // Unlike a seated player, who is brought back to his table, a spectator ends in the lobby with
    // no table open.
    EXPECT_TRUE(Until(InLobby));
    EXPECT_EQ(GetGameTableController()->GetOpenedTableCount(), 0);
}

TEST_F(StayTest, TimeChipsGoWithTheSeat) {
    Watch();
    Table()->mTimeChipInfo.Init(_e_time_chip_type::tour, 3, 3, 0);
    ASSERT_TRUE(Sees("_btnTimeChipShortCut"));
    // Goes through the session and not through Receive, because the server's real answer is needed
    // to rebuild the table and remove the button.
    session::SendTo(kKey, P_App_GS_Front_REQ());  // the whole table anew, as after a change of tables
    EXPECT_TRUE(Until([&] { return !Sees("_btnTimeChipShortCut"); }, 30));
}

TEST_F(StayTest, RefusalsThatAreNotShownStillChangeNothing) {
    Watch();
    P_Seat_RES seat;
    seat._enum_errCd = _e_gcs_err_t::invalid_seat_state;
    seat._byte_isAddAction = 1;
    // The refused reply still names the sitting state, so a client that looked at the state before
    // the error code would seat the player.
    seat._uint_actSeatState = _e_seat_state_t::SD_SITDOWN;
    AwaitSeat(kKey, true);
    Receive(seat);
    EXPECT_FALSE(Mine());
    EXPECT_FALSE(GetHoldemGameTable(kKey)->Wants().Holds()) << "no box will come";

    seat._enum_errCd = {};
    // One past the end: a table with six places has seats 0 to 5. The error is cleared and the
    // sitting state remains, so the index alone has to stop this reply.
    seat._seatIdx = 6;
    Receive(seat);
    EXPECT_FALSE(Mine()) << "the table has no such seat";

    P_Close_RES close;
    close._errCd = _e_gcs_err_t::common_invalid_request;
    Receive(close);
    EXPECT_TRUE(Table());
}

TEST_F(StayTest, ABuyInThatTheAccountCannotPayIsNotOffered) {
    Watch();
    P_Buyin_CMD demand;
    demand.min = 200;
    demand.max = 400;
    // The chips to be brought back raise both limits: 200 and 400 give way to this amount. As it
    // is one more than the account holds, a message must appear in place of the buy-in box.
    demand.ratholingChip = Gold() + 1;
    Receive(demand);
    EXPECT_EQ(Table()->mMinBuyinValue, demand.ratholingChip);
    EXPECT_EQ(Table()->mMaxBuyinValue, demand.ratholingChip);
    EXPECT_FALSE(GetTablePopupController(kKey)->IsShowPopup(ui::PopupType::BuyIn));
    EXPECT_TRUE(ui::PopupManager::Instance()->Find<ui::CommonPopup>());
}

TEST_F(StayTest, StatisticsBadgesAndBalancesAreAddedUpRight) {
    Watch();
    const SeatPtr seat = Table()->mSeatInfoList.front();
    P_VPIP_INFO statistics;
    // One of three hands gives 33 percent, rounded down. The two CBets have no opportunities to be
    // divided by, so the result is 0. Nobody has seat 99, and its entry must be passed over.
    statistics.datas = {
        {.seat_idx = int8(seat->mRealSeatIndex), .hand_cnt = 3, .VPIP_cnt_new = 1, .CBet_cnt_new = 2},
        {.seat_idx = 99}};
    Receive(statistics);
    EXPECT_EQ(seat->mUserInfo->_vpip, 33);
    EXPECT_EQ(seat->mUserInfo->_cbet, 0) << "there was no opportunity";

    P_Achievement_info badges;
    badges.list_data = {{7, 1, 10}, {7, 2, 12}};
    Receive(badges);
    Receive(badges);
    const auto& kept = app::DataManager::Instance()->list_AchievementBadgeData[kKey];
    ASSERT_EQ(kept.size(), 1u);
    // Both entries are for badge 7 and merge into one: 1 + 2 makes 3, and receiving the packet
    // twice makes 6.
    EXPECT_EQ(kept[0].badge_cnt, 6);

    P_Get_Balance_RES balance;
    // The amount equals the sequence number, so the final balance tells which reply was taken. 807
    // comes after 808 but is older; 809 is newer but concerns another currency.
    for (const auto& [currency, sequence] :
         {std::pair(_e_currency::gold, 808), {_e_currency::none, 807}, {_e_currency::jewel, 809}}) {
        balance.currency = currency;
        balance.data.gold = balance.data.gold_seq = sequence;
        Receive(balance, session::kLobby);
    }
    EXPECT_EQ(Gold(), 808) << "neither an older reply counts, nor one about jewels";
}

// The windows of the PC program, as its lobby process sees them. Notes what it is told.
struct NotedWindows final : PcTables, commands::PcWindows {
    // Registers with both places that look for the windows. The destructor clears both, or they
    // would keep pointing to an object that ended with its test.
    NotedWindows() { PcLobby.Set(this), SetOfLobby(this); }
    ~NotedWindows() override { PcLobby.Set(nullptr), SetOfLobby(nullptr); }

    std::vector<std::string> story;
    std::vector<commands::Command> waiting;

    void Send(const Packet&, int64 key) override { story.push_back(fmt::format("send {}", key)); }
    // No window accepts packets yet, so a packet for one arrives in PushCommand and stays in
    // waiting until the test runs it.
    bool IsSendableToTable(int64) const override { return false; }
    void PushCommand(const commands::Command& command) override { waiting.push_back(command); }
    void ExcuteTableProcess(int64 key) override { story.push_back(fmt::format("open {}", key)); }
    std::optional<int64> TableOfPlayer() const override { return {}; }
    void ProcessLockList() override {
        // The list is emptied before the loop, so each key is noted once, and the count returns to
        // 0 for the tables that follow.
        for (const int64 key : std::exchange(mLockList, {})) story.push_back(fmt::format("rejoin {}", key));
        mTotalLockListCount = 0;
    }
    int32 GetTournamentID(int64) const override { return 0; }
    void AddSiNumber(int64, _e_si_no game) override { story.push_back(ToText(game)); }

    bool Route(const commands::Command&) override { return false; }
    int32 OpenTables() const override { return 0; }
    void SendAccount() override {}
    void SendTournaments() override {}
    void CloseAllSlotTable() override {}
    int32 GetOpenedTableCount() const override { return 0; }
    int32 GetEmptyTableIndex() const override { return 1; }
    std::optional<int64> FindTournamentTable(int32) const override { return {}; }
    bool IsOpenedTable(int32) const override { return false; }
    bool IsSeatOpen(int32, int32) const override { return false; }
    bool HasSeat(int64) const override { return false; }
    void Send_P_Table_Focus_REQ_PC(int64) override {}
    void FocusLobby() override {}
    void AddCommandContainer(int64) override {}
    void AddTableInfo(int64, int32, uint32) override {}
    void AddTableInfo(int64, int32) override {}
    void KeepWishes(int64) override {}
    void SetTableState(int64, _e_seat_state_t, bool) override {}
    void RefreshTag(int64, int32, bool, bool) override {}
};

TEST_F(StayTest, ThePcLobbyOpensWindowsAndPassesTheirPacketsOn) {
    EnterLobby();
    NotedWindows windows;
    P_Connect_RES refused;
    refused._errCd = _e_gcs_err_t::not_exist_table;
    // Three tables are being rejoined. Keys 1 and 2 succeed and are held back; the refusal for 3
    // completes the count, so 1 and 2 open together without it. Key 4 comes after that and opens
    // by itself.
    windows.mTotalLockListCount = 3;
    Receive(P_Connect_RES(), 1);
    Receive(P_Connect_RES(), 2);
    EXPECT_THAT(windows.story, testing::IsEmpty()) << "rejoined tables open together";
    Receive(refused, 3);
    Receive(P_Connect_RES(), 4);
    auto& calls = tournament::TournamentManager::Instance()->mEnterTourInfo;
    // The called place matches the key of the refusal below. The list belongs to a singleton, so
    // it is cleared afterwards to keep this entry out of the rest.
    calls = {{.place = 5, .wanted = true}};
    Receive(refused, 5);
    EXPECT_FALSE(calls[0].wanted) << "a called seat isn't tried again and again";
    calls.clear();

    P_Option_INFO options;
    options.si_no = _e_si_no::OM_NORMAL;
    Receive(options, 4);
    ASSERT_EQ(windows.waiting.size(), 1u);
    // Runs the held command as the window would once it is ready. Its game is noted before the
    // packet is sent on, as the last two entries of the story show.
    windows.waiting.front().RunCommand(true);
    EXPECT_THAT(windows.story, testing::ElementsAre("rejoin 1", "rejoin 2", "open 4", "OM_NORMAL", "send 4"));
}

}  // namespace
}  // namespace table
