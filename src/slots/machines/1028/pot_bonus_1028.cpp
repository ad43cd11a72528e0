#include "slots/machines/1028/pot_bonus_1028.h"

namespace slots::machine1028 {

using engine::Routine;
using engine::Seconds;

constexpr int32 kNeeded = 3;
constexpr const char* kFaces[] = {"grand", "major", "minor", "mini"};

static std::string FaceOf(int64 grade) { return grade >= 0 && grade < 3 ? kFaces[grade] : kFaces[3]; }

Routine PotBonus1028::Open(std::deque<int64> potBonusPickQueue) {
    picks = std::move(potBonusPickQueue);
    GetObject().SetActive(true);
    board->Reset();
    co_await board->Play([this](int32 bowl) { return Pick(bowl); }, [this] { return IsPickCompleted(); });
    co_await Seconds(pickCompletedDelay);
}

// The server has decided what comes next, wherever it is looked for.
Routine PotBonus1028::Pick(int32 bowl) {
    const std::string face = FaceOf(picks.front());
    picks.pop_front();
    board->Open(bowl, face);
    co_await Seconds(coinFlipDuration);
    if (board->CountOf(face) == kNeeded - 1 && !picks.empty()) board->Expect(face);
}

bool PotBonus1028::IsPickCompleted() const {
    return picks.empty() || std::any_of(std::begin(kFaces), std::end(kFaces),
                                        [this](const char* face) { return board->CountOf(face) >= kNeeded; });
}

Routine PotBonus1028::ShowMatchingCoin(int32 jackpotGrade) {
    board->Hit(FaceOf(jackpotGrade));
    co_await Seconds(madeDelay);
}

}  // namespace slots::machine1028
