/*
 * Pins down how the packet core treats declarations, on a few small ones made for this purpose.
 * Action gathers the kinds of fields, while the smaller packets stand for the directions in which
 * content may travel. The tests compare exact bytes, JSON and log texts, so they fix formats and
 * not only that reading undoes writing. Damaged, incomplete and wrongly typed input has to be
 * refused.
 */
#include <gtest/gtest.h>

#include "net/packets/core/json.h"
#include "net/packets/core/log_text.h"
#include "net/packets/core/wire.h"
#include "tests/net/transport/bytes.h"

using transport::FromHex;
using transport::ToHex;

// Every odd case that a declaration can state, without the protocol's own packets.
namespace packets::odd_cases {

// Two names share 7, and joker goes on from there with 8. When a value is turned into text, the
// first of its names is used.
ENUM(Suit, uint8, club, diamond, heart = 7, also_heart = 7, joker)
FLAGS(Buttons, uint32, fold = 1, call = 2, any = 3)

struct Card {
    Suit suit{};
    int8 rank{};
    FIELDS(suit, rank)
};

struct Action : Request<21, 1402> {
    NESTED_ENUM(Way, uint16, chosen = 1, automatic = 2)

    Way way{};
    Buttons buttons{};
    uint32 state{};
    // Missing from FIELDS on purpose: it appears neither in the expected bytes nor in the JSON.
    int32 unlisted{};
    string ascii = "2.0";
    wstring wide;
    List<Card> cards;
    List<int16> numbers;
    List<wstring> names;
    List<Suit> suits;
    std::optional<Card> offer;
    bool sure{};
    float64 latitude{};
    string key;
    FIELDS(way, buttons, As<int64>(state), ascii, wide, cards, numbers, names, suits, offer, sure, latitude,
           Secret(key))
};

struct Answer : Reply<21, 1403> {
    int32 code{};
    List<uint8> seats;
    FIELDS(code, SignedCount(seats))
};

// Has the fields of Answer under an id of its own, 22/1.
struct AnswerTwin : SameFields<Answer, Push<22, 1>> {};

struct Spin : BothWays<Request<106, 1201>> {
    uint8 lines{};
    FIELDS(lines)
};

struct Empty : Request<101, 2094> {
    FIELDS()
};

// The tests for bytes, JSON and log text share these values, so a change here has to be followed
// in all their expectations.
Action FullAction() {
    Action action;
    action.way = Action::Way::automatic;
    action.buttons = Buttons::fold | Buttons::call;
    // The highest bit is set: if the value were widened with a sign, the upper four bytes would be
    // ff instead of 00.
    action.state = 0x80000000;
    action.wide = "é";
    // 99 is no declared suit, but has to pass through unchanged, as 63 in the bytes and as 99 in
    // the texts.
    action.cards = {{Suit::heart, -1}, {Suit(99), 2}};
    action.numbers = {-2};
    action.names = {"a", ""};
    action.suits = {Suit::diamond};
    action.offer = Card{};
    action.sure = true;
    action.latitude = 1;
    action.key = "k";
    return action;
}

TEST(PacketCore, WritesFieldsInOrderAndReadsThemBack) {
    const Action action = FullAction();
    // Numbers begin with their lowest byte, and lists with a count of two bytes. A string's count
    // includes a closing zero, so "2.0" has 4, and "é", two bytes long, has 3. An empty string is
    // a count of 0 with no closing zero.
    const std::string expected =
        "0200"               // way
        "03000000"           // buttons
        "0000008000000000"   // state, as an int64 without a sign
        "0400322e3000"       // ascii
        "0300c3a900"         // wide
        "020007ff6302"       // cards
        "0100feff"           // numbers
        "02000200610000 00"  // names
        "010001"             // suits
        "0000"               // offer
        "01"                 // sure
        "000000000000f03f"   // latitude
        "02006b00";          // key
    transport::ByteList written;
    ASSERT_TRUE(action.WriteContent(written));
    EXPECT_EQ(ToHex(written), ToHex(FromHex(expected)));

    const auto read = Decode<Action>(written);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->state, 0x80000000);
    EXPECT_EQ(ToHex(*Encode(*read)), ToHex(written));

    // No shorter beginning may pass for a whole packet, wherever the cut falls, even between two
    // fields.
    for (size_t size = 0; size < written.size(); ++size) {
        EXPECT_FALSE(Decode<Action>(transport::Bytes(written).first(size))) << size;
    }
    written.push_back(0);
    EXPECT_FALSE(Decode<Action>(written));
}

TEST(PacketCore, UnsetEmbeddedRecordCannotBeWritten) {
    Action action = FullAction();
    // The bytes have no mark for a missing record, since an offer is simply its two fields.
    // Writing must fail rather than shift what follows.
    action.offer.reset();
    transport::ByteList out;
    EXPECT_FALSE(action.WriteContent(out));
}

