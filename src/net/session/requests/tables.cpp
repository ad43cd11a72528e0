/*
 * Builds the rules for requests that lead to a table's game server. Their fillers write
 * table_list, the tables the player has already, so callers leave that field alone but must set
 * relay_client_key first, because OpenTables uses it to leave out the table being asked for. A
 * move to another table also stores the data for the new connection under that key and then
 * informs the table views.
 */
#include "net/packets/lobby/ring/joining.h"
#include "net/session/network_manager.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"

// Asking for the game server of a table.
namespace session {
namespace {

using namespace packets;

// Those on their way, too: the player wants another one.
List<int32> OpenTables(int64 asked_for) {
    // These numbers are kept as they are; asked_for filters only the coming tables below. In a
    // move the list can therefore still name the table the player is leaving.
    List<int32> numbers = TableSlots->TableNumbers();
    const RelaySessions& tables = NetworkManager::Instance()->tables;
    for (const int64 gc_key : tables.ComingKeys()) {
        // The entry under this key is the request's own. With table 17 open, table 40 coming under
        // key 1 and table 55 under key 2, a request for key 2 gets {17, 40}.
        if (gc_key == asked_for) continue;
        const int32 number = tables.Coming(gc_key)->_tableNumber;
        // Zero means that the number isn't known yet. The count keeps a table that is both open
        // and coming from being listed twice.
        if (number != 0 && std::ranges::count(numbers, number) == 0) numbers.push_back(number);
    }
    return numbers;
}

// The session with the new table takes the place of the old one.
void PrepareMove(P_RingGame_Table_Move_GS_Info_REQ& request) {
    const Wish wish = Wish::AnySeat(request.si_no, request.gameOptinNo);
    // Stored before the request goes out, so the data is in place under the key when the answer
    // comes. Designated initializers must keep the order in which TableDataInfo declares its
    // members; those not named here get their defaults.
    NetworkManager::Instance()->tables.SetTableDataInfo(request.relay_client_key,
                                                        {._connectGameType = request.si_no,
                                                         ._gameOption = uint32(request.gameOptinNo),
                                                         ._isTableMove = true,
                                                         .wish = wish});
    request.table_list = OpenTables(request.relay_client_key);
}

const RequestRules tables_rows{
    By<P_RingGame_GS_Info_REQ>("lcs_ring_P_RingGame_GS_Info_REQ").Fills([](P_RingGame_GS_Info_REQ& request) {
        request.table_list = OpenTables(request.relay_client_key);
    }),
    By<P_RingGame_Table_Move_GS_Info_REQ>("lcs_RingGame_Table_Move_GS_Info_REQ")
        .NoWait()
        .Relayed(kAnyWindow)
        .KeyIn<&P_RingGame_Table_Move_GS_Info_REQ::relay_client_key>()
        .Fills([](P_RingGame_Table_Move_GS_Info_REQ& request) { PrepareMove(request); })
        .Then([](const P_RingGame_Table_Move_GS_Info_REQ& request, int64) {
            // This is the key under which PrepareMove stored the data, so the view and the new
            // session stay matched.
            TableViews->OnTableMove(request.relay_client_key);
        }),
    By<P_Poker_Chip_Free_Channel_Chcek_REQ>("lcs_P_Poker_Chip_Free_Channel_Chcek_REQ")
        .Fills([](P_Poker_Chip_Free_Channel_Chcek_REQ& request) {
            request.table_list = OpenTables(request.relay_client_key);
        })
        .Reply<P_Poker_Chip_Free_Channel_Chcek_RES>(),
};

}  // namespace
}  // namespace session
