/*
 * Runs the link respins from the server's extras and pays the piñatas at the end. Setup comes
 * first, then Initialize; each respin goes through SpinStart, SpinStop and SpinEnd, and OnResult
 * and LinkEnd finish the link. Joined groups are decoded by LinkMerge1042 and laid over the grid
 * by a fixed pool of Pinata1042 objects, where a piñata with no covered cells is free. A cell
 * without one falls back to the symbol held in the grid. Amounts leave through onDispatchGetCoin.
 */
#include "slots/machines/1042/link_feature_1042.h"

#include "app/text/term.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"
#include "slots/kit/jackpots.h"
#include "slots/kit/until_or_after.h"

namespace slots::machine1042 {

using engine::Ref;
using engine::Routine;
using engine::Seconds;

constexpr char pinataSymbolID[] = "19";
constexpr char bigMergeSound[] = "slot_1042_bang", reverseMoveSound[] = "slot_1042_rustle",
               bigReelSpin[] = "slot_1042_reel", resultCoinSound[] = "slot_win_more";
constexpr int32 MULTIPLY_VALUE = 5;    // of a super one's coins
constexpr int32 SUPUER_BONUS_ADD = 2;  // respins of a super link that come with its piñata

// Has to run before Initialize, which reads the server's state through slot.
void LinkFeature1042::Setup(SlotMachine& slotMachine) {
    slot = slotMachine;
    grid->OnHeld.Add(this, &LinkFeature1042::OnHeld);
}

void LinkFeature1042::Initialize(std::vector<std::string> startSymbolIDList, bool isSuperBonus, bool begins) {
    isSuper = isSuperBonus;
    // As a super link begins, its extra respins are held back so that they can be seen to arrive.
    // If the server says 5, the counter opens at 3, and SetSuperBonusMerge later adds the missing
    // 2.
    const int32 remains = slot->Info().LinkRespinRemainCount,
                later = begins && isSuper ? SUPUER_BONUS_ADD : 0;
    const auto groups = LinkMerge1042::GetMergeSymbolPos(slot->Info().extras);
    // Cells of a group are given the piñata symbol whatever the start list says, so the grid has
    // something to hold beneath each cover. Cells beyond the list are skipped.
    for (const std::vector<int32>& cells : groups)
        for (const int32 cell : cells)
            if (size_t(cell) < startSymbolIDList.size()) startSymbolIDList[size_t(cell)] = pinataSymbolID;
    grid->Open(slot->MainMachine(), startSymbolIDList);
    respins->Open(std::max(remains - later, 0));
    // On a return in the middle, joined piñatas are put back at rest and without sound. At a
    // beginning they are left to SetSuperBonusMerge.
    if (!begins) OnPinataMerge(groups, true);
}

Routine LinkFeature1042::SetSuperBonusMerge() {
    if (!isSuper) co_return;
    OnPinataMerge(LinkMerge1042::GetMergeSymbolPos(slot->Info().extras), false);
    co_await Seconds(transitionTime);
    UpdateRespinCount();
    co_await Seconds(transitionTime);
}

// --- A respin

std::vector<int32> LinkFeature1042::SpinStart() {
    respins->Use();
    return grid->PrepareSpin();
}

void LinkFeature1042::SpinStop() { grid->SortStops(slot->Info().GetSpinResult()); }

void LinkFeature1042::OnHeld(int32 /*cell*/, Symbol& symbol) {
    // The counter is brought up to date as each symbol is held, so SpinEnd only corrects what
    // still differs.
    symbol.SetVisual(SymbolVisualType::Hit);
    SoundSystem::PlayEffect("slot_1042_giggle");
    UpdateRespinCount();
}

// The server says how many there are. Piñatas that leave no cell open bring none.
void LinkFeature1042::UpdateRespinCount() {
    // Works on the difference to the counter shown: with 2 left and 3 from the server, one is
    // added. With 3 left and 1 from the server, the counter is opened again at 1, unless the link
    // has ended.
    const int32 more = slot->Info().LinkRespinRemainCount - respins->Left();
    if (more > 0) respins->Add(more);
    if (more < 0 && !slot->Info().IsLinkRespinEnd) respins->Open(respins->Left() + more);
}

Routine LinkFeature1042::SpinEnd() {
    // After the last respin OnResult does the joining, from the result records.
    if (slot->Info().IsLinkRespinEnd) co_return;
    UpdateRespinCount();
    if (OnPinataMerge(LinkMerge1042::GetMergeSymbolPos(slot->Info().extras), false))
        co_await Seconds(transitionTime);
}

// --- Joined piñatas

bool LinkFeature1042::OnPinataMerge(const std::vector<std::vector<int32>>& groups, bool init) {
    bool merged = false;
    // Groups of one cell stay plain symbols. In a super link only the first group is the super
    // one, so the order of the extras matters.
    for (size_t i = 0; i < groups.size(); ++i)
        if (groups[i].size() > 1 && OnMergeSymbol(groups[i], isSuper && i == 0, init)) {
            merged = true;
            if (!init) OnMergeSound(groups[i].size());
        }
    return merged;
}

// The larger, the deeper.
void LinkFeature1042::OnMergeSound(size_t cells) {
    // Two to four cells play at 1.25, five to twelve at 1, and thirteen or more at 0.8.
    constexpr size_t kMiddle = 5, kLarge = 13;
    const float pitch = cells < kMiddle ? 1.25f : cells < kLarge ? 1 : 0.8f;
    SoundSystem::PlayEffect("slot_1042_join", {.pitch = pitch});
}

// Those that it grows out of give way. One that is there already stays as it is.
bool LinkFeature1042::OnMergeSymbol(const std::vector<int32>& cells, bool isSuperOne, bool init) {
    // Compares the lists element by element, which works because cells are decoded in rising
    // order. The false answer also spares the caller the sound and the wait.
    for (const Ref<Pinata1042>& pinata : pinatas)
        if (pinata->CoveredCells() == cells) return false;
    // Release must come before the search below, because it empties the covered list by which a
    // free piñata is known. The search can therefore fail only if none gave way here.
    for (const int32 cell : cells)
        if (Pinata1042* const before = PinataOn(cell)) before->Release();
    const auto unused = std::find_if(pinatas.begin(), pinatas.end(),
                                     [](const auto& pinata) { return pinata->CoveredCells().empty(); });
    if (unused == pinatas.end()) return false;
    for (const int32 cell : cells)
        if (Symbol* const symbol = grid->Held(cell)) symbol->GetObject().SetActive(false);
    (*unused)->Cover(cells, isSuperOne, init);
    return true;
}

Pinata1042* LinkFeature1042::PinataOn(int32 cell) const {
    for (const Ref<Pinata1042>& pinata : pinatas) {
        const std::vector<int32>& cells = pinata->CoveredCells();
        if (std::find(cells.begin(), cells.end(), cell) != cells.end()) return pinata.Get();
    }
    return nullptr;
}

// --- What they hold

Routine LinkFeature1042::OnResult() {
    const std::vector<ResultSymbolInfo> results = LinkMerge1042::SetResultMerge(slot->Info().extras);
    respins->Close();
    // Joins whatever the last respin completed; groups that are already covered are left alone.
    for (const ResultSymbolInfo& result : results)
        if (result.pos.size() > 1) OnMergeSymbol(result.pos, result.visualIndex == 1, false);
    co_await Seconds(transitionTime);
    co_await Seconds(resultStartDelayTime);
    for (const ResultSymbolInfo& result : results) {
        if (result.symbolList.empty())
            co_await OnResultNormal(result);
        else
            co_await OnResultMergePress(result);
    }
}

Routine LinkFeature1042::OnResultNormal(ResultSymbolInfo result) {
    // One cell gives 1.3, two 1.15 and three 1, so larger ones sound deeper. The list of cells is
    // not empty, since SetResultMerge drops records without a valid rectangle.
    const float pitch = 1.45f - 0.15f * float(result.pos.size());
    SoundSystem::PlayEffect(bigMergeSound, {.volume = 0.6f, .pitch = pitch});
    Show(result.pos.front(), SlotMachineUtils::ShortCoins(result.value));
    onDispatchGetCoin.Raise(result.value);
    co_await Seconds(normalResultDelayTime);
}

// Its prizes roll by on a strip, after their title, and fly to the sum, which comes back to it.
Routine LinkFeature1042::OnResultMergePress(ResultSymbolInfo result) {
    const int32 cell = result.pos.front();
    // Waits for a touch without limit unless the machine closes things by itself; then
    // autoCloseDuration ends the wait.
    if (Pinata1042* const pinata = PinataOn(cell))
        co_await pinata->WaitForTouch(slot->ClosesByItself() ? autoCloseDuration : kNever);
    SoundSystem::PlayEffect(bigMergeSound);
    ShakeHelper::Shake("pinata");
    Show(cell, app::TextOfTerm("slot_1042_title").value_or(""));
    bottomUI->SetNum(LinkMerge1042::GetAvailableJackpots(result.pos.size()));
    int64 sum = 0;
    for (const auto& [id, value] : result.symbolList) {
        sum = SlotMachineUtils::Add(sum, value);
        const int32 grade = LinkMerge1042::GetJackpotGrade(id);
        if (grade >= 0) {
            constexpr const char* kNames[] = {"GRAND", "MAJOR", "MINOR", "MINI"};
            co_await MoveReel(cell, kNames[grade]);
            co_await Seconds(jackpotDelayTime);
            co_await PresentJackpot(*slot, grade, value);
        } else {
            // The value already includes the factor: 500 rolls by as 100 ×5, while the full 500
            // goes to the sum.
            const bool isSuperOne = result.visualIndex == 1;
            co_await MoveReel(cell, isSuperOne ? SlotMachineUtils::ShortCoins(value / MULTIPLY_VALUE) + " ×5"
                                               : SlotMachineUtils::ShortCoins(value));
        }
        OnMoveCoinText(cell, value);
        co_await Seconds(prizeTime);
    }
    // All prizes must have landed before Empty takes the total off, or a late one would be added
    // to an emptied panel.
    co_await coinTexts->WaitForAll();
    co_await Seconds(resultDelayTime);
    SoundSystem::PlayEffect(reverseMoveSound);
    bottomUI->Empty(resultDelayTime);
    co_await coinTexts->WaitForFly(bottomUI->Target(), PlaceOf(cell));
    bottomUI->Close();
    SoundSystem::PlayEffect(resultCoinSound);
    co_await MoveReel(cell, SlotMachineUtils::ShortCoins(sum));
    // Raised once with the whole sum, not for each coin prize on the way.
    onDispatchGetCoin.Raise(sum);
    co_await Seconds(mergeResultDelayTime);
}

// Prefers the piñata over the cell, then the held symbol; with neither, nothing is shown.
void LinkFeature1042::Show(int32 cell, const std::string& amount) {
    if (Pinata1042* const pinata = PinataOn(cell)) return pinata->ShowPrize(amount);
    if (Symbol* const symbol = grid->Held(cell)) {
        symbol->SetVisual(SymbolVisualType::Hit);
        symbol->ShowBadge(amount);
    }
}

// Only a piñata has a strip to wait for. A single symbol changes its badge and the routine goes on
// at once.
Routine LinkFeature1042::MoveReel(int32 cell, std::string amount) {
    SoundSystem::PlayEffect(bigReelSpin);
    if (Pinata1042* const pinata = PinataOn(cell))
        co_await pinata->ReelNext(std::move(amount));
    else
        Show(cell, amount);
}

void LinkFeature1042::OnMoveCoinText(int32 cell, int64 value) {
    coinTexts->Fly(PlaceOf(cell), bottomUI->Target(), [this, value] { bottomUI->Add(value); });
}

// Falls back to the panel's own target, so a flight has a place even for an empty cell.
engine::Vec2 LinkFeature1042::PlaceOf(int32 cell) const {
    const Pinata1042* const pinata = PinataOn(cell);
    const Symbol* const symbol = grid->Held(cell);
    return pinata   ? pinata->GetObject().WorldPosition()
           : symbol ? symbol->GetObject().WorldPosition()
                    : bottomUI->Target();
}

void LinkFeature1042::LinkEnd() {
    // Emptying the covered lists makes the whole pool free for the next link.
    for (const Ref<Pinata1042>& pinata : pinatas) pinata->Release();
    bottomUI->Close();
    grid->Close();
}

}  // namespace slots::machine1042
