#pragma once

#include <deque>

#include "engine/core/component.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "net/session/dispatcher.h"
#include "net/session/relay_sessions.h"

namespace session {

// Tables that the player opens all at once, and that open one after the other, each as soon as the one before
// is there: on a phone its screen, in the PC program's lobby process its number. A lost link only delays
// them.
class ReservedOpenings : public engine::Tracked {
public:
    ReservedOpenings(engine::Component& owner, RelaySessions& tables, Dispatcher& dispatcher);

    // --- PC. The record's _gsNo is the key that the table will have.
    void Push_ReserveTableDataInfo(TableDataInfo info);  // unless three wait already
    void Push_ReserveTableDataInfo_Auto(TableDataInfo info) { waiting_.push_back(std::move(info)); }
    void ClearReserveTableDataInfo() { waiting_.clear(); }
    std::vector<int32> GetReserveTableGCKeyList() const;
    bool Has(const Wish& wish) const;  // among those that wait, on either program
    void Step();  // once per frame

    // --- Phone
    void Push_Reserve_RingGame_GS_Info_REQ(const packets::_s_p_group_view_data& group);
    // The next one may be asked for. A table's screen raises it when it is shown, and a refusal on the PC
    // too.
    bool isStandby_RingGame_GS_Info = true;

    void Clear();  // of either kind

private:
    void OnArrival(const Arrival& arrival);
    bool IsLastOneThere() const;
    void Open(const TableDataInfo& info);
    void CheckFreeChannel(const TableDataInfo& info);
    void OnFreeChannel(TableDataInfo info, const packets::P_Poker_Chip_Free_Channel_Chcek_RES& reply);
    engine::Routine OpenGroups();
    bool OpenGroup(const packets::_s_p_group_view_data& group);

    engine::Component& owner_;
    RelaySessions& tables_;

    std::deque<TableDataInfo> waiting_;
    double opened_at_ = -1;                // in seconds of real time; negative while none is being opened
    packets::List<int32> numbers_before_;  // of the tables that were open then

    std::deque<packets::_s_p_group_view_data> groups_;
    engine::RoutineSlot opening_groups_;
};

}  // namespace session
