/*
 * Asks for the tables of a group and for the players at one table, and puts tables in order. A
 * reply is turned into copies by MakeTableDatas, which SortDefaultList arranges for the first
 * showing and SortTables for a chosen column. Both sorts take and return vectors by value, so a
 * caller's own list keeps its order.
 */
#include "lobby/model/group_tables.h"

#include <algorithm>

#include "app/text/durations.h"
#include "commands/boxes.h"
#include "lobby/model/sorting.h"
#include "net/packets/lobby/ring/lists.h"

namespace lobby {

std::vector<TableData> MakeTableDatas(const TableInfos& infos, int32_t game_option_no) {
    std::vector<TableData> tables;
    // The vector is still empty for the first table, so only that one starts expanded.
    for (const auto& info : infos) tables.push_back({info, game_option_no, info.reg_players, tables.empty()});
    return tables;
}

std::vector<TableData> SortDefaultList(std::vector<TableData> tables, int32_t maxPlayer) {
    const auto is_open = [&](const TableData& table) { return table.remain_players != maxPlayer; };
    std::vector<TableData> sorted = SortTables(tables, TableOrder::Players, true);
    // With 6 seats, counts of 6, 2, 0, 4 sort to 6, 4, 2, 0 and part to 4, 2, 0, 6. The partition
    // has to be stable, or the order by players would be lost.
    std::stable_partition(sorted.begin(), sorted.end(), is_open);
    // A 0 in front means that no open table has players, and the untouched argument goes back.
    if (sorted.empty() || sorted.front().remain_players == 0) return tables;
    sorted.front().isExpand = true;
    return sorted;
}

std::vector<TableData> SortTables(std::vector<TableData> tables, TableOrder order, bool descending) {
    const auto key = [order](const TableData& table) {
        const int64_t keys[] = {table.table_no, table.remain_players, table.watching_players,
                                table.running_time};
        return keys[int(order)];
    };
    // Name lies past the four keys of the array, so it must not reach the lambda.
    if (order == TableOrder::Name)
        SortBy(tables, &TableData::table_name, descending);
    else
        SortBy(tables, key, descending);
    for (TableData& table : tables) table.isExpand = false;
    return tables;
}

std::string RunningTimeText(int64_t milliseconds) {
    return milliseconds == 0 ? engine::Terms::Text("krv_time_view")
                             : app::GetTimeStringDayHour_Digit(milliseconds);
}

engine::Routine AskForTables(const Group& group, std::function<void(const TableInfos*)> done) {
    packets::P_PC_Ver_RingGame_Table_Info_REQ request;
    request.gameOptinNo = group.game_option_No;
    return session::AskInTurn(
        request, [done = std::move(done)](const packets::P_PC_Ver_RingGame_Table_Info_RES* reply) {
            const bool good = reply && !commands::IsError(reply->errCd, "Container_TableListView");
            done(good ? &reply->datas : nullptr);
        });
}

engine::Routine FollowPlayers(int32_t table_no, std::function<void(const TablePlayers&)> show) {
    // The template takes the request by value, so its routine keeps a copy after this local is
    // gone.
    packets::P_PC_Ver_RingGame_Table_Detail_Info_REQ request;
    request.table_no = table_no;
    return FollowPlayers<packets::P_PC_Ver_RingGame_Table_Detail_Info_RES>(request, std::move(show));
}

}  // namespace lobby
