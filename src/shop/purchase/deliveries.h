#pragma once

#include <set>

#include "engine/core/routine.h"
#include "platform_sdk/store/purchase_records.h"

namespace shop {

// Sees to it that what was paid is delivered. The payment service has a list of paid orders; the lobby server
// delivers an order once, however often it hears of it, and takes it off the list. So we report what we find
// there, until it is empty.
class Deliveries : public engine::Component {
public:
    using Order = orvane::SolvaneItemData;
    using Store = orvane::StorePlatform;

    static constexpr double kAfterPurchase = 15;  // seconds, in which the server has answered

    void Report(const Order& order);  // has just been paid
    // Looks at the list after so many seconds.
    void Look(double delay);
    // The player may have paid somewhere: looks soon, unless an answer is on its way.
    void LookAgain();
    // The player goes to pay on a page. It may lose the way to us, or be given up here but paid there: so for
    // an hour we look again whenever he comes back.
    void ExpectPage();
    void Forget();  // another player signs in. What this one has paid is found when he is back
    // The lobby server's, to a report. What it refuses is tried again, and the player told once.
    void OnAnswer(const std::string& product, bool refused);

    bool IsWaiting() const { return !reports_.empty(); }
    bool IsWaitingFor(const std::string& product) const;
    // Earlier purchases are being delivered, and no new one may begin.
    bool isProcessRemainTransaction = false;

    void OnCreated() override;
    void OnResumed() override;
    void OnFocusChanged(bool focused) override {
        if (focused) OnResumed();
    }

private:
    struct Reported {
        Order order;
        Store store;  // it may have changed when the answer is missed
    };
    void Send(const Order& order, bool remain);
    engine::Routine DoGetRemainTransactions(double delay);
    engine::Routine Deliver(std::vector<Order> orders);
    void TellOfSilentDeliveries(const std::vector<Order>& undelivered);
    void WrongPlatformRemainTransaction();

    std::vector<Reported> reports_;         // unanswered
    std::set<std::string> without_answer_;  // orders that are tried after all others
    std::set<std::string> refused_;         // orders of which the player knows that they come late
    std::string _preRecipt;                 // the order that was paid last
    double pages_until_ = 0;                // real time, until which a page may still be open somewhere
    bool _isFirst = true;                   // nobody was told yet of goods from another store
    engine::RoutineSlot mCorDoGetRemainTransactions;
    EXPOSE(Deliveries)
};

}  // namespace shop
