#include "net/packets/lobby/ring/joining.h"
#include "net/session/network_manager.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"

// Asking for the game server of a table.
namespace session {
namespace {

using namespace packets;

// The session with the new table takes the place of the old one.
void PrepareMove(P_RingGame_Table_Move_GS_Info_REQ& request) {
    NetworkManager::Instance()->tables.SetTableDataInfo(request.relay_client_key,
                                                        {._connectGameType = request.si_no,
                                                         ._gameOption = uint32(request.gameOptinNo),
                                                         ._isTableMove = true});
    request.table_list = TableSlots->TableNumbers();
}

const RequestRules tables_rows{
    By<P_RingGame_GS_Info_REQ>("lcs_ring_P_RingGame_GS_Info_REQ").Fills([](P_RingGame_GS_Info_REQ& request) {
        request.table_list = TableSlots->TableNumbers();
    }),
    By<P_RingGame_Table_Move_GS_Info_REQ>("lcs_RingGame_Table_Move_GS_Info_REQ")
        .NoWait()
        .Relayed(kAnyWindow)
        .KeyIn<&P_RingGame_Table_Move_GS_Info_REQ::relay_client_key>()
        .Fills([](P_RingGame_Table_Move_GS_Info_REQ& request) { PrepareMove(request); })
        .Then([](const P_RingGame_Table_Move_GS_Info_REQ& request, int64) {
            TableViews->OnTableMove(request.relay_client_key);
        }),
    By<P_Poker_Chip_Free_Channel_Chcek_REQ>("lcs_P_Poker_Chip_Free_Channel_Chcek_REQ")
        .Fills([](P_Poker_Chip_Free_Channel_Chcek_REQ& request) {
            request.table_list = TableSlots->TableNumbers();
        })
        .Reply<P_Poker_Chip_Free_Channel_Chcek_RES>(),
};

}  // namespace
}  // namespace session
