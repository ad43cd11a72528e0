/*
 * Collects schedules page by page into a list for each kind, latest start first, and finds them by
 * index, id or time.
 */
#include "profile/rankings/model/venue_schedules.h"

#include <algorithm>

namespace rankings {

void VenueSchedules::Add(const packets::P_PUB_Schedule_Lists_RES& page) {
    for (const Schedule& schedule : page.schedules) schedules_[schedule.type].push_back(schedule);
    for (auto& [kind, schedules] : schedules_)
        std::ranges::stable_sort(schedules, std::greater(), &Schedule::start_time);
    known_ += page.schedules.size();
    // An empty page ends the count: with 30 known and 35 announced, the total becomes 30.
    total_ = page.schedules.empty() ? known_ : page.total_size;
    ++pages_;
}

size_t VenueSchedules::Count(VenueKind kind) const {
    const auto found = schedules_.find(kind);
    return found == schedules_.end() ? 0 : found->second.size();
}

const VenueSchedules::Schedule* VenueSchedules::At(VenueKind kind, size_t index) const {
    // The pointer holds only until the next Add, which may move the schedules.
    return index < Count(kind) ? &schedules_.at(kind)[index] : nullptr;
}

size_t VenueSchedules::IndexOf(VenueKind kind, packets::uint64 id) const {
    for (size_t i = 0; i < Count(kind); ++i)
        if (At(kind, i)->schedule_id == id) return i;
    // An unknown id gives 0 too, the same as the first schedule.
    return 0;
}

packets::uint64 VenueSchedules::Beside(VenueKind kind, const Schedule& other) const {
    // Latest first, so the first match is the last one to start before `other` ends.
    for (size_t i = 0; i < Count(kind); ++i)
        if (At(kind, i)->start_time < other.end_time) return At(kind, i)->schedule_id;
    return 0;
}

}  // namespace rankings
