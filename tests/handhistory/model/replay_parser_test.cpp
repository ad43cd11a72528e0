/*
 * Feeds the replay parser small blocks written out by hand, and checks what it reads as well as
 * the message it leaves when it refuses. TextOf turns hex into the Base64 text that the parser
 * takes, so a case is just the bytes of the body. The caller names the tournament, and for a hand
 * its number too, and a block that tells of another is refused. The last test covers how a
 * tournament's name is chosen by language.
 */
#include "handhistory/model/replay_parser.h"

#include <gtest/gtest.h>

#include "engine/content/terms.h"
#include "engine/data/encoding.h"

namespace handhistory {
namespace {

// A stored QuickLZ block with the short header.
std::string TextOf(const char* hex) {
    // The header is a flag byte, the size with the header and the size without it. Three bytes of
    // body give 6 and 3. Each size has a single byte, so a body can have at most 252.
    const std::string body = engine::FromHex(hex).value();
    return engine::ToBase64(std::string{'\x44', char(body.size() + 3), char(body.size())} + body);
}

TEST(ReplayParserTest, AHandOrWhatIsWrongWithIt) {
    // Tournament 5, hand 7, the count; then kind, a number that means nothing, and the record's bytes.
    const std::pair<std::string, const char*> kCases[] = {
        {"", "unpacking buf_ null or empty!"},
        {"?", "the text is not Base64"},
        {engine::ToBase64("\x47\x09\x01\x01\x01\xff\xff\xff\x7f"),
         "the compressed block is damaged, or too large"},
        {TextOf("050801"), "tourney_id or stageno is not valid! 5 5 8 7"},
        {TextOf("050700"), "success"},
        {TextOf("0507010100c400"), "unknown packet 1"},
        {TextOf("0507010300c407040002a0400000"), "bet_info unpacking failed!"},
        {TextOf("0507020300c407030002a04000000900c4020900"), "show unpacking failed!"},
        {TextOf("0507010500c4050500cdffff"), "hole_cards unpacking failed!"},
    };
    // Shared by all cases on purpose: a refusal must leave the list empty, also when it comes
    // after some records were read. A hand with a count of 0 is refused as well, though its
    // message is "success".
    std::vector<ReplayRecord> records;
    std::string error;
    for (const auto& [text, why] : kCases) {
        EXPECT_FALSE(replay_parser::unpacking(text, 5, 7, records, error));
        EXPECT_EQ(error, why);
        EXPECT_TRUE(records.empty());
    }
    ASSERT_TRUE(
        replay_parser::unpacking(TextOf("050701077fc40e07ce00015180c4040102030400c0"), 5, 7, records, error));
    EXPECT_EQ(std::get<turn>(records.at(0)).community_cards, CardBytes({1, 2, 3, 4}));
    EXPECT_EQ(std::get<turn>(records.at(0)).to_datatime(), engine::ReadDate("1970-01-02"));
}

TEST(ReplayParserTest, EntrantsOfAnotherTournamentOrWithTooManyChipsAreRefused) {
    final_entrant entrants;
    std::string error;
    const std::string text = TextOf("0100050001020304010aa141a09109");
    EXPECT_TRUE(replay_parser::unpacking(text, 5, entrants, error));
    EXPECT_FALSE(replay_parser::unpacking(text, 6, entrants, error));
    // Looked at after the refusal for tournament 6, so a refused call must not leave the list
    // empty.
    EXPECT_EQ(entrants.users.at(0).nick_name, "A");
    EXPECT_FALSE(replay_parser::unpacking(TextOf("010005000102030401cf0000000100000000a141a09109"), 5,
                                          entrants, error));
}

TEST(ReplayParserTest, ATournamentHasItsNameInThePlayersLanguage) {
    const std::vector<tourney_name> names{{e_language::_korea_, "선데이"}, {e_language::_english_, "Sunday"}};
    // Japanese has no name in the list and falls back to English.
    for (const auto& [language, name] : {std::pair("JP", "Sunday"), {"KO", "선데이"}, {"EN", "Sunday"}}) {
        engine::Terms::SetLanguage(language);
        EXPECT_EQ(NameOf(names), name) << language;
    }
    // English is still set from the loop's last round. With neither that language nor the English
    // fallback at hand, the name that exists is used.
    EXPECT_EQ(NameOf({names[0]}), "선데이");
}

}  // namespace
}  // namespace handhistory
