#pragma once

#include <functional>
#include <string>

#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "net/packets/shared/enums.h"
#include "platform_sdk/store/purchase_records.h"
#include "studio/singleton.h"

namespace shop {

// Buys for money: chooses the store, has the player pay there, and reports the order to the lobby server,
// which delivers the goods.
//
// Whatever goes wrong in between, the order stays on the payment service's list until the lobby server has
// delivered it. So we look there after each sign-in, start of a store and purchase, and when the player comes
// back from a web shop's page, and report again what we find. The server delivers an order once, however
// often it hears of it.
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
    // Answers whether it has begun; if not, the player was told why. Where no store has started, it starts
    // first. Only web shops need price and name. Without an item, the whole web shop opens.
    bool Purchase(const std::string& itemID, packets::int32 price = 0, const std::string& name = {});
    // What the server said of the purchase limit; it goes with the next purchases.
    std::string _sumLimitGuid;
    // Looks for what was paid and not delivered. Much of the above does so by itself.
    void GetRemainTransactions();

    // --- The lobby server's answers, of the rows in purchase_results.cpp
    void OnAnswer(const std::string& product);
    engine::Event<> Delivered;

    // The player comes back from a browser, where a page may have lost the way to us, or given way to
    // another.
    void OnResumed() override {
        if (page_is_open_) GetRemainTransactions();
    }
    void OnFocusChanged(bool focused) override {
        if (focused) OnResumed();
    }

private:
    using Item = orvane::SolvaneItemData;

    void Start(Store store, std::function<void()> started, bool tells);
    void Pay(const std::string& itemID, packets::int32 price);
    void OnPurchaseSuccess(const orvane::IAPResult& result, const std::string& itemID);
    void OnFailure(const orvane::IAPResult& result, const std::string& itemID) const;
    void Report(const Item& item, bool remain);
    void GetRemainTransactions(double delay);
    engine::Routine DoGetRemainTransactions(double delay);
    engine::Routine Deliver(std::vector<Item> items);
    void TellOfSilentDeliveries(const std::vector<Item>& undelivered);
    void WrongPlatformRemainTransaction();

    bool isAlreadyPurchase() const;
    double purchase_ends_ = 0;   // real time; a silent store doesn't block the next purchase for ever
    bool page_is_open_ = false;  // of a web shop
    bool isProcessRemainTransaction = false;  // earlier purchases are being delivered
    std::vector<Item> unanswered_;            // reported to the lobby server
    int purchase_ = 0;                        // the number of the one that runs, or ran last
    std::string _preRecipt;                   // the order that was reported last
    bool _isFirst = true;                     // nobody was told yet of goods from another store
    engine::RoutineSlot mCorDoGetRemainTransactions;
    EXPOSE(IAPManager)
};

}  // namespace shop
