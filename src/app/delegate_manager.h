#pragma once

#include <map>
#include <vector>

#include "engine/core/event.h"
#include "net/packets/core/enumeration.h"
#include "studio/singleton.h"

namespace app {

ENUM(eDelegateEnum, int, None, UpdateTimeChipInfo, UpdateTimeChipGaugeInfo, UpdateTimeChipCurrency,
     UpdateMyTurn, UpdateEndGame, UpdateGameSetting, UpdateShowBBChip, ChangedStreamingMode)

// Tells screens to look again, now or after a while of real time. What carries values is a signal: see
// signal_manager.h.
class DelegateManager : public studio::QNMonoSingleton<DelegateManager> {
public:
    // Adding the same operation again moves it to the end. It ends with its owner.
    template <class Owner, class Base>
    void AddListener(eDelegateEnum id, Owner* owner, void (Base::*operation)()) {
        events_[id].Add(owner, operation);
    }
    template <class Owner, class Base>
    void RemoveListener(eDelegateEnum id, Owner* owner, void (Base::*operation)()) {
        events_[id].Remove(owner, operation);
    }
    // Seconds. Delayed ones come in the order in which they were asked for, where several are due in one
    // frame.
    void Emit(eDelegateEnum id, double delay = 0);

    void OnCreated() override;

private:
    struct Delayed {
        eDelegateEnum id;
        double end_time;
    };
    void CheckEmitDelayInfo();

    std::vector<Delayed> delayed_;
    std::map<eDelegateEnum, engine::Event<>> events_;
};

}  // namespace app
