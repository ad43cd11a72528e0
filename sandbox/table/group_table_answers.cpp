// The tables of one group and the players at one of them, asked for once, and the way to a chosen table.
#include <algorithm>

#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/ring/lists.h"
#include "sandbox/lobby/game_servers.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/ring_lists.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr size_t kTablesInAPart = 50;

// Lets the lists tell an unknown option from one that merely has no tables at the moment.
bool IsOption(const World& world, int32 number) {
    return std::ranges::count(world.options, uint32(number), &Tables::Option::_gameOptionNo) > 0;
}

P_PC_Ver_RingGame_Table_Info_RES ListTables(User& user, const P_PC_Ver_RingGame_Table_Info_REQ& request) {
    P_PC_Ver_RingGame_Table_Info_RES reply;
    // The error does not end the method; the reply still carries whatever tables are found for the
    // number.
    if (!IsOption(user.world, request.gameOptinNo)) reply.errCd = _e_lcs_err_t::group_invalid_option;
    for (const PokerTable* table : TablesOf(user.world, uint32(request.gameOptinNo)))
        reply.datas.push_back(InfoFor(user, *table));
    return reply;
}

// Carries one kind of list entry over into the other, so that InfoFor has to be written only once.
// The fields must stay in the order of their declaration, as designated initializers require.
_s_poker_chip_table_list_info ForPokerChips(const _s_pc_ver_table_list_info& info) {
    return {.si_no = info.si_no,
            .table_no = info.table_no,
            .reg_players = info.reg_players,
            .remain_players = info.remain_players,
            .watching_players = info.watching_players,
            .start_time = info.start_time,
            .state = info.state,
            .max_players = info.reg_players,
            .running_time = info.running_time,
            .table_name = info.table_name,
            .jackpot_prize_rate = info.jackpot_prize_rate};
}

// Sends the list in packets of at most fifty tables and marks the final one. With 120 tables the
// parts hold 50, 50 and 20; with none, a single empty part still goes out, so the client learns
// that the list is complete.
void ListTablesInParts(User& user, const P_Poker_Chip_RingGame_Table_Info_REQ& request) {
    P_Poker_Chip_RingGame_Table_Info_RES part;
    if (!IsOption(user.world, request.gameOptinNo)) part.errCd = _e_lcs_err_t::group_invalid_option;
    for (const PokerTable* table : TablesOf(user.world, uint32(request.gameOptinNo))) {
        // A full part leaves only when another table follows, so 100 tables make two parts and no
        // empty third. The exchange also clears the error code, which thus travels with the first
        // part alone.
        if (part.datas.size() == kTablesInAPart) user.Send(std::exchange(part, {}));
        part.datas.push_back(ForPokerChips(InfoFor(user, *table)));
    }
    part.last = true;
    user.Send(part);
}

// Nobody sits at a table that has closed.
template <class Request, class Reply>
auto ListsPlayers() {
    // Serves both kinds of request, which differ only in their packet types. An unknown table
    // gives an empty list and no error.
    return Answer<Request>([](User& user, const Request& request) {
        auto reply = Echo<Reply>(request);
        if (const PokerTable* table = FindTable(user.world, request.table_no))
            reply.datas = PlayersAt(*table);
        return reply;
    });
}

P_Poker_Chip_Free_Channel_Chcek_RES CheckTable(User& user,
                                               const P_Poker_Chip_Free_Channel_Chcek_REQ& request) {
    auto reply = Echo<P_Poker_Chip_Free_Channel_Chcek_RES>(request);
    const PokerTable* table = FindTable(user.world, request.table_no);
    // The option must fit as well as the number, or a client could be sent to a table outside the
    // group it asked about.
    if (!table || table->option()._gameOptionNo != uint32(request.gameOptinNo)) {
        reply.errCd = _e_lcs_err_t::group_invalid_option;
    } else if (std::ranges::count(request.table_list, request.table_no) > 0) {
        reply.errCd = _e_lcs_err_t::poker_chip_free_channel_player_cnt;
    } else {
        // The address is filled in only on success; it is the same for every table.
        reply.ip = kGameServerAddress;
        reply.port = kGameServerPort;
    }
    return reply;
}

// ListTablesInParts returns nothing and sends its packets itself, while the other functions return
// one reply for each request.
const Answers<User> group_table_answers_rows{
    Answer<P_PC_Ver_RingGame_Table_Info_REQ>(ListTables),
    Answer<P_Poker_Chip_RingGame_Table_Info_REQ>(ListTablesInParts),
    ListsPlayers<P_PC_Ver_RingGame_Table_Detail_Info_REQ, P_PC_Ver_RingGame_Table_Detail_Info_RES>(),
    ListsPlayers<P_Poker_Chip_RingGame_Table_Detail_Info_REQ, P_Poker_Chip_RingGame_Table_Detail_Info_RES>(),
    Answer<P_Poker_Chip_Free_Channel_Chcek_REQ>(CheckTable),
};

}  // namespace
}  // namespace sandbox
