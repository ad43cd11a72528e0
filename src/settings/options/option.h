#pragma once

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "studio/variant.h"

namespace settings {

// A line of a settings screen that edits one member of the settings document. The layout names the member,
// and that is all: caption and explanation are the terms "setting_KEY" and "setting_KEY_note". Members that
// say the same of other games share them by `words`.
//
//     <OptionSwitch key="vibration"/>
//     <OptionSwitch key="t_enterchk" words="enterchk"/>
//
// It always shows the pending copy, so it needs no filling, and follows changes made elsewhere.
class Option : public engine::Component {
public:
    const std::string& Key() const { return key_; }
    void SetKey(std::string key);
    // Shows the pending value. It changes nothing.
    virtual void ShowPending() = 0;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnUpdate() { ShowPending(); }
    void OnSignal(const studio::QNVariant&) { ShowPending(); }

    std::string key_;
    std::string words_;  // in place of the key
    engine::Ref<engine::Text> caption_, note_;
    EXPOSE(Option, key_, words_, caption_, note_)
};

// On or off.
class OptionSwitch : public Option {
public:
    void ShowPending() override;

private:
    void OnToggled(bool on);

    engine::Ref<engine::Toggle> toggle_;
    std::string also_;   // a member that goes on and off with it
    std::string needs_;  // a member without which it means nothing
    EXPOSE(OptionSwitch, toggle_, also_, needs_, OnToggled)
};

}  // namespace settings
