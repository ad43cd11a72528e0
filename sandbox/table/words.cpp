#include "sandbox/scenario/words.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "sandbox/server/world.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/plans.h"

// What scenarios say about tables.
namespace sandbox {
namespace {

// "As", "Td", "2c"
int ReadCard(const std::string& text) {
    constexpr std::string_view kNumbers = "A23456789TJQK", kSuits = "cdhs";
    const size_t number = text.size() == 2 ? kNumbers.find(text[0]) : std::string::npos;
    const size_t suit = text.size() == 2 ? kSuits.find(text[1]) : std::string::npos;
    if (number == std::string::npos || suit == std::string::npos)
        throw ScenarioError(fmt::format("'{}' is no card", text));
    return int(suit * kNumbers.size() + number);
}

Action ReadCards(Arguments& arguments) {
    PlannedHand hand;
    std::set<int> all;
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
            if (!all.insert(card).second) throw ScenarioError(fmt::format("{} comes twice", word));
            place->push_back(card);
        }
    }
    if (hand.board.size() > 5 ||
        std::ranges::any_of(hand.seats, [](auto& seat) { return seat.second.size() > 2; }))
        throw ScenarioError("a seat has two cards, and the board five");
    return [=](World& world) { world.parts.Get<TablePlans>().hands.push_back(hand); };
}

Choice ReadMove(Arguments& arguments) {
    using Move = Hand::Move;
    if (arguments.Take("fold")) return {Move::Fold};
    if (arguments.Take("check")) return {Move::Check};
    if (arguments.Take("call")) return {Move::Call};
    if (arguments.Take("allin")) return {Move::Raise, std::numeric_limits<int64_t>::max()};
    if (arguments.Take("raise")) return {Move::Raise, arguments.Number()};
    throw ScenarioError(fmt::format("'{}' is no move", arguments.Word()));
}

Action ReadHousePlayer(Arguments& arguments) {
    const std::string name = arguments.Word();
    const auto player = std::ranges::find(HousePlayers(), name, &HousePlayer::name);
    if (player == HousePlayers().end()) throw ScenarioError(fmt::format("nobody is called '{}'", name));
    std::vector<Choice> moves;
    while (moves.empty() || !arguments.AtEnd()) moves.push_back(ReadMove(arguments));
    return [=, number = player->user_number](World& world) {
        auto& plans = world.parts.Get<TablePlans>();
        auto& planned = (plans.hands.empty() ? plans.moves : plans.hands.back().moves)[number];
        planned.insert(planned.end(), moves.begin(), moves.end());
    };
}

const Words rows{
    {"cards", "[SEAT CARD CARD]... [board CARD...]    of a hand, as in: cards 2 As Ah board Ad Ac",
     ReadCards},
    {"player",
     "NAME [fold|check|call|allin|raise CHIPS]...    a house player's moves in that hand, or in the one that "
     "is on",
     ReadHousePlayer},
};

}  // namespace
}  // namespace sandbox
