/*
 * Stages the draw of twenty numbers, the last of them on a golden egg, and then pays out.
 * ShowResult marks the free numbers, hands each drawn one to the board and paces the eggs; the
 * board's events come back to the handlers here, which play sounds and update the hit text.
 * ShowLastResult rebuilds the same picture without waiting. HitNormalState splits the win into
 * hits and jackpot and presents them in turn.
 */
#include "slots/machines/1080/slot_machine_1080.h"

#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/kit/jackpots.h"

namespace slots::machine1080 {

using engine::Routine;

// The crown is a jackpot's grade and 1. Between it and the drawn numbers stand the picks.
constexpr Extra kCrown{.index = 0}, kDrawn{.index = 12, .count = 20}, kNests{.index = 32, .count = 3};

// --- What the eggs do

void SlotMachine1080::OnHitCountUpdate(int32) { ShowHits(); }

void SlotMachine1080::OnMarkCountUpdate(int32 count) {
    Keno::OnMarkCountUpdate(count);
    ShowHits();
}

void SlotMachine1080::ShowHits() {
    ShowTerm(*hitCountText, "slot_bar_of", kenoManager->HitCount(), kenoManager->GetPickCount());
}

void SlotMachine1080::OnHitState(int32) { SoundSystem::PlayEffect("slot_1080_cheep"); }
void SlotMachine1080::OnUserPickBlock() { SoundSystem::PlayEffect("slot_1080_egg"); }
void SlotMachine1080::OnServerPickBlock() { SoundSystem::PlayEffect("slot_1080_egg"); }
void SlotMachine1080::OnNormalMatch() { SoundSystem::PlayEffect("slot_1080_crack"); }
void SlotMachine1080::OnFreeMatch() { SoundSystem::PlayEffect("slot_1080_nest"); }

void SlotMachine1080::OnSpecialBallHit(int32) {
    goldenEgg->Play("Hatch");
    SoundSystem::PlayEffect("slot_1080_cluck");
}

// --- A draw

Routine SlotMachine1080::SpinStartState() {
    goldenEgg->Play("Away");
    goldenNumber->Clear();
    co_await Keno::SpinStartState();
}

Routine SlotMachine1080::ShowResult() {
    const ExtrasReader extras(Info().extras);
    const std::vector<int64> drawn(extras.All(kDrawn).begin(), extras.All(kDrawn).end());
    // A stored 0 gives -1, which means no crown; a stored 1 gives 0, the first entry of crowns,
    // the grand one.
    const int32 crown = int32(extras.Get(kCrown)) - 1;
    // Has to precede the draw: a block becomes FreeMatch only if it is already Free.
    ShowNests();
    const bool turbo = CurrentPlayModeInProgress() == PlayMode::Turbo;
    // Started without being awaited, so it runs beside the loop, which looks at skipResult again
    // for every number.
    Start(ReadyToResultSkip(0));  // a press hurries the eggs
    for (const int64& number : drawn) {
        // Compares addresses, not values, so only the last element counts as golden.
        const bool isGolden = &number == &drawn.back(), hurries = turbo || skipResult;
        if (isGolden) ShowGoldenEgg(number, crown, hurries ? "Rest" : "RollIn");
        if (isGolden && crown >= 0) {
            LightJackpot(*this, crown);
            SoundSystem::PlayEffect("slot_1080_crown");
        }
        // Holds the golden number back before the board reacts to it. With the default times a
        // full draw takes 20 * 0.09 + 0.6 = 2.4 seconds, or 3.2 with a crown; turbo leaves out all
        // these waits.
        if (isGolden && !hurries) co_await WaitForSeconds(crown < 0 ? goldenDelay : crownDelay, false);
        const bool hit = kenoManager->GetResultBlock(int32(number));
        if (hit && isGolden) kenoManager->OnSecialBallHitBlock(int32(number));
        if (!hurries) co_await WaitForSeconds(drawInterval, false);
    }
    skipResult = false;
    // A crown may show without the jackpot being won, and its light goes out here. After a real
    // jackpot it stays lit until HitNormalState has paid it.
    if (!Info().GetSpinResult().IsJackpot()) LightJackpot(*this, -1);
}

// With the crown of the jackpot that it brings, if somebody has picked it.
void SlotMachine1080::ShowGoldenEgg(int64 number, int32 crown, const char* state) {
    goldenNumber->Set(std::to_string(number));
    // With -1 no index matches, so all crowns are hidden.
    for (size_t i = 0; i < crowns.size(); ++i) crowns[i]->SetActive(int32(i) == crown);
    goldenEgg->Play(state);
}

void SlotMachine1080::ShowNests() {
    for (const int64 number : ExtrasReader(Info().extras).All(kNests))
        kenoManager->SetFreeBlock(int32(number));
}

void SlotMachine1080::ShowLastResult() {
    const ExtrasReader extras(Info().extras);
    const int64 golden = extras.Get(kDrawn, kDrawn.count - 1);
    if (golden == 0) return;  // nothing has been drawn with these picks
    ShowNests();
    for (const int64 number : extras.All(kDrawn)) kenoManager->GetResultBlock(int32(number));
    ShowGoldenEgg(golden, int32(extras.Get(kCrown)) - 1, "Rest");
}

// First what the hits win, then the jackpot.
Routine SlotMachine1080::HitNormalState() {
    const SpinResult& result = Info().GetSpinResult();
    const int64 jackpot = result.IsJackpot() ? result.WinCoinsJackpot : 0;
    // WinCoinsHit may include the jackpot, which is taken off here. Say the total is 1000,
    // WinCoinsHit 700 and the jackpot 400: hits is 300 and before is 600. With a multiplier of 3
    // and an original of 100, the hits are passed as 100 and 300, and the running total as 600 -
    // 300 + 100 = 400 and 600. The jackpot then brings it to 1000.
    const int64 total = Info().TotalWinCoins, hits = std::max<int64>(result.WinCoinsHit - jackpot, 0);
    const int64 multiple = result.AllWinsMultiplay, before = total - jackpot;
    const int64 original = multiple > 1 ? result.WinCoinsHitOriginal : hits;
    const WinType jackpotType = GetWinType(true, result.JackpotGrade);
    // Graded by the hits alone, so a jackpot can't turn a small hit win into a big one.
    const WinGrade grade = SlotMachineUtils::GetWinGrade(hits, GetCurrentTotalBet());
    if (IsBigWin(grade))
        co_await HitNormal(GetWinType(false, kenoManager->HitCount()), TakeBalls(), original, hits,
                           before - hits + original, before, multiple);
    else if (hits > 0)
        co_await HitNormal(grade, original, hits, before - hits + original, before, multiple);
    // Comes second because it is given the full total, jackpot included.
    if (jackpot > 0) co_await HitJackpot(jackpotType, TakeBalls(), jackpot, total);
    LightJackpot(*this, -1);
    NextState(GetStateBeforeEnd());
}

}  // namespace slots::machine1080
