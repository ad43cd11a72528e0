// The rows of the PC lobby's pick-and-go lists. A click selects one, a double click acts.
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/rankings.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace tournament {

class ItemBase_PNG : public engine::Component {
public:
    using OnSelected = std::function<void(int)>;

    packets::int64 GetBuyin() const { return _buyin; }
    void SetSelected(bool isSelected);
    void SetSelected(int selectedIndex) { SetSelected(selectedIndex == _index); }
    void OnSelectItem();  // for the Button on the row's own object, whose second click is OnDoubleClick
    virtual void OnDoubleClick() = 0;

protected:
    struct Figures {
        std::string_view name;
        packets::int64 buyin, prize;
        packets::int32 tables, players;
    };
    void Fill(const Figures& figures, int index, bool isSelected, OnSelected callback);

private:
    engine::Ref<engine::Object> _img_background;  // shown in every second row
    engine::Ref<engine::Object> _obj_select;
    engine::Ref<engine::Text> _text_Buyin, _text_Prize, _text_TableName, _text_TableCnt, _text_PlayUserCnt;

    packets::int64 _buyin = 0;
    int _index = 0;
    OnSelected _callback_selected;
    EXPOSE(ItemBase_PNG, _img_background, _obj_select, _text_Buyin, _text_Prize, _text_TableName,
           _text_TableCnt, _text_PlayUserCnt, OnSelectItem)
};

// One buy-in on offer.
class Item_PNG_ChannelList : public ItemBase_PNG {
public:
    void UpdateInfo(const packets::_s_png_data& data, int index, bool isSelected, OnSelected callback);
    packets::int32 GetPNGNumber() const { return _pngNumber; }
    static bool GetRecoPNGInfo(std::string_view key);  // only those that the server names can be bookmarked

    void OnDoubleClick() override;
    void OnChange_BookMark();

private:
    engine::Ref<engine::Object> _objRecommend, _img_bookmarkOn;
    packets::int32 _pngNumber = 0;
    EXPOSE(Item_PNG_ChannelList, _objRecommend, _img_bookmarkOn, OnChange_BookMark)
};

// One game that the player is in.
class Item_PNG_InProgressList : public ItemBase_PNG {
public:
    void UpdateInfo(const packets::_s_list_info& data, int index, bool isSelected, OnSelected callback);
    packets::int32 GetTableNo() const { return _data.table_no; }

    void OnDoubleClick() override;
    void OnShown() override { guard_.Clear(); }

private:
    packets::_s_list_info _data;
    engine::ClickGuard guard_;
    EXPOSE(Item_PNG_InProgressList)
};

}  // namespace tournament
