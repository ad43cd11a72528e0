/*
 * Reports paid orders to the lobby server and keeps each in reports_ until it is settled. An order
 * comes in through Report right after payment, or from the payment service's list, which a routine
 * reads in up to three rounds. OnAnswer removes a report when the server replies; a report without
 * a reply is settled by the next successful reading of the list. The routine lives in one slot, so
 * a new Look replaces the run before it, and Forget must stop it before the player's state is
 * cleared.
 */
#include "shop/purchase/deliveries.h"

#include "app/config/game_config.h"
#include "commands/boxes.h"
#include "engine/core/world.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/stores.h"
#include "net/session/send.h"
#include "platform_sdk/store/roviz.h"
#include "platform_sdk/store/web_shops.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "shop/model/shop_lists.h"
#include "shop/purchase/iap_manager.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using namespace packets;
using orvane::ROVIZ;
using orvane::StorePlatform;
using ui::PopupManager;

// Seconds
constexpr double kLongestAnswer = 10, kLongestReading = 60, kLongestPage = 3600;
constexpr int kRounds = 3;  // the next start looks again

// What stands as a word of its own in the ids of phones' products, since those stores share one list.
struct StoreMark {
    StorePlatform store;
    std::string_view mark;
};
constexpr StoreMark kMarks[] = {{StorePlatform::GooglePlayStore, "aos"},
                                {StorePlatform::AppleInAppStore, "ios"},
                                {StorePlatform::OneStore, "one"}};

// Finds the word only where no letter touches it; digits, dots and underscores count as borders.
// So "one" is found in "pack_one" but not in "stone_pack", where a t stands before it.
bool HasWord(std::string_view id, std::string_view word) {
    const auto is_letter = [&](size_t at) {
        return at < id.size() && std::isalpha(static_cast<unsigned char>(id[at]));
    };
    // At position 0, at - 1 wraps to the largest size_t, which is_letter sees as beyond the end
    // and so as no letter.
    for (size_t at = id.find(word); at != id.npos; at = id.find(word, at + 1))
        if (!is_letter(at - 1) && !is_letter(at + word.size())) return true;
    return false;
}

// Products without a mark are sold everywhere, and web shops deliver whatever was paid.
bool IsOfOtherStore(const std::string& product, StorePlatform store) {
    // A store outside kMarks has no mark of its own, so nothing counts as foreign there. On Google
    // Play "gem_ios" is foreign, while "gem" and "gem_aos_ios" are not.
    const auto own = std::ranges::find(kMarks, store, &StoreMark::store);
    const auto has = [&](std::string_view mark) { return HasWord(product, mark); };
    return own != std::end(kMarks) && !has(own->mark) && std::ranges::any_of(kMarks, has, &StoreMark::mark);
}

bool IsSpecial(const std::string& product) { return ShopLists::Instance()->GetOfferItemInfo(product); }

bool IsResultShown() {
    const auto popups = PopupManager::Instance();
    return popups->GetInstantiatePopup(ui::PopupType::Purchase) ||
           popups->GetInstantiatePopup(ui::PopupType::Purchase_Special);
}

void ShowDelivered(const std::string& product) {
    using Special = ui::enums::PurchasePopup_Special_KRV::E_POPUP_TYPE;
    using Diamonds = ui::enums::PurchasePopup_KRV::E_POPUP_TYPE;
    if (IsSpecial(product))
        return ui::ShowSpecialSuccessPurchasePopup(Special::SPECIAL_PURCHASE_SUCCESS, product, {}, true);
    const Items goods = ShopLists::Instance()->Goods(ShopTab::DIAMOND);
    const auto item = std::ranges::find(goods, product, [](const auto& good) { return good->_itemId; });
    // A product that isn't among the diamonds is still announced, with a count of 0.
    const int32 count = item == goods.end() ? 0 : int32((*item)->_quantity);
    ui::ShowDiaSuccessPurchasePopup(Diamonds::DIAMOND_PURCHASE_SUCCESS, product, count, {});
}

