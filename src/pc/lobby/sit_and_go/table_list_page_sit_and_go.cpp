#include "pc/lobby/sit_and_go/table_list_page_sit_and_go.h"

#include "engine/ui/layout.h"
#include "table/model/pc_tables.h"
#include "tournament/model/tournament_manager.h"

namespace pc {
namespace {

const studio::Receiver sit_and_go_screen(MakeSitAndGoScreen, [](engine::Object& root) {
    return engine::Layouts::Build<TableListPage_SitAndGo>(root, false);
});

}  // namespace

void TableListPage_SitAndGo::OnCreated() {
    _container->Selected.Add(this, [this](const packets::_s_list_info* game) {
        game ? _infoSection->OnPage(*game, _container->IsMyList())
             : _infoSection->emptyPanel(_container->ShownList().Games().empty());
    });
    _container->TabChosen.Add(this, [this] { _infoSection->emptyPanel(false); });
    _container->BookmarkChanged.Add(this, [this](bool) { OnBookmarkChanged(); });
    _infoSection->BookmarkChanged.Add(this, &TableListPage_SitAndGo::OnBookmarkChanged);

    // Nobody pushes the player's own games, which begin and end in other windows while this one is in sight.
    const auto reload_own = [this] {
        if (_container->IsMyList()) UpdatePage();
    };
    tournament::TournamentManager::Instance()->RegistrationsChanged.Add(this, reload_own);
    table::PcTables::Changed.Add(this, reload_own);
}

void TableListPage_SitAndGo::OnPage(const ListFocus& focus) {
    _infoSection->emptyPanel(false);
    _container->OnPage(focus.number);
    GetObject().SetActive(true);
}

// A bookmark stands for a buy-in, and so for several rows.
void TableListPage_SitAndGo::OnBookmarkChanged() {
    _infoSection->UpdateBookMark();
    _container->ShownList().Redraw();
}

}  // namespace pc
