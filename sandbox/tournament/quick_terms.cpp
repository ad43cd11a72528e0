/*
 * Turns the words of a scenario into the terms of a small tournament. The first words choose the
 * kind and its defaults, and each further word changes those terms in place, either as a plain
 * switch or with a number after it. When the words run out, the result is checked as a whole,
 * since a single word can't tell whether seats, entrants and chips fit together. Words that are
 * unknown, or don't suit the kind, end in a ScenarioError.
 */
#include "sandbox/tournament/quick_terms.h"

#include "sandbox/scenario/words.h"
#include "sandbox/tournament/rules/levels.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/schedule/programme.h"

namespace sandbox {
namespace {

constexpr int kQuickLateLevels = 3;

TournamentTerms ReadQuickKind(Arguments& arguments) {
    using enum TournamentTerms::Kind;
    // A spin starts from a copy of the programme's first pick-and-go and reads no number of
    // entrants.
    if (arguments.Take("spin")) return Programme(PickAndGo).front().stages.front().terms;
    const bool single = arguments.Take("sng");
    const int entrants = int(arguments.Number());
    // The level time is set, so RestsHourly() is false and a quick tournament has no hourly
    // breaks.
    TournamentTerms terms{.name = "Quick Cup",
                          .buy_in = 100'000,
                          .fee = 10'000,
                          .level_seconds = 60,
                          .chips = 5'000,
                          .seats = 6,
                          .min_players = 2,
                          .field = entrants};
    if (!single) return terms;
    terms.name = "Quick Sit & Go";
    terms.kind = SitAndGo;
    // All entrants share one table, and because the minimum equals the maximum, Start() cancels
    // the game unless everyone is in.
    terms.seats = terms.min_players = terms.max_players = entrants;
    return terms;
}

bool ReadQuickSwitch(Arguments& arguments, TournamentTerms& terms) {
    // The assignment is also the result: it sets the switch and reports the word as known.
    if (arguments.Take("omaha")) return terms.omaha = true;
    if (arguments.Take("bounty")) return terms.bounty = true;
    if (arguments.Take("double")) return terms.double_entry = true;
    if (arguments.Take("chips")) {
        terms.currency = packets::_e_currency::poker_chip;
        // Gold is in hundredths but poker chips are whole, so 100'000 becomes 1'000 and the fee of
        // 10'000 becomes 100.
        terms.buy_in /= 100;
        terms.fee /= 100;
    } else if (arguments.Take("satellite")) {
        terms.prize_ticket = kMajorTicket;
        terms.tags = {kSatelliteTag};
        // The pool never falls below one ticket's value, so at least one seat can be won however
        // few enter.
        terms.guarantee = TicketKindOf(kMajorTicket)->value;
    } else if (arguments.Take("ticket")) {
        terms.pay = TournamentTerms::Pay::MoneyOrTicket;
        terms.ticket = kNightlyTicket;
    } else if (arguments.Take("pass")) {
        terms.pay = TournamentTerms::Pay::NamedTicket;
        terms.ticket = kPubTicket;
    } else if (arguments.Take("rebuy")) {
        terms.rebuys = 2;
    } else if (arguments.Take("addon")) {
        terms.add_ons = 1;
    } else if (arguments.Take("addons")) {
        terms.add_ons = 2;
    } else if (arguments.Take("sitouts")) {
        // With the last level as the limit, the rule on sitting out holds for the whole
        // tournament.
        terms.sit_out_level = kLastLevel;
    } else if (arguments.Take("bubble")) {
        terms.bubble_protection = true;
    } else if (arguments.Take("honours")) {
        terms.honours = true;
    } else if (arguments.Take("reentry")) {
        terms.re_entries = 2;
    } else {
        return false;
    }
    return true;
}

void ReadQuickFeature(Arguments& arguments, QuickTerms& quick) {
    if (ReadQuickSwitch(arguments, quick.terms)) return;
    const std::string word = arguments.Word();
    if (word == "open") {
        quick.players_enter = false;
    } else if (word == "starts") {
        quick.starts_in = arguments.Number();
    } else if (word == "stack") {
        quick.terms.chips = arguments.Number();
    } else if (word == "seats" && !quick.terms.IsSingleTable()) {
        quick.terms.seats = int(arguments.Number());
    } else if (word == "level") {
        quick.terms.level_seconds = int(arguments.Number());
    } else if (word == "late" && !quick.terms.IsSingleTable()) {
        quick.terms.late_levels = int(arguments.Number());
    } else if (word == "multiple" && quick.terms.kind == TournamentTerms::Kind::PickAndGo) {
        quick.terms.multiple = int(arguments.Number());
    } else {
        throw ScenarioError("such a quick tournament doesn't know '" + word + "'");
    }
}

}  // namespace

QuickTerms ReadQuickTerms(Arguments& arguments) {
    QuickTerms quick{ReadQuickKind(arguments)};
    while (!arguments.AtEnd()) ReadQuickFeature(arguments, quick);
    TournamentTerms& terms = quick.terms;
    // A single table can be played by two, while tables of a scheduled tournament need at least
    // three seats.
    if (terms.seats < (terms.IsSingleTable() ? 2 : 3) || terms.seats > 9 || terms.field < 2 ||
        terms.chips < 1)
        throw ScenarioError("a tournament can't be played with these seats, entrants or chips");
    // Rebuys, add-ons and re-entries are taken only until registration closes, so they need late
    // levels. Zero counts as not given, so "late 0" is replaced as well.
    if (!terms.late_levels && !terms.IsSingleTable() && terms.rebuys + terms.add_ons + terms.re_entries > 0)
        terms.late_levels = kQuickLateLevels;
    return quick;
}

}  // namespace sandbox
