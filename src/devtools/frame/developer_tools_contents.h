#pragma once

#include "engine/core/component.h"
#include "slots/framework/base/types.h"

namespace slots {
class SlotMachine;
}

namespace devtools {

using packets::int32;
using packets::int64;

class DeveloperToolsViewer;

// A page of the overlay. Its object is always there and takes the keys; `target` is the panel that opens and
// closes.
class DeveloperToolsContents : public engine::Component {
public:
    virtual bool PreInitialize();  // when it joins the overlay; true the first time
    virtual void SetActive(bool isOn);
    virtual void Initialize() = 0;  // once, when it is first opened
    virtual void ForceUpdate() {}   // every frame, also while the overlay is hidden

    bool IsOn() const { return isOn; }
    bool IsInitialize() const { return isInitialize; }
    engine::Object& Target() const { return *target; }

    engine::Ref<DeveloperToolsViewer> viewer;

    // Somebody types, so keys are letters and no commands.
    static bool IgnoreShortcut();
    static bool AnyShiftKey();
    // The digit that went down now, on the main keys or the keypad: 1 to 9, and 10 for the 0 key. 0: none.
    static int32 DigitKey();

protected:
    void ShowTarget(bool shown) {
        if (target) target->SetActive(shown);
    }

private:
    engine::Ref<engine::Object> target;
    bool isOn = false, isInitialize = false, isPreinitialize = false;
    EXPOSE(DeveloperToolsContents, target)
};

// A page about the machine on the screen. Without one it opens empty, and counts as closed.
class SlotMachineContents : public DeveloperToolsContents {
public:
    slots::SlotMachine* SlotMachine() const;  // null: there is none
    void SetActive(bool isOn) override;

private:
    mutable engine::Ref<slots::SlotMachine> slotMachine;
    EXPOSE(SlotMachineContents)
};

}  // namespace devtools
