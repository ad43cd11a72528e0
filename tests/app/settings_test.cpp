/*
 * Loads settings as JSON text into the GameSettingManager singleton and compares what its getters
 * and GetSettingData then give back. Load takes a whole document: members it lacks get defaults,
 * odd values are kept for saving, and text that is no JSON object is refused. The fixture's
 * Document lays a few changes over the current settings, and Saved reads one member back. Further
 * tests follow a load to the table screens, the pending copy, the device's own preferences and the
 * card faces of a registered table.
 */
#include "app/delegate_manager.h"
#include "app/game_kind.h"
#include "app/game_setting_manager.h"
#include "app/game_ui_manager.h"
#include "app/settings/setting_members.h"
#include "engine/store/preferences.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/app/player_test.h"
#include "tests/harness/log/errors.h"

namespace app {
namespace {

using engine::Json;
using packets::ToText;

class SettingsTest : public PlayerTest {
protected:
    GameSettingManager& settings = *GameSettingManager::Instance();

    // All members, with these in place of their own.
    std::string Document(const Json& other) {
        // The result lacks no member, so a load of it gives no defaults. A key the settings don't
        // know is added as well, which the test of newer documents uses.
        Json document = settings.GetSettingData();
        document.update(other);
        return document.dump();
    }
    Json Saved(const std::string& key) { return settings.GetSettingData().at(key); }
};

TEST_F(SettingsTest, ADocumentComesBackAsItWas) {
    Json document = settings.GetSettingData();
    // A JSON object holds a key once, so two members that shared one would make the document
    // smaller than the list.
    ASSERT_EQ(document.size(), SettingMember::All().size()) << "two members with one key";
    int number = 0;
    for (const SettingMember& member : SettingMember::All()) {
        // A flag is turned over, 0 to 1 or 1 to 0, so a load that left its default in place would
        // show.
        if (member.kind == SettingMember::Kind::Flag)
            document[member.key] = 1 - document[member.key].get<int>();
        // Numbers get 1, 0, 1, 0 in turn, two values that have to come back unaltered.
        if (member.kind == SettingMember::Kind::Number) document[member.key] = ++number % 2;
    }
    document["showinside"] = 1;  // never taken from a document
    // Comes from the device's preferences, not from the document. Nothing is stored in this fresh
    // folder, so 0 is what is given back.
    document["autologin"] = 0;
    document["bet_pre_flop_1st"] = "BigBlind:1,250.5";
    document["o_postflop2"] = "PercentOfPot:33";
    document["to_postflop4"] = "PotThreeFourth";
    ASSERT_TRUE(settings.Load(document.dump()));
    EXPECT_FALSE(settings.LacksMembers());
    EXPECT_EQ(settings.GetSettingData(), document);
    EXPECT_FALSE(settings.IsBGM());
    // The arguments are tournament and omaha. With neither, the first preset is bet_pre_flop_1st,
    // and the comma in its text only groups thousands: "1,250.5" is 1250.5.
    EXPECT_EQ(settings.GetBetPresets(false, false).pre_flop[0],
              (PreFlopBet{PreFlopBetType::BigBlind, 1250.5f}));

    // What the client sends after the login resets nothing.
    document["notification"] = document["smsnotification"] = 1;
    // The one false argument below is this member; the two true ones are notification and
    // smsnotification.
    document["nightnotification"] = 0;
    EXPECT_EQ(settings.Make_Setting_jsonData(true, false, true), document);
}

TEST_F(SettingsTest, AnOldDocumentGetsDefaults) {
    ASSERT_TRUE(settings.Load(R"({"language":4,"card_setting":3,"emoji":0})"));
    EXPECT_EQ(settings.GetLanguageCode(), "ko");
    EXPECT_FALSE(settings.IsEmoji());
    // Tells that the loaded text was incomplete, even though the gaps have been filled by now.
    EXPECT_TRUE(settings.LacksMembers());
    EXPECT_TRUE(settings.IsAutoSwitchTable());
    EXPECT_EQ(settings.GetCard_OSetting(), Variation::Variation_2);
    EXPECT_EQ(settings.GetCard_TOBSetting(), Variation::Variation_1);
    EXPECT_EQ(settings.GetAofTableImageIndex(), TableType::Purple);
    // Music and voice have no fixed default but are drawn, so only the possible outcomes can be
    // checked.
    EXPECT_THAT(settings.GetBgmType(), testing::AnyOf(BgmType::Bgm1, BgmType::Bgm2));
    EXPECT_NE(ToText(settings.GetVoiceType()).find("_Voice"), std::string::npos);
    for (const bool tournament : {false, true}) {
        for (const bool omaha : {false, true}) {
            // Joined into one text, the presets are checked for value and order at once. The four
            // combinations start with the same ones.
            std::string bets;
            for (const PreFlopBet& bet : settings.GetBetPresets(tournament, omaha).pre_flop)
                bets += GetPreFlopBetData(bet) + " ";
            for (const PostFlopBet& bet : settings.GetBetPresets(tournament, omaha).post_flop)
                bets += GetPostFlopBetData(bet) + " ";
            EXPECT_EQ(bets, "Max Pot BigBlind:3.0 Min Max Pot PotTwoThird PotOneSecond ");
        }
    }

    // The default depends on the role of the process: on for a phone, off for a table. Hence the
    // role is changed before the load.
    SetRole(session::Role::table);
    ASSERT_TRUE(settings.Load("{}"));
    EXPECT_FALSE(settings.IsAutoSwitchTable());
}

TEST_F(SettingsTest, ANewPlayerInheritsNothingFromTheOneBefore) {
    const std::string fixed = R"({"bgm_ty":1,"voice_ty":100})";  // these would be drawn by lot
    ASSERT_TRUE(settings.Load(fixed));
    const Json fresh = settings.GetSettingData();
    Json other = fresh;
    // Changes each number: 1 becomes 2 and anything else becomes 1. A flag that was 1 gets 2,
    // which is out of its range and reads as off.
    for (Json& value : other)
        if (value.is_number()) value = value == 1 ? 2 : 1;
    ASSERT_TRUE(settings.Load(other.dump()));
    // Shows that the other player's values did arrive. Without this the last comparison could pass
    // though nothing had ever changed.
    ASSERT_FALSE(settings.IsVibration());
    ASSERT_TRUE(settings.Load(fixed));
    EXPECT_EQ(settings.GetSettingData(), fresh);
}

TEST_F(SettingsTest, ADamagedOrNewerDocumentLosesNothing) {
    harness::ExpectError("the settings document:1");
    ASSERT_TRUE(settings.Load(Document({{"cdnum", 12}, {"o_preflop1", "Pot"}})));
    const Json before = settings.GetSettingData();
    // Empty text, an array, a bare number and an object cut short are refused as a whole, and the
    // settings stay as they were.
    for (const char* text : {"", "[]", "7", R"({"cdnum":3)"}) EXPECT_FALSE(settings.Load(text)) << text;
    EXPECT_EQ(settings.GetSettingData(), before);

    // A wrong type, a null, a number with no enumerator, one too big for 32 bits, an unknown
    // preset, a preset without a number and an unknown member.
    const Json odd{{"cdnum", "many"},      {"bgm", nullptr},
                   {"hud_type", 99},       {"bgm_value", 5'000'000'000},
                   {"o_preflop1", "Half"}, {"o_preflop2", "BigBlind:x"},
                   {"new", {{"a", 1}}}};
    ASSERT_TRUE(settings.Load(Document(odd)));
    // The game goes on with the last good values, 12 and Pot from the first load, while the odd
    // ones are only carried along.
    EXPECT_EQ(settings.GetChipDownSliderValue(), 12);
    EXPECT_EQ(settings.GetBetPresets(false, true).pre_flop[0].type, PreFlopBetType::Pot);
    // What this program can't read is saved as it came, so a newer one finds its values again.
    for (const auto& [key, value] : odd.items()) EXPECT_EQ(Saved(key), value) << key;

    // The odd 99 is kept only until the player chooses: PFR is saved as 2 in its place.
    settings.SetHudType(HudType::PFR);
    EXPECT_EQ(Saved("hud_type"), 2) << "a change holds against the old value";
}

TEST_F(SettingsTest, ValuesAreBroughtIntoTheirRange) {
    // A number out of range isn't moved to the nearest limit but gets a value of the member's own:
    // card_t_b turns 7 into 2, card_setting turns 4 into 1. Percentages do stop at a limit, 100
    // for o_postflop2 and 999 for bet_post_flop_2nd. A comma groups thousands in "1,200" but marks
    // the fraction in "2,5" and in "1.250,5".
    const struct {
        const char* key;
        Json value, saved;
    } kCases[] = {{"notification", 2, 0},
                  {"card_setting", 4, 1},
                  {"card_p", 3, 3},
                  {"card_t_b", 7, 2},
                  {"bet_slide_unit", 5, 1},
                  {"showinside", 0, 1},
                  {"o_postflop2", "PercentOfPot:150", "PercentOfPot:100"},
                  {"bet_post_flop_2nd", "PercentOfPot:150", "PercentOfPot:150"},
                  {"bet_post_flop_2nd", "PercentOfPot:1,200", "PercentOfPot:999"},
                  {"bet_pre_flop_1st", "BigBlind:2,5", "BigBlind:2.5"},  // by a device that writes so
                  {"bet_pre_flop_1st", "BigBlind:1.250,5", "BigBlind:1,250.5"},
                  {"bet_pre_flop_1st", "BigBlind:1\u00a0250,5", "BigBlind:1,250.5"}};
    for (const auto& [key, value, saved] : kCases) {
        // Document starts from the current settings, so what earlier cases left behind stays in
        // the later ones.
        ASSERT_TRUE(settings.Load(Document({{key, value}})));
        EXPECT_EQ(Saved(key), saved) << key << " " << value;
    }
}

TEST_F(SettingsTest, TablesHearWhetherTheyLookDifferent) {
    harness::ExpectError("the settings document:1");
    // Listens in both ways a table can: the virtual call comes through GameUIManager, the event
    // through DelegateManager.
    struct Tables : GameTableScreen {
        std::vector<bool> changes;
        int updates = 0;
        void RefreshInGameOption(bool changed) override { changes.push_back(changed); }
        void OnUpdate() { ++updates; }
    };
    auto& tables = world.ServiceRoot().AddChild("tables").Add<Tables>();
    GameUIManager::Instance()->SetGameTableUI(&tables);
    DelegateManager::Instance()->AddListener(eDelegateEnum::UpdateGameSetting, &tables, &Tables::OnUpdate);
    // The first change leaves the look of a table alone, the second alters it, and the refused
    // text causes neither call. That makes two entries and two updates.
    settings.Load(Document({{"cd", 1}}));
    settings.Load(Document({{"viewflag", 1}}));
    settings.Load("nothing");
    EXPECT_EQ(tables.changes, (std::vector{false, true}));
    EXPECT_EQ(tables.updates, 2);
}

TEST_F(SettingsTest, ThePendingCopyGainsNoMembers) {
    settings.SetTempSettingData("bgm", 0);
    settings.SetTempSettingData("o_preflop1", "Max");
    // Not a member, so it is dropped without a trace in the copy.
    settings.SetTempSettingData("unheard", 1);
    Json expected = settings.GetSettingData();
    expected["bgm"] = 0;
    expected["o_preflop1"] = "Max";
    EXPECT_EQ(settings.GetTempSettingData(), expected);
    // The settings in force don't follow the pending copy; they still have the music on.
    EXPECT_TRUE(settings.IsBGM());
    settings.ResetTempSettingData();
    EXPECT_EQ(settings.GetTempSettingData(), settings.GetSettingData());
}

TEST_F(SettingsTest, WhetherToLogInBelongsToTheDevice) {
    // The stored preference wins over the 0 in the document, both in the getter and in what is
    // saved.
    engine::StoredPreferences().SetInteger("PC_KeepLogin_Global", 1);
    settings.Load(R"({"autologin":0})");
    EXPECT_TRUE(settings.IsAutoLogin());
    EXPECT_EQ(Saved("autologin"), 1);
}

TEST_F(SettingsTest, EachKindOfTableHasItsCards) {
    const auto table = std::make_shared<table::TableInfo>();
    table->mIndex = 1;
    table->mGCKey = 5;
    // The pointer is shared with the manager, so the loop below can turn this one table into
    // another kind in place, still under key 5.
    table::TableInfoManager::Instance()->AddTableInfo(table);
    // Each face is told apart by its number below 4.
    const auto style = [&](const char* key) {
        // Only the asked member gets 3, which gives Variation_2; the other eight get 1. So the
        // result is true only if the table takes its face from that member.
        Json faces;
        for (const char* other : {"card_setting", "card_p", "card_s", "card_a", "card_t", "card_t_b",
                                  "card_o", "card_to", "card_tob"})
            faces[other] = std::string_view(other) == key ? 3 : 1;
        settings.Load(Document(faces));
        return settings.GetCardSettingByGCKey(5) == Variation::Variation_2;
    };
    using packets::tour::_e_tour_type;
    // The game alone doesn't decide: HO_TOURNEY reads card_t, card_s or card_t_b, depending on the
    // kind of tournament and the bounty.
    const struct {
        Game game;
        _e_tour_type kind;
        bool bounty;
        const char* key;
    } kCases[] = {{Game::HO_NORMAL, _e_tour_type::none, false, "card_setting"},
                  {Game::HO_AOF, _e_tour_type::none, false, "card_a"},
                  {Game::OM_SECOND, _e_tour_type::none, false, "card_o"},
                  {Game::HO_TOURNEY, _e_tour_type::mtt_game, false, "card_t"},
                  {Game::HO_TOURNEY, _e_tour_type::sng_game, false, "card_s"},
                  {Game::HO_TOURNEY_PNG, _e_tour_type::png_game, false, "card_p"},
                  {Game::HO_TOURNEY, _e_tour_type::mtt_game, true, "card_t_b"},
                  {Game::OM_TOURNEY, _e_tour_type::sng_game, false, "card_to"},
                  {Game::OM_TOURNEY, _e_tour_type::mtt_game, true, "card_tob"}};
    for (const auto& [game, kind, bounty, key] : kCases) {
        table->mSiNumber = game;
        table->mTourType = kind;
        table->mTourIsBountyTounament = bounty;
        EXPECT_TRUE(style(key)) << key;
    }
}

}  // namespace
}  // namespace app
