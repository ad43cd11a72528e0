#pragma once
#include "engine/ui/toggle.h"

// Toggles that show their state by more than their style. They follow silent changes too.
namespace ui {

class FollowedToggle : public engine::Toggle {
public:
    void OnShown() override;
    void OnFrame() override;

protected:
    // `at_once`: it has only just been shown.
    virtual void Follow(bool on, bool at_once) = 0;

private:
    bool followed_ = false;
    EXPOSE(FollowedToggle)
};

// Hides a part of itself while it is on.
class ToggleEx : public FollowedToggle {
protected:
    void Follow(bool on, bool at_once) override;

private:
    engine::Ref<engine::Object> targetGraphic;
    EXPOSE(ToggleEx, targetGraphic)
};

// Plays a clip of its ClipPlayer for each way.
class ActiveToggle : public FollowedToggle {
protected:
    void Follow(bool on, bool at_once) override;

    std::string on_clip_ = "Toggle_On";
    std::string off_clip_ = "Toggle_Off";

private:
    EXPOSE(ActiveToggle, on_clip_, off_clip_)
};

// The smaller switch of the PC program's settings.
class ActiveToggle_Setting : public ActiveToggle {
public:
    ActiveToggle_Setting() {
        on_clip_ = "Toggle_PC_On";
        off_clip_ = "Toggle_PC_Off";
    }
    EXPOSE(ActiveToggle_Setting)
};

}  // namespace ui
