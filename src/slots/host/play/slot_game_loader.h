#pragma once

#include <functional>
#include <string>

#include "engine/core/component.h"
#include "net/packets/lobby/slot/slots.h"
#include "slots/framework/base/records.h"

namespace slots {

class SlotMachine;

// Opens a play: asks to enter, chooses the first bet, builds the machine.
class KRVSlotGameLoader : public engine::Component {
public:
    struct Data {
        std::string slotID;
        EnterData enterData;
        BetData betData;
        engine::Ref<SlotMachine> slotMachine;
    };
    using OnFailed = std::function<void(packets::_e_lcs_err_t)>;
    using OnProgress = std::function<void(float)>;  // 0 to 1

    // Ends with `data` complete. After a failure it never ends.
    engine::Routine Load(std::string slotID, engine::Ref<engine::Object> machineRoot, OnFailed failed,
                         OnProgress progress);

    // The least bet of which the balance holds no more than 500. Else the highest.
    static int64 ChooseFirstBet(const std::vector<int64>& bets, int64 balance);

    Data data;

private:
    void OnEnter(const packets::P_SLOT_ENTER_RES* reply);
    void OnBet(const packets::P_SLOT_BET_RES* reply);
    void Fail(packets::_e_lcs_err_t error);

    OnFailed onLoadFailed;
    bool entered = false, betSet = false;
    EXPOSE(KRVSlotGameLoader)
};

}  // namespace slots
