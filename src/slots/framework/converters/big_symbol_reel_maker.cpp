/*
 * Joins neighbouring reels into one reel of big symbols and parts them again. StartBigSymbol puts
 * the reels in a set, copies the same strip to each and installs converters that choose the head
 * and null cells. While that lasts, the event handlers align the stops, set how many cells a
 * slowing reel passes and link covered cells to their head. The strip must be set before
 * StartBigSymbol, which copies it. StopBigSymbol ends this, after which the handlers only clear
 * delegates that are left.
 */
#include "slots/framework/converters/big_symbol_reel_maker.h"

#include <algorithm>

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/play/machine_wins.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"

namespace slots {
namespace {

// The source must be another strip than the target, which is emptied before anything is read;
// OnStopSpin therefore skips the first reel.
void TakeIds(ReelStrip& strip, const ReelStrip& from) {
    strip.RemoveAllIds();
    for (int32 i = 0; i < from.Length(); ++i) strip.AddID(from.GetID(i));
}

}  // namespace

BigSymbolReelMaker::BigSymbolReelMaker(MachineWins& machine, ReelGroup& group)
    : slotMachine(machine), reelGroup(group) {
    machine.OnStateChange.Add(this, &BigSymbolReelMaker::OnMachineState);
    machine.OnReelGroupStopSpin.Add(this, &BigSymbolReelMaker::OnStopSpin);
    group.OnStateStart.Add(this, &BigSymbolReelMaker::OnReelState);
}

BigSymbolReelMaker& BigSymbolReelMaker::SetNullSymbol(const std::string& symbolID) {
    nullSymbolID = symbolID;
    return *this;
}

BigSymbolReelMaker& BigSymbolReelMaker::SetReelStrip(const std::vector<std::string>& symbolIDs) {
    bigReelStrip.Setup(symbolIDs);
    return *this;
}

BigSymbolReelMaker& BigSymbolReelMaker::SetBigSymbolIDMap(const std::map<std::string, std::string>& source) {
    bigSymbolIDMap = source;
    bigSymbolIDMap.erase("");
    return *this;
}

// Looks among the map's values, not its keys, so it recognises ids only after their conversion.
// The null symbol doesn't count, even if it is a value.
bool BigSymbolReelMaker::IsBigSymbol(const std::string& symbolID) const {
    return symbolID != nullSymbolID &&
           std::any_of(bigSymbolIDMap.begin(), bigSymbolIDMap.end(),
                       [&](const auto& entry) { return entry.second == symbolID; });
}

BigSymbolReelMaker& BigSymbolReelMaker::StartBigSymbol(int32 start, int32 size) {
    startIndex = start;
    symbolSize = size;
    addedConsecutiveCount = 0;
    syncReelIndices.clear();
    for (int32 i = 0; i < size; ++i) syncReelIndices.push_back(start + i);
    reelGroup->RemoveReelSetAll();
    reelGroup->AddReelSet(syncReelIndices);
    for (const int32 index : syncReelIndices) {
        const engine::Ref<BaseReel> reel = reelGroup->GetReel(index);
        if (!reel) continue;
        // Only the first reel advances the count, so one call stands for one row. With size 3,
        // calls 1, 4 and 7 give heads and those between give the null symbol. A head without an
        // entry in the map keeps its plain id, while the other reels still get null cells beside
        // it.
        reel->SetIDConverter([this, first = index == start](BaseReel&, const std::string& id) {
            if (!first) return NullOr(id);
            const bool head = addedConsecutiveCount == 0;
            addedConsecutiveCount = (addedConsecutiveCount + 1) % symbolSize;
            if (!head) return NullOr(id);
            const auto big = bigSymbolIDMap.find(id);
            return big == bigSymbolIDMap.end() ? id : big->second;
        });
        ReelStrip& strip = reel->Strip();
        TakeIds(strip, bigReelStrip);
        ReelStripHelper::ApplyVariableSymbols(slotMachine->Info(), strip);
        strip.Jump(-reel->mainSymbolsLength - reel->SubSymbolsHalfLength());  // its first item comes next
    }
    return *this;
}

// Rows that the topmost big symbol lacks, as it reaches past the reel.
int32 BigSymbolReelMaker::MissingRows() const {
    const auto& symbols = reelGroup->GetReel(startIndex)->Symbols();
    // The last symbol is the topmost, so the first hit is the highest head. With 5 symbols and
    // size 3, a head at 4 lacks 4 + 3 - 5 = 2 rows, and one at 1 gives -1, which the caller takes
    // as none.
    for (int32 i = int32(symbols.size()) - 1; i >= 0; --i)
        if (IsBigSymbol(symbols[size_t(i)]->symbolID)) return i + symbolSize - int32(symbols.size());
    return 0;
}

BigSymbolReelMaker& BigSymbolReelMaker::StopBigSymbol(bool smooth) {
    const int32 missing = smooth && IsActivated() ? MissingRows() : 0;
    for (const int32 index : syncReelIndices) {
        const engine::Ref<BaseReel> reel = reelGroup->GetReel(index);
        if (!reel) continue;
        reel->Strip().Reset();
        reel->ClearIDConverter();
        if (missing <= 0) continue;
        // It outlives this maker, so it keeps what it needs.
        reel->SetIDConverter([left = missing, null = nullSymbolID](BaseReel&, const std::string& id) mutable {
            // Each reel counts down its own copy. With 2 left, the next two ids become null cells
            // and later ones pass unchanged.
            return left > 0 && left-- && !null.empty() ? null : id;
        });
    }
    if (!syncReelIndices.empty()) {
        reelGroup->RemoveReelSet(syncReelIndices);
        ReelStripHelper::ApplyVariableSymbols(slotMachine->Info(), *reelGroup);
    }
    syncReelIndices.clear();
    startIndex = -1;
    symbolSize = 0;
    return *this;
}

void BigSymbolReelMaker::OnMachineState(const std::string& state) {
    if (state == "SpinEndState" && IsActivated()) SetVisualDelegates();
    // Clearing doesn't ask whether the maker is active, as it may have been stopped since the
    // delegates were set.
    if (state != "SpinStartState") return;
    for (const engine::Ref<Symbol>& symbol : std::exchange(visualChangedSymbolList, {}))
        if (symbol) symbol->ClearVisualDelegate();
}

void BigSymbolReelMaker::SetVisualDelegates() {
    const auto& heads = reelGroup->GetReel(startIndex)->Symbols();
    for (int32 i = 0; i < int32(heads.size()); ++i) {
        if (!IsBigSymbol(heads[size_t(i)]->symbolID)) continue;
        for (const int32 index : syncReelIndices) {
            const engine::Ref<BaseReel> reel = reelGroup->GetReel(index);
            if (!reel) continue;
            // The head must not delegate to itself, so its own reel starts one row higher. With
            // start 1, size 3 and a head in row 2, reel 1 links rows 3 and 4, and reels 2 and 3
            // link rows 2 to 4. Rows beyond the reel's top are cut off.
            for (int32 j = index == startIndex ? i + 1 : i;
                 j < std::min(i + symbolSize, int32(reel->Symbols().size())); ++j) {
                reel->Symbols()[size_t(j)]->SetVisualDelegate(heads[size_t(i)]);
                visualChangedSymbolList.push_back(reel->Symbols()[size_t(j)]);
            }
        }
        i += symbolSize - 1;
    }
}

// All its reels stop where the first one's column stands on the big strip.
void BigSymbolReelMaker::OnStopSpin() {
    if (!IsActivated()) return;
    const auto columns = SlotMachineUtils::ConvertSymsToList(
        slotMachine->Info().GetSyms(), reelGroup->Column(), reelGroup->mainSymbolsLength);
    if (size_t(startIndex) >= columns.size()) return;
    SpinResult& result = slotMachine->Info().GetSpinResult();
    ReelStrip& strip = reelGroup->GetReel(startIndex)->Strip();
    // The place is searched once, on the first strip. It holds for the other reels because the
    // loop gives them the same ids in the same order.
    const int32 place = reelStripHelper.PlaceOnReelStrip(strip, columns[size_t(startIndex)]);
    for (const int32 index : syncReelIndices) {
        const engine::Ref<BaseReel> reel = reelGroup->GetReel(index);
        if (!reel) continue;
        // The machine may have put other columns at the ends of the strips, so they are made alike again.
        if (index != startIndex) TakeIds(reel->Strip(), strip);
        ReelStopInfo stop = result.GetStopInfo(index, 0);
        stop.reelIndex = index;
        stop.stopIndexOnReelStrip = place;
        result.SetStopInfo(stop);
    }
}

// It completes the big symbol that it shows, and comes to rest where one begins.
void BigSymbolReelMaker::OnReelState(int32 index, ReelState state, BaseReel& reel) {
    if (state != ReelState::Slowdown || !IsActivated()) return;
    if (std::find(syncReelIndices.begin(), syncReelIndices.end(), index) == syncReelIndices.end()) return;
    const auto place_in_symbol = [&](int32 place) { return (place % symbolSize + symbolSize) % symbolSize; };
    const int32 next = reel.GetNewSymbolIndex(reel.Strip().CurrentIndex() + 1);
    // Symbols are taken to begin at multiples of symbolSize. With size 3 and next at 4, two cells
    // (4 and 5) complete the present symbol. A window that begins at 7 is one cell inside a
    // symbol, so one more cell is passed to bring its head in, three in all. The helper keeps
    // remainders of negative places within 0 to 2.
    reel.PassStripCount =
        place_in_symbol(-next) + place_in_symbol(reel.StopIndexOnReelStrip() - reel.SubSymbolsHalfLength());
}

}  // namespace slots
