/*
 * Tests how the game lists open, change and close their pages, and what leads from them to tables:
 * joining, held seats, links and jackpot news. PagesTest puts recorders in place of the real pages
 * and compares their story with the expected order of calls. TablesTest and the tests on ListsTest
 * work with the real lists and the sandbox server, and PcJackpotTest covers the lobby and table
 * windows of a PC.
 */
#include <gmock/gmock.h>

#include <list>

#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "lobby/lists/hosts/ingame_table_list.h"
#include "lobby/lists/hosts/lock_list_popup.h"
#include "net/session/network_manager.h"
#include "pc/lobby/tables/table_list_page_info_section.h"
#include "sandbox/server/user.h"
#include "table/jackpots/winner_detail_popups.h"
#include "table/model/table_info_manager.h"
#include "tests/lobby/banners/lists_test.h"

namespace lobby {
namespace {

using app::GameType;
using packets::_e_si_no;
using table::GameTableController;
using table::TableInfoManager;
using testing::ElementsAre;
using testing::IsEmpty;

// Stands for all six pages, and notes what it is told.
class PagesTest : public ListsTest {
protected:
    // Writes down calls instead of showing anything. Currency and tag are noted for a focused
    // opening only, so "open 1 currency 2 tag -1" tells a link from a plain "open 1".
    struct Page final : MultiTablePage {
        void OpenPage(const ListOpening& opening) override {
            number = int(opening.page);
            Note(opening.focused
                     ? fmt::format("open {} currency {} tag {}", number, int(opening.currency), opening.tag)
                     : fmt::format("open {}", number));
        }
        // Uses the number from the last OpenPage, so -1 in the story would mean a page left
        // without having been opened.
        void LeavePage() override { Note(fmt::format("leave {}", number)); }
        void ClosePage() override { Note(fmt::format("close {}", number)); }
        void Note(std::string line) { story->push_back(std::move(line)); }

        std::vector<std::string>* story = nullptr;
        int number = -1;
    };

    // Replaces each page's builder for the length of the test, so that the lists get the address
    // of the recorder with the same number.
    PagesTest() {
        for (int i = 0; i < kListPages; ++i) {
            pages[i].story = &story;
            doubles.emplace_back(kPageBuilders[i], [this, i](engine::Object&) { return &pages[i]; });
        }
    }
    // Hands over the story and empties it, so the next call tells just what came after this one.
    std::vector<std::string> Story() { return std::exchange(story, {}); }

