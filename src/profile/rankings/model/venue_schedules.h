#pragma once

#include <map>

#include "profile/rankings/model/venue_rows.h"

namespace rankings {

// The periods for which venues and their players are ranked, as far as the server has listed them. Those of
// each kind run from the newest to the oldest.
class VenueSchedules {
public:
    using Schedule = packets::_s_schedule_info;
    static constexpr packets::uint16 kPage = 100;

    void Clear() { *this = {}; }
    void Add(const packets::P_PUB_Schedule_Lists_RES& page);
    bool IsEmpty() const { return known_ == 0; }
    bool HasMore() const { return known_ < total_; }
    packets::uint16 NextPage() const { return packets::uint16(pages_ + 1); }

    size_t Count(VenueKind kind) const;
    const Schedule* At(VenueKind kind, size_t index) const;    // null behind the last one
    size_t IndexOf(VenueKind kind, packets::uint64 id) const;  // 0, the newest, when it isn't there
    // The id of the one that ran when another kind's ended, or 0.
    packets::uint64 Beside(VenueKind kind, const Schedule& other) const;

private:
    std::map<VenueKind, std::vector<Schedule>> schedules_;
    size_t known_ = 0, total_ = 0;
    int pages_ = 0;
};

}  // namespace rankings
