#pragma once
#include "engine/ui/drop_down.h"
#include "engine/ui/image.h"

namespace ui {

enum class SortOrder { AscendingOrder = 1, DescendingPower = 2 };

// A drop-down of terms. Where the layout has a "_goArrow", each entry can also be sorted by: picking the
// chosen one again turns its order round.
//
//   <ComboBox name="_listComboBox" _listItem="mission_all; mission_running"
//   change="OnValueChangeListComboBox"/>
//
// The entries are UserList_AscendingOrderChecks. For other icons or colours, put an inactive one named
// "_goPrefabListItem" into the box.
class ComboBox : public engine::DropDown {
public:
    ComboBox() { Picked.Add(this, &ComboBox::OnSelectItem); }

    // Terms are shown in the player's language, other texts as they stand. Selects the first.
    void SetItem(const std::vector<std::string>& terms);
    // A change of the language does it. Nothing happens unless all entries are terms.
    void RefreshText();

    // Reports nothing. An index outside the entries empties the caption and keeps the selection.
    void SetSelect(int index);
    int GetSelectIndex() const { return Selected(); }
    std::string GetSelectText() const;
    SortOrder GetSortOrder() const { return OrderOf(Selected()); }
    void SetDefaultSortOrder(SortOrder order);  // of all entries, also those still to come
    void ShowDropBox(bool show) { show ? Open() : Close(); }

    engine::Event<> _OnChangeValue;  // the player picked an entry

    void OnCreated() override;

protected:
    void AddEntry(engine::Object& list, int index) override;
    bool BindEvent(std::string_view event, const Handler& handler) override;

private:
    void OnSelectItem(int index);
    SortOrder OrderOf(int index) const;
    void ShowOrder();

    SortOrder _sortOrder = SortOrder::AscendingOrder;
    engine::Ref<engine::Image> _goArrow;  // drawn pointing down; turned round for the ascending order
    engine::Ref<engine::Object> _goPrefabListItem;
    std::string _listItem;  // the entries that the layout gives, separated by ";"

    std::vector<std::string> _listkey;  // the entries that are terms
    std::vector<SortOrder> orders_;     // by entry
    int chosen_ = 0;
    EXPOSE(ComboBox, _sortOrder, _goArrow, _goPrefabListItem, _listItem)
};

}  // namespace ui
