/*
 * Sets the machine up, moves it between features and looks after the reels in ordinary spins.
 * ChangeFeatureState is the hub: links, free spins and high tide go through it, usually behind a
 * Wave, and it keeps the reel group, the kind, the board and the coins in step. featureState and
 * its copy in info1052 decide how coins are read, so the two must change together.
 * CreateSlotMachineInfo has to run before anything that uses info1052.
 */
#include "slots/machines/1052/slot_machine_1052.h"

#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/stage/signal_effect.h"
#include "slots/kit/feature_look.h"

namespace slots::machine1052 {

using engine::Ref;
using engine::Routine;

namespace {

constexpr const char* kPopups[] = {
    "IntroPopup1052",          "LinkStartPopup1052",       "LinkResultPopup1052",
    "SuperFreeStartPopup1052", "FreeStartPopup1052",       "FreeResultPopup1052",
    "SuperExtraFreePopup1052", "SuperFreeResultPopup1052", "ExtraFreePopup1052"};
constexpr int32 kLinkEffect = 1;  // of a ReelEffect's presets

std::string AnyPlainSymbol() { return std::to_string(engine::RandomInteger(1, 10)); }

}  // namespace

// --- Set-up

std::unique_ptr<SlotMachineInfo> SlotMachine1052::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                        SlotOrientationType orientation,
                                                                        JackpotWinType winType) {
    auto info = std::make_unique<SlotMachineInfo1052>(reelColumn, reelRow, orientation, winType);
    // A plain pointer to what the caller will own. Moving the unique_ptr out doesn't move the
    // object, so the pointer holds for as long as the caller keeps it.
    info1052 = info.get();
    linkSymbolManager = std::make_unique<LinkSymbolManager1052>(*info);
    return info;
}

void SlotMachine1052::PostInitialize(const EnterData& enterData) {
    stickyManager = &GetObject().Add<StickyManager1052>();
    stickyManager->Initialize(*this);
    // The loop runs over the columns of superReels, so reelGroup needs at least as many.
    for (int32 i = 0; i < superReels->Column(); ++i)  // nobody feeds reels that are hidden
        superReels->GetReel(i)->Strip() = reelGroup->GetReel(i)->Strip();
    for (const Ref<ReelGroup>& group : {reelGroup, superReels})
        group->OnStateEnd.Add(this, &SlotMachine1052::OnReelStateEnd);
    for (const Ref<LinkGrid>& grid : {linkFeature, superLinkFeature}) {
        // The value is looked up at the time of the call, and so follows the extras and the
        // feature of that moment.
        grid->valueOf = [this](int32 cell) {
            return LinkSymbolManager1052::ValueText(info1052->GetRespinInfo(cell).PayValue);
        };
        grid->OnHeld.Add(this, &SlotMachine1052::OnCoinHeld);
    }
    if (signalEffect)
        for (const Ref<BaseSignalItem>& item : signalEffect->GetItemList(SignalPosition::Spin))
            item->OnSignalStart.Add(this, [this] { SetAnticipation(false); });
    OnTotalBetChange.Add(this, &SlotMachine1052::OnTotalBetChangeHandler);
    currentTotalBetIndex = Info().TotalBetIndex;
    // The base class comes last, so that it finds the handlers, the sticky manager and the bet
    // index in place when it deals with enterData.
    SlotMachine::PostInitialize(enterData);
}

