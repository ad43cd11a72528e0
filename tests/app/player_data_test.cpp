/*
 * Exercises what the client keeps about a player and the tables it looks things up in: bookmarks,
 * inbox counts, banned words, sounds, rake-back, recommended games, countries and the build date.
 * Much of it is reached through shared instances and the static PlayerKeys, so tests set the
 * account before they read or store anything. Preferences hold what must outlast a change of
 * account, under names that depend on the account.
 */
#include "app/bookmarks.h"
#include "app/build_date.h"
#include "app/config/game_config.h"
#include "app/countries.h"
#include "app/data_manager.h"
#include "app/game_kind.h"
#include "app/inbox_counters.h"
#include "app/player_keys.h"
#include "app/serialization.h"
#include "app/spin_and_go_hooks.h"
#include "app/text/players.h"
#include "app/toasts.h"
#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/shared/account.h"
#include "studio/xml_loader.h"
#include "tests/app/player_test.h"
#include "tests/harness/log/errors.h"

namespace app {
namespace {

using PlayerDataTest = PlayerTest;

TEST_F(PlayerDataTest, BookmarksAreKeptForEachAccount) {
    struct Toasts : engine::Component {
        int count = 0;
        void OnToast(const Toast&) { ++count; }
    };
    auto& toasts = world.ServiceRoot().AddChild("toasts").Add<Toasts>();
    Toast::Wanted().Add(&toasts, &Toasts::OnToast);

    auto& marks = *Bookmarks::Instance();
    // The id has to be set before the import, because the stored names end in it, as in
    // BookMarkData_MTTa.
    const auto log_in = [&](const char* uid) {
        PlayerKeys::UID = uid;
        marks.Import_BookMarkDatas();
    };
    log_in("a");
    // The second "12" isn't counted, so 12, 1 and club_7 make up the three allowed. The next one
    // is refused, and a toast says so.
    GameConfig::Current().bookmarkCount = 3;
    marks.RegistBookMarkData(BOOKMARK_KIND::MTT, "12");
    marks.RegistBookMarkData(BOOKMARK_KIND::MTT, "12");
    marks.RegistBookMarkData(BOOKMARK_KIND::MTT, "1");
    marks.RegistBookMarkData(BOOKMARK_KIND::PLO, "club_7", "99");
    EXPECT_EQ(toasts.count, 0);
    marks.RegistBookMarkData(BOOKMARK_KIND::PLO, "8");
    EXPECT_EQ(toasts.count, 1);

    log_in("b");
    EXPECT_EQ(marks.GetBookMarkCount(), 0);
    log_in("a");
    EXPECT_EQ(marks.GetBookMarkCount(), 3);
    EXPECT_TRUE(marks.isBookMaked(BOOKMARK_KIND::PLO, "club_7"));
    EXPECT_FALSE(marks.isBookMaked(BOOKMARK_KIND::PLOCHIP, "club_7"));
    // With the last bookmark of its kind gone, the stored entry is removed rather than left empty.
    marks.Remove_BookMarkData(BOOKMARK_KIND::PLO, "club_7");
    EXPECT_FALSE(engine::StoredPreferences().Has("BookMarkData_PLOa"));
    marks.RemoveAll_BookMarkData(BOOKMARK_KIND::MTT);
    log_in("a");
    EXPECT_EQ(marks.GetBookMarkCount(), 0);
    // The configuration is shared, and the limit of three would otherwise reach into later tests.
    GameConfig::Current() = {};
}

TEST_F(PlayerDataTest, BookmarksWithoutTimeHideNoOthers) {
    PlayerKeys::UID = "a";
    // Entries are parted by commas and hold an id and a time, as in 7_1. One has no time and one
    // is empty; neither may keep 7 from being found. Removing 8 writes the list anew, with "old"
    // kept and the empty entry gone.
    engine::StoredPreferences().SetText("BookMarkData_MTTa", "old,,7_1,8_2");
    auto& marks = *Bookmarks::Instance();
    marks.Import_BookMarkDatas();
    EXPECT_TRUE(marks.isBookMaked(BOOKMARK_KIND::MTT, "7"));
    marks.Remove_BookMarkData(BOOKMARK_KIND::MTT, "8");
    EXPECT_EQ(engine::StoredPreferences().GetText("BookMarkData_MTTa"), "old,7_1");
}

TEST_F(PlayerDataTest, TheBadgeCountsWhatIsNew) {
    PlayerKeys::userID = "a";
    auto& inbox = *InboxCounters::Instance();
    EXPECT_FALSE(inbox.isExistNewCount());
    // New is what is present beyond the count already set: 2 gifts, 5 - 5 = 0 tickets and 3 decks,
    // which makes 5.
    inbox.SetPresentCount(Inbox::Gift, 2);
    inbox.SetPresentCount(Inbox::Ticket, 5);
    inbox.SetCount(Inbox::Ticket, 5);
    inbox.SetPresentCount(Inbox::CardDeck, 3);
    EXPECT_TRUE(inbox.isExistNewCount());
    EXPECT_EQ(inbox._inboxAlramCount, 5);

    SetCurrentCardDeck(506);
    EXPECT_EQ(GetCurrentCardDeck(), 506);
    // The other account has stored nothing, so it gets deck 500 and a count of 0.
    PlayerKeys::userID = "b";
    EXPECT_EQ(GetCurrentCardDeck(), 500);
    EXPECT_EQ(inbox.GetCount(Inbox::Ticket), 0);
}

TEST_F(PlayerDataTest, BannedWordsAreCovered) {
    studio::QNXmlLoader table;
    // The empty word and the remark must be passed over when the list is read.
    ASSERT_TRUE(table.LoadXml("<BanWordInfos><W>abc</W><W/><!-- none --><W>*욕설</W></BanWordInfos>"));
    const BanWordInfos words(table);
    // Case doesn't matter, and a word may begin inside another but must end where that one ends:
    // xabc is covered from the a on, ABCD is left alone.
    EXPECT_EQ(words.Cover("ABC xabc ABCD"), "*** x*** ABCD");
    // One star stands for each letter, not for each byte, of which these two letters have six in
    // UTF-8.
    EXPECT_EQ(words.Cover("이 욕설 끝"), "이 ** 끝");
    EXPECT_FALSE(words.IsIn("ABCD"));
    EXPECT_TRUE(words.IsIn("xabc"));
    EXPECT_TRUE(DataManager::Instance()->CheckBanString("I am the Operator"));
}

TEST_F(PlayerDataTest, SoundsAreFoundByNumber) {
    // Both faulty entries are reported and left out. The first sound with number 1 keeps its
    // place, so one effect remains.
    harness::ExpectError("the sound twice has no number");
    harness::ExpectError("the sound lost has no number");
    studio::QNXmlLoader table;
    ASSERT_TRUE(
        table.LoadXml("<SoundInfos><BGM><S><Index>1</Index><Clip>lobby</Clip><Channel>0</Channel></S></BGM>"
                      "<Effect><S><Index>1</Index><Clip>chip</Clip><Channel>1</Channel><Priority>5</Priority>"
                      "</S><S><Index>1</Index><Clip>twice</Clip></S><S><Clip>lost</Clip></S></Effect>"
                      "</SoundInfos>"));
    SoundInfos sounds;
    sounds.Add(table);
    // Music and effects are numbered apart, so both can have a 1. A sound without a priority gets
    // 128.
    EXPECT_EQ(sounds.GetBgm(1)->Priority, 128);
    EXPECT_EQ(sounds.GetEffect(1)->ClipName, "chip");
    EXPECT_EQ(sounds.GetEffect(1)->Channel, E_SOUND_CHANNEL::Sfx);
    EXPECT_EQ(sounds.mEffectDic.size(), 1u);
    EXPECT_TRUE(DataManager::Instance()->Sounds().GetEffect(0)) << "the table that comes with the client";
}

TEST_F(PlayerDataTest, RakeBackShowsThePlayersProgress) {
    auto& data = *DataManager::Instance();
    EXPECT_EQ(data.GetRakebackGradePer(), "0%");
    // The player is in grade 2, whose row asks for 3 points and pays 70. One point is 33.33%, and
    // two are 66.66%, as the digits are cut and not rounded. Points below zero count as none.
    data.RakeBack_Info_List = {{.no = 1, .rake_point = 9, .reward_gold = 4},
                               {.no = 2, .rake_point = 3, .reward_gold = 70}};
    const struct {
        int64 points;
        const char* text;
        int32 whole;
    } kCases[] = {{0, "0%", 0}, {-1, "0%", 0}, {1, "33.33%", 33}, {2, "66.66%", 66}, {3, "100%", 100}};
    for (const auto& [points, text, whole] : kCases) {
        data.MyRake_Info = {.no = 2, .rake_point = points};
        EXPECT_EQ(data.GetRakebackGradePer(), text);
        EXPECT_EQ(data.GetRakebackGradePerNum(), whole);
    }
    EXPECT_EQ(data.GetRakebackPrize(), 70);
}

TEST_F(PlayerDataTest, TheRecommendedGameFitsTheGold) {
    using Section = DataManager::Section;
    const auto section = [](int32 option, int64 below, int32 seats, bool spin = false) {
        return Section{.range_max_chip = below, .game_option_No = option, .max_seat = seats, .is_png = spin};
    };
    auto& data = *DataManager::Instance();
    // The second value is the gold a section reaches up to, itself excluded: 100 no longer fits
    // option 2 and goes on to 3. The game has two lists here, and the spin flag of the sections
    // tells them apart.
    data.RecommendOptions = {{Game::HO_AOF, {section(9, 1000, 6)}},
                             {Game::HO_NORMAL, {section(1, 50, 2), section(2, 100, 6), section(3, 500, 9)}},
                             {Game::HO_NORMAL, {section(4, 100, 3, true), section(5, 200, 3, true)}}};
    const auto option = [&](Game game, int64 gold, bool spin) {
        const Section* found = data.GetRecommendOption(game, gold, spin);
        return found ? found->game_option_No : 0;
    };
    EXPECT_EQ(option(Game::HO_NORMAL, 0, false), 2) << "never a table for two";
    EXPECT_EQ(option(Game::HO_NORMAL, 100, false), 3);
    EXPECT_EQ(option(Game::HO_NORMAL, 900, false), 3) << "the largest, where none fits";
    EXPECT_EQ(option(Game::HO_NORMAL, 150, true), 5);
    EXPECT_EQ(option(Game::OM_NORMAL, 0, false), 0);
}

TEST_F(PlayerDataTest, NamesOfEnumerationsAndListsAreStored) {
    harness::ExpectError("a stored list:1");
    EXPECT_EQ(ParseEnum<NationalCode>("kr"), NationalCode::KR);
    EXPECT_EQ(ParseEnum<NationalCode>("XX"), std::nullopt);
    // Pins the numbering, so a country added or lost before the last one is noticed.
    EXPECT_EQ(int(NationalCode::ZW), 199);
    EXPECT_EQ(GetNationalName(NationalCode::KR), "South Korea");
    EXPECT_EQ(GetNationalName(NationalCode::None), "");
    EXPECT_EQ(GetNationalName(NationalCode::Available), "");

    const packets::List<int32> numbers{3, 5, 8};
    const std::string text = packets::ToJsonText(Serialization<int32>{numbers});
    EXPECT_EQ(text, R"({"target":[3,5,8]})");
    EXPECT_EQ(Serialization<int32>::ToList(text), numbers);
    // Broken text gives an empty list, and the error announced at the top.
    EXPECT_TRUE(Serialization<int32>::ToList("{").empty());
}

TEST_F(PlayerDataTest, EveryCountryHasItsFlag) {
    for (int country = 0; country < int(NationalCode::Available); ++country) {
        const std::string code = packets::ToText(NationalCode(country));
        // An empty code gives the picture used when there is no flag. The comparison works both
        // ways: OO must have that picture, and no other country may.
        EXPECT_EQ(GetNationalSprite(code) == GetNationalSprite(""), code == "OO") << code;
    }
}

TEST_F(PlayerDataTest, SpinAndGoGamesOfTheLockListAreRegistered) {
    std::vector<int32> registered;
    const auto manager = AddSpinAndGoRegistList.Replace([&](int32 number) { registered.push_back(number); });
    packets::List<packets::P_CONN_LockList> games(2);
    games[0].tourNo = 4;
    games[1].tourNo = 5;
    // The first game keeps its default type and is therefore not registered.
    games[1].tour_type = packets::tour::_e_tour_type::png_game;
    DataManager::Instance()->SetLockList(games);
    EXPECT_THAT(registered, testing::ElementsAre(5));
}

TEST_F(PlayerDataTest, TheVersionTellsWhenItWasBuilt) {
    engine::ScriptedDevice device;
    // The third number is days since 2000-01-01 and the fourth is half the seconds since midnight:
    // 24 years with 6 leap days are 8766 days, and 21600 * 2 = 43200 seconds are noon.
    device.facts.version = "1.2.8766.21600";
    EXPECT_EQ(BuildDate::ToString("yyyy-MM-dd HH:mm:ss"), "2024-01-01 12:00:00");
}

}  // namespace
}  // namespace app
