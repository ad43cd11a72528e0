#include "table/commands/way_back.h"

#include "commands/boxes.h"
#include "net/session/network_manager.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"

namespace table {
namespace {

// Another table of that tournament, which the player only watches, is no reason to stay away.
bool MayBeThere(const session::TableDataInfo& table) {
    const int32 tournament = table._tournamentNumber, number = table._tableNumber;
    if (tournament == 0) return true;
    return PcLobby ? PcLobby->IsSeatOpen(tournament, number)
                   : TableInfoManager::Instance()->IsSeatOpen(tournament, number);
}

// A lost link, or a tournament's call, may have brought the player there meanwhile.
void GoBack(const session::TableDataInfo& table) {
    using namespace TableCommonFuction;
    if (MayBeThere(table) &&
        CheckOpenedTable(table._connectGameType, table._tableNumber, table._tournamentNumber, true))
        return;
    const int32 key = GetEmptyTableIndex(false, true);
    if (key < 0) return;
    session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
    tables.SetTableDataInfo(key, table);
    tables.RelayConnect(table._ip, table._port, key);
}

}  // namespace

void OfferWayBack(const session::TableDataInfo& way, bool has_seat) {
    const auto answered = [way](bool yes) {
        if (yes) GoBack(way);
    };
    if (PcLobby) PcLobby->FocusLobby();
    commands::Ask(engine::Terms::Text(has_seat ? "pc_table_died_seat" : "pc_table_died"), answered, {},
                  engine::Terms::Text("pc_table_back"));
}

}  // namespace table
