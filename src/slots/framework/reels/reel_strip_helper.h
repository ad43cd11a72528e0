#pragma once

#include <map>
#include <string>
#include <vector>

#include "slots/framework/base/types.h"

namespace slots {

class ReelGroup;
class ReelStrip;
class SlotMachineInfo;
class SpinResult;

// Finds where a reel must stop so that it shows what the server drew.
class ReelStripHelper {
public:
    // The ids begin with the top row. One of all fitting places, by chance; where there is none, the ids are
    // put at the strip's end.
    int32 FindStopIndexOnReelStrip(ReelStrip& reelStrip, const std::vector<std::string>& symbolIdList);
    // The same for what the machine itself shows, such as a board of before: strips needn't have that.
    int32 PlaceOnReelStrip(ReelStrip& reelStrip, const std::vector<std::string>& symbolIdList);
    // One of the values that the last search saw on such symbols, by chance.
    std::string GetSymbolValues(const std::string& symbolID) const;
    // Gives the strips' items below sticky symbols random ids, both ends included.
    void ReplaceStickySymbolWithRandom(ReelGroup& reelGroup, const SpinResult& spinResult, int32 minRange,
                                       int32 maxRange);

    // A result's id may also stand for that other one on the strip. The first one counts.
    void AddConvertReplaceID(const std::string& id, const std::string& replaceId) {
        convertReplaceIds.emplace(id, replaceId);
    }
    void ClearConvertReplacetID() { convertReplaceIds.clear(); }

    // Symbols that show another one for now: their items get its id, and remember their own.
    static void ApplyVariableSymbols(const SlotMachineInfo& info, ReelStrip& reelStrip);
    static void ApplyVariableSymbols(const SlotMachineInfo& info, const ReelGroup& reelGroup);

private:
    bool Matches(const std::string& onStrip, const std::string& wanted) const;
    void FindPlaces(const ReelStrip& reelStrip, const std::vector<std::string>& symbolIdList);

    std::vector<int32> stopIndexList;
    std::map<std::string, std::vector<std::string>> symbolValuesById;
    std::map<std::string, std::string> convertReplaceIds;
};

}  // namespace slots
