// The popup's streams, states and actions.
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "tests/tournament/info/info_fixture.h"
#include "tournament/info/panels/two_thirds.h"

namespace tournament {
namespace {

using namespace packets;

// Unlike the details popup in the lobby, this one keeps the detail stream under each page and adds
// the page's own to it. The lists are compared in order, with the page's stream first.
TEST_F(InfoPopupTest, OnlyTheShownPageIsSubscribedAndNoneAsksInALoop) {
    Open(kBounty);
    EXPECT_EQ(Subscribed(), Streams{"MTT_KRV_Detail_Change_INFO 9005"});
    Shot("01-info");
    const std::pair<const char*, Streams> pages[] = {{"blinds", {}},
                                                     {"entrants", {"MTT_InGame_Ranking_Change_INFO 9005"}},
                                                     {"prizes", {"MTT_Prize_Change_INFO 9005"}},
                                                     {"tables", {"MTT_InGame_Tables_Change_INFO 9005"}}};
    // Taken by value, as the detail stream is added to the copy and the table itself is constant.
    for (auto [tab, streams] : pages) {
        Turn(tab);
        streams.push_back("MTT_KRV_Detail_Change_INFO 9005");  // state and clocks go on
        EXPECT_EQ(Subscribed(), streams) << tab;
        Shot(std::string("02-") + tab);
        // Gives a page that asks again and again the time to be noticed in the counts below.
        Wait(6);
        EXPECT_GT(List().Count(), 0) << tab;
    }
    EXPECT_EQ(TimesAsked<P_MTT_KRV_Detail_Info_REQ>(), 1);
    EXPECT_EQ(TimesAsked<P_MTT_Blinds_Start_REQ>(), 1);
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Ranking_REQ>(), 1);
    EXPECT_EQ(TimesAsked<P_MTT_Prize_Start_REQ>(), 1);
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Tables_REQ>(), 1);

    Press("Item_mtt_InfoPopup_Table_0");
    Do("expect widget Item_PlayerInfo_Table_1");
    // The players of one table bring a third stream beside those of the page and the detail.
    // Closing the popup from here has to end all three.
    EXPECT_EQ(Subscribed().size(), 3u);
    Shot("03-players");
    Press("btn_closeInfo");
    Wait(1);
    EXPECT_EQ(Subscribed(), Streams{});
}

// On a PC, the player may choose another one beside it.
TEST_F(InfoPopupTest, EachPageFollowsTheLanguage) {
    Open(kBounty);
    // These texts are read again about a second later and must be the same in English, so a widget
    // that holds a running clock wouldn't do.
    for (const auto& [tab, value] : {std::pair{"info", "_text_currentBlind"},
                                     {"info", "btn_regist/_text_btnState_value"},
                                     {"tables", "_textTotal"},
                                     {"prizes", "_textPrizePool"}}) {
        Turn(tab);
        const std::string english = TextOf(value);
        // The language changes while the popup is open; the page has to rewrite its texts without
        // being opened anew.
        Do("language KO\nwait 0.5");
        EXPECT_NE(TextOf(value), english) << tab;
        Do("language EN\nwait 0.5");
        EXPECT_EQ(TextOf(value), english) << tab;
    }
}

TEST_F(InfoPopupTest, AHundredEntrantsAreScrolledToTheEndAndAReopenedPageBeginsAtTheTop) {
    Open(kOpen, Panel::Entries);
    EXPECT_EQ(Subscribed(),
              (Streams{"MTT_InGame_Ranking_Change_INFO 9001", "MTT_KRV_Detail_Change_INFO 9001"}));
    // The list begins with 60 entrants although there are more; the others are loaded as it is
    // scrolled down.
    EXPECT_EQ(List().Count(), 60);
    Do("repeat 20\n drag _looplist_Main 0 500\n wait 0.5\nend");
    Wait(3);
    // Rows count from 0, so this is the hundredth entrant.
    EXPECT_EQ(TextOf("Item_mtt_InfoPopup_Entry_99/_textRank"), "-");
    // Noted before the field grows. The new entrant has to arrive by the stream, without another
    // question from the client.
    const int asked = TimesAsked<P_MTT_InGame_Ranking_REQ>();
    Scenario("tournament 9001 entrants 101");
    Wait(10);
    EXPECT_EQ(List().Count(), int(Truth(kOpen).entries().size()));
    EXPECT_TRUE(List().RowAt(99)) << "a push keeps the position";
    EXPECT_EQ(TimesAsked<P_MTT_InGame_Ranking_REQ>(), asked);

    // Turning away and back starts the page afresh, so the position kept above is given up here.
    Turn("blinds");
    Turn("entrants");
    EXPECT_TRUE(Sees("Item_mtt_InfoPopup_Entry_0"));
}

