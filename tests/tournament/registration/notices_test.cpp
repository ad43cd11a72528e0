/*
 * Sends the client single server notices and checks what it shows or asks for in return: calls to
 * a seat, banners, a host's decision, tickets, and the badge and prize of a row. Most tests push a
 * packet by name with its fields as JSON, then look at the widgets, at the tournament model or at
 * how many requests went out. Several leave GS_Info unanswered, so that the way to a table stays
 * half open and the place kept for it can be inspected. The last two build a single part and drive
 * it directly.
 */
#include "app/text/server_time.h"
#include "client/command_line/sight.h"
#include "commands/boxes.h"
#include "engine/lists/list_view.h"
#include "engine/ui/layout.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/network_manager.h"
#include "sandbox/tournament/answers/views.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/tournament/registration/registration_test.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/parts/mtt_state.h"
#include "tournament/parts/tournament_prize_item.h"
#include "tournament/play/seat_calls.h"
#include "ui/popup/popup_controller.h"

namespace tournament {
namespace {

using namespace packets;

class NoticesTest : public RegistrationTest {
protected:
    // Builds the part under the popup controller's object, so that Sees and Says find its widgets
    // on the screen.
    template <class Part>
    static Part& Build() {
        return *engine::Layouts::Build<Part>(ui::PopupManager::Instance()->GetPopupController()->GetObject());
    }
    // The half second lets the packet arrive and be handled, so callers may check its effect
    // straight away. Tests that count seconds have to add it.
    void Push(const std::string& what) {
        Scenario("push " + what);
        Wait(0.5);
    }
};

TEST_F(NoticesTest, OnlyTheRegisteredAreCalledToASeatAndAPhoneMayAskFirst) {
    Scenario("reply GS_Info always never");
    // The doubled braces are fmt's way of writing the single ones of the JSON. The bool is printed
    // as true or false, which JSON takes as it stands.
    const auto call = [&](int type, int number, bool at_once) {
        Push(fmt::format(R"(MTT_Tour_Enter_CMD {{"tour_type":{},"tour_no":{},"gs_no":2,"is_baro_enter":{}}})",
                         type, number, at_once));
    };
    // Three calls that must not ask for the way to a table: one before the player is registered,
    // one with the same number but another tour_type, and one that fits but isn't to be entered at
    // once. The last shows the button instead.
    call(2, 5, true);
    Model().AddRegistList(5, 0, false, 1, 0);
    call(1, 5, true);
    call(2, 5, false);
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 0);
    EXPECT_TRUE(Sees("_btnTakeSeat") && !IsOpen(ui::PopupType::TournamentEnter)) << "the home page calls";

    call(2, 5, true);
    // Type 3 needs no earlier registration: the call itself makes SpinAndGoManager know tournament
    // 6. Place 1 is kept for tournament 5, so this one gets place 2.
    call(3, 6, true);
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 2);
    EXPECT_TRUE(SpinAndGoManager::Instance()->IsRegist(6));
    EXPECT_EQ(session::NetworkManager::Instance()->tables.GetTableDataInfo(2)->_tournamentNumber, 6)
        << "the first call has kept its place";
    call(2, 5, true);
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 2) << "its table is being opened already";

    // The first one never came, and another table is being opened in its place.
    const auto tables = table::TableInfoManager::Instance();
    // Place 1 now belongs to tournament 9. After 11 seconds the first attempt for tournament 5 no
    // longer blocks a new one, which asks again and reserves the next free place, 3, beside 1 and
    // 2.
    NoteTable(1, {.tournament = 9});
    Wait(11);
    SeatCalls::Instance()->Take(session::Wish::Tournament(5));
    Wait(0.5);
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 3);
    EXPECT_EQ(tables->GetReserveTableIndexList(), (std::vector<int32>{1, 2, 3}));

    // A table of the same tournament, open at place 4, that isn't the one where the player's seat
    // is. It must not be mistaken for the seat.
    const auto watched = std::make_shared<table::TableInfo>();
    watched->mIndex = 4;
    watched->mSiNumber = _e_si_no::HO_TOURNEY;
    watched->mTourIndex = 5;
    tables->ClearReserveTableIndex();
    tables->AddTableInfo(watched);
    EXPECT_FALSE(BringTableForward(5)) << "the seat is at another table";
    const TournamentTable seat{.game_server = 2, .tournament = 5};
    EXPECT_FALSE(GoToTable(seat));
    EXPECT_FALSE(GoToSeat(seat)) << "the way there is being asked for";
    // The request sent by Take is still unanswered. Once it has been given up, GoToSeat asks anew,
    // and the count of 4 shows that the refused attempts above sent nothing.
    Wait(21);  // in vain
    EXPECT_TRUE(GoToSeat(seat));
    Wait(0.5);
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 4);
}

