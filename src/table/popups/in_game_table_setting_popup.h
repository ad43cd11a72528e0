/*
 * Holds two lists of toggles for the felt and two for the statistic, of which the kind of table
 * selects one each. Fill sets the flags that decide this, and the lookups and click handlers go by
 * the same flags.
 */
#pragma once

#include "engine/ui/toggle.h"
#include "table/screen/table_popup_base.h"

namespace table {

// Changes the unit of the amounts, the felt and the seats' statistic, for the table of this window alone.
class InGameTableSettingPopup : public TablePopupBase {
private:
    using Toggles = std::vector<engine::Ref<engine::Toggle>>;

    bool Fill() override;
    int CurrentColor(const TableInfo& table) const;
    int CurrentHud(const TableInfo& table) const;
    // The position in this list is stored and cast to app::TableType, so both lists must keep the
    // order of that type.
    const Toggles& Colors() const { return _isBounty ? _toggleTableColorBounty : _toggleTableColor; }
    const Toggles& Huds() const { return _isAOF ? _toggleHudTypeAOF : _toggleHudType; }
    void Refresh();

    void OnChangedDisplayBB(bool isOn);
    void OnClickColorButton(bool isOn);
    void OnClickHudTypeButton(bool isOn);

    engine::Ref<engine::Toggle> _toggleDisplayChips, _toggleDisplayBB;
    Toggles _toggleTableColor, _toggleTableColorBounty, _toggleHudType, _toggleHudTypeAOF;
    engine::Ref<engine::Object> _goColor, _goColorBounty, _goHud, _goHudAOF;
    // Both flags keep their value until the next Fill that finds a table.
    bool _isAOF = false;
    bool _isBounty = false;

    EXPOSE(InGameTableSettingPopup, _toggleDisplayChips, _toggleDisplayBB, _toggleTableColor,
           _toggleTableColorBounty, _toggleHudType, _toggleHudTypeAOF, _goColor, _goColorBounty, _goHud,
           _goHudAOF, OnChangedDisplayBB, OnClickColorButton, OnClickHudTypeButton)
};

}  // namespace table
