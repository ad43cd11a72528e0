/*
 * Leads a purchase from the tap to the store's answer. Purchase turns the player away while
 * something is pending, picks the store, starts it if needed and calls Pay; the answer reaches
 * OnPurchaseSuccess, which ends the payment and leaves the order to Deliveries. payment_ is shared
 * state whose identity counts: late callbacks hold the payment they began with and do nothing if
 * it is no longer the current one. Special offers are set aside by the server in CheckOffer, so
 * the ways out of a purchase have to release them.
 */
#include "shop/purchase/iap_manager.h"

#include "app/account/account_manager.h"
#include "app/config/deployment.h"
#include "app/lives.h"
#include "app/text/program.h"
#include "commands/boxes.h"
#include "commands/lobby/login_hooks.h"
#include "engine/core/world.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/system/shop.h"
#include "net/packets/lobby/system/stores.h"
#include "net/session/ask_in_turn.h"
#include "net/session/store_hooks.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/store/roviz.h"
#include "platform_sdk/store/web_shops.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "shop/model/shop_lists.h"

namespace shop {
namespace {

using namespace packets;
using engine::Terms;
using orvane::IAPResult;
using orvane::OVWebView;
using orvane::ROVIZ;
using orvane::StorePlatform;
using ui::PopupManager;

// Seconds
constexpr double kAfterStart = 7;  // the lobby has its lists by then
constexpr double kLongestPurchase = 300;

const studio::Receiver initialize(commands::InitializeStore,
                                  [] { IAPManager::Instance()->Initialize(IAPManager::SoldBy()); });
const studio::Receiver is_web_purchase(session::IsBPPurchase, IAPManager::IsBPPurchase);

StorePlatform StoreOf(_e_platform platform) {
    switch (platform) {
        case _e_platform::android:
            return StorePlatform::GooglePlayStore;
        case _e_platform::ios:
            return StorePlatform::AppleInAppStore;
        case _e_platform::one_store:
            return StorePlatform::OneStore;
        // Platforms without a case of their own, pc_cocos among them, start with the Xsolla web
        // shop.
        default:
            return StorePlatform::Xsolla;
    }
}

engine::Json PlatformToLog(StorePlatform store) {
    switch (store) {
        case StorePlatform::Xsolla:
            return "web";
        case StorePlatform::Cocos:
            return "cocos";
        case StorePlatform::OneStore:
            return "one_store";
        default:
            return int(IAPManager::SoldBy());
    }
}

double Now() { return engine::World::Get().clock.RealTime(); }
void Toast(const char* term) { PopupManager::Instance()->ShowToastPopup(Terms::Text(term), 2); }

// Does nothing for an item that isn't a special offer, so callers needn't ask first.
void Release(const std::string& itemID) {
    if (const auto* offer = ShopLists::Instance()->GetOfferItemInfo(itemID))
        IAPManager::Instance()->ReleaseOffer(offer->product_num);
}

}  // namespace

void IAPManager::Track(const char* step, engine::Json platform) {
    orvane::OVLog::SendGameLog(
        "ClientTraking", step, orvane::EventLevel::VeryLow,
        {{"platform", std::move(platform)}, {"user_id", app::AccountManager::Instance()->userNumber}});
}

void IAPManager::OnCreated() {
    deliveries_ = GetObject().Add<Deliveries>();
    app::PlayerGone.Add(this, [this] {
        // From here on, a store's late answer for the old player no longer matches payment_ and is
        // ignored.
        payment_.reset();
        _sumLimitGuid.clear();
        deliveries_->Forget();
    });
}

// --- The store

IAPManager::Store IAPManager::CurrentStore() { return ROVIZ::Settings().storePlatform; }

IAPManager::Platform& IAPManager::SoldBy() {
    static Platform platform = [] {
        const int set = engine::NumberOr0<int>(app::DeploymentSetting("store", "platform"));
        // A setting of 0, a missing number or a device that isn't mobile gives the platform the
        // program runs on. The static is computed once; later changes go through the returned
        // reference.
        return set == 0 || !app::IsMobileDevice() ? app::GetPlatform() : Platform(set);
    }();
    return platform;
}

bool IAPManager::IsBPPurchase() {
    return CurrentStore() == Store::KRVWeb || CurrentStore() == Store::OneStore;
}

void IAPManager::Initialize(Platform platform) {
    // With a store already running, a sign-in only needs a look for what this player has paid and
    // not received.
    if (!ROVIZ::IsInitialized()) return Start(StoreOf(platform), {}, false);
    deliveries_->Look(kAfterStart);
}
void IAPManager::reInitialize(Platform platform) {
    if (!ROVIZ::IsInitialized()) Start(StoreOf(platform), {}, true);
}
void IAPManager::ChangeMarket(Platform platform, std::function<void()> onChangeInit) {
    ChangeMarket(StoreOf(platform), std::move(onChangeInit));
}
void IAPManager::ChangeMarket(Store store, std::function<void()> onChangeInit) {
    Start(store, std::move(onChangeInit), true);
}

void IAPManager::Start(Store store, std::function<void()> started, bool tells) {
    ROVIZ::Initialize(
        {.storePlatform = store, .languageCode = "en", .countryCode = "US", .currencyCode = "USD"},
        [self = engine::Ref(this), started = std::move(started), tells](const IAPResult& result) {
            if (!self) return;
            if (tells) PopupManager::Instance()->HideLoadingUI();
            self->deliveries_->Look(kAfterStart);  // also when nothing can be bought now
            if (result.IsSuccess()) return started ? started() : void();
            // Without a store the payment can't go on; ending it releases a special offer that was
            // set aside for it.
            self->EndPayment();
            if (tells) commands::TellTerm("shop_store_missing");
        });
}

// Whoever has looked into the web shop buys the next thing where this build is sold. Cocos sells diamonds
// alone.
IAPManager::Store IAPManager::StoreFor(const std::string& itemID) const {
    const Store own = StoreOf(SoldBy()), current = CurrentStore();
    // Cocos is let through even before it has started, so that the next line can send special
    // offers to Xsolla.
    if (!ROVIZ::IsInitialized() && current != Store::Cocos) return own;
    if (current == Store::Cocos && ShopLists::Instance()->GetOfferItemInfo(itemID)) return Store::Xsolla;
    // After a look into Xsolla on an Android build, a named item goes back to Google Play, while
    // an empty item stays and opens the whole web shop.
    return current == Store::Xsolla && !itemID.empty() ? own : current;
}

// --- Buying

bool IAPManager::isAlreadyPurchase() const { return payment_ && Now() < payment_->ends; }

bool IAPManager::IsBusy(const std::string& itemID) {
    const bool awaited = deliveries_->IsWaitingFor(itemID);
    const bool delivering = awaited || deliveries_->isProcessRemainTransaction;
    if (!delivering && !isAlreadyPurchase()) return false;
    // The wait may be for an answer that got lost, so the player's new attempt also prompts a look
    // at the list.
    if (awaited) deliveries_->LookAgain();
    Toast(delivering ? "krv_goods_remain" : "krv_goods_callback");
    return true;
}

bool IAPManager::Purchase(const std::string& itemID, int32 price, const std::string&) {
    if (IsBusy(itemID)) {
        // The offer asked for may have been set aside already and won't be paid now. If it is the
        // very one in payment_, it must stay set aside.
        if (!payment_ || payment_->item != itemID) Release(itemID);
        return false;
    }
    // The same item with its page still open in the browser: the page is shown again and no second
    // payment begins.
    if (payment_ && payment_->item == itemID && OVWebView::InBrowser()) return OVWebView::OpenAgain(), true;
    // Only another item ends the old payment. For the same one a release would give away the offer
    // that the new attempt needs.
    if (payment_ && payment_->item != itemID) EndPayment();
    // A new object even for the same item, so that callbacks of the earlier attempt no longer
    // match.
    payment_ = std::make_shared<Payment>(Payment{itemID});
    const Store store = StoreFor(itemID);
    if (ROVIZ::IsInitialized() && store == CurrentStore()) return Pay(price), true;
    PopupManager::Instance()->ShowLoadingUIWaitingForResponse();
    Start(
        store,
        [this, price, payment = payment_] {
            // Starting a store takes time, in which the player may have chosen something else or
            // signed out.
            if (payment == payment_) Pay(price);
        },
        true);
    return true;
}

void IAPManager::Pay(int32 price) {
    const Store store = CurrentStore();
    const std::string item = payment_->item;
    // The callback's own share of the payment also keeps the item's text alive: OnPurchaseSuccess
    // gets it by reference and drops payment_ before using it.
    const auto done = [self = engine::Ref(this), payment = payment_](const IAPResult& result) {
        if (self && self->payment_ == payment) self->OnPurchaseSuccess(result, payment->item);
    };
    Track("StartPurchase", PlatformToLog(store));
    if (IsBPPurchase()) price /= 100;  // these count whole won
    if (orvane::IsWebShop(store)) deliveries_->ExpectPage();
    if (store == Store::Xsolla || store == Store::KRVWeb) {
        OVWebView::CloseWebView();  // one that the player has lost sight of gives way
        return ROVIZ::OpenWebShop(item, price, {.ShowFullScreen = store == Store::Xsolla}, done);
    }
    // Payments on the pages above have returned with ends still 0, so isAlreadyPurchase doesn't
    // count them and another purchase may begin. Here the next one is blocked until the store
    // answers or 300 seconds have passed.
    payment_->ends = Now() + kLongestPurchase;
    if (store == Store::OneStore) return ROVIZ::OpenWebShop(item, price, {}, done);
    ROVIZ::BuyProductID(item, done, _sumLimitGuid);
}

void IAPManager::EndPayment() {
    if (const auto ended = std::exchange(payment_, nullptr)) Release(ended->item);
}

bool IAPManager::IsPaying(int32 product_num) const {
    const auto* offer = payment_ ? ShopLists::Instance()->GetOfferItemInfo(payment_->item) : nullptr;
    return offer && offer->product_num == product_num;
}

// Outlives the popup that asks. The last question about an offer decides: an earlier one must not release
// what the player is about to buy.
void IAPManager::CheckOffer(int32 product_num, std::function<bool(const OfferCheck*)> buys) {
    P_Special_Shop_Check_Purchase_REQ request;
    request.product_num = product_num;
    request.flag = 1;
    checks_.insert(product_num);
    const auto answered = [this, product_num, buys = std::move(buys)](const OfferCheck* reply) {
        // Erases one entry, not all of that number. With two questions about offer 7, the first
        // answer still finds the second in checks_ and leaves the release to it.
        checks_.erase(checks_.find(product_num));
        const bool may_be_set_aside = !reply || (Succeeded(reply->errCd) && reply->status == 0);
        // buys comes first so that it hears each answer, whatever the other conditions say. The
        // offer is released only if buys declines, the reply leaves it possibly set aside, and
        // neither another question nor the current payment concerns it.
        if (buys(reply) || !may_be_set_aside || checks_.contains(product_num) || IsPaying(product_num))
            return;
        ReleaseOffer(product_num);
    };
    engine::Component::Start(session::AskInTurn(request, answered, {.acts = true}));
}

// The answer looks like that to the next purchase's question, which therefore waits for it.
void IAPManager::ReleaseOffer(int32 product_num) {
    // The same request as in CheckOffer, but with flag left at its default instead of 1.
    P_Special_Shop_Check_Purchase_REQ request;
    request.product_num = product_num;
    engine::Component::Start(session::AskInTurn(request, [](const P_Special_Shop_Check_Purchase_RES*) {},
                                                {.acts = true, .quiet = true}));
}

void IAPManager::OnPurchaseSuccess(const IAPResult& result, const std::string& itemID) {
    PopupManager::Instance()->HideLoadingUI();
    // Ends the payment before the result is judged, so success, failure and cancelling alike free
    // the way for the next purchase.
    EndPayment();
    if (!result.IsSuccess()) {
        OnFailure(result, itemID);
    } else {
        Track("OnPurchaseSuccess");
        if (result.SolvaneItemData) deliveries_->Report(*result.SolvaneItemData);
    }
    // A page may close after the player has paid, and some don't tell the order, or what was bought.
    deliveries_->Look(deliveries_->IsWaiting() ? Deliveries::kAfterPurchase : 1);
}

void IAPManager::OnFailure(const IAPResult& result, const std::string& itemID) const {
    P_Jewel_Shop_Fail_REQ request;
    request.product_id = itemID;
    request.platform = SoldBy();
    request.err_no = result.errorCode;
    // Sent before the cases part, so the server also hears of a cancelled payment, for which the
    // player sees just a toast.
    session::SendQuietly(request);
    if (result.ErrorCodeToEnum() == orvane::ErrorCode::PurchaseCancel) return Toast("shop_payment_cancelled");
    commands::TellTerm("shop_payment_failed");
}

}  // namespace shop
