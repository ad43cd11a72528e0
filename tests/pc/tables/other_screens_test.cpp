// What the table-list page and its information section do for the lists of tournaments.
#include "net/packets/lobby/shared/tournament_lists.h"
#include "tests/pc/tables/lists_test.h"

namespace pc {
namespace {

using Calls = std::vector<std::string>;
using packets::tour::_e_state;

// Notes what the page asks of it.
template <class Host>
class Noting : public Host {
public:
    void OnPage(const ListFocus& focus) override { Note("page " + std::to_string(focus.number)); }
    void UpdatePage() override { Note("update"); }
    // Hands over the calls and empties the list, so each check sees just what came since the last
    // one.
    Calls Take() { return std::exchange(calls_, {}); }

protected:
    void Note(std::string call) {
        // Any call makes the double active. A call to a screen that the player has left therefore
        // shows in IsActive as well as in the list.
        this->GetObject().SetActive(true);
        calls_.push_back(std::move(call));
    }

private:
    Calls calls_;
};

// Each way of opening leaves a different note, so a test can tell which one the page chose and
// with which tag or id.
class Tournaments : public Noting<TournamentListHost> {
    void OnPageFocuse(CurrencyType, bool) override { Note("focus"); }
    void OnPageWithTagIconInfo(const packets::_s_tour_tagicon&, CurrencyType, bool) override { Note("icon"); }
    void OnPageWithTag(const std::string& tag, CurrencyType, bool) override { Note("tag " + tag); }
    void OnPageWithTournamentID(int32_t id, CurrencyType, bool) override { Note("id " + std::to_string(id)); }
};

class PickAndGo : public Noting<PickAndGoListHost> {
    void ShowTimeAttackListPanel() override { Note("list"); }
    void ShowTimeAttackInfoPanel() override { Note("info"); }
    void HidePanels() override { Note("hide"); }
};

TEST_F(PcListsTest, TournamentsOpenEitherPlainlyOrOnTheirFocus) {
    // Stays null until the page makes its screen, which happens during the first visit. It must
    // not be read earlier.
    Tournaments* screen = nullptr;
    const auto maker = MakeTournamentScreen.Replace([&](engine::Object& root) {
        return screen = &root.AddChild("tournaments", false).Add<Tournaments>();
    });
    PCLobbyMain& lobby = *PCLobbyMain::Current();
    // Plain visits stand between those with a focus. After the tag "sunday" the next visit must
    // note "page 0", so an old focus is not used a second time.
    const std::pair<std::function<void()>, const char*> visits[] = {
        {[&] { lobby.OnTournamentPageByTag("sunday", false, CurrencyType::COIN); }, "tag sunday"},
        {[&] { lobby.OnClick_TableList_Tourny(); }, "page 0"},
        {[&] { lobby.OnTournamentPageByTournamentID(7, CurrencyType::COIN, false); }, "id 7"},
        {[&] { lobby.OnTournamentPage(CurrencyType::COIN); }, "focus"},
        {[&] { lobby.OnClick_TableList_Tourny(); }, "page 0"},
    };
    for (const auto& [visit, call] : visits) {
        visit();
        Wait(0.5);
        // Compares the whole list: a visit makes exactly one call, never a plain opening followed
        // by a focus.
        EXPECT_EQ(screen->Take(), Calls{call});
        EXPECT_FALSE(Sees("_btn_enterGroup"));

        // One update is asked for before leaving the page and one after. Neither may reach the
        // hidden screen in the two seconds that follow.
        Page().WaitAfterUpdateTourPage();
        Click("_btnTableList_holdem");
        Page().UpdateTournamentPage();
        Wait(2);
        EXPECT_FALSE(screen->IsActive());
        EXPECT_EQ(screen->Take(), Calls{});
    }
}

TEST_F(PcListsTest, TheTimeAttackPanelComesOnceAfterTheListHasOpened) {
    PickAndGo* screen = nullptr;
    const auto maker = MakePickAndGoScreen.Replace(
        [&](engine::Object& root) { return screen = &root.AddChild("pick and go", false).Add<PickAndGo>(); });
    PCLobbyMain::Current()->Focused_TableLIst_Png_TimeAttack_List();
    Wait(0.15);
    // Asks for the panel a second time while the first request is still waiting. After 0.3 s in
    // all just the page has opened, and later the list must come once and not twice.
    Page().ShowPickAndGoTimeAttackListPanel();
    Wait(0.15);
    EXPECT_EQ(screen->Take(), Calls{"page 0"});
    Wait(1);
    EXPECT_EQ(screen->Take(), Calls{"list"});
}

TEST_F(PcListsTest, PickAndGoTablesThatTakePlayersComeFirst) {
    const auto tables = [](std::initializer_list<std::pair<_e_state, int>> rows) {
        lobby::TableInfos infos;
        for (const auto& [state, players] : rows)
            infos.push_back({.table_no = int(infos.size()) + 1,
                             .reg_players = 3,
                             .remain_players = players,
                             .state = state});
        return infos;
    };
    const auto mixed =
        tables({{_e_state::reg, 1}, {_e_state::play, 2}, {_e_state::play, 3}, {_e_state::reg, 2}});

    Section().UpdateSection(mixed, 1'000, 5);
    // Tables 4 and 1 are still registering and come before 2 and 3, which are playing. Of the
    // first two, 4 leads with two players against one.
    EXPECT_EQ(ShownTables(), (std::vector{4, 1, 2, 3}));
    // Without a choice by the player the first table in the list is folded out.
    EXPECT_EQ(OpenTable(), 4);
    EXPECT_FALSE(Sees("_btn_enter"));
    // The rows count from 0, so in the order 4, 1, 2, 3 this one is table 2.
    Click("table_list_info2/_btn_open");
    Section().UpdateSection(mixed, 1'000, 5);
    EXPECT_EQ(OpenTable(), 2) << "a refresh leaves the player's table open";
    Section().UpdateSection(tables({{_e_state::reg, 1}, {_e_state::reg, 2}}), 1'000, 5);
    // No table is playing here, and the two keep the order they were given in, although the second
    // has more players.
    EXPECT_EQ(ShownTables(), (std::vector{1, 2}));

    const std::vector<packets::_s_list_info> own{{.table_no = 3}};
    // With the player's own tables and the number 3, the section narrows down to that table, folds
    // it out and offers the button for a game in progress.
    Section().UpdateSection(mixed, 1'000, 5, 3, &own);
    EXPECT_EQ(ShownTables(), std::vector{3});
    EXPECT_EQ(OpenTable(), 3);
    EXPECT_TRUE(Sees("_btn_inProgressEnter"));
    // No table has the number 9, so the section shows its empty panel rather than the full list.
    Section().UpdateSection(mixed, 1'000, 5, 9, &own);
    EXPECT_TRUE(Sees("_obj_emptyPanel"));
    Wait(1);
}

}  // namespace
}  // namespace pc