// In the smallest unit of the money, as the server counts. Web shops already got it so.
int32 PriceToReport(const orvane::SolvaneItemData& order, bool remain) {
    // Won and yen have no smaller unit: 4900 KRW stays 4900, while 19.99 USD becomes 1999.
    // Rounding matters, since 19.99 * 100 in doubles lies just below 1999 and a plain cast would
    // lose a cent.
    const bool has_cents = order.Currency != "KRW" && order.Currency != "JPY";
    // Only a fresh web shop order comes counted already; the same order read from the list
    // (remain) is converted like the others.
    const bool counted = !remain && orvane::IsWebShop(IAPManager::CurrentStore());
    return int32(std::llround(order.Price * (has_cents && !counted ? 100 : 1)));
}

_e_platform PlatformToReport() {
    switch (IAPManager::CurrentStore()) {
        case StorePlatform::GooglePlayStore:
            return _e_platform::android;
        case StorePlatform::AppleInAppStore:
            return _e_platform::ios;
        case StorePlatform::Cocos:
            return _e_platform::pc_cocos;
        default:
            return IAPManager::SoldBy();
    }
}

}  // namespace

void Deliveries::OnCreated() { orvane::OVWebView::PaidLate.Add(this, &Deliveries::LookAgain); }

bool Deliveries::IsWaitingFor(const std::string& product) const {
    return std::ranges::any_of(reports_,
                               [&](const Reported& reported) { return reported.order.ProductId == product; });
}

void Deliveries::Report(const Order& order) {
    // A store may call back twice for one payment; comparing with the last order id drops the
    // repetition.
    if (!order.IsPaid() || order.ProductId.empty() || order.OrderId == _preRecipt) return;
    _preRecipt = order.OrderId;
    Send(order, false);
}

void Deliveries::Send(const Order& order, bool remain) {
    const auto send = [&](auto request) {
        request.product_id = order.ProductId;
        request.price = PriceToReport(order, remain);
        request.platform = PlatformToReport();
        request.order_id = order.OrderId;
        request.remain = remain;
        session::SendQuietly(request);
    };
    // The report is noted before the request goes out, so that the answer finds it. The store is
    // kept too, because a later list can only settle orders of stores that share it.
    reports_.push_back({order, IAPManager::CurrentStore()});
    IsSpecial(order.ProductId) ? send(P_Special_Shop_Solvane_REQ()) : send(P_Jewel_Shop_Solvane_REQ());
}

// Takes one report off: the first for that product, or the oldest if the answer names none.
// Deliver waits for exactly this. A refused order isn't marked as done, so a later reading of the
// list reports it again; refused_ keeps the player from being told each time.
void Deliveries::OnAnswer(const std::string& product, bool refused) {
    // Some refusals don't name it.
    const auto report = product.empty() ? reports_.begin()
                                        : std::ranges::find(reports_, product, [](const Reported& reported) {
                                              return reported.order.ProductId;
                                          });
    const std::string order = report == reports_.end() ? "" : report->order.OrderId;
    if (report != reports_.end()) reports_.erase(report);
    if (refused && refused_.insert(order).second) commands::TellTerm("shop_paid_undelivered");
}

// --- The payment service's list

void Deliveries::Look(double delay) {
    mCorDoGetRemainTransactions.Restart(*this, DoGetRemainTransactions(delay));
}

void Deliveries::LookAgain() {
    // While an answer is awaited, a running routine is left alone, since a restart would cut off
    // its wait. In the other cases a restart is wanted: it replaces a pause of perhaps 240 seconds
    // with one second.
    if (!IsWaiting() || !mCorDoGetRemainTransactions.Running()) Look(1);
}

void Deliveries::ExpectPage() { pages_until_ = engine::World::Get().clock.RealTime() + kLongestPage; }
void Deliveries::OnResumed() {
    if (engine::World::Get().clock.RealTime() < pages_until_) LookAgain();
}

void Deliveries::Forget() {
    mCorDoGetRemainTransactions.Stop();  // or it would report the rest for the next player
    isProcessRemainTransaction = false;
    reports_.clear();
    without_answer_.clear();
    refused_.clear();
    _preRecipt.clear();
    pages_until_ = 0;
}