void SlotMachine1052::OnTotalBetChangeHandler(int64) {
    // Stores the new index and compares the old one in one step. An event that leaves the bet as
    // it was ends here; the index is kept up to date during features too, where the rest is
    // skipped.
    if (std::exchange(currentTotalBetIndex, Info().TotalBetIndex) == Info().TotalBetIndex) return;
    StopRepeatWinningLines(true);
    if (featureState != FeatureKind::Normal) return;
    superBonusHUD->SetGauge(info1052->CurrentBonusPoint, info1052->SuperFreeBonusPoint, true);
    stickyManager->Clear();
    // The first change of bet after a spin replaces the coins by ordinary symbols and remembers
    // the result. Later changes show that same board again, so going from bet 2 to 3 and back
    // doesn't shuffle the symbols. SpinStartState empties it.
    if (boardWithoutCoins.empty()) {
        // Works because the sticky manager was cleared above: SpendCoins spares symbols that still
        // stick.
        SpendCoins();  // those of the old bet
        for (const std::string& id : Board(*reelGroup)) boardWithoutCoins.push_back(std::atoi(id.c_str()));
    } else {
        ShowBoard(boardWithoutCoins);
    }
    stickyManager->SetSticky();
}

// --- Features

bool SlotMachine1052::InFreeSpins() const {
    return Info().IsFreespin || Info().IsFreespinStart || Info().IsFreespinEnd;
}

bool SlotMachine1052::IsSuper() const { return InFreeSpins() && info1052->IsSuperFreeFeature(); }

void SlotMachine1052::ChangeFeatureState(FeatureKind kind, const std::vector<int32>& board,
                                         bool spendsCoins) {
    const bool isNew = kind != featureState;
    if (isNew || !board.empty()) stickyManager->Clear();  // it lies on the reels of the old feature
    // Kept to find out below whether the group has really changed; the strip event is raised only
    // then.
    const Ref<ReelGroup> before = MainMachine().GetReelGroup();
    if (kind == FeatureKind::SuperFree)
        MainMachine().SetOverrideReelGroup(superReels, true);
    else if (kind != FeatureKind::Wheel)
        MainMachine().ClearOverrideReelGroup(true);
    if (isNew) {
        engine::LogInfo("FeatureState Changed = {} -> {}", packets::ToText(featureState),
                        packets::ToText(kind));
        // Has to precede ShowBoard and SetSticky, as GetRespinInfo reads the base game's extras
        // for Normal and others for the rest. The log line stands before it to catch the old kind.
        info1052->currentFeature = featureState = kind;  // by which coins are read
        ShowFeature(*this, packets::ToText(kind));
        OnFeatureChange.Raise(kind);
    }
    // A link takes over the coins that lie there, so they must be neither replaced nor spent.
    if (kind == FeatureKind::Wheel || kind == FeatureKind::Link || kind == FeatureKind::SuperLink) return;
    if (MainMachine().GetReelGroup() != before) DispatchReelStripChanged();
    ShowBoard(board);
    // Gaps are left by a link that has just ended: its coins are spent.
    if (spendsCoins || (kind != FeatureKind::Normal && HasGaps()))
        SpendCoins();
    else
        stickyManager->SetSticky();
}

// Not a coroutine itself: the sound starts with the call, and the caller awaits the tide's own
// routine. The change is handed over to be run by the transition, so code that depends on it
// belongs after the co_await.
Routine SlotMachine1052::Wave(const char* clip, std::function<void()> change) {
    SoundSystem::PlayEffect(waveSound);
    return tide->Play(clip, tideTime, std::move(change));
}

void SlotMachine1052::ShowBoard(const std::vector<int32>& syms) {
    const ReelGroup& group = *MainMachine().GetReelGroup();
    const Cells cells = Cells::Of(group);
    // The shorter of the two counts. An empty board changes nothing, and 15 symbols on a grid of
    // 20 cells leave the last five as they are.
    for (int32 cell = 0; cell < std::min(cells.Count(), int32(syms.size())); ++cell)
        group.GetReel(cells.Column(cell))
            ->ChangeMainSymbol(cells.MainRow(cell), std::to_string(syms[size_t(cell)]));
}

bool SlotMachine1052::HasGaps() const {
    const std::vector<int32>& syms = Info().GetSyms();
    // Asks the server's board and not the reels, on which a gap may look like anything.
    return std::find(syms.begin(), syms.end(), 0) != syms.end();
}

