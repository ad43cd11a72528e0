/*
 * Takes two hands and a board, either parsed from the input field or dealt from the test deck, and
 * shows what they are worth. Both ways fill the same three card lists and end in Display, which
 * works out the best five and then has the board, the chances and the outs drawn. Changing the
 * game type or the board size deals anew, and the automatic test repeats the random deal in a
 * routine.
 */
#include "devtools/hands/test_hand_caculator.h"

#include <set>

#include "devtools/hands/hand_analysis_manager.h"
#include "devtools/hands/show_outs.h"
#include "devtools/hands/test_card_deck_manager.h"
#include "devtools/report/screen_picture.h"
#include "engine/core/member.h"

namespace devtools {
namespace {

// These serve both as user numbers in the outlook and as indexes into its odds list, so they have
// to start at 0 and follow the order in which ShowChances passes the hands.
enum Player : int64_t { kFirst, kSecond };

std::vector<int> Values(const HandCalculator::Cards& cards) {
    std::vector<int> values;
    for (const table::Card& card : cards) values.push_back(card.Value());
    return values;
}

std::string Typed(const HandCalculator::Cards& cards) {
    std::string text;
    for (const table::Card& card : cards) text += card.ToString() + " ";
    return text;
}

// "Ks Kh". What is no card, or was there before, is left out.
HandCalculator::Cards ReadCards(std::string_view text, size_t most, std::set<int>& seen) {
    HandCalculator::Cards cards;
    // The limit counts accepted cards only, so a mistyped or repeated word doesn't use up a place.
    while (!text.empty() && cards.size() < most) {
        const std::string_view word = engine::TakePart(text, ' ');
        // Only words of two characters are parsed as a card. Any other length, such as the empty
        // word between two blanks, becomes a default card for the check below.
        const table::Card card = word.size() == 2 ? table::Card(word) : table::Card();
        if (card.IsVaild() && !card.IsBack() && seen.insert(card.Value()).second) cards.push_back(card);
    }
    return cards;
}

// Rates come in hundredths of a percent: 4550 becomes "45.50%".
std::string Percent(int hundredths) { return fmt::format("{:.2f}%", hundredths / 100.0); }

}  // namespace

size_t TestHandCaculator::HoleCardCount() const {
    return size_t(table::CardDefine::GetHoleCardCount(_gameType));
}

void TestHandCaculator::PlayHandTest() {
    std::string_view text = _cards->Get();
    // One set serves all three groups, so a card typed for the first hand is dropped if it comes
    // again on the board or in the second hand.
    std::set<int> seen;
    _holeCardList = ReadCards(engine::TakePart(text, '/'), HoleCardCount(), seen);
    _communityCardList = ReadCards(engine::TakePart(text, '/'), _communityCard.size(), seen);
    _againstCardList = ReadCards(text, HoleCardCount(), seen);
    Display();
}

void TestHandCaculator::PlayRandomHandTest() {
    const auto deck = TestCardDeckManager::Instance();
    // Starting from the full 52 cards keeps the three groups free of shared cards, which a deck
    // running out in the middle of a deal wouldn't.
    deck->Reset();
    const auto deal = [&](size_t count) {
        Cards cards;
        while (cards.size() < count) cards.push_back(deck->GetCard());
        return cards;
    };
    _holeCardList = deal(HoleCardCount());
    _communityCardList = deal(size_t(_communityCardCount));
    _againstCardList = deal(HoleCardCount());
    // The deal is written back in the layout that PlayHandTest splits at the slashes, so it can be
    // edited and played again.
    _cards->SetSilent(Typed(_holeCardList) + "/ " + Typed(_communityCardList) + "/ " +
                      Typed(_againstCardList));
    Display();
}

void TestHandCaculator::SetGameType(packets::_e_game_limit type) {
    _gameType = type;
    PlayRandomHandTest();
}

void TestHandCaculator::SetCommunityCardCount(int count) {
    // The board can't ask for more cards than there are places to show them.
    _communityCardCount = std::clamp(count, 0, int(_communityCard.size()));
    PlayRandomHandTest();
}

void TestHandCaculator::OnClickAutoTest() {
    auto_test_.Running() ? auto_test_.Stop() : auto_test_.Restart(*this, AutoTest());
}

engine::Routine TestHandCaculator::AutoTest() {
    for (;;) {
        PlayRandomHandTest();
        co_await engine::Seconds(0.5);
        // The picture is taken after the wait, when the hand has been on screen for half a second.
        // The switch is read in each round, so it also works while the test runs.
        if (_autoScreenShot) SaveScreenShot();
    }
}

void TestHandCaculator::SaveScreenShot() { SaveTestScreenshot(); }

// --- Showing

void TestHandCaculator::Display() {
    // Emptied first so that no cards of the previous hand remain when there is no result.
    _resultCardList.clear();
    // Pot limit is played by the Omaha rule, which needs hole cards and board kept apart.
    // Otherwise both are pooled and the best five may come from anywhere.
    if (_gameType == packets::_e_game_limit::pot_limit) {
        _resultHands = HandCalculator::GetOmahaHands(_holeCardList, _communityCardList, &_resultCardList);
    } else {
        Cards all = _holeCardList;
        all.insert(all.end(), _communityCardList.begin(), _communityCardList.end());
        _resultHands = HandCalculator::GetHands(std::move(all), _resultCardList);
    }
    table::ShowCards(_holeCard, Values(_holeCardList));
    table::ShowCards(_againstCard, Values(_againstCardList));
    table::ShowCards(_resultCard, Values(_resultCardList));
    textReulst->Set(packets::ToText(_resultHands));
    ShowBoard();
    ShowChances();
}

void TestHandCaculator::ShowBoard() {
    using enum app::Street;
    // This goes over the places, not the cards, so that a shorter board also clears what a longer
    // one left behind.
    for (size_t i = 0; i < _communityCard.size(); ++i) {
        if (i >= _communityCardList.size()) {
            _communityCard[i]->Reset();
            continue;
        }
        const table::Card& card = _communityCardList[i];
        // The place decides the street: 0 to 2 are the flop, 3 is the turn, and 4 is the river.
        _communityCard[i]->PlayCardDealingAnimation(0, false,
                                                    i < 3    ? Flop
                                                    : i == 3 ? Turn
                                                             : River,
                                                    int(i), card.mNumber, card.mSuit, false);
    }
}

void TestHandCaculator::ShowChances() {
    const HandOutlook outlook = HandAnalysisManager::GetOutlook(
        {{kFirst, Values(_holeCardList)}, {kSecond, Values(_againstCardList)}}, Values(_communityCardList));
    const auto& rates = outlook.equity.res_odd_list;
    // This text stays when there is neither a split nor a list of odds.
    std::string text = "No chances: both hands must be whole";
    if (HandAnalysisManager::CheckSplit(outlook.equity))
        text = "Both have the same chance";
    else if (!rates.empty())
        text = fmt::format("Wins {} against {}", Percent(rates[kFirst].finish_rate()),
                           Percent(rates[kSecond].finish_rate()));
    // BestDraw brings its own line break or is empty, so it can be appended as it is.
    textChances->Set(text + BestDraw());
    ShowOuts(*_outs, outlook, kFirst);
    ShowOuts(*_outsAgainst, outlook, kSecond);
}

std::string TestHandCaculator::BestDraw() const {
    handeval::_s_best_draw_res draw;
    const bool known = handeval::HandEvaluator::HO_Calc_Best_Draw(
        {Values(_holeCardList), Values(_communityCardList), Values(_againstCardList)}, draw);
    if (!known || draw.dwResult == handeval::CX_PKHAND_NONE) return {};
    // The evaluator numbers its hands in its own way, so the result is converted to the table's
    // categories before it gets a name.
    const auto hand =
        table::CardDefine::Hands(table::TableCommonFuction::GetHandIndex(packets::_e_pkhand(draw.dwResult)));
    return fmt::format("\nBest draw: {}, {}", packets::ToText(hand), Percent(draw.rate));
}

}  // namespace devtools
