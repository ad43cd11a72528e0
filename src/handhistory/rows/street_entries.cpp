/*
 * Lists the entries of one column in the order in which they are drawn. Column 0 ends after the
 * antes and blinds; a later one is the street numbered one less, with actions first, then win
 * rates, care decisions, showdown and jackpot. Entries point into the hand, so it must outlive the
 * list and stay unchanged.
 */
#include "handhistory/rows/street_entries.h"

#include <algorithm>

namespace handhistory {
namespace {

using Entries = std::vector<StreetEntry>;
using EntryKind = StreetEntry::Kind;

void AddActions(Entries& entries, const std::vector<Action>& actions) {
    for (const Action& action : actions) entries.push_back({EntryKind::Action, action.user_no, &action});
}

void AddWinRates(Entries& entries, const Hand& hand, const WinRates& rates) {
    // Rates are matched to players by position in `showdown`, so they must be in its order and no
    // longer than it.
    for (size_t i = 0; i < (rates ? rates->size() : hand.showdown.size()); ++i) {
        entries.push_back({EntryKind::WinRate, hand.showdown[i]});
        if (rates) entries.back().win_rate = (*rates)[i];
    }
}

// Several boards take much room, so there the viewer's come first.
void AddShowdown(Entries& entries, const Hand& hand) {
    std::vector<int64> players = hand.showdown;
    // Only the copy is reordered, and the others keep their order: with viewer 7, players 3, 7, 5
    // become 7, 3, 5.
    if (!hand.runs.empty())
        std::stable_partition(players.begin(), players.end(), [&](int64 no) { return no == hand.viewer; });
    for (const int64 user_no : players) entries.push_back({EntryKind::Showdown, user_no});
}

Street StreetOfShowdown(const Hand& hand) {
    // With several boards the showdown stands under the river, whichever street was the last.
    return hand.runs.empty() ? hand.LastStreet().value_or(Street::PreFlop) : Street::River;
}

}  // namespace

std::vector<StreetEntry> EntriesOf(const Hand& hand, size_t column, const WinRates& win_rates) {
    Entries entries;
    if (column == 0) {
        if (hand.antes != 0) entries.push_back({EntryKind::Antes});
        AddActions(entries, hand.blinds);
        return entries;
    }
    const auto street = Street(column - 1);
    AddActions(entries, hand.On(street).actions);
    if (hand.CardsOpenedOn() == street) AddWinRates(entries, hand, win_rates);
    for (const CareDecision& care : hand.On(street).care)
        entries.push_back({.kind = EntryKind::Care, .user_no = care.user_no, .care = &care});
    if (StreetOfShowdown(hand) == street) AddShowdown(entries, hand);
    if (street == Street::River && !hand.bad_beat_jackpot.empty())
        entries.push_back({EntryKind::BadBeatJackpot});
    return entries;
}

}  // namespace handhistory
