#pragma once

#include <span>
#include <vector>

#include "net/packets/core/types.h"
#include "slots/framework/base/types.h"

namespace slots {

// Where a machine's own values stand in `extras`. Each machine declares its own once, and reads no index
// itself:
//
//     constexpr Extra kMultiplier{.index = 0, .missing = 1};
//     constexpr Extra kStickyIds{.index = 10, .count = 20};
//
//     const ExtrasReader extras(info.extras);
//     display.SetCount(extras.Get(kMultiplier));
//     for (const int64 id : extras.All(kStickyIds)) ...
//
// The server may send fewer values than declared: what is missing reads as `missing`, and All is empty.
struct Extra {
    int32 index;
    int32 count = 1;
    int64 missing = 0;
};

class ExtrasReader {
public:
    explicit ExtrasReader(const std::vector<int64>& extras) : values_(extras) {}  // must outlive the reader

    bool Has(const Extra& extra) const { return size_t(extra.index) + size_t(extra.count) <= values_.size(); }
    int64 Get(const Extra& extra, int32 place = 0) const {
        const size_t index = size_t(extra.index) + size_t(place);
        return size_t(place) < size_t(extra.count) && index < values_.size() ? values_[index] : extra.missing;
    }
    bool IsOn(const Extra& extra, int32 place = 0) const { return Get(extra, place) > 0; }
    std::span<const int64> All(const Extra& extra) const {
        if (!Has(extra)) return {};
        return {values_.data() + extra.index, size_t(extra.count)};
    }

private:
    const std::vector<int64>& values_;
};

}  // namespace slots