TEST(PacketCore, OnlyTheClientsOwnDirectionWorks) {
    // A code of 1, a count of 1 and the seat 5.
    const auto bytes = FromHex("01000000 0100 05");
    size_t index = 0;
    AnswerTwin answer;
    EXPECT_EQ(answer.high, 22);
    EXPECT_EQ(answer.low, 1);
    ASSERT_TRUE(answer.ReadContent(bytes, index));
    EXPECT_EQ(answer.seats, List<uint8>{5});

    transport::ByteList out;
    // Writing a packet that only the server sends reports success but yields no bytes. OtherEnd
    // takes the server's part and writes them.
    EXPECT_TRUE(answer.WriteContent(out));
    EXPECT_TRUE(out.empty());
    EXPECT_TRUE(OtherEnd(answer).WriteContent(out));
    EXPECT_EQ(out, bytes);

    Empty request;
    EXPECT_TRUE(request.ReadContent({}, index = 0));
    EXPECT_FALSE(request.ReadContent(bytes, index = 0));

    // A packet for both ways is read and written without OtherEnd.
    Spin spin;
    EXPECT_TRUE(spin.ReadContent(FromHex("09"), index = 0));
    EXPECT_TRUE(spin.WriteContent(out = {}));
    EXPECT_EQ(ToHex(out), "09");
}

TEST(PacketCore, SignedCountBelowOneIsAnEmptyList) {
    // ffff is -1 as a signed count, which gives an empty list. The further byte in the second case
    // then belongs to nothing, and the content is refused.
    EXPECT_TRUE(Decode<Answer>(FromHex("00000000 ffff")));
    EXPECT_FALSE(Decode<Answer>(FromHex("00000000 ffff 01")));
}

TEST(PacketCore, JsonKeepsOrderAndDefaults) {
    Action action = FullAction();
    const std::string text = ToJsonText(action);
    EXPECT_EQ(
        text,
        R"({"way":2,"buttons":3,"state":2147483648,"ascii":"2.0","wide":"é",)"
        R"("cards":[{"suit":7,"rank":-1},{"suit":99,"rank":2}],"numbers":[-2],"names":["a",""],"suits":[1],)"
        R"("offer":{"suit":0,"rank":0},"sure":true,"latitude":1.0,"key":"k"})");
    EXPECT_EQ(ToJsonText(*FromJson<Action>(engine::Json::parse(text))), text);

    // Null leaves the default in place. Names must match in case, so "Wide" is as unknown as
    // "new", and both are passed over.
    const auto sparse =
        FromJson<Action>(engine::Json::parse(R"({"ascii":null,"Wide":"x","new":[1],"numbers":[]})"));
    ASSERT_TRUE(sparse);
    EXPECT_EQ(sparse->ascii, "2.0");
    EXPECT_EQ(sparse->wide, "");

    // Text for a number, 70000 where 16 bits end at 65535, an object for a list, a number for a
    // record, for a bool and for a string, and two texts that are no object at all.
    for (const char* wrong : {R"({"way":"2"})", R"({"way":70000})", R"({"cards":{}})", R"({"cards":[1]})",
                              R"({"sure":1})", R"({"names":[1]})", "[]", "1"}) {
        EXPECT_FALSE(FromJson<Action>(engine::Json::parse(wrong))) << wrong;
    }
}

TEST(PacketCore, LogTextNamesValuesAndHidesSecrets) {
    EXPECT_EQ(LogText(Answer()), "odd_cases.Answer{code: 0, seats: []}");
    const std::string text = LogText(FullAction());
    // fold and call together are 3, which has a name of its own, so the log says any.
    EXPECT_NE(text.find("way: automatic, buttons: any, state: 2147483648"), text.npos) << text;
    EXPECT_NE(text.find("cards: [{suit: heart, rank: -1}, {suit: 99, rank: 2}]"), text.npos) << text;
    // Only the log text hides a secret; the JSON in the test above shows the same key as it is.
    EXPECT_NE(text.find("key: ***"), text.npos) << text;
}

TEST(PacketCore, EnumerationsKnowTheirNames) {
    EXPECT_EQ(ToText(Suit::also_heart), "heart");
    EXPECT_EQ(ToText(Suit::joker), "joker");
    EXPECT_EQ(ToText(Suit(50)), "50");
    EXPECT_EQ(FromText<Suit>("also_heart"), Suit::heart);
    // A number is accepted as text too, and 8 is what joker got by following 7.
    EXPECT_EQ(FromText<Suit>("8"), Suit::joker);
    EXPECT_EQ(FromText<Suit>("Heart"), std::nullopt);
    EXPECT_EQ(FromText<Suit>("Heart", LetterCase::kIgnored), Suit::heart);
    EXPECT_TRUE(IsDefined(Suit::joker));
    EXPECT_FALSE(IsDefined(Suit(50)));
    EXPECT_EQ(ToText(Action::Way::chosen), "chosen");
    EXPECT_TRUE(Has(Buttons::any, Buttons::call));
}

}  // namespace packets::odd_cases