TEST_F(InfoPopupTest, ACutLinkRenewsTheShownPage) {
    Open(kLate);
    for (const char* tab : {"info", "entrants"}) {
        Turn(tab);
        const Streams before = Subscribed();
        CutLink();
        Do("expect text @reconnect_done\nexpect no text @reconnect_done", "reconnect", 30);
        // The renewed streams must match in number and order: none lost with the link, and none
        // subscribed twice.
        EXPECT_EQ(Subscribed(), before) << tab;
        // The first page lives on the detail stream alone, the entrants add their own.
        EXPECT_EQ(before.size(), tab == std::string("info") ? 1u : 2u);
    }
}

TEST_F(InfoPopupTest, EachStateHasItsButton) {
    const std::tuple<int32, State, const char*> cases[] = {{kAnnounced, State::Announced, "Announced"},
                                                           {kOpen, State::Register, "Register"},
                                                           {kLate, State::Late_Reg, "Late entry"},
                                                           {kBounty, State::Observe, "Watch"},
                                                           {kFinalDay, State::Invitational, "All days"},
                                                           {9018, State::Pause, "(hidden)"},
                                                           {kOver, State::Finish, "(hidden)"}};
    for (const auto& [number, state, label] : cases) {
        Open(number);
        EXPECT_EQ(ShownState(), state) << number;
        EXPECT_EQ(TextOf("_text_btnState_value"), label) << number;
        // Each tournament is opened over the one before, whose stream must be gone by now.
        EXPECT_EQ(Subscribed(), Streams{"MTT_KRV_Detail_Change_INFO " + std::to_string(number)});
        Shot("state-" + std::to_string(number));
    }
    // The last case left the finished tournament open, which has its own view in place of the
    // tables.
    Turn("tables");
    EXPECT_TRUE(Sees("group_EndTable"));
}

TEST_F(InfoPopupTest, RegistersAndCancelsAlsoFromAnotherPage) {
    Open(kTurbo, Panel::Prize);
    Do("press btn_regist\npress _goOKButton\npress _btnDone\nwait 1");
    // The popup stays open during the registration, so the new state must reach it without a
    // second opening.
    EXPECT_EQ(ShownState(), State::Unregister);
    EXPECT_TRUE(Truth(kTurbo).LastEntryOf(Player()));
    Do("press btn_regist\npress _btnUnregister\npress _btnDone\nwait 1");
    EXPECT_EQ(ShownState(), State::Register);
    EXPECT_FALSE(Truth(kTurbo).LastEntryOf(Player()));
    EXPECT_EQ(BalanceDifference(), "");
    // The prize page is still the one shown, with its stream, after both registering and
    // cancelling.
    EXPECT_EQ(Subscribed(), (Streams{"MTT_Prize_Change_INFO 9002", "MTT_KRV_Detail_Change_INFO 9002"}));
}

TEST_F(InfoPopupTest, FollowsATournamentFromItsCountdownToItsEnd) {
    Scenario("tournament 9002 starts 8");
    Open(kTurbo);
    const std::string clock = TextOf("_text_mainTime");
    Wait(2);
    // The clocks are compared as text, which gives the order of time as long as both have the same
    // width.
    EXPECT_LT(TextOf("_text_mainTime"), clock);
    ASSERT_TRUE(Until([&] { return ShownState() == State::Late_Reg; }, 10));
    Wait(20);
    // One question on opening and at most one more at the start; the 20 s in between would reveal
    // a loop.
    EXPECT_LE(TimesAsked<P_MTT_KRV_Detail_Info_REQ>(), 2);
    Scenario("tournament 9002 ends");
    EXPECT_TRUE(Until([&] { return ShownState() == State::Finish; }, 3));
}

TEST_F(InfoPopupTest, AStartThatIsHeldIsAskedAboutOnce) {
    Open(kOpen, Panel::Blind);
    P_MTT_KRV_Detail_Info_RES held;
    held.data.update_data.state = tour::_e_state::wait;
    // The start passed a second ago while the server still says wait. This invites the client to
    // ask what became of it, and to go on asking.
    held.data.start_time = int32(Truth(kOpen).now()) - 1;
    Popup()->Page_Info()->SetDetailInfoRES(held);
    Scenario("reply MTT_KRV_Detail_Info never");
    Wait(4);
    ui::PopupManager::Instance()->HideLoadingUI();
    // The same state once more. The total of two is the question on opening and the one about the
    // held start, so the repetition brings no third.
    Popup()->Page_Info()->SetDetailInfoRES(held);
    Wait(8);
    EXPECT_EQ(ShownState(), State::Wait);
    EXPECT_EQ(TimesAsked<P_MTT_KRV_Detail_Info_REQ>(), 2);
}

TEST_F(InfoPopupTest, TheFormerTournamentsDetailIsNeverShown) {
    // The second tournament is opened before the first one's answer can have been shown. The first
    // detail that the page accepts must already belong to the second.
    StartToOpen(kBounty);
    StartToOpen(kOpen);
    const auto page = Popup()->Page_Info();
    ASSERT_TRUE(Until([&] { return page->HasDetail(); }, 2));
    EXPECT_EQ(page->MTT_DetailData().tournament_name, "Nightly Special");
    EXPECT_EQ(ShownState(), State::Register);
}

