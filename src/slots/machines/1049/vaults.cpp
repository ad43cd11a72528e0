#include "slots/machines/1049/vaults.h"

namespace slots::machine1049 {

// --- VaultHUD1049

StepMeter& VaultHUD1049::Meter(VaultFeature vault) const {
    return vault == VaultFeature::Red ? *red : vault == VaultFeature::Green ? *green : *purple;
}

void VaultHUD1049::Skip(VaultFeature vault, int32 index) {
    Meter(vault).Show(index);
    Meter(vault).Rest();
}

void VaultHUD1049::Upgrade(VaultFeature vault, int32 index) {
    if (index > 0 && index < MAX_STEP) Meter(vault).Arrive(index);
}

engine::Routine VaultHUD1049::Open(int32 vaults) {
    for (const VaultFeature vault : kVaults) {
        if ((vaults & int32(vault)) == 0) continue;
        Meter(vault).Show(MAX_STEP);
        co_await Meter(vault).Fire();
    }
}

// --- VaultSymbol1049

engine::Ref<VaultSymbol1049> VaultSymbol1049::Of(const Symbol& symbol) {
    return symbol.GetObject().GetBelow<VaultSymbol1049>(true);
}

void VaultSymbol1049::OnShown() {
    Component::OnShown();
    OnResized();
    HideAllItems();
}

// Tall reels have lower cells.
void VaultSymbol1049::OnResized() {
    constexpr float kUsual = 115;
    const engine::Vec2 cell = GetObject().Size();
    if (door && cell.y > 0) door->SetScale(std::min(cell.x, cell.y) / kUsual);
}

void VaultSymbol1049::Set(const BonusVaultSymbolInfo1049& bonus) {
    prize->SetActive(bonus.vaultBonusType != VaultBonusType::None);
    prizeText->Set(bonus.value);
}

void VaultSymbol1049::HideAllItems() {
    Set({});
    Play("Closed");
}

// --- VaultsOf1049

void VaultsOf1049::Show(const engine::Object& popup, int32 vaults) {
    const engine::Ref<VaultsOf1049> shown = popup.GetBelow<VaultsOf1049>(true);
    if (!shown) return;
    shown->red->SetActive((vaults & int32(VaultFeature::Red)) != 0);
    shown->green->SetActive((vaults & int32(VaultFeature::Green)) != 0);
    shown->purple->SetActive((vaults & int32(VaultFeature::Purple)) != 0);
}

}  // namespace slots::machine1049
