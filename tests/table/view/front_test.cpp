// Which table is in front when several wait for the player, on the whole client against the sandbox.
#include <gmock/gmock.h>

#include "app/settings/change_setting.h"
#include "app/streaming_mode.h"
#include "client/command_line/sight.h"
#include "engine/ui/driver.h"
#include "engine/ui/input_field.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/tournament.h"
#include "table/cards/multi_btn_card.h"
#include "table/input/nhplo_input_controller.h"
#include "table/input/resume_shield.h"
#include "table/model/seat_info.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/view/table_arrival.h"
#include "tests/harness/play_test.h"
#include "tests/harness/unseen_calls.h"
#include "ui/openers/people.h"

namespace table {
namespace {

// Seats the player at two nine-seat tables, hold'em in slot 1 and Omaha in slot 2, and checks
// which of them the pool puts in front. Tests begin turns with SetTurn and offers with Offer, let
// frames pass with Wait, then ask the pool for the shown index. Most silence the link, because
// hands that run on would change the turns set by hand. Shown and Other ask the pool anew on each
// call, so a test that follows one table through a switch binds a reference to it first.
class FrontTest : public harness::PlayTest {
protected:
    void SetUp() override {
        EnterLobby();
        Scenario("features off");
        pool = GameTableController::Current();
        for (int slot = 1; slot <= 2; ++slot) {
            // At nine seats the first turns come late enough: they would lead away from here.
            Scenario(slot == 1 ? "table holdem 9" : "table omaha 9");
            Press("enterGameButton");
            // The count must reach this slot before the seat button is looked for, so that the
            // presses below go to the table just opened.
            ASSERT_TRUE(Until([&] { return pool->GetOpenedTableCount() == slot && Sees("_btnEmptyState"); }));
            Press("_btnEmptyState");
            Press("_btnOK");
            Wait(2);  // "Play" takes no second press so soon
            // enterGameButton is pressed in the lobby, so the player goes back there once. After
            // the second table he stays at it.
            if (slot == 1) Do("press _btnMenu\npress Lobby");
        }
    }

    static HoldemGameTable& View(int slot) { return *TableCommonFuction::GetHoldemGameTable(slot); }
    HoldemGameTable& Shown() { return View(pool->GetShowTableIndex()); }
    // The slots are 1 and 2, so 3 - 1 = 2 and 3 - 2 = 1. It needs a table in front.
    HoldemGameTable& Other() { return View(3 - pool->GetShowTableIndex()); }
    // As a turn begins and ends, without waiting for the cards.
    static void SetTurn(HoldemGameTable& table, bool on) {
        // A test that needs the turn's clock or its packet as well sets them itself, as begin_turn
        // does further down.
        table._inputController->SetControls(on ? InputController::Action : InputController::None);
    }

    // As the server asks, for 14 s.
    static void Offer(HoldemGameTable& table) {
        table._tablePopupController->ShowStraddlePopup(table.GetGCKey(), 14, 14, 100, 0, true);
    }

