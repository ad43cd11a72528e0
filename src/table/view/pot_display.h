#pragma once

#include "table/view/side_pot_ui.h"

namespace table {

enum class ChipCategory;

// The total pot, the list of side pots, and the tooltip that gives an amount in the other unit.
class PotDisplay : public engine::Component {
public:
    void Init(const TablePtr& table);  // none empties it
    void SetTotal(int64 potValue, MoneyType moneyType, float delay);
    void Redraw();
    void ShowSidePots(bool isShow, const std::vector<int64>& potList);
    void ShowTooltip(bool isShow, int64 potValue, engine::Ref<engine::Object> trLink, ChipCategory category);

    // The amount as it is read, or nothing while no pot is shown.
    const std::string& ShownTotal() const { return _txTotalPot->Get(); }

private:
    engine::Routine DrawTotal(MoneyType moneyType, float delay);

    engine::Ref<engine::Object> _goTotalPot, _goPotTooltip;
    engine::Ref<engine::Text> _potLabel, _txTotalPot, _txPotTooltip;
    engine::Ref<SidePotUI> _sidePotUI;
    TablePtr table_;
    int64 mTotalPot = 0;
    engine::RoutineSlot drawing_;
    EXPOSE(PotDisplay, _goTotalPot, _goPotTooltip, _potLabel, _txTotalPot, _txPotTooltip, _sidePotUI)
};

}  // namespace table
