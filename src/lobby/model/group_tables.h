#pragma once

#include <functional>
#include <vector>

#include "engine/core/component.h"
#include "lobby/model/groups.h"
#include "net/session/ask_in_turn.h"

// The tables of one group, and who sits at one of them. Nothing of it is pushed.
namespace lobby {

struct TableData : packets::_s_pc_ver_table_list_info {
    int32_t game_option_no = 0;
    int32_t max_player = 0;
    bool isExpand = false;
};
using TableInfos = packets::List<packets::_s_pc_ver_table_list_info>;
using TablePlayers = packets::List<packets::_s_table_view_user_data>;

// In the server's order, the first one expanded.
std::vector<TableData> MakeTableDatas(const TableInfos& infos, int32_t game_option_no);
// The fullest table with a free seat first and expanded, the full ones last. While nobody sits at any of
// those with a free seat, the order stays as it is.
std::vector<TableData> SortDefaultList(std::vector<TableData> tables, int32_t maxPlayer);

enum class TableOrder { Number, Players, Watchers, Time, Name };
// All of them collapsed.
std::vector<TableData> SortTables(std::vector<TableData> tables, TableOrder order, bool descending);

std::string RunningTimeText(int64_t milliseconds);

// `done` gets null when that was refused (the player has been told), can't be read or doesn't come.
engine::Routine AskForTables(const Group& group, std::function<void(const TableInfos*)> done);

// Who sits at the table that the request names. It is asked for again every few seconds, as chips change with
// each hand, until the routine is stopped.
template <class Reply, class Request>
engine::Routine FollowPlayers(Request request, std::function<void(const TablePlayers&)> show) {
    constexpr double kPeriod = 5;
    const auto take = [&](const Reply* reply) {
        if (reply && reply->table_no == request.table_no) show(reply->datas);
    };
    for (bool again = false;; again = true) {
        co_await session::AskInTurn(request, take, {.quiet = again});
        co_await engine::RealSeconds(kPeriod);
    }
}
engine::Routine FollowPlayers(int32_t table_no, std::function<void(const TablePlayers&)> show);

}  // namespace lobby