    engine::Ref<GameTableController> pool;
};

TEST_F(FrontTest, AnAudienceSeesNoCardsOfATableThatComes) {
    TableInfo& table = *View(1).GetTableInfo();
    // Two known cards, so that the counts below can only be 2 or 0.
    table.GetMySeatInfo()->mHoleCardList = {Card("As"), Card("Ah")};
    const auto arrival = View(1).GetObject().GetBelow<TableArrival>(true);
    // Counts the cards that are switched on, not those that exist below the plate.
    const auto shown = [&] {
        return std::ranges::count_if(arrival->GetObject().GetAllBelow<MultiBtnCard>(true),
                                     [](const auto& card) { return card->GetObject().Active(); });
    };
    SetTurn(View(1), true);
    arrival->Play(table);
    EXPECT_EQ(shown(), 2);
    app::StreamingMode::Instance()->SetStreamingMode(true);
    // No new Play here: the plate that is already up has to react to the mode by itself within a
    // frame or so.
    Wait(0.02);
    EXPECT_EQ(shown(), 0) << "it began while the plate was up";
    arrival->Play(table);
    EXPECT_EQ(shown(), 0);
    // Streaming mode is still on. Clearing this flag of the table is enough to bring both cards
    // back.
    table.mIsShowStremmingHandProtecter = false;
    arrival->Play(table);
    EXPECT_EQ(shown(), 2) << "the player has uncovered them";
}

// A press on its plate reaches what lies below.
TEST_F(FrontTest, ATableThatComesHidesNoOpenAmounts) {
    HoldemGameTable& table = View(1);
    const auto height = [&](const char* part) { return table.GetObject().Find(part)->WorldPosition().y; };
    // The closed case comes first and checks that the plate normally lies no higher than the
    // button; the open one then shows that it has moved.
    for (const bool open : {false, true}) {
        SetTurn(table, true);
        table._inputController->_bettingControls->Show(open);
        table.GetObject().GetBelow<TableArrival>(true)->Play(*table.GetTableInfo());
        EXPECT_EQ(height("plate_") > height("_btnAddChip"), open);
    }
}

TEST_F(FrontTest, NoTurnIsForgottenAndNoPressCrossesOver) {
    // One entry per slot; index 0 stays unused. `waits` is the state in the previous frame, `seen`
    // tells whether the present turn has been in front.
    struct {
        bool waits = false, seen = false;
    } turns[3];
    int seen = 0, arrivals = 0, lonely_frames = 0, front = pool->GetShowTableIndex();
    // Runs once per frame as the condition of Until. It compares this frame with the last one, so
    // the order matters: the switch is judged with the old `turns` and `front`, and only then are
    // they renewed.
    const auto frame = [&] {
        const int now = pool->GetShowTableIndex();
        // Going to the lobby gives no positive index and is no arrival.
        if (now != front && now > 0) {
            // Leaving is wrong only if the old table had a turn in the last frame and still has
            // it. A turn that ended in this very frame may be left.
            EXPECT_FALSE(front > 0 && turns[front].waits && View(front).IsAction())
                << "the player was deciding";
            ++arrivals;
            View(now)._shield->OnTableSent();  // the server's answer to something else ends nothing
            const auto panel = View(now)._inputController;
            const auto is_answered = [&] { return panel->IsAnswered(panel->_actionControls->GetInfo()); };
            const bool before = is_answered();
            // A drag by nothing is a press. It comes in the frame of the arrival, when the shield
            // must still swallow it.
            if (Screen().Shows("call/_actionBtns")) Screen().Drag("call/_actionBtns", {});  // a late finger
            EXPECT_EQ(is_answered(), before) << "that press was meant for the other table";
        }
        front = now;
        bool lonely = false;
        for (int slot = 1; slot <= 2; ++slot) {
            const bool waits = View(slot).IsAction();
            // A turn that begins is a new one, even if the slot's last turn was seen.
            if (waits && !turns[slot].waits) turns[slot].seen = false;
            turns[slot].waits = waits;
            // The exchange marks the turn as seen and lets it count once, however many frames it
            // stays in front.
            if (waits && front == slot && !std::exchange(turns[slot].seen, true)) ++seen;
            // Waiting unseen is in order while the front table holds the player with a want of its
            // own.
            lonely |= waits && !turns[slot].seen && !(front > 0 && View(front).Wants().Holds());
        }
        // Only frames in a row count. 29 of them pass, the 30th fails, which leaves a table time
        // to come.
        lonely_frames = lonely ? lonely_frames + 1 : 0;
        EXPECT_LT(lonely_frames, 30) << "a table waits unseen, and nothing keeps it back";
        // Every other turn is missed.
        if (front > 0 && turns[front].seen && seen % 2)
            Do("try call/_actionBtns\ntry _btnComeback\ntry _btnOK");
        // HasFailure ends the run at the first fault instead of playing on up to the limit.
        return (seen >= 12 && arrivals >= 4) || HasFailure();
    };
    EXPECT_TRUE(Until(frame, 1800)) << seen << " turns, " << arrivals << " arrivals";
}

TEST_F(FrontTest, ATableComesOnceAndNeverOverAnotherQuestion) {
    HoldemGameTable &first = Shown(), &second = Other();
    Scenario("link silent");  // the running hands would end the turns
    Wait(1);
    // The wait comes first: the pool switches while frames run, so asking at once would give the
    // old table.
    const auto shown = [&] {
        Wait(0.1);
        return &Shown();
    };
    SetTurn(first, false);
    // The second table's turn begins behind this open popup and has to wait until it closes.
    first._tablePopupController->ShowBuyinPopup(first.GetGCKey(), BuyInType::AddChips, 0, 0, 0);
    SetTurn(second, true);
    EXPECT_EQ(shown(), &first) << "the player is choosing an amount";
    first._tablePopupController->ClosePopup(ui::PopupType::BuyIn);
    EXPECT_EQ(shown(), &second);
    // The argument is a step from the shown table, not an index: from slot 2 to slot 1 it is 1 - 2
    // = -1.
    pool->SelectNeighbour(first.mTableIndex - second.mTableIndex);
    Wait(2);
    EXPECT_EQ(shown(), &second) << "the player was just leaving when it came";

    SetTurn(second, true);
    pool->SelectNeighbour(first.mTableIndex - second.mTableIndex);
    Wait(0.5);
    SetTurn(first, false);
    EXPECT_EQ(shown(), &first) << "who leaves a waiting table isn't pulled back";
    // The frame between lets the turn be noticed as ended. Without it the second SetTurn would
    // look like the turn he has just left.
    SetTurn(second, false);
    Frame();
    SetTurn(second, true);
    EXPECT_EQ(shown(), &second) << "but its next turn is another one";

    EXPECT_TRUE(Sees("plate_"));
    SetTurn(second, false);
    Wait(0.1);
    EXPECT_FALSE(Sees("plate_")) << "its turn is over";

    // The same packet object is first answered through the reserve button and then given to the
    // controls, so the turn that begins with it counts as answered and brings nothing to the
    // front.
    const auto turn = std::make_shared<packets::P_Select_CMD>();
    first._inputController->SendSelect(turn, packets::_e_bet_action::ReserveBtn,
                                       packets::_e_select_flag::CO_BTN_FOLD, 0);
    first._inputController->_actionControls->Set(first.GetGCKey(), turn);
    SetTurn(first, true);
    EXPECT_EQ(shown(), &second) << "that turn was answered ahead";

    // A turn with its clock and its packet: the seat's time starts now and runs for `seconds`. The
    // packet is returned so that the test can answer this very turn.
    const auto begin_turn = [](HoldemGameTable& table, uint16_t seconds) {
        const auto offer = std::make_shared<packets::P_Select_CMD>();
        const SeatPtr mine = table.GetTableInfo()->GetMySeatInfo();
        mine->mTimeInfoType = packets::_e_time::turnWaitTime;
        mine->mStartTime = engine::World::Get().clock.RealTime();
        mine->mTimeCount = seconds;
        table._inputController->_actionControls->Set(table.GetGCKey(), offer);
        SetTurn(table, true);
        return offer;
    };
    const auto sent = begin_turn(second, 12);
    // This turn has only 5 s against the other's 12, yet less time doesn't take the player away
    // from a decision.
    begin_turn(first, 5);
    EXPECT_EQ(shown(), &second) << "the player is deciding";
    // The controls stay on, since no server ends the turn. The answer alone must set the player
    // free for the first table.
    second._inputController->SendSelect(sent, packets::_e_bet_action::Normal,
                                        packets::_e_select_flag::CO_BTN_FOLD, 0);
    EXPECT_EQ(shown(), &first) << "he has answered, and the server is silent";
}

// As after a lost link: the next table opens on that screen behind another one, and in his turn.
TEST_F(FrontTest, AnotherTablesTurnOnTheSameScreenIsntSeenYet) {
    HoldemGameTable &first = Shown(), &second = Other();
    Scenario("link silent");
    Wait(1);
    SetTurn(second, false);
    SetTurn(first, true);
    // Time for this turn to be seen in front, which is what must not count for the next table.
    Wait(2);
    const auto next = std::make_shared<TableInfo>();
    // The new record takes over the index of the table removed below, and so its screen.
    next->mGCKey = next->mIndex = first.mTableIndex;
    next->mType = TableInfo::ETableType::NLH;
    next->mSiNumber = packets::_e_si_no::HO_NORMAL;
    pool->RemoveGameTable(first.mTableIndex);
    const auto tables = TableInfoManager::Instance();
    tables->AddTableInfo(next);
    // The index is reserved first; OpenReservedBehind then opens the table without bringing it to
    // the front.
    tables->AddReserveTableIndex(next->mIndex);
    tables->OpenReservedBehind();
    // Both are conditions of the test: the screen is the same object as before, and the other
    // table covers it.
    ASSERT_EQ(pool->SetTable(next), &first);
    ASSERT_EQ(&Shown(), &second);
    // Were seen turns remembered by screen alone, this one would pass for the old one and stay
    // behind.
    SetTurn(first, true);
    Wait(0.1);
    EXPECT_EQ(&Shown(), &first);
}

TEST_F(FrontTest, AnOfferComesFromBehindAnotherTableAndTheLobby) {
    HoldemGameTable &first = Shown(), &second = Other();
    Scenario("link silent");
    Wait(1);
    SetTurn(first, false);
    SetTurn(second, false);
    Offer(second);
    Wait(0.1);
    EXPECT_EQ(&Shown(), &second);
    Wait(1);
    // He leaves a second after the offer came and is brought back to it. The same step below,
    // another second later, is accepted.
    pool->SelectNeighbour(first.mTableIndex - second.mTableIndex);
    Wait(1);
    EXPECT_EQ(&Shown(), &second) << "he may have pressed before it took presses, and not seen that it didn't";
    pool->SelectNeighbour(first.mTableIndex - second.mTableIndex);
    Wait(1);
    EXPECT_EQ(&Shown(), &first) << "it was seen";
    EXPECT_TRUE(Sees("_goTurn")) << "on its button";

    pool->ShowLobby();
    Wait(1);
    EXPECT_FALSE(pool->IsShow());
    // The second table's offer runs on behind the lobby. By the waits above, 0.1 + 1 + 1 + 1 + 1 =
    // 4.1 of its 14 s are gone.
    Do("expect text Question 0:1");
    Offer(first);
    Wait(0.1);
    EXPECT_EQ(&Shown(), &first);
    // With 0.2 s of patience the press finds no button that takes it and throws. The next line
    // repeats it with the usual patience and gets through.
    EXPECT_THROW(Press("_btnClose", 0.2), std::runtime_error) << "a press that was meant for the lobby";
    Press("_btnClose");
}

// As if the tables had forgotten to come: by the player's setting they don't.
TEST_F(FrontTest, TheHarnessNoticesWhatNobodySees) {
    // With the setting off a waiting table stays behind, which makes the unseen offer that the
    // watcher is to report.
    app::RequestSettingChange("auto_switch_table", 0);
    Wait(1);
    Scenario("link silent");
    Wait(1);
    for (int slot = 1; slot <= 2; ++slot) SetTurn(View(slot), false);
    std::vector<std::string> faults;
    harness::UnseenCalls unseen([&](const std::string& fault) { faults.push_back(fault); });
    // The real look around is kept except for `is_away`, so that the player counts as present
    // whatever it says.
    unseen.look = [] {
        auto view = harness::UnseenCalls::LookAround();
        view.is_away = false;
        return view;
    };
    after_each_frame = [&] { unseen.AfterFrame(); };
    Offer(Shown());
    Offer(Other());
    Wait(3);
    EXPECT_THAT(faults, testing::IsEmpty()) << "the player is deciding";
    // Nothing in front keeps the player busy from here on, so the other table's offer becomes a
    // fault after a while.
    Shown()._tablePopupController->ClosePopup(ui::PopupType::Straddle);
    Wait(3);
    // Exactly one entry: the fault is told once, not again in each frame of the wait.
    EXPECT_THAT(faults, testing::ElementsAre(testing::HasSubstr("Straddle")));
}

TEST_F(FrontTest, AResultLeavesThePagesOfTheLobbyAlone) {
    HoldemGameTable& table = Shown();
    for (int slot = 1; slot <= 2; ++slot) SetTurn(View(slot), false);
    pool->ShowLobby();
    // Opens a page of the lobby that the result, arriving at a table behind it, must not close.
    Do("press _text_diamond\nexpect text @shop_web_shop");
    Scenario("link silent");
    const auto reward = std::make_shared<packets::P_TGM_Reward_NOTI>();
    reward->rank = 4;
    table._tablePopupController->ShowTournamentResultPopup(
        table.GetGCKey(), 1, "Ann", "", "", reward, std::make_shared<packets::P_GENERAL_Rank_Change_NOTI>(),
        false);
    Wait(1);
    // Both at once: the page is still open, and the result is announced beside it.
    Do("expect text @shop_web_shop\nexpect text Result");
    Press(fmt::format("tiles/table{}", table.mTableIndex));
    Wait(1);
    EXPECT_EQ(&Shown(), &table);
    EXPECT_TRUE(Sees("TournamentResultPopup"));
}

// What he was writing in the lobby waits there.
TEST_F(FrontTest, TheBackKeyClosesNothingUnseen) {
    HoldemGameTable& table = Shown();
    for (int slot = 1; slot <= 2; ++slot) SetTurn(View(slot), false);
    pool->ShowLobby();
    // Leaves a chat open in the lobby with an unsent text, as something the back key could wrongly
    // close from the table.
    Do("press _btn_Menu\npress _btn_Friend\npress item_krvFriend0/_btnMessage\npress _inputField\n"
       "type Half a sen");
    Scenario("link silent");
    pool->OnClickTableButton(table.mTableIndex);
    Wait(1.2);  // he types no more, or the key would belong to that
    // The first Escape opens the table's menu, the second closes it. Neither may reach the chat
    // behind.
    for (const bool opens : {true, false}) {
        Do("key Escape\nwait 0.6");
        EXPECT_EQ(table.IsPopupOpened(ui::PopupType::TableMenu), opens);
    }
    pool->ShowLobby();
    Wait(1);
    ASSERT_TRUE(Sees("_btnCloseChat"));
    EXPECT_EQ(client::FindInSight("_inputField")->Get<engine::InputField>()->Get(), "Half a sen");
}

TEST_F(FrontTest, WhoWritesAtATableWritesOnWhenAnotherOneOpens) {
    for (int slot = 1; slot <= 2; ++slot) SetTurn(View(slot), false);
    ui::ShowFriendPopup();
    Do("press item_krvFriend0/_btnMessage\npress _inputField\ntype Half a sen");
    Scenario("link silent");
    // Switches with the sliding animation while the chat is open; both the field and its text must
    // last through it.
    pool->SelectTable(Other().mTableIndex, ui::UITweener::Type::LeftIn);
    Wait(1);
    ASSERT_TRUE(Sees("_inputField"));
    EXPECT_EQ(client::FindInSight("_inputField")->Get<engine::InputField>()->Get(), "Half a sen");
}

TEST_F(FrontTest, WhatHeWasChoosingMakesRoomForHisTurn) {
    Scenario("link silent");
    Wait(1);
    for (int slot = 1; slot <= 2; ++slot) SetTurn(View(slot), false);
    Press("_btnAddChip");
    ASSERT_TRUE(Until([&] { return Sees("_btnOK"); }, 2));
    // The comma operator waits first and looks afterwards; its value is that of Sees.
    const auto is_seen_after = [&](double seconds) { return Wait(seconds), Sees("_btnOK"); };
    SetTurn(Shown(), true);
    EXPECT_FALSE(is_seen_after(0.5));
    SetTurn(Shown(), false);
    // The popup returns with a delay: still hidden 0.5 s after the turn, back by 1.5 s.
    EXPECT_FALSE(is_seen_after(0.5)) << "his chips may be on their way into the pot";
    EXPECT_TRUE(is_seen_after(1));
    SetTurn(Shown(), true);
    // No wait stands between the new turn and the check, so the pause itself has to hide the
    // popup.
    Shown()._tablePopupController->PausePopup();
    EXPECT_FALSE(Sees("_btnOK")) << "at once";
    SetTurn(Shown(), false);
    // A resume for the other table must not release this one's popup. Its own brings it back
    // within 0.5 s, sooner than the end of a turn does.
    Other()._tablePopupController->ResumePopup(0);
    EXPECT_FALSE(is_seen_after(0.1)) << "that was for another table";
    Shown()._tablePopupController->ResumePopup(0);
    EXPECT_TRUE(is_seen_after(0.5)) << "the server has acted for him";
    SetTurn(Shown(), true);
    EXPECT_FALSE(is_seen_after(0.5));
    // The turn is still on. Hiding applies to what was open when it began, not to what he opens
    // during it.
    Press("_btnAddChip");
    EXPECT_TRUE(is_seen_after(0.5)) << "he asks for it all the same";
}

TEST_F(FrontTest, AQuestionGoesWithItsTable) {
    HoldemGameTable &first = Shown(), &second = Other();
    Scenario("link silent");
    Wait(1);
    for (int slot = 1; slot <= 2; ++slot) SetTurn(View(slot), false);
    SeatInfo& seat = *first.GetTableInfo()->GetMySeatInfo();
    // In play and not folded, so that Exit asks before it leaves.
    seat.mIsInPlay = true;
    seat.mIsFoldedInGame = false;
    Do("press _btnMenu\npress Exit");
    ASSERT_TRUE(Until([&] { return Sees("btn_DualType_Right"); }, 1));
    SetTurn(first, true);  // the question makes room for it
    Wait(0.5);
    // The table is left while its question is hidden by the turn. The turn then ends behind, and
    // the question that would now return must not appear over the second table.
    pool->SelectNeighbour(second.mTableIndex - first.mTableIndex);
    SetTurn(first, false);
    Wait(1);
    EXPECT_EQ(&Shown(), &second);
    EXPECT_FALSE(Sees("btn_DualType_Right"));
}

}  // namespace
}  // namespace table
