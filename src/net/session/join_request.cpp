#include "net/session/join_request.h"

#include "net/session/session_host.h"

namespace session {

TableDataInfo JoinRequestOf(const packets::_s_p_group_view_data& group) {
    using FreeChannel = packets::_e_poker_chip_free_channel_type;
    // The servers mark the free channel's tables for two by this word in their name only.
    const bool free_channel = group.max_seat == 2 && group.group_name.find("자유") != std::string::npos;
    return {._connectGameType = group.si_no,
            ._gameOption = packets::uint32(group.game_option_No),
            ._poker_chip_free_channel_type = free_channel ? FreeChannel::random_join : FreeChannel::none,
            .wish = Wish::AnySeat(group.si_no, group.game_option_No)};
}

void ConnectOnce(RelaySessions& tables, const std::string& ip, int port, int64 gc_key) {
    // From the first reply on, the key has a session.
    const TableDataInfo* info = tables.GetTableDataInfo(gc_key);
    if (!info || tables.IsConnectedGSKey(gc_key)) return;
    if (const auto known = tables.OtherKeyOf(*info, gc_key)) {
        tables.RemoveTableDataInfo(gc_key);
        TableSlots->Release(gc_key);
        return TableViews->GoToTable(*known);
    }
    tables.RelayConnect(ip, port, gc_key);
}

}  // namespace session
