/*
 * Checks the layers a packet passes through: the readers and writers of single fields, the cipher,
 * and whole packets with their head. Written bytes are compared with fixed ones besides being read
 * back, since a mistake made alike on both sides would cancel out. The field functions report
 * failure by returning false, while the cipher and PacketObject::Received throw CustomException.
 */
#include <gtest/gtest.h>

#include "net/transport/aes256_cbc.h"
#include "net/transport/custom_exception.h"
#include "net/transport/packet_object.h"
#include "tests/net/transport/bytes.h"

namespace transport {
namespace {

enum class Suit : uint8_t { kSpades = 1, kHearts = 2 };

struct Record : pk_encoder {
    int32_t chips = 0;
    std::string name;

    bool ReadContent(Bytes buff, size_t& index) override {
        // Each reader moves the index on past what it took, and the chain stops at the first that
        // fails.
        return read_int(chips, buff, index) && read_wstring(name, buff, index);
    }
    bool WriteContent(ByteList& buffer) const override {
        return write_int(buffer, chips) && write_wstring(buffer, name);
    }
};

// Holds a field for each kind of reader. Reading, writing and kFilledContent must keep the same
// order, as nothing in the bytes tells one field from another.
struct Everything : pk_encoder {
    uint8_t u8 = 0;
    int8_t s8 = 0;
    uint16_t u16 = 0;
    int16_t s16 = 0;
    uint32_t u32 = 0;
    int32_t s32 = 0;
    uint64_t u64 = 0;
    int64_t s64 = 0;
    double real = 0;
    bool flag = false;
    Suit suit{};
    std::string ascii, text;
    std::vector<int16_t> shorts;
    std::vector<Suit> suits;
    std::vector<std::string> texts;
    std::vector<Record> records;

