/*
 * Provides the machine's bar, connects it to the spin, bet and paytable handlers, and shows, hides
 * and removes it. SetupUI tries its sources in order until one yields a bar; if none does,
 * machineUI stays null, which SetActiveUI and DestoryUI allow for.
 */
#include "slots/framework/bar/bottom_ui.h"

#include "engine/ui/layout.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots {

// The host's own bar, or the one in the machine's cabinet, or the common one in this skin or the plainest.
void SlotMachine::SetupUI(engine::Ref<engine::Object> container, MachineUiType uiType, MachineUISkin uiSkin,
                          SlotOrientationType orientation) {
    if (CreateCustomMachineUI) {
        machineUI = CreateCustomMachineUI(uiType, uiSkin, orientation);
        if (!machineUI)
            engine::LogError("CreateCustomMachineUI : GameUI 생성 에러. 기본 설정 된 GameUI로 대치 함.");
    }
    if (!machineUI) machineUI = GetObject().GetBelow<BottomUI>(true);
    // Must be found out before CreateUI, which builds on the machine's own object: asked later,
    // such a bar could pass for the cabinet's and not be moved to the container.
    const bool inCabinet = machineUI && machineUI->GetObject().IsBelow(GetObject());
    if (!machineUI) machineUI = CreateUI(uiType, uiSkin, orientation);
    if (!machineUI) machineUI = CreateUI(uiType, MachineUISkin::Default, orientation);
    if (!machineUI) machineUI = CreateUI(uiType, MachineUISkin::Default, SlotOrientationType::Landscape);
    if (!machineUI) return engine::LogError("GameUI 생성 에러.");
    if (container && !inCabinet) SetUiContainer(container);
    machineUI->Initialize(*this, showFreespinCounting, uiType == MachineUiType::Keno);
    machineUI->OnSpinStart.Add(this, &SlotMachine::OnStartButtonClicked);
    machineUI->OnTotalBetChange.Add(this, &SlotMachine::OnTotalBetButtonClicked);
    machineUI->OnPaytable.Add(this, &SlotMachine::OnPaytableButtonClicked);
}

engine::Ref<BottomUI> SlotMachine::CreateUI(MachineUiType uiType, MachineUISkin uiSkin,
                                            SlotOrientationType orientation) {
    // These two skins share the General layout, so any other type would give a name that isn't
    // meant for them.
    if (uiSkin == MachineUISkin::A1 || uiSkin == MachineUISkin::A1_Lounge) uiType = MachineUiType::General;
    const std::string name = fmt::format("MachineUI_{}_{}_{}", packets::ToText(orientation),
                                         packets::ToText(uiType), packets::ToText(uiSkin));
    engine::LogInfo("CreateUI - {0}", name);
    // An empty result lets SetupUI try its next choice.
    if (!engine::Layouts::Exists(name)) return {};
    return engine::Layouts::Build(name, GetObject())->GetBelow<BottomUI>(true);
}

void SlotMachine::SetUiContainer(engine::Ref<engine::Object> container) {
    machineUI->GetObject().SetParent(*container, engine::Keep::LocalPlace);
}

void SlotMachine::DestoryUI() {
    // A bar below the machine belongs to its object; one moved to the host's container has to be
    // destroyed separately.
    if (machineUI && !machineUI->GetObject().IsBelow(GetObject())) machineUI->GetObject().Destroy();
}

void SlotMachine::SetActiveUI(bool isOn, GameUIType uiType, bool animation) {
    const bool all = uiType == GameUIType::All;
    if (machineUI && (all || uiType == GameUIType::Machine)) machineUI->SetActive(isOn, animation);
    // The rest is outside the machine and is reached by event. All goes both ways, and whatever is
    // neither All nor Top is sent as Side.
    if (uiType == GameUIType::Machine) return;
    OnUiActive.Raise(isOn,
                     all                         ? OutsideUIType::All
                     : uiType == GameUIType::Top ? OutsideUIType::Top
                                                 : OutsideUIType::Side,
                     animation);
}

}  // namespace slots
