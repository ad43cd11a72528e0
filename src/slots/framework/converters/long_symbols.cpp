#include "slots/framework/converters/long_symbols.h"

#include <algorithm>

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/play/machine_wins.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "slots/framework/reels/symbol.h"

namespace slots {
namespace {

bool ReadVisual(std::string_view text, SymbolVisualInfo& visual) {
    const std::string_view type = engine::TakePart(text, ':');
    return ParseSetting(type, visual.visualType) && (text.empty() || engine::ReadSetting(text, visual.index));
}

std::string PrintVisual(SymbolVisualInfo visual) {
    return fmt::format("{}:{}", PrintSetting(visual.visualType), visual.index);
}

}  // namespace

bool ParseSetting(std::string_view text, SubstituteVisual& substitute) {
    const std::string_view target = engine::TakePart(text, '>');
    return ReadVisual(target, substitute.target) && ReadVisual(text, substitute.visual);
}

std::string PrintSetting(const SubstituteVisual& substitute) {
    return PrintVisual(substitute.target) + ">" + PrintVisual(substitute.visual);
}

void LongSymbols::ConvertStrip(ReelStrip& strip, bool inserts) const {
    for (int32 head = 0; head < strip.Length(); ++head) {
        if (strip.GetID(head) != longID) continue;
        for (int32 i = head + 1; i < head + height; ++i) {
            const bool end = i >= strip.Length();  // the circle goes on at its beginning
            if (!end && strip.GetID(i) == longID)
                strip.SetID(i, emptyID);
            else if (inserts && (end || strip.GetID(i) != emptyID))
                strip.InsertID(std::min(i, strip.Length()), emptyID, {});
        }
        if (inserts) head += height - 1;
    }
}

void LongSymbols::ConvertSymbols(BaseReel& reel) const {
    const int32 count = int32(reel.Symbols().size());
    const auto isLong = [&](int32 i) { return i < count && reel.Symbols()[size_t(i)]->symbolID == longID; };
    for (int32 from = 0; from < count; ++from) {
        int32 run = 0;
        while (run < height && isLong(from + run)) ++run;
        if (run == 0) continue;
        // A whole one, or one that goes on above the window, has its head here. Else the head lies below the
        // window, also where the strip has something else there: it may be another than that of the last
        // grid.
        const bool whole = run == height || from + run == count || from > reel.SubSymbolsHalfLength();
        const int32 head = whole ? from : from + run - height;
        for (int32 i = std::max(head, 0); i < from + run; ++i)
            reel.ChangeSymbol(i, i == head ? longID : emptyID);
        from += run - 1;
    }
}

// A run at the bottom that isn't whole is the upper end of one. A column that is full of them begins with a
// head.
int32 LongSymbols::CellsBelow(const std::vector<std::string>& ids) const {
    const auto other = std::find_if(ids.rbegin(), ids.rend(), [&](const auto& id) { return id != longID; });
    const int32 rest = int32(other - ids.rbegin()) % std::max(height, 1);
    return other == ids.rend() || rest == 0 ? 0 : height - rest;
}

// Each run is a symbol of its own, or several whole ones.
std::vector<std::string> LongSymbols::ConvertColumn(std::vector<std::string> ids) const {
    int32 place = CellsBelow(ids);  // in its symbol, from the head up
    for (auto id = ids.rbegin(); id != ids.rend(); ++id) {
        if (*id != longID)
            place = 0;
        else if (place++ % std::max(height, 1) != 0)
            *id = emptyID;
    }
    return ids;
}

void LongSymbols::ConvertResult(MachineWins& machine, ReelGroup& group, ReelStripHelper& helper) const {
    const auto columns = SlotMachineUtils::ConvertSymsToList(machine.Info().GetSyms(), group.Column(),
                                                             group.mainSymbolsLength);
    SpinResult& result = machine.Info().GetSpinResult();
    for (const int32 index : reels) {
        const engine::Ref<BaseReel> reel = group.GetReel(index);
        if (!reel || size_t(index) >= columns.size()) continue;
        ReelStopInfo stop = result.GetStopInfo(index, 0);
        stop.reelIndex = index;
        // With the head of one that begins in the window, so that it is there to be seen.
        std::vector<std::string> column = ConvertColumn(columns[size_t(index)]);
        const int32 below = CellsBelow(columns[size_t(index)]);
        for (int32 i = 1; i <= below; ++i) column.push_back(i == below ? longID : emptyID);
        stop.stopIndexOnReelStrip = helper.FindStopIndexOnReelStrip(reel->Strip(), column) + below;
        result.SetStopInfo(stop);
    }
}

void LongSymbols::GiveVisuals(ReelGroup& group, const Condition& except) {
    changed.clear();
    for (const int32 index : reels) {
        const engine::Ref<BaseReel> reel = group.GetReel(index);
        if (!reel) continue;
        const int32 last = std::min(reel->mainSymbolsLength + reel->SubSymbolsHalfLength(),
                                    int32(reel->Symbols().size()) - 1);
        for (int32 i = 0; i < last; ++i) {
            const engine::Ref<Symbol> head = reel->GetSymbol(i);
            if (head->symbolID != longID) continue;
            for (const auto& [target, visual] : substitutes) head->AddSubstituteVisual(target, visual);
            for (int32 j = i + 1; j <= last && j < i + height; ++j) {
                const engine::Ref<Symbol> part = reel->GetSymbol(j);
                if (part->symbolID != emptyID || (except && except(index, j))) continue;
                for (const auto& [target, visual] : substitutes) part->AddSubstituteVisual(target, visual);
                if (useDelegates) part->SetVisualDelegate(head);
                changed.push_back(part);
            }
        }
    }
}

void LongSymbols::TakeVisuals() {
    for (const engine::Ref<Symbol>& symbol : std::exchange(changed, {})) {
        if (!symbol) continue;
        symbol->RemoveAllSubstituteVisuals();
        symbol->ClearVisualDelegate();
    }
}

}  // namespace slots
