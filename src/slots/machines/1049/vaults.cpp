/*
 * Shows the state of the three vaults wherever it appears: on the meters above the reels, the
 * safes, the popups and the intro. Sets of vaults travel as an int32 with one bit per
 * VaultFeature, and each display tests the bits it needs. A safe starts closed and empty; Set then
 * gives it a prize, and Play moves its door.
 */
#include "slots/machines/1049/vaults.h"

#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1049 {

// --- VaultHUD1049

StepMeter& VaultHUD1049::Meter(VaultFeature vault) const {
    // Anything but red and green ends up at the purple meter, None too, so callers have to pass a
    // real vault.
    return vault == VaultFeature::Red ? *red : vault == VaultFeature::Green ? *green : *purple;
}

void VaultHUD1049::Skip(VaultFeature vault, int32 index) {
    Meter(vault).Show(index);
    Meter(vault).Rest();
}

void VaultHUD1049::Upgrade(VaultFeature vault, int32 index) {
    // Step 0 and the top step are ignored here; the top one is reached through Skip or Open.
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
    // The shorter side decides: a cell of 115 by 92 gives a scale of 0.8. A cell without height
    // leaves the scale as it is.
    if (door && cell.y > 0) door->SetScale(std::min(cell.x, cell.y) / kUsual);
}

void VaultSymbol1049::Set(const BonusVaultSymbolInfo1049& bonus) {
    prize->SetActive(bonus.vaultBonusType != VaultBonusType::None);
    TermText::Write(*prizeText, [bonus] { return TextOf(bonus); });
}

std::string VaultSymbol1049::TextOf(const BonusVaultSymbolInfo1049& bonus) {
    if (bonus.vaultBonusType != VaultBonusType::ExtraSpin) return bonus.value;
    return app::FillTerm(bonus.origin > 1 ? "slot_1049_spins" : "slot_1049_spin", bonus.origin);
}

void VaultSymbol1049::HideAllItems() {
    Set({});
    Play("Closed");
}

// --- VaultsOf1049

void VaultsOf1049::Show(const engine::Object& popup, int32 vaults) {
    if (const auto display = popup.GetBelow<VaultsOf1049>(true)) display->Set(vaults);
}

void VaultsOf1049::Set(int32 vaults) {
    shown = vaults;
    red->SetActive((vaults & int32(VaultFeature::Red)) != 0);
    green->SetActive((vaults & int32(VaultFeature::Green)) != 0);
    purple->SetActive((vaults & int32(VaultFeature::Purple)) != 0);
}

// --- VaultBonusIntro1049

// One stands in the middle, two beside it.
engine::Routine VaultBonusIntro1049::Show(int32 vaults, const std::string& clip, float seconds,
                                          std::function<void()> onStart) {
    std::vector<int32> shown;
    for (const VaultFeature vault : {VaultFeature::Purple, VaultFeature::Red, VaultFeature::Green})
        if ((vaults & int32(vault)) != 0) shown.push_back(int32(vault));
    const bool hasSides = shown.size() > 1;
    vaultLeft->Set(hasSides ? shown.front() : 0);
    vaultRight->Set(hasSides ? shown.back() : 0);
    // With all three, purple goes left, red (index 3 / 2 = 1) to the middle and green right. Two
    // leave the middle empty, and a single one stands there with empty sides.
    vaultCenter->Set(shown.size() % 2 == 1 ? shown[shown.size() / 2] : 0);
    return Play(clip, seconds, std::move(onStart));
}

void VaultBonusIntro1049::Appear(const VaultsOf1049& place) const {
    // An empty place stays silent, even if the clip calls for it.
    if (!place.IsEmpty()) SoundSystem::PlayEffect(vaultAppearSFX);
}

}  // namespace slots::machine1049
