#pragma once

#include <functional>

#include "engine/content/web_pictures.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "tournament/model/mtt_list_info.h"
#include "ui/widgets/texts/marquee.h"

namespace tournament {

// What a row of the PC lobby's list has beyond a phone's. Each call may be empty; a number is the row's
// index.
struct RowLinks {
    int index = 0;
    bool selected = false;
    std::function<void(int)> on_selected;
    std::function<void(bool)> on_bookmark;
    std::function<void(int)> on_register;   // the confirmation needs the detail, which the list's pane has
    std::function<void(int)> on_structure;  // of a paused tournament, or one by invitation
};

// What all rows of tournaments show and do. A layout may leave any part out.
class ItemBase_MTT_Public : public engine::Component {
public:
    const packets::_s_mtt_list_public_info& Get_PublicInfo() const { return *_listInfo.data; }
    void Update_TicketCount(const packets::List<packets::P_Ticket_List_V2>& ticketList);

    int GetSeletedIndex() const { return links_.index; }
    void SetSelected(int selectedIndex) { SetSelected(selectedIndex == links_.index); }
    void SetSelected(bool isSelected);
    void ShowBookmark();  // as it is stored now

    void OnSelectItem();
    void OnClickInformation();
    void OnChange_BookMark();

    void OnCreated() override;
    void OnHidden() override;

protected:
    // The tickets that are won, where the record has them.
    struct PrizeTickets {
        int32 count = 0;
        bool live_event = false;
    };
    void Set_PublicInfo(MTT_ListInfo info, PrizeTickets tickets, RowLinks links);
    void ShowTint();
    virtual bool IsIdle() const;  // there is nothing to do about it, so it is drawn faint
    static void ShowPart(const engine::Ref<engine::Object>& part, bool shown);

    engine::Ref<engine::Text> _text_tournament_tags, _text_player_count, _text_ableTicketCount_value,
        _text_EndDate;
    MTT_ListInfo _listInfo;
    RowLinks links_;
    engine::ClickGuard guard_;

private:
    void Set_Buyin();
    void Set_Icon();
    void Set_TicketCount(int32 count);
    void SetPrize(PrizeTickets tickets);
    void SetTags();
    void SetCustomBackgroundImg(const std::string& fileName);

    engine::Ref<ui::Marquee> _areaMarquee;
    engine::Ref<engine::Text> _text_buyin_value, _text_totalPrize_value, _text_sub_totalPrize_value;
    engine::Ref<engine::Image> _img_customBG, _img_prizeticket_icon, _img_currency;
    // Those that are buttons show the legend while they are pressed.
    engine::Ref<engine::Object> _obj_AddOnIcon, _obj_RebuyIcon, _obj_TurboIcon, _obj_HyperTurboIcon,
        _obj_BubbleProtectionIcon, _obj_SitOut, _obj_timechip, _obj_wait;
    engine::Ref<engine::Object> _obj_Abnormal, _img_bookmarkOn;
    engine::Ref<engine::AlphaGroup> _canvasGroup_select;

    bool in_columns_ = false;  // their heads say what the amounts are, and there is room for all digits
    const char* prize_color_ = "brass";
    std::string background_;  // the file that is shown, or on its way
    engine::WebPictures::Load load_;
    EXPOSE(ItemBase_MTT_Public, _text_tournament_tags, _text_player_count, _text_ableTicketCount_value,
           _text_EndDate, _areaMarquee, _text_buyin_value, _text_totalPrize_value, _text_sub_totalPrize_value,
           _img_customBG, _img_prizeticket_icon, _img_currency, _obj_AddOnIcon, _obj_RebuyIcon,
           _obj_TurboIcon, _obj_HyperTurboIcon, _obj_BubbleProtectionIcon, _obj_SitOut, _obj_timechip,
           _obj_wait, _obj_Abnormal, _img_bookmarkOn, _canvasGroup_select, in_columns_, OnSelectItem,
           OnClickInformation, OnChange_BookMark)
};

}  // namespace tournament
