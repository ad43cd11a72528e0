#include "slots/machines/1042/link_feature_1042.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"
#include "slots/kit/jackpots.h"

namespace slots::machine1042 {

using engine::Ref;
using engine::Routine;
using engine::Seconds;

constexpr char kPinata[] = "19";
constexpr int32 MULTIPLY_VALUE = 5;  // of a super one's coins

static std::string AmountText(int64 value) {
    return StringUtils::ToGeneralKMB(SlotMachineUtils::CurrencyExchange(value));
}

void LinkFeature1042::Setup(SlotMachine& slotMachine) {
    slot = slotMachine;
    grid->OnHeld.Add(this, &LinkFeature1042::OnHeld);
}

void LinkFeature1042::Initialize(std::vector<std::string> startSymbolIDList, bool isSuperBonus) {
    isSuper = isSuperBonus;
    const auto groups = LinkMerge1042::GetMergeSymbolPos(slot->Info().extras);
    for (const std::vector<int32>& cells : groups)  // also what a super link is given
        for (const int32 cell : cells)
            if (size_t(cell) < startSymbolIDList.size()) startSymbolIDList[size_t(cell)] = kPinata;
    grid->Open(slot->MainMachine(), startSymbolIDList);
    respins->Open(slot->Info().LinkRespinRemainCount);
    OnPinataMerge(groups, true);
}

// --- A respin

std::vector<int32> LinkFeature1042::SpinStart() {
    respins->Use();
    return grid->PrepareSpin();
}

void LinkFeature1042::SpinStop() { grid->SortStops(slot->Info().GetSpinResult()); }

void LinkFeature1042::OnHeld(int32 /*cell*/, Symbol& symbol) {
    symbol.SetVisual(SymbolVisualType::Hit);
    SoundSystem::PlayEffect("slot_1042_giggle");
    respins->Refill();
}

Routine LinkFeature1042::SpinEnd() {
    if (slot->Info().IsLinkRespinEnd) co_return;
    if (OnPinataMerge(LinkMerge1042::GetMergeSymbolPos(slot->Info().extras), false))
        co_await Seconds(transitionTime);
}

// --- Joined piñatas

bool LinkFeature1042::OnPinataMerge(const std::vector<std::vector<int32>>& groups, bool init) {
    bool merged = false;
    for (size_t i = 0; i < groups.size(); ++i)
        if (groups[i].size() > 1) merged = Merge(groups[i], isSuper && i == 0, init) || merged;
    if (merged && !init) SoundSystem::PlayEffect("slot_1042_join");
    return merged;
}

// Those that it grows out of give way. One that is there already stays as it is.
bool LinkFeature1042::Merge(const std::vector<int32>& cells, bool isSuperOne, bool init) {
    for (const Ref<Pinata1042>& pinata : pinatas)
        if (pinata->CoveredCells() == cells) return false;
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
    for (const ResultSymbolInfo& result : results)
        if (result.pos.size() > 1) Merge(result.pos, result.visualIndex == 1, false);
    co_await Seconds(transitionTime);
    total->Open();
    co_await Seconds(resultStartDelayTime);
    for (const ResultSymbolInfo& result : results) {
        if (result.symbolList.empty())
            co_await OnResultNormal(result);
        else
            co_await OnResultMergePress(result);
    }
    co_await coinTexts->WaitForAll();
}

Routine LinkFeature1042::OnResultNormal(ResultSymbolInfo result) {
    SoundSystem::PlayEffect("slot_1042_bang", {.volume = 0.6f});
    Show(result.pos.front(), AmountText(result.value));
    OnMoveCoinText(result.pos.front(), result.value);
    co_await Seconds(normalResultDelayTime);
}

Routine LinkFeature1042::OnResultMergePress(ResultSymbolInfo result) {
    const int32 cell = result.pos.front();
    if (Pinata1042* const pinata = PinataOn(cell))
        co_await pinata->WaitForTouch(slot->ClosesByItself() ? autoCloseDuration : 0);
    SoundSystem::PlayEffect("slot_1042_bang");
    ShakeHelper::Shake("pinata");
    int64 sum = 0;
    for (const auto& [id, value] : result.symbolList) {
        sum = SlotMachineUtils::Add(sum, value);
        const int32 grade = LinkMerge1042::GetJackpotGrade(id);
        if (grade >= 0) {
            constexpr const char* kNames[] = {"GRAND", "MAJOR", "MINOR", "MINI"};
            Show(cell, kNames[grade]);
            co_await Seconds(jackpotDelayTime);
            co_await PresentJackpot(*slot, grade, value);
        } else {
            const bool isSuperOne = result.visualIndex == 1;
            Show(cell, isSuperOne ? AmountText(value / MULTIPLY_VALUE) + " ×5" : AmountText(value));
        }
        OnMoveCoinText(cell, value);
        co_await Seconds(prizeTime);
    }
    Show(cell, AmountText(sum));
    co_await Seconds(mergeResultDelayTime);
}

void LinkFeature1042::Show(int32 cell, const std::string& amount) {
    if (Pinata1042* const pinata = PinataOn(cell)) return pinata->ShowPrize(amount);
    if (Symbol* const symbol = grid->Held(cell)) {
        symbol->SetVisual(SymbolVisualType::Hit);
        symbol->ShowBadge(amount);
    }
}

void LinkFeature1042::OnMoveCoinText(int32 cell, int64 value) {
    const Pinata1042* const pinata = PinataOn(cell);
    const Symbol* const symbol = grid->Held(cell);
    const engine::Vec2 from = pinata   ? pinata->GetObject().WorldPosition()
                              : symbol ? symbol->GetObject().WorldPosition()
                                       : total->Target();
    coinTexts->Fly(from, total->Target(), [this, value] { total->Add(value); });
}

void LinkFeature1042::LinkEnd() {
    for (const Ref<Pinata1042>& pinata : pinatas) pinata->Release();
    total->Close();
    grid->Close();
}

}  // namespace slots::machine1042
