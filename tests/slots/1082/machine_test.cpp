// What the machine shows at the end of each sequence, against its server.
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/machines/1082/free_total_multi.h"
#include "slots/machines/1082/slot_machine_info_1082.h"
#include "slots/machines/1082/values.h"
#include "tests/slots/host/slot_stand.h"

namespace slots::machine1082 {
namespace {

// The checks hang on the machine's own state changes, so each one compares what is shown at the
// moment the player would see it.
class MachineTest1082 : public SlotStand {
protected:
    MachineTest1082() : SlotStand(1082) {}
    const SlotMachineInfo1082& Info() const { return static_cast<SlotMachineInfo1082&>(machine->Info()); }
    template <class Display>
    int64 Shown(const char* text) const {
        const auto display = machine->GetObject().GetBelow<Display>(true);
        return GetNumber(*display->GetObject().Find(text)->template Get<engine::Text>());
    }
    void OnState(const std::string& state) {
        // A tumble step is left out: the preset is checked only for the spin that begins a
        // sequence.
        if (state == "SpinPreStopState" && !Info().IsTumbleStep()) ExpectSuspense();
        if (state == "IdleState" && Info().IsRespinEnd && !Info().IsFreespinEnd)
            ExpectSum();  // counted by now
        // The server's coins less paid_from is all that was paid since the bet, over however many
        // spins. With paid_from at 990 and 1,290 coins now, the total must be 300.
        if (state == "FreespinEndState")
            EXPECT_EQ(Info().TotalWinCoins, server_play().coins - paid_from)
                << "with what the moons have paid";
    }
    void ExpectSuspense() {
        const auto effect = machine->GetObject().GetBelow<ReelEffect>(true);
        EXPECT_EQ(effect->GetPreset(0).startCount, Info().InFreespins() ? 3 : 4);
    }
    void ExpectSum() {
        int32 multiplier = 0;
        // Added up from the symbols themselves, so the text below is held against the result and
        // not against another text.
        for (const int32 symbol : Info().GetSyms()) multiplier += GetMultiValue(std::to_string(symbol));
        const ExtrasReader sent(Info().extras);
        const int64 free_total = sent.Get(EXTRA_FREE_TOTAL_MULTI);
        EXPECT_EQ(Shown<TumbleWinHUD1082>("winText"),
                  SlotMachineUtils::CurrencyExchange(sent.Get(EXTRA_TUMBLE_TOTAL_PAY)));
        if (multiplier > 0) {
            ++multiplied;
            // In free games the text shows the running total, otherwise the sum of this sequence.
            // Symbols worth 2 and 5 after a total of 10 show 17 there, and 7 outside.
            EXPECT_EQ(Shown<TumbleWinHUD1082>("multiText"), Info().InFreespins() ? free_total : multiplier);
        }
        if (!Info().InFreespins() || free_total == 0) return;
        ++in_free_games;
        EXPECT_EQ(machine->GetObject().Find("freeGameHUD")->GetBelow<FreeTotalMulti1082>()->Multi(),
                  free_total);
    }

    int32 multiplied = 0, in_free_games = 0;
    int64 paid_from = 0;  // the balance once the spin was paid
};

TEST_F(MachineTest1082, ShowsWhatTheServerHasPaid) {
    Enter();
    machine->OnStateChange.Add(machine, [this](const std::string& state) { OnState(state); });
    Finish();
    for (const char* feature : {"win", "big", "free", "", "huge", "free", "", "epic", "free", "", "mega"}) {
        SCOPED_TRACE(feature);
        // Read before the spin, so the bet is taken off by hand.
        paid_from = server_play().coins - machine->GetCurrentTotalBet();
        Spin(feature);
        Finish();
        // A failed EXPECT in the state handler stops nothing by itself, so the loop has to look
        // for it.
        if (HasFailure()) return;
    }
    // ExpectSum skips its multiplier checks where there is nothing to compare. These counts make
    // sure that they did run.
    EXPECT_GT(multiplied, 4);
    EXPECT_GT(in_free_games, 1);
}

}  // namespace
}  // namespace slots::machine1082
