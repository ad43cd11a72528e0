#include "slots/machines/1023/slot_machine_1023.h"

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"

namespace slots::machine1023 {

using engine::Routine;

constexpr char coinSymbolID[] = "10", tallCoinSymbolID[] = "13", otherSymbolID[] = "6";
constexpr int32 FIXED_REEL_INDEX = 2;
// In the link, the big coin is as wide as the middle column. Its picture begins at the lowest of its cells.
constexpr int32 kTop = 2, kMiddle = 7, kFoot = 12, kMostBesideBig = 6;

// --- The big symbol

std::string SlotMachine1023::BigID() const {
    return reelGroup->GetReel(FIXED_REEL_INDEX)->GetMainSymbol(1)->symbolID;
}
Symbol& SlotMachine1023::Big() const { return *bigReel->Group().GetReel(0)->GetMainSymbol(0); }

void SlotMachine1023::ShowBigReel(bool on) {
    const bool isReady = reelGroup->GetReel(FIXED_REEL_INDEX)->IsInitialize();
    bigPlace->SetActive(on);
    if (on && isReady) ShowBig();
}

void SlotMachine1023::ShowBig() {
    bigReel->Show({BigID()});
    const LinkCoin* coin = BigID() == coinSymbolID ? linkFeature->coins.On(kFoot) : nullptr;
    if (coin) Big().SetValue(coin->text);
}

void SlotMachine1023::OnReelModeChanged(ReelMode mode) { ShowBigReel(mode == ReelMode::Free); }

Routine SlotMachine1023::EnterState() {
    ShowBigReel(Info().IsFreespin && !Info().IsFreespinStart);
    co_await CoinLinkMachine::EnterState();
}

Routine SlotMachine1023::IdleState() {
    if (IsBig()) Big().SetVisual(SymbolVisualType::Idle);
    co_await CoinLinkMachine::IdleState();
}

Routine SlotMachine1023::SpinStartState() {
    if (IsBig() && CurrentPlayModeInProgress() != PlayMode::Turbo) bigReel->Begin();
    co_await CoinLinkMachine::SpinStartState();
}

Routine SlotMachine1023::SpinStopState() {
    co_await CoinLinkMachine::SpinStopState();
    if (!IsBig()) co_return;
    if (bigReel->Group().IsBusy()) co_await bigReel->Stop({BigID()});
    ShowBig();
    SoundSystem::PlayEffect("slot_1023_stomp");
    ShakeHelper::Shake("stomp");
}

Routine SlotMachine1023::HitState() {
    const std::vector<std::vector<int32>> rows = HitPositions(0);
    if (IsBig())
        Big().SetVisual(rows[FIXED_REEL_INDEX].empty() ? SymbolVisualType::Disable : SymbolVisualType::Hit);
    co_await CoinLinkMachine::HitState();
}

void SlotMachine1023::HitScatterSymbols() {
    CoinLinkMachine::HitScatterSymbols();
    if (IsBig() && Big().isScatter) Big().SetVisual(SymbolVisualType::Hit);
}

// --- The link

void SlotMachine1023::ReadCoins() {
    CoinLinkMachine::ReadCoins();
    if (IsBig() || (Info().IsFreespin && !Info().IsFreespinStart)) linkFeature->coins.Move(kTop, kFoot);
}

// After a link in free spins the big symbol comes back.
void SlotMachine1023::SetLinkLook(bool on) {
    CoinLinkMachine::SetLinkLook(on);
    if (!on) ShowBigReel(IsBig());
}

void SlotMachine1023::OpenGrid() {
    const bool big = IsBig();
    bigPlace->SetActive(false);
    linkFeature->isComplete = [this, big] {
        constexpr int32 kCellsOfBig = 3;
        return big && int32(linkFeature->Grid().HeldCells().size()) - kCellsOfBig > kMostBesideBig;
    };
    if (!big) return CoinLinkMachine::OpenGrid();
    std::vector<std::string> board = Board(*reelGroup);
    const Cells cells = Cells::Of(*reelGroup);
    for (int32 cell = 0; cell < cells.Count(); ++cell)
        if (std::abs(cells.Column(cell) - FIXED_REEL_INDEX) == 1) board[size_t(cell)] = otherSymbolID;
    linkFeature->InitState(board);
    Symbol& coin = linkFeature->Grid().Join({kTop, kMiddle, kFoot}, tallCoinSymbolID);
    if (const LinkCoin* value = linkFeature->coins.On(kFoot)) coin.SetValue(value->text);
}

}  // namespace slots::machine1023