TEST_F(NoticesTest, ACallThatWasPutOffDoesntSilenceTheNext) {
    Scenario("reply GS_Info always never");
    Push(R"(MTT_Lobby_Banner_RES {"tour_no":5})");  // the list, over the home page and its strip
    for (const int number : {5, 6}) {
        Model().AddRegistList(number, 0, false, 1, 0);
        Push(fmt::format(R"(MTT_Tour_Enter_CMD {{"tour_type":2,"tour_no":{},"gs_no":2}})", number));
        ASSERT_TRUE(IsOpen(ui::PopupType::TournamentEnter)) << number;
        // The first call is put off and the second is taken. Tournament 6 then stands at place 1,
        // so the call put off has kept no place.
        Tap(number == 5 ? "_btnLater" : "_btnTakeSeat");
        Wait(1);
    }
    EXPECT_EQ(session::NetworkManager::Instance()->tables.GetTableDataInfo(1)->_tournamentNumber, 6);
}

TEST_F(NoticesTest, ABoxHidesACallForAMomentOnly) {
    Push(R"(MTT_Lobby_Banner_RES {"tour_no":5})");
    std::string answers;
    const auto ask = [&](const char* name) {
        // The answer comes after ask has returned, so name is captured by value, while answers
        // belongs to the test and outlives the boxes. A refusal would add "-" instead of the name.
        commands::Ask(name, [&answers, name](bool yes) { answers += yes ? name : "-"; });
        Wait(1);
    };
    // Being visible isn't enough: a button under a box can be seen but not pressed.
    const auto calls = [&] {
        return Sees("_btnTakeSeat") && client::CanBePressed(*client::FindInSight("_btnTakeSeat"));
    };
    ask("a");
    Model().AddRegistList(5, 0, false, 1, 0);
    Push(R"(MTT_Tour_Enter_CMD {"tour_type":2,"tour_no":5,"gs_no":2})");
    EXPECT_FALSE(calls()) << "he reads the box first";
    EXPECT_TRUE(Until(calls, 4));

    ask("b");
    EXPECT_FALSE(calls()) << "it has opened over the question";
    ASSERT_TRUE(Until(calls, 5));
    // Neither a drag on the button nor Escape may count as an answer to the call, which has just
    // moved over the box he was using.
    Screen().Drag("_btnTakeSeat", {});  // he means the box yet
    Screen().PressKey(engine::Key::Escape);
    Wait(1);
    ASSERT_TRUE(calls());
    Tap("_btnLater");
    Tap("btn_DualType_Right");
    Tap("btn_DualType_Right");
    // Box b was opened last, lies on top and is answered first, then a. Both got a yes, and none
    // of the gestures meant for the call reached them.
    EXPECT_EQ(answers, "ba");

    // The same tournament at another table_no is a new call, although the last one was put off.
    Push(R"(MTT_Tour_Enter_CMD {"tour_type":2,"tour_no":5,"table_no":2,"gs_no":2})");
    EXPECT_TRUE(calls());
    Push(fmt::format(R"(Error_INFO {{"_errCd":{}}})", int(_e_lcs_err_t::login_multi_login)));
    // Eight seconds are longer than the call needed to come over the ordinary boxes above. Over
    // this error it must stay away.
    Wait(8);
    EXPECT_FALSE(calls());
    Press("btn_single");
}

