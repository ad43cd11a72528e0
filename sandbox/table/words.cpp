/*
 * Defines the scenario words for tables, house players and planned hands. Each reader takes its
 * arguments apart at once and throws a ScenarioError for what it can't use; what it returns is an
 * action that changes the world when it is run. Most actions write to TablePlans, others to
 * NextTable or PlayerTags. The words build on each other: a house player's moves join the hand
 * planned last, so that hand must come first.
 */
#include "sandbox/scenario/words.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "sandbox/lobby/ring_games.h"
#include "sandbox/server/world.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/plans.h"
#include "sandbox/table/scenes.h"
#include "sandbox/web/player_tags.h"

// What scenarios say about tables.
namespace sandbox {
namespace {

Action ReadCards(Arguments& arguments) {
    PlannedHand hand;
    std::set<int> all;
    // Points to where the next cards go, and is null until a seat or the board is named. In "2 As
    // Ah board Ad Ac", the 2 leads to seat 2, and "board" redirects the last two cards.
    std::vector<int>* place = nullptr;
    while (!arguments.AtEnd()) {
        const std::string word = arguments.Word();
        if (word == "board") {
            place = &hand.board;
        } else if (word.size() == 1 && word[0] >= '0' && word[0] <= '9') {
            place = &hand.seats[word[0] - '0'];
        } else {
            const int card = ReadCard(word);
            if (!place) throw ScenarioError("first a seat's number or 'board', then its cards");
            // The set covers seats and board together, so one card can't turn up in two places.
            if (!all.insert(card).second) throw ScenarioError(fmt::format("{} comes twice", word));
            place->push_back(card);
        }
    }
    // Checked once at the end, because a seat or the board may be named again later and get more
    // cards.
    if (hand.board.size() > 5 ||
        std::ranges::any_of(hand.seats, [](auto& seat) { return seat.second.size() > 4; }))
        throw ScenarioError("a seat has up to four cards, and the board five");
    // The hand is captured by value, as the local one is gone when the action runs. Each run adds
    // a hand behind those already planned.
    return [=](World& world) { world.parts.Get<TablePlans>().hands.push_back(hand); };
}

Choice ReadMove(Arguments& arguments) {
    using Move = Hand::Move;
    if (arguments.Take("fold")) return {Move::Fold};
    if (arguments.Take("check")) return {Move::Check};
    if (arguments.Take("call")) return {Move::Call};
    // All in is a raise to the largest possible number, so no stack has to be known while reading.
    if (arguments.Take("allin")) return {Move::Raise, std::numeric_limits<int64_t>::max()};
    if (arguments.Take("raise")) return {Move::Raise, arguments.Number()};
    throw ScenarioError(fmt::format("'{}' is no move", arguments.Word()));
}

int64_t ReadHouseNumber(Arguments& arguments) {
    const std::string name = arguments.Word();
    const auto player = std::ranges::find(HousePlayers(), name, &HousePlayer::name);
    if (player == HousePlayers().end()) throw ScenarioError(fmt::format("nobody is called '{}'", name));
    return player->user_number;
}

Action ReadHousePlayer(Arguments& arguments) {
    const int64_t number = ReadHouseNumber(arguments);
    std::vector<Choice> moves;
    while (moves.empty() || !arguments.AtEnd()) moves.push_back(ReadMove(arguments));
    return [=](World& world) {
        auto& plans = world.parts.Get<TablePlans>();
        // Decided when the action runs: the moves go to the last planned hand, or to the common
        // moves if none is planned. They are appended, so a second line for the same player
        // continues the first.
        auto& planned = (plans.hands.empty() ? plans.moves : plans.hands.back().moves)[number];
        planned.insert(planned.end(), moves.begin(), moves.end());
    };
}

Action ReadTable(Arguments& arguments) {
    const std::string name = arguments.Word();
    const auto game = std::ranges::find(RingGames(), name, &RingGame::name);
    if (game == RingGames().end()) throw ScenarioError(fmt::format("'{}' is no game", name));
    // Looked for before and after the number of seats, so both "omaha ante 6" and "omaha 6 ante"
    // work. Without a number the game's usual size is taken.
    bool ante = arguments.Take("ante");
    const int seats = arguments.AtEnd() ? game->usual_seats : int(arguments.Number());
    ante |= arguments.Take("ante");
    const auto option = OptionNumber(*game, seats, ante);
    if (!option) throw ScenarioError("a table has 2, 3, 4, 6 or 9 seats");
    return [=](World& world) { world.parts.Get<NextTable>().option = option; };
}

Action ReadHouse(Arguments& arguments) {
    using Change = void (*)(TablePlans&);
    // The lambdas capture nothing, so they fit a plain function pointer, which the action can copy
    // freely.
    static const std::map<std::string, Change> kMoods{
        {"quick", [](TablePlans& plans) { plans.quick = true; }},
        {"wild", [](TablePlans& plans) { plans.wild = true; }},
        {"agrees", [](TablePlans& plans) { plans.agrees = true; }},
        {"refuses", [](TablePlans& plans) { plans.agrees = false; }},
        {"normal",
         [](TablePlans& plans) {
             plans.quick = plans.wild = false;
             // Agreeing has three states: yes, no and unset. Normal returns to unset, which
             // differs from refusing.
             plans.agrees.reset();
         }},
    };
    std::vector<Change> changes;
    // At least one word is needed. All are checked before any takes effect, and they are applied
    // in order, so "agrees refuses" ends in refusing.
    while (changes.empty() || !arguments.AtEnd()) {
        const std::string word = arguments.Word();
        if (!kMoods.contains(word)) throw ScenarioError(fmt::format("the house can't be '{}'", word));
        changes.push_back(kMoods.at(word));
    }
    return [=](World& world) {
        for (const Change change : changes) change(world.parts.Get<TablePlans>());
    };
}

Action ReadFeatures(Arguments& arguments) {
    const bool on = arguments.Take("on");
    // Anything but the two words is an error, so a typing mistake doesn't quietly switch the
    // features off.
    if (!on && !arguments.Take("off")) throw ScenarioError("features are 'on' or 'off'");
    return [=](World& world) { world.parts.Get<TablePlans>().features = on; };
}

Action ReadScene(Arguments& arguments) {
    // Looked up while reading, so an unknown scene fails here and not when the action runs.
    PlannedHand hand = SceneCalled(arguments.Word());
    hand.house_only = arguments.Take("house");
    return [=](World& world) { world.parts.Get<TablePlans>().hands.push_back(hand); };
}

Action ReadTag(Arguments& arguments) {
    const int64_t number = ReadHouseNumber(arguments);
    const int tag = int(arguments.Number());
    // A later tag for the same player replaces the earlier one.
    return [=](World& world) { world.parts.Get<PlayerTags>().tags[number] = tag; };
}

// Each row holds the word, its help text and its reader. The help is plain text, so a change to a
// reader's arguments has to be repeated there by hand.
const Words words_rows{
    {"table", "holdem|omaha|aof[-chips] [SEATS] [ante]    what the next \"Play\" opens", ReadTable},
    {"house", "quick|wild|agrees|refuses|normal...    how the house players behave", ReadHouse},
    {"features", "on|off    off: plain hands, without offers and prizes", ReadFeatures},
    {"bring", "SCENE [house]    about in the next hand, as in: bring insurance", ReadScene},
    {"tag", "NAME NUMBER    the colour tag on a house player", ReadTag},
    {"cards", "[SEAT CARD CARD]... [board CARD...]    of a hand, as in: cards 2 As Ah board Ad Ac",
     ReadCards},
    {"player",
     "NAME [fold|check|call|allin|raise CHIPS]...    a house player's moves in that hand, or in the one that "
     "is on",
     ReadHousePlayer},
};

}  // namespace
}  // namespace sandbox
