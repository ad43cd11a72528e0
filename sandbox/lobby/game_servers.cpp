/*
 * Tells clients which table to join and at what address to find game servers. One template serves
 * both joining and moving, and it reports an error when no table fits. Requests for servers by
 * number are answered one for one, in the order asked.
 */
#include "sandbox/lobby/game_servers.h"

#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/system/login.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"

// Where tables are.
namespace sandbox {
namespace {

using namespace packets;

template <class Reply>
Reply FindTable(User& user, const P_RingGame_GS_Info_REQ& request) {
    auto reply = Echo<Reply>(request);
    std::optional<uint32> planned;
    if constexpr (std::is_same_v<Reply, P_RingGame_GS_Info_RES>)
        planned = std::exchange(user.world.parts.Get<NextTable>().option, {});
    reply.table_no =
        user.world.tables.Find(planned.value_or(uint32(request.gameOptinNo)), request.table_list);
    if (reply.table_no == 0) {
        reply.errCd = _e_lcs_err_t::group_invalid_option;
        return reply;
    }
    reply.ip = kGameServerAddress;
    reply.port = kGameServerPort;
    return reply;
}

P_GS_Info_RES FindServers(User&, const P_GS_Info_REQ& request) {
    P_GS_Info_RES reply;
    for (const auto& asked : request.reqDataList) {
        auto& server = reply.gsInfoList.emplace_back();
        server.gs_no = asked.gs_no;
        server.relay_client_key = asked.relay_client_key;
        server.ip = kGameServerAddress;
        // Server 8123 gets port 8123, while any number up to 8000 gets 8000.
        server.port = PortOf(asked.gs_no);
    }
    return reply;
}

const Answers<User> game_servers_rows{
    Answer<P_RingGame_GS_Info_REQ>(FindTable<P_RingGame_GS_Info_RES>),
    Answer<P_RingGame_Table_Move_GS_Info_REQ>(FindTable<P_RingGame_Table_Move_GS_Info_RES>),
    Answer<P_GS_Info_REQ>(FindServers),
};

}  // namespace
}  // namespace sandbox
