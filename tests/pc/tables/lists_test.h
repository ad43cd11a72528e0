/*
 * Brings the client to the hold'em list before each test and gives short ways to its parts and to
 * what they show. The helpers look everything up anew at each call, so their results follow the
 * current page and selection. They also compare the client's view with the sandbox's own tables,
 * which is how the setup knows that the list is complete. Sandbox and client share no state here:
 * changes made on the server side reach the list after some time.
 */
#pragma once

#include "pc/lobby/shell/pc_lobby_main.h"
#include "pc/lobby/tables/pc_page_table_list.h"
#include "pc/lobby/tables/table_list_page_ring_game.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/ring_lists.h"
#include "tests/harness/play_test.h"

namespace pc {

// The PC lobby on its list of hold'em for gold, with the recommended group selected.
class PcListsTest : public harness::PcPlayTest {
protected:
    using State = lobby::RingPage::State;

    void SetUp() override {
        EnterLobby();
        Click("_btnTableList_holdem");
        ASSERT_TRUE(ShowsTablesOfSelection());
    }

    PCPage_TableList& Page() {
        return *PCLobbyMain::Current()->Get_Page<PCPage_TableList>(E_PCLOBBY_TYPE::TABLELIST);
    }
    // Casting to a reference throws if another kind of page is current, so this and the three
    // helpers built on it need a ring game list in front.
    TableListPage_RingGame& Host() {
        return dynamic_cast<TableListPage_RingGame&>(*Page().Get_CurrentPage());
    }
    RingGameListPage_PC& List() { return Host().GetListPage(); }
    TableListPage_InfoSection& Section() { return Host().GetInfoSection(); }

    // And time for the replies.
    void Click(const std::string& name) {
        Press(name);
        Wait(0.7);
    }
    bool SeesTerm(const std::string& term) { return client::SeesText(engine::Terms::Text(term)); }

    // 0 stands for no selection.
    int32_t Selected() { return List().Selected() ? List().Selected()->game_option_No : 0; }
    int IndexOf(int32_t option) {
        const auto& groups = List().Groups();
        // An option that is not listed gives the number of groups, one past the last index, and
        // not -1.
        return int(std::ranges::find(groups, option, &lobby::Group::game_option_No) - groups.begin());
    }
    // The hold'em row so many below the selected one.
    std::string Row(int below = 0) {
        // Counts from the selection at the time of the call: after a click on Row(1), Row() names
        // that same row.
        return "Item_RingGameList_PC_NLHTable" + std::to_string(IndexOf(Selected()) + below);
    }

    std::vector<int32_t> ShownTables() {
        std::vector<int32_t> numbers;
        for (const TableListInfo& table : Section().Tables()) numbers.push_back(table.table_no);
        return numbers;
    }
    int32_t OpenTable() {
        // Takes the first table that is folded out, or gives 0 if there is none.
        const auto open = std::ranges::find(Section().Tables(), true, &TableListInfo::isExpand);
        return open == Section().Tables().end() ? 0 : open->table_no;
    }
    bool ShowsTablesOfSelection() {
        std::vector<int32_t> real;
        for (const auto* table : sandbox::TablesOf(Sandbox(), uint32_t(Selected())))
            real.push_back(table->number());
        // The order does not matter, as the client sorts in its own way. A group without tables
        // counts as not shown, so an empty list cannot pass.
        return !real.empty() && std::ranges::is_permutation(real, ShownTables());
    }

    // The server pushes the groups within a second.
    void LetOneLeave(int32_t table_no) {
        sandbox::PokerTable& table = *sandbox::FindTable(Sandbox(), table_no);
        // Makes the first seated player stand up. The table must exist and have at least one taken
        // seat, for neither result is checked.
        table.StandUp(*std::ranges::find_if(table.ring().seats, [](const auto& seat) { return seat.user; }));
    }
};

}  // namespace pc
