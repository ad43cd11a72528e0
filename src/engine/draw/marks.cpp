#include "engine/draw/marks.h"

#include <algorithm>

namespace engine {
namespace {

// Where each hash stands in a frame. Made at the first question: most frames never ask.
class Places {
public:
    explicit Places(std::span<const MarkTrace> marks) : marks_(marks) {}

    // The first one from there on, or the number of marks.
    size_t Find(uint64_t hash, size_t from) {
        if (sorted_.empty()) {
            for (size_t i = 0; i < marks_.size(); ++i) sorted_.emplace_back(marks_[i].hash, i);
            std::sort(sorted_.begin(), sorted_.end());
        }
        const auto found = std::lower_bound(sorted_.begin(), sorted_.end(), std::pair(hash, from));
        return found != sorted_.end() && found->first == hash ? found->second : marks_.size();
    }

private:
    std::span<const MarkTrace> marks_;
    std::vector<std::pair<uint64_t, size_t>> sorted_;
};

// Whether a few marks have changed where they stand, which is the usual case and needs no search.
bool MeetAgainSoon(std::span<const MarkTrace> before, std::span<const MarkTrace> now) {
    constexpr size_t kFew = 8;
    for (size_t i = 1; i < std::min({kFew, before.size(), now.size()}); ++i)
        if (before[i].hash == now[i].hash) return true;
    return false;
}

}  // namespace

bool EndInMask(std::span<const Mark> marks) {
    int open = 0;
    for (const Mark& mark : marks) {
        open += std::holds_alternative<Mark::MaskBegin>(mark.what);
        open -= std::holds_alternative<Mark::MaskEnd>(mark.what);
    }
    return open > 0;
}

// The marks that it passes over stand in both frames, in the same order. Any such choice is right; a better
// one only makes the region smaller.
void AddChanges(std::span<const MarkTrace> before, std::span<const MarkTrace> now,
                std::span<const Retouch> retouched, Region& region) {
    Places in_before(before), in_now(now);
    size_t old = 0, next = 0;
    const auto retouches = [&] {
        while (!retouched.empty() && retouched[0].mark < next) retouched = retouched.subspan(1);
        return !retouched.empty() && retouched[0].mark == next && retouched[0].before == before[old].hash;
    };
    while (old < before.size() && next < now.size()) {
        if (before[old].hash == now[next].hash) {
            ++old, ++next;
        } else if (retouches()) {
            region.Add(retouched[0].pixels);
            ++old, ++next;
        } else if (MeetAgainSoon(before.subspan(old), now.subspan(next))) {  // one for the other
            region.Add(before[old++].bounds);
            region.Add(now[next++].bounds);
        } else {
            const size_t old_stays = in_now.Find(before[old].hash, next);
            const size_t next_was = in_before.Find(now[next].hash, old);
            const bool gone =
                old_stays == now.size() || (next_was < before.size() && next_was - old < old_stays - next);
            region.Add(gone ? before[old++].bounds : now[next++].bounds);
        }
    }
    for (const MarkTrace& mark : before.subspan(old)) region.Add(mark.bounds);
    for (const MarkTrace& mark : now.subspan(next)) region.Add(mark.bounds);
}

}  // namespace engine
