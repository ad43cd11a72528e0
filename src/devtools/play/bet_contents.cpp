/*
 * Makes one key for each total bet of the running machine and marks the one in force. A press only
 * passes the wish on to the machine; marks and labels follow when its bet event reaches
 * OnTotalBetChange. CoinContents builds on this with a cover for the time the machine is busy and
 * a typed amount of coins.
 */
#include "devtools/play/bet_contents.h"

#include "engine/data/numbers.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/machine/slot_machine.h"

namespace devtools {

using slots::StringUtils;

void BetContents::Initialize() {
    slots::SlotMachine& machine = *SlotMachine();
    for (const int64 bet : machine.Info().totalBets)
        items.push_back({bet, DeveloperKey::Make(*gridRoot, {}, [this, bet] { RequestBet(bet); })});
    machine.OnTotalBetChange.Add(this, &BetContents::OnTotalBetChange);
    // The event tells only of later changes, so the first mark and the first labels are set by
    // hand.
    OnTotalBetChange(machine.Info().CurrentTotalBet());
}

void BetContents::OnTotalBetChange(int64 totalBet) {
    for (const BetContentItem& item : items) {
        // A total bet that isn't among the items leaves no key marked.
        item.key->SetOn(item.TotalBet == totalBet);
        item.key->SetLabel(StringUtils::ToComma(slots::SlotMachineUtils::CurrencyExchange(item.TotalBet)));
    }
}

// The host asks the server, and the mark moves when the machine has the new bet.
void BetContents::RequestBet(int64 totalBet) {
    slots::SlotMachine* machine = SlotMachine();
    if (machine && machine->Info().CurrentTotalBet() != totalBet) machine->OnTotalBetButtonClicked(totalBet);
}

// --- Coins

void CoinContents::Initialize() {
    OnMyCoinChanged();
    BetContents::Initialize();
}

void CoinContents::OnFrame() {
    if (myCoinRoot) myCoinRoot->SetActive(enableMyCoin);
    // The machine is tested first because IsMachineBusy dereferences it without asking.
    if (blockContainer && SlotMachine()) blockContainer->SetActive(IsMachineBusy());
}

bool CoinContents::IsMachineBusy() const {
    const slots::SlotMachine& machine = *SlotMachine();
    const slots::SlotMachineInfo& info = machine.Info();
    return machine.CurrentState() != "IdleState" || machine.AutoSpin() || info.IsFreespin || info.IsRespin ||
           info.IsLinkRespin;
}

int64 CoinContents::MyCoin() const { return engine::NumberOr0<int64>(myCoinInputField->Get()); }
void CoinContents::OnMyCoinChanged() { myCoinText->Set(StringUtils::ToComma(MyCoin())); }

}  // namespace devtools
