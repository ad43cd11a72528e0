#include "shop/purchase/iap_manager.h"

#include "app/account/account_manager.h"
#include "app/config/deployment.h"
#include "app/config/game_config.h"
#include "app/text/program.h"
#include "commands/boxes.h"
#include "commands/lobby/login_hooks.h"
#include "engine/core/world.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/stores.h"
#include "net/session/send.h"
#include "net/session/store_hooks.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/store/roviz.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "shop/model/shop_lists.h"
#include "ui/openers/shop.h"

namespace shop {
namespace {

using namespace packets;
using engine::Terms;
using orvane::IAPResult;
using orvane::ROVIZ;
using orvane::StorePlatform;
using ui::PopupManager;

// Seconds
constexpr double kAfterStart = 7;      // the lobby has its lists by then
constexpr double kAfterPurchase = 15;  // the server has answered by then
constexpr double kLongestAnswer = 10, kLongestReading = 60, kLongestPurchase = 300;
constexpr int kRounds = 3;  // the next start looks again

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
        default:
            return StorePlatform::Xsolla;
    }
}

// What stands in the ids of a store's products, where several stores share one list; and as which platform
// its purchases are reported, none being the client's own.
struct StoreMark {
    StorePlatform store;
    std::string_view mark;
    _e_platform platform;
};
constexpr StoreMark kMarks[] = {{StorePlatform::GooglePlayStore, "aos", _e_platform::android},
                                {StorePlatform::AppleInAppStore, "ios", _e_platform::ios},
                                {StorePlatform::OneStore, "one", _e_platform::none},
                                {StorePlatform::Cocos, "", _e_platform::pc_cocos}};
StoreMark MarkOf(StorePlatform store) {
    const auto found = std::ranges::find(kMarks, store, &StoreMark::store);
    return found == std::end(kMarks) ? StoreMark{store, "", _e_platform::none} : *found;
}

// Products without a mark are sold everywhere.
bool IsOfOtherStore(const std::string& product, StorePlatform store) {
    const auto has = [&](std::string_view mark) {
        return !mark.empty() && product.find(mark) != product.npos;
    };
    return !has(MarkOf(store).mark) && std::ranges::any_of(kMarks, has, &StoreMark::mark);
}

bool IsWebShop(StorePlatform store) {
    return store == StorePlatform::Xsolla || store == StorePlatform::KRVWeb ||
           store == StorePlatform::OneStore;
}

const _s_shop_special_product_info* FindSpecial(const std::string& itemID) {
    return ShopLists::Instance()->GetOfferItemInfo(itemID);
}

// The server had set the offer aside for this purchase.
void ReleaseOffer(const std::string& itemID) {
    if (const auto* offer = FindSpecial(itemID)) {
        P_Special_Shop_Check_Purchase_REQ request;
        request.product_num = offer->product_num;
        session::SendQuietly(request);
    }
}

void Track(const char* step) {
    orvane::OVLog::SendGameLog(
        "ClientTraking", step, orvane::EventLevel::VeryLow,
        {{"platform", int(IAPManager::SoldBy())}, {"user_id", app::AccountManager::Instance()->userNumber}});
}

void Toast(const char* term) { PopupManager::Instance()->ShowToastPopup(Terms::Text(term), 2); }

bool IsResultShown() {
    const auto popups = PopupManager::Instance();
    return popups->GetInstantiatePopup(ui::PopupType::Purchase) ||
           popups->GetInstantiatePopup(ui::PopupType::Purchase_Special);
}

void ShowDelivered(const std::string& product) {
    using Special = ui::enums::PurchasePopup_Special_KRV::E_POPUP_TYPE;
    using Diamonds = ui::enums::PurchasePopup_KRV::E_POPUP_TYPE;
    if (FindSpecial(product))
        return ui::ShowSpecialSuccessPurchasePopup(Special::SPECIAL_PURCHASE_SUCCESS, product, {}, true);
    const Items goods = ShopLists::Instance()->Goods(ShopTab::DIAMOND);
    const auto item = std::ranges::find(goods, product, [](const auto& good) { return good->_itemId; });
    const int32 count = item == goods.end() ? 0 : int32((*item)->_quantity);
    ui::ShowDiaSuccessPurchasePopup(Diamonds::DIAMOND_PURCHASE_SUCCESS, product, count, {});
}

