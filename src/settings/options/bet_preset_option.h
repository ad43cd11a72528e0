#pragma once

#include "engine/ui/input_field.h"
#include "settings/options/option.h"
#include "ui/widgets/buttons/combo_box.h"

namespace settings {

// What one quick-bet button proposes: a kind, and for one of them an amount. Phones type it on the keypad,
// PCs into the field.
class BetPresetOption : public Option {
public:
    // Of the buttons of these tables, that of this number, from 0.
    void StandFor(bool tournament, bool omaha, bool post_flop, int button);

    void ShowPending() override;

private:
    struct Preset {
        int kind = 0;
        float amount = 0;
    };
    Preset Read(const std::string& text) const;
    void Write(Preset preset);
    int KindWithAmount() const;
    std::string AmountText(float amount) const;
    void OnPickKind();
    void OnClickAmount();
    void OnTyped(const std::string& text);

    engine::Ref<engine::Text> _number, _amount;
    engine::Ref<ui::ComboBox> _kind;
    engine::Ref<engine::InputField> _field;
    engine::Ref<engine::Object> _goField;
    bool omaha_ = false;
    bool post_flop_ = false;
    EXPOSE(BetPresetOption, _number, _amount, _kind, _field, _goField, OnPickKind, OnClickAmount, OnTyped)
};

// The presets of cash tables or tournaments, for hold'em or Omaha, before the flop or after it.
class BetPresetsPanel : public engine::Component {
public:
    void OnCreated() override;

private:
    void Fill();
    void OnPickGame(int game);

    engine::Ref<engine::Object> _preFlop, _postFlop;  // each gets four presets
    std::vector<engine::Ref<BetPresetOption>> presets_;
    std::string entry_ = "BetPresetOption";  // the layout of one
    bool tournament_ = false;
    bool omaha_ = false;
    EXPOSE(BetPresetsPanel, _preFlop, _postFlop, entry_, tournament_, OnPickGame)
};

}  // namespace settings
