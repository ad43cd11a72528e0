/*
 * These tests hold for each row of the message table: a message is filled with seeded random
 * values through the field visitor, written to a frame, read back, and compared as JSON. Since the
 * seed alone decides the values, the same message can be built twice, once with some fields left
 * at their defaults, which gives the expected result for rows that drop fields. Further tests look
 * rows up by their ids, cut frames short and overwrite bytes of the body, to see what the reader
 * accepts.
 */
#include <gtest/gtest.h>

#include <random>
#include <set>
#include <sstream>

#include "net/packets/core/json.h"
#include "pc/link/codec.h"

namespace pc {
namespace {

using packets::Field;

// Splits at white space. An empty text gives no words, so traits that a row leaves empty need no
// case of their own.
std::multiset<std::string> Words(std::string_view text) {
    std::istringstream stream{std::string(text)};
    return {std::istream_iterator<std::string>(stream), {}};
}

// Gives fields random values and lists one or two elements. Those that are `spared` keep their defaults, and
// draw their random numbers all the same.
class Filler final : public packets::Archive {
public:
    Filler(unsigned seed, std::string_view spared)
        : Archive(Use::kFills), random_(seed), spared_(Words(spared)) {}

    bool Visit(const Field& field) override {
        seen.emplace(field.Name());
        const packets::Type& type = field.type;
        const uint64 bits = random_();
        if (spared_.contains(std::string(field.Name()))) return true;
        if (type.width <= Width::int64) {
            // Half the width's number is the power of two of its size: 4 and 5 both give 1 << 2,
            // so four bytes of the random number are copied.
            std::memcpy(field.value, &bits, size_t(1) << (size_t(type.width) / 2));
        } else if (type.width == Width::boolean) {
            *static_cast<bool*>(field.value) = bits % 2;
        } else if (type.width == Width::float64) {
            *static_cast<double*>(field.value) = double(bits) / 7;
        } else if (type.width <= Width::wstring) {
            // With bits = 29 this is one 'd' (29 % 4 = 1, 29 % 26 = 3); with 12 it is a lone "♠",
            // and with 4 it is empty.
            field.Text() = std::string(bits % 4, char('a' + bits % 26)) + (bits % 3 ? "" : "♠");
        } else {
            if (type.width == Width::list) type.resize(field.value, 1 + bits % 2);
            // What is inside draws from a generator of its own, so that sparing it shifts nothing.
            const std::mt19937_64 outer = std::exchange(random_, std::mt19937_64(bits));
            VisitInside(field);
            random_ = outer;
        }
        return true;
    }

    // Names are entered before the check for spared ones, so a spared field counts as seen, though
    // nothing inside it is visited.
    std::multiset<std::string> seen;

private:
    std::mt19937_64 random_;
    const std::multiset<std::string> spared_;
};

// Rows without a record carry a packet, whose fields are reached through the base type.
const packets::Type& ContentType(const Row& row) {
    return row.record ? *row.record : packets::TypeOf<packets::Packet>::value;
}

Message Random(const Row& row, unsigned seed, std::string_view spared = {}) {
    Message message(row);
    Filler filler(seed, spared);
    ContentType(row).fields(message.Content(), filler);
    return message;
}

engine::Json Shown(const Message& message) { return ToJson(ContentType(*message.row), message.Content()); }

TEST(AllMessages, AreFoundByTypeIdAndByWhatTheyCarry) {
    for (const Row& row : Rows()) {
        SCOPED_TRACE(row.name);
        // Compares addresses, so two rows that shared an id would fail here for one of the two.
        EXPECT_EQ(FindByTypeId(row.TypeId()), &row);
        EXPECT_EQ(row.record ? FindByRecord(*row.record) : FindByPacketId(row.pid, row.direction), &row);
        EXPECT_TRUE(Message(row).Content()) << "its packet goes the other way";
    }
}

TEST(AllMessages, OddCasesNameFieldsThatExist) {
    for (const Row& row : Rows()) {
        const Traits& traits = row.traits;
        std::string names = fmt::format("{} {} {}", traits.key_field, traits.without, traits.last);
        for (const auto& other : traits.as) names.append(" ").append(other.field);
        // Filling gives each list at least one element, so names that occur inside list elements
        // are seen too.
        Filler filler(1, {});
        ContentType(row).fields(Message(row).Content(), filler);
        for (const std::string& name : Words(names))
            EXPECT_TRUE(filler.seen.contains(name)) << row.name << " has no " << name;
    }
}

TEST(AllMessages, ArriveAsSentButForWhatTheRowLeavesOut) {
    constexpr int64 kKey = 0x1122334455667788;
    for (const Row& row : Rows()) {
        for (unsigned seed = 1; seed <= 4; ++seed) {
            SCOPED_TRACE(row.name);
            const Message sent = Random(row, seed);
            const auto frame =
                sent.packet ? WriteCopy(*sent.packet, kKey, row.direction) : Write(row, sent.Content(), 0);
            ASSERT_TRUE(frame);
            const auto read = Read(*frame, row.direction);
            ASSERT_TRUE(read);
            ASSERT_EQ(read->row, &row);

            // The same seed builds the message again, now with the fields that the row leaves out
            // at their defaults, which is how they must arrive.
            const engine::Json expected = Shown(Random(row, seed, row.traits.without));
            EXPECT_EQ(Shown(*read), expected);
            if (row.traits.key_field.empty()) {
                EXPECT_EQ(read->gcKey, row.KeyPlace() == Key::kNone ? 0 : kKey);
            } else {
                // Where a member holds the key, its random value comes back and not the kKey that
                // was handed to the writer.
                EXPECT_EQ(read->gcKey, expected[std::string(row.traits.key_field)].get<int64>());
            }
        }
    }
}

TEST(AllMessages, AreRefusedWhereverTheyAreCutOff) {
    for (const Row& row : Rows()) {
        const Frame frame = *Write(row, Random(row, 1).Content(), 1);
        for (size_t size = 0; size < frame.size(); ++size)
            ASSERT_FALSE(Read(std::span(frame).first(size), row.direction)) << row.name << " at " << size;
    }
}

TEST(AllMessages, SpoiltBodiesHoldNoMoreThanTheirBytes) {
    std::mt19937 random(1);
    for (const Row& row : Rows()) {
        const Frame sound = *Write(row, Random(row, 1).Content(), 1);
        // A frame of four bytes has no body to spoil, and the modulo below would divide by zero.
        for (int round = 0; round < 20 && sound.size() > 4; ++round) {
            Frame spoilt = sound;
            // Half of the new bytes are 0x7F: as the top byte of a four-byte count it promises
            // over two billion elements.
            for (int i = 0; i < 3; ++i)
                spoilt[4 + random() % (spoilt.size() - 4)] = uint8(random() % 2 ? 0x7F : random());
            const auto read = Read(spoilt, row.direction);
            if (!read) continue;
            // A frame may still be readable after this. Written again it must not have grown, as
            // it would if a list took its size from a count that the bytes don't back.
            EXPECT_LE(Write(row, read->Content(), read->gcKey).value().size(), spoilt.size()) << row.name;
        }
    }
}

}  // namespace
}  // namespace pc
