#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/shop.h"
#include "ui/popup/base_popup.h"

namespace shop {

// One order that was paid with reward points.
class gridItem_RPHistoryItem : public engine::Component {
public:
    void UpdateInfo(const packets::_s_shop_rp_history& order);

private:
    engine::Ref<engine::Image> _imageItem;
    engine::Ref<engine::Text> _textItemExplain;
    engine::Ref<engine::Object> _goApplying, _goComplete;
    EXPOSE(gridItem_RPHistoryItem, _imageItem, _textItemExplain, _goApplying, _goComplete)
};

// What the player has ordered for reward points, and what has become of it.
class PurchaseHistoryPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void UpdateInfo(packets::List<packets::_s_shop_rp_history> list_data);

    void OnCreated() override;

private:
    void OnClickContactsUs();
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _scroll;
    engine::Ref<engine::Object> _goNoDataText;
    packets::List<packets::_s_shop_rp_history> _listdate;
    EXPOSE(PurchaseHistoryPopup, _scroll, _goNoDataText, OnClickContactsUs)
};

}  // namespace shop
