#pragma once

#include "engine/ui/surface.h"
#include "settings/options/option.h"

namespace settings {

struct Choice;

using ChoiceToggles = std::vector<std::pair<int, engine::Ref<engine::Toggle>>>;
// Reports nothing. For an unknown value all are off.
void Select(const ChoiceToggles& toggles, int chosen);

// One of a few values, all in sight. The toggles are made from the rows of choices.cpp, each by the layout
// that `entry` names; "hud_type3" is the one for 3.
class OptionChoice : public Option {
public:
    void ShowPending() override;
    void OnCreated() override;

private:
    void Add(const Choice& choice);

    engine::Ref<engine::Object> choices_;
    std::string entry_ = "ChoiceChip";
    std::string without_;  // a value that isn't offered; the first entry then stands for it
    ChoiceToggles toggles_;
    EXPOSE(OptionChoice, choices_, entry_, without_)
};

// Shows the value, and opens a panel to choose another one. On phones, for what needs room.
class OptionPick : public Option {
public:
    void ShowPending() override;

private:
    void OnClickPick();

    engine::Ref<engine::Text> value_;
    engine::Ref<engine::Surface> cloth_;
    EXPOSE(OptionPick, value_, cloth_, OnClickPick)
};

}  // namespace settings
