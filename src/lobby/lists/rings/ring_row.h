#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "lobby/model/groups.h"
#include "ui/widgets/texts/text_counter.h"

namespace lobby {

// What a list knows of a group besides its record.
struct RowOptions {
    bool recommended = false;
    int rake_icon = 0;
    int64_t accumulate_prize = 0;                // the jackpot of the group's service
    std::function<void(const Group&)> on_group;  // the player wants to see its tables
};

// Shows a group, or a single table, in whichever of these widgets its layout has. The rows of all ring-game
// lists derive from it, and say what their enter button does.
class RingRow : public engine::Component {
public:
    void UpdateInfo(const Group& group, RowOptions options);
    void UpdateInfo(const packets::_s_table_view_data& table, bool recommended,
                    std::function<void(const packets::_s_table_view_data&)> on_table);
    void SetLakeIcon(int type);
    void SetJackpot(int64_t prize);

    const Group& GetGroup() const { return _grouplistitem; }

    void OnCreated() override;
    void OnHidden() override { guard_.Clear(); }

protected:
    // These come behind the click guard.
    virtual void Enter() { EnterAtOnce(); }
    void EnterAtOnce();  // any table of the group
    void ShowTables();

    void OnClickEnter();
    void OnClickRandomEnter();
    void OnClick_TableInfo();
    void OnClickTableInfo();  // of a single table

    Group _grouplistitem;
    packets::_s_table_view_data _listitem;
    engine::ClickGuard guard_;

private:
    void ShowTitle(const std::string& name, bool recommended);
    void ShowSeats(int seats);

    engine::Ref<engine::Text> _textGameType, _textSB_BB, _textBuyIn, _textUserCount, _text_tableCount;
    engine::Ref<engine::Image> _img_tableCount, img_currency, img_lakeicon;
    engine::Ref<engine::Object> _goHeadsUpIcon, _go4PlayerIcon, _go6PlayerIcon, _go9PlayerIcon, obj_Recommend;
    engine::Ref<engine::Button> icon_splitDeal, icon_chipdown, icon_timechip, icon_badbeatcare;
    engine::Ref<engine::Object> obj_btn_RndEnter, obj_btn_SelectEnter;
    engine::Ref<ui::TextCounter> _textCount_BBJackpot;  // give it skipAnim="true"

    std::function<void(const Group&)> _onClickGroupItem;
    std::function<void(const packets::_s_table_view_data&)> _onClickTableInfoItem;
    EXPOSE(RingRow, _textGameType, _textSB_BB, _textBuyIn, _textUserCount, _text_tableCount, _img_tableCount,
           img_currency, img_lakeicon, _goHeadsUpIcon, _go4PlayerIcon, _go6PlayerIcon, _go9PlayerIcon,
           obj_Recommend, icon_splitDeal, icon_chipdown, icon_timechip, icon_badbeatcare, obj_btn_RndEnter,
           obj_btn_SelectEnter, _textCount_BBJackpot, OnClickEnter, OnClickRandomEnter, OnClick_TableInfo,
           OnClickTableInfo)
};

}  // namespace lobby