void SlotMachine1052::SpendCoins() {
    const ReelGroup& group = *MainMachine().GetReelGroup();
    const Cells cells = Cells::Of(group);
    ForEachSymbol(group, [&](const Symbol& symbol, int32 cell) {
        BaseReel& reel = *group.GetReel(cells.Column(cell));
        const int32 row = cells.MainRow(cell);
        // Blanks go the same way as coins, with a new random symbol for each cell. What sticks is
        // left alone.
        if ((symbol.isLink || symbol.isBlank) && !reel.IsStickyMainSymbol(row))
            reel.ChangeMainSymbol(row, AnyPlainSymbol());
    });
}

// --- Reels

void SlotMachine1052::OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (state == ReelState::Slowdown) stickyManager->OnAppear(reel);
    if (state == ReelState::Stop) stickyManager->OnSticky(reelIndex);
}

// A reel that is full of coins can't bring another one.
void SlotMachine1052::SetReelEffectDuration() {
    const ReelGroup& group = *MainMachine().GetReelGroup();
    const Ref<ReelEffect> effect = group.GetObject().GetBelow<ReelEffect>(true);
    // Preset 1 exists only if there are at least two.
    if (!effect || effect->PresetCount() <= kLinkEffect) return;
    NumberList& durations = effect->GetPreset(kLinkEffect).reelDuration;
    durations.clear();
    for (int32 i = 0; i < group.Column(); ++i) {
        // With the default settings a full reel gets 0.5 seconds and another one 1.9. The list is
        // built anew before the reels stop, because coins come and go between spins.
        durations.push_back(stickyManager->IsFull(i) ? shortReelEffetcDuration : defaultReelEffectDuration);
    }
}

// None after an announcement: the player knows already.
void SlotMachine1052::SetAnticipation(bool isOn) {
    // Switched off when a signal on the spin position starts, and on again by SpinEndState, so
    // that the silence lasts for one spin.
    for (const Ref<ReelEffect>& effect : GetObject().GetAllBelow<ReelEffect>(true))
        for (int32 i = 0; i < effect->PresetCount(); ++i) isOn ? effect->Enable(i) : effect->Disable(i);
}

Routine SlotMachine1052::WaitForSpinSignalEffect() {
    // The last respin has no signal, as its result is collected next.
    if (!signalEffect || Info().IsLinkRespinEnd) co_return;
    const bool isHigh = featureState == FeatureKind::SuperFree || featureState == FeatureKind::SuperLink;
    const Ref<BaseSignalItem> item = signalEffect->GetItem(SignalPosition::Spin, isHigh ? "super" : "normal");
    if (item) co_await signalEffect->Play(item);
}

// Every wild flies to the gauge, which rises with the first one.
Routine SlotMachine1052::OnWildTrail() {
    bool flies = false;
    // Shared with the callbacks, since this routine goes on with the first arrival and may be over
    // when later wilds land. A plain local would be gone by then.
    const std::shared_ptr<bool> arrived = std::make_shared<bool>(false);
    ForEachSymbol(*MainMachine().GetReelGroup(), [&](Symbol& symbol, int32) {
        if (!symbol.isWild) return;
        flies = true;
        wildTrail->Fly(symbol.GetObject().WorldPosition(), superBonusHUD->GetBonusIconPosition(),
                       [arrived] { *arrived = true; });
    });
    if (flies) {
        SoundSystem::PlayEffect(wildTrailMoveSound);
        // The second condition keeps the routine from waiting forever if no flight is left and
        // none has reported its arrival.
        co_await engine::Until([&] { return *arrived || wildTrail->InTheAir() == 0; });
        superBonusHUD->Pulse();
    } else if (!info1052->IsBonusPointIncreased()) {
        co_return;
    }
    superBonusHUD->SetGauge(info1052->CurrentBonusPoint, info1052->SuperFreeBonusPoint, false);
}

}  // namespace slots::machine1052
