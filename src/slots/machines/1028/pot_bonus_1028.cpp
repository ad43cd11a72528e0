/*
 * Plays a round of lifting lids whose outcome is already fixed. Open takes over the queue of
 * grades and lets the board call Pick, which uncovers the grade at the front of the queue in the
 * bowl it is given. IsPickCompleted ends the round at three equal faces or an empty queue. A click
 * sets isPicked, and that decides whether Pick lifts one bowl or leaves the round to OpenAll.
 */
#include "slots/machines/1028/pot_bonus_1028.h"

#include "engine/data/random.h"

namespace slots::machine1028 {

using engine::Routine;
using engine::Seconds;

constexpr int32 kNeeded = 3;
constexpr const char* kFaces[] = {"grand", "major", "minor", "mini"};

// Grades 0, 1 and 2 give grand, major and minor; 3 gives mini, and so does a value out of range
// such as -1.
static std::string GetPrefix(int64 grade) { return grade >= 0 && grade < 3 ? kFaces[grade] : kFaces[3]; }

void PotBonus1028::OnCreated() {
    Component::OnCreated();
    for (int32 bowl = 0; bowl < board->Count(); ++bowl)
        board->Item(bowl).Clicked.Add(this, [this] { isPicked = true; });
}

Routine PotBonus1028::Open(std::deque<int64> potBonusPickQueue, bool autoFreeGameAndFeature) {
    isPicked = false;
    picks = std::move(potBonusPickQueue);
    GetObject().SetActive(true);
    board->Reset();
    co_await board->Play([this](int32 bowl) { return Pick(bowl); }, [this] { return IsPickCompleted(); },
                         autoFreeGameAndFeature ? autoSelect : kNever);
    co_await Seconds(pickCompletedDelay);
}

// The server has decided what comes next, wherever it is looked for.
Routine PotBonus1028::Pick(int32 bowl) {
    if (!isPicked) {
        OpenAll(bowl);
        co_await Seconds(coinFlipDuration);
        co_return;
    }
    const std::string face = GetPrefix(picks.front());
    picks.pop_front();
    board->Open(bowl, face);
    co_await Seconds(coinFlipDuration);
    // With two of a face open and picks left, a third may still come, so the board is told to
    // expect it.
    if (board->CountOf(face) == kNeeded - 1 && !picks.empty()) board->Expect(face);
}

void PotBonus1028::OpenAll(int32 first) {
    std::vector<int32> bowls;
    for (int32 bowl = 0; bowl < board->Count(); ++bowl)
        if (bowl != first) bowls.push_back(bowl);
    engine::Shuffle(bowls);
    // The loop below takes bowls from the back, so the one the board named opens first and the
    // shuffled ones follow.
    bowls.push_back(first);
    for (; !IsPickCompleted() && !bowls.empty(); bowls.pop_back()) {
        board->Item(bowls.back()).Open(GetPrefix(picks.front()), "Open");
        picks.pop_front();
    }
}

bool PotBonus1028::IsPickCompleted() const {
    return picks.empty() || std::any_of(std::begin(kFaces), std::end(kFaces),
                                        [this](const char* face) { return board->CountOf(face) >= kNeeded; });
}

Routine PotBonus1028::ShowMatchingCoin(int32 jackpotGrade) {
    board->Hit(GetPrefix(jackpotGrade));
    co_await Seconds(madeDelay);
}

}  // namespace slots::machine1028
