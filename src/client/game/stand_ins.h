// Against the sandbox, the client has a phone's store and adverts that only pretend: both say so on the
// screen. The sandbox keeps their books, as the real companies do for our servers.
#pragma once

#include <vector>

#include "engine/platform/partners.h"
#include "engine/platform/store.h"

namespace client {

// Sells everything that the sandbox sells, without money.
class StandInStore : public engine::InPlaceOf<engine::Store> {
public:
    explicit StandInStore(std::string server) : server_(std::move(server)) {}

    void Start(const std::vector<std::string>& products, Listener listener,
               std::function<void(const std::string& error)> ready) override;
    const engine::StoreProduct* Find(const std::string& product) override;
    void Buy(const std::string& product) override;
    void Confirm(const std::string& transaction) override;
    void AskForReview() override {}

private:
    void Deliver(const std::string& transaction, const std::string& product, const std::string& receipt);

    const std::string server_;  // "http://127.0.0.1:8080"
    std::vector<engine::StoreProduct> products_;
    Listener listener_;
};

// Shows a few seconds of nothing.
class StandInAds : public engine::InPlaceOf<engine::Ads> {
public:
    explicit StandInAds(std::string server) : server_(std::move(server)) {}

    void Start(Done done) override;
    void Load(const std::string& unit, Done done) override;
    bool Ready() override { return ready_; }
    void Show(const std::string& proof, std::function<void(State, const std::string&)> changed) override;

private:
    const std::string server_;
    bool ready_ = false;
};

}  // namespace client
