/*
 * Runs a row of small rooms, each with reels and a spin counter of its own.
 * InitializeMiniSlotFeature hands out the spins and queues the rooms that have any; StartMiniSlot
 * opens the first, ChangeMiniSlot moves on to the next, and EndMiniSlot clears up. The open room
 * is currentMiniSlot, whose reels override those of the main machine, so SpinMiniSlot and the hit
 * effects need a room to be open. HitEffect matches the middle row against the pay table and
 * lights the place that fits.
 */
#include "slots/machines/1051/mini_slot_feature_1051.h"

#include <algorithm>
#include <set>

#include "app/text/term.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1051 {

using engine::Routine;
using engine::Seconds;

constexpr int32 PAYLINE_INDEX = 1;  // of three rows

// --- A room

void MiniSlot::ShowCount(int32 shown, const std::string& total) {
    counter->SetActive(totalSpinCount > 0);
    count->Set(std::to_string(shown));
    totalCount->Set(total);
}

// Each with other ones.
void MiniSlot::Furnish(int32 room) {
    IdList ids;
    for (const char* id : {"29", "26", "30", "0", "30", "28", "27", "29", "30"}) ids.push_back(id);
    // Room 3 starts at index 6, which is "27", and room 5 at 10 % 9 = 1, which is "26". Steps of 2
    // over 9 places give up to nine rooms different starts.
    std::rotate(ids.begin(), ids.begin() + room * 2 % 9, ids.end());
    reels->Show(ids);
}

void MiniSlot::SetSpins(int32 spins) {
    spinCount = 0;
    totalSpinCount = spins;
    ShowCount(0, "/" + std::to_string(spins));
    Play(spins > 0 ? "Lit" : "Rest");
}

void MiniSlot::AddSpin() {
    ++totalSpinCount;
    ShowCount(totalSpinCount, {});
    Play("AddSpin");
    SoundSystem::PlayEffect("slot_1051_light");
}

void MiniSlot::CountSpin() {
    ++spinCount;
    // The larger value keeps the display in step when more spins come than were announced: a sixth
    // of five reads 6/6.
    ShowCount(spinCount, "/" + std::to_string(std::max(spinCount, totalSpinCount)));
}

// --- One after the other

// The one that leans forward lies before the others.
void MiniSlotFeature1051::OnCreated() {
    Component::OnCreated();
    if (!miniSlotList.empty()) miniSlotList.front()->GetObject().Parent()->SetSorts();
}

void MiniSlotFeature1051::FurnishRooms() {
    for (size_t i = 0; i < miniSlotList.size(); ++i) miniSlotList[i]->Furnish(int32(i));
}

void MiniSlotFeature1051::InitializeMiniSlotFeature(std::span<const int64> allMiniSlotCountList) {
    constexpr int64 kMostSpins = 99;
    miniSlotQueue.clear();
    for (size_t i = 0; i < miniSlotList.size(); ++i) {
        // A missing entry counts as 0, and a count of 150 is cut to 99. Rooms without spins are
        // not queued, and the others keep the order of the list.
        const int64 count = i < allMiniSlotCountList.size() ? allMiniSlotCountList[i] : 0;
        miniSlotList[i]->SetSpins(int32(std::clamp<int64>(count, 0, kMostSpins)));
        if (count > 0) miniSlotQueue.push_back(miniSlotList[i]);
    }
    // The results need a room, whatever the server says of them.
    if (miniSlotQueue.empty()) miniSlotQueue.push_back(miniSlotList.front());
}

Routine MiniSlotFeature1051::StartMiniSlot(bool isEnterState) {
    payTablePanel->SetActive(true);
    PayTableIdleEffect();
    if (!isEnterState) co_await Seconds(miniSlotStartDelay);
    co_await OpenMiniSlot(isEnterState);
}

Routine MiniSlotFeature1051::ChangeMiniSlot() {
    // With no room left the current one stays open. The check also guards OpenMiniSlot, which
    // takes the front of the queue without looking.
    if (miniSlotQueue.empty()) co_return;
    co_await CloseMiniSlot();
    co_await OpenMiniSlot(false);
}

Routine MiniSlotFeature1051::EndMiniSlot() {
    // Closing still needs currentMiniSlot, so it is dropped only afterwards.
    co_await CloseMiniSlot();
    co_await Seconds(miniSlotEndDelay);
    miniSlotQueue.clear();
    currentMiniSlot = nullptr;
    for (const auto& slot : miniSlotList) slot->SetSpins(0);
    payTablePanel->SetActive(false);
}

