/*
 * Runs a row of filter chips and reports the chosen ids. A press on a tag goes to Switch, which
 * works out the whole new selection, and Select then stores it, brings the visible chips into line
 * and raises onFilter if it differs. Rows are made on demand from _list_tag, so a chip that
 * scrolls into view takes its state from curTagFilter. In each frame the lengths hidden at both
 * sides set the soft edges and decide whether the arrows show.
 */
#include "lobby/lists/rings/tag_filter.h"

#include <algorithm>
#include <cmath>

#include "engine/content/terms.h"
#include "lobby/model/services.h"

namespace lobby {
namespace {

constexpr float kSoft = 40;  // layout units

Tag_Filter::Tag TagOf(int32_t id, const char* term) {
    Tag_Filter::Tag tag;
    tag.id = id;
    tag.name = term;
    return tag;
}

}  // namespace

void Tag_Filter::OnCreated() {
    looplistview_tag->Init(int(_list_tag.size()), this, &Tag_Filter::OnGetItemByIndex);
    looplistview_tag->Moved.Add(this, [this](engine::Vec2 position) { ShowArrows(position.x); });
    engine::Terms::Changed().Add(this, [this] {
        ShowAllChip();
        looplistview_tag->RefreshShown();
    });
    ShowAllChip();
    ShowArrows(0);
}

// What is out of sight changes with the window and the language, too. Only then do the arrows take room.
void Tag_Filter::OnFrame() {
    const engine::SideFade hidden = Hidden();
    // The fade grows with what is hidden, up to kSoft: 30 units hidden on the left and 120 on the
    // right give 30 and 40.
    sides_->fade = {std::min(hidden.left, kSoft), std::min(hidden.right, kSoft)};
    const bool overflows = hidden.left + hidden.right > 0;
    btn_left->Show(overflows);
    btn_right->Show(overflows);
}

// The lengths of the row that lie to the left and to the right of the view, in whole units.
engine::SideFade Tag_Filter::Hidden() const {
    const engine::ListView& row = *looplistview_tag;
    const int last = row.Count() - 1;
    if (row.ShownRows().empty()) return {};
    // A tag that isn't made is further away than anybody needs to know.
    const float before = row.RowAt(0) ? -row.CornerInView(0, {0, 0}).x : row.ViewSize().x;
    const float behind =
        row.RowAt(last) ? row.CornerInView(last, {1, 0}).x - row.ViewSize().x : row.ViewSize().x;
    // A row that is longer than the view by one unit or less counts as fitting, so the arrows stay
    // away.
    if (before + behind <= 1) return {};
    return {std::max(0.f, std::floor(before)), std::max(0.f, std::floor(behind))};
}

void Tag_Filter::ShowAllChip() {
    // Pressing it again changes nothing: only a tag puts it off.
    _item_tag_All->SetTagInfo(TagOf(-1, "common_all"), curTagFilter.empty(),
                              [this](int32_t, bool) { Select({}); });
}

// The ids have to agree with SeatsOfTag in groups.cpp, where 1 is six seats, or four in an
// all-in-or-fold service.
void Tag_Filter::Update_TagList(packets::_e_si_no si_No, int menualIndex) {
    const Tag two = TagOf(0, "tablelist_tag_heads"), six = TagOf(1, "common_sixtable"),
              nine = TagOf(2, "common_ninetable");
    const Service& service = ServiceOf(si_No);
    if (service.game == RingGameType::NLH) return Update_TagList({two, six, nine}, menualIndex);
    Update_TagList(
        service.IsAllInOrFold() ? std::vector{two, TagOf(1, "common_fourtable")} : std::vector{six, nine},
        menualIndex);
}

void Tag_Filter::Update_TagList(packets::_e_slot_icon_type, int menualIndex) {
    Update_TagList({TagOf(0, "slot_filter_new"), TagOf(1, "slot_filter_feature"), TagOf(2, "slot_filter_hot"),
                    TagOf(3, "slot_filter_normal")},
                   menualIndex);
}

void Tag_Filter::Update_TagList(std::vector<Tag> tags, int menualIndex) {
    // Has to come before the new tags: the rows on view still carry places in the old list, which
    // Select looks up in _list_tag.
    Select({});
    ShowAllChip();  // the language may have changed
    _list_tag = std::move(tags);
    looplistview_tag->SetCount(int(_list_tag.size()), true, true);
    menualUpdate_TagList(menualIndex);
}

void Tag_Filter::menualUpdate_TagList(int targetIndex) {
    // A place isn't an id: in a row of six and nine, place 0 has id 1. The tag joins those already
    // on, and -1 chooses none.
    if (targetIndex >= 0 && targetIndex < int(_list_tag.size())) Switch(_list_tag[targetIndex].id, true);
}

void Tag_Filter::Choose(const Selection& ids) {
    Selection selection;
    for (size_t place = 0; place < _list_tag.size(); ++place) {
        if (std::ranges::count(ids, _list_tag[place].id) == 0) continue;
        // Moves once, to the place before the first match, so that its neighbour can show too: a
        // match at 3 moves to 2, one at 0 stays at 0.
        if (selection.empty()) looplistview_tag->MoveTo(std::max(int(place) - 1, 0));
        selection.push_back(_list_tag[place].id);
    }
    Select(std::move(selection));
}

engine::Ref<engine::Object> Tag_Filter::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= int(_list_tag.size())) return {};
    const engine::Ref<engine::Object> row = list.NewRow(row_);
    if (!row) return {};
    const Tag& tag = _list_tag[index];
    row->SetName("item_tag_" + std::to_string(index));
    row->Get<ui::Item_tag>()->SetTagInfo(tag, IsChosen(tag.id),
                                         [this](int32_t id, bool on) { Switch(id, on); });
    return row;
}

bool Tag_Filter::IsChosen(int32_t id) const {
    return std::find(curTagFilter.begin(), curTagFilter.end(), id) != curTagFilter.end();
}

void Tag_Filter::Switch(int32_t id, bool on) {
    Selection selection;
    // Built anew in the row's order: with 2 on, switching 0 on gives 0, 2. Switching the last one
    // off leaves nothing, which means all.
    for (const Tag& tag : _list_tag)
        if (tag.id == id ? on : IsChosen(tag.id)) selection.push_back(tag.id);
    Select(std::move(selection));
}

void Tag_Filter::Select(Selection selection) {
    const bool changed = selection != curTagFilter;
    curTagFilter = std::move(selection);
    const auto show = [](engine::Ref<ui::Item_tag> chip, bool on) {
        chip->SetSilent(on);
        chip->OnValueChanged(on, true);
    };
    // The chips are set even when the selection is the same, so that "all" stays on when it is
    // pressed again.
    show(_item_tag_All, curTagFilter.empty());
    for (const auto& [index, row] : looplistview_tag->ShownRows())
        show(row->Get<ui::Item_tag>(), IsChosen(_list_tag[index].id));
    // Raised after the choice is stored, so a listener that reads CurTag_Filter gets the new one.
    if (changed) onFilter.Raise(curTagFilter);
}

void Tag_Filter::ShowArrows(float position) {
    if (!btn_left || !btn_right) return;
    btn_left->SetInteractable(position >= 0.001f);
    btn_right->SetInteractable(position < 0.999f);
}

void Tag_Filter::OnClick_JumpHead() { looplistview_tag->MoveTo(0); }

void Tag_Filter::OnClick_JumpEnd() { looplistview_tag->MoveTo(int(_list_tag.size()) - 1); }

}  // namespace lobby
