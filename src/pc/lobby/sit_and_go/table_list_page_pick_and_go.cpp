/*
 * Joins the list of buy-ins to the pane with the tables of the selected one, and lays the time
 * attack's panels over that pane. The container does the asking and reports through events: tables
 * that came, tables that failed, nothing selected, or another choice. Each event sets the pane to
 * match, and a choice also closes the panels. A retry or a change of the player's own tables goes
 * back to the container through UpdatePage.
 */
#include "pc/lobby/sit_and_go/table_list_page_pick_and_go.h"

#include "engine/ui/layout.h"
#include "table/model/pc_tables.h"
#include "tournament/model/spin_and_go_manager.h"

namespace pc {
namespace {

const studio::Receiver pick_and_go_screen(MakePickAndGoScreen, [](engine::Object& root) {
    return engine::Layouts::Build<TableListPage_PickAndGo>(root, false);
});

}  // namespace

void TableListPage_PickAndGo::OnCreated() {
    _container->TablesArrived.Add(this, [this](const tournament::PNG_ListContainer::Tables& tables) {
        _infoSection->UpdateSection(tables.infos, tables.buyIn, tables.pngNumber, tables.inProgressTableNo,
                                    tables.showList);
    });
    _container->TablesFailed.Add(this, [this] { _infoSection->ShowFailure(); });
    _container->NothingSelected.Add(this, [this] {
        // The old tables are cleared before the empty view is turned on, so nothing of the former
        // selection remains beneath it.
        _infoSection->ShowNothing(false);
        _infoSection->EmptyObj(true);
    });
    // Until its tables come, the button must not buy into the channel that was selected before.
    _container->Chosen.Add(this, [this] {
        HidePanels();
        _infoSection->ShowNothing(false);
    });
    _infoSection->RetryWanted.Add(this, &TableListPage_PickAndGo::UpdatePage);
    _timeAttackInfoPanel->Restarted.Add(this, &TableListPage_PickAndGo::ShowTimeAttackListPanel);
    // Nobody pushes the player's own games. Each comes and goes with its window.
    table::PcTables::Changed.Add(this, [this] {
        // While the buy-ins are listed, a change of the player's tables does not concern this
        // list, and it is not loaded again.
        if (_container->IsMyList()) UpdatePage();
    });
}

void TableListPage_PickAndGo::OnPage(const ListFocus& focus) {
    HidePanels();
    GetObject().SetActive(true);
    // The pane is cleared before the container opens. In the other order, this could wipe out what
    // the container had just reported.
    _infoSection->ShowNothing(false);
    _container->OnPage(focus.number);
}

void TableListPage_PickAndGo::ShowTimeAttackListPanel() {
    // Closing whatever is open comes first, since HidePanels would otherwise close the wanted
    // panel too.
    HidePanels();
    _timeAttackListPanel->UpdateInfo();
}

void TableListPage_PickAndGo::ShowTimeAttackInfoPanel() {
    HidePanels();
    _timeAttackInfoPanel->UpdateInfo();
}

void TableListPage_PickAndGo::HidePanels() {
    // Goes by the children of _sidePanels and not by name, so a panel added there is closed as
    // well.
    for (const auto& panel : _sidePanels->Children()) panel->SetActive(false);
}

void TableListPage_PickAndGo::OnClickTimeAttack() {
    using Attack = tournament::SpinAndGoManager;
    // A time attack that is running or completed has its own details to show. In any other state
    // the button opens the list.
    const int state = Attack::Instance()->_state;
    state == Attack::Running || state == Attack::Completed ? ShowTimeAttackInfoPanel()
                                                           : ShowTimeAttackListPanel();
}

}  // namespace pc
