#pragma once

#include "engine/lists/list_view.h"
#include "settings/options/option.h"
#include "ui/widgets/buttons/combo_box.h"

namespace settings {

// The faces of the cards, for each kind of game. They turn round without an end, and the one in the middle is
// chosen.
class CardDesigns : public Option {
public:
    void OnCreated() override;
    void ShowPending() override;

private:
    void OnPickGame();
    void OnNearest(int index);
    void OnClickPrev() { Turn(-1); }
    void OnClickNext() { Turn(1); }
    void Turn(int steps);
    bool IsBounty() const;
    engine::Ref<engine::Object> CardAt(engine::ListView& list, int index);

    engine::Ref<ui::ComboBox> _cardComboBox;
    engine::Ref<engine::ListView> _loopListViewCardVariation;
    std::string row_ = "CardDesign";
    EXPOSE(CardDesigns, row_, _cardComboBox, _loopListViewCardVariation, OnPickGame, OnClickPrev, OnClickNext)
};

}  // namespace settings