TEST_F(NoticesTest, ABannerOpensItsTournamentInItsCurrencyOrElseTheList) {
    P_MTT_Lobby_Banner_REQ request;
    request.tour_no = kChipTurbo;
    session::Send(request);
    Wait(2);
    Tap("btn_regist");
    Tap("_goOKButton");
    // The request for poker chips is the one counted, so the tournament was entered in its own
    // currency.
    EXPECT_EQ(Asked<P_MTT_Registration_Poker_Chip_REQ>(), 1);

    // This banner brings nothing but a number, so there is no tournament to open, and the list
    // opens instead.
    Push(R"(MTT_Lobby_Banner_RES {"tour_no":5})");
    EXPECT_TRUE(IsOpen(ui::PopupType::MTT_ListPopup));
}

TEST_F(NoticesTest, AHostDecidesOnARegistrationThatWaits) {
    // With errCd 1 the entry is noted but waits for approval, and it must not pass for a re-entry
    // meanwhile. Then type 2 leaves the registration in place with author 0, and type 1 removes
    // it.
    Push(R"(MTT_Registration_RES {"errCd":1,"tour_type":2,"tour_no":5,"entry_no":1})");
    Do("expect text Waiting for approval");
    EXPECT_FALSE(Model().IsReEntryTournament(5));
    Push(R"(Tour_Apply_INFO {"type":2,"tour_no":5})");
    EXPECT_EQ(Model().GetRegistInfo(5)->author, 0);
    Push(R"(Tour_Apply_INFO {"type":1,"tour_no":5})");
    EXPECT_FALSE(Model().IsRegistTournament(5));
}

TEST_F(NoticesTest, AReEntryTakesThePlaceOfTheTableThatThrewThePlayerOut) {
    Scenario("reply GS_Info always never");
    // relay_gc_key names the place that the new table takes over, here 3, and quick_enter_gs_no
    // the game server, here 7.
    Push(
        R"(MTT_Registration_RES {"tour_type":2,"tour_no":5,"entry_no":2,"quick_enter_gs_no":7,"relay_gc_key":3})");
    EXPECT_EQ(Asked<P_GS_Info_REQ>(), 1);
    const session::TableDataInfo* next = session::NetworkManager::Instance()->tables.GetTableDataInfo(3);
    ASSERT_TRUE(next);
    EXPECT_EQ(std::pair(next->_gsNo, next->_tournamentNumber), std::pair(7, 5));
}

TEST_F(NoticesTest, TheTicketBoxLeadsToARegistrationAndEndsItsView) {
    ui::ShowTournamentTicketBoxPopup();
    Wait(1);
    // The row is looked up at each use and never kept, because the list may be rebuilt after the
    // link is cut or a ticket is spent.
    const auto row = [&] { return Screen().Find("_scroll").Get<engine::ListView>()->RowAt(0); };
    const auto count = [&] { return row()->Find("_textCount")->Get<engine::Text>()->Get(); };
    EXPECT_EQ(count(), "x 2");
    row()->Find("_btnTicketEnter")->Get<engine::Button>()->Click();
    Wait(1);
    CutLink();
    Wait(10);
    // Asked once when the view opened and once more after the new login.
    EXPECT_EQ(Asked<P_Ticket_Tourneys_REQ>(), 2) << "the server has forgotten the view";
    Shot("tournaments-of-a-ticket");
    Tap("_btnRegistering");
    Tap("_goOKButton");
    Tap("_btnDone");
    Tap("_btnCloseDetail");
    // The registration has spent one of the two tickets.
    EXPECT_EQ(count(), "x 1");
    // Closing the details has to end the view on the server as well, including the one asked for
    // again after the cut.
    EXPECT_THAT(sandbox::Views::StillOpen(Sandbox()), testing::IsEmpty());

    Tap("_goLiveEvent");
    Tap("_goLiveEventButton");
    EXPECT_NE(Says("_textTicketSerial"), "");
    Tap("_btnCloseSerial");

    // Whole seconds are written, so the ticket ends two to three seconds from now. It is still
    // valid after the half second in Push, and 3.5 seconds after the start it has expired.
    const auto soon =
        engine::DateText(app::GetCurrentUTCTime() + std::chrono::seconds(3), "yyyy-MM-dd HH:mm:ss");
    Push(R"(TicketBox_RES_V2 {"ticket_list":[{"_ticket_buyin":2,"_end_date":")" + soon + R"("}]})");
    EXPECT_NE(Says("_textExpireTime"), "Expired");
    Wait(3);
    EXPECT_EQ(Says("_textExpireTime"), "Expired");
    Tap("_goSelectSatellite");
    EXPECT_TRUE(Sees("_goNoTicketText"));
}