    std::vector<std::string> story;
    Page pages[kListPages];
    // Declared after pages and therefore destroyed before them, so no builder is left pointing at
    // a recorder that is gone. A list also keeps its elements in place as it grows.
    std::list<PageBuilder::Double> doubles;
};

// The number after "open" is the page's, 3 for AllInOrFold; currency and tag are what the page was
// handed. In the last two links the tag doesn't reach the page, which gets -1.
TEST_F(PagesTest, ALinkChoosesPageCurrencyAndTag) {
    const struct {
        ListPage page;
        GameType game;
        const char *tag, *opened;
    } links[] = {
        {ListPage::AllInOrFold, GameType::AOF_SE, "4", "open 3 currency 2 tag 1"},
        {ListPage::Omaha, GameType::PLO_SE, "9", "open 1 currency 2 tag 1"},
        {ListPage::Holdem, GameType::NLH, "4", "open 0 currency 1 tag 1"},
        {ListPage::Holdem, GameType::NLH, "6", "open 0 currency 1 tag 1"},
        {ListPage::Holdem, GameType::NLH_SE, "7", "open 0 currency 2 tag -1"},
        {ListPage::SitAndGo, GameType::SNG, "2", "open 5 currency 0 tag -1"},
    };
    for (const auto& link : links) {
        OpenLists(link.page, link.game, link.tag);
        EXPECT_THAT(Story(), ElementsAre(link.opened));
        // Pages and table slots are both small numbers; opening page 3 must not look like a list
        // for slot 3.
        EXPECT_EQ(Lists()->GetTableIndex(), 0) << "a page is no table slot";
        Tap("btn_Close");
        ASSERT_FALSE(Lists());
    }
}

TEST_F(PagesTest, OnlyTheFirstPageGetsTheLinkAndOneIsOpenAtATime) {
    OpenLists(ListPage::Omaha, GameType::PLO, "6");
    Story();
    Screen().Drag("_screenSwipe_Main", {500, 0});
    Wait(1);
    // The new page opens between leaving and closing the old one. It gets a plain "open 0", as the
    // link was meant for the page before.
    EXPECT_THAT(Story(), ElementsAre("leave 1", "open 0", "close 1"));
    Press("tab_sng");
    Press("tab_omaha");
    Wait(1);
    // Two presses without a wait between them still finish one change before the next begins.
    EXPECT_THAT(Story(), ElementsAre("leave 0", "open 5", "close 0", "leave 5", "open 1", "close 5"));

    // The lists are already at page 1, so the link opens it once more without leaving or closing
    // it.
    OpenLists(ListPage::Omaha, GameType::PLO_SE);
    EXPECT_THAT(Story(), ElementsAre("open 1 currency 2 tag -1")) << "a link to the page that is shown";
}

TEST_F(PagesTest, RefreshesInQuickSuccessionAreOne) {
    OpenLists(ListPage::SpinAndGo, GameType::PNG);
    Story();
    const int64_t jewels = Player().Has(packets::_e_currency::jewel).amount;
    // Makes the jewels a counter: each request for the tickets adds one.
    Scenario("when TicketBox_REQ_V2 always give jewel 1");
    Lists()->UpdateCurrentPage();
    Wait(0.4);
    Lists()->UpdateCurrentPage();
    Wait(0.4);
    // 0.8 seconds after the first call nothing has been opened; the second that follows brings one
    // opening for both calls.
    EXPECT_THAT(Story(), IsEmpty());
    Wait(1);
    EXPECT_THAT(Story(), ElementsAre("open 4"));
    EXPECT_EQ(Player().Has(packets::_e_currency::jewel).amount, jewels + 1) << "one request for the tickets";
}

TEST_F(PagesTest, WithoutAllInOrFoldTheOtherPagesKeepTheirNumbers) {
    // Has to be set before the lists are built from it.
    app::GameConfig::Current().isShowAOF = false;
    OpenLists(ListPage::SitAndGo);
    EXPECT_FALSE(Sees("toggle_AOFTap"));
    Tap("tab_png");
    OpenLists(ListPage::AllInOrFold, GameType::AOF);
    // SitAndGo stays 5 and SpinAndGo 4 although page 3 is missing. A link to the missing page ends
    // at page 0, and without the link's currency and tag.
    EXPECT_THAT(Story(),
                ElementsAre("open 5", "leave 5", "open 4", "close 5", "leave 4", "open 0", "close 4"));
}

TEST_F(PagesTest, TheListOfOneGameIsItsPage) {
    ui::ShowRingGameListPopup(GameType::PLO_SE);
    Wait(1);
    EXPECT_THAT(Story(), ElementsAre("open 1 currency 2 tag -1"));
}

TEST_F(PagesTest, ABadBeatElsewhereIsAnnouncedAndRefreshesThePage) {
    OpenLists(ListPage::Holdem);
    Story();
    // Reads whether the news is shown after one second, then waits five more so that it is gone
    // before the next push looks for the same name.
    const auto win = [&](const char* push, int64_t user) {
        Scenario(fmt::format(R"(push {} {{"user_no": {}, "nickname": "Lucky", "prize": 500}})", push, user));
        Wait(1);
        const bool told = client::SeesText("Lucky");
        Wait(5);
        return told;
    };
    // His own win isn't announced here, nor is the AoF Omaha one. The plain jackpot is announced
    // but leaves the page alone; the bad beat does both.
    EXPECT_FALSE(win("RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO", Player().number));
    EXPECT_FALSE(win("RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO", 7));
    EXPECT_TRUE(win("RingGame_Jackpot_Winner_Prize_INFO", 7));
    EXPECT_THAT(Story(), IsEmpty());
    EXPECT_TRUE(win("RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO", 7));
    EXPECT_THAT(Story(), ElementsAre("open 0"));
}

TEST_F(PagesTest, TheListInTheGameRoomKeepsItsSlotForOneTable) {
    const auto tables = TableInfoManager::Instance();
    ui::ShowIngameTableListPopup(3, int(GameTableController::E_GAME_TYPE::SNG));
    const auto list = ui::PopupManager::Instance()->Find<IngameTableList>();
    list->OnClickPublic();
    list->OnClickClub();
    // Going over to the club's tables closes the page, and coming back opens it anew.
    list->OnClickPublic();
    EXPECT_THAT(Story(), ElementsAre("open 5", "close 5", "open 5"));
    // While the list is open for slot 3, that slot is the one handed out. Once it is reserved, the
    // next table gets slot 1, so two tables can't land in the same place.
    EXPECT_EQ(tables->GetEmptyTableIndex(), 3);
    tables->AddReserveTableIndex(3);
    EXPECT_EQ(tables->GetEmptyTableIndex(), 1);
    list->ClosePopup();
    EXPECT_THAT(Story(), ElementsAre("close 5"));
}

class TablesTest : public ListsTest {
protected:
    // Takes the number of open tables before pressing, so that it can wait for one more. A table
    // that opens must also have closed the lists.
    void Join() {
        const int before = Pool().GetOpenedTableCount();
        Press("obj_btn_SelectEnter");
        Press("_btn_confirm");
        ASSERT_TRUE(Until([&] { return Pool().GetOpenedTableCount() > before; }, 5));
        Wait(1);
        EXPECT_FALSE(Lists());
    }
    // Tries an empty seat every half second until the dialog with _btnOK is up, then confirms it.
    void SitDown() {
        Do("until _btnOK\n try _btnEmptyState\n wait 0.5\nend\npress _btnOK\nwait 1", "sit", 60);
    }
    // Asked for anew at each use, so no reference is kept over a Restart.
    static GameTableController& Pool() { return *GameTableController::Current(); }
};

TEST_F(TablesTest, ASecondTableIsOpenedFromTheFirstAndBothComeBackAfterARestart) {
    OpenLists(ListPage::Holdem, GameType::NLH);
    Join();
    SitDown();
    Tap("addTable");
    Tap("tab_omaha");
    Join();
    SitDown();
    // The first table has slot 1, so the one added from it is shown in slot 2.
    EXPECT_EQ(Pool().GetShowTableIndex(), 2);

    Restart();
    EXPECT_TRUE(Until([] { return TableInfoManager::Instance()->GetTableCount() == 2; }));
}

TEST_F(TablesTest, LeavingTheListOfAnEmptySlotReturnsToTheTable) {
    OpenLists(ListPage::Omaha, GameType::PLO);
    Join();
    Pool().OnClickTableButton(3);
    Wait(1);
    // Slot 3 has the same number as the page AllInOrFold, so a mix-up of the two would show here.
    EXPECT_EQ(Lists()->CurrentPage(), ListPage::Omaha)
        << "the game of the table, not the page of the slot's number";
    EXPECT_EQ(Lists()->GetTableIndex(), 3);
    Back();
    EXPECT_FALSE(Lists());
    EXPECT_EQ(Pool().GetShowTableIndex(), 1);
}

TEST_F(ListsTest, TicksStayWithTheirTablesWhenRowsAreReused) {
    packets::List<packets::P_CONN_LockList> held;
    // Table 1 alone is all-in-or-fold and is sorted to the end. Row 0 is therefore table 2, row 1
    // is table 3, and row 19 is table 1.
    for (int table = 1; table <= 20; ++table)
        held.push_back({.si_no = table == 1 ? _e_si_no::HO_AOF : _e_si_no::HO_NORMAL, .tableNo = table});
    ui::ShowLockListPopup(held);
    Wait(1);
    const auto list = Screen().Find("_scrollKRV").Get<engine::ListView>();
    // Moves there first, as a row exists only while it is near the view. Rows are reused, so the
    // result must not be kept beyond the next call.
    const auto row = [&](int index) {
        list->MoveTo(index);
        return list->RowAt(index)->Get<Item_LockList_TableInfo>();
    };
    EXPECT_FALSE(Sees("_goConfirm"));
    // Five clicks for four places: row 2 comes last and is refused. Row 0 is unticked afterwards,
    // which leaves 1, 3 and 19.
    for (const int index : {19, 3, 0, 1, 2}) row(index)->OnClickItem();
    EXPECT_THAT(Texts("_textRecoveryCount"), ElementsAre("(4/4)"));
    row(0)->OnClickItem();
    for (int index = 0; index < 20; ++index)
        EXPECT_EQ(row(index)->IsCheck(), index == 1 || index == 3 || index == 19) << index;

    Scenario("reply GS_Info_RES never");
    Tap("_goConfirm");
    Press("btn_DualType_Right");
    std::vector<int> tables;
    for (const int slot : TableInfoManager::Instance()->GetReserveTableIndexList())
        tables.push_back(session::NetworkManager::Instance()->tables.GetTableDataInfo(slot)->_tableNumber);
    // Rows 1, 3 and 19 are the tables 3, 5 and 1, in the order of the list and not of the clicks,
    // which began with row 19.
    EXPECT_THAT(tables, ElementsAre(3, 5, 1)) << "all-in-or-fold is sorted behind hold'em";
}

TEST_F(ListsTest, TheBackKeyAsksAsTheCrossDoesBeforeSeatsPlayOnUnseen) {
    const std::string question = engine::Terms::Text("multi_table_recovery_restore_cancel");
    // Stored as well as shown, so that the end of the test can see it emptied.
    app::DataManager::Instance()->SetLockList({{.tableNo = 1}});
    ui::ShowLockListPopup(app::DataManager::Instance()->GetLockList());
    // The left answer keeps the list open, which the second round needs; the right one closes it
    // and drops the held tables.
    for (const char* answer : {"btn_DualType_Left", "btn_DualType_Right"}) {
        Wait(1);
        Do("key Escape");
        Wait(1);
        EXPECT_TRUE(client::SeesText(question));
        EXPECT_TRUE(Sees("_scrollKRV"));
        Press(answer);
    }
    Wait(1);
    EXPECT_FALSE(Sees("_scrollKRV"));
    EXPECT_THAT(app::DataManager::Instance()->GetLockList(), IsEmpty());
}

TEST_F(ListsTest, AnIconsTipIsShownWhileItIsPressed) {
    OpenLists(ListPage::Holdem, GameType::NLH);
    const auto icon = Screen().Find("icon_timechip").Get<engine::Control>();
    // The press is raised by hand because a tap would release at once, and the tip has to be seen
    // in between.
    icon->Pressed.Raise({});
    Frame();
    EXPECT_TRUE(client::SeesText(engine::Terms::Text("lists_tip_timechip")));
    Shot("tip");
    icon->Released.Raise({});
    EXPECT_FALSE(Sees("panel_icon"));
}

class PcJackpotTest : public harness::PcPlayTest {};

TEST_F(PcJackpotTest, AWinIsToldInTheFirstTableWindowOrElseInTheLobby) {
    const std::string win =
        R"(sandbox push RingGame_Jackpot_Winner_Prize_INFO {"user_no": 7, "nickname": "Lucky"})";
    EnterLobby();
    // The win is first told in the lobby, as no table window is open. The wait lets it pass before
    // a table is opened.
    Do(win +
       "\nexpect text Lucky\nwait 5\npress _btnTableList_holdem\npress _btn_enterGroup\nexpect windows "
       "1\nwait 5");
    Do(win + "\nwindow 1\nexpect text Lucky");
    // Looks in the lobby even after "window 1", since a look into a window goes through its Ask.
    EXPECT_FALSE(client::SeesText("Lucky"));
}

TEST_F(PcJackpotTest, AWinnersHandOpensFromItsRowOrInTheSectionAndGoesWithThePage) {
    EnterLobby();
    Do("press _btnTableList_holdem\nwait 2\npress btn_JackpotUserList\nwait 1");
    const auto section = Screen().Find("btn_closeWinners").GetAbove<pc::TableListPage_InfoSection>();
    Do("press _btn_detail/_text_prize\nexpect widget _goHand\nwait 1\nshot hand\nkey Escape\nwait 1");
    // The hand opened from the row must be gone, or the next expectation would find it instead of
    // the one in the section.
    ASSERT_FALSE(Sees("_goHand"));

    packets::BBJ_JACKPOT_USER_INFO win;
    win.stage = 900'000'031;
    section->GetBBJJackPotUserDetailPopup()->ShowPopup(_e_si_no::HO_NORMAL, win);
    Do("expect widget _goHand\nwait 1\nshot hand-in-section");
    // Leaving the page and coming back must not bring the hand back with it.
    Do("press _btnTableList_plo\npress _btnTableList_holdem\nwait 1");
    EXPECT_FALSE(Sees("_goHand"));
}

TEST_F(ListsTest, TheHomePageFollowsTheLanguage) {
    // Kept from before the change, so the comparison needs no translated text of its own.
    const auto english = Texts("captionText");
    Do("language KO");
    EXPECT_NE(Texts("captionText"), english);
    EXPECT_FALSE(client::SeesText("Today's picks"));
}

}  // namespace
}  // namespace lobby
