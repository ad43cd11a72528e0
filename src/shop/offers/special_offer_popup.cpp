/*
 * Shows special offers in two popups, one on entering the lobby and one on the beginners' road.
 * Each ShowPopup fills its SpecialOfferPanel first and calls the base class last, so an offer that
 * is gone ends in false before the base has opened anything. The panel's Expired event leads to
 * the same ClosePopup as other ways of closing, and the IsClose check there keeps the follow-up
 * work from running twice.
 */
#include "shop/offers/special_offer_popup.h"

#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/text/server_time.h"
#include "lobby/home/lobby_base.h"
#include "net/packets/lobby/shared/account.h"
#include "shop/model/shop_lists.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/openers/stored_moments.h"
#include "ui/popup/popup_class.h"

namespace shop {
namespace {

using ui::OfferPopupType;
using Info = std::shared_ptr<const packets::_s_popuplist_info>;

const ui::PopupClass<SpecialOfferPopup> offer_row(ui::PopupType::SpecialOffer);
const ui::PopupClass<SpecialOfferPopup> starter_row(ui::PopupType::SpecialOffer_Starter);
const ui::PopupClass<SpecialOfferPopup> daily_row(ui::PopupType::SpecialOffer_DailyBonus);
const ui::PopupClass<SpecialOfferPopup> guard_row(ui::PopupType::SpecialOffer_AllinGuard);
const ui::PopupClass<SpecialOfferPopup> package_row(ui::PopupType::SpecialOffer_PackageEvent);
const ui::PopupClass<SharkRoadOfferPopup> shark_row(ui::PopupType::SharkRoadOfferPopup);

constexpr std::chrono::days kHidden{7};

}  // namespace

// --- On entering the lobby

bool SpecialOfferPopup::ShowPopup() {
    const Info* const info = GetParam().GetObject<Info>("info");
    if (!info || !*info) return false;
    _offertype = OfferPopupType(GetParam().GetInt("type"));
    _product_num = int32_t((*info)->balance);
    const bool is_news = _offertype == OfferPopupType::PackageEvent;
    _packageevent->SetActive(is_news);
    _panel->GetObject().SetActive(!is_news);
    // With package news the panel is inactive and Show is skipped, so a missing offer can't keep
    // the news from opening.
    if (!is_news && !_panel->Show(_product_num)) return false;
    _checkButton->SetSilent(false);
    _panel->Expired.Add(this, &SpecialOfferPopup::ClosePopup);
    return InstantiatePopup::ShowPopup();
}

void SpecialOfferPopup::ClosePopup() {
    if (IsClose()) return;
    HideForAWeek();
    InstantiatePopup::ClosePopup();
    ShopLists::Instance()->AskForStandings();
}

void SpecialOfferPopup::HideForAWeek() {
    if (!_checkButton || !_checkButton->On()) return;
    // The key is made from the offer's type and its item, and the stored moment is the end of the
    // pause: ticked on the 1st at noon UTC, it holds the 8th at noon.
    ui::StoreMoment(ui::SpecialOfferKey(_offertype, ui::GetOfferItemInfo(_product_num)),
                    app::GetCurrentUTCTime() + kHidden);
}

// What else would greet the player waits until the lobby's home page is seen again.
void SpecialOfferPopup::GoToPopup() {
    ui::LobbyEntryPopups::_lobbyPopupStepInfo = ui::LobbyEntryPopups::Step::VIP_Reward;
    ClosePopup();
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<lobby::LobbyBase>())
        return lobby->OnClick_SpecialShopButton();  // lights the menu's button, too
    ui::ShowLobbyShopPopup(ui::enums::ShopPopup::E_TAB_TYPE::SPECIAL);
}

// --- On the beginners' road

bool SharkRoadOfferPopup::ShowPopup() {
    if (!_panel->Show(GetParam().GetInt("num"), GetParam().GetString("time"))) return false;
    _panel->Expired.Add(this, &SharkRoadOfferPopup::ClosePopup);
    return InstantiatePopup::ShowPopup();
}

void SharkRoadOfferPopup::ClosePopup() {
    if (IsClose()) return;
    InstantiatePopup::ClosePopup();
    // The exchange empties the slot before the next popup opens, so closing that one doesn't bring
    // the same offer back.
    if (const auto waiting = std::exchange(app::DataManager::Instance()->SharkroadOffer, {}))
        ui::ShowSharkRoadOfferPopup(waiting->number, waiting->expire_date);
}

}  // namespace shop
