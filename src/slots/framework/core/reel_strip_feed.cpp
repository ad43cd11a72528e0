/*
 * Hands the reels of a group their strips, out of presets from the layout or out of the texts the
 * server sends, and remembers where on its strip each reel stops. OnFilled gathers the presets and
 * OnSlotMachineAwake first uses them; later changes of the mode or of the server's strips arrive
 * through the machine's events. Every feed that finds strips ends in SetReelStrips. Those from the
 * server replace the presets and drop the stops noted so far.
 */
#include "slots/framework/core/reel_strip_feed.h"

#include <algorithm>

#include "engine/base/log.h"
#include "slots/framework/core/machine_base.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/reel_strip_helper.h"

namespace slots {

ReelGroup* ReelStripFeed::GetReelGroup() {
    if (!reelGroup) reelGroup = GetObject().Get<ReelGroup>();
    return reelGroup.Get();
}

MachineBase* ReelStripFeed::GetSlotMachine() {
    if (!slotMachine) slotMachine = GetObject().GetAbove<MachineBase>();
    return slotMachine.Get();
}

int32 ReelStripFeed::ReelColumns() { return GetReelGroup() ? GetReelGroup()->Column() : 0; }
int32 ReelStripFeed::ReelRows() {
    // The first reel speaks for the whole group, even if others have a different number of rows.
    return ReelColumns() > 0 ? GetReelGroup()->GetReel(0)->mainSymbolsLength : 0;
}

void ReelStripFeed::Feed(ReelMode reelMode) {
    for (const ReelStripPreset& preset : presets) {
        // The first preset that fits is used; further ones for the same mode are never reached.
        if (preset.feedType != FeedType::ReelMode || preset.mode != reelMode) continue;
        CurrentReelMode = reelMode;
        CurrentPresetKey.clear();
        engine::LogInfo("ReelStripFeed : {}", packets::ToText(reelMode));
        return SetReelStrips(preset, false);
    }
}

void ReelStripFeed::Feed(const std::string& key, ReelMode reelMode) {
    for (const ReelStripPreset& preset : presets) {
        if (preset.feedType != FeedType::Key || preset.key != key) continue;
        // None, the default argument, leaves the mode as it was.
        if (reelMode != ReelMode::None) CurrentReelMode = reelMode;
        CurrentPresetKey = key;
        engine::LogInfo("ReelStripFeed key: {} CurrentMode: {}", key, packets::ToText(CurrentReelMode));
        return SetReelStrips(preset, false);
    }
}

void ReelStripFeed::Feed(const std::vector<std::string>& serverReels) {
    if (serverReels.empty() || !IsActive()) return;
    const bool known = std::any_of(presets.begin(), presets.end(), [](const ReelStripPreset& preset) {
        return preset.feedType == FeedType::Server;
    });
    // With forcedWhenServerReelsExists off, the server's strips are taken only if the presets
    // already hold one of type Server.
    if (!known && !forcedWhenServerReelsExists) return;
    const size_t first = size_t(std::max(startColumnIndex, 0));
    if (first >= serverReels.size()) return;  // all of them belong to other groups
    // Stops noted on the old strips mean nothing on the new ones, so they read as -1 until they
    // are set again.
    ClearStopIndex();
    ReelStripPreset preset{.feedType = FeedType::Server};
    // With startColumnIndex 5 and 8 strips, numbers 5, 6 and 7 go to reels 0, 1 and 2 of this
    // group.
    for (size_t i = first; i < serverReels.size(); ++i) {
        IdList& ids = preset.symbolChunks.emplace_back();
        // Text that can't be parsed is treated like an empty strip. If the fallback is empty as
        // well, SetReelStrips skips the reel and it keeps the strip it has.
        if (!engine::ParseSetting(serverReels[i], ids) || ids.empty()) ids = fallbackReelStrip;
    }
    // From here on a change of mode finds no preset of its own, so it can't put a layout's strip
    // over the server's.
    presets = {preset};
    SetReelStrips(preset, true);  // the server lists its strips from the top down
}

void ReelStripFeed::SetReelStrips(const ReelStripPreset& preset, bool reverse) {
    if (!GetReelGroup()) return;
    // Surplus strips are dropped, and reels without one keep theirs.
    for (size_t i = 0; i < preset.symbolChunks.size() && i < size_t(reelGroup->Column()); ++i) {
        // A copy, because the ids may be reversed and moved away while the preset must stay fit to
        // be fed again.
        std::vector<std::string> ids = preset.symbolChunks[i];
        if (ids.empty()) continue;
        if (reverse) std::reverse(ids.begin(), ids.end());
        BaseReel& reel = *reelGroup->GetReel(int32(i));
        if (reel.IsBusy())
            reel.Strip().SetNextData(std::move(ids));
        else
            reel.Strip().Setup(ids);
    }
    // Works on the whole group, so it has to follow the loop that hands out the ids.
    if (GetSlotMachine()) ReelStripHelper::ApplyVariableSymbols(slotMachine->Info(), *reelGroup);
}

void ReelStripFeed::OnReelStripChanged() {
    if (GetSlotMachine()) Feed(slotMachine->Info().GetReelsAt(relatvieMachineItemIndex));
}

void ReelStripFeed::OnFilled() {
    for (const auto& preset : GetObject().GetAllBelow<ReelStripPresetInfo>(true)) presets.push_back(*preset);
}

void ReelStripFeed::OnCreated() {
    if (!GetSlotMachine()) return;
    slotMachine->OnReelStripChanged.Add(this, &ReelStripFeed::OnReelStripChanged);
    slotMachine->OnStateChange.Add(this, &ReelStripFeed::OnSlotMachineStageChange);
    // Feed is overloaded; the lambda picks the one that takes a mode.
    slotMachine->OnChangeReelMode.Add(this, [this](ReelMode mode) { Feed(mode); });
}

void ReelStripFeed::OnSlotMachineAwake() {
    if (!GetSlotMachine()) return;
    // The machine names its mode once the reels have filled themselves.
    Feed(ReelMode::Regular);
    // Each feed overrides the one before: a preset for free spins replaces the regular one, and
    // the server's strips come last so that they prevail.
    if (slotMachine->Info().FreespinTotalCount != 0) Feed(ReelMode::Free);
    if (slotMachine->Info().HasReels()) OnReelStripChanged();
}

void ReelStripFeed::OnSlotMachineStageChange(const std::string& state) {
    if (state != "SpinStopState" || !GetSlotMachine()) return;
    const SpinResult& result = slotMachine->Info().GetSpinResult();
    for (int32 reel = 0; reel < ReelColumns(); ++reel)
        SetStopIndex(reel, result.GetStopInfo(reel, relatvieMachineItemIndex).stopIndexOnReelStrip);
}

void ReelStripFeed::SetStopIndex(int32 reelIndex, int32 stopIndex) {
    // Sized on first use and again after ClearStopIndex. Reels that haven't been set yet hold -1,
    // and an index outside the group is ignored.
    if (stopIndexes.empty()) stopIndexes.assign(size_t(ReelColumns()), -1);
    if (reelIndex >= 0 && size_t(reelIndex) < stopIndexes.size()) stopIndexes[size_t(reelIndex)] = stopIndex;
}

int32 ReelStripFeed::GetStopIndex(int32 reelIndex) const {
    return reelIndex >= 0 && size_t(reelIndex) < stopIndexes.size() ? stopIndexes[size_t(reelIndex)] : -1;
}

}  // namespace slots
