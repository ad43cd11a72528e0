#pragma once

#include "app/rake_back_change.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/shop.h"
#include "studio/hook.h"
#include "ui/openers/enums.h"
#include "ui/popup/opener.h"

namespace engine {
class Object;
}
namespace shop {
struct ListItemInfo;
}

// The shop, its questions and answers, and special offers.
namespace ui {

namespace PopupType {
inline const PopupKind Purchase{49, "Purchase", {.keeps_animation = true}};
inline const PopupKind Purchase_Special{50, "Purchase_Special", {.keeps_animation = true}};
inline const PopupKind PurchaseHistory{51, "PurchaseHistory"};
inline const PopupKind IngameShop{52, "IngameShop", {.keeps_animation = true}};
inline const PopupKind IngameBuyTimeChip{53, "IngameBuyTimeChip", {.keeps_animation = true}};
inline const PopupKind VipInfoPopup{129, "VipInfoPopup"};
inline const PopupKind VIPCurGrade{130, "VIPCurGrade", {.keeps_animation = true}};
inline const PopupKind VIPChangeGrade{131, "VIPChangeGrade", {.keeps_animation = true}};
inline const PopupKind SpecialOffer{132, "SpecialOffer", {.always_new = true, .keeps_animation = true}};
inline const PopupKind SpecialOffer_Starter{133, "SpecialOffer_Starter", {.keeps_animation = true}};
inline const PopupKind SpecialOffer_DailyBonus{134, "SpecialOffer_DailyBonus", {.keeps_animation = true}};
inline const PopupKind SpecialOffer_AllinGuard{135, "SpecialOffer_AllinGuard", {.keeps_animation = true}};
inline const PopupKind SpecialOffer_PackageEvent{136, "SpecialOffer_PackageEvent", {.keeps_animation = true}};
inline const PopupKind RakeBackPopup{137, "RakeBackPopup"};
inline const PopupKind LobbyRakeBackResult_Popup{138, "LobbyRakeBackResult_Popup", {.keeps_animation = true}};
inline const PopupKind SharkRoadOfferPopup{
    139, "SharkRoadOfferPopup", {.always_new = true, .keeps_animation = true}};
inline const PopupKind PurchaseLimitPopup{143, "PurchaseLimitPopup", {.keeps_animation = true}};
inline const PopupKind LobbyShop{203, "LobbyShop", {.page = 50}};
}  // namespace PopupType

// --- The shop. An open profile closes.
// The PC program's wide lobby shows its shop page instead.
void ShowLobbyShopPopup(enums::ShopPopup::E_TAB_TYPE tab);
// A table's window asks the lobby's process instead.
void ShowIngameShopPopup(enums::ShopPopup::E_TAB_TYPE tab);

inline const Opener ShowIngameBuyTimeChipPopup{PopupType::IngameBuyTimeChip,
                                               "Shop/popup_instantiate_layer_BuyTimeChip"};
inline const Opener ShowPurchaseHistoryPopup{PopupType::PurchaseHistory,
                                             "Shop/popup_instantiate_layer_PurchaseHistory"};
inline const Opener ShowPurchaseLimitPopup{
    PopupType::PurchaseLimitPopup, "Shop/popup_instantiate_layer_PurchaseLimit", key::Long("Maxmoney"),
    key::Long("NowMoney"), key::Long("UsedMoney")};
inline const Opener ShowVipInfoPopup{PopupType::VipInfoPopup, "shop/VipInfoPopup"};
inline const Opener ShowVIPCurGradePopup{PopupType::VIPCurGrade, "shop/VIPCurGradePopup", key::Int("level")};
inline const Opener ShowVIPChangeGradePopup{PopupType::VIPChangeGrade, "shop/VIPChangeGradePopup",
                                            key::Int("level"), key::Int("nextlevel")};
inline const Opener ShowLobbyRakeBackPopup{PopupType::RakeBackPopup,
                                           "RakeBack/popup_instantiate_fullscreen_RakeBack",
                                           key::Number<enums::LobbyRakeBackPopup::E_TAB_TYPE>("Type")};
inline const Opener ShowRakeBackChangeGradePopup{PopupType::LobbyRakeBackResult_Popup,
                                                 "rakeback/popup_instantiate_layer_RakeBackResultPopup",
                                                 key::Boxed<app::RakeBack_Change_Info>("info")};

// --- Buying: whether to, and how it went. The type chooses the panel.
template <class Type, class... Args>
auto PurchaseOpener(PopupKey<Args>... keys) {
    // The two classes number their panels differently, so each has a template of its own.
    constexpr bool kCurrency = std::is_same_v<Type, enums::PurchasePopup::E_POPUP_TYPE>;
    return Opener{PopupType::Purchase,
                  kCurrency ? "Shop/popup_instantiate_layer_Purchase_Currency"
                            : "Shop/popup_instantiate_layer_Purchase",
                  key::Number<Type>("popupType"), std::move(keys)...};
}
using OnConfirm = std::function<void()>;

inline const auto ShowPurchasePopup = PurchaseOpener<enums::PurchasePopup_KRV::E_POPUP_TYPE>();
inline const auto ShowAskJewelPurchasePopup = PurchaseOpener<enums::PurchasePopup_KRV::E_POPUP_TYPE>(
    key::Int("itemNum"), key::Int("price"), key::Long("diamond"), key::Text("name"), key::Int("diaimg"),
    key::Text("itemid"));
inline const auto ShowDiaSuccessPurchasePopup = PurchaseOpener<enums::PurchasePopup_KRV::E_POPUP_TYPE>(
    key::Text("productID"), key::Int("DiaCount"), key::Boxed<OnConfirm>("callBack"));
inline const auto ShowAskCardDeckPurchasePopup = PurchaseOpener<enums::PurchasePopup_KRV::E_POPUP_TYPE>(
    key::Int("itemNum"), key::Int("diamond"), key::Long("gold"), key::Text("name"), key::Int("cardimg"),
    key::Int("goldimg"), key::Text("itemid"), key::Flag("isSpecial"));
inline const auto ShowAskItemPurchasePopup = PurchaseOpener<enums::PurchasePopup_KRV::E_POPUP_TYPE>(
    key::Int("itemNum"), key::Long("price"), key::Text("name"),
    key::Number<packets::_e_currency>("purchasecurrencyType"),
    key::Number<packets::_e_currency>("paidcurrencyType"));
inline const auto ShowAskPokerChipPurchasePopup = PurchaseOpener<enums::PurchasePopup_KRV::E_POPUP_TYPE>(
    key::Int("itemNum"), key::Long("price"), key::Text("name"), key::Int("cardimg"));
inline const auto ShowAskGoldPurchasePopup = PurchaseOpener<enums::PurchasePopup::E_POPUP_TYPE>(
    key::Int("itemNum"), key::Int("diamond"), key::Long("gold"));
inline const auto ShowAskTicketPurchasePopup = PurchaseOpener<enums::PurchasePopup::E_POPUP_TYPE>(
    key::Int("itemNum"), key::Int("rp"), key::Text("itemName"), key::Int("quantity"));
inline const auto ShowAskRPPurchasePopup = PurchaseOpener<enums::PurchasePopup::E_POPUP_TYPE>(
    key::Int("itemNum"), key::Int("rp"), key::Text("itemName"), key::Text("desc"), key::Int("currency"),
    key::Int("quantity"));

inline const Opener ShowSpecialSuccessPurchasePopup{
    PopupType::Purchase_Special,
    "Shop/popup_instantiate_layer_Purchase_Special",
    key::Number<enums::PurchasePopup_Special_KRV::E_POPUP_TYPE>("popupType"),
    key::Text("productID"),
    key::Boxed<OnConfirm>("callBack"),
    key::Inverted("isShop")};
inline const Opener ShowAskSpecialPurchasePopup{
    PopupType::Purchase_Special, "Shop/popup_instantiate_layer_Purchase_Special",
    key::Number<enums::PurchasePopup_Special_KRV::E_POPUP_TYPE>("popupType"),
    key::Boxed<std::shared_ptr<const shop::ListItemInfo>>("iteminfo"), key::Inverted("isShop")};

// --- Special offers
inline const Opener ShowSharkRoadOfferPopup{PopupType::SharkRoadOfferPopup, "Lobby/SharkRoadOfferPopup",
                                            key::Int("num"), key::Text("time")};

enum class OfferPopupType {
    Unknown,
    Starter,
    DailyBonus,
    DailyBonus2,
    AllinGuard,
    PackageEvent,
    SharkRoad,
    MAX
};
using Offer = std::shared_ptr<const packets::_s_shop_special_product_info>;
// Nothing opens when the shop doesn't have it, or the player has hidden it for some days: see
// SpecialOfferKey.
void ShowSpecialOfferPopup(OfferPopupType type, const packets::_s_popuplist_info& info);
// Under it the offer's popup stores until when it is hidden, by StoreMoment.
std::string SpecialOfferKey(OfferPopupType type, const Offer& product);

// The all-in offer within another popup: put <Revenge name="_Revenge"/> into its layout, hidden, and fill it
// with the number of the offer and the time when it ends. It shows itself, unless there is no such offer any
// more.
inline studio::Hook<void(engine::Object& panel, int32_t number, const std::string& expire_date)> FillRevenge{
    "Revenge.UpdateInfo"};

// --- What the show operations ask of those above
// The special product with that number; null if there is none.
inline studio::Hook<Offer(int32_t number)> GetOfferItemInfo{"IAPManager.GetOfferItemInfo"};
// Shows the shop page of the PC program's wide lobby.
inline studio::Hook<void(enums::ShopPopup::E_TAB_TYPE)> ShowShopPage{"PCLobbyMain.ShowShopByType"};
// From a table's window: the lobby's process opens the shop.
inline studio::Hook<void(enums::ShopPopup::E_TAB_TYPE)> AskLobbyForShop{
    "PCTableNetworkManager.Send_P_Shop_Open_REQ_PC"};

}  // namespace ui
