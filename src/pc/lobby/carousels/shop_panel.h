#pragma once

#include "engine/data/dates.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/shop.h"

namespace pc {

// A panel of the shop's carousel. It waits for the shop's lists where they haven't come yet.
class ItemPCbottomShop : public engine::Component {
public:
    void Set(const packets::_s_user_shop_pc_info& info);
    void OnClickShop();

    void OnShown() override { Restart(); }

private:
    void Restart() { run_.Restart(*this, Run()); }
    engine::Routine Run();
    // These answer whether the product is known.
    bool SetData();
    bool ShowCardDeck();
    bool ShowOffer();

    engine::Ref<engine::Image> _img_back, _goDiaIcon;
    engine::Ref<engine::Text> _Text_Itemname, _Text_ItemDesc, _Text_price, _Text_title, _Text_time;
    packets::_s_user_shop_pc_info _info;
    std::string ends_;  // UTC, of an offer that counts down
    engine::RoutineSlot run_;
    EXPOSE(ItemPCbottomShop, _img_back, _goDiaIcon, _Text_Itemname, _Text_ItemDesc, _Text_price, _Text_title,
           _Text_time, OnClickShop)
};

// "1d 5h", "02:03:04", and "0 sec" once it is over.
std::string RemainingTimeText(double seconds);

}  // namespace pc
