#pragma once

#include "net/packets/shared/enums.h"
#include "table/model/types.h"

namespace table {

// Connects a table's key to a game server again, after a delay.
class MoveTableCommand {
public:
    MoveTableCommand(int64 gcKey, packets::_e_si_no siNumber, float delayTime);

    bool IsPlayNow() const;  // the delay has passed
    void Run() const;

private:
    int64 mGCKey;
    packets::_e_si_no mSiNumber;
    double mStartTime;  // real time
    float mDelayTime;
};

}  // namespace table
