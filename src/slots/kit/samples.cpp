// The kit's popups with something in them: "./run --screen GrandJackpot".
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/popups/big_win_popup.h"
#include "slots/framework/popups/popup_system.h"
#include "ui/popup/popup_sample.h"

namespace slots {
namespace {

// Each sample hands its base a name and a function that opens the jackpot popup of that name with
// a fixed sum of coins.
struct JackpotSample : ui::PopupSample {
    JackpotSample(const char* name, int64 coins)
        : PopupSample(name, [name, coins] {
              // The rate is shared by all machines, so the sample sets it before the popup gets
              // its coins.
              SlotMachine::exchangeRate = 1;
              PopupSystem::Get()->Open<JackpotPopup>(name).OnInitialize(
                  [coins](JackpotPopup& popup) { popup.Initialize(coins, false, {}, false, false); });
          }) {}
};

const JackpotSample grand("GrandJackpot", 5'000'000), mega("MegaJackpot", 1'500'000),
    major("MajorJackpot", 750'000), minor("MinorJackpot", 100'000), mini("MiniJackpot", 50'000);

}  // namespace
}  // namespace slots
