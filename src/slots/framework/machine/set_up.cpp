/*
 * Brings the machine up from its MachineStart and takes it down again. Initialize creates the
 * info, fills it from the server's data, sets up the parts that read it, then the bar, and hands
 * over to one of two PostInitialize methods, which place the reels and start the state machine.
 * OnDestroyed undoes this, if Initialize has got far enough.
 */
#include "app/config/game_config.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "slots/framework/bar/buy_feature_ui.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/bar/top_ui.h"
#include "slots/framework/base/look/skin.h"
#include "slots/framework/base/slot_machine_localization.h"
#include "slots/framework/core/spin_record.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/slot_preset.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/sound/machine_sounds.h"
#include "slots/framework/stage/sound/win_sound_player.h"

namespace slots {

// The server's free spins have strips of their own, and the saved board isn't on them.
SlotMachine::SlotMachine() { saveSymbolsWithReels = true; }
SlotMachine::~SlotMachine() = default;

void SlotMachine::Initialize(const MachineStart& start) {
    // A second call does nothing, so handlers aren't added twice.
    if (isInitialize) return;
    slotPreset = start.slotPreset;
    if (!reelGroup) reelGroup = GetObject().GetBelow<ReelGroup>(true);
    exchangeRate = start.exchangeRate;
    holdType = start.holdFeature;
    SetupSoundAndText();

    info = CreateSlotMachineInfo(reelGroup->Column(), reelGroup->mainSymbolsLength, PresetOrientation(),
                                 jackpotWinType);
    // Before the setup steps below, since SetupAutoSpin and others reach their data through
    // Info().
    info->SetData(start.enterData);
    info->SetData(start.betData);
    spinRecord = std::make_unique<SpinRecord>(*this);
    SetupAutoSpin(start.machineUiSkin);
    SetupMachineItems();
    SetupTumblingReelGroups();
    SetupPopups();
    SetupSlotNotificationView();
    SetupBets(start.maxbetType);
    // After SetupMachineItems, because it sets the flag on each item's reel group.
    SetFastSpin(true);
    DispatchTotalWinCoins(info->TotalWinCoins, 0);
    // Set before the skin and the first broadcast, so listeners that ask find the machine
    // initialized. From here on OnDestroyed does its full work.
    isInitialize = true;
    SetSkin(start.skin);
    BroadcastMessage("OnSlotMachineAwake");
    SetupSignalEffect();

    // SetupUI calls this one first, so it must be in place by then.
    CreateCustomMachineUI = start.CreateCustomMachineUI;
    SetupUI(start.machineUiContainer, slotPreset ? slotPreset->machineUiType : MachineUiType::General,
            start.machineUiSkin, Orientation());
    if (info->HasReels())
        PostInitialize(start.enterData);
    else
        PostInitializeLegacy(start.enterData);
    SetupBuyFeature(start.buyFeatureOptions.get());
}

void SlotMachine::SetupBuyFeature(const BuyFeatureOptions* options) {
    for (const engine::Ref<BuyFeatureUI>& button : GetObject().GetAllBelow<BuyFeatureUI>(true)) {
        // Without options the buttons still get default ones and their handler, so none is left
        // uninitialized.
        button->Initialize(options ? *options : BuyFeatureOptions());
        button->onPurchase.Add(this, [this](const std::string& type) { OnBuyFeaturePurchased(type); });
    }
}

// A machine in a cabinet has the common sounds, unless its layout has others. The switch is in the bar above
// it.
void SlotMachine::SetupSoundAndText() {
    const bool christmas = app::GameConfig::Current().isSlot_ChristmasSkin;
    Skin::SetGlobalSkin(christmas ? SkinType::Christmas : SkinType::None);
    const auto sounds = SoundSystem::Get();
    const auto bar = engine::World::Get().FindFirst<KRVSlotTopUI>();
    if (sounds && bar) {
        sounds->SetOn(bar->SoundOn());
        bar->SoundChanged.Add(sounds.Get(), &SoundSystem::SetOn);
    }
    // Comes before the search for WinSoundPlayer, so that a player in the layout built here can be
    // found too.
    if (GetObject().GetBelow<Cabinet>(true) && !GetObject().GetBelow<MachineSounds>(true))
        engine::Layouts::Build("MachineSounds", GetObject());
    winSoundPlayer = GetObject().GetBelow<WinSoundPlayer>();
    localization = &GetObject().AddChild("SlotMachineLocalization").Add<SlotMachineLocalization>();
}

std::unique_ptr<SlotMachineInfo> SlotMachine::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                    SlotOrientationType orientation,
                                                                    JackpotWinType winType) {
    return std::make_unique<SlotMachineInfo>(reelColumn, reelRow, orientation, winType);
}

// The strips are put in place before OnSlotMachineStart, so that its listeners see the board; the
// state machine starts last, when mode and reels are settled.
void SlotMachine::PostInitialize(const EnterData& enterData) {
    ReelStripJumpToStartIndex(enterData);
    BroadcastMessage("OnSlotMachineStart");
    SetReelMode(ModeOnEnter());
    SetupFSM();
}

void SlotMachine::PostInitializeLegacy(const EnterData& enterData) {
    const bool free = enterData.free_total != 0;
    // Free spins that are already under way need the free mode before the strips jump. With 7 of
    // 10 left it is Free at once. With 10 of 10 left, the board that brought them is placed in
    // Regular, and the mode turns Free after the message.
    SetReelMode(free && enterData.free_remained != enterData.free_total ? ReelMode::Free : ReelMode::Regular);
    ReelStripJumpToStartIndex(enterData);
    BroadcastMessage("OnSlotMachineStart");
    if (free) SetReelMode(ReelMode::Free);
    SetupFSM();
}

void SlotMachine::SetupFSM() {
    // One list for each machine item, made before the states run, as they may index it.
    spinReelIndexList.assign(machineItems.size(), {});
    Start(StartFSM());
}

void SlotMachine::OnDestroyed() {
    Component::OnDestroyed();
    if (!isInitialize) return;
    Symbol::RemoveAllSubstituteVisualsAtGlobal();
    // Guarded, so that a failure with the popups doesn't keep the exit message and the bar's
    // removal from happening.
    engine::RunGuarded("Failed to Remove cached Popups", [&] { RemovePopups(); });
    // Before the bar goes, so listeners can still reach it.
    BroadcastMessage("OnSlotMachineExit");
    DestoryUI();
}

}  // namespace slots
