/*
 * Remembers the tables that the player was watching when the link broke, and opens them again.
 * NoteWatched copies the session's way to a table under its key; OpenAgain takes such a way and
 * either joins a table that is already coming or claims a free place and connects. The notes live
 * in one singleton and are dropped when the player goes.
 */
#include "table/model/lost_link.h"

#include "app/lives.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "studio/singleton.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"

namespace table {
namespace {

class Watched : public studio::QNMonoSingleton<Watched> {
public:
    void OnCreated() override {
        // Otherwise the next player to log in would inherit these tables.
        app::PlayerGone.Add(this, [this] {
            ways.clear();
            returning.clear();
        });
    }
    std::map<int64, session::TableDataInfo> ways;
    std::vector<int32> returning;
};

session::RelaySessions& Sessions() { return session::NetworkManager::Instance()->tables; }

}  // namespace

void NoteWatched(int64 gc_key) {
    // A table that is being left must not come back.
    if (Sessions().IsLeaving(gc_key)) return;
    // This has to be a reference: the test below compares its address with that of the session's
    // own record, and a copy would always differ.
    const session::TableDataInfo& way = Sessions().WayTo(gc_key);
    // What was only asked for is asked for again by itself, unless another table had led there.
    const bool was_entered = Sessions().GetTableDataInfo(gc_key) != &way || way._isTableMove;
    if (!was_entered || way._connectGameType == packets::_e_si_no::none) return;
    // Copies the way, so the two changes below don't touch the session's record. An earlier note
    // under this key is replaced.
    session::TableDataInfo& watched = WatchedTables()[gc_key] = way;
    watched.has_seat = false;  // the server names those that he has
    watched._isTableMove = false;
}

std::map<int64, session::TableDataInfo>& WatchedTables() { return Watched::Instance()->ways; }

std::vector<int32>& ReturningPlaces() { return Watched::Instance()->returning; }

// Tournament 0 means a ring game, which is found by its kind and number. For tournaments the lobby
// process of the PC program asks its list of windows, and every other process its own tables.
bool IsPlayerAt(const session::TableDataInfo& table) {
    const int32 tournament = table._tournamentNumber, number = table._tableNumber;
    if (tournament == 0)
        return TableCommonFuction::CheckOpenedTable(table._connectGameType, number, 0, false);
    return PcLobby ? PcLobby->IsSeatOpen(tournament, number)
                   : TableInfoManager::Instance()->IsSeatOpen(tournament, number);
}

void OpenAgain(session::TableDataInfo way) {
    way.held = false;
    // For a tournament any table of it that is on its way will do; otherwise it must be this same
    // table under another key.
    const auto coming = way._tournamentNumber != 0
                            ? Sessions().ComingKey(session::Wish::Tournament(way._tournamentNumber))
                            : Sessions().OtherKeyOf(way, 0);
    // No second place is taken. The way is noted under the key already in use, in case the link
    // breaks again.
    if (coming) return void(WatchedTables()[*coming] = way);
    const int32 key = TableCommonFuction::GetEmptyTableIndex(way._tournamentNumber != 0, true);
    // With no place free the table is given up, and nothing is noted.
    if (key < 0) return;
    // Noted before connecting, so a link that breaks during the attempt doesn't lose the table.
    WatchedTables()[key] = way;
    Sessions().SetTableDataInfo(key, way);
    // A known address is connected to at once. Without one the server is first asked for it, and
    // the key goes along to tell which table the answer is for.
    if (!way._ip.empty()) return void(Sessions().RelayConnect(way._ip, way._port, key));
    packets::P_GS_Info_REQ request;  // the answer that would have told it was lost
    request.reqDataList.push_back({way._gsNo, key});
    session::Send(request);
}

}  // namespace table
