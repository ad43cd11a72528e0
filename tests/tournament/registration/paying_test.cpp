/*
 * Registers for tournaments, pays and cancels through the client's own dialogs, and compares what
 * they show with what the sandbox server charged. A test usually opens the question with Confirm
 * or ConfirmInOlder, accepts it with _goOKButton and leaves the result with _btnDone, which for a
 * late entry leads on to the table. Scenarios make replies late, lost or negative, and the tests
 * then check that nothing is bought twice, that the offer reflects what can still be bought and
 * that the seat is found. The PayingTest cases run on a phone and on a PC, where free table places
 * are handled differently.
 */
#include "engine/platform/scripted.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/network_manager.h"
#include "table/model/table_info_manager.h"
#include "tests/tournament/registration/registration_test.h"

namespace tournament {
namespace {

using namespace packets;
using ui::PopupType::MTT_ConfirmPopup;

// Hands the device under test to RegistrationTest. Tests written with TEST_F on the base run once,
// on its default device.
class PayingTest : public RegistrationTest, public testing::WithParamInterface<harness::Device> {
protected:
    PayingTest() : RegistrationTest(GetParam()) {}
};
// The prefix is left empty, so the device's name is what tells the two runs of a test apart.
INSTANTIATE_TEST_SUITE_P(, PayingTest, testing::Values(harness::Device::kPhone, harness::Device::kPc),
                         [](const auto& one) { return one.param == harness::Device::kPc ? "Pc" : "Phone"; });

TEST_P(PayingTest, WhatIsShownIsChargedAndCancellingGivesItBack) {
    // Each row sets the toggles in order and gives the texts and the costs that must follow. The
    // nightly one costs a ticket or 50,000 in gold. Doubled, the ticket pays for one half and
    // 50,000 for the other; with the ticket switched off as well, it is 100,000.
    const struct {
        int32 tournament;
        bool older;
        std::vector<const char*> presses;
        // An empty string means that nothing may be shown for that means of payment.
        const char *money, *tickets;
        // In the order gold, poker chips, tickets. Gold is in hundredths, so 5'000'00 is shown as
        // 5,000, while 20'000 chips are shown as 20,000.
        Purse costs;
    } cases[] = {
        {kHourly, false, {}, "5,000", "", {5'000'00, 0, 0}},
        {kNightly, false, {}, "", "Ticket x1", {0, 0, 1}},
        {kNightly, false, {"_toggleUseTicket"}, "50,000", "", {50'000'00, 0, 0}},
        {kNightly, false, {"_toggleDoubleRebuy"}, "50,000", "Ticket x1", {50'000'00, 0, 1}},
        {kNightly, true, {"_toggleDoubleRebuy", "_toggleUseTicket"}, "100,000", "", {100'000'00, 0, 0}},
        {kChampions, false, {}, "", "Ticket x1", {0, 0, 1}},
        {kPubLeague, false, {"_toggleDoubleRebuy"}, "", "Pub League pass x2", {0, 0, 2}},
        {kChipFreeroll, false, {}, "0", "", {0, 0, 0}},
        {kChipTurbo, false, {"_toggleDoubleRebuy"}, "20,000", "", {0, 20'000, 0}},
        {kChipTurbo, true, {}, "10,000", "", {0, 10'000, 0}},
        {kChipMasters, true, {}, "", "Ticket x1", {0, 0, 1}},
    };
    const Purse before = Has();
    for (const auto& c : cases) {
        // The distance from the start of the array is the row's index. It works because c is a
        // reference into the array and not a copy.
        SCOPED_TRACE(&c - cases);
        c.older ? ConfirmInOlder(c.tournament) : Confirm(c.tournament);
        for (const char* name : c.presses) Tap(name);
        EXPECT_EQ(Says("_textCharge"), c.money);
        EXPECT_EQ(Says("_textTickets"), c.tickets);
        Tap("_goOKButton");
        Tap("_btnDone");
        EXPECT_TRUE(Model().IsPlayingTournament(c.tournament));
        EXPECT_EQ(Has(), (Purse{before[0] - c.costs[0], before[1] - c.costs[1], before[2] - c.costs[2]}));
        EXPECT_EQ(BalanceDifference(), "");

        AskToCancel(c.tournament);
        Tap("_btnUnregister");
        Tap("_btnDone");
        EXPECT_FALSE(Model().IsRegistTournament(c.tournament));
        // An ASSERT, because each later row is measured against the same purse: one missing refund
        // would make the rest fail too.
        ASSERT_EQ(Has(), before);
        EXPECT_EQ(BalanceDifference(), "");
    }
}

TEST_P(PayingTest, ASecondPressBuysNothingWhileTheReplyIsLate) {
    Scenario("reply MTT_Registration late 8");
    Confirm(kHourly);
    Press("_goOKButton");
    // Three clicks 2.5 seconds apart take 7.5 seconds, so they all fall before the reply, which
    // comes after 8. They go straight to the button's component, past the harness's Press.
    for (int i = 0; i < 3; ++i) {
        Screen().Find("_goOKButton").Get<engine::Button>()->Click();
        Wait(2.5);
    }
    Tap("_btnDone");
    EXPECT_EQ(Asked<P_MTT_Registration_REQ>(), 1);
    EXPECT_TRUE(Model().IsRegistTournament(kHourly));
}

TEST_F(RegistrationTest, WhatWasBoughtStaysInViewAndNoOtherWayBuysItAgain) {
    Scenario("reply MTT_Registration late 8");
    Confirm(kNightly);
    Tap("_toggleUseTicket");
    Press("_goOKButton");
    // The purchase is already on its way with the ticket switched off. Changing the options now
    // must not alter the amount shown, which has to stay what was really asked for.
    for (const char* option : {"_toggleUseTicket", "_toggleDoubleRebuy"})
        Screen().Find(option).Get<engine::Toggle>()->Set(true);
    EXPECT_EQ(Screen().TextOf("_textCharge"), "50,000");
    // Another way to enter the same tournament, tried while the first request is open. After 9
    // seconds the late reply has come, and there must still have been one request.
    Model().ReserveReEntryInfo(1, _e_si_no::HO_TOURNEY, kNightly, 0, false, 1);
    Wait(9);
    EXPECT_EQ(Asked<P_MTT_Registration_REQ>(), 1);
}

TEST_F(RegistrationTest, ARefusalIsToldRecordsNothingAndMayBeTriedAgain) {
    // A reference to the live platform object, so each check sees the reminders scheduled at that
    // moment.
    const auto& reminders =
        static_cast<engine::ScriptedNotifications&>(engine::Platform<engine::Notifications>());
    // Three refusals close the question and one leaves it open. That one has to stay last, since
    // the retry after the loop uses the question it leaves behind.
    const struct {
        int code;
        const char* told;
        bool stays_open;
    } cases[] = {{-2206, "with poker chips", false},
                 {-2204, "isn't available", false},
                 {-7008, "has closed", false},
                 {-7209, "Another of your accounts", true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.code);
        Scenario(fmt::format("reply MTT_Registration code {}", c.code));
        Confirm(kHourly);
        Tap("_goOKButton");
        Do(fmt::format("expect text {}", c.told));
        Tap("btn_single");
        EXPECT_EQ(IsOpen(MTT_ConfirmPopup), c.stays_open);
        EXPECT_FALSE(Model().IsRegistTournament(kHourly));
        EXPECT_TRUE(reminders.scheduled.empty());
    }
    Wait(1);
    // No scenario resets the reply: without "always", the refusal held for one answer, and the
    // next attempt goes through.
    Tap("_goOKButton");
    EXPECT_TRUE(Model().IsRegistTournament(kHourly));
}

TEST_F(RegistrationTest, RemindersGoWithThePlayerAndComeBackWithHim) {
    const auto& reminders =
        static_cast<engine::ScriptedNotifications&>(engine::Platform<engine::Notifications>());
    // The account is linked first, so that after logging out the player can come back as the same
    // one, with his registration.
    Do("press _btn_Menu\npress _btn_Setting\npress tabAccount");
    Do("open browser\npress linkGoogle\nfollow Ada\nexpect in _textLinkAccount Google");
    Confirm(kHourly);
    Tap("_goOKButton");
    Tap("_btnDone");
    // One registration schedules two reminders.
    EXPECT_EQ(reminders.scheduled.size(), 2u);
    Do("press _gologout\npress btn_DualType_Right\nwait 1");
    EXPECT_TRUE(reminders.scheduled.empty());
    Do("press _goGoogleBtn\nfollow Ada\nenter lobby");
    // They return once the client has learnt of the registration again, some time after the login,
    // so they are polled for.
    EXPECT_TRUE(Until([&] { return reminders.scheduled.size() == 2; }, 5));
}

TEST_F(RegistrationTest, ThePlayerIsRemindedUntilCancellingWhichTheLastMinuteForbids) {
    const auto& reminders =
        static_cast<engine::ScriptedNotifications&>(engine::Platform<engine::Notifications>());
    // Registers and checks how the result states the time left before the start. It leaves the
    // result closed, ready for AskToCancel.
    const auto enter = [&](const char* until_start) {
        Confirm(kHourly);
        Tap("_goOKButton");
        EXPECT_THAT(Says("_textCompleteMsg"), testing::StartsWith(until_start));
        Tap("_btnDone");
    };
    enter("39 min");
    EXPECT_EQ(reminders.scheduled.size(), 2u);
    AskToCancel(kHourly);
    // Two clicks without a pause between them must send one cancellation.
    for (int i = 0; i < 2; ++i) Screen().Find("_btnUnregister").Get<engine::Button>()->Click();
    Tap("_btnDone");
    EXPECT_EQ(Asked<P_MTT_Registration_Cancel_REQ>(), 1);
    EXPECT_TRUE(reminders.scheduled.empty());

    // 7530 seconds are 2 hours, 5 minutes and 30 seconds, and the text drops the seconds.
    Scenario("tournament 9002 starts 7530");
    enter("2 h 5 min");
    // With 40 seconds left the start is less than a minute away, so the server refuses and the
    // registration has to remain.
    Scenario("tournament 9002 starts 40");
    AskToCancel(kHourly);
    Tap("_btnUnregister");
    Do("expect text Too late to cancel");
    EXPECT_TRUE(Model().IsRegistTournament(kHourly));
}

TEST_F(RegistrationTest, NothingOfOneOfferReachesTheNext) {
    // The ticket the second offer needs is taken away, and the answer about tickets is held back
    // for 3 seconds. The first question is open for half a second, so its answer arrives while the
    // second, open for 4, is on the screen.
    Scenario("tickets 3 0\nreply Buyin_Ticket_Check late 3");
    Confirm(kNightly, 0.5);
    Screen().Find("_toggleDoubleRebuy").Get<engine::Toggle>()->Set(true);
    Confirm(kChampions, 4);
    EXPECT_FALSE(Sees("_goOKButton")) << "the late answer was about another tournament's ticket";
    EXPECT_EQ(Says("_textLack"), "Not enough tickets");

    Confirm(kHourly);
    // The doubling switched on in the first question must not carry over, or the charge would be
    // twice as high.
    EXPECT_EQ(Says("_textCharge"), "5,000");
}

TEST_F(RegistrationTest, GoldIsntTakenWhileNobodyKnowsOfATicketThatWouldDo) {
    // Three ways in which the question about tickets fails: the link drops and the client asks
    // again after the new login, no answer comes at all, or the server returns an error. In the
    // last two the player is given a button to ask again.
    const struct {
        const char* answer;  // to the question about tickets
        bool asks_again;     // by itself
    } cases[] = {{"never\nwhen Buyin_Ticket_Check drop links", true}, {"never", false}, {"code -1", false}};
    for (const auto& [answer, asks_again] : cases) {
        SCOPED_TRACE(answer);
        Scenario(std::string("reply Buyin_Ticket_Check ") + answer);
        Confirm(kNightly);
        // While an answer may still come, the purchase must not be on offer. std::string is needed
        // here, since == on two char pointers would compare addresses.
        const bool may_come = answer == std::string("never");
        EXPECT_TRUE(!may_come || !Sees("_goOKButton"));
        // Long enough for the client to give up waiting, or to log in again and ask once more.
        Wait(12);
        // A box about the failure may lie over the question, but not in each case.
        if (Sees("btn_single")) Tap("btn_single");
        EXPECT_EQ(Sees("_btnAskTickets"), !asks_again);
        if (!asks_again) Tap("_btnAskTickets");
        EXPECT_EQ(Says("_textTickets"), "Ticket x1");
        EXPECT_TRUE(Sees("_goOKButton"));
    }

    Scenario("reply Buyin_Ticket_Check never");
    // This tournament takes nothing but tickets, so there is no price in gold that could explain
    // the missing button.
    Confirm(kChampions, 12);
    EXPECT_TRUE(Sees("_btnAskTickets"))
        << "where only tickets will do, nothing else says why it can't be bought";
}

TEST_F(RegistrationTest, AQuestionSaysWhenNobodyCanEnterAnyMore) {
    // A copy of the nightly terms made small and short: at most 12 players, and one late level of
    // 10 seconds. With a start in 3 seconds, entry ends after about 13, which the wait of 15
    // outlasts.
    sandbox::TournamentTerms terms = Truth(kNightly).terms;
    terms.min_players = 0;
    terms.max_players = 12;
    terms.field = 2;
    terms.late_levels = 1;
    terms.level_seconds = 10;
    const struct {
        int starts_in;
        // The first two start in ten minutes, so it is the scenario that ends entry, by cancelling
        // or by filling the field of 12. The third has no scenario and simply runs out of time.
        const char *then, *why;
    } cases[] = {
        {600, "cancelled", "common_tourney_cancle"}, {600, "entrants 12", "-7005"}, {3, "", "-7007"}};
    for (const auto& [starts_in, then, why] : cases) {
        SCOPED_TRACE(why);
        const int32 number =
            sandbox::Schedule::Of(Sandbox()).Add(terms, Sandbox().clock.Utc() + starts_in).number;
        ui::Show_MTT_InfoPopup(std::make_shared<MTT_ListInfo>(sandbox::OpenRow(Truth(number)), false),
                               ui::enums::MTT_InfoPopup::E_PANEL_TYPE::Info);
        Wait(1);
        Tap("btn_regist");
        EXPECT_TRUE(Sees("_goOKButton"));
        // An empty string has no first character but the terminator, so *then is false for the row
        // that just waits.
        if (*then) Scenario(fmt::format("tournament {} {}", number, then));
        Wait(*then ? 2 : 15);
        EXPECT_FALSE(Sees("_goOKButton"));
        EXPECT_EQ(Says("_textLack"), engine::Terms::Text(why));
        Tap("_btnOfferCancel");
        Tap("btn_closeInfo");

        // The same tournament once more, in the older question, which is opened when entry is
        // already impossible and must say so from the start.
        ConfirmInOlder(number);
        EXPECT_FALSE(Sees("_goOKButton"));
        EXPECT_EQ(Says("_textLack"), engine::Terms::Text(why));
        Tap("_btnOfferCancel");
    }

    // The case left over: the older question is open, and still offers the entry, when late
    // registration ends.
    const int32 number = sandbox::Schedule::Of(Sandbox()).Add(terms, Sandbox().clock.Utc() + 3).number;
    ConfirmInOlder(number);
    EXPECT_TRUE(Sees("_goOKButton"));
    Wait(15);
    EXPECT_EQ(Says("_textLack"), engine::Terms::Text("-7007"));
}

TEST_F(RegistrationTest, AQuestionClosesWhenItsTournamentIsCalledOff) {
    for (const bool older : {false, true}) {
        SCOPED_TRACE(older);
        older ? ConfirmInOlder(kNightly) : Confirm(kNightly);
        // News of another tournament comes first and must leave the question alone. The same
        // packet with the matching number closes it.
        P_MTT_Crash_Normal_INFO news;
        news.tour_no = kHourly;
        Player().Send(news);
        Wait(1);
        EXPECT_TRUE(Sees("_goOKButton")) << "another tournament";
        news.tour_no = kNightly;
        Player().Send(news);
        Wait(1);
        EXPECT_FALSE(Sees("_goOKButton"));
        Do("expect text @common_tourney_cancle\npress btn_single");
    }
}

TEST_F(RegistrationTest, WhatCannotBePaidCannotBeBought) {
    // Brings the gold to exactly 50'000'00, one plain entry, by adding the difference, which may
    // be negative.
    Player().Add(_e_currency::gold, 50'000'00 - Has()[0]);
    Scenario("tickets 1 0\ntickets 4 1\ngive gold 0");
    // The tickets were changed on the server, so the client has to fetch its list again before it
    // can judge what is affordable.
    Model().REQ_TicketList();
    Confirm(kNightly);
    EXPECT_TRUE(Sees("_goOKButton"));
    // Doubled without a ticket, the entry costs 100,000, and he has 50,000.
    Tap("_toggleDoubleRebuy");
    EXPECT_EQ(Says("_textLack"), "Not enough to pay");
    EXPECT_FALSE(Sees("_goOKButton"));
    // 5000000 is 50,000 in hundredths. Together with the 50,000 he has, it just covers the doubled
    // entry, and the open question has to notice by itself.
    Scenario("give gold 5000000");
    Wait(1);
    EXPECT_TRUE(Sees("_goOKButton")) << "the balance has grown meanwhile";

    Confirm(kPubLeague);
    EXPECT_TRUE(Sees("_goOKButton"));
    // Doubled, this one takes two passes, and he holds one.
    Tap("_toggleDoubleRebuy");
    EXPECT_FALSE(Sees("_goOKButton"));
}

TEST_P(PayingTest, WithoutAFreePlaceOnlyThePcRegisters) {
    for (int place = 1; place <= 8; ++place) table::TableInfoManager::Instance()->AddReserveTableIndex(place);
    Confirm(kHourly);
    Tap("_goOKButton");
    // One request on the PC, none on the phone, which refuses before asking the server and says
    // why.
    EXPECT_EQ(Asked<P_MTT_Registration_REQ>(), int(IsPc()));
    if (!IsPc()) Do("expect text any more tables");
    // No table may have been noted under -1, which is no place at all.
    EXPECT_FALSE(session::NetworkManager::Instance()->tables.GetTableDataInfo(-1));
}

TEST_F(RegistrationTest, ALateEntryLeadsToTheTableOnceThereIsAPlace) {
    const auto places = table::TableInfoManager::Instance();
    // The reply names a game server, so the result leads on to a table. GS_Info stays unanswered,
    // which leaves the reserved place there to be inspected.
    Scenario("reply MTT_Registration {\"quick_enter_gs_no\":2}\nreply GS_Info never");
    Confirm(kDeepStack);
    Tap("_goOKButton");
    // The places are filled after the registration: with none free beforehand, the phone would not
    // have registered at all.
    for (int place = 1; place <= 4; ++place) places->AddReserveTableIndex(place);
    Tap("_btnDone");
    Tap("btn_single");  // the box about the limit
    // Without a place the result has to stay open, since it is his way to the table.
    ASSERT_TRUE(IsOpen(MTT_ConfirmPopup));

    places->RemoveReserveTableIndex(3);
    // Escape must do the same as _btnDone. Place 3 is the one just freed, so the table is noted
    // there and nothing is left waiting in the model.
    Screen().PressKey(engine::Key::Escape);
    Wait(1);
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 1);
    EXPECT_EQ(session::NetworkManager::Instance()->tables.GetTableDataInfo(3)->_tournamentNumber, kDeepStack);
    EXPECT_FALSE(Model().mRegistTourInfo);
}

// It covers the result, which he can't close then.
TEST_F(RegistrationTest, UnderAnotherTablesTurnALateEntryWaitsForAPlaceToo) {
    const auto places = table::TableInfoManager::Instance();
    Scenario("reply MTT_Registration {\"quick_enter_gs_no\":2}\nreply GS_Info never");
    Confirm(kDeepStack);
    Tap("_goOKButton");
    for (int place = 1; place <= 4; ++place) places->AddReserveTableIndex(place);
    // Puts the result aside as another table's turn would. Nothing is tapped from here on: the
    // entry has to wait for the place and take it by itself.
    ui::PopupManager::Instance()->GetInstantiatePopup(MTT_ConfirmPopup)->StandAside(true);
    Wait(1);
    EXPECT_TRUE(Model().mRegistTourInfo) << "no place yet";

    places->RemoveReserveTableIndex(3);
    Wait(1);
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 1);
    EXPECT_FALSE(Model().mRegistTourInfo);
}

TEST_F(RegistrationTest, WhoIsOutBeforeHeHasReadOfALateEntryIsLedToNoTable) {
    Confirm(kDeepStack);
    Tap("_goOKButton");
    Scenario("tournament 9004 bust");
    // The server plays the knock-out, and the client learns of it later, so the test waits until
    // the model agrees before it closes the result.
    ASSERT_TRUE(Until([] { return !Model().IsPlayingTournament(kDeepStack); }, 60));
    Tap("_btnDone");
    EXPECT_FALSE(IsOpen(MTT_ConfirmPopup));
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 0);
}

// A page that opens over the result closes it, as a table does that slides in.
TEST_P(PayingTest, WithoutAPlaceALateEntryWhoseResultIsClosedStaysInSight) {
    const auto places = table::TableInfoManager::Instance();
    Confirm(kDeepStack);
    Tap("_goOKButton");
    for (int place = 1; place <= 8; ++place) places->AddReserveTableIndex(place);
    // Closes the result without _btnDone, so the way to the table that the button would have
    // opened isn't taken.
    ui::PopupManager::Instance()->GetInstantiatePopup(MTT_ConfirmPopup)->ClosePopupImmediate();
    Wait(1);
    // The entry has to be kept as a call to the seat, with the tournament's name, or the player
    // would have no way left to his table.
    const auto* call = Model().FindSeatCall(session::Wish::Tournament(kDeepStack));
    ASSERT_TRUE(call);
    EXPECT_EQ(call->name, "Deep Stack");
    EXPECT_FALSE(call->offered) << "where there is no strip, he is asked";

    places->ClearReserveTableIndex();
    // With the places free again, the phone waits for his press, while the PC opens the seat
    // without one.
    if (!IsPc()) Press("_btnTakeSeat");
    EXPECT_TRUE(Until([] { return IsSeatOpen(kDeepStack, -1); }, 5));
}

// The answer to a late entry comes while the player goes to a slot machine.
class AtMachineTest : public RegistrationTest, public testing::WithParamInterface<const char*> {};
// The names say when the answer comes: before the scene starts to change, during the change, or
// when the machine is there.
INSTANTIATE_TEST_SUITE_P(, AtMachineTest, testing::Values("Before", "Between", "There"),
                         [](const auto& one) { return one.param; });

TEST_P(AtMachineTest, ALateEntryIsOfferedThere) {
    const std::string when = GetParam();
    const auto scenes = app::SceneManager::Instance();
    Do("sandbox features off\nsandbox slot list 1008\npress tile_slot\nexpect widget root_poster\nwait 1");
    // Enters him on the server directly, so a seat exists, while the reply is built by hand below
    // to control the moment it arrives.
    Scenario("tournament 9004 enter");
    const auto answer = [&] {
        P_MTT_Registration_RES reply;
        reply.tour_type = tour::_e_tour_type::mtt_game;
        reply.tour_no = kDeepStack;
        reply.si_no = _e_si_no::HO_TOURNEY;
        reply.entry_no = 1;
        reply.quick_enter_gs_no = kDeepStack;
        Player().Send(reply);
    };
    Press("root_poster");
    if (when == "Before") answer();
    // The change has begun but the machine isn't there yet. An ASSERT, because the moments that
    // follow mean nothing without it.
    ASSERT_TRUE(Until([&] { return scenes->IsChanging(); }));
    if (when == "Between") answer();
    ASSERT_TRUE(Until([&] { return Sees("spinButton"); }));
    if (when == "There") answer();
    // Whichever moment the answer came at, the call must have survived the change of scene and be
    // offered at the machine.
    Press("_btnTakeSeat", 10);
    EXPECT_TRUE(Until([] { return IsSeatOpen(kDeepStack, -1); }, 30));
}

TEST_F(RegistrationTest, AReEntryIsCountedAndLeavesNoOfferOpen) {
    Scenario("tournament 9004 enter\ntournament 9004 bust");
    Wait(1);
    Confirm(kDeepStack);
    EXPECT_EQ(Says("_textTitle"), "Re-entry");
    // Counts the re-entries used so far: the first entry isn't one of them, so it starts at 0.
    EXPECT_THAT(Says("_textReEntryBuyin"), testing::StartsWith("(0/"));
    Tap("_goOKButton");
    // Unlike a first entry, a re-entry shows no result that has to be closed with _btnDone.
    EXPECT_FALSE(IsOpen(MTT_ConfirmPopup));
    EXPECT_EQ(Model().GetRegistInfo(kDeepStack)->last_entry_no, 2);
    EXPECT_TRUE(Model().IsPlayingTournament(kDeepStack));
}

TEST_P(PayingTest, ARegistrationWhoseAnswerIsLostIsSoonKnown) {
    const Purse before = Has();
    Confirm(kHourly);
    // Set after the question is open, just before the press. The server books the entry, and only
    // its answer is lost.
    Scenario("reply MTT_Registration never");
    Tap("_goOKButton");
    // Allows 15 seconds, in which the client has to find out by itself that the registration went
    // through.
    Press("_btnDone", 15);
    EXPECT_TRUE(Model().IsPlayingTournament(kHourly));
    // The purse may fall by one price only: the lost answer must not lead to a second purchase.
    EXPECT_EQ(before[0] - Has()[0], 5'000'00) << "one entry";
    EXPECT_TRUE(Until([&] { return BalanceDifference().empty(); })) << BalanceDifference();
}

// It runs, and he sits there.
TEST_F(RegistrationTest, ALateEntryWhoseAnswerIsLostSoonLeadsToTheSeat) {
    // The second round is a re-entry. It has no result to close, so the client should go to the
    // seat without a press.
    for (const int entry : {1, 2}) {
        SCOPED_TRACE(entry);
        Confirm(kDeepStack);
        Scenario("reply MTT_Registration never");
        Tap("_goOKButton");
        if (entry == 1) Press("_btnDone", 15);
        EXPECT_TRUE(Until([] { return IsSeatOpen(kDeepStack, -1); }, 15));
        EXPECT_EQ(Model().GetRegistInfo(kDeepStack)->last_entry_no, entry);
        Scenario("tournament 9004 bust");
        EXPECT_TRUE(Until([] { return !Model().IsPlayingTournament(kDeepStack); }));
        // Opens the offer of a re-entry that follows the knock-out and declines it. The next round
        // then starts from its own Confirm, with nothing left open.
        Do("until _btnOfferCancel\n  try _btnReEntry\n  wait 0.5\nend\npress _btnOfferCancel\nwait 3");
    }
}

TEST_P(PayingTest, ACancellationWhoseAnswerIsLostIsSettled) {
    const Purse before = Has();
    Confirm(kHourly);
    Tap("_goOKButton");
    Tap("_btnDone");
    AskToCancel(kHourly);
    Scenario("reply MTT_Registration_Cancel never");
    Tap("_btnUnregister");
    // Without an answer, the client has to learn in another way that the registration is gone, so
    // it is given 15 seconds.
    EXPECT_TRUE(Until([&] { return !Model().IsRegistTournament(kHourly); }, 15));
    Wait(1);
    EXPECT_FALSE(Sees("_btnUnregister"));
    // The refund was booked although its answer was lost, and it was booked once.
    EXPECT_EQ(Has(), before);
    EXPECT_TRUE(Until([&] { return BalanceDifference().empty(); })) << BalanceDifference();
}

}  // namespace
}  // namespace tournament
