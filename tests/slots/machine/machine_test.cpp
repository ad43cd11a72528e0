/*
 * Builds a 3 x 3 machine from a layout file and plays the host and the server around it. The
 * machine's notices drive the exchange: entering SpinStartState schedules Answer, which takes the
 * next queued result, reckons the server's coins and hands both to StopSpin. The notices about
 * coins keep balance apart from the machine's own count, so that tests can compare the two.
 */
#include "tests/slots/machine/machine_test.h"

#include "engine/ui/layout.h"

namespace slots {

// Top row first.
static const std::vector<int32> kLost{1, 2, 3, 2, 3, 1, 3, 1, 2};

// Can be called again after the machine was destroyed. The queue is emptied, but balance and
// serverCoins carry over, so the new machine goes on with the same account.
void MachineTest::Build() {
    results.clear();
    engine::WriteFile(folder.Path() / "PlainMachine.xml",
                      "<PlainMachine keepVisualTypesWhenHit='Wild,Sticky' repeatWinningLines='3' "
                      "updateNextReelType='SpinStop'><ReelGroup "
                      "columns='3' rows='3' symbols='9001'/></PlainMachine>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    machine = engine::Layouts::Build<PlainMachine>(canvas).Get();

    machine->OnStateChange.Add(machine, [this](const std::string& state) {
        states.push_back(state);
        if (state == "SpinStartState") machine->After(0.2, [this] { Answer(); });
        if (state != "IdleState") return;
        // Read before SetCoins overwrites it, or the machine's own reckoning would be lost to the
        // tests.
        machineCoins = machine->Info().coins;
        machine->SetCoins(balance);
    });
    machine->OnPayCoins.Add(machine, [this](int64 coins) { balance -= coins; });
    machine->OnEarnCoins.Add(machine, [this](int64 coins) { balance += coins, earned += coins; });
    machine->OnMoreCoins.Add(machine, [this] { mores++; });
    machine->OnError.Add(machine, [this](const std::string&, const std::string& text) { error = text; });

    MachineStart start;
    start.enterData.slotid = "plain";
    start.enterData.bets = {100, 500, 2000};
    start.enterData.reels = {3, "1,2,3,1,2,1,1,3"};
    start.enterData.syms = kLost;
    start.betData.bet = 100;
    start.betData.progs = {5000, 7000};
    start.machineUiSkin = MachineUISkin::A1;
    harness::AllowError("GameUI");  // this machine has no bar
    machine->Initialize(start);
    machine->SetCoins(balance);
    StepToIdle();
    states.clear();
}

SpinData MachineTest::Result(int64 win) {
    SpinData result;
    result.syms = kLost;
    result.earn = win;
    if (win == 0) return result;
    result.syms = {1, 2, 3, 1, 1, 1, 3, 1, 2};
    Pay pay;
    pay.line = 1;
    // Bits 3 to 5 are the middle row, where the three 1s stand.
    pay.pos = 0b000111000;
    pay.ori = pay.pay = win;
    result.pays = {pay};
    return result;
}

void MachineTest::Answer() {
    // With nothing queued no answer is sent, and the spin waits until a test calls StopSpin
    // itself.
    if (results.empty()) return;
    SpinData result = results.front();
    results.erase(results.begin());
    const BuyFeatureInfo* bought = machine->Info().PurchsedBuyFeatureInfo();
    const int64 price = bought                   ? bought->BuyFeaturePrice
                        : machine->Info().isPaid ? machine->GetCurrentTotalBet()
                                                 : 0;
    // A win of 200 on a bet of 100 takes 10000 to 10100. In a free spin the price is 0 and the
    // whole win is added.
    result.coin = serverCoins += result.earn - price;
    machine->StopSpin(result);
}

void MachineTest::StepTo(const std::string& state) {
    // Only states entered from here on count, so a state the machine is already in has to be
    // entered again. The whole range is searched, since one frame can pass through several states.
    const size_t seen = states.size();
    for (int frame = 0; frame < 3600; ++frame) {
        world.Step(1 / 60.0);
        if (std::find(states.begin() + int(seen), states.end(), state) != states.end()) return;
    }
    ADD_FAILURE() << "still in " << machine->CurrentState() << ", not in " << state;
}

std::vector<int32> MachineTest::Shown() {
    std::vector<int32> syms;
    // Row 2 is the top one, so counting down gives the same order as the syms of a result.
    for (int32 row = 2; row >= 0; --row)
        for (int32 reel = 0; reel < 3; ++reel)
            syms.push_back(
                std::stoi(machine->MainReelGroup()->GetReel(reel)->GetMainSymbol(row, false)->symbolID));
    return syms;
}

}  // namespace slots
