/*
 * Ties a machine to its sounds and texts, and words the popups for a finished auto play and for
 * the maximum win. SetupSoundAndText fills winSoundPlayer and localization, and the texts below
 * read localization directly, so it must have run before any of them. FindWinSound picks the entry
 * for a win; the code that shows hits keeps it in winSoundInfo, from which WinSoundDuration reads.
 */
#include "app/config/game_config.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/bar/top_ui.h"
#include "slots/framework/base/look/skin.h"
#include "slots/framework/base/slot_machine_localization.h"
#include "slots/framework/base/sound/machine_sounds.h"
#include "slots/framework/base/sound/win_sound_player.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots {

// A machine in a cabinet has the common sounds, unless its layout has others. The switch is in the bar above
// it.
void SlotMachine::SetupSoundAndText() {
    // The skin is global, so it is set in both cases: without the flag, None replaces what an
    // earlier machine may have left.
    const bool christmas = app::GameConfig::Current().isSlot_ChristmasSkin;
    Skin::SetGlobalSkin(christmas ? SkinType::Christmas : SkinType::None);
    const auto sounds = SoundSystem::Get();
    const auto bar = engine::World::Get().FindFirst<KRVSlotTopUI>();
    if (sounds && bar) {
        // Subscribing alone would leave the sounds as they are until the bar raises its event, so
        // the bar's present state is applied first.
        sounds->SetOn(bar->SoundOn());
        bar->SoundChanged.Add(sounds.Get(), &SoundSystem::SetOn);
    }
    if (GetObject().GetBelow<Cabinet>(true) && !GetObject().GetBelow<MachineSounds>(true))
        engine::Layouts::Build("MachineSounds", GetObject());
    // Looked up after the build, so that a player which the built layout may bring is found too.
    // It may stay null.
    winSoundPlayer = GetObject().GetBelow<WinSoundPlayer>();
    localization = &GetObject().AddChild("SlotMachineLocalization").Add<SlotMachineLocalization>();
}

SlotMachineLocalization* SlotMachine::Localization() const { return localization.Get(); }

// Null means that no sound sets the pace of the win, and ChooseWinSound then falls back on fixed
// durations.
std::shared_ptr<const WinSoundInfo> SlotMachine::FindWinSound(int64 winCoins) const {
    if (!winSoundPlayer || !winSoundPlayer->Enabled()) return {};
    return winSoundPlayer->GetInfo(winCoins, Info().CurrentTotalBet());
}

// Needs a winSoundInfo that isn't null, which ChooseWinSound tests first.
float SlotMachine::WinSoundDuration() const { return winSoundInfo->duration; }

void SlotMachine::StopMusic(float fadeOut) {
    if (const auto sounds = SoundSystem::Get()) sounds->StopBGM(fadeOut);
}

// --- Texts

std::string SlotMachine::AutoPlayStartText() const {
    switch (Info().AutoPlay().playModeCondition.GetPlayMode(true)) {
        case PlayMode::Turbo:
            return localization->GetTurboAutoModeStart();
        case PlayMode::Fast:
            return localization->GetFastAutoModeStart();
        default:
            return localization->GetAutoModeStart();
    }
}

// The list is taken by value, since a routine can outlive the vector of its caller.
engine::Routine SlotMachine::OpenAutoPlayStopPopup(std::vector<AutoPlayCondition*> complete) {
    co_await OpenMessagePopup(localization->GetTitleOfAutoModeStop(), AutoPlayStopText(complete),
                              localization->GetTitleOfAutoModeOkButton(), true);
}

// Several conditions at once get the general text, a single one its own with its value:
// spinCountCondition alone with an originValue of 50 gives GetAutoModeStopSpin(50). The list must
// not be empty. Conditions are told apart by address, so the pointers must lead into
// Info().AutoPlay() itself; a copy would match none and give an empty text.
std::string SlotMachine::AutoPlayStopText(const std::vector<AutoPlayCondition*>& complete) const {
    if (complete.size() > 1) return localization->GetAutoModeStop();
    const AutoPlayInfo& play = Info().AutoPlay();
    const AutoPlayCondition* const why = complete.front();
    const int64 value = why->AppliedValue().originValue;
    // The two balance limits are amounts of money and go through CurrencyExchange. The multiple,
    // the time and the spin count are passed as they are.
    if (why == &play.coinUpCondition)
        return localization->GetAutoModeStopBalanceHigher(SlotMachineUtils::CurrencyExchange(value));
    if (why == &play.coinDownCondition)
        return localization->GetAutoModeStopBalanceLower(SlotMachineUtils::CurrencyExchange(value));
    if (why == &play.multipleWinCondition) return localization->GetAutoModeStopMultiple(value);
    if (why == &play.timeCondition) return localization->GetAutoModeStopTime(value);
    if (why == &play.spinCountCondition) return localization->GetAutoModeStopSpin(value);
    return why == &play.featureCondition ? localization->GetAutoModeStopFeature() : std::string();
}

engine::Routine SlotMachine::OpenMaxWinPopup() {
    // Marked here and not just by the runner, so that GetStateBeforeEnd doesn't choose MaxWinState
    // again if the popup was opened from another state.
    AddExecutedState("MaxWinState");
    co_await OpenMessagePopup(localization->GetTitleOfMaxWin(),
                              localization->GetMaxWinComplete(Info().MaxWinCoins),
                              localization->GetMaxWinOkButton(), false);
}

}  // namespace slots
