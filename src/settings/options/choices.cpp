/*
 * Holds the fixed values that choice settings can have, with their captions and, for tables, cloth
 * styles. Settings that offer the same values share one list, found by the settings key. Lookups
 * return views and pointers into constant arrays, so callers may keep them as long as the program
 * runs.
 */
#include "settings/options/choices.h"

#include <algorithm>
#include <string>
#include <vector>

namespace settings {
namespace {

constexpr Choice kLanguages[] = {
    {1, "English"}, {2, "中文(繁體)"}, {3, "中文(简体)"}, {4, "한국어"}, {5, "日本語"}};
constexpr Choice kMusic[] = {{1, "setting_music_1"}, {2, "setting_music_2"}};
// These numbers are cast to app::VoiceType by the code that plays or picks a voice, so they must
// match that enum.
constexpr Choice kVoices[] = {{100, "krv_man_one"},    {101, "krv_man_two"},    {102, "krv_man_thr"},
                              {103, "krv_man_four"},   {104, "krv_man_five"},   {105, "krv_man_six"},
                              {200, "krv_woman_one"},  {201, "krv_woman_two"},  {202, "krv_woman_thr"},
                              {203, "krv_woman_four"}, {204, "krv_woman_five"}, {205, "krv_woman_six"}};
constexpr Choice kSteps[] = {{0, "setting_big_blind"}, {1, "setting_small_blind"}};
constexpr Choice kAmounts[] = {{0, "table_look_chips"}, {1, "table_look_big_blinds"}};
constexpr Choice kStatistics[] = {{0, "table_look_none"}, {1, "VPIP"}, {2, "PFR"}, {3, "C-BET"},
                                  {4, "3-BET"},           {5, "W$SD"}, {6, "WTSD"}};
// The numbers overlap with those of kStatistics but mean other things: 2 is "ATS" here and "PFR"
// there. A value can be read only together with its key.
constexpr Choice kAllInStatistics[] = {
    {0, "table_look_none"}, {1, "ALL-IN"}, {2, "ATS"}, {3, "FOLD"}, {4, "FTA"}};
// The third text is the style of the cloth. Lists without it have an empty style, and OptionPick
// then hides its cloth.
constexpr Choice kColours[] = {
    {0, "gamesetting_blue", "cloth-blue"},        {1, "gamesetting_red", "cloth-red"},
    {2, "gamesetting_green", "cloth-green"},      {3, "gamesetting_purple", "cloth-purple"},
    {4, "gamesetting_marinblue", "cloth-marine"}, {5, "gamesetting_forestgreen", "cloth-forest"},
    {6, "gamesetting_black", "cloth-gray"}};
constexpr Choice kBounties[] = {{0, "gamesetting_bounty1", "cloth-bounty-1"},
                                {1, "gamesetting_bounty2", "cloth-bounty-2"},
                                {2, "gamesetting_bounty3", "cloth-bounty-3"}};

// A key should stand in one row, as the search takes the first match. A new setting with known
// values needs just its key added to a row.
const struct {
    std::vector<std::string_view> keys;
    std::span<const Choice> choices;
} kChoices[] = {{{"language"}, kLanguages},
                {{"bgm_ty"}, kMusic},
                {{"voice_ty"}, kVoices},
                {{"bet_slide_unit", "bet_tr_slide_unit", "bb_aof"}, kSteps},
                {{"show_bb_chip", "show_tr_bb_chip", "chip_aof"}, kAmounts},
                {{"hud_type", "hud_tr"}, kStatistics},
                {{"hud_aof"}, kAllInStatistics},
                {{"tableimage", "trtableimage", "aoftable"}, kColours},
                {{"btable"}, kBounties}};

}  // namespace

// An unknown key gives an empty span, so loops over it do nothing and FindChoice finds nothing.
std::span<const Choice> ChoicesOf(std::string_view key) {
    for (const auto& row : kChoices)
        if (std::ranges::find(row.keys, key) != row.keys.end()) return row.choices;
    return {};
}

// Null for an unknown key and also for a value outside its list, such as 7 for "hud_type"; callers
// must test it. The search goes by value, not position: voice 200 is the seventh entry.
const Choice* FindChoice(std::string_view key, int value) {
    const auto choices = ChoicesOf(key);
    const auto found = std::ranges::find(choices, value, &Choice::value);
    return found == choices.end() ? nullptr : &*found;
}

}  // namespace settings
