/*
 * Checks the PC tournament list in three layers: the sort order by itself, the state badge by
 * itself, and then the whole page played against the sandbox server. The page tests name
 * tournaments by their fixed sandbox numbers and follow them through the list, the info section
 * and the views that the server still streams. Asked counts the requests sent, which tells a list
 * that was loaded again from one that was only kept.
 */
#include <gmock/gmock.h>

#include "app/account/account_manager.h"
#include "app/bookmarks.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "pc/lobby/tournaments/mtt_sub_popup.h"
#include "tests/pc/tournaments/screens_test.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/parts/pc_mtt_state.h"

namespace pc {
namespace {

using tournament::SortKey;
using tournament::State;
using Ids = std::vector<int32_t>;
using ListRequest = packets::P_MTT_KRV_Lists_Start_REQ;

Ids IdsOf(const tournament::ListEntries& entries) {
    Ids ids;
    for (const auto& entry : entries) ids.push_back(entry.data->tournament_id);
    return ids;
}

TEST(PcTournamentOrder, PinnedOnesStayOnTopAndEqualOnesKeepTheirOrder) {
    tournament::ListEntries entries;
    // The id is the number of entries before insertion plus one, so ids 1 to 5 tell the order of
    // arrival.
    const auto add = [&](bool pinned, int32_t start, int64_t buyin, int64_t prize, State state) {
        packets::_s_mtt_list_info record;
        record.data.tournament_id = int32_t(entries.size()) + 1;
        record.start_time = start, record.data.buyin = buyin, record.data.total_prize = prize;
        entries.emplace_back(record).top_option = pinned;
        entries.back().state_order = int(StateOrderOf(state));
    };
    add(false, 30, 5, 10, State::Register);
    add(true, 90, 1, 99, State::Late_Reg);
    add(false, 10, 5, 30, State::Observe);
    add(true, 80, 9, 1, State::Announced);
    add(false, 20, 7, 20, State::Wait);
    // Pinned 4 and 2 lead in each case, earliest start first (80 before 90), even when times are
    // sorted descending. The others follow the key: buy-ins descending, 7, 5 and 5, give 5, 1, 3,
    // where the tie of 1 and 3 keeps the order of arrival rather than that of start time.
    const std::pair<ListOrder, Ids> cases[] = {{{}, {4, 2, 3, 5, 1}},
                                               {{SortKey::Time, true}, {4, 2, 1, 5, 3}},
                                               {{SortKey::BuyIn, true}, {4, 2, 5, 1, 3}},
                                               {{SortKey::Prize, false}, {4, 2, 1, 5, 3}},
                                               {{SortKey::State, false}, {4, 2, 5, 1, 3}},
                                               {{SortKey::State, true}, {4, 2, 3, 1, 5}}};
    for (const auto& [order, expected] : cases) {
        // Each case sorts a fresh copy, or ties would keep the order left by the case before.
        tournament::ListEntries sorted = entries;
        SortTournaments(sorted, order);
        EXPECT_EQ(IdsOf(sorted), expected) << int(order.key) << order.descending;
    }
}

TEST(PcTournamentBadge, ShowsTheStateThatItsHostHasWorkedOut) {
    engine::TestWorld stage;
    const auto badge = engine::Layouts::Build<tournament::PC_MTT_State>(stage.world.Detached());
    const auto text = [&](const char* name) {
        return badge->GetObject().Find(name)->Get<engine::Text>()->Get();
    };
    struct Case {
        State state;
        const char* panel;  // the only one; null: neither the group is shown
        // The caption and the time go through Terms::Text, so they hold either a term or plain
        // text such as "1:00", which has to come back unchanged. The note is compared as it
        // stands.
        const char *caption, *time, *note;
    };
    constexpr Case kCases[] = {
        {State::Announced, "_panel_expected", "infopopup_prearranged", "1:00", "later"},
        {State::RegistAlert, "_panel_regist_alert", "mtt_info_time1", "1:00", "later"},
        {State::Late_Reg, "_panel_lateReg", "common_progresstime", "1:00", "later"},
        {State::Enter, "_panel_running", "common_progresstime", "1:00", ""},
        {State::Finish, nullptr, "Ended 1:00", "common_tournament_finished", ""},
        {State::Abnormal, "_panel_abnormal", "Ended 1:00", "common_tournament_finished", ""},
        {State::Pause, nullptr, "1:00", "mtt_list_enter", ""},
    };
    // One badge goes through the states in turn, so what the former state showed must be cleared:
    // Enter has no note, though Late_Reg just before it shows "later".
    for (const Case& row : kCases) {
        SCOPED_TRACE(int(row.state));
        badge->SetMTTState(row.state, false);
        badge->Update_MainTime("1:00");
        badge->Update_SubTime("later");
        const auto& group = *badge->GetObject().Find("_layoutGroup_State");
        EXPECT_EQ(group.Active(), row.panel != nullptr);
        for (const auto& panel : group.Children())
            EXPECT_EQ(panel->Active(), row.panel && panel->Name() == row.panel) << panel->Name();
        EXPECT_THAT(text("_text_main"), testing::StartsWith(engine::Terms::Text(row.caption)));
        EXPECT_EQ(text("_text_mainTime"), engine::Terms::Text(row.time));
        EXPECT_EQ(text("_text_subTimeinfo"), row.note);
    }
}

// The helpers need the tournament page to be open, or the cast in Shown throws. RowOf() also needs
// the tournament to be listed. Lists() wants exactly one entry, so a duplicate fails too. Follow()
// opens the page itself and can start from the lobby.
class PcTournaments : public PcScreensTest {
protected:
    MTT_ListSection& List() { return Shown<TableListPage_Tournament>().GetListSection(); }
    MTT_InfoSection& Info() { return Shown<TableListPage_Tournament>().GetInfoSection(); }
    Ids Listed() { return IdsOf(List().Entries()); }
    bool Lists(int32_t id) { return std::ranges::count(Listed(), id) == 1; }
    std::string RowOf(int32_t id) { return List().GetListItemByTournamentID(id)->Name(); }
    void Follow(int32_t id, CurrencyType currency = CurrencyType::COIN) {
        PCLobbyMain::Current()->OnTournamentPageByTournamentID(id, currency, true);
        Wait(1);
    }
    int64_t Gold() { return app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold); }
};

TEST_F(PcTournaments, ARefreshKeepsTournamentSortAndPage) {
    Follow(9002);
    Click("toggle_buyin");
    Click("tab_prizes");
    const int before = Asked<ListRequest>();
    Scenario("tournament 9009 cancelled\ntournament 9012 cancelled");
    Wait(60);

    EXPECT_EQ(Asked<ListRequest>(), before + 1 + 1)
        << "the minute's, and one for the Hyper Dash that started";
    EXPECT_FALSE(Lists(9009));
    EXPECT_EQ(Info().TournamentID(), 9002);
    EXPECT_EQ(sandbox::Views::StillOpen(Sandbox()),
              (std::vector<std::string>{"MTT_Prize_Change_INFO 9002", "MTT_KRV_Detail_Change_INFO 9002"}));
    // Pinned entries ignore the sort, so they are taken out of a copy before the rest is checked
    // for falling buy-ins.
    tournament::ListEntries rest = List().Entries();
    std::erase_if(rest, [](const auto& entry) { return entry.top_option; });
    EXPECT_TRUE(std::ranges::is_sorted(rest, std::greater(), &tournament::mtt_list_totalInfo::buyin));

    Click("_btnLobby");
    const int hidden = Asked<ListRequest>();
    // Longer than the minute between two refreshes, so a hidden page that kept refreshing would be
    // caught.
    Wait(70);
    EXPECT_EQ(Asked<ListRequest>(), hidden);
}

TEST_F(PcTournaments, EachCurrencyKeepsItsSelectionAndNeverShowsTheOthersList) {
    Follow(9002);
    Click("_toggle_PokerChipType");
    Click(RowOf(9015));
    Scenario("reply MTT_KRV_Lists_Start late 0.3");
    // Press, unlike Click, doesn't wait 0.7 seconds, so the coin reply, 0.3 late, is still on its
    // way when the toggle goes back to chips.
    Press("_toggle_CoinType");
    EXPECT_FALSE(Sees("btn_regist"));
    List().GetSelector().GetObject().Find("_toggle_PokerChipType")->Get<engine::Toggle>()->Set(true);
    Wait(2);
    EXPECT_FALSE(Lists(9002));
    EXPECT_EQ(Info().TournamentID(), 9015);
    Click("_toggle_CoinType");
    EXPECT_EQ(Info().TournamentID(), 9002);
}

TEST_F(PcTournaments, ALostListSaysSoAndLoadsAgain) {
    Scenario("reply MTT_KRV_Lists_Start always never");
    Click("_btnTableList_tourny");
    EXPECT_TRUE(SeesTerm("common_data_loading"));
    Wait(11);
    Scenario("reply MTT_KRV_Lists_Start normal");
    Click("btn_retryList");
    EXPECT_EQ(Info().TournamentID(), 9001) << "the earliest of the pinned ones";
    EXPECT_FALSE(Sees("text_NoList"));
}

TEST_F(PcTournaments, ALinkReachesItsRowThroughAnyFilter) {
    Click("_btnTableList_tourny");
    EXPECT_EQ(Asked<ListRequest>(), 1);
    Click("btn_AdditionalSetting");
    // This filter lets 9012 through and holds back 9013, so the link below has to reach a row that
    // isn't listed at that moment.
    Click("_toggle_Freeroll");
    ASSERT_TRUE(Lists(9012));
    ASSERT_FALSE(Lists(9013));

    Follow(9013);
    EXPECT_EQ(Info().TournamentID(), 9013);
    EXPECT_TRUE(Sees(RowOf(9013)));
    Click("_toggle_Speed_Hyper");
    EXPECT_EQ(Listed(), Ids());
    EXPECT_TRUE(SeesTerm("storagebox_nonetournament"));
    EXPECT_FALSE(Sees("btn_regist"));
    EXPECT_EQ(sandbox::Views::StillOpen(Sandbox()), std::vector<std::string>());

    // The second press takes the filter off again, so that there is a first row to fall back on
    // when 1234 isn't found.
    Click("_toggle_Speed_Hyper");
    Follow(1234);
    EXPECT_TRUE(SeesTerm("krv_mtt_list_pc_delete"));
    EXPECT_TRUE(app::Bookmarks::Instance()->_isRefreshBookmark);
    EXPECT_EQ(Info().TournamentID(), Listed().front());
}

TEST_F(PcTournaments, ARowRegistersItsOwnTournamentAndCancelsIt) {
    Follow(9002);
    const int64_t gold = Gold();
    const int32_t other = 9009;
    // Selects another tournament first, so that the row's button can't pass by registering
    // whatever the section shows.
    Follow(other);
    Click(RowOf(9002) + "/btn_state");
    Click("_goOKButton");
    Click("_btnDone");
    EXPECT_EQ(gold - Gold(), Real(9002).terms.Price());
    // State::Unregister names what the player can do next: he is registered now. The same row
    // button therefore cancels below, and the price comes back in full.
    EXPECT_EQ(Info().CurTournyState(), State::Unregister);
    EXPECT_TRUE(Sees(RowOf(9002) + "/_panel_registComplete"));
    EXPECT_FALSE(tournament::TournamentManager::Instance()->IsRegistTournament(other));

    Click(RowOf(9002) + "/btn_state");
    Click("_btnUnregister");
    Wait(1);
    EXPECT_EQ(Gold(), gold);
    EXPECT_TRUE(Sees(RowOf(9002) + "/_panel_regist"));
}

TEST_F(PcTournaments, BothStarsAgreeAndTheBookmarkLeadsBack) {
    Follow(9015, CurrencyType::POKERCHIP);
    Click("_mtt_infoSection/_btn_bookmark");
    EXPECT_TRUE(Sees(RowOf(9015) + "/_img_bookmarkOn"));
    // The section's star has set the bookmark; the row's star must take it back and set it again,
    // as both act on one stored entry.
    Click(RowOf(9015) + "/btn_star");
    EXPECT_FALSE(Sees("_mtt_infoSection/_img_bookmarkOn"));
    Click(RowOf(9015) + "/btn_star");
    EXPECT_TRUE(app::Bookmarks::Instance()->isBookMaked(app::BOOKMARK_KIND::MTTCHIP, "9015"));

    // Leaves both the row and the currency, so the bookmark has to bring back the two of them.
    Click(RowOf(9003));
    Click("_toggle_CoinType");
    Click("_btnLobby");
    Click("Item_bookmark");
    EXPECT_EQ(Info().TournamentID(), 9015);
}

TEST_F(PcTournaments, TheCarouselsCardLeadsToItsTournament) {
    Wait(6);
    engine::Object& card = *client::FindInSight("ItemPCbottomTourny");
    const std::string title = card.Find("_TextTitle")->Get<engine::Text>()->Get();
    card.Get<engine::Button>()->Click();
    Wait(1);
    EXPECT_NE(Info().TournamentID(), 9001) << "the carousel has gone on from the list's own first choice";
    EXPECT_EQ(Real(Info().TournamentID()).terms.name, title);
    EXPECT_TRUE(Sees(RowOf(Info().TournamentID())));
}

TEST_F(PcTournaments, AnIconShowsTheLegendWhileItIsHeld) {
    Follow(9002);
    const auto icon = client::FindInSight(RowOf(9002) + "/_obj_TurboIcon")->Get<engine::Button>();
    // Raising Pressed and Released apart holds the button down, which a click can't do. The legend
    // gets one frame to appear but must go at once.
    icon->Pressed.Raise({});
    Frame();
    EXPECT_TRUE(SeesTerm("tlist_legend_turbo"));
    Shot("legend");
    icon->Released.Raise({});
    EXPECT_FALSE(SeesTerm("tlist_legend_turbo"));
}

TEST_F(PcTournaments, ADoubleClickAsksToRegister) {
    // Starts from another tournament, so that 9002 isn't selected yet. One press on its row must
    // not open the dialog; a second one 0.1 seconds later must.
    Follow(9009);
    Wait(1);
    Press(RowOf(9002));
    Wait(0.1);
    EXPECT_FALSE(Sees("_goOKButton"));
    Click(RowOf(9002));
    Do("expect text Hourly Turbo?");
    Click("_btnOfferCancel");
}

TEST_F(PcTournaments, TheSubPopupListsWhatATicketPaysForBesideAnotherList) {
    Click("_btnTableList_tourny");
    const Ids whole = Listed();
    const auto& tickets = tournament::TournamentManager::Instance()->TicketList();
    const auto ticket =
        std::ranges::find(tickets, Real(9001).terms.Price(), &packets::P_Ticket_List_V2::_ticket_buyin_value);
    ASSERT_NE(ticket, tickets.end());
    const auto popup = engine::Layouts::Build<MTT_SubPopup>(*List().GetObject().Parent(), false);
    popup->UpdateInfo(*ticket);
    // The page's list refreshes while the popup is open, so that a filter shared by the two would
    // show: the popup must list 9001 alone, the page its whole list.
    List().Refresh();
    Wait(1);
    const MTT_ListSection& inner = popup->GetListPage().GetListSection();
    EXPECT_EQ(IdsOf(inner.Entries()), Ids{9001});
    EXPECT_FALSE(inner.GetSelector().IsActive());
    EXPECT_EQ(Listed(), whole);
    Click("btn_Close");
    EXPECT_FALSE(popup->IsActive());

    popup->UpdateInfo("Satellite", CurrencyType::COIN, false, "Ways in");
    Wait(1);
    // An empty list would pass the loop without a single check.
    ASSERT_FALSE(inner.Entries().empty());
    for (const auto& entry : inner.Entries())
        EXPECT_NE(entry.data->name.find("Satellite"), std::string::npos);
    EXPECT_TRUE(inner.GetSelector().IsActive());
}

TEST_F(PcTournaments, TheRankBoxStepsThroughTournamentsAndRanks) {
    // The scripted ranks are fetched when the lobby comes back, so they need a trip to another
    // page and home.
    const auto come_home = [&](const std::string& ranks) {
        Scenario("reply GENERAL_My_Rank_List " + ranks);
        Click("_btnTableList_tourny");
        Click("_btnLobby");
    };
    Scenario("tournament 9001 enter\ntournament 9002 enter");
    come_home(R"({"my_rank_list":[{"schedule_id":7,"title":"Low","rank":3,"score":1234,"game_type":1},)"
              R"({"schedule_id":8,"title":"High","rank":12,"score":5,"game_type":2}]})");
    Do("expect in PCLobbyRankBox Hourly Turbo\nexpect in PCLobbyRankBox 00 : 39");
    // Two tournaments and two ranks make four stops: from Hourly Turbo to Nightly Special, rank
    // 12, the score of 1,234 and round to Hourly Turbo. The lobbyRankId stays at 7, the
    // schedule_id of the last rank shown.
    for (const std::string next : {"Nightly Special", "No. 12", "(1,234 Pts)", "Hourly Turbo"})
        Do("press _btn_nextRank\nexpect in PCLobbyRankBox " + next);
    EXPECT_EQ(app::AccountManager::Instance()->lobbyRankId, 7);

    come_home("code -1");
    EXPECT_TRUE(SeesTerm("common_optout"));
    EXPECT_EQ(app::AccountManager::Instance()->userRank, "0");
}

}  // namespace
}  // namespace pc
