// How the wins of one result are shown, and what they sound like.
#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/sound/win_sound_player.h"
#include "slots/machines/1082/slot_machine_1082.h"
#include "slots/machines/1082/slot_machine_info_1082.h"
#include "slots/machines/1082/values.h"

namespace slots::machine1082 {

using engine::Routine;

// The sum of a free game stays where it is; the small counter beside it has nothing to add.
void SlotMachine1082::DispatchWinCoins(int64 coins, float duration, WinGrade grade, bool isJackpot, bool) {
    if (info1082->IsFreespinStart || !info1082->IsFreespin)
        SlotMachine::DispatchWinCoins(coins, duration, grade, isJackpot, true);
}

// The sum of a free game begins with what its moons have paid.
void SlotMachine1082::DispatchTotalWinCoins(int64 coins, float duration, bool) {
    if (coins == 0 && info1082->IsFreespinStart) coins = info1082->TotalWinCoins;
    SlotMachine::DispatchTotalWinCoins(coins, duration, true);
}

Routine SlotMachine1082::HitState() {
    if (info1082->AwardsSpins()) {
        SoundSystem::PlayEffect("slot_free_spins");
        HitScatterSymbols();
        ForEachSymbol(*reelGroup, [](Symbol& symbol, int32) {
            if (symbol.isScatter) symbol.LockVisual();
        });
    }
    if (info1082->IsRespinStart) {
        reelGroup->intervalType = IntervalType::Extra1;
        tumbleWinHUD->ShowEmpty();
    }
    if (IsSkipSymbolHitOnTumblingReel())
        Start(ShowWins(winIncreaseDurationOnTurboMode, winCoinsDelayOnTurboMode,
                       showSymbolWinTextSpeedOnTurboMode));
    else
        Start(ShowWins(winIncreaseDuration, 0, 1));
    co_await SlotMachine::HitState();
}

// Takes what it needs at once: the next result may come before the delay is over.
Routine SlotMachine1082::ShowWins(float duration, float delay, float animationSpeed) {
    const int64 sequence = info1082->GetTumbleTotalPay(), total = info1082->TotalWinCoins;
    const std::vector<TumbleStackInfo> stack = StackOfWins();
    winLabels->Place(*reelGroup, info1082->GetSpinResult(), animationSpeed);
    if (delay > 0) co_await engine::Seconds(delay);
    tumbleWinHUD->SetWin(sequence, duration);
    DispatchTotalWinCoins(total, duration, true);
    for (const TumbleStackInfo& win : stack) tumbleStackHUD->AddItem(win, *reelGroup->GetReel(0)->symbolPool);
    winLabels->Show();
}

std::vector<TumbleStackInfo> SlotMachine1082::StackOfWins() const {
    std::vector<TumbleStackInfo> stack;
    for (int32 i = 0; i < info1082->GetSpinResult().GetWinInfoCount(0); ++i) {
        const WinInfo& win = *info1082->GetSpinResult().GetWinInfo(0, i);
        TumbleStackInfo item{.symbolPay = win.oriCoins};
        for (const auto& [id, count] : win.hitSymbolIdList) {
            if (id == SCATTER_SYMBOL_ID) continue;
            item.symbolNum += count;
            item.symbolId = id;
        }
        if (item.symbolNum > 0) stack.push_back(std::move(item));
    }
    return stack;
}

// A big win inside a sequence is a hit like any other: its end has the popup.
Routine SlotMachine1082::HitBigwinState() {
    if (info1082->IsRespin)
        NextState("HitNormalState");
    else if (HasShownScatterPay())
        NextState(GetStateBeforeEnd());
    else
        co_await SlotMachine::HitBigwinState();
}

// HitState counts the coins. Tumbles or free spins follow each win, so they wait for the symbols.
Routine SlotMachine1082::HitNormal(WinGrade grade, int64, int64, bool, bool hitSymbols) {
    ShowDimPanel();
    if (grade > WinGrade::None && !HasShownScatterPay()) PlayWinSound();
    if (hitSymbols) co_await HitSymbols(hitAnimationTime);
}

// --- Sound

// Never the same one twice in a row; free games have one of their own.
void SlotMachine1082::PlayWinSound() {
    constexpr int32 BASE_MAX_PAYSOUND_NUM = 3, FREE_PAYSOUND = 0;
    if (!winSoundPlayer || !winSoundPlayer->Enabled()) return;
    const int32 another =
        (prePaySoundIndex + 1 + int32(engine::RandomInteger(0, BASE_MAX_PAYSOUND_NUM - 1))) %
        BASE_MAX_PAYSOUND_NUM;
    prePaySoundIndex = setFreeJukeBox ? FREE_PAYSOUND : another;
    winSoundInfo = winSoundPlayer->GetInfo(prePaySoundIndex);
    winSoundPlayer->Play(winSoundInfo);
}

void SlotMachine1082::StopWinSound() {
    if (winSoundPlayer && winSoundPlayer->Enabled()) winSoundPlayer->Stop();
}

}  // namespace slots::machine1082