engine::Routine Deliveries::DoGetRemainTransactions(double delay) {
    isProcessRemainTransaction = false;  // of a run that this one has stopped
    const auto& clock = engine::World::Get().clock;
    // Without the list of offers, they would pass for diamonds.
    const auto knows_offers = [] { return ShopLists::Instance()->SpecialShopListInfo() != nullptr; };
    // The delay is computed after round has grown: the first round waits as long as the caller
    // asked, the second 15 * 4 = 60 seconds, the third 15 * 16 = 240.
    for (int round = 0; round < kRounds; ++round, delay = kAfterPurchase * (1 << 2 * round)) {
        co_await engine::RealSeconds(delay);
        const double end = clock.RealTime() + kLongestReading;
        co_await engine::Until([&] { return knows_offers() || clock.RealTime() > end; });
        if (!knows_offers()) continue;
        // The callback shares ownership of the result, because it may come after this routine was
        // stopped and its locals are gone.
        const auto list = std::make_shared<std::optional<orvane::SolvaneRemainTransaction>>();
        ROVIZ::GetRemainTransactions([list](const auto& remain) { *list = remain; });
        co_await engine::Until([&] { return list->has_value(); });
        // Must come before Deliver: it empties reports_, so that Deliver's wait for an empty
        // reports_ concerns its own order alone. It needs a successful reading, since the empty
        // list of a failed one would make each report look delivered.
        if ((*list)->IsSuccess()) TellOfSilentDeliveries((*list)->RemainTransactionList);
        co_await Deliver((*list)->RemainTransactionList);
        // An empty list ends the search only if it was really read; after a failure the next round
        // tries again.
        if ((*list)->IsSuccess() && (*list)->RemainTransactionList.empty()) co_return;
    }
}

// One after the other, so that the player sees each result.
engine::Routine Deliveries::Deliver(std::vector<Order> orders) {
    const auto& clock = engine::World::Get().clock;
    // Orders that got no answer before go last, otherwise in the list's order: if A timed out, A,
    // B, C becomes B, C, A. One that the server can't deal with thus doesn't hold up the rest.
    std::stable_partition(orders.begin(), orders.end(),
                          [&](const Order& order) { return !without_answer_.contains(order.OrderId); });
    // While this is set, IAPManager::IsBusy turns new purchases away. The game's configuration can
    // switch that off; the orders are delivered either way.
    isProcessRemainTransaction = !orders.empty() && app::GameConfig::Current().isProcessRemainTransaction;
    for (const Order& order : orders) {
        if (IsOfOtherStore(order.ProductId, IAPManager::CurrentStore())) {
            WrongPlatformRemainTransaction();
            continue;
        }
        Send(order, true);
        IAPManager::Track("Remaintransaction");
        double end = clock.RealTime() + kLongestAnswer;
        co_await engine::Until([&] { return reports_.empty() || clock.RealTime() > end; });
        if (!reports_.empty()) {  // the server is away, or can't deal with this one
            // The report stays in reports_ after the break, so that the next reading can tell
            // whether the order was delivered after all.
            without_answer_.insert(order.OrderId);
            break;
        }
        end = clock.RealTime() + kLongestReading;
        // A result popup left open holds up the next order for 60 seconds at most.
        co_await engine::Until([&] { return !IsResultShown() || clock.RealTime() > end; });
    }
    isProcessRemainTransaction = false;
}

// The server has heard a report, but its answer got lost: the order is no longer on the list. What was paid
// in a store with another list is found there.
void Deliveries::TellOfSilentDeliveries(const std::vector<Order>& undelivered) {
    // The reports are all dropped here: those still on the list are sent anew by Deliver.
    const std::vector<Reported> reported = std::exchange(reports_, {});
    for (const auto& [order, store] : reported) {
        if (!ROVIZ::ShareList(store, IAPManager::CurrentStore()) ||
            std::ranges::count(undelivered, order.OrderId, &Order::OrderId) > 0)
            continue;
        ShowDelivered(order.ProductId);
        session::SendQuietly(P_Get_Balance_REQ{});
        ShopLists::Instance()->AskForStandings();
        IAPManager::Instance()->Delivered.Raise();
    }
}

void Deliveries::WrongPlatformRemainTransaction() {
    // Forget leaves _isFirst alone, so the message comes once for this component, not once for
    // each player.
    if (std::exchange(_isFirst, false)) commands::TellTerm("common_change_platform");
}

}  // namespace shop
