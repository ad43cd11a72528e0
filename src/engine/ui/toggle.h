#pragma once
#include "engine/ui/button.h"

namespace engine {

class ToggleGroup;

// A switch, check box or tab. With a knob style it draws a knob that lies left or right.
class Toggle : public Control {
public:
    // Reports inside the setter, but never an equal value.
    void Set(bool on) { Change(on, true); }
    void SetSilent(bool on) { Change(on, false); }
    bool On() const { return on_; }
    // Belongs to this group in place of the nearest one above it.
    void SetGroup(Ref<ToggleGroup> group);

    Event<bool> Changed;

    void OnDraw(Canvas& canvas) override;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;
    std::string_view Look() const override;
    void OnClick(const Gesture&) override;

private:
    friend class ToggleGroup;
    void Change(bool on, bool report);
    void Put(bool on);
    Ref<ToggleGroup> Group() const;

    bool on_ = false;
    std::string knob_;
    Ref<ToggleGroup> group_;
    EXPOSE(Toggle, on_, knob_)
};

// At most one of the toggles below it is on. When another one is turned on, both change first; then the old
// one reports "off", and the new one "on".
class ToggleGroup : public Widget {
public:
    void SetAllowAllOff(bool allow) { all_off_ = allow; }
    bool AllowsAllOff() const { return all_off_; }
    // The one that is on, if any.
    Ref<Toggle> Selected() const;

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> Members() const;

    bool all_off_ = false;
    std::vector<Ref<Toggle>> joined_;  // from elsewhere
    EXPOSE(ToggleGroup, all_off_)
};

}  // namespace engine