    // Segment and offset share one number, the segment in the upper 16 bits; they come back as
    // high 12 and low 1201.
    Everything() { set(12u << 16 | 1201); }
    bool ReadContent(Bytes b, size_t& i) override {
        return read_byte(u8, b, i) && read_sbyte(s8, b, i) && read_ushort(u16, b, i) &&
               read_short(s16, b, i) && read_uint(u32, b, i) && read_int(s32, b, i) &&
               read_ulong(u64, b, i) && read_long(s64, b, i) && read_double(real, b, i) &&
               read_bool(flag, b, i) && read_byte(suit, b, i) && read_string(ascii, b, i) &&
               read_wstring(text, b, i) && read_shorts(shorts, b, i) && read_bytes(suits, b, i) &&
               read_wstrings(texts, b, i) && read_list(records, b, i);
    }
    bool WriteContent(ByteList& b) const override {
        return write_byte(b, u8) && write_sbyte(b, s8) && write_ushort(b, u16) && write_short(b, s16) &&
               write_uint(b, u32) && write_int(b, s32) && write_ulong(b, u64) && write_long(b, s64) &&
               write_double(b, real) && write_bool(b, flag) && write_byte(b, uint8_t(suit)) &&
               write_string(b, ascii) && write_wstring(b, text) && write_shorts(b, shorts) &&
               write_bytes(b, suits) && write_wstrings(b, texts) && write_list(b, records);
    }
};

Everything Filled() {
    Everything packet;
    // Bytes within a number differ, so a wrong byte order would show: 0xFEDC must come out as DC
    // FE, and -300, which is 0xFED4, as D4 FE.
    packet.u8 = 0xFE, packet.s8 = -2, packet.u16 = 0xFEDC, packet.s16 = -300;
    packet.u32 = 0xFEDCBA98, packet.s32 = -1, packet.u64 = 0xFEDCBA9876543210, packet.s64 = -5'000'000'000;
    packet.real = 0.5, packet.flag = true, packet.suit = Suit::kHearts;
    // The first text loses its umlaut, as read_string and write_string know only ASCII: it is
    // written as "n?h". The second keeps its two characters of three bytes each.
    packet.ascii = "näh", packet.text = "한판";
    packet.shorts = {1, -1}, packet.suits = {Suit::kSpades}, packet.texts = {"", "b"};
    // The first record stays at its defaults, so a list element with an empty text is covered too.
    packet.records.resize(2);
    packet.records[1].chips = 7;
    packet.records[1].name = "x";
    return packet;
}

// Numbers have their lowest byte first. Lists and texts begin with a count of two bytes, and a
// text's count includes its closing zero: "n?h" has 4, the Korean text 7. An empty text is just
// the count 0000, with no closing zero.
const char* const kFilledContent =
    "FE FE DCFE D4FE 98BADCFE FFFFFFFF 1032547698BADCFE 000EFAD5FEFFFFFF 000000000000E03F 01 02"
    "0400 6E3F6800  0700 ED959CED8C9000"
    "0200 0100FFFF  0100 01  0200 0000 020062 00"
    "0200 00000000 0000 07000000 0200 7800";

TEST(Codec, WritesAndReadsEveryWidth) {
    const Everything packet = Filled();
    ByteList content;
    ASSERT_TRUE(packet.WriteContent(content));
    EXPECT_EQ(ToHex(content), ToHex(FromHex(kFilledContent)));

    Everything copy;
    size_t index = 0;
    ASSERT_TRUE(copy.ReadContent(content, index));
    EXPECT_EQ(index, content.size());
    EXPECT_EQ(copy.text, packet.text);
    EXPECT_EQ(copy.records.at(1).name, "x");
    // Writing the copy again compares all fields at once. The ASCII text could not be compared
    // with the original, as its umlaut has become a question mark.
    ByteList again;
    ASSERT_TRUE(copy.WriteContent(again));
    EXPECT_EQ(again, content);

    // Whatever is cut off, reading fails and stays inside the bytes.
    for (size_t size = 0; size < content.size(); ++size) {
        const ByteList shorter(content.begin(), content.begin() + ptrdiff_t(size));
        index = 0;
        EXPECT_FALSE(Everything().ReadContent(shorter, index)) << size;
    }
}

TEST(Codec, ReadsTextsOfOthers) {
    struct Case {
        const char* bytes;
        bool (*read)(std::string&, Bytes, size_t&);
        const char* text;  // none if reading fails
    };
    // A count of 3 with only two bytes behind it fails. The byte E9 is no ASCII and becomes "?",
    // or U+FFFD when read as UTF-8. F0 9F 83 is a proper beginning and is replaced as one, whereas
    // in ED A0 80 no two bytes belong together, so each is replaced by itself.
    const Case cases[] = {
        {"0000", pk_encoder::read_wstring, ""},
        {"0100 00", pk_encoder::read_wstring, ""},
        {"0300 4142", pk_encoder::read_wstring, nullptr},
        {"0300 4142 43", pk_encoder::read_wstring, "AB"},  // the last byte isn't looked at
        {"0400 41E942 00", pk_encoder::read_string, "A?B"},
        {"0400 41E942 00", pk_encoder::read_wstring, "A\uFFFDB"},
        {"0500 F09F8341 00", pk_encoder::read_wstring, "\uFFFDA"},           // a character that breaks off
        {"0400 EDA080 00", pk_encoder::read_wstring, "\uFFFD\uFFFD\uFFFD"},  // half a surrogate pair
    };
    for (const Case& c : cases) {
        // Starts with some text so that the cases with an empty result show that the reader
        // overwrites it.
        std::string text = "old";
        size_t index = 0;
        const ByteList bytes = FromHex(c.bytes);
        EXPECT_EQ(c.read(text, bytes, index), c.text != nullptr) << c.bytes;
        if (c.text) {
            EXPECT_EQ(text, c.text) << c.bytes;
            EXPECT_EQ(index, bytes.size()) << c.bytes;
        }
    }
}

TEST(Codec, ListsNeverOutgrowTheirBytes) {
    std::vector<int32_t> numbers;
    size_t index = 0;
    // Three numbers need 12 bytes and only 8 are there, so none is taken.
    EXPECT_FALSE(pk_encoder::read_ints(numbers, FromHex("0300 0100000002000000"), index));
    EXPECT_TRUE(numbers.empty());

    std::vector<Record> records;
    index = 0;
    // Elements of varying size are read one by one. The first takes six bytes, the two that remain
    // are too few for the next, and the first stays in the list.
    EXPECT_FALSE(pk_encoder::read_list(records, FromHex("0200 07000000 0000 0800"), index));
    EXPECT_EQ(records.size(), 1u);

    // An element that takes no bytes would never run out of them, so a bare count of FFFF could
    // demand 65,535 elements. read_list has to refuse it.
    struct Nothing : Record {
        bool ReadContent(Bytes, size_t&) override { return true; }
    };
    std::vector<Nothing> nothings;
    index = 0;
    EXPECT_FALSE(pk_encoder::read_list(nothings, FromHex("FFFF"), index));
}

TEST(Codec, KeepsToTheLimit) {
    const size_t limit = 10240;
    // One byte of room is left: the first write fills it and the second is refused.
    ByteList out(limit - 1);
    EXPECT_TRUE(pk_encoder::write_byte(out, 1));
    EXPECT_FALSE(pk_encoder::write_byte(out, 1));
    out.clear();
    // The count takes two bytes and the closing zero one, so this text fills the buffer to exactly
    // 10,240.
    EXPECT_TRUE(pk_encoder::write_wstring(out, std::string(limit - 3, 'a')));
    // The first size is one byte too long. With the closing zero the others no longer fit a count
    // of two bytes: 65,536 would wrap to 0 and 70,001 to 4,465.
    for (const size_t size : {limit - 2, size_t{65535}, size_t{70000}}) {
        out.clear();
        EXPECT_FALSE(pk_encoder::write_wstring(out, std::string(size, 'a'))) << size;
    }
}

const aes256_cbc& Cipher() {
    static const aes256_cbc cipher(
        FromHex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4"),
        FromHex("000102030405060708090a0b0c0d0e0f"));
    return cipher;
}

TEST(Cipher, MatchesThePublishedVector) {
    const ByteList plain = FromHex("6bc1bee22e409f96e93d7e117393172a");
    ByteList secret, back;
    Cipher().encrypt(plain, secret);
    // The padding always adds something, so a full block of 16 grows by another whole one. Only
    // the first block is compared with the vector.
    ASSERT_EQ(secret.size(), 32u);
    EXPECT_EQ(ToHex({secret.data(), 16}), "f553c79a34da3cb5493954418e8de90d");
    Cipher().decrypt(secret, back);
    EXPECT_EQ(back, plain);
}

TEST(Cipher, RefusesWhatCannotBe) {
    // The two bytes must still be there after the failed calls, which may not leave half a result
    // behind.
    ByteList out = {1, 2};
    EXPECT_THROW(Cipher().encrypt({}, out), CustomException);
    EXPECT_THROW(Cipher().decrypt(ByteList(15), out), CustomException);
    EXPECT_THROW(Cipher().decrypt(ByteList(16), out), CustomException);  // wrong padding
    EXPECT_EQ(out.size(), 2u);
    EXPECT_THROW(aes256_cbc(ByteList(16), ByteList(16)), CustomException);
    EXPECT_THROW(aes256_cbc(ByteList(32), ByteList(32)), CustomException);
    EXPECT_EQ(aes256_cbc::hex_to_bytes("0aFF"), (ByteList{0x0A, 0xFF}));
    // The first has an odd number of digits. The others contain a character that is no hex digit,
    // even where a number parser might accept the sign or the prefix.
    for (const char* text : {"0", "0g", "-1", "0x"})
        EXPECT_THROW(aes256_cbc::hex_to_bytes(text), CustomException);
}

TEST(Packet, TravelsWithAndWithoutCipher) {
    // Null stands for a packet that travels without a cipher.
    for (const aes256_cbc* aes : {static_cast<const aes256_cbc*>(nullptr), &Cipher()}) {
        ByteList direct, relayed;
        ASSERT_TRUE(Filled().write(direct, aes));
        ASSERT_TRUE(Filled().relay_write(-5, relayed, aes));

        const PacketObject received = PacketObject::Received(direct, aes);
        Everything copy;
        EXPECT_TRUE(copy.read(received));
        // A packet is read only in the way it was sent: read refuses one with a relay key, and
        // read_relay one without.
        EXPECT_FALSE(copy.read_relay(received));
        EXPECT_EQ(copy.high, 12);
        EXPECT_EQ(copy.low, 1201);
        EXPECT_EQ(copy.text, "한판");

        const PacketObject through_relay = PacketObject::Received(relayed, aes);
        EXPECT_TRUE(copy.read_relay(through_relay));
        EXPECT_FALSE(copy.read(through_relay));
        EXPECT_EQ(PacketHead::Read(through_relay._data)->relay_key, -5);
    }
}

TEST(Packet, IsReadWholeOrNotAtAll) {
    PacketObject packet;
    ASSERT_TRUE(Filled().write(packet._data, nullptr));
    packet._data.push_back(0);
    EXPECT_FALSE(Everything().read(packet));  // longer than it says
    // The length is now right again, so the refusal has to come from the zero that no field has
    // read.
    PacketHead::SetLength(packet._data);
    EXPECT_FALSE(Everything().read(packet));  // something left over

    struct Huge : Record {
        // One byte too many: a head of 8, a count of 2 and 10,231 bytes of content make 10,241.
        bool WriteContent(ByteList& out) const override { return write_bytes(out, ByteList(10'231)); }
    };
    ByteList out;
    EXPECT_FALSE(Huge().write(out, nullptr));
}

TEST(Packet, MalformedOnesAreRefused) {
    // Length, segment, offset, kind, flag; then the key of a relayed packet, and the content.
    const char* const cases[] = {
        "",
        "0700 6400 0100 00",
        "0700 6400 0100 00 00",                   // shorter than its head
        "0F00 6400 0100 01 00 0000000000000000",  // likewise, with a relay key
        "0900 6400 0100 00 00",                   // longer than what is there
        "FFFF 6400 0100 00 00",
        "0900 6400 0100 00 00 01",  // no cipher text
    };
    // A head has 8 bytes, or 16 with a relay key, so the lengths 7 and 15 are each one too short.
    for (const char* bytes : cases) {
        EXPECT_THROW(PacketObject::Received(FromHex(bytes), &Cipher()), CustomException) << bytes;
    }
    // More in the frame than the packet is no harm.
    EXPECT_EQ(PacketObject::Received(FromHex("0800 6400 0100 00 00 FFFF"), &Cipher())._data.size(), 8u);
}

}  // namespace
}  // namespace transport
