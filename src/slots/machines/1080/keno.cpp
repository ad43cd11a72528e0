#include "slots/machines/1080/keno.h"

#include "app/text/term.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/machine/popup_names.h"
#include "slots/kit/announce.h"
#include "slots/machines/1080/keno_popups.h"

namespace slots::machine1080 {

using engine::Routine;

void Keno::SetupPopups() {
    SlotMachine::SetupPopups();
    PopupSystem::Get()->AddCache<KenoWinPopup>(POPUP_NAME_KENO_WIN);
    PopupSystem::Get()->AddCache<KenoMultiplePopup>(POPUP_NAME_KENO_MULTIPLE);
}

void Keno::RemovePopups() {
    SlotMachine::RemovePopups();
    if (!PopupSystem::Exists()) return;
    for (const char* popup : {POPUP_NAME_KENO_WIN, POPUP_NAME_KENO_MULTIPLE})
        PopupSystem::Get()->RemoveCache(popup);
}

void Keno::SetupUI(engine::Ref<engine::Object> container, MachineUiType uiType, MachineUISkin uiSkin,
                   SlotOrientationType orientation) {
    SlotMachine::SetupUI(container, uiType, uiSkin, orientation);
    if (!MachineUI()) return;
    MachineUI()->OnQuickPick.Add(this, [this] { kenoManager->OnQuickPick(); });
    MachineUI()->OnErase.Add(this, [this] { kenoManager->OnErase(); });
}

Routine Keno::EnterState() {
    OnSpecialResponse.Add(this, [this](const SpecialData&) { IsPickWaiting = false; });
    kenoManager->OnSpinStateLock.Add(this, [this](bool locked) {
        OnEnableSpinButton.Raise(!locked);
        OnEnableAutoModeButton.Raise(!locked);
    });
    kenoManager->OnHitCountUpdate.Add(this, &Keno::OnHitCountUpdate);
    kenoManager->OnMarkCountUpdate.Add(this, &Keno::OnMarkCountUpdate);
    kenoManager->Initialize(StoredPicks());
    co_await SlotMachine::EnterState();
}

Routine Keno::IdleState() {
    const bool free = Info().IsFreespin;
    kenoManager->OnDispatchLockUserInput(free || AutoSpin());
    kenoManager->SetSpinState();
    co_await SlotMachine::IdleState();
}

// --- The picks

void Keno::OnStartButtonClicked() {
    if (CurrentState() == "IdleState" && !kenoManager->OnEnableSpinState()) return;
    SlotMachine::OnStartButtonClicked();
}

void Keno::StartSpin() {
    if (CurrentState() != "IdleState" || Info().IsFreespin) return SlotMachine::StartSpin();
    if (!kenoManager->OnEnableSpinState()) return;
    kenoManager->OnDispatchLockUserInput(true);
    if (kenoManager->IsSameInputValue()) return SlotMachine::StartSpin();
    DispatchKenoSpecialRequest(kenoManager->GetUserPickInfo());
    NextState("KenoPickState");
}

void Keno::DispatchKenoSpecialRequest(const std::vector<int32>& extras) {
    IsPickWaiting = true;
    SlotMachine::DispatchKenoSpecialRequest(extras);
}

Routine Keno::KenoPickState() {
    co_await engine::Until([this] { return !IsPickWaiting; });
    SlotMachine::StartSpin(true);
    if (CurrentState() == "KenoPickState") NextState("IdleState");  // it can't be paid
}

void Keno::DispatchChangeAutoSpin(bool isOn) {
    if (isOn) kenoManager->OnDispatchLockUserInput(true);
    SlotMachine::DispatchChangeAutoSpin(isOn);
}

// --- A draw

Routine Keno::SpinStartState() {
    kenoManager->ResetBlock();
    kenoManager->OnDimd(false);
    co_await SlotMachine::SpinStartState();
}

Routine Keno::SpinEndState() {
    co_await ShowResult();
    kenoManager->SavePrevPickList();
    co_await SlotMachine::SpinEndState();
}

Routine Keno::HitState() {
    co_await WaitForSeconds(hitDelayTime, false);
    NextState("HitNormalState");
}

// First without the multiplier, which then lifts it.
Routine Keno::HitNormalState() {
    const SpinResult& result = Info().GetSpinResult();
    const int64 win = result.WinCoinsHit, total = Info().TotalWinCoins, multiple = result.AllWinsMultiplay;
    const WinGrade grade = result.WinGrade;
    if (multiple > 1) {
        const int64 first = result.WinCoinsHitOriginal;
        co_await HitNormal(grade, first, total - win + first, true, true);
        co_await OpenMultiplierPopup(multiple);
        co_await CountWin(grade, win, total);
    } else {
        co_await HitNormal(grade, win, total, true, true);
    }
    if (IsBigWin(grade)) co_await OpenWinPopup(win);
    NextState(GetStateBeforeEnd());
}

Routine Keno::HitSymbols(float delayTime) {
    kenoManager->OnHitBlock();
    kenoManager->OnDimd(true);
    SoundSystem::PlayEffect("slot_1080_cheep");
    co_await WaitForSeconds(delayTime, false);
}

void Keno::HitScatterSymbols() {
    kenoManager->OnFreeHitBlock();
    kenoManager->OnDimd(true);
}

Routine Keno::OpenMultiplierPopup(int64 multiple) {
    co_await Announce<KenoMultiplePopup>({POPUP_NAME_KENO_MULTIPLE},
                                         [=](KenoMultiplePopup& popup) { popup.Initialize(multiple); });
}

Routine Keno::OpenWinPopup(int64 winCoins) {
    std::vector<int32> hits;
    for (const auto& block : kenoManager->GetHitBlocks()) hits.push_back(block->Number());
    const bool skip = IsWinPopupSkip(), vibrate = useVibrate;
    co_await Announce<KenoWinPopup>(
        {POPUP_NAME_KENO_WIN}, [=](KenoWinPopup& popup) { popup.Initialize(winCoins, hits, vibrate, skip); });
}

Routine Keno::FreespinStartState() {
    kenoManager->OnDispatchLockUserInput(true);
    co_await SlotMachine::FreespinStartState();
}

Routine Keno::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    kenoManager->OnDispatchLockUserInput(false);
}

