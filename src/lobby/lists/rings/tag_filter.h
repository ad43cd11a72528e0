#pragma once

#include <vector>

#include "engine/lists/list_view.h"
#include "engine/ui/button.h"
#include "engine/ui/soft_sides.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/slot/slots.h"
#include "ui/widgets/buttons/hash_tag.h"

namespace lobby {

// The row of tags above a list, "all" first. It holds the player's choice; what a tag means is for the list
// to say. Its layout is <Tag_Filter/>.
class Tag_Filter : public engine::Component {
public:
    using Tag = packets::_s_tag_id_name;  // its name is a term, or a server's text
    using Selection = std::vector<int32_t>;

    // Each puts "all" on. `menualIndex` is the place in the row of a tag to choose instead, or -1.
    void Update_TagList(packets::_e_si_no si_No, int menualIndex);  // table sizes
    void Update_TagList(packets::_e_slot_icon_type, int menualIndex);
    void Update_TagList(std::vector<Tag> tags, int menualIndex = -1);  // those of the videos, for one
    void menualUpdate_TagList(int targetIndex);
    // By their ids, and the first comes into view. Those that the row doesn't have are passed over.
    void Choose(const Selection& ids);

    // The ids of the tags that are on, in the row's order. Empty means all.
    const Selection& CurTag_Filter() const { return curTagFilter; }
    engine::Event<const Selection&> onFilter;  // once for each change

    void OnCreated() override;
    void OnFrame() override;

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    engine::SideFade Hidden() const;
    bool IsChosen(int32_t id) const;
    void Switch(int32_t id, bool on);
    void Select(Selection selection);
    void ShowAllChip();
    void ShowArrows(float position);
    void OnClick_JumpHead();
    void OnClick_JumpEnd();

    engine::Ref<ui::Item_tag> _item_tag_All;
    engine::Ref<engine::ListView> looplistview_tag;
    engine::Ref<engine::SoftSides> sides_;  // around it
    engine::Ref<engine::Button> btn_left, btn_right;
    std::string row_ = "Item_tag";  // the layout of one tag

    std::vector<Tag> _list_tag;
    Selection curTagFilter;
    EXPOSE(Tag_Filter, _item_tag_All, looplistview_tag, sides_, btn_left, btn_right, row_, OnClick_JumpHead,
           OnClick_JumpEnd)
};

}  // namespace lobby
