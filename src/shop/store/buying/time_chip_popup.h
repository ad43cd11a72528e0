#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "shop/model/list_item_info.h"
#include "ui/popup/base_popup.h"

namespace packets {
struct P_Get_Time_Chip_Shop_List_RES;
}

namespace shop {

// At a table: time chips for diamonds or for gold. The purchase itself goes on in the purchase popup.
class IngamePopup_BuyTimeChip : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void OnGoods(const packets::P_Get_Time_Chip_Shop_List_RES* reply);
    void OnClickDiaPurchase() { Buy(_diaitem, "ingame_dia_fail"); }
    void OnClickGoldPurchase() { Buy(_golditem, "ingame_coin_fail"); }
    void Buy(const Item& item, const char* shortage);

    engine::Ref<engine::Text> _text_dia, _text_gold, _text_diaName, _text_goldName;
    engine::Ref<engine::Button> _btn_BuyDia, _btn_BuyGold;
    Item _diaitem, _golditem;
    EXPOSE(IngamePopup_BuyTimeChip, _text_dia, _text_gold, _text_diaName, _text_goldName, _btn_BuyDia,
           _btn_BuyGold, OnClickDiaPurchase, OnClickGoldPurchase)
};

}  // namespace shop
