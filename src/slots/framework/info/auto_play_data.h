#pragma once

#include <string>
#include <vector>

#include "slots/framework/info/slot_machine_info.h"

namespace slots {

// Auto play at one moment, for whoever follows it: the machine tells OnAutoPlayDataChange only what is news.
class AutoPlayData {
public:
    NESTED_ENUM(State, int, Off = 0, On = 1, Complete = 2)
    NESTED_ENUM(ConditionName, int, Spin = 0, CoinUp = 1, CoinDown = 2, Multiple = 3, Time = 4, Feature = 5)
    NESTED_ENUM(OffStateDetail, int, None = 0, ShortOfCoins = 1)

    struct ConditionData {
        ConditionName name{};
        State state{};
        int64 value = 0;  // as it was applied, or as the settings have it while it is off

        std::string ToString() const;
    };

    AutoPlayData() = default;
    AutoPlayData(const SlotMachineInfo& info, std::string name, PlayMode mode, bool isShortOfCoins);

    bool IsNewsAfter(const AutoPlayData& last) const;

    const std::vector<ConditionData>& GetAllConditions() const { return conditions; }
    std::vector<ConditionData> GetActiveConditions() const { return ConditionsIn(State::On); }
    std::vector<ConditionData> GetCompleteConditions() const { return ConditionsIn(State::Complete); }
    std::string ToString() const;  // for the log
    std::string ToJson() const;

    std::string slotID, slotName;
    State state{};
    OffStateDetail offStateDetail{};
    PlayMode autoPlayMode{};

private:
    std::vector<ConditionData> ConditionsIn(State wanted) const;

    std::vector<ConditionData> conditions;  // one for each name, in that order
};

}  // namespace slots
