#include "app/text/program.h"
#include "engine/base/files.h"
#include "engine/core/world.h"
#include "slots/framework/info/auto_play_data.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_preset.h"
#include "slots/framework/info/spin_record.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/tumbling_reel_controller.h"

namespace slots {

SlotMachine::SlotMachine() : currentAutoPlayData(std::make_unique<AutoPlayData>()) {}
SlotMachine::~SlotMachine() = default;

void SlotMachine::Initialize(const MachineStart& start) {
    if (isInitialize) return;
    if (const auto versions = engine::ReadFile(engine::ContentFolder() / "version.txt"))
        SlotGameVersion::SetVersion(app::ExtractSlotVersion(*versions));
    slotPreset = start.slotPreset;
    if (!reelGroup) reelGroup = GetObject().GetBelow<ReelGroup>(true);
    maxbetType = start.maxbetType;
    exchangeRate = start.exchangeRate;
    holdType = start.holdFeature;
    SetupSoundAndText();

    info = CreateSlotMachineInfo(reelGroup->Column(), reelGroup->mainSymbolsLength, PresetOrientation(),
                                 jackpotWinType);
    info->SetData(start.enterData);
    info->SetData(start.betData);
    spinRecord = std::make_unique<SpinRecord>(*this);
    SetupAutoSpin(start.machineUiSkin);
    SetupMachineItems();
    SetupTumblingReelGroups();
    SetupPopups();
    SetupSlotNotificationView();
    summaryFormat = summary;
    UpdateLineBetSummary();
    SetFastSpin(true);
    DispatchTotalWinCoins(info->TotalWinCoins, 0);
    isInitialize = true;
    SetSkin(start.skin);
    BroadcastMessage("OnSlotMachineAwake");
    SetupSignalEffect();

    CreateCustomMachineUI = start.CreateCustomMachineUI;
    SetupUI(start.machineUiContainer, slotPreset ? slotPreset->machineUiType : MachineUiType::General,
            start.machineUiSkin, Orientation());
    if (info->HasReels())
        PostInitialize(start.enterData);
    else
        PostInitializeLegacy(start.enterData);
    SetupBuyFeature(start.buyFeatureOptions);
}

std::unique_ptr<SlotMachineInfo> SlotMachine::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                    SlotOrientationType orientation,
                                                                    JackpotWinType winType) {
    return std::make_unique<SlotMachineInfo>(reelColumn, reelRow, orientation, winType);
}

// The layout's own list, or all items below by their index, or one made here.
void SlotMachine::SetupMachineItems() {
    if (machineItems.empty()) {
        machineItems = GetObject().GetAllBelow<MachineItem>(true);
        std::stable_sort(machineItems.begin(), machineItems.end(),
                         [](const auto& a, const auto& b) { return a->index < b->index; });
    }
    if (machineItems.empty()) {
        machineItems.push_back(&GetObject().Add<MachineItem>());
        machineItems.front()->baseReelGroup = reelGroup;
    }
    machineGroup = std::make_unique<MachineItemGroup>();
    for (const engine::Ref<MachineItem>& item : machineItems) {
        item->Setup(*info);
        if (item != machineItems.front()) item->Sleep();
        item->WakeIn(ModeOnEnter());
        machineGroup->Add(*item);
    }
}

ReelMode SlotMachine::ModeOnEnter() const {
    return info->FreespinTotalCount != 0 && !info->IsFreespinStart ? ReelMode::Free : ReelMode::Regular;
}

void SlotMachine::SetupTumblingReelGroups() {
    const auto groups = GetObject().GetAllBelow<ReelGroup>(true);
    const bool tumbles = std::any_of(groups.begin(), groups.end(), [](const auto& group) {
        for (int32 i = 0; i < group->Column(); ++i)
            if (dynamic_cast<ITumblingReel*>(group->GetReel(i).Get())) return true;
        return false;
    });
    if (!tumbles) return;
    for (const engine::Ref<ReelGroup>& group : groups) {
        auto controller = group->GetObject().template Get<TumblingReelController>();
        if (!controller) controller = &group->GetObject().template Add<TumblingReelController>();
        controller->Initialize(*group, info->IsRespin);
        tumblingReelControllerDic[group.Get()] = controller;
    }
}

void SlotMachine::PostInitialize(const EnterData& enterData) {
    ReelStripJumpToStartIndex(enterData);
    BroadcastMessage("OnSlotMachineStart");
    SetReelMode(ModeOnEnter());
    SetupFSM();
}

void SlotMachine::PostInitializeLegacy(const EnterData& enterData) {
    const bool free = enterData.free_total != 0;
    SetReelMode(free && enterData.free_remained != enterData.free_total ? ReelMode::Free : ReelMode::Regular);
    ReelStripJumpToStartIndex(enterData);
    BroadcastMessage("OnSlotMachineStart");
    if (free) SetReelMode(ReelMode::Free);
    SetupFSM();
}

void SlotMachine::ReelStripJumpToStartIndex(const EnterData& /*enterData*/) {
    if (info->GetSymsListCount() < 1)
        machineGroup->AllReelStripsJumpToStartIndex();
    else
        machineGroup->AllReelStripsJumpToStartIndexFromServer(*info);
}

void SlotMachine::SetupFSM() {
    spinReelIndexList.assign(machineItems.size(), {});
    Start(StartFSM());
}

bool SlotMachine::IsInitialized() const {
    if (!isInitialize) engine::LogWarning("[SlotMachine] Initialization is required.");
    return isInitialize && currentState != "EnterState";
}

void SlotMachine::OnDestroyed() {
    Component::OnDestroyed();
    if (!isInitialize) return;
    Symbol::RemoveAllSubstituteVisualsAtGlobal();
    engine::RunGuarded("Failed to Remove cached Popups", [&] { RemovePopups(); });
    BroadcastMessage("OnSlotMachineExit");
    DestoryUI();
}

void SlotMachine::SetSkin(const std::string& name) {
    if (skin == name) return;
    skin = name;
    OnSkinChange.Raise(name);
}

// --- Orientation

void SlotMachine::SetForceUiOrientationType(SlotOrientationType type) {
    if (isInitialize) return engine::LogWarning("초기화(Initialize) 전에만 설정 가능 함.");
    forceUiOrientationType = type;
}

SlotOrientationType SlotMachine::PresetOrientation() const {
    return slotPreset ? slotPreset->orientation : SlotOrientationType::Portrait;
}

SlotOrientationType SlotMachine::Orientation() const {
    return forceUiOrientationType.value_or(PresetOrientation());
}

// --- Notices and pauses

void SlotMachine::BroadcastMessage(std::string_view operation) {
    for (const engine::Ref<engine::Component>& component : GetObject().GetAllBelow<engine::Component>(true))
        if (component) engine::RunGuarded(operation, [&] { component->Perform(operation); });
}

void SlotMachine::ForceResume() {
    if (pauseCount > 0) pauseCount = 1;
    SetPause(false);
}

void SlotMachine::SetPause(bool isOn) {
    if (pauseCount == (isOn ? 0 : 1)) {
        pauseStateTransition = isOn;
        for (const engine::Ref<ReelGroup>& group : GetObject().GetAllBelow<ReelGroup>(true))
            group->SetPauseSpins(isOn);
    }
    pauseCount = std::max(0, pauseCount + (isOn ? 1 : -1));
}

}  // namespace slots
