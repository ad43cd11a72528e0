#pragma once

#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1080/keno_manager.h"
#include "slots/machines/1080/keno_popups.h"

namespace slots::machine1080 {

// A machine that draws numbers. Before a paid draw the server learns the player's picks, if they have
// changed.
class Keno : public SlotMachine {
public:
    void StartSpin() override;
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine KenoPickState();
    engine::Routine SpinStartState() override;
    engine::Routine SpinEndState() override;
    engine::Routine HitState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;

protected:
    using Balls = KenoWinPopup::Balls;

    // Marks on the board what the result has drawn.
    virtual engine::Routine ShowResult() = 0;
    // The same at once and without a sound, for a player who comes back: nobody listens to the board yet.
    virtual void ShowLastResult() {}

    // --- The board
    void SetKenoGroup();
    void HitKenoBlock();
    void SetKenoDimd(bool active) { kenoManager->OnDimd(active); }
    virtual void DispatchErase() { kenoManager->OnErase(); }
    virtual void DispatchQuickPick() { kenoManager->OnQuickPick(); }
    virtual void OnSpinStateLock(bool locked);
    virtual void OnHitCountUpdate(int32 /*count*/) {}
    virtual void OnMarkCountUpdate(int32 /*count*/) { SetKenoDimd(false); }
    virtual void OnHitState(int32 /*count*/) {}
    virtual void OnSpecialBallHit(int32 /*number*/) {}
    virtual void OnUserPickBlock() {}
    virtual void OnNormalMatch() {}
    virtual void OnFreeMatch() {}
    virtual void OnServerPickBlock() {}

    // --- Wins. They count up as they are without the multiplier, which then lifts them.
    using SlotMachine::HitJackpot;
    using SlotMachine::HitNormal;
    // Of a jackpot, `hitCount` is the grade.
    static WinType GetWinType(bool jackpot, int64 hitCount);
    Balls TakeBalls() const;  // of the hits, for a popup that gives them back
    engine::Routine HitNormal(WinGrade winGrade, int64 winCoinsOriginal, int64 winCoins,
                              int64 totalWinCoinsOriginal, int64 totalWinCoins, int64 multiple);
    engine::Routine HitNormal(WinType winType, Balls ballRefs, int64 winCoinsOriginal, int64 winCoins,
                              int64 totalWinCoinsOriginal, int64 totalWinCoins, int64 multiple);
    engine::Routine HitJackpot(WinType winType, Balls ballRefs, int64 winCoins, int64 totalWinCoins);

    void SetupPopups() override;
    void SetupUI(engine::Ref<engine::Object> container, MachineUiType uiType, MachineUISkin uiSkin,
                 SlotOrientationType orientation) override;
    void OnStartButtonClicked() override;
    void DispatchChangeAutoSpin(bool isOn) override;
    void DispatchKenoSpecialRequest(const std::vector<int32>& extras) override;
    void HitScatterSymbols() override;
    engine::Routine HitSymbols(float delayTime) override;
    void ShowDimPanel() override {}  // the board dims its numbers itself
    void HideDimPanel() override {}

    engine::Ref<KenoManager> kenoManager;

private:
    void SpecialResponse(const SpecialData& data);
    void OnAutoPlaySettingClose();
    engine::Routine OpenMultiplierPopup(int64 multiple);
    engine::Routine OpenWinPopup(WinType winType, Balls ballRefs, int64 winCoins, bool vibrate);

    int32 userInputStartIndex = 0, userInputCount = 10;  // where the server keeps the picks in `extras`
    engine::Ref<KenoWinPopupBall> popupBallRef;
    bool IsPickWaiting = false;
    bool saysTooFew = false;  // are picked, in the bar's line of text
    EXPOSE(Keno, userInputStartIndex, userInputCount, kenoManager, popupBallRef, KenoPickState)
};

}  // namespace slots::machine1080