// In the smallest unit of the money, as the server counts. Web shops already got it so.
int32 PriceToReport(const orvane::SolvaneItemData& item, bool remain) {
    const bool has_cents = item.Currency != "KRW" && item.Currency != "JPY";
    const bool counted = !remain && IsWebShop(ROVIZ::Settings().storePlatform);
    return int32(std::llround(item.Price * (has_cents && !counted ? 100 : 1)));
}

}  // namespace

// --- The store

IAPManager::Store IAPManager::CurrentStore() { return ROVIZ::Settings().storePlatform; }

IAPManager::Platform& IAPManager::SoldBy() {
    static Platform platform = [] {
        const int set = engine::NumberOr0<int>(app::DeploymentSetting("store", "platform"));
        return set == 0 || !app::IsMobileDevice() ? app::GetPlatform() : Platform(set);
    }();
    return platform;
}

bool IAPManager::IsBPPurchase() {
    return CurrentStore() == Store::KRVWeb || CurrentStore() == Store::OneStore;
}

void IAPManager::Initialize(Platform platform) {
    // Another player may have signed in. What the last one has paid is found when that one is back.
    ++purchase_;
    purchase_ends_ = 0;
    page_is_open_ = false;
    unanswered_.clear();
    if (!ROVIZ::IsInitialized()) return Start(StoreOf(platform), {}, false);
    GetRemainTransactions(kAfterStart);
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
            self->GetRemainTransactions(kAfterStart);  // also when nothing can be bought now
            if (!result.IsSuccess()) return tells ? commands::TellTerm("shop_store_missing") : void();
            if (started) started();
        });
}

// --- Buying

bool IAPManager::isAlreadyPurchase() const { return engine::World::Get().clock.RealTime() < purchase_ends_; }

bool IAPManager::Purchase(const std::string& itemID, int32 price, const std::string& name) {
    if (isProcessRemainTransaction) return Toast("krv_goods_remain"), false;
    if (isAlreadyPurchase()) return Toast("krv_goods_callback"), false;
    if (ROVIZ::IsInitialized()) return Pay(itemID, price), true;
    PopupManager::Instance()->ShowLoadingUIWaitingForResponse();
    Start(
        StoreOf(SoldBy()), [=, this] { Purchase(itemID, price, name); }, true);
    return true;
}

void IAPManager::Pay(const std::string& itemID, int32 price) {
    const Store store = CurrentStore();
    const auto done = [self = engine::Ref(this), itemID, number = ++purchase_](const IAPResult& result) {
        if (self && number == self->purchase_) self->OnPurchaseSuccess(result, itemID);
    };
    Track("StartPurchase");
    if (IsBPPurchase()) price /= 100;  // these count whole won
    // A page that the player has lost sight of gives way. What was paid there all the same is on the
    // service's list.
    if (store == Store::Xsolla || store == Store::KRVWeb) {
        orvane::OVWebView::CloseWebView();
        page_is_open_ = true;
        return ROVIZ::OpenWebShop(itemID, price, {.ShowFullScreen = store == Store::Xsolla}, done);
    }
    purchase_ends_ = engine::World::Get().clock.RealTime() + kLongestPurchase;
    if (store == Store::OneStore) return ROVIZ::OpenWebShop(itemID, price, {}, done);
    ROVIZ::BuyProductID(itemID, done, _sumLimitGuid);
}

void IAPManager::OnPurchaseSuccess(const IAPResult& result, const std::string& itemID) {
    purchase_ends_ = 0;
    page_is_open_ = false;
    PopupManager::Instance()->HideLoadingUI();
    ReleaseOffer(itemID);
    if (!result.IsSuccess()) {
        OnFailure(result, itemID);
    } else {
        Track("OnPurchaseSuccess");
        const auto& item = result.SolvaneItemData;
        const bool complete = item && item->IsPaid() && !item->ProductId.empty();
        if (complete && item->OrderId != _preRecipt) {
            _preRecipt = item->OrderId;
            Report(*item, false);
        }
    }
    // A page may close after the player has paid, and some don't tell the order, or what was bought.
    GetRemainTransactions(unanswered_.empty() ? 1 : kAfterPurchase);
}

