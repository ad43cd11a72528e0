#include "table/commands/way_back.h"

#include "commands/boxes.h"
#include "table/model/lost_link.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"

namespace table {
namespace {

// A lost link, or a tournament's call, may have brought the player there meanwhile.
void GoBack(const session::TableDataInfo& table) {
    if (!IsPlayerAt(table)) return OpenAgain(table);
    TableCommonFuction::CheckOpenedTable(table._connectGameType, table._tableNumber, table._tournamentNumber,
                                         true);
}

// There is nothing left to ask then. At first the lost table is still closing.
engine::Routine CloseOnceThere(engine::Ref<ui::InstantiatePopup> question, session::TableDataInfo table) {
    co_await engine::Until([&] { return !IsPlayerAt(table); });
    co_await engine::Until([&] { return IsPlayerAt(table); });
    question->ClosePopup();
}

}  // namespace

void OfferWayBack(session::TableDataInfo way, bool has_seat) {
    way.has_seat = has_seat;  // so he is asked again if his table doesn't come
    const auto answered = [way](bool yes) {
        if (yes) return GoBack(way);
        TableInfoManager::Instance()->TakeWishes(way._tableNumber);  // he may come as a new player one day
    };
    if (PcLobby) PcLobby->FocusLobby();
    const auto question = commands::Ask(app::Say(has_seat ? "pc_table_died_seat" : "pc_table_died"), answered,
                                        {}, app::Say("pc_table_back"));
    if (question) question->Start(CloseOnceThere(question, way));
}

}  // namespace table
