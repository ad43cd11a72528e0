// The phone's popup of tournaments, against a sandbox that is late, fails or falls silent.
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "sandbox/server/user.h"
#include "sandbox/tournament/schedule/programme.h"
#include "tests/tournament/lists/lists_test.h"

namespace tournament {
namespace {

using namespace packets;

// The tests rely on where the sandbox's schedule puts these: 9001 and 9002 in the open coin list,
// 9006 in the coin results alone, 9015 in poker chips.
constexpr int32 kNightly = 9001, kTurbo = 9002, kOver = 9006, kHighRoller = 9013, kChipTurbo = 9015;

class ListPopupTest : public ListsTest {
protected:
    // The server says nothing by itself; the test sends its pieces.
    void OpenUnanswered() {
        // Only the request made by opening stays without an answer. Normal replies are restored
        // right after it, so a later request, such as a retry or a change of currency, gets the
        // sandbox's real list.
        Scenario("reply MTT_KRV_Lists_Start always never");
        Open();
        Scenario("reply MTT_KRV_Lists_Start normal");
    }
    // Sends one part of a list: last closes the list, and a code other than 0 marks the part as
    // failed. The short wait lets the client take it in, so parts arrive in the order of the calls
    // and can be checked straight away.
    void Piece(Ids ids, bool last, int code = 0) {
        P_MTT_KRV_Lists_Start_RES piece;
        piece.errCd = _e_lcs_err_t(code);
        piece.last = last;
        for (const int32 id : ids)
            piece.datas.push_back({.data = {.tournament_id = id, .bg_filename = ",info_1"}});
        Player().Send(piece);
        Wait(0.1);
    }
    // One digit for each option, in the order ticket only, free, low, normal, high: "10100" means
    // that ticket only and low are on.
    std::string BuyInsOn() {
        const Tournamnet_Filter& on = Filter().CurTournament_Filter();
        return fmt::format("{:d}{:d}{:d}{:d}{:d}", on.isTicketOnly, on.isFreeroll, on.isBuyinLow,
                           on.isBuyinNormal, on.isBuyinHigh);
    }
};

// One entry in each currency leaves exactly one row in the player's own list on either side of the
// toggle. The currency outlasts a change of page, so the results are seen first in poker chips,
// where 9006 must be missing, and then in coins.
TEST_F(ListPopupTest, EachPageListsItsOwnInEachCurrency) {
    Scenario("give poker_chip 50000\ntournament 9001 enter\ntournament 9015 enter");
    Open();
    EXPECT_TRUE(Lists(kNightly) && Lists(kTurbo) && !Lists(kOver) && !Lists(kChipTurbo));
    Do("press tab_my\nwait 1");
    EXPECT_EQ(Shown(), Ids{kNightly});
    Do("press _toggle_PokerChipType\nwait 1");
    EXPECT_EQ(Shown(), Ids{kChipTurbo});
    Do("press tab_result\nwait 1");
    EXPECT_FALSE(Shown().empty() || Lists(kOver));
    Do("press _toggle_CoinType\nwait 1");
    EXPECT_TRUE(Lists(kOver) && !Lists(kNightly));
    EXPECT_TRUE(
        std::ranges::is_sorted(Popup().CurrentPage().Shown(), std::greater(), &mtt_list_totalInfo::end_time));
}

// Page 1 is the player's own list. 9015 is its only row in poker chips, so cancelling it must
// bring up the text for an empty list.
TEST_F(ListPopupTest, ARowOfTheOwnListCancelsInItsCurrency) {
    Scenario("give poker_chip 50000\ntournament 9015 enter");
    Open(CurrencyType::POKERCHIP, 1);
    Do("press _btn_register\npress _btnUnregister\npress _btnDone\nexpect text @tlist_none_mine\nexpect "
       "balance");
    EXPECT_FALSE(TournamentManager::Instance()->IsRegistTournament(kChipTurbo));
}

TEST_F(ListPopupTest, PiecesOfTwoRequestsAreNeverJoined) {
    OpenUnanswered();
    Piece({1, 2}, false);
    // The part was not the last, so 1 and 2 are held back and the page still says that it is
    // loading.
    EXPECT_TRUE(Shown().empty() && Says("common_data_loading"));

    Scenario("reply MTT_KRV_Lists_Start always never");
    // Asking again in the middle of a list must not lose what has arrived: the 3 that follows
    // closes the list begun with 1 and 2. Replies are silenced around the call so that no real
    // list mixes with the parts sent by hand.
    Popup().CurrentPage().UpdateInfo();
    Wait(0.2);
    Scenario("reply MTT_KRV_Lists_Start normal");
    Piece({3}, true);
    EXPECT_EQ(Shown(), (Ids{1, 2, 3}));
    EXPECT_EQ(TournamentManager::Instance()->Get_MTT_BG_FileName(1), ",info_1") << "of the first piece, too";
    // A last part has closed the list before, so this one begins a new list: 2 and 4 replace 1, 2
    // and 3 instead of being added to them.
    Piece({2}, false);
    Piece({4}, true);
    EXPECT_EQ(Shown(), (Ids{2, 4}));
}

// The coin list has begun with 1 when the player turns to poker chips, whose list comes from the
// sandbox. The 2 that then ends the coin list must change nothing in view.
TEST_F(ListPopupTest, ALateListOfTheOtherCurrencyIsDropped) {
    OpenUnanswered();
    Piece({1}, false);
    Do("press _toggle_PokerChipType\nwait 0.5");
    const Ids chips = Shown();
    ASSERT_TRUE(Lists(kChipTurbo));
    Piece({2}, true);
    EXPECT_EQ(Shown(), chips);
}

// The failure throws away the 1 received before it and ends the loading. The 3 comes too late:
// though marked as last, it must not pass for a whole list. The retry then loads the real one.
TEST_F(ListPopupTest, ABrokenListSaysSoAndItsRestIsNoList) {
    OpenUnanswered();
    Piece({1}, false);
    Piece({}, false, -1);
    Piece({3}, true);
    EXPECT_TRUE(Shown().empty() && Says("ringlist_failed"));
    Do("wait 0.5\ntry btn_single\npress btn_retryList\nwait 0.5");
    EXPECT_TRUE(Lists(kNightly) && !Lists(1) && !Says("ringlist_failed"));
}

TEST_F(ListPopupTest, SilenceEndsTheLoading) {
    OpenUnanswered();
    // Must be longer than the client waits for an answer before it gives up.
    Wait(10);
    EXPECT_TRUE(Says("ringlist_failed"));
}

TEST_F(ListPopupTest, LoadsEachMinuteAndKeepsThePlayersChoices) {
    Scenario("tournament 9004 enter\ntournament 9001 enter");
    Wait(1);
    // The client asks for the player's own list outside the popup too, so the requests made up to
    // here are subtracted from what the popup is measured by.
    const int for_reminders = TimesAsked<P_MTT_KRV_MY_Lists_Start_REQ>();
    const auto asked = [&] { return TimesAsked<P_MTT_KRV_MY_Lists_Start_REQ>() - for_reminders; };
    Open(CurrencyType::COIN, 1);
    // The reload is due a minute after opening: about 56 seconds have passed at the first check
    // and 63 at the second, which puts it between them.
    Do("press _toggle_BuyinAble\nwait 55");
    EXPECT_EQ(asked(), 1);
    Wait(7);
    EXPECT_EQ(asked(), 2);
    EXPECT_EQ(Shown(), Ids{9004});
    // 70 seconds is more than a whole interval, so a timer that outlived the popup would raise the
    // count. The open list was not asked for at all, since its page was never shown.
    Do("press btn_Close\nwait 70");
    EXPECT_EQ(asked(), 2);
    EXPECT_EQ(TimesAsked<P_MTT_KRV_Lists_Start_REQ>(), 0);
}

// Opening asks once and the start, five seconds on, once more, which makes 2. The 30 seconds leave
// time for needless repeats to show, yet end before the reload that comes each minute.
TEST_F(ListPopupTest, AStartInViewLoadsTheListOnce) {
    Scenario("tournament 9001 starts 5");
    Open();
    Wait(30);
    EXPECT_EQ(Popup().CurrentPage().Shown().front().data->state, tour::_e_state::play);
    EXPECT_EQ(TimesAsked<P_MTT_KRV_Lists_Start_REQ>(), 2);
}

TEST_F(ListPopupTest, AHeldStartIsNotAskedAboutEveryFewSeconds) {
    OpenUnanswered();
    P_MTT_KRV_Lists_Start_RES held;
    held.last = true;
    // The start time is long past while the state still says wait. A client that asks again
    // whenever a start is due would do so endlessly here; the request made by opening must stay
    // the only one.
    held.datas.push_back({.data = {.state = tour::_e_state::wait, .tournament_id = 1}, .start_time = 1000});
    Player().Send(held);
    Wait(30);
    EXPECT_EQ(Shown(), Ids{1});
    EXPECT_EQ(TimesAsked<P_MTT_KRV_Lists_Start_REQ>(), 1);
}

TEST_F(ListPopupTest, AnIconShowsTheLegendWhileItIsHeld) {
    Open(CurrencyType::COIN, 2);
    const auto icon = client::FindInSight("_obj_TurboIcon")->Get<engine::Button>();
    // Press and release are raised apart, so that the moment between them can be looked at.
    icon->Pressed.Raise({});
    Frame();
    EXPECT_TRUE(Says("tlist_legend_turbo"));
    icon->Released.Raise({});
    EXPECT_FALSE(Says("tlist_legend_turbo"));
}

TEST_F(ListPopupTest, OptionsFollowFourRulesAndAreStored) {
    Open();
    Do("press btn_filterOptions\nwait 1");
    int told = 0;
    Filter().onFilter.Add(&Popup(), [&](const Tournamnet_Filter&, const TagIds&) { ++told; });
    // Traced from all five on: a press with everything on leaves that option alone (00100),
    // another option is added (10100), one that is on goes off (10000), and switching off the last
    // one brings all back (11111), from where free stands alone again (01000).
    const std::pair<const char*, const char*> steps[] = {{"_toggle_Buyin_Low", "00100"},
                                                         {"_toggle_TicketOnly", "10100"},
                                                         {"_toggle_Buyin_Low", "10000"},
                                                         {"_toggle_TicketOnly", "11111"},
                                                         {"_toggle_Freeroll", "01000"}};
    for (const auto& [toggle, on] : steps) {
        Press(toggle);
        EXPECT_EQ(BuyInsOn(), on);
        // The count is reset with each check, so every press must tell listeners once, even where
        // it changes several options together.
        EXPECT_EQ(std::exchange(told, 0), 1);
    }
    EXPECT_FALSE(Lists(kNightly));
    // Filtering works on the list already loaded: five presses and still the one request from
    // opening.
    EXPECT_EQ(TimesAsked<P_MTT_KRV_Lists_Start_REQ>(), 1);

    Do("press _toggle_BuyinAble\npress btn_Close\nwait 1");
    Open();
    EXPECT_EQ(BuyInsOn(), "01000");
    EXPECT_FALSE(Filter().CurTournament_Filter().isBuyinAble);

    // Stored text that cannot be parsed gives the default, all on. In readable text a missing key
    // counts as on and the value 2 as off. The text is written while the popup is closed, because
    // opening is what reads it.
    for (const auto& [stored, on] : {std::pair{"[1", "11111"}, {R"({"isFreeroll":2})", "10111"}}) {
        Do("press btn_Close\nwait 1");
        engine::StoredPreferences().SetText("MTT_FILTER", stored);
        Open();
        EXPECT_EQ(BuyInsOn(), on);
    }
}

TEST_F(ListPopupTest, LinksChooseTagsCurrencyAndSwitch) {
    using sandbox::kChipTurboTag, sandbox::kBountyTag, sandbox::kDailyTag;
    // A link may mix names and numbers: this one chooses two tags.
    ui::ShowTournamentListPopup(std::string("Bounty,1"), false, 0);
    Wait(1);
    EXPECT_EQ(Filter().CurTag_Filter(), (TagIds{kDailyTag, kBountyTag}));
    EXPECT_TRUE(Lists(kNightly) && !Lists(9008));

    // While it is open.
    const _s_tour_tagicon icon{.tag_id = fmt::format("x,{}", int(kChipTurboTag)), .room_type = 18};
    // The new link replaces the tags of the open popup and moves it from coins to poker chips. The
    // x matches no tag and is passed over.
    ui::ShowTournamentListPopup(std::make_shared<const _s_tour_tagicon>(icon), false, 2);
    Wait(1);
    EXPECT_EQ(Filter().CurTag_Filter(), TagIds{kChipTurboTag});
    EXPECT_TRUE(Lists(kChipTurbo) && !Lists(9003));

    ui::ShowTournamentListPopup(std::string("no such tag"), true, 0);
    Wait(1);
    EXPECT_TRUE(Lists(kNightly) && !Lists(kHighRoller));
    Press("item_tag_1");
    EXPECT_TRUE(Lists(kTurbo) && !Lists(kNightly));
    // What had hidden 9013 ends when the page is left, so coming back lists it again.
    Do("press tab_my\nwait 1\npress tab_open\nwait 1");
    EXPECT_TRUE(Lists(kHighRoller));
}

TEST_F(ListPopupTest, TagsAndPagesMayBeChosenWhileThePopupStillMoves) {
    Scenario("tournament 9001 enter");
    // No wait stands between the tile and the next press, so that the press meets a popup still in
    // motion. A wait there would empty the test of its point.
    Do("press tile_mtt\npress item_tag_1\nwait 1");
    EXPECT_TRUE(Lists(kTurbo) && !Lists(kNightly));
    Do("press btn_Close\nwait 1\npress tile_mtt\npress tab_my\nwait 1");
    EXPECT_EQ(Shown(), Ids{kNightly});
}

TEST_F(ListPopupTest, APageForATicketSharesTheServerWithAnother) {
    Open();
    const Ids all = Shown();
    // This page stands outside the popup's tabs and has a ticket of its own. Both pages ask with
    // no wait between them, and each must get its own result: the ticket's value narrows one and
    // leaves the other as it was.
    const auto page = engine::Layouts::Build<MTT_ListPage_Normal>(Popup().GetObject(), false);
    Popup().CurrentPage().UpdateInfo();
    page->UpdateInfo(P_Ticket_List_V2{._ticket_buyin_value = 5'000'000});
    Wait(1);
    EXPECT_EQ(IdsOf(page->Shown()), Ids{kNightly});
    EXPECT_EQ(Shown(), all);
}

}  // namespace
}  // namespace tournament
