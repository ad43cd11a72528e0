#include "sandbox/lobby/settings.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/question.h"

// Who has chosen so in the settings has the stack filled up after a hand that leaves too little of it.
namespace sandbox {
namespace {

class AutoRebuy : public Feature {
public:
    using Feature::Feature;

    void AfterResult(HandInPlay&) override {
        const bool all_in = table_.rules().limit == Hand::Limit::AllInOrFold;
        for (Seat& seat : table_.ring().seats) {
            if (!seat.user || seat.house || !Wants(seat, all_in ? "aof_rebuy" : "auto_rebuy")) continue;
            if (seat.buy_in_time.Runs()) continue;  // the player is still choosing the first chips
            const int64_t most = table_.option()._maxBuyinChip;
            if ((seat.chips + seat.adds) * 100 >=
                most * LeastPercent(*seat.user, all_in ? "aof_autorebuy" : "auto_rebuy_slider_value"))
                continue;
            const int64_t chips = std::min(most - seat.chips, seat.user->Has(table_.currency()).amount);
            if (chips >= table_.option()._minBuyinChip || (seat.chips > 0 && chips >= table_.option()._bb))
                seat.adds = chips;
        }
    }

private:
    static int64_t LeastPercent(User& user, const char* setting) {
        int percent = 0;
        const engine::Json settings = engine::ReadJson(user.parts.Get<Settings>().document);
        engine::TakeMember(settings, setting, percent);
        return percent;
    }
};

const FeatureKind auto_rebuy_kind(FeatureOrder::Rest, Games::Ring, MakeFeature<AutoRebuy>);

}  // namespace
}  // namespace sandbox
