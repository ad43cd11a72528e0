/*
 * Fills a drop-down with terms or plain texts and keeps a sort order for each entry. SetItem
 * translates the entries, resets their orders and selects the first; AddEntry makes the rows of
 * the list, which hand a choice to Pick. OnSelectItem then updates order and selection and raises
 * _OnChangeValue, while SetSelect called from code stays quiet.
 */
#include "ui/widgets/buttons/combo_box.h"

#include <sstream>

#include "engine/content/terms.h"
#include "engine/ui/layout.h"
#include "ui/widgets/buttons/user_list_ascending_order_check.h"

namespace ui {

using engine::Terms;

// Code may have filled the box before it was first shown.
void ComboBox::OnCreated() {
    DropDown::OnCreated();
    Terms::Changed().Add(this, &ComboBox::RefreshText);
    if (!Items().empty()) return;
    std::vector<std::string> terms;
    std::istringstream listed(_listItem);
    // "mission_all; mission_running" gives two terms: std::ws drops the blank after the semicolon,
    // though one before it would stay in the term.
    for (std::string term; std::getline(listed >> std::ws, term, ';');) terms.push_back(term);
    SetItem(terms);
}

void ComboBox::AddEntry(engine::Object& list, int index) {
    using Entry = UserList_AscendingOrderCheck;
    const engine::Ref<Entry> entry =
        _goPrefabListItem ? _goPrefabListItem->Clone(list).Get<Entry>() : engine::Layouts::Build<Entry>(list);
    const auto place = static_cast<size_t>(index);
    entry->Set(
        index, Items()[place], [this](int picked, SortOrder) { Pick(picked); }, OrderOf(index));
    entry->SetCheckMark(index == Selected());
    if (!_goArrow) entry->HideOrder();
    entry->GetObject().SetName(Items()[place]);
    // The prefab waits inactive in the box, so its clone is switched on once it is filled.
    entry->GetObject().SetActive(true);
}

void ComboBox::SetItem(const std::vector<std::string>& terms) {
    _listkey.clear();
    std::vector<std::string> texts;
    for (const std::string& entry : terms) {
        const std::string text = Terms::Find(entry).value_or("");
        // Plain texts leave no key. With one among three entries, _listkey has two and RefreshText
        // changes nothing.
        if (!text.empty()) _listkey.push_back(entry);
        texts.push_back(text.empty() ? entry : text);
    }
    orders_.assign(terms.size(), _sortOrder);
    SetItems(std::move(texts));
    SetSelect(0);
}

void ComboBox::RefreshText() {
    if (_listkey.empty() || _listkey.size() != Items().size()) return;
    std::vector<std::string> texts;
    for (const std::string& term : _listkey) texts.push_back(Terms::Text(term));
    ExchangeTexts(std::move(texts));
}

void ComboBox::SetSelect(int index) {
    Select(index);
    // Selected() rather than `index`, which may lie outside the entries.
    chosen_ = Selected();
    ShowOrder();
}

std::string ComboBox::GetSelectText() const {
    const auto index = static_cast<size_t>(Selected());
    return index < Items().size() ? Items()[index] : "";
}

SortOrder ComboBox::OrderOf(int index) const {
    return static_cast<size_t>(index) < orders_.size() ? orders_[static_cast<size_t>(index)] : _sortOrder;
}

void ComboBox::SetDefaultSortOrder(SortOrder order) {
    _sortOrder = order;
    std::fill(orders_.begin(), orders_.end(), order);
    ShowOrder();
}

void ComboBox::OnSelectItem(int index) {
    // chosen_ is still the entry from before this pick. Picking entry 1 twice turns its order
    // round, and it keeps that order while others are picked.
    if (index == chosen_) {
        SortOrder& order = orders_[static_cast<size_t>(index)];
        order = order == SortOrder::AscendingOrder ? SortOrder::DescendingPower : SortOrder::AscendingOrder;
    }
    SetSelect(index);
    _OnChangeValue.Raise();
}

void ComboBox::ShowOrder() {
    _goArrow->GetObject().SetRotation(GetSortOrder() == SortOrder::AscendingOrder ? 180.f : 0.f);
}

bool ComboBox::BindEvent(std::string_view event, const Handler& handler) {
    return event == "change" ? BindTo(_OnChangeValue, handler) : DropDown::BindEvent(event, handler);
}

}  // namespace ui
