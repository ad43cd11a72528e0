/*
 * Checks the short texts, colours and images that the screens show for cards, games, missions,
 * players and lists, and the helpers that parse, clean and cut text. The fixture puts one text and
 * two images into the world; functions that fill widgets are called on these and the widgets are
 * then read back. Other functions simply return a string. Some results depend on the language or
 * flag setting or on a stored preference, which the test sets first.
 */
#include "app/game_setting_manager.h"
#include "app/palette.h"
#include "app/text/game_labels.h"
#include "app/text/hands.h"
#include "app/text/players.h"
#include "app/text/texts.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/shared/account.h"
#include "tests/app/text/text_test.h"

namespace app {
namespace {

using engine::Terms;
using packets::_e_si_no;
using packets::tour::_e_tour_type;
using testing::ElementsAre;

class Labels : public TextTest {
protected:
    engine::Text& text = world.ServiceRoot().AddChild("text").Add<engine::Text>();
    engine::Image& image = world.ServiceRoot().AddChild("image").Add<engine::Image>();
    engine::Image& image2 = world.ServiceRoot().AddChild("image2").Add<engine::Image>();
};

TEST_F(Labels, CardsAreReadFromText) {
    // Thirteen numbers for each suit in the order c, d, h, s, with the ace first: Td is 13 + 9 =
    // 22 and Kh is 26 + 12 = 38. The back, b, follows the 52 cards.
    EXPECT_THAT(GetCardIndex("As Td 2c Kh b"), ElementsAre(39, 22, 1, 38, 52));
    // Anything unreadable becomes the back, and the double space adds no card.
    EXPECT_THAT(GetCardIndex("xx  s 9"), ElementsAre(52, 52, 52)) << "what is no card isn't shown";
    EXPECT_THAT(GetCardIndex(""), ElementsAre());
    EXPECT_EQ(GetCard("b")[0].number, 13);
    EXPECT_EQ(GetCard("Qs")[0].suit, 3);

    EXPECT_EQ(GetHandString(11005, "A K", false), "Flush (A K)");
    // The last argument breaks the name over two lines. A royal flush doesn't name its card, and
    // neither does a fold.
    EXPECT_EQ(GetHandString(11001, "A", true), "Royal\nflush");
    EXPECT_EQ(GetHandString(11002, "9", true), "Straight\nflush (9)");
    EXPECT_EQ(GetHandString(11021, "A", false), "Fold");
    // Numbers that stand for no hand or position give an empty text.
    EXPECT_EQ(GetHandString(5) + GetHandString(5, "A", true) + SetPosition(7), "");
    EXPECT_EQ(SetPosition(1005), "UTG+1");
}

TEST_F(Labels, GamesHaveNames) {
    EXPECT_EQ(GetGameTypebyLog(_e_si_no::OM_TOURNEY, _e_tour_type::mtt_game_poker_chip), "mtt_p");
    EXPECT_EQ(GetGameTypebyLog(_e_si_no::HO_AOF_SECOND, _e_tour_type::none), "aof_p");
    // A pair without a short name is logged under the name of the game's enumerator.
    EXPECT_EQ(GetGameTypebyLog(_e_si_no::HO_TOURNEY_SECOND, _e_tour_type::mtt_game), "HO_TOURNEY_SECOND");

    SetGameTypeString(&text, _e_si_no::OM_TOURNEY, 3);
    EXPECT_EQ(text.Get(), "PLO/SNG");
    EXPECT_EQ(text.GetColor(), COMMON_BLUE_COLOR);
    // The same 3 that means SNG above has no effect outside tournaments.
    SetGameTypeString(&text, _e_si_no::HO_NORMAL, 3);
    EXPECT_EQ(text.Get(), "NLH");

    SetGameTypeImage(&image, &image2, _e_si_no::HO_NORMAL, _e_tour_type::none);
    // The second image is for the kind of tournament, so a cash game hides it.
    EXPECT_FALSE(image2.GetObject().Active());
    SetGameTypeImage(&image, &image2, _e_si_no::HO_TOURNEY, _e_tour_type::sng_game);
    EXPECT_TRUE(image2.GetObject().Active());
    // Screens may lack these widgets; null has to be accepted.
    SetGameTypeImage(nullptr, nullptr, _e_si_no::HO_TOURNEY, _e_tour_type::sng_game);
    SetGameTypeString(nullptr, _e_si_no::HO_TOURNEY, 0);
}

TEST_F(Labels, MissionsSayTheirSumsAndHands) {
    // The sums come in hundredths: 150,000 is 1,500 gold, written 1.5K, and 5,000 is 50.
    EXPECT_EQ(GetMissionString(1014, "NLH", 150'000, 5'000, 0),
              "NLH: win a pot of 1.5K gold or more, buy-in 50 gold or more");
    // What the numbers mean depends on the mission: here they are a hand, 11004, and a count.
    EXPECT_EQ(GetMissionString(1003, "PLO", 11004, 1'500, 0), "PLO: make a Full house 1,500 times");
    EXPECT_EQ(GetMissionString(999, "PLO", 1, 1, 1), "");
    // A term that wasn't found would leave its key, which begins with krv_, in the text.
    for (const int mission : {1001, 1002, 1003, 1004, 1005, 1006, 1011, 1012, 1013, 1014, 1021,
                              1022, 1031, 1032, 1041, 1042, 1051, 1052, 1053, 1061, 1071, 1072})
        EXPECT_EQ(GetMissionString(mission, "NLH", 11004, 100, 100).find("krv_"), std::string::npos)
            << mission;
    for (int day = 1; day <= 21; ++day)
        for (const bool hard : {false, true})
            EXPECT_EQ(GetSharkRoadMissionString(day, hard).find("krv_"), std::string::npos) << day;
}

TEST_F(Labels, RakeBackChangesAreFoldedIntoOne) {
    EXPECT_EQ(GetRakeRewardNoToString(52), "Gold chest II");
    EXPECT_EQ(GetRakeRewardNoToString(0), "");

    EXPECT_EQ(Make_Rakeback_Change_Info({}).to, 0);
    // The record's fields serve other purposes here: nickname holds the type, tick_name the old
    // level, allin_cnt the new one and balance the reward.
    packets::_s_popuplist_info first, last;
    first.balance = 100;
    first.nickname = "2";
    first.tick_name = "31";
    first.allin_cnt = "32";
    const auto one = Make_Rakeback_Change_Info({first});
    EXPECT_THAT((std::array<int64, 4>{one.type, one.from, one.to, one.reward}), ElementsAre(2, 31, 32, 100));
    last.balance = 50;
    last.allin_cnt = "41";
    // Several changes become one: from the first one's 31 to the last one's 41, with the rewards
    // added up to 150 and -1 as the type.
    const auto both = Make_Rakeback_Change_Info({first, last});
    EXPECT_THAT((std::array<int64, 4>{both.type, both.from, both.to, both.reward}),
                ElementsAre(-1, 31, 41, 150));
}

TEST_F(Labels, ListsSayWhyTheyAreEmpty) {
    SetState_Loading(LOADING_STATE::TV_NOLIST, &text);
    EXPECT_EQ(text.Get(), "There are no videos.");
    EXPECT_TRUE(text.GetObject().Active());
    // An unknown state must not hide the text; only COMPLETE clears and hides it.
    SetState_Loading(LOADING_STATE(99), &text);
    EXPECT_TRUE(text.GetObject().Active());
    SetState_Loading(LOADING_STATE::COMPLETE, &text);
    EXPECT_EQ(text.Get(), "");
    EXPECT_FALSE(text.GetObject().Active());
    SetState_Loading(LOADING_STATE::LOADING, nullptr);
}

TEST_F(Labels, KnownPlayersStandOut) {
    // A labelled player gets the label's colour, and the one passed in is used only without a
    // label.
    SetHighlightPlayer_TMP(packets::_e_client_label::_e_client_labelTeamPro, "#010203", &text, &image);
    EXPECT_EQ(text.GetColor(), (engine::Color{0xff, 0xad, 0}));
    EXPECT_TRUE(image.GetObject().Active());
    // A label this program doesn't know still shows the image.
    SetHighlightPlayer_TMP(packets::_e_client_label(7), "#010203", &text, &image);
    EXPECT_TRUE(image.GetObject().Active());
    SetHighlightPlayer_TMP(packets::_e_client_label::none, "#010203", &text, &image);
    EXPECT_EQ(text.GetColor(), (engine::Color{1, 2, 3}));
    EXPECT_FALSE(image.GetObject().Active());

    GameSettingManager::Instance()->SetShowFlag(true);
    // Hidden first, so that it can only be the call that shows it.
    image.GetObject().SetActive(false);
    SettingNationalImage(&image, "KR");
    EXPECT_TRUE(image.GetObject().Active());
    GameSettingManager::Instance()->SetShowFlag(false);
    SettingNationalImage(&image, "KR");
    EXPECT_FALSE(image.GetObject().Active());
}

TEST_F(Labels, ServersTextsHaveALanguageEach) {
    auto& settings = *GameSettingManager::Instance();
    settings.SetLanguage(Language::KO);
    // The number before ^ is the language, 1 for English and 4 for Korean. A text without a number
    // is taken as it stands, even if a Korean one follows.
    EXPECT_EQ(GetParseLocalizeText("1^Hello|4^안녕"), "안녕");
    EXPECT_EQ(GetParseLocalizeText("Hello|4^안녕"), "Hello");
    settings.SetLanguage(Language::TC);
    // There is no part for this language, so the English one is used; without that the result is
    // empty.
    EXPECT_EQ(GetParseLocalizeText("1^Hello|4^안녕"), "Hello");
    EXPECT_EQ(GetParseLocalizeText("4^안녕"), "");
    EXPECT_EQ(GetParseLocalizeText(""), "");
    EXPECT_EQ(GetMiddleString("a[b]c", "[", "]"), "b");
    // A missing end mark gives the rest of the text, a missing start mark gives nothing at all.
    EXPECT_EQ(GetMiddleString("a[b", "[", "]"), "b");
    EXPECT_EQ(GetMiddleString("ab", "[", "]"), std::nullopt);
    EXPECT_EQ(GetReplaceQuotationMarks(GetReplaceMsg("\\潓a\\潓")), "\"a\"");
}

TEST_F(Labels, TypedTextsAreChecked) {
    // The flag decides whether a space counts as special. Hangul counts even without it.
    EXPECT_FALSE(CheckSpecialCharacter(" Kim 7 ", false));
    EXPECT_TRUE(CheckSpecialCharacter("Kim 7", true));
    for (const char* text : {"Kim!", "김", "Kim[", "a{b"})
        EXPECT_TRUE(CheckSpecialCharacter(text, false)) << text;
    auto& field = world.ServiceRoot().AddChild("field").Add<engine::InputField>();
    field.Set("안녕 😀!");
    RemoveEmoji(&field);
    // Only the emoji goes; Hangul, the space and the exclamation mark stay.
    EXPECT_EQ(field.Get(), "안녕 !");
    // Spaces are cut at both ends, the wide one of East Asian keyboards included, but the one
    // between the words stays.
    for (const char* typed : {"Kim Lee ", " Kim Lee", "Kim Lee\u3000 "}) {
        field.Set(typed);
        EXPECT_EQ(TypedWord(&field), "Kim Lee") << typed;
    }
}

TEST_F(Labels, LongTextsAreCutToFit) {
    text.GetObject().SetSize({100, 40});
    text.Set("Kim");
    SetTextEllipsis(&text);
    EXPECT_EQ(text.Get(), "Kim");
    text.Set("안녕하세요 안녕하세요 안녕하세요");
    SetTextEllipsis(&text);
    EXPECT_TRUE(text.Get().ends_with("...")) << text.Get();
    EXPECT_FALSE(text.WiderThanArea());
    // Too narrow for even one letter, so only the dots are left, and the cutting must still come
    // to an end.
    text.GetObject().SetSize({1, 40});
    SetTextEllipsis(&text);
    EXPECT_EQ(text.Get(), "...");
}

TEST_F(Labels, NumbersAndPagesAreCounted) {
    // 11 and 112 take "th" in spite of their last digit, while 22 and 121 follow it.
    const std::pair<int, const char*> kRanks[] = {{1, "1st"},   {2, "2nd"},   {3, "3rd"},     {4, "4th"},
                                                  {11, "11th"}, {22, "22nd"}, {112, "112th"}, {121, "121st"}};
    for (const auto& [rank, text] : kRanks) EXPECT_EQ(GetRankText(rank), text);
    EXPECT_EQ(GetOrdinalSuffix(22, false, false), "");
    EXPECT_EQ(GetOrdinalSuffix(22, true, true), "nd");
    // Without the flags the suffix depends on this stored language: nothing before it is set, and
    // the number with its suffix afterwards.
    engine::StoredPreferences().SetInteger("Global_IntroLanguage", 1);
    EXPECT_EQ(GetOrdinalSuffix(22, false, false), "22nd");

    // Pages are rounded up: 41 items at 20 a page need 3. No items need no page, and a page size
    // of 0 gives 1 instead of a division by zero.
    EXPECT_EQ(GetMaxPage(0, 20), 0);
    EXPECT_EQ(GetMaxPage(40, 20), 2);
    EXPECT_EQ(GetMaxPage(41, 20), 3);
    EXPECT_EQ(GetMaxPage(41, 0), 1);
    // The last page holds what is left over: 41 - 2 * 20 = 1.
    EXPECT_EQ(GetItemCountInCurrentPage(3, 3, 41, 20), 1);
    EXPECT_EQ(GetItemCountInCurrentPage(1, 3, 41, 20), 20);
    // 1,536 / 1,024 is 1.5 KB, and 1,572,864 is 1.5 times 1,024 squared. The flag decides whether
    // the unit is written.
    EXPECT_EQ(GetDownloadSizeString(1'536, true), "1.5 KB");
    EXPECT_EQ(GetDownloadSizeString(1'572'864, false), "1.5");
}

}  // namespace
}  // namespace app
