/*
 * Puts the declared packets through the same checks without naming them one by one. ForEachPacket
 * makes each packet that can be made, lets Filler give it random content and hands it to a check:
 * that it reads back, that a wrong length is refused, and that damaged counts don't blow up its
 * lists. The last test works on raw memory instead: it makes each record twice over different
 * bytes and compares what the constructor left. Filler, ElementCounter and Coverage are archives,
 * so they reach the fields by the same visits.
 */
#include <gtest/gtest.h>

#include <random>

#include "net/packets/core/declarations.h"
#include "net/packets/core/json.h"
#include "net/packets/core/wire.h"
#include "tests/net/transport/bytes.h"

namespace packets {
namespace {

using transport::ByteList;
using transport::Bytes;

// Gives every field a random value, and every list up to two elements.
class Filler final : public Archive {
public:
    explicit Filler(std::mt19937& random) : Archive(Use::kFills), random_(random) {}

    // Relies on the order of Width: integers first, then boolean, float64, the strings, and at the
    // end what contains other fields.
    bool Visit(const Field& field) override {
        constexpr size_t kSizes[] = {1, 1, 2, 2, 4, 4, 8, 8};
        const Type& type = field.type;
        if (type.width <= Width::int64) {
            // The generator yields 32 bits at a time, so two draws make up 64. Only as many bytes
            // as the field has are copied, or its neighbours would be overwritten.
            const uint64 bits = uint64(random_()) << 32 | random_();
            std::memcpy(field.value, &bits, kSizes[size_t(type.width)]);
        } else if (type.width == Width::boolean) {
            *static_cast<bool*>(field.value) = random_() % 2;
        } else if (type.width == Width::float64) {
            *static_cast<float64*>(field.value) = random_() / 8.0;
        } else if (type.width <= Width::wstring) {
            *static_cast<std::string*>(field.value) = std::string(random_() % 4, char('a' + random_() % 26));
        } else {
            // The list needs its size of 0, 1 or 2 before the visit goes inside, since that visits
            // the elements which exist by then.
            if (type.width == Width::list) type.resize(field.value, random_() % 3);
            return VisitInside(field);
        }
        return true;
    }

private:
    std::mt19937& random_;
};

class ElementCounter final : public Archive {
public:
    ElementCounter() : Archive(Use::kShows) {}

    bool Visit(const Field& field) override {
        // Numbers and texts hold no elements, and without a value there is no list whose size
        // could be asked.
        if (field.type.width < Width::list || !field.value) return true;
        if (field.type.width == Width::list) elements += field.type.size(field.value);
        return VisitInside(field);
    }

    size_t elements = 0;
};

template <class Check>
void ForEachPacket(Check check) {
    // The seed is fixed, so a failure comes back in the next run. One generator serves all
    // packets, so a new declaration changes the content of those after it.
    std::mt19937 random(1);
    for (const Declaration& declaration : Declarations()) {
        if (!declaration.make) continue;
        SCOPED_TRACE(NameOf(*declaration.type));
        const std::unique_ptr<Packet> packet(declaration.make());
        Filler filler(random);
        packet->Fields(filler);
        check(*packet, declaration, random);
        // An ASSERT leaves only the check, not this loop. Stopping here keeps one mistake in the
        // core from being reported for each further packet.
        if (testing::Test::HasFailure()) return;
    }
}

bool Reads(const Declaration& declaration, Bytes bytes) {
    const std::unique_ptr<Packet> packet(declaration.make());
    size_t index = 0;
    // Fields that could be read are not enough: bytes left over count as a failure too.
    return ReadFields(*packet, bytes, index) && index == bytes.size();
}

TEST(AllPackets, AreFoundById) {
    // The direction is part of the key. 21/1402 is known only towards the server; the other way
    // its name falls back to the two numbers.
    const std::tuple<uint32, bool, const char*, bool> cases[] = {
        {Pid(21, 1402), true, "Select_REQ", true},
        {Pid(21, 1402), false, "21/1402", false},
        {Pid(100, 1222), true, "InBox_Received_history_REQ", true},  // one id, two packets
        {Pid(100, 1222), false, "Limit_Buy_Pay_RES", true},
        {Pid(101, 1089), true, "MTT_TicketBox_REQ_V2", true},  // not the name of its class
        {Pid(100, 9002), false, "Server_Error_INFO", false},   // a name alone
    };
    for (const auto& [pid, to_server, name, exists] : cases) {
        EXPECT_EQ(EntryName(pid, to_server), name);
        EXPECT_EQ(MakePacket(pid, to_server) != nullptr, exists) << name;
    }
}

TEST(AllPackets, ReadBackWhatWasWritten) {
    ForEachPacket([](const Packet& packet, const Declaration& declaration, std::mt19937&) {
        const ByteList bytes = *Encode(packet);
        const std::unique_ptr<Packet> copy(declaration.make());
        size_t index = 0;
        ASSERT_TRUE(ReadFields(*copy, bytes, index));
        // An index short of the end would mean that something was written which the reader doesn't
        // know.
        EXPECT_EQ(index, bytes.size());
        EXPECT_EQ(ToJsonText(*copy), ToJsonText(packet));
    });
}

TEST(AllPackets, RefuseContentThatIsCutOffOrTooLong) {
    ForEachPacket([](const Packet& packet, const Declaration& declaration, std::mt19937& random) {
        ByteList bytes = *Encode(packet);
        // Empty content can't be cut any shorter, and the remainder by 0 would be undefined.
        // Otherwise 0 to size - 1 bytes are kept.
        if (!bytes.empty()) {
            EXPECT_FALSE(Reads(declaration, Bytes(bytes).first(random() % bytes.size())));
        }
        bytes.push_back(0);
        EXPECT_FALSE(Reads(declaration, bytes));
    });
}

TEST(AllPackets, SpoiltContentMakesNoMoreElementsThanItHasBytes) {
    ForEachPacket([](const Packet& packet, const Declaration& declaration, std::mt19937& random) {
        const ByteList sound = *Encode(packet);
        for (int round = 0; round < 20 && !sound.empty(); ++round) {
            // Three places, which may coincide, are overwritten, about half of them with 0xFF: two
            // such bytes in a list's count would announce 65535 elements.
            ByteList spoilt = sound;
            for (int i = 0; i < 3; ++i)
                spoilt[random() % spoilt.size()] = uint8(random() % 2 ? 0xFF : random());
            const std::unique_ptr<Packet> copy(declaration.make());
            size_t index = 0;
            // The result doesn't matter, as some damage still reads well. What counts is how much
            // the reader has built by then.
            ReadFields(*copy, spoilt, index);
            ElementCounter counter;
            copy->Fields(counter);
            EXPECT_LE(counter.elements, spoilt.size());
        }
    });
}

// Notes what each byte of a new record belongs to, and what the record's constructor left there.
class Coverage final : public Archive {
public:
    enum Owner : char { kNone, kNumber, kObject };

