#pragma once

#include <functional>
#include <memory>

#include "sandbox/table/ring.h"

namespace sandbox {

class HandInPlay;
class PokerTable;

// Something that tables have besides the plain hand. It lives as long as its table, and is called at the
// named points of every hand. At the first three it may ask a Question, for which the hand waits.
class Feature {
public:
    explicit Feature(PokerTable& table) : table_(table) {}
    virtual ~Feature() = default;

    virtual void BeforeCards(HandInPlay&) {}   // the blinds are paid
    virtual void OnHandsOpen(HandInPlay&) {}   // all are in before the river
    virtual void BeforeStreet(HandInPlay&) {}  // while the hands lie open; once more after the river
    virtual void OnTurn(HandInPlay&) {}        // somebody has been asked to act
    virtual void BeforeResult(HandInPlay&) {}  // the pots are shared out; prizes go out now
    virtual void AfterResult(HandInPlay&) {}
    virtual void AfterHand() {}  // clients have shown the result

    virtual void OnSeated(Seat&) {}
    // For a client that comes, or comes back: the table data, and then what that doesn't say.
    virtual void Describe(packets::P_Table_Data_INFO&, const Seat* /*own*/) {}
    virtual void CatchUp(Watcher&, const Seat* /*own*/) {}

protected:
    PokerTable& table_;
};

// At each point the features are called in this order.
enum class FeatureOrder { Straddle, BadBeatCare, RunItTwice, Insurance, Prizes, ChipDown, Rest };

enum class Games { All, Ring, Betting, AllInOrFold };  // Betting: ring games but all-in-or-fold

// Each feature's file says where it is played:
//
//     const FeatureKind kind(FeatureOrder::Straddle, Games::Betting, MakeFeature<Straddle>);
struct FeatureKind {
    using Make = std::unique_ptr<Feature> (*)(PokerTable&);
    FeatureKind(FeatureOrder order, Games games, Make make);
};
template <class Kind>
std::unique_ptr<Feature> MakeFeature(PokerTable& table) {
    return std::make_unique<Kind>(table);
}

std::vector<std::unique_ptr<Feature>> FeaturesFor(PokerTable& table);

}  // namespace sandbox
