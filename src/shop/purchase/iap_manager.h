#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>

#include "engine/core/event.h"
#include "engine/data/json.h"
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
    // Whether that can't be bought now: the player is told why. What he has paid for and not yet got, he
    // would pay for twice.
    bool IsBusy(const std::string& itemID);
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
    // The lobby server's, to what was paid.
    void OnAnswer(const std::string& product, bool refused) { deliveries_->OnAnswer(product, refused); }
    engine::Event<> Delivered;
    // For those who look after the service.
    static void Track(const char* step, engine::Json platform = int(SoldBy()));

    void OnCreated() override;

private:
    // What the player is paying for. The server has set a special offer aside for it. Stores answer late, so
    // whoever waits for one keeps the payment that he began, and compares.
    struct Payment {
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

    std::shared_ptr<Payment> payment_;
    std::multiset<packets::int32> checks_;  // the offers that are being asked about
    engine::Ref<Deliveries> deliveries_;
    EXPOSE(IAPManager)
};

}  // namespace shop
