#pragma once

#include <random>

#include "net/packets/game/seating.h"
#include "sandbox/server/game_server.h"
#include "sandbox/server/replies.h"
#include "sandbox/table/feature.h"
#include "sandbox/table/hand_in_play.h"
#include "sandbox/table/refusals.h"

namespace sandbox {

// What ring games and tournaments have in common: clients come and go and are shown the table, and hands
// follow each other while somebody watches. Who sits, and with which chips, is for the derived class to say.
class PokerTable : public Table {
public:
    static constexpr uint8_t kHandsOfHistory = 50;

    // Chips that are no money have the currency tq_chip.
    PokerTable(World& world, int32_t number, const Tables::Option& option, packets::_e_currency currency);

    void OnEnter(Watcher& watcher, const packets::P_Connect_REQ& request) override;
    Outcome OnPacket(Watcher& watcher, const Packet& packet) override;
    void OnLeave(Watcher& watcher) override;
    void OnLost(Watcher& watcher) override;

    World& world() const { return world_; }
    TablePlans& plans() const;
    int32_t number() const { return number_; }
    virtual std::string Name() const;
    virtual int32_t TournamentNumber() const { return 0; }
    const Tables::Option& option() const { return option_; }
    packets::_e_currency currency() const { return currency_; }
    Hand::Rules rules() const;
    Ring& ring() { return ring_; }
    const Ring& ring() const { return ring_; }
    int dealer() const { return dealer_; }
    // None before the first one, and while there are too few players.
    HandInPlay* hand() const { return hand_.get(); }
    bool HandRuns() const { return hand_ && !hand_->IsShown(); }
    int64_t Chips() const;  // all that lie on the table
    // The number of the last hand, as clients show it. The table's own number is in it.
    int64_t LastHand() const { return number_ * int64_t{1'000'000} + hands_; }
    uint16_t SecondsUntil(Clock::Duration time) const;

    // Those that take part in hands: none while a scenario has switched them off.
    std::vector<Feature*> Features() const;
    template <class Kind>
    Kind* FeatureOf() const;
    // The features' luck, which is apart from that of the cards and moves.
    uint64_t Draw(uint64_t below) { return random_() % below; }
    bool HouseAgrees(int percent);  // so often, unless a scenario says how they answer

    // The client has shown the last hand's result, or never will.
    void OnResultShown(const Watcher& watcher);
    void SetInFront(const Watcher& watcher, bool in_front);
    // To a client that has dropped what it had.
    void SendTable(Watcher& watcher);
    virtual void StandUp(Seat& seat) = 0;
    // Made in the place of a player who isn't asked.
    virtual std::optional<Choice> ForcedMove(const Seat& seat) const;
    virtual void OnTurnMissed(Seat&) {}        // its time has run out
    virtual void OnLeaverFolded(Seat&) {}      // nothing of its player's is at stake any more
    virtual void BeforeResult(HandInPlay&) {}  // ahead of the features

    Hand::Stakes stakes;  // of the hands to come

protected:
    virtual Outcome OnOwnPacket(Watcher& watcher, const Packet& packet) = 0;
    virtual void AddToOption(packets::P_Option_INFO& info) const = 0;
    virtual void AskAgain(Watcher& watcher) const = 0;  // a client that comes back
    virtual void BetweenHands() = 0;
    virtual void OnDeserted() {}  // the last client has gone

    // As they are, these suit a ring game.
    virtual void AddToEntry(packets::P_Table_Enter_Start_INFO&) const {}
    virtual void AddToData(packets::P_Table_Data_INFO&) const {}
    virtual bool MayDeal() const { return !ring_.clients.empty(); }
    virtual bool IsDealtIn(const Seat& seat) const;
    virtual void BeforeHand() {}

    void PlanHand();  // if one can begin

private:
    void SendOption(Watcher& watcher) const;
    void SendTableData(Watcher& watcher);
    void CatchUp(Watcher& watcher);

    std::vector<Hand::Player> ReadyPlayers() const;
    void StartHand();
    void MoveButton(std::vector<Hand::Player>& players);
    void AfterHand();

    World& world_;
    const int32_t number_;
    const Tables::Option& option_;
    const packets::_e_currency currency_;
    Ring ring_;
    std::mt19937_64 random_;
    std::vector<std::unique_ptr<Feature>> features_;
    std::unique_ptr<HandInPlay> hand_;
    int64_t hands_ = 0;
    int dealer_ = -1;
    Timer next_hand_;
};

// Tells the order of the cards of every hand, so that it can be dealt again.
uint64_t SeedOfHand(uint64_t world_seed, int64_t hand_number);

template <class Kind>
Kind* PokerTable::FeatureOf() const {
    for (const auto& feature : features_)
        if (auto* found = dynamic_cast<Kind*>(feature.get())) return found;
    return nullptr;
}

// A row for a request that a feature answers. Tables without the feature refuse it.
template <class Kind, class Request>
auto AnswerBy(void (Kind::*answer)(Watcher&, const Request&)) {
    return Answer<Request>([answer](PokerTable& table, Watcher& watcher, const Request& request) {
        if (Kind* feature = table.FeatureOf<Kind>()) return (feature->*answer)(watcher, request);
        Respond(watcher, std::move(*EmptyReply(Request::kPid)), packets::_e_gcs_err_t::invalid_table_option);
    });
}

}  // namespace sandbox