TEST_F(NoticesTest, ABadgeMovesOnByItselfAndTellsOfTheStartOnce) {
    MTT_ListInfo entry;
    entry.data->state = tour::_e_state::view;
    entry.data->reg_players = 3;
    // Registration opens 2 seconds from now, play starts at 5, and late registration lasts 600
    // seconds more. The checks fall at 0, at 2.5, where less than ten seconds remain on the
    // countdown, and at 9.5, well into late registration.
    entry.time_start_reg = int32(engine::UnixSeconds(app::GetCurrentUTCTime())) + 2;
    entry.start_time = entry.time_start_reg + 3;
    entry.lr_type = tour::_e_lr_state::time;
    entry.lr_time = 600;
    MTT_State& badge = Build<MTT_State>();
    int starts = 0;
    badge.SetInfo(entry, [&](auto) { ++starts; });
    EXPECT_EQ(badge.CurTournyState(), State::Announced);
    Wait(2.5);
    EXPECT_TRUE(Sees("_panel_regist") && !Sees("_panel_expected"));
    EXPECT_THAT(Says("_text_timeInfo_Bottom"), testing::StartsWith("00 : 00 : 0"));
    Wait(7);
    EXPECT_EQ(badge.CurTournyState(), State::Late_Reg);
    // More than four seconds have passed since the start, yet the callback has run once and not at
    // every update.
    EXPECT_EQ(starts, 1);

    // The same badge is given another tournament, as happens when a list reuses a row. The panel
    // of late registration must not survive that.
    entry.data->state = tour::_e_state::crash;
    entry.start_time += 600;
    badge.SetInfo(entry);
    EXPECT_FALSE(Sees("_panel_lateReg")) << "a used row keeps nothing of its last tournament";
}

TEST_F(NoticesTest, APrizeIsShownByItsKind) {
    TournamentPrizeItem& cell = Build<TournamentPrizeItem>();
    using enum _e_currency;
    // Gold and reword_point are held in hundredths: 250'00 shows as 250, and 12345 as 123 with the
    // rest dropped. Poker chips are whole, so 250 stays 250. The last argument of SetPrizeItem
    // asks for the bounty, which is added to gold and chips and left off the other kinds.
    const std::tuple<_e_currency, int64, const char*> cases[] = {
        {gold, 250'00, "250 + Bounty"},    {ticket, 3, "T X 3"},
        {reword_point, 12345, "123"},      {merchandise, 1, "T"},
        {poker_chip, 250, "250 + Bounty"}, {none, 0, "Out"}};
    for (const auto& [kind, amount, text] : cases) {
        cell.SetPrizeItem(kind, amount, "T", false, false, true);
        Frame();
        // The three texts are joined so that one left over from the case before, on the same cell,
        // spoils the result.
        EXPECT_EQ(Says("_textPrize") + Says("_textTicket") + Says("_textPrizeMerchandise"), text);
    }
}

}  // namespace
}  // namespace tournament
