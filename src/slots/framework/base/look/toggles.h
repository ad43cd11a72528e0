#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/base/types.h"

namespace slots {

// Shows some objects while it is on and others while it is off; or one of several:
//
//     <SceneObjectVisibleToggle><Node name="onTargets"/><Node name="offTargets"/></SceneObjectVisibleToggle>
class SceneObjectVisibleToggle : public engine::Component {
public:
    bool IsOn() const { return isOn; }
    void SetOn(bool on);

    int32 Count() const { return int32(targets.size()); }
    engine::Ref<engine::Object> ActiveObject() const;  // the first that is shown
    void TurnOnByIndexInMultiple(int32 index);         // -1 for none
    void TurnOnByNameInMultiple(const std::string& name);
    void TurnOff() { TurnOnByIndexInMultiple(-1); }

private:
    bool isOn = false;
    std::vector<engine::Ref<engine::Object>> onTargets, offTargets, targets;
    EXPOSE(SceneObjectVisibleToggle, isOn, onTargets, offTargets, targets, SetOn, TurnOnByIndexInMultiple,
           TurnOnByNameInMultiple, TurnOff)
};

// A state that its object shows by all that its layout gives: another colour, an animation, or whether what
// it names is there.
class DisplayToggle : public engine::Component {
public:
    bool IsOn() const { return isOn; }
    void SetOn(bool on);
    void Show(bool on, bool immediately);  // without keeping it

    void OnCreated() override;

private:
    bool isOn = false;
    engine::Ref<engine::Object> activated;  // shown while it is on
    bool tints = false;
    engine::Color onColor{255, 255, 255, 255}, offColor{255, 255, 255, 255};
    float onDuration = 0.3f, offDuration = 0.3f, onDelay = 0, offDelay = 0;
    std::string onTrigger, offTrigger, boolParameter;  // of the animator on its object
    EXPOSE(DisplayToggle, isOn, activated, tints, onColor, offColor, onDuration, offDuration, onDelay,
           offDelay, onTrigger, offTrigger, boolParameter, SetOn)
};

}  // namespace slots
