/*
 * Shows what an open hand can still hope for: a panel of cards with a chance, a runner-runner mark
 * or a drawing-dead mark. Set clears them all and then turns on what the type calls for.
 * SetDirection has to run first, as it supplies the separate WinProb label that Reset and Set use.
 */
#include "table/seats/labels/player_outs.h"

#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;
using handeval::HandAnalysis;

void PlayerOuts::SetDirection(int32 seatIndex, SeatRingType ringType, Ref<WinProb> winProb) {
    mWinProb = winProb;
    const bool left = SeatSide(SeatUse::Outs, ringType, seatIndex) == UIDirection::Left;
    for (const Ref<Object>& mark : {_goOuts, _goRunnerRunner, _goDrawingDead}) {
        if (!mark) continue;
        Placement place = mark->Place();
        place.pivot.x = left ? 1 : 0;
        mark->SetPlace(place);
    }
}

void PlayerOuts::Reset() {
    for (const Ref<Object>& mark : {_goOuts, _goRunnerRunner, _goDrawingDead}) SetShown(mark, false);
    mWinProb->Hide();
}

void PlayerOuts::Set(Type type, uint16 equity, const std::vector<int32>& outs, const Suits& flushDraw) {
    Reset();
    SetShown(_goRunnerRunner, type == Type::RunnerRunner);
    SetShown(_goDrawingDead, type == Type::DrawingDead);
    // A favourite without outs needs only the label; with outs it gets the panel in the winning
    // colour. Type::None leaves everything hidden.
    if (type == Type::Favoite && outs.empty()) {
        mWinProb->Display(equity, Equity::Win);
        mWinProb->Show();
    } else if (type == Type::Favoite || type == Type::Outs) {
        WinProb::Write(*_textEquity, equity, type == Type::Outs ? Equity::Loss : Equity::Win);
        ShowOuts(outs, flushDraw);
    }
}

void PlayerOuts::ShowOuts(const std::vector<int32>& outs, const Suits& flushDraw) {
    constexpr size_t kMostInOneLine = 8;
    const size_t count = std::min(flushDraw.size() + outs.size(), _cards.size());
    SetShown(_goOuts, count > 0);
    // Up to 8 cards fill one row; beyond that there are two, and 11 cards give 6 columns.
    _grid->SetColumns(int(count <= kMostInOneLine ? count : (count + 1) / 2));
    for (size_t i = 0; i < _cards.size(); ++i) {
        // Flush draws take the first slots and the outs follow: with 2 draws, slot 3 shows
        // outs[1]. What exceeds _cards is dropped.
        _cards[i]->GetObject().SetActive(i < count);
        if (i < flushDraw.size())
            _cards[i]->DisplayFlushDraw(flushDraw[i]);
        else if (i < count)
            _cards[i]->DisplayCard(outs[i - flushDraw.size()]);
    }
}

void PlayerOuts::CheckFlushDraw(std::vector<int32>& outs, Suits& flushDraw) {
    constexpr int FlushDrawCount = 5;
    // Thirteen cards make a suit: card 27 gives 27 / 13 = 2.
    const auto suitOf = [](int32 card) { return HandAnalysis::CARD_SHAPE(card / 13 & 3); };
    const auto listed = [&](HandAnalysis::CARD_SHAPE suit) {
        return std::ranges::count(flushDraw, suit) > 0;
    };
    for (const auto suit :
         {HandAnalysis::Spades, HandAnalysis::Diamonds, HandAnalysis::Hearts, HandAnalysis::Clubs})
        if (std::ranges::count(outs, suit, suitOf) >= FlushDrawCount && !listed(suit))
            flushDraw.push_back(suit);
    // Also drops outs of a suit the caller had already listed, even fewer than five.
    std::erase_if(outs, [&](int32 card) { return listed(suitOf(card)); });
}

}  // namespace table
