#pragma once

#include <memory>
#include <vector>

#include "tournament/model/mtt_list_info.h"

namespace tournament {

using ListType = MTT_ListInfo::ListType;

// One row of a list of tournaments. It holds exactly one of the three records, and the keys to sort by.
struct mtt_list_totalInfo {
    explicit mtt_list_totalInfo(const packets::_s_mtt_list_info& record);
    explicit mtt_list_totalInfo(const packets::_s_mtt_my_list_info& record);
    explicit mtt_list_totalInfo(const packets::_s_mtt_list_result_info& record);

    // For the badge and the popups. It shares the record's public part.
    MTT_ListInfo Info(bool is2ndCurrency, bool isUpdate = false, MTT_ListInfo::Section section = {}) const;

    const packets::_s_mtt_list_public_info* data;  // of the record that is held
    std::shared_ptr<packets::_s_mtt_list_info> listInfo_normal;
    std::shared_ptr<packets::_s_mtt_my_list_info> listInfo_my;
    std::shared_ptr<packets::_s_mtt_list_result_info> listInfo_result;

    bool top_option = false;  // pinned to the top: the phone's flag, until the PC list puts its own here
    int32 start_time = 0;
    int64 buyin = 0;
    int64 total_prize = 0;
    int64 end_time = 0;
    int32 state_order = -1;  // the PC list's rank of its state
};

using ListEntries = std::vector<mtt_list_totalInfo>;

// Open tournaments: the pinned ones first, each group by its start. The player's own: the latest start first.
// Results: the latest end first.
void SortForList(ListEntries& entries, ListType list);

}  // namespace tournament
