#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>

#include "engine/core/event.h"
#include "net/packets/shared/enums.h"
#include "platform_sdk/store/purchase_records.h"
#include "shop/purchase/deliveries.h"
#include "studio/singleton.h"

namespace packets {
struct P_Special_Shop_Check_Purchase_RES;
}

namespace shop {

// Buys for money: chooses the store and has the player pay there. What was paid is then the matter of
// Deliveries, whatever became of the payment's page or store.
class IAPManager : public studio::QNMonoSingleton<IAPManager> {
public:
    using Platform = packets::_e_platform;
    using Store = orvane::StorePlatform;

    // --- The store. These two start that of a client platform, unless one has started.
    void Initialize(Platform platform);    // after a player has signed in
    void reInitialize(Platform platform);  // the player hears of a failure
    // Changes to another one, and hides the waiting overlay. `onChangeInit` is called when it has started;
    // otherwise the player is told.
    void ChangeMarket(Platform platform, std::function<void()> onChangeInit);
    void ChangeMarket(Store store, std::function<void()> onChangeInit);
    static Store CurrentStore();  // None until one was chosen
    // Where this build is sold, which decides on the store. The deployment says it; tests change it.
    static Platform& SoldBy();
    static bool IsBPPurchase();  // the web shop or OneStore

    // --- Buying
    // Answers whether it has begun; if not, the player was told why. The store that sells it starts first, if
    // another one is in use. Only web shops need price and name. Without an item, the whole web shop opens.
    bool Purchase(const std::string& itemID, packets::int32 price = 0, const std::string& name = {});
    // Asks whether the player may buy a special offer. The server sets it aside for whoever goes to pay for
    // it. When no answer has come, or `buys` says that nobody waits for it any more, the offer is released.
    using OfferCheck = packets::P_Special_Shop_Check_Purchase_RES;
    void CheckOffer(packets::int32 product_num, std::function<bool(const OfferCheck* reply)> buys);
    void ReleaseOffer(packets::int32 product_num);  // the purchase has ended
    // What the server said of the purchase limit; it goes with the next purchases.
    std::string _sumLimitGuid;

    // --- What was paid
    // Looks for what wasn't delivered. Much of the above does so by itself.
    void GetRemainTransactions() { deliveries_->LookAgain(); }
    void OnAnswer(const std::string& product) { deliveries_->OnAnswer(product); }  // the lobby server's
    engine::Event<> Delivered;
    static void Track(const char* step);  // for those who look after the service

    void OnCreated() override;
    void OnResumed() override;
    void OnFocusChanged(bool focused) override {
        if (focused) OnResumed();
    }

private:
    // What the player is paying for. The server has set a special offer aside for it.
    struct Payment {
        int number;
        std::string item;
        double ends = 0;  // real time; a silent store doesn't block the next purchase for ever
    };
    void Start(Store store, std::function<void()> started, bool tells);
    Store StoreFor(const std::string& itemID) const;
    void Pay(packets::int32 price);
    void EndPayment();
    void OnPurchaseSuccess(const orvane::IAPResult& result, const std::string& itemID);
    void OnFailure(const orvane::IAPResult& result, const std::string& itemID) const;
    bool isAlreadyPurchase() const;
    bool IsPaying(packets::int32 product_num) const;

    std::optional<Payment> payment_;
    int payments_ = 0;
    std::multiset<packets::int32> checks_;  // the offers that are being asked about
    double pages_until_ = 0;  // real time, until which a web shop's page may still be open somewhere
    engine::Ref<Deliveries> deliveries_;
    EXPOSE(IAPManager)
};

}  // namespace shop
