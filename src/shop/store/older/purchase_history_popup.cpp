/*
 * Shows the player's orders for reward points. Opening the popup sends a request, and the rows
 * come later with the reply, which a command row hands to the popup if it is open. UpdateInfo
 * keeps the list, and RowAt fills each row from it by index.
 */
#include "shop/store/older/purchase_history_popup.h"

#include "commands/command_row.h"
#include "net/packets/lobby/system/shop.h"
#include "shop/store/buying/purchase_dialog.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

const ui::PopupClass<PurchaseHistoryPopup> purchase_history_class(ui::PopupType::PurchaseHistory);

const commands::Rows history_rows{
    commands::For<packets::P_RP_History_RES>().Does([](const packets::P_RP_History_RES& reply) {
        // The popup may be closed before the reply arrives; the list is then dropped and requested
        // again at the next opening.
        if (const auto popup = ui::PopupManager::Instance()->Find<PurchaseHistoryPopup>())
            popup->UpdateInfo(reply.list_data);
    })};

}  // namespace

void gridItem_RPHistoryItem::UpdateInfo(const packets::_s_shop_rp_history& order) {
    const auto term = [](const char* key) { return engine::Terms::Text(key); };
    _imageItem->Set("shop-goods", fmt::format("rp_{}", order.image_idx));
    _textItemExplain->Set(fmt::format("{} {}\n{} {}\n{} {}\n{} {}", term("rp_shop_item"), order.product_name,
                                      term("rp_shop_price"), order.price, term("rp_shop_order_date"),
                                      order.time, term("rp_shop_email"), order.email));
    // State 1 shows the order as applied for and 2 as complete; with any other value neither mark
    // appears.
    _goApplying->SetActive(order.state == 1);
    _goComplete->SetActive(order.state == 2);
}

void PurchaseHistoryPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _scroll->Init(0, this, &PurchaseHistoryPopup::RowAt);
}

bool PurchaseHistoryPopup::ShowPopup() {
    // The popup doesn't wait for the reply, so it can be on screen before there is a list.
    session::Send(packets::P_RP_History_REQ{});
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void PurchaseHistoryPopup::UpdateInfo(packets::List<packets::_s_shop_rp_history> list_data) {
    _listdate = std::move(list_data);
    // The new list must be in place before the count is set, because RowAt looks rows up in it.
    _scroll->SetCount(int(_listdate.size()), true, true);
    _goNoDataText->SetActive(_listdate.empty());
}

engine::Ref<engine::Object> PurchaseHistoryPopup::RowAt(engine::ListView& list, int index) {
    const auto row = list.NewRow("gridItem_RPHistoryItem");
    row->Get<gridItem_RPHistoryItem>()->UpdateInfo(_listdate.at(size_t(index)));
    return row;
}

void PurchaseHistoryPopup::OnClickContactsUs() { ContactShop(); }

}  // namespace shop
