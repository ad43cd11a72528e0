/*
 * Holds the timetable of all tournaments as data. Each of the three builder functions returns a
 * list of Series, which say when the first one starts, how often it repeats and on what terms.
 * Scheduled tournaments are written out one by one, while sit-and-gos and pick-and-gos are
 * generated from small tables of prices and forms. Programme builds all three lists once and hands
 * out the one for a kind. Positions in the lists matter, because numbers and options are derived
 * from them.
 */
#include "sandbox/tournament/schedule/programme.h"

#include <fmt/format.h>

#include "sandbox/tournament/rules/ticket_box.h"

namespace sandbox {
namespace {

using Terms = TournamentTerms;
using Pay = Terms::Pay;
using Speed = Terms::Speed;

// All times in the programme are in seconds.
constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
// Gold is counted in hundredths of a coin, poker chips in whole ones. The Nightly Special's
// guarantee of 1'000'000'000 is thus the 10,000,000 of its memo, while the Chip Freeroll's 100'000
// is just that.
constexpr auto kGold = packets::_e_currency::gold, kChips = packets::_e_currency::poker_chip;

// A label holds the wordings for all languages, each with its number before the caret and a bar
// between them. The currency at the end is why Daily, Turbo and Freeroll appear twice: each
// currency has tags of its own.
constexpr TagName kTagNames[] = {
    {kDailyTag, "1^Daily|2^每日|3^每日|4^데일리|5^デイリー", kGold},
    {kTurboTag, "1^Turbo|2^快速|3^快速|4^터보|5^ターボ", kGold},
    {kBountyTag, "1^Bounty|2^賞金|3^赏金|4^바운티|5^バウンティ", kGold},
    {kSatelliteTag, "1^Satellite|2^衛星賽|3^卫星赛|4^새틀라이트|5^サテライト", kGold},
    {kFreerollTag, "1^Freeroll|2^免費賽|3^免费赛|4^프리롤|5^フリーロール", kGold},
    {kSeriesTag, "1^Series|2^系列賽|3^系列赛|4^시리즈|5^シリーズ", kGold},
    {kOmahaTag, "1^Omaha|2^奧馬哈|3^奥马哈|4^오마하|5^オマハ", kGold},
    {kChipDailyTag, "1^Daily|2^每日|3^每日|4^데일리|5^デイリー", kChips},
    {kChipTurboTag, "1^Turbo|2^快速|3^快速|4^터보|5^ターボ", kChips},
    {kChipFreerollTag, "1^Freeroll|2^免費賽|3^免费赛|4^프리롤|5^フリーロール", kChips},
};

// For a tournament that is over in one go: a series with a single stage, which needs no offset.
Series Repeats(int64_t first, int64_t every, Terms terms) { return {first, every, {{std::move(terms)}}}; }

// The offsets count from the start of the series. With the series at -3 hours, day 1A starts at -3
// hours, 1B at 2 hours and the final at 48 hours. The next 1A follows at 69 hours, 21 hours after
// the final has begun, so a longer final or a later one eats into that gap.
Series Championship() {
    // The flights differ in nothing but their letter, so it is the same for a player which one
    // they come through. A stop level is what marks a first day: 9 means that eight levels are
    // played, and PlayToTheEnd looks at it to know that it must stop early.
    const auto first_day = [](const char* flight) {
        return Terms{.name = fmt::format("Harbour Classic Day 1{}", flight),
                     .memo = "Eight levels. Everybody who is still in then plays on in the final.",
                     .buy_in = 9'000'000,
                     .fee = 1'000'000,
                     .chips = 30'000,
                     .late_levels = 4,
                     .re_entries = 1,
                     .stop_level = 9,
                     .field = 90,
                     .tags = {kSeriesTag},
                     .featured = 2};
    };
    // There is no buy-in here, because the entries come from the first days. The starting chips
    // match theirs, and should be changed together with them.
    const Terms final{.name = "Harbour Classic Final",
                      .memo = "For those who came through a first day, with the chips they had.",
                      .pay = Pay::Qualified,
                      .guarantee = 2'000'000'000,
                      .chips = 30'000,
                      .min_players = 2,
                      .tags = {kSeriesTag},
                      .featured = 3};
    return {-3 * kHour,
            3 * kDay,
            {{first_day("A"), 0}, {first_day("B"), 5 * kHour}, {final, 2 * kDay + 3 * kHour}}};
}

// The order gives the numbers of the first ones, which README.md lists: add new ones at the end.
std::vector<Series> ScheduledProgramme() {
    // Some numbers here hang together. The Major Satellite's guarantee of 44'000'000 is twice what
    // the Weekend Major costs, 20'000'000 and a fee of 2'000'000, so a new price there calls for a
    // new guarantee here. Night Owl needs ten players but has a field of four, so
    // SignUpInhabitants never fills it alone and clients must bring the other six. Hyper Dash does
    // the opposite: a field of 24 under a limit of 36 leaves twelve places for clients.
    return {
        Repeats(3 * kHour, kDay,
                {.name = "Nightly Special",
                 .memo = "10,000,000 guaranteed. Deep stacks, ten-minute levels.",
                 .pay = Pay::MoneyOrTicket,
                 .buy_in = 4'500'000,
                 .fee = 500'000,
                 .ticket = kNightlyTicket,
                 .guarantee = 1'000'000'000,
                 .late_levels = 6,
                 .re_entries = 2,
                 .double_entry = true,
                 .field = 120,
                 .opens_before = 3 * kHour,
                 .tags = {kDailyTag},
                 .featured = 3}),
        Repeats(40 * kMinute, kHour,
                {.name = "Hourly Turbo",
                 .memo = "Quick levels, and a winner within the hour.",
                 .buy_in = 450'000,
                 .fee = 50'000,
                 .guarantee = 64'000'000,
                 .speed = Speed::turbo,
                 .late_levels = 3,
                 .re_entries = 1,
                 .field = 72,
                 .opens_before = kHour,
                 .tags = {kDailyTag, kTurboTag},
                 .featured = 1}),
        Repeats(90 * kMinute, 3 * kHour,
                {.name = "Chip Freeroll",
                 .memo = "Free to enter, with 100,000 poker chips to win.",
                 .currency = kChips,
                 .guarantee = 100'000,
                 .late_levels = 3,
                 .field = 100,
                 .tags = {kChipDailyTag, kChipFreerollTag},
                 .featured = 2}),
        // An hour of late registration, every hour: one always takes late entries, and one no longer does.
        Repeats(-20 * kMinute, kHour,
                {.name = "Deep Stack",
                 .memo = "An hour of late registration, and two re-entries.",
                 .buy_in = 1'800'000,
                 .fee = 200'000,
                 .guarantee = 150'000'000,
                 .chips = 40'000,
                 .late_levels = 6,
                 .re_entries = 2,
                 .double_entry = true,
                 .field = 100,
                 .tags = {kDailyTag}}),
        Repeats(-80 * kMinute, 2 * kHour,
                {.name = "Bounty Hunter",
                 .memo = "Half of each bounty is paid at once, and half is added to yours.",
                 .buy_in = 2'000'000,
                 .fee = 200'000,
                 .bounty = true,
                 .late_levels = 3,
                 .re_entries = 1,
                 .field = 100,
                 .tags = {kBountyTag}}),
        Repeats(-3 * kHour, 4 * kHour,
                {.name = "Omaha Classic",
                 .memo = "Pot-limit Omaha at six-handed tables.",
                 .omaha = true,
                 .buy_in = 2'700'000,
                 .fee = 300'000,
                 .late_levels = 4,
                 .rebuys = 2,
                 .add_ons = 1,
                 .seats = 6,
                 .field = 100,
                 .tags = {kOmahaTag}}),
        Repeats(10, 30 * kMinute,
                {.name = "Hyper Dash",
                 .buy_in = 90'000,
                 .fee = 10'000,
                 .speed = Speed::hyper_turbo,
                 .chips = 10'000,
                 .late_levels = 2,
                 .seats = 6,
                 .max_players = 36,
                 .field = 24,
                 .tags = {kTurboTag}}),
        Repeats(2 * kDay, 7 * kDay,
                {.name = "Weekend Major",
                 .memo = "The week's largest pool. Satellites run every two hours.",
                 .pay = Pay::MoneyOrTicket,
                 .buy_in = 20'000'000,
                 .fee = 2'000'000,
                 .ticket = kMajorTicket,
                 .guarantee = 5'000'000'000,
                 .chips = 50'000,
                 .late_levels = 6,
                 .re_entries = 1,
                 .field = 150,
                 .tags = {kSeriesTag},
                 .featured = 3}),
        Repeats(25 * kMinute, 2 * kHour,
                {.name = "Major Satellite",
                 .memo = "Win a seat in the Weekend Major.",
                 .buy_in = 1'000'000,
                 .fee = 100'000,
                 .guarantee = 44'000'000,
                 .prize_ticket = kMajorTicket,
                 .speed = Speed::turbo,
                 .late_levels = 3,
                 .field = 84,
                 .tags = {kSatelliteTag, kTurboTag}}),
        Repeats(5 * kHour, kDay,
                {.name = "Champions' Cup",
                 .memo = "By ticket only.",
                 .pay = Pay::Ticket,
                 .buy_in = 10'000'000,
                 .fee = 1'000'000,
                 .ticket = kChampionsTicket,
                 .field = 36,
                 .tags = {kSeriesTag}}),
        Repeats(4 * kHour, kDay,
                {.name = "Pub League",
                 .memo = "For holders of a Pub League pass.",
                 .pay = Pay::NamedTicket,
                 .buy_in = 3'000'000,
                 .ticket = kPubTicket,
                 .late_levels = 3,
                 .re_entries = 1,
                 .double_entry = true,
                 .field = 45}),
        Repeats(15 * kMinute, 2 * kHour,
                {.name = "Welcome Freeroll",
                 .memo = "Free to enter.",
                 .guarantee = 20'000'000,
                 .speed = Speed::turbo,
                 .chips = 10'000,
                 .late_levels = 3,
                 .field = 132,
                 .tags = {kDailyTag, kTurboTag, kFreerollTag}}),
        Repeats(30 * kHour, 2 * kDay,
                {.name = "High Roller",
                 .memo = "Registration opens six hours before the start.",
                 .buy_in = 190'000'000,
                 .fee = 10'000'000,
                 .chips = 100'000,
                 .late_levels = 6,
                 .seats = 6,
                 .field = 18,
                 .opens_before = 6 * kHour,
                 .tags = {kSeriesTag}}),
        Repeats(-5 * kHour, kDay,
                {.name = "Night Owl",
                 .memo = "Needs ten players to start.",
                 .buy_in = 900'000,
                 .fee = 100'000,
                 .min_players = 10,
                 .field = 4}),
        Repeats(50 * kMinute, kHour,
                {.name = "Chip Turbo",
                 .currency = kChips,
                 .buy_in = 9'000,
                 .fee = 1'000,
                 .guarantee = 500'000,
                 .speed = Speed::turbo,
                 .late_levels = 3,
                 .re_entries = 1,
                 .double_entry = true,
                 .field = 60,
                 .tags = {kChipDailyTag, kChipTurboTag}}),
        Repeats(-15 * kMinute, kHour,
                {.name = "Chip Omaha",
                 .omaha = true,
                 .currency = kChips,
                 .buy_in = 18'000,
                 .fee = 2'000,
                 .late_levels = 6,
                 .re_entries = 1,
                 .seats = 6,
                 .field = 66,
                 .tags = {kChipDailyTag}}),
        Repeats(6 * kHour, kDay,
                {.name = "Chip Masters",
                 .memo = "By ticket only.",
                 .currency = kChips,
                 .pay = Pay::Ticket,
                 .buy_in = 50'000,
                 .fee = 5'000,
                 .ticket = kChipTicket,
                 .field = 54}),
        Championship(),
    };
}

// Four forms at each of 25 buy-ins.
std::vector<Series> SitAndGoProgramme() {
    // In whole coins. The buy-in takes them times 100 and the fee times 10, so the fee is a tenth
    // on top: a table for 50 coins costs 5'000 and 500, which is 55 coins together.
    constexpr int64_t kCoins[] = {50,      100,     200,     300,      500,     750,     1'000,
                                  1'500,   2'000,   3'000,   5'000,    7'500,   10'000,  15'000,
                                  20'000,  30'000,  50'000,  75'000,   100'000, 150'000, 200'000,
                                  300'000, 500'000, 750'000, 1'000'000};
    // The number of seats serves as minimum, maximum and field at once, so a table starts full or
    // not at all, and inhabitants alone can fill it.
    constexpr struct {
        const char* name;
        int seats;
        Speed speed;
        bool omaha;
    } kForms[] = {{"Six-Max", 6, Speed::normal, false},
                  {"Full Ring Turbo", 9, Speed::turbo, false},
                  {"Heads-Up Hyper", 2, Speed::hyper_turbo, false},
                  {"Omaha Six-Max", 6, Speed::turbo, true}};
    // Both the time between two starts and the time that registration is open. As they are equal,
    // the next table of an option opens just when the last one starts, and there is always one to
    // join.
    constexpr int64_t kFillsIn = 20 * kMinute;
    std::vector<Series> all;
    for (const int64_t coins : kCoins) {
        for (const auto& form : kForms) {
            // Options run from 1 to 100 in the order of the loops: 1 to 4 are the forms for 50
            // coins, 5 to 8 those for 100. A buy-in or form put in anywhere but at the end of the
            // buy-ins renumbers all that come after it.
            const auto option = int32_t(all.size() + 1);
            // Spreads the starts over the twenty minutes, from 120 to 1199 seconds. Option 1
            // starts at 120 + 437 = 557, option 2 at 994, and option 3 at 351, as 1311 wraps round
            // at 1080. Since 437 and 1080 share no factor, no two of the 100 options start in the
            // same second.
            all.push_back(Repeats(2 * kMinute + option * 437 % (kFillsIn - 2 * kMinute), kFillsIn,
                                  {.name = form.name,
                                   .kind = Terms::Kind::SitAndGo,
                                   .option = option,
                                   .omaha = form.omaha,
                                   .buy_in = coins * 100,
                                   .fee = coins * 10,
                                   .speed = form.speed,
                                   .chips = 10'000,
                                   .seats = form.seats,
                                   .min_players = form.seats,
                                   .max_players = form.seats,
                                   .field = form.seats,
                                   .opens_before = kFillsIn}));
        }
    }
    return all;
}

// Tables for three without a fee. The position of a channel in the list gives its option, as with
// the sit-and-gos, so new channels belong at the end.
std::vector<Series> PickAndGoProgramme() {
    constexpr std::pair<const char*, int64_t> kChannels[] = {{"Pebble", 1'000},     {"Copper", 10'000},
                                                             {"Silver", 50'000},    {"Gold", 200'000},
                                                             {"Sapphire", 500'000}, {"Diamond", 2'000'000}};
    std::vector<Series> all;
    for (const auto& [name, coins] : kChannels) {
        const auto option = int32_t(all.size() + 1);
        // Only a channel whose buy-in is exactly the ticket's value takes the ticket. The others
        // get ticket 0 and money only. When either the coins or the value changes, the match has
        // to be kept, or no channel accepts the ticket any more.
        const bool by_ticket = coins * 100 == TicketKindOf(kPickAndGoTicket)->value;
        // Cheaper channels start more often: Pebble every 90 seconds, from 15 on, and Diamond
        // every 240, from 90 on. Even the shortest interval is longer than the minute of
        // registration, so two games of one channel are never open together.
        all.push_back(Repeats(option * 15, kMinute + option * 30,
                              {.name = fmt::format("{} Pick & Go", name),
                               .kind = Terms::Kind::PickAndGo,
                               .option = option,
                               .pay = by_ticket ? Pay::MoneyOrTicket : Pay::Money,
                               .buy_in = coins * 100,
                               .ticket = by_ticket ? kPickAndGoTicket : 0,
                               .speed = Speed::hyper_turbo,
                               .chips = 5'000,
                               .seats = 3,
                               .min_players = 3,
                               .max_players = 3,
                               .field = 3,
                               .opens_before = kMinute}));
    }
    return all;
}

}  // namespace

// The lists are built at the first call and live as long as the program, so callers may keep the
// reference and pointers into it. They stand in the order of the Kind values, which serve as the
// index: a new kind needs its list at the matching position.
const std::vector<Series>& Programme(TournamentTerms::Kind kind) {
    static const std::vector<Series> all[] = {ScheduledProgramme(), SitAndGoProgramme(),
                                              PickAndGoProgramme()};
    return all[size_t(kind)];
}

// A view of the constant table, with nothing copied. It stays valid for the whole run.
std::span<const TagName> TagNames() { return kTagNames; }

}  // namespace sandbox