    Coverage(const char* record, size_t size) : Archive(Use::kFills), owners(size), record_(record) {}

    bool Visit(const Field& field) override {
        // The snapshot is taken during the visit, while the record exists. If no field is visited,
        // it stays empty and the test has nothing to compare.
        bytes.assign(record_, record_ + owners.size());
        if (field.type.width == Width::record) return VisitInside(field);
        constexpr size_t kSizes[] = {
            1, 1, 2, 2, 4, 4, 8, 8, 8, 1, sizeof(string), sizeof(wstring), sizeof(List<int>)};
        const auto start = size_t(static_cast<const char*>(field.value) - record_);
        // A field that is sent as another type is visited through a value outside the record. Its
        // offset is then too large, also for an address before the record, as the difference wraps
        // around. The member itself stays without an owner.
        if (start >= owners.size()) return travels_as_another_type = true;
        const Owner owner = field.type.width <= Width::boolean ? kNumber : kObject;
        std::fill_n(owners.begin() + ptrdiff_t(start), kSizes[size_t(field.type.width)], owner);
        return true;
    }

    std::vector<Owner> owners;
    std::vector<char> bytes;
    bool travels_as_another_type = false;

private:
    const char* const record_;
};

Coverage Cover(const Type& type, char fill) {
    // Elements of this type give the record the strictest ordinary alignment. If one has 16 bytes,
    // a record of 40 gets 40 / 16 + 1 = 3 of them.
    std::vector<std::max_align_t> memory(type.bytes / sizeof(std::max_align_t) + 1);
    char* const record = reinterpret_cast<char*>(memory.data());
    std::fill_n(record, type.bytes, fill);
    Coverage coverage(record, type.bytes);
    type.new_fields(record, coverage);
    return coverage;
}

// Byte for byte, a new record must leave nothing to chance: two that were made on different memory are equal
// wherever a member was set. What was set and is no field is a member that FIELDS forgot.
TEST(AllPackets, EveryMemberIsListedAndHasADefault) {
    // Those of the slots know whether their extras were given at all.
    const std::set<std::string> have_members_that_never_travel = {
        "_s_game_history_depth_2_data", "EnterData", "BetData", "SpinData", "ChoiceData", "SpecialData"};
    constexpr size_t kPacketHead = 15;  // what the base class of packets sets itself

    for (const Declaration& declaration : Declarations()) {
        const std::string name = NameOf(*declaration.type);
        if (!declaration.type->new_fields || have_members_that_never_travel.contains(name)) continue;
        // A byte that the constructor doesn't touch stays 0x55 here and 0x2A in the other copy, so
        // equal bytes are those that were set.
        const Coverage one = Cover(*declaration.type, 0x55);
        const Coverage other = Cover(*declaration.type, 0x2A);
        bool all_set = true;
        bool all_listed = true;
        for (size_t i = declaration.make ? kPacketHead : 0; i < one.bytes.size(); ++i) {
            const bool set = one.bytes[i] == other.bytes[i];
            if (one.owners[i] == Coverage::kNumber) all_set &= set;
            // Padding has no owner and is not set, so it passes. Bytes of strings and lists are
            // not judged, since these may hold addresses that differ between the copies.
            if (one.owners[i] == Coverage::kNone) all_listed &= !set;
        }
        EXPECT_TRUE(all_set) << name << " has a number without a default";
        EXPECT_TRUE(all_listed || one.travels_as_another_type)
            << name << " has a member that is not in FIELDS";
    }
}

}  // namespace
}  // namespace packets
