/*
 * Plays a pick game whose outcome is settled beforehand. PlaySuperPick and PlayJackpotPick prepare
 * a board and the winning faces, then share PickRoutine, which lays down the order of faces, lets
 * the player open tiles until the winners are complete, and reveals the rest. Clicks take their
 * faces from pickSelectList, so the choice of tile changes where a face appears but not what comes
 * next.
 */
#include "slots/machines/1065/pick_game.h"

#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1065 {

using engine::Routine;

constexpr int32 SELECT_NUM = 3;

// Two of each and the winners' third ones, in any order: so none of the others is complete before them.
static IdList OrderOf(const IdList& kinds, const IdList& winners) {
    // For kinds 1 to 4 with winner 3, nine faces are shuffled: two of each kind and one more 3.
    // Then 1, 2 and 4 follow, which makes twelve. The third 3 is among the first nine.
    IdList order = winners;
    for (const std::string& kind : kinds) order.insert(order.end(), 2, kind);
    engine::Shuffle(order);
    for (const std::string& kind : kinds)
        if (!winners.Contains(kind)) order.push_back(kind);
    return order;
}

Routine Pick1065::PlaySuperPick(int64 mode) {
    mode = std::clamp<int64>(mode, REMOVE_5_JACKPOT, SINGLE_PICK_JACKPOT);
    GetObject().SetActive(true);
    superPick->GetObject().SetActive(true);
    jackpotPick->GetObject().SetActive(false);
    hint->SetTerm("slot_1065_pick_mode");
    superPick->Reset();
    co_await PickRoutine(*superPick, {"1", "2", "3", "4"}, {std::to_string(mode)});
}

Routine Pick1065::PlayJackpotPick(int64 mode, int64 jackpot, int64 second) {
    GetObject().SetActive(true);
    superPick->GetObject().SetActive(false);
    jackpotPick->GetObject().SetActive(true);
    jackpotPick->Reset();
    IdList kinds{"5", "6", "7", "8", "9"}, winners{std::to_string(jackpot)};
    // The caller passes the same jackpot twice if there is one prize. It must not be listed twice,
    // or OrderOf would put in a fourth face.
    if (mode == DOUBLE_PICK_JACKPOT && second != jackpot) winners.push_back(std::to_string(second));
    hasTwo = winners.size() > 1;
    hint->SetTerm(hasTwo ? "slot_1065_pick_two" : "slot_1065_pick_jackpot");
    // The smallest kind goes only if it isn't the prize itself; else its first two faces would be
    // missing and it could never be completed. Without it the list has 12 faces instead of 15,
    // which makes up for the three tiles opened here.
    if (mode == REMOVE_5_JACKPOT && jackpot > MIN_JACKPOT_NUM) {
        kinds.erase(kinds.begin());
        RemoveSmallest();
        co_await engine::Seconds(removeJackpotPickDelay);
    }
    co_await PickRoutine(*jackpotPick, kinds, winners);
}

void Pick1065::RemoveSmallest() {
    SoundSystem::PlayEffect("slot_1065_rustle");
    std::vector<int32> tiles(size_t(jackpotPick->Count()));
    std::iota(tiles.begin(), tiles.end(), 0);
    engine::Shuffle(tiles);
    // Stops earlier on a board with fewer tiles.
    for (size_t i = 0; i < std::min<size_t>(tiles.size(), SELECT_NUM); ++i)
        jackpotPick->Item(tiles[i]).Open(std::to_string(MIN_JACKPOT_NUM), "Missed");
}

Routine Pick1065::PickRoutine(PickBoard& board, IdList kinds, IdList winners) {
    pickSelectList = OrderOf(kinds, winners);
    pickSelectIndex = 0;
    // The first test keeps the index within the list; the second one wants three of each winner,
    // so with two jackpots the first doesn't end the game.
    const auto isComplete = [&] {
        return pickSelectIndex >= pickSelectList.size() ||
               std::ranges::all_of(winners,
                                   [&](const auto& face) { return board.CountOf(face) >= SELECT_NUM; });
    };
    co_await board.Play([&](int32 item) { return OnClickPickSymbol(board, item); }, isComplete);
    board.Hit(winners.front());
    for (int32 i = 0; i < board.Count(); ++i)
        if (winners.Contains(board.Item(i).Face())) board.Item(i).Play("Hit");
    co_await engine::Seconds(lastPickDelay);
    // Faces not drawn yet, for the tiles still closed: after 7 of 12 picks, the last five.
    IdList rest;
    rest.assign(pickSelectList.begin() + ptrdiff_t(pickSelectIndex), pickSelectList.end());
    board.Reveal(rest);
    co_await engine::Seconds(endPickDelay);
}

Routine Pick1065::OnClickPickSymbol(PickBoard& board, int32 item) {
    // The index moves on before any waiting, so another click during the delay gets the next face
    // and not this one again.
    const std::string face = pickSelectList[pickSelectIndex++];
    board.Open(item, face);
    co_await engine::Seconds(pickOpenDelay);
    if (board.CountOf(face) == SELECT_NUM - 1) board.Expect(face);
    // The exchange clears hasTwo with the first complete jackpot, so the second one doesn't
    // announce itself as the first. With one jackpot it is false from the start.
    if (board.CountOf(face) == SELECT_NUM && std::exchange(hasTwo, false)) FindFirst(board, face);
}

// One of two jackpots is complete.
void Pick1065::FindFirst(PickBoard& board, const std::string& face) {
    SoundSystem::PlayEffect("slot_1065_flute");
    hint->SetTerm("slot_1065_pick_second");
    for (int32 i = 0; i < board.Count(); ++i)
        if (board.Item(i).Face() == face) board.Item(i).Play("Hit");
}

}  // namespace slots::machine1065