void IAPManager::OnFailure(const IAPResult& result, const std::string& itemID) const {
    P_Jewel_Shop_Fail_REQ request;
    request.product_id = itemID;
    request.platform = SoldBy();
    request.err_no = result.errorCode;
    session::SendQuietly(request);
    if (result.ErrorCodeToEnum() == orvane::ErrorCode::PurchaseCancel) return Toast("shop_payment_cancelled");
    commands::TellTerm("shop_payment_failed");
}

void IAPManager::Report(const Item& item, bool remain) {
    const _e_platform platform = MarkOf(CurrentStore()).platform;
    const auto send = [&](auto request) {
        request.product_id = item.ProductId;
        request.price = PriceToReport(item, remain);
        request.platform = platform == _e_platform::none ? SoldBy() : platform;
        request.order_id = item.OrderId;
        request.remain = remain;
        session::SendQuietly(request);
    };
    unanswered_.push_back(item);
    FindSpecial(item.ProductId) ? send(P_Special_Shop_Solvane_REQ()) : send(P_Jewel_Shop_Solvane_REQ());
}

// --- What was paid and not delivered

void IAPManager::GetRemainTransactions() {
    if (unanswered_.empty()) GetRemainTransactions(1);
}

void IAPManager::GetRemainTransactions(double delay) {
    mCorDoGetRemainTransactions.Restart(*this, DoGetRemainTransactions(delay));
}

engine::Routine IAPManager::DoGetRemainTransactions(double delay) {
    isProcessRemainTransaction = false;  // of a run that this one has stopped
    const auto& clock = engine::World::Get().clock;
    // Without the list of offers, they would pass for diamonds.
    const auto knows_offers = [] { return ShopLists::Instance()->SpecialShopListInfo() != nullptr; };
    for (int round = 0; round < kRounds; ++round, delay = kAfterPurchase * (1 << 2 * round)) {
        co_await engine::RealSeconds(delay);
        const double end = clock.RealTime() + kLongestReading;
        co_await engine::Until([&] { return knows_offers() || clock.RealTime() > end; });
        if (!knows_offers()) continue;
        const auto list = std::make_shared<std::optional<orvane::SolvaneRemainTransaction>>();
        ROVIZ::GetRemainTransactions([list](const auto& remain) { *list = remain; });
        co_await engine::Until([&] { return list->has_value(); });
        if ((*list)->IsSuccess()) TellOfSilentDeliveries((*list)->RemainTransactionList);
        co_await Deliver((*list)->RemainTransactionList);
        if ((*list)->IsSuccess() && unanswered_.empty()) co_return;
    }
}

// One after the other, so that the player sees each result.
engine::Routine IAPManager::Deliver(std::vector<Item> items) {
    const auto& clock = engine::World::Get().clock;
    isProcessRemainTransaction = !items.empty() && app::GameConfig::Current().isProcessRemainTransaction;
    for (const Item& item : items) {
        if (IsOfOtherStore(item.ProductId, CurrentStore())) {
            WrongPlatformRemainTransaction();
            continue;
        }
        Report(item, true);
        Track("Remaintransaction");
        double end = clock.RealTime() + kLongestAnswer;
        co_await engine::Until([&] { return unanswered_.empty() || clock.RealTime() > end; });
        if (!unanswered_.empty()) break;  // the server is away
        end = clock.RealTime() + kLongestReading;
        co_await engine::Until([&] { return !IsResultShown() || clock.RealTime() > end; });
    }
    isProcessRemainTransaction = false;
}

// The server has heard a report, but its answer got lost: the order is no longer on the list.
void IAPManager::TellOfSilentDeliveries(const std::vector<Item>& undelivered) {
    const std::vector<Item> reported = std::exchange(unanswered_, {});
    for (const Item& item : reported) {
        if (std::ranges::count(undelivered, item.OrderId, &Item::OrderId) > 0) continue;
        ShowDelivered(item.ProductId);
        session::SendQuietly(P_Get_Balance_REQ{});
        ShopLists::Instance()->AskForStandings();
        Delivered.Raise();
    }
}

void IAPManager::OnAnswer(const std::string& product) {
    // Some refusals don't name it.
    const auto report =
        product.empty() ? unanswered_.begin() : std::ranges::find(unanswered_, product, &Item::ProductId);
    if (report != unanswered_.end()) unanswered_.erase(report);
}

void IAPManager::WrongPlatformRemainTransaction() {
    if (std::exchange(_isFirst, false)) commands::TellTerm("common_change_platform");
}

}  // namespace shop
