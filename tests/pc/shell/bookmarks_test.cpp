/*
 * Tests the bookmark list of the PC lobby against the sandbox server. Most tests put entries
 * straight into the shared store, let Load rebuild the list and compare the rows that Keys reads
 * back; others work the star button or the state text. Scenario shapes the server's replies and
 * has to be set before the load that it is meant for. The cases cover restarts, late, lost and
 * faulty replies, the limit of ten and a change of account.
 */
#include "app/bookmarks.h"
#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "lobby/model/services.h"
#include "net/session/network_manager.h"
#include "pc/lobby/bookmarks/bookmark_button.h"
#include "pc/lobby/bookmarks/item_bookmark.h"
#include "pc/lobby/bookmarks/pc_lobby_bookmark.h"
#include "platform_sdk/auth/login_key_store.h"
#include "sandbox/server/user.h"
#include "tests/pc/shell/shell_test.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"

namespace pc {
namespace {

using enum app::BOOKMARK_KIND;
using Texts = std::vector<std::string>;

class BookmarksTest : public ShellTest {
protected:
    static app::Bookmarks& Store() { return *app::Bookmarks::Instance(); }
    // Takes the last option of the group whose service has this bookmark kind, so the tests use
    // numbers that the server really offers. The result is empty if there is no such group.
    static std::string OptionOf(app::BOOKMARK_KIND kind) {
        for (const auto& group : app::DataManager::Instance()->RecommendOptions)
            if (lobby::ServiceOf(group.si_no).bookmark == kind)
                return std::to_string(group.sectionDataList.back().game_option_No);
        return {};
    }
    void Load() {
        Main().Update_BookmarkInfo();
        // Enough for a prompt reply. Tests that delay or drop the reply have to wait longer
        // themselves.
        Wait(0.5);
    }
    static Texts Keys() {
        Texts keys;
        for (const BookmarkInfo& row : Below<PCLobbyBookmark>().Rows()) keys.push_back(row._key);
        return keys;
    }
};

TEST_F(BookmarksTest, AStarAddsOneThatOutlivesARestartLeadsToItsListAndCanBeRemoved) {
    Press("_btnTableList_plo");
    Press("_btn_bookmark");
    Press("_btnLobby");
    Wait(0.5);
    const Texts marked = Keys();
    ASSERT_EQ(marked.size(), 1u);

    Restart();
    Enter();
    EXPECT_EQ(Keys(), marked);
    // Asked for before the press, as the bag is filled by the click and read afterwards.
    const studio::QNVariant& bag = NextBagOfTableList();
    Press("_loopListView/_textGameType");
    EXPECT_EQ(bag.GetString("plo_optionNo"), marked[0]);

    Press("_btnLobby");
    Press("_btnRemove");
    EXPECT_EQ(Store().GetBookMarkCount(), 0);
    EXPECT_EQ(TextOf("_textBookmarkCount"), "Bookmarks (0/10)");
    EXPECT_TRUE(Sees("_textNoListBookmark"));
}

TEST_F(BookmarksTest, AReplyInPiecesKeepsAllThatTheServiceOffersNewestFirst) {
    // The last argument decides the order, with the highest first. Tournament 77 and the entry
    // "nonsense" carry the highest, 900, so they would lead the list if they weren't dropped.
    Store().RegistBookMarkData(MTT, "9001", "500");
    Store().RegistBookMarkData(MTT, "9002", "300");
    Store().RegistBookMarkData(MTT, "9003", "400");  // played for poker chips
    Store().RegistBookMarkData(MTT, "77", "900");
    Store().RegistBookMarkData(NLH, "nonsense", "900");
    // Stale as hold'em, but a good Omaha bookmark with the very same entry.
    const std::string omaha = OptionOf(PLO);
    Store().RegistBookMarkData(NLH, omaha, "600");
    Store().RegistBookMarkData(PLO, omaha, "600");
    Load();
    // Sorted across all kinds: 600, 500, 400, 300. Of the seven entries, 77, "nonsense" and the
    // hold'em copy of the Omaha option are gone, which leaves the four counted below.
    EXPECT_EQ(Keys(), (Texts{omaha, "9001", "9003", "9002"}));
    EXPECT_THAT(Store().GetBookMarkDataList(MTT), testing::UnorderedElementsAre("9001_500", "9002_300"));
    // Registered as MTT, but moved to the chip kind with its time kept.
    EXPECT_EQ(Store().GetBookMarkDataList(MTTCHIP), Texts{"9003_400"});
    EXPECT_EQ(Store().GetBookMarkCount(), 4);
    Shot("bookmarks");
}

TEST_F(BookmarksTest, NeitherAnErrorNorALateReplyLosesABookmark) {
    Store().RegistBookMarkData(MTT, "9001", "1");
    Scenario("reply PC_Ver_MTT_BookMark late 2");
    Load();
    // The reply to the first load is still on its way and knows only 9001. When it comes in, it
    // must neither bring that one back nor drop 9002 as unknown.
    Store().Remove_BookMarkData(MTT, "9001");
    Store().RegistBookMarkData(MTT, "9002", "2");
    Load();
    Wait(3);
    EXPECT_EQ(Keys(), Texts{"9002"});

    Store().RegistBookMarkData(NLH, OptionOf(NLH));
    // The empty list comes with an error code, so it doesn't mean that the tournaments are gone,
    // and 9002 has to stay.
    Scenario(R"(reply PC_Ver_MTT_BookMark {"errCd": -8028, "datas": []})");
    Load();
    // The hold'em entry was registered without a time and still comes before 9002, whose time is
    // just 2.
    EXPECT_EQ(Keys(), (Texts{OptionOf(NLH), "9002"})) << "a game that he has just marked needs no answer";
    EXPECT_EQ(Store().GetBookMarkDataList(MTT), Texts{"9002_2"});
}

TEST_F(BookmarksTest, AtTheLimitAStarOnlyRemoves) {
    // Fills the store to its limit with the items 0 to 9, so item 10 is the first that no longer
    // fits.
    for (int item = 0; item < 10; ++item) Store().RegistBookMarkData(MTT, std::to_string(item));
    const auto star = engine::Layouts::Build<BookmarkButton>(Main().GetObject());
    const auto button = star->GetObject().GetBelow<engine::Button>();
    star->StandFor(MTT, "10");
    button->Click();
    EXPECT_FALSE(star->IsSet());
    star->StandFor(MTT, "3");
    // Item 3 is already marked, so this click removes it and the count falls from 10 to 9.
    button->Click();
    EXPECT_EQ(Store().GetBookMarkCount(), 9);
}

TEST_F(BookmarksTest, ATournamentsLineFollowsItsStateAndTheClock) {
    using State = packets::tour::_e_state;
    // The player is out of tournament 2 but not of 1, so the two numbers in the table below select
    // between the cases.
    tournament::TournamentManager::Instance()->AddRegistList({.tour_no = 2, .is_bust_out = true});
    const auto now =
        std::chrono::floor<std::chrono::seconds>(app::GetCurrentUTCTime() - engine::FromUnixSeconds(0));
    const struct {
        int number;
        State state;
        int starts_in;
        // The times are hours and minutes, rounded down: 90 seconds ahead gives 00 : 01, and so
        // does 70 seconds ago. Neither lies close to a full minute, so a slow run doesn't change
        // the text. Being out counts more than a start time that has passed, but less than the end
        // of the tournament.
        const char* begins;
    } kCases[] = {{1, State::reg, 90, "Starts in 00 : 01"}, {1, State::play, -70, "Running 00 : 01"},
                  {2, State::reg, -70, "You are out"},      {2, State::end, -70, "Finished"},
                  {1, State::pause, 0, "Day completed"},    {1, State::crash, 0, "nothing"}};
    for (const auto& [number, state, starts_in, begins] : kCases) {
        packets::_s_mtt_list_info tournament;
        tournament.data.tournament_id = number;
        tournament.data.state = state;
        tournament.start_time = int32_t(now.count()) + starts_in;
        // A state without a line, such as crash, gives no value and is compared as "nothing".
        const std::string text = TournamentStateText(tournament).value_or("nothing");
        EXPECT_TRUE(text.starts_with(begins)) << text;
    }
}

TEST_F(BookmarksTest, RowsWhoseTimeAttackRunsOutAskOnceBetweenThem) {
    for (auto& group : app::DataManager::Instance()->RecommendOptions)
        if (group.si_no == packets::_e_si_no::HO_TOURNEY)
            group.sectionDataList = {{.is_png = true, .png_option_no = 1},
                                     {.is_png = true, .png_option_no = 2}};
    // The text has whole seconds, so the end lies between four and five seconds ahead. That is
    // well after Load returns and well within the wait of 12.
    const std::string end =
        engine::DateText(app::GetCurrentUTCTime() + std::chrono::seconds(5), "yyyy-MM-dd HH:mm:ss");
    tournament::SpinAndGoManager::Instance()->SetTimeAttack({.state = 1, .end_time = end});
    // Answers each request, so a second one would be answered too and show up in the count.
    Scenario(R"(reply PNG_Time_Attack_Info always {"time_attack_info": {"state": 2}})");
    struct Replies : engine::Component {
        void Count(const studio::QNVariant&) { ++count; }
        int count = 0;
    };
    auto& replies = Main().GetObject().Add<Replies>();
    app::SignalManager::Instance()->AddListener(app::ESignal::SngTimeAttack, &replies, &Replies::Count);
    Store().RegistBookMarkData(PNG, "1");
    Store().RegistBookMarkData(PNG, "2");
    Load();
    // Loading the rows must not ask by itself; only the end of the time does.
    EXPECT_EQ(replies.count, 0);
    Wait(12);
    EXPECT_EQ(replies.count, 1);
    EXPECT_TRUE(Screen().ShowsText(engine::Terms::Text("krv_favorites_time_attack_end")));
}

TEST_F(BookmarksTest, ALoadThatWaitsForALostReplyIsStillMade) {
    Scenario("reply PC_Ver_MTT_BookMark never");
    Load();
    Store().RegistBookMarkData(NLH, OptionOf(NLH));
    // Comes while the first load still waits for a reply that never arrives. It must be kept and
    // made once that wait is given up, which the 11 seconds below allow for.
    Load();
    Wait(11);
    EXPECT_EQ(Keys(), Texts{OptionOf(NLH)});
}

TEST_F(BookmarksTest, AnotherAccountSeesNeitherTheBookmarksNorTheBalances) {
    // The key has to be saved after the old lobby is gone and before the new login reads it. A
    // failed ASSERT leaves only this lambda, not the test.
    const auto log_in_as = [&](const std::string& guest_key) {
        session::NetworkManager::Instance()->Logout(true);
        ASSERT_TRUE(Until([] { return !PCLobbyMain::Current(); }));
        orvane::LoginKeyStore::SaveGuestKey(guest_key);
        Enter();
    };
    // The gold is noted before more is given, as the amount that a new account is expected to
    // show.
    const std::string first = orvane::LoginKeyStore::GetGuestKey(), fresh_gold = TextOf("_textCoin");
    const int64_t first_number = Player().number;
    Store().RegistBookMarkData(NLH, OptionOf(NLH));
    Scenario("give gold 777000000");
    Load();
    // Without a visible difference here, the check of the other account's gold would prove
    // nothing.
    ASSERT_NE(TextOf("_textCoin"), fresh_gold);

    log_in_as("");
    ASSERT_NE(Player().number, first_number);
    EXPECT_EQ(Keys(), Texts{});
    EXPECT_EQ(TextOf("_textNickname"), Player().nickname);
    EXPECT_EQ(TextOf("_textCoin"), fresh_gold);
    EXPECT_EQ(BalanceDifference(), "");

    // Going back shows that the bookmark was kept for its owner and not deleted at the logout.
    log_in_as(first);
    EXPECT_EQ(Keys(), Texts{OptionOf(NLH)});
    EXPECT_EQ(BalanceDifference(), "");
}

}  // namespace
}  // namespace pc
