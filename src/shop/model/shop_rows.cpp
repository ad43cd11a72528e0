// What the layers below ask of the shop's lists, and the packets that bring them.
#include "app/table_joints.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "shop/model/shop_lists.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using namespace packets;

const studio::Receiver other_offers(app::HasOtherShopOffers,
                                    [] { return ShopLists::Instance()->HasOtherOffers(); });
const studio::Receiver offer_by_number(ui::GetOfferItemInfo, [](int32 number) -> ui::Offer {
    const auto lists = ShopLists::Instance();
    return {lists->SpecialShopListInfo(), lists->GetOfferItemInfo(number)};
});

// At once: whoever asked gets the reply before its command's turn, and looks into the lists.
template <class Reply>
void Store(std::shared_ptr<const Reply> reply) {
    const auto lists = ShopLists::Instance();
    if (std::exchange(lists->tries_again, false)) app::ShowError(reply->errCd, "Cmd_P_Get_Shop_List_RES");
    if (Succeeded(reply->errCd)) lists->Set(std::move(reply));
}

// The program asks by itself, too. The pages say what they lack.
const commands::Rows list_rows{
    commands::For<P_Get_Shop_List_RES>().AtOnce(Store<P_Get_Shop_List_RES>).SilentErrors(),
    commands::For<P_Get_Shop_Special_List_RES>().AtOnce(Store<P_Get_Shop_Special_List_RES>).SilentErrors(),
    commands::For<P_Get_Shop_Special_UserInfo_List_RES>()
        .AtOnce(Store<P_Get_Shop_Special_UserInfo_List_RES>)
        .SilentErrors(),
    commands::For<P_Get_Poker_Chip_Shop_List_RES>(), commands::For<P_Get_Time_Chip_Shop_List_RES>()};

}  // namespace
}  // namespace shop
