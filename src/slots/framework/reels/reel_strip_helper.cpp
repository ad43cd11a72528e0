/*
 * Turns a drawn column of ids into a stop index on a strip. A search collects the fitting places
 * and, on its way, the values seen on each id. One of those places is drawn, or else the column is
 * appended to the strip with values from the same search. Both results stay in members until the
 * next search, so GetSymbolValues depends on the strip searched last.
 */
#include "slots/framework/reels/reel_strip_helper.h"

#include "engine/base/log.h"
#include "engine/data/random.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {
namespace {

std::string Joined(const std::vector<std::string>& ids) {
    std::string text;
    for (const std::string& id : ids) text += (text.empty() ? "" : ", ") + id;
    return text;
}

// The list mustn't be empty. Both callers that draw stops and the one that draws values check that
// first.
template <class T>
const T& AnyOf(const std::vector<T>& all) {
    return all[size_t(engine::RandomInteger(0, int64(all.size())))];
}

}  // namespace

// Works one way only: with "A" converted to "B", a wanted "A" fits "B" on the strip, but a wanted
// "B" doesn't fit "A".
bool ReelStripHelper::Matches(const std::string& onStrip, const std::string& wanted) const {
    if (onStrip == wanted) return true;
    const auto other = convertReplaceIds.find(wanted);
    return other != convertReplaceIds.end() && onStrip == other->second;
}

void ReelStripHelper::FindPlaces(const ReelStrip& reelStrip, const std::vector<std::string>& symbolIdList) {
    stopIndexList.clear();
    // Empties the lists but keeps their keys, which is why GetSymbolValues has to test for an
    // empty list as well as a missing id.
    for (auto& [id, values] : symbolValuesById) values.clear();
    const int32 count = int32(symbolIdList.size());
    // Strips run upwards and results downwards, so the last id is looked for first. Past the end it goes on
    // at the beginning, so that a result may lie across it.
    const int32 end = reelStrip.Length() == 0 ? 0 : reelStrip.Length() + count;
    // `next` is the id still looked for, counted down from the last, and `start` is where the
    // present match began. On a strip A, B, C, D the result {C, B} matches B at place 1 and C at
    // place 2, so 1 is the stop index.
    int32 start = -1, next = count - 1;
    for (int32 place = 0; place < end; ++place) {
        const ReelStripItem& item = reelStrip.GetInfo(place);
        if (!item.value.empty()) symbolValuesById[item.id].push_back(item.value);
        if (!Matches(item.id, symbolIdList[size_t(next)])) {
            // A match that broke off may hide another that begins inside it, so the search goes
            // back. The loop's own step then makes it go on at start + 1.
            if (next < count - 1) place = start;
            next = count - 1;
            continue;
        }
        if (next == count - 1) start = place;
        if (--next >= 0) continue;
        stopIndexList.push_back(start);
        next = count - 1;
    }
}

int32 ReelStripHelper::PlaceOnReelStrip(ReelStrip& reelStrip, const std::vector<std::string>& symbolIdList) {
    if (symbolIdList.empty()) return reelStrip.CurrentIndex();
    FindPlaces(reelStrip, symbolIdList);
    if (!stopIndexList.empty()) return AnyOf(stopIndexList);
    std::vector<ReelStripItem> items;
    // Inserting at the front turns the order round: the bottom row comes to lie at the index that
    // AppendResult answers, as in a match found on the strip. Values come from the search just
    // made.
    for (const std::string& id : symbolIdList) items.insert(items.begin(), {id, GetSymbolValues(id), {}});
    return reelStrip.AppendResult(items);
}

int32 ReelStripHelper::FindStopIndexOnReelStrip(ReelStrip& reelStrip,
                                                const std::vector<std::string>& symbolIdList) {
    if (symbolIdList.empty()) return reelStrip.CurrentIndex();
    FindPlaces(reelStrip, symbolIdList);
    if (!stopIndexList.empty()) return AnyOf(stopIndexList);
    // The strip as it came, still without them.
    engine::LogWarning("Cannot find index to stop on this reel strip: {} in\n{}", Joined(symbolIdList),
                       reelStrip.GetStripString());
    return PlaceOnReelStrip(reelStrip, symbolIdList);
}

std::string ReelStripHelper::GetSymbolValues(const std::string& symbolID) const {
    const auto found = symbolValuesById.find(symbolID);
    return found == symbolValuesById.end() || found->second.empty() ? std::string() : AnyOf(found->second);
}

void ReelStripHelper::ReplaceStickySymbolWithRandom(ReelGroup& reelGroup, const SpinResult& spinResult,
                                                    int32 minRange, int32 maxRange) {
    for (int32 column = 0; column < reelGroup.Column(); ++column) {
        BaseReel& reel = *reelGroup.GetReel(column);
        // Row 0 lies at the stop index, and Next climbs the strip along with the rows. The strip's
        // current index is moved by this and ends Row() places past the stop.
        reel.Strip().Jump(spinResult.GetStopInfo(column, 0).stopIndexOnReelStrip);
        for (int32 row = 0; row < reelGroup.Row(); ++row, reel.Strip().Next()) {
            if (!reel.IsStickyMainSymbol(row)) continue;
            // The upper bound of RandomInteger is exclusive, hence the + 1. It is added in 64 bits
            // so that the largest int32 can't overflow.
            const std::string id = std::to_string(engine::RandomInteger(minRange, int64(maxRange) + 1));
            reel.Strip().SetID(reel.Strip().CurrentIndex(), id);
            engine::LogInfo("=== {}x{} Replace sticky symbol with {}", column, row, id);
        }
    }
}

void ReelStripHelper::ApplyVariableSymbols(const SlotMachineInfo& info, ReelStrip& reelStrip) {
    for (int32 i = 0; i < info.GetVariableSymbolsCount(); ++i) {
        const VariableSymbol symbol = info.GetVariableSymol(i);
        // Tag first, then rename by tag. An item "X" shown as "A" keeps the tag "X", so when "X"
        // later becomes "B" it is still found, though no item has the id "X" any more.
        reelStrip.SetAllTags(symbol.origin, symbol.origin);
        reelStrip.SetID(symbol.origin, symbol.current);
    }
}

void ReelStripHelper::ApplyVariableSymbols(const SlotMachineInfo& info, const ReelGroup& reelGroup) {
    for (int32 i = 0; i < reelGroup.Column(); ++i) ApplyVariableSymbols(info, reelGroup.GetReel(i)->Strip());
}

}  // namespace slots
