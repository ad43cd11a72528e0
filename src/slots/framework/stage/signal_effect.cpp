/*
 * Picks and plays short announcements while a machine waits. OnSlotMachineAwake sorts the items
 * below into two lists, and must run before Play can find any. Play takes the first item whose
 * IsValid agrees and gives it to Run, which starts Signal in the item's own slot and waits
 * separately for the machine's sake. Signal raises the events, shows the item and clears up
 * through Stop.
 */
#include "slots/framework/stage/signal_effect.h"

#include "engine/data/random.h"
#include "engine/data/text.h"
#include "slots/framework/core/machine_base.h"
#include "slots/framework/info/slot_machine_info.h"

namespace slots {

using engine::Ref;
using engine::Routine;

namespace {

// The first test matters for a probability of 0, which a draw of exactly 0 would otherwise pass.
bool DrawLots(float probability) { return probability > 0 && engine::RandomFraction() <= probability; }

// The win conditions overlap: a Mega win also meets Bigwin and HugeWin, so the rarer item should
// come first in the layout. None is never met here, and needs a custom condition or forcePlayOnce.
bool Holds(SpinCondition condition, const SlotMachineInfo& info) {
    const WinGrade grade = info.GetSpinResult().WinGrade;
    switch (condition) {
        case SpinCondition::Bigwin:
            return grade >= WinGrade::Big;
        case SpinCondition::HugeWin:
            return grade >= WinGrade::Huge;
        case SpinCondition::MegaWin:
            return grade >= WinGrade::Mega;
        case SpinCondition::EpicWin:
            return grade >= WinGrade::Epic;
        case SpinCondition::FreeGame:
            return info.IsFreespinStart && !info.IsFreespinRestart;
        case SpinCondition::ExtraFreeSpin:
            return info.IsExtraSpin;
        case SpinCondition::LinkGame:
            return info.IsLinkRespinStart;
        case SpinCondition::None:
            break;
    }
    return false;
}

// All conditions share one status, and a single Failure is final. Without conditions the result
// would be true, which is why the caller checks for an empty list first.
bool Agree(const SpinConditionItem& item) {
    CustomConditionStatus status;
    for (const auto& condition : item.customConditions) condition(status);
    return status.IsValid();
}

}  // namespace

// --- Items

bool BaseSignalItem::BindEvent(std::string_view event, const Handler& handler) {
    if (event == "OnSignalStart") return BindTo(OnSignalStart, handler);
    if (event == "OnSignalStartAfterDelay") return BindTo(OnSignalStartAfterDelay, handler);
    return event == "OnSignalEnd" && BindTo(OnSignalEnd, handler);
}

// Asking has effects: it uses up forcePlayOnce and draws lots, so ask once per chance to play.
// Each condition draws for itself, so two that hold at 0.5 give the item two tries.
bool SpinSignalItem::IsValid(const MachineBase& machine) {
    for (const SpinConditionItem& item : conditions) {
        const bool forced = std::exchange(forcePlayOnce, false);
        const bool passed = item.customConditions.empty() ? forced : Agree(item);
        if ((passed || Holds(item.condition, machine.Info())) && DrawLots(item.probability)) return true;
    }
    return false;
}

bool BigwinSignalItem::IsValid(const MachineBase&) { return DrawLots(probability); }

// --- SignalEffect

void SignalEffect::OnSlotMachineAwake() {
    slotMachine = GetObject().GetAbove<MachineBase>();
    // Cleared first, so that waking again doesn't enter the items twice.
    spinList.clear();
    bigwinList.clear();
    // The order in which items are found is their order of precedence in Play.
    for (const Ref<BaseSignalItem>& item : GetObject().GetAllBelow<BaseSignalItem>(true))
        (item->Is("SpinSignalItem") ? spinList : bigwinList).push_back(item);
}

const SignalEffect::ItemList& SignalEffect::GetItemList(SignalPosition position) const {
    return position == SignalPosition::Spin ? spinList : bigwinList;
}

Ref<BaseSignalItem> SignalEffect::GetItem(SignalPosition position, std::string_view id) const {
    if (id.empty()) return {};
    for (const Ref<BaseSignalItem>& item : GetItemList(position))
        if (item && item->id == id) return item;
    return {};
}

Ref<BaseSignalItem> SignalEffect::GetItem(SignalPosition position, int index) const {
    const ItemList& list = GetItemList(position);
    return index >= 0 && index < int(list.size()) ? list[size_t(index)] : Ref<BaseSignalItem>();
}

bool SignalEffect::IsTurbo() const {
    // No machine counts as turbo, which makes both Play methods leave before they dereference
    // slotMachine.
    return !slotMachine || slotMachine->CurrentPlayModeInProgress() == PlayMode::Turbo;
}

Routine SignalEffect::Play(SignalPosition position) {
    if (IsTurbo()) co_return;
    // Stops at the first valid item, so those after it draw no lots and keep their forcePlayOnce.
    for (const Ref<BaseSignalItem>& item : GetItemList(position)) {
        if (!item || !item->IsValid(*slotMachine)) continue;
        co_await Run(item);
        co_return;
    }
}

Routine SignalEffect::Play(Ref<BaseSignalItem> item) {
    if (IsTurbo()) co_return;
    if (!item)
        engine::LogWarning("SignalEffect - Play : item이 null 입니다.");
    else if (item->IsValid(*slotMachine))
        co_await Run(item);
}

Routine SignalEffect::Run(Ref<BaseSignalItem> item) {
    // Read before the signal starts, since its handlers may remove the item; nothing below touches
    // the item once it runs. With delay 0.2, lifeTime 1 and duration 1.5 the machine goes on after
    // 1.2 seconds, while the item shows until 1.7.
    const float wait = item->delay + item->lifeTime;
    // Ends an earlier run of the same item that may still be showing.
    Stop(item);
    item->signal.Restart(*this, Signal(item));
    if (wait > 0) co_await engine::Seconds(wait);
}

Routine SignalEffect::Signal(Ref<BaseSignalItem> item) {
    item->OnSignalStart.Raise();
    if (item->delay > 0) co_await engine::Seconds(item->delay);
    // The item can be destroyed during a wait, so it is checked after each one.
    if (!item) co_return;
    item->OnSignalStartAfterDelay.Raise();
    item->Show();
    if (item->sound) item->sound->Play();
    co_await engine::Seconds(item->duration);
    if (!item) co_return;
    const auto sounds = SoundSystem::Get();
    if (item->sound && sounds) sounds->Stop(item->sound->Key(), 0.3f);
    item->OnSignalEnd.Raise();
    Stop(item);
}

// Raises no OnSignalEnd, so a listener can't count on that event for a signal that is cut short.
void SignalEffect::Stop(Ref<BaseSignalItem> item) {
    if (!item) return;
    item->signal.Stop();
    item->Hide();
    item->forcePlayOnce = false;
}

void SignalEffect::StopAll() {
    for (const ItemList* list : {&spinList, &bigwinList})
        for (const Ref<BaseSignalItem>& item : *list) Stop(item);
}

// --- Settings

bool ParseSetting(std::string_view text, SpinConditionItem& item) {
    const std::string_view condition = engine::TakePart(text, ' ');
    // Without a second word the probability keeps the value it had, 1 by default.
    return ParseSetting(condition, item.condition) &&
           (text.empty() || engine::ReadSetting(engine::Trim(text), item.probability));
}

std::string PrintSetting(const SpinConditionItem& item) {
    return fmt::format("{} {}", packets::ToText(item.condition), item.probability);
}

}  // namespace slots
