#pragma once

#include "engine/ui/widget.h"
#include "slots/framework/base/sound/sound_player.h"

namespace slots {

class MachineBase;

enum class SignalPosition { Spin, BigWin };

// Handed to a machine's own conditions, which may refuse.
class CustomConditionStatus {
public:
    bool IsValid() const { return isValid; }
    void Failure() { isValid = false; }

private:
    bool isValid = true;
};

// What a spin must bring for a signal: the win is as great as that or greater, or the feature begins.
ENUM(SpinCondition, int, None = 0, Bigwin = 10, HugeWin = 11, MegaWin = 12, EpicWin = 13, FreeGame = 20,
     ExtraFreeSpin = 21, LinkGame = 22)

struct SpinConditionItem {
    SpinCondition condition = SpinCondition::None;
    float probability = 1;
    // Of the machine, which adds them when it awakes. Where they agree, the condition above isn't asked.
    std::vector<std::function<void(CustomConditionStatus&)>> customConditions;
};
// "FreeGame", or "MegaWin 0.5" with so much probability.
bool ParseSetting(std::string_view text, SpinConditionItem& item);
std::string PrintSetting(const SpinConditionItem& item);

// A short announcement while the machine waits. Its object, with all that is below, is what shows.
class BaseSignalItem : public engine::Widget {
public:
    virtual bool IsValid(const MachineBase& machine) = 0;  // draws lots

    std::string id;
    float delay = 0;
    float duration = 1;  // that it shows, after the delay
    float lifeTime = 1;  // that the machine waits, after the delay
    engine::Ref<SoundPlayer> sound;
    bool forcePlayOnce = false;
    engine::Event<> OnSignalStart, OnSignalStartAfterDelay, OnSignalEnd;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;

private:
    friend class SignalEffect;
    engine::RoutineSlot signal;
    EXPOSE(BaseSignalItem, id, delay, duration, lifeTime, sound)
};

class SpinSignalItem : public BaseSignalItem {
public:
    bool IsValid(const MachineBase& machine) override;

    std::vector<SpinConditionItem> conditions;  // any of them
    EXPOSE(SpinSignalItem, conditions)
};

class BigwinSignalItem : public BaseSignalItem {
public:
    bool IsValid(const MachineBase& machine) override;

    float probability = 1;
    EXPOSE(BigwinSignalItem, probability)
};

// The signals of a machine: some before its reels stop, some before it shows a big win. The first that is
// valid plays.
//
//     <SignalEffect>
//       <SpinSignalItem conditions="FreeGame 0.5" delay="0.2" duration="1.5" lifeTime="1.5"> ...
//       </SpinSignalItem> <BigwinSignalItem probability="0.3"> ... </BigwinSignalItem>
//     </SignalEffect>
class SignalEffect : public engine::Component {
public:
    using ItemList = std::vector<engine::Ref<BaseSignalItem>>;

    void OnSlotMachineAwake();
    const ItemList& GetItemList(SignalPosition position) const;
    engine::Ref<BaseSignalItem> GetItem(SignalPosition position, std::string_view id) const;
    engine::Ref<BaseSignalItem> GetItem(SignalPosition position, int index) const;

    // Whatever the spin brings, the next time.
    template <class Key>
    void ForcePlayOnce(SignalPosition position, Key item) {
        if (const engine::Ref<BaseSignalItem> found = GetItem(position, item)) found->forcePlayOnce = true;
    }
    // Each waits as long as the machine shall.
    engine::Routine Play(SignalPosition position);
    engine::Routine Play(engine::Ref<BaseSignalItem> item);
    void Stop(engine::Ref<BaseSignalItem> item);
    void StopAll();

private:
    bool IsTurbo() const;
    engine::Routine Run(engine::Ref<BaseSignalItem> item);
    engine::Routine Signal(engine::Ref<BaseSignalItem> item);

    engine::Ref<MachineBase> slotMachine;
    ItemList spinList, bigwinList;
    EXPOSE(SignalEffect, OnSlotMachineAwake)
};

}  // namespace slots