// --- Eighty Eggs

constexpr Extra kPicks{.index = 0, .count = 10}, kDrawn{.index = 10, .count = 20},
    kNests{.index = 30, .count = 3};

std::vector<int32> SlotMachine1080::StoredPicks() const {
    std::vector<int32> picks;
    for (const int64 number : ExtrasReader(Info().extras).All(kPicks))
        if (number > 0) picks.push_back(int32(number));
    return picks;
}

void SlotMachine1080::ShowHits() {
    hitCountText->Set(app::FillTerm("slot_bar_of", kenoManager->HitCount(), kenoManager->GetPickCount()));
}

Routine SlotMachine1080::SpinStartState() {
    goldenEgg->Play("Away");
    co_await Keno::SpinStartState();
}

Routine SlotMachine1080::ShowResult() {
    const ExtrasReader extras(Info().extras);
    const std::vector<int64> nests(extras.All(kNests).begin(), extras.All(kNests).end());
    const std::vector<int64> drawn(extras.All(kDrawn).begin(), extras.All(kDrawn).end());
    if (!Info().IsFreespin || Info().IsFreespinStart)
        for (const int64 number : nests) kenoManager->SetFreeBlock(int32(number));
    const bool turbo = CurrentPlayModeInProgress() == PlayMode::Turbo;
    Start(ReadyToResultSkip(0));  // a press hurries the eggs
    for (size_t i = 0; i < drawn.size(); ++i) {
        const bool golden = i + 1 == drawn.size();
        const bool hurries = turbo || skipResult;
        if (golden) {
            goldenNumber->Set(std::to_string(drawn[i]));
            goldenEgg->Play(hurries ? "Rest" : "RollIn");
            if (!hurries) co_await WaitForSeconds(goldenDelay, false);
        }
        const bool hit = kenoManager->GetResultBlock(int32(drawn[i]));
        if (hit && golden) goldenEgg->Play("Hatch");
        SoundSystem::PlayEffect(hit && golden ? "slot_1080_cluck"
                                : hit         ? "slot_1080_crack"
                                              : "slot_1080_egg");
        if (!hurries) co_await WaitForSeconds(drawInterval, false);
    }
    skipResult = false;
}

}  // namespace slots::machine1080