TEST_F(InfoPopupTest, ARefusedDetailIsAskedForAgainBeforeTheConfirmation) {
    // The refusal applies to one reply. The page stays without its facts until the button asks
    // again, and the confirmation follows when that answer has come.
    Scenario("reply MTT_KRV_Detail_Info code -1");
    Open(kOpen);
    EXPECT_FALSE(Sees("_facts"));
    Do("press btn_single\npress btn_regist\nexpect widget _goOKButton");
    EXPECT_TRUE(Popup()->Page_Info()->HasDetail());
}

TEST_F(InfoPopupTest, TicketsAreCountedWhereOnlyTheyPay) {
    Open(kTicketOnly);
    EXPECT_EQ(TextOf("_text_ableTicket_value"), "[Ticket] Tickets that you can use: 1");
    // The tickets are taken away behind the popup's back; opening it again brings the new count.
    Scenario("tickets 3 0");
    Open(kTicketOnly);
    EXPECT_EQ(TextOf("_text_ableTicket_value"), "[Ticket only] You have no ticket for it.");
    // This one can be paid for in other ways, so the line about tickets is left out.
    Open(kTurbo);
    EXPECT_FALSE(Sees("_text_ableTicket_value"));
}

TEST_F(InfoPopupTest, TheStructureAndThePrizesLeadToOtherDays) {
    Open(kFinalDay);
    // The button of a tournament with several days opens their structure instead of a
    // registration.
    Do("press btn_regist\nexpect widget Item_MultiDayTourny_2");
    EXPECT_FALSE(Sees("Item_MultiDayTourny_2/_goGoButton"));
    EXPECT_TRUE(Sees("Item_MultiDayTourny_2/_goPrize"));
    Shot("04-structure");
    Press("Item_MultiDayTourny_1");
    Wait(1);
    // The same popup now shows another day; the prize page there has the link that leads back.
    EXPECT_EQ(Popup()->Pane().TournamentID(), kFirstDay);
    Turn("prizes");
    EXPECT_FALSE(Sees("_btn_question"));
    Shot("05-first-day");
    Press("_goTargetTourny");
    Wait(1);
    EXPECT_EQ(Popup()->Pane().TournamentID(), kFinalDay);
    // The link opens the final day on its first page: neither the prize stream nor the first day's
    // detail stream is left.
    EXPECT_EQ(Subscribed(), Streams{"MTT_KRV_Detail_Change_INFO 9020"});
}

TEST_F(InfoPopupTest, AMovedStartIsLearntAlsoAfterALostReply) {
    Open(kOpen);
    Scenario("reply MTT_KRV_Detail_Info never");
    // This question stays unanswered. If the client went on waiting for the reply, it would miss
    // the start that is moved afterwards.
    Popup()->Page_Info()->REQ_DetailInfo();
    Wait(11);
    Scenario("tournament 9001 starts 1");
    Wait(10);
    EXPECT_EQ(Popup()->Pane().ListInfo()->start_time, Truth(kOpen).start());
    // The question on opening, the lost one, and a single one after the start was moved.
    EXPECT_EQ(TimesAsked<packets::P_MTT_KRV_Detail_Info_REQ>(), 3);
}

// As in the PC lobby, where a popup may lie over the section.
TEST_F(InfoPopupTest, TwoPanesTakeTurnsWithTheOneDetailStream) {
    engine::Object& box =
        Screen().Find("tile_holdem").GetAbove<engine::UiCanvas>()->GetObject().AddChild("box");
    box.SetPlace({.size = {396, 650}});
    // The lower pane stands in a box of its own below the canvas, outside the PopupManager, and so
    // isn't replaced when a popup is opened.
    const auto lower = engine::Layouts::Build<MTT_InfoSeperatePopup>(box);
    box.Add<TwoThirds>();
    lower->Set(std::make_shared<MTT_ListInfo>(sandbox::OpenRow(Truth(kBounty)), false));
    Wait(1);
    // The box is 396 wide and the pane is laid out at 594; two thirds of that fill the box
    // exactly.
    EXPECT_EQ(lower->GetObject().Size().x, 594);

    Open(kLate);
    Wait(3);
    // The popup on top takes over the detail stream, so the lower pane's subscription has to
    // pause.
    EXPECT_EQ(Subscribed(), Streams{"MTT_KRV_Detail_Change_INFO 9004"});
    // The lower pane must not pick up the other tournament's updates while it waits.
    EXPECT_EQ(lower->Page_Info()->MTT_DetailData().update_data.Current_Level, Truth(kBounty).Level());
    Popup()->ClosePopup();
    Wait(1);
    // With the popup gone, the lower pane subscribes again by itself.
    EXPECT_EQ(Subscribed(), Streams{"MTT_KRV_Detail_Change_INFO 9005"});
    for (const char* tab : {"entrants", "tables", "info"}) {
        Turn(tab);
        Shot(std::string("08-narrow-") + tab);
    }
}

}  // namespace
}  // namespace tournament
