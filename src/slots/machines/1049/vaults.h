#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/step_meter.h"
#include "slots/kit/transition.h"
#include "slots/machines/1049/feature_info.h"

namespace slots::machine1049 {

// The three vaults above the reels. At the top step a door stands open.
class VaultHUD1049 : public engine::Component {
public:
    static constexpr int32 MAX_STEP = 5;

    engine::Vec2 GetVaultPosition(VaultFeature vault) const { return Meter(vault).Target(); }
    int32 GetCurrentStep(VaultFeature vault) const { return Meter(vault).Step(); }
    void Skip(VaultFeature vault, int32 index);  // at once
    void Hit(VaultFeature vault) { Meter(vault).Arrive(GetCurrentStep(vault)); }
    void Upgrade(VaultFeature vault, int32 index);
    engine::Routine Open(int32 vaults);

private:
    StepMeter& Meter(VaultFeature vault) const;

    engine::Ref<StepMeter> red, green, purple;
    EXPOSE(VaultHUD1049, red, green, purple)
};

// The door of a safe on the reels, and what lies behind it.
class VaultSymbol1049 : public engine::Component {
public:
    static engine::Ref<VaultSymbol1049> Of(const Symbol& symbol);

    void Open(bool full) { Play(full ? "Full" : "Half"); }
    void HitGold() { Play("Glitter"); }
    void Close() { Play("Shut"); }
    void Set(const BonusVaultSymbolInfo1049& prize);
    static std::string TextOf(const BonusVaultSymbolInfo1049& prize);
    void HideAllItems();  // closed, and empty

    void OnShown() override;
    void OnResized() override;

private:
    void Play(const char* state) { GetObject().Get<engine::Animator>()->Play(state); }

    engine::Ref<engine::Object> door, prize;
    engine::Ref<engine::Text> prizeText;
    EXPOSE(VaultSymbol1049, door, prize, prizeText)
};

// Which vaults a popup is about, or stand in one place.
class VaultsOf1049 : public engine::Component {
public:
    static void Show(const engine::Object& popup, int32 vaults);
    void Set(int32 vaults);
    bool IsEmpty() const { return shown == 0; }

private:
    engine::Ref<engine::Object> red, green, purple;
    int32 shown = 0;
    EXPOSE(VaultsOf1049, red, green, purple)
};

// The vaults that open take their places one after the other, and turn, while the machine changes its look.
class VaultBonusIntro1049 : public Transition {
public:
    engine::Routine Show(int32 vaults, const std::string& clip, float seconds, std::function<void()> onStart);

    // For the clip.
    void OnVaultAppearToCenter() { Appear(*vaultCenter); }
    void OnVaultAppearToLeft() { Appear(*vaultLeft); }
    void OnVaultAppearToRight() { Appear(*vaultRight); }

private:
    void Appear(const VaultsOf1049& place) const;

    engine::Ref<VaultsOf1049> vaultCenter, vaultLeft, vaultRight;
    std::string vaultAppearSFX = "slot_1049_safe_gold";
    EXPOSE(VaultBonusIntro1049, vaultCenter, vaultLeft, vaultRight, vaultAppearSFX, OnVaultAppearToCenter,
           OnVaultAppearToLeft, OnVaultAppearToRight)
};

}  // namespace slots::machine1049
