/*
 * Checks reading, taking apart and writing of JSON that may not be what the program expects.
 * Members are taken into typed variables without conversion, broken texts are reported in the log
 * with source and line, and a text cut within a character must not spoil its neighbours.
 */
#include "engine/data/json.h"

#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

TEST(Json, TakesOnlyTheExactType) {
    Json object =
        *ParseJson(R"({"n":0,"t":"0","b":true,"big":18446744073709551615,"x":1.5,"none":null,"l":[1]})", "");
    int number = 7;
    EXPECT_TRUE(TakeMember(object, "n", number));
    EXPECT_EQ(number, 0);
    // No conversion takes place: a text "0", true, a number too big for int, a fraction and a list
    // are all refused.
    for (const char* name : {"t", "b", "big", "x", "l"})
        EXPECT_FALSE(TakeMember(object, name, number)) << name;
    // Null, another spelling and a missing member are no errors. They leave the variable as it
    // was, so its earlier value serves as the default.
    for (const char* name : {"none", "N", "absent"}) EXPECT_TRUE(TakeMember(object, name, number)) << name;
    EXPECT_EQ(number, 0);
    uint64_t big = 0;
    EXPECT_TRUE(TakeMember(object, "big", big));
    EXPECT_EQ(big, UINT64_MAX);
    // An enum is taken by its underlying type: 200 fits uint8_t, 300 doesn't.
    enum class Kind : uint8_t { Gold = 200 } kind{};
    EXPECT_TRUE(TakeJson(200, kind));
    EXPECT_EQ(kind, Kind::Gold);
    EXPECT_FALSE(TakeJson(300, kind));
    bool flag = false;
    EXPECT_FALSE(TakeJson(1, flag));
    EXPECT_FALSE(TakeMember(Json::array(), "n", number));

    // A number gives its digits, a text itself without quotes, null nothing and a list its JSON:
    // "0", "0", "" and "[1]".
    EXPECT_EQ(MemberText(object, "n") + MemberText(object, "t") + MemberText(object, "none") +
                  MemberText(object, "l"),
              "00[1]");
}

TEST(Json, WritesTheSameTextForTheSameData) {
    Json object;
    // Members keep the order in which they were added, so z stays before a.
    object["z"] = INT64_MIN;
    object["a"] = "\xff가";
    EXPECT_EQ(JsonText(object), "{\"z\":-9223372036854775808,\"a\":\"\uFFFD가\"}");
    EXPECT_EQ(JsonText(Json{{"a", 1}}, 2), "{\n  \"a\": 1\n}");
}

TEST(Json, BrokenTextIsReportedWithItsLine) {
    harness::ExpectError("parse_error");
    harness::ExpectError("nested too deeply");
    std::vector<std::string> logged;
    auto listening = ListenToLog([&](const LogEvent& event) { logged.push_back(event.text); });
    // The listener still hears the errors while this is off. It is a global switch, so it has to
    // be turned on again below.
    SetLogWritten(false);
    EXPECT_FALSE(ParseJson("{\n\"a\": 1,\n\"b\": x}", "shop.json"));
    EXPECT_FALSE(ParseJson("", "reply"));
    EXPECT_FALSE(ParseJson(std::string(100'000, '['), "deep"));
    SetLogWritten(true);
    using testing::StartsWith;
    EXPECT_THAT(logged, testing::ElementsAre(StartsWith("shop.json:3: "), StartsWith("reply:1: "),
                                             StartsWith("deep: ")));
    // Brackets within texts, even after an escaped quote, don't count as nesting.
    EXPECT_TRUE(ParseJson(R"(["[[[\"[", "{"])", ""));
}

TEST(Json, ATextThatIsCutWithinACharacterLeavesTheRestReadable) {
    // Two bytes of a three-byte letter give two replacement characters, half of a surrogate pair
    // gives one. A whole pair is read as its emoji, and an escaped backslash before ud83d is plain
    // text.
    for (const auto& [cut, read] :
         {std::pair("Hi \xEC\x95", "Hi \uFFFD\uFFFD"), std::pair("Hi \\ud83d", "Hi \uFFFD"),
          std::pair("\\uDE00 \\ud83d\\ude00 \\\\ud83d", "\uFFFD 😀 \\ud83d")}) {
        // The cut ends right before the closing quote, which must not be swallowed with it, or the
        // second row would be lost. Doubled braces are fmt's way to write one.
        const std::string list = fmt::format(R"([{{"text":"{}"}},{{"text":"Bye 안녕"}}])", cut);
        // A failed parse becomes an empty value, so it fails the check of the size instead of
        // being dereferenced.
        for (const Json& rows : {ReadJson(list), ParseJson(list, "list").value_or(Json())}) {
            ASSERT_EQ(rows.size(), 2u) << cut;
            EXPECT_EQ(MemberText(rows[0], "text"), read);
            EXPECT_EQ(MemberText(rows[1], "text"), "Bye 안녕");
        }
    }
}

}  // namespace
}  // namespace engine
