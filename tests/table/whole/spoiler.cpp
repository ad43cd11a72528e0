/*
 * Makes a damaged copy of a packet, with one field set to a value that can't occur. Spoil encodes
 * the real packet, reads it into a new one and sends a Spoiling visitor through its fields. The
 * visitor builds each field's path, asks ImpossibleFor for values by name and width, and stops at
 * the first change. What was tried is kept in the Spoiler, so repeated calls move on through the
 * cases.
 */
#include "tests/table/whole/spoiler.h"

#include <regex>

#include "net/packets/core/declarations.h"
#include "net/packets/core/wire.h"

namespace table {
namespace {

using namespace packets;

struct Impossible {
    int64 low, high;
};

std::optional<Impossible> ImpossibleFor(const std::string& name, Width width, int seat_count) {
    static const std::regex seat("seat(_?idx|_index|list)?$", std::regex::icase),
        card("cardval|cardlist|card_num", std::regex::icase), place("posNum|HiPos|CardPos|potIdx"),
        amount("chip|pot|account|premium|prize|buyin|^min$|^max$", std::regex::icase),
        no_amount("winLoss|change|_seq");  // may be negative, or count something else
    // Must come first, since a name may also match an amount: one with both "change" and "chip" is
    // left alone.
    if (std::regex_search(name, no_amount)) return {};
    if (width == Width::int64) {
        if (std::regex_search(name, amount)) return Impossible{-7'777'777, std::numeric_limits<int64>::max()};
    } else if (width < Width::int64) {
        // Comes before the seat pattern, which would match this name too and give it seat_count as
        // the high value.
        if (name == "byte_max_seat") return Impossible{0, 100};
        // Seats count from 0, so seat_count is the first index beyond the table: 6 at a table of
        // six.
        if (std::regex_search(name, seat)) return Impossible{-100, seat_count};
        if (std::regex_search(name, card)) return Impossible{-2, 53};
        if (std::regex_search(name, place)) return Impossible{-100, 100};
    }
    return {};
}

// Changes the first field that has a case left. Of a list, that is the first element.
class Spoiling : public Archive {
public:
    Spoiling(Spoiler& spoiler, std::string packet, int seat_count)
        : Archive(Use::kShows), spoiler_(spoiler), path_(std::move(packet)), seat_count_(seat_count) {}

    bool Visit(const Field& field) override {
        // True means go on to the next field; false ends the walk, because a change was made.
        if (!field.value) return true;
        const size_t length = path_.size();
        if (!field.Name().empty()) path_.append(".").append(field.Name());
        const bool goes_on = field.type.width >= Width::list ? VisitInside(field) : !Change(field);
        // Cuts off this field's name again, so that the next one starts from the path of what
        // holds them both.
        path_.resize(length);
        return goes_on;
    }

private:
    bool Change(const Field& field) {
        // Low is tried before high, so a path with " high" in the set is finished.
        if (field.type.members_text || spoiler_.tried.contains(path_ + " high")) return false;
        const auto values = ImpossibleFor(path_.substr(path_.rfind('.') + 1), field.type.width, seat_count_);
        if (!values) return false;
        const bool low = !spoiler_.tried.contains(path_ + " low");
        spoiler_.tried.insert(spoiler_.last = path_ + (low ? " low" : " high"));
        static_assert(std::endian::native == std::endian::little);
        // Two neighbouring width values share one size. Copying the low bytes relies on
        // little-endian order: -100 in one byte becomes 0x9C, which an unsigned field reads as
        // 156.
        std::memcpy(field.value, low ? &values->low : &values->high, size_t(1) << int(field.type.width) / 2);
        return true;
    }

    Spoiler& spoiler_;
    std::string path_;
    const int seat_count_;
};

}  // namespace

std::unique_ptr<Packet> Spoiler::Spoil(const Packet& real, int seat_count) {
    const uint32 id = Pid(real.high, real.low);
    std::unique_ptr<Packet> copy = MakePacket(id, false);
    size_t index = 0;
    ReadFields(*copy, Encode(real).value(), index);
    Spoiling spoiling(*this, EntryName(id, false), seat_count);
    // Fields answers true when the visitor was never stopped, so nothing was changed and no case
    // is left.
    return copy->Fields(spoiling) ? nullptr : std::move(copy);
}

}  // namespace table
