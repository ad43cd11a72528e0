/*
 * Declares a page where the player previews and changes the frame of their portrait, and the cell
 * that draws one frame. The page keeps the choice on screen apart from the frame in force, and the
 * change button depends on the two differing.
 */
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/missions.h"
#include "ui/widgets/parts/paged_list.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace packets {
// The handlers take these by pointer, so naming them is enough and their packet header isn't
// needed here.
struct P_Frame_Select_Mounting_RES;
struct P_Frame_Mounting_RES;
}  // namespace packets

namespace profile {

using Frame = packets::_s_userframe_data;

// A frame that the player can choose; one without a code stands for none.
class item_Frame : public engine::Button {
public:
    void SetFrameInfo(const Frame& frame, bool selected);

private:
    engine::Ref<engine::Image> _img_frame;
    engine::Ref<engine::Widget> _img_selected, _obj_release;
    EXPOSE(item_Frame, _img_frame, _img_selected, _obj_release)
};

// The frames that the player has earned, around their portrait.
class ChangeFramePage : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;

private:
    void Ask();
    void OnFrames(const packets::P_Frame_Select_Mounting_RES* reply);
    void OnMounted(const packets::P_Frame_Mounting_RES* reply);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void ChangeFrame(const Frame& frame);
    void OnClick_Change();

    engine::Ref<ui::PagedList> _list;
    // May be unset; the page then works without a preview.
    engine::Ref<ui::PlayerPortrait> playerPortrait;
    engine::Ref<engine::Text> _text_info;
    engine::Ref<engine::Button> btn_Change;
    std::vector<Frame> frames_;
    // Compared by code and level. in_force_ starts from the account and moves on when a mounting
    // succeeds; chosen_ follows the clicks.
    Frame chosen_, in_force_;
    EXPOSE(ChangeFramePage, _list, playerPortrait, _text_info, btn_Change, OnClick_Change)
};

}  // namespace profile