Routine MiniSlotFeature1051::OpenMiniSlot(bool isEnterState) {
    currentMiniSlot = miniSlotQueue.front();
    miniSlotQueue.pop_front();
    Machine().MainMachine().SetOverrideReelGroup(currentMiniSlot->Reels(), false);
    currentMiniSlot->GetObject().SetOrder(1);
    currentMiniSlot->Play("Open", isEnterState ? 1 : 0);
    SoundSystem::PlayEffect("slot_1051_door");
    co_await Seconds(miniSlotOpenDelay);
}

Routine MiniSlotFeature1051::CloseMiniSlot() {
    currentMiniSlot->Play("Close");
    co_await Seconds(miniSlotCloseDelay);
    // Only after the delay, so that the counter stays up while the room closes.
    currentMiniSlot->SetSpins(0);
    currentMiniSlot->GetObject().SetOrder(0);
    Machine().MainMachine().ClearOverrideReelGroup(false);
}

// --- One spin

void MiniSlotFeature1051::SpinMiniSlot() {
    PayTableIdleEffect();
    currentMiniSlot->CountSpin();
    SoundSystem::PlayEffect("slot_1051_lever");
    ++currentMiniSlotSpinSoundIndex;
    if (!sfxMiniSlotSpinList.empty()) SoundSystem::PlayEffect(CurrentSpinSound());
    // The text gets copies of the numbers, so it keeps those of this spin whenever it is built.
    // Rooms are counted from 1 for the player.
    if (BottomUI* const bar = Machine().MachineUI())
        bar->SetSummary([room = GetCurrentMiniSlotIndex() + 1, spin = currentMiniSlot->spinCount,
                         spins = std::max(currentMiniSlot->spinCount, currentMiniSlot->totalSpinCount)] {
            return app::FillTerm("slot_1051_plays", room, spin, spins);
        });
}

void MiniSlotFeature1051::StopMiniSlotSpinSound() const {
    constexpr float kFade = 0.15f;  // seconds
    // The index moves on before a spin sound starts, so here it still points at the last one
    // started.
    if (currentMiniSlotSpinSoundIndex >= 0 && !sfxMiniSlotSpinList.empty() && SoundSystem::Get())
        SoundSystem::Get()->Stop(CurrentSpinSound(), kFade);
}

void MiniSlotFeature1051::HitEffect() {
    currentMiniSlot->Play("Hit");
    PayTableHitEffect();
}

void MiniSlotFeature1051::HitEndEffect() { currentMiniSlot->Play("Play"); }

int32 MiniSlotFeature1051::GetCurrentMiniSlotIndex() const {
    const auto found = std::ranges::find(miniSlotList, currentMiniSlot);
    return currentMiniSlot && found != miniSlotList.end() ? int32(found - miniSlotList.begin()) : -1;
}

MiniSlot* MiniSlotFeature1051::GetMiniSlot(int32 reel) const {
    return size_t(reel) < miniSlotList.size() ? miniSlotList[size_t(reel)].Get() : nullptr;
}

// --- What rooms pay

// A line of several symbols wants at least two of them; one alone has a line of its own.
int32 MiniSlotFeature1051::FindPaytableRow(const std::vector<std::string>& ids) {
    static const std::set<std::string> rows[] = {{"26", "27", "28"}, {"26"}, {"27"}, {"28"},
                                                 {"29", "30"},       {"29"}, {"30"}};
    std::set<std::string> shown(ids.begin(), ids.end());
    shown.erase("0");  // wild
    // Wilds alone get a row of their own, 7, one past the table.
    if (shown.empty()) return int32(std::size(rows));
    // Both sets are sorted, as includes requires. {26} skips row 0, which wants two kinds, and
    // takes row 1; {26, 28} takes row 0; {26, 29} fits none and gives -1.
    for (size_t i = 0; i < std::size(rows); ++i)
        if (std::ranges::includes(rows[i], shown) && (rows[i].size() == 1 || shown.size() > 1))
            return int32(i);
    return -1;
}

void MiniSlotFeature1051::PayTableHitEffect() {
    std::vector<std::string> ids;
    const ReelGroup& reels = *currentMiniSlot->Reels();
    for (int32 i = 0; i < reels.Column(); ++i)
        ids.push_back(reels.GetReel(i)->GetMainSymbol(PAYLINE_INDEX)->symbolID);
    // The list begins with what pays most.
    constexpr size_t kPlaceOfRow[] = {4, 1, 2, 3, 7, 5, 6, 0};
    // As size_t, -1 fails the check below and no light goes on. Row 7, all wild, lights place 0,
    // and row 0 lights place 4.
    const size_t row = size_t(FindPaytableRow(ids));
    if (row < std::size(kPlaceOfRow)) payTable.at(kPlaceOfRow[row])->SetActive(true);
}

void MiniSlotFeature1051::PayTableIdleEffect() {
    for (const auto& light : payTable) light->SetActive(false);
}

}  // namespace slots::machine1051
