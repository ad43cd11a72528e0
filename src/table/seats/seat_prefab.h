#pragma once

#include "engine/core/component.h"

namespace table {

// One place of a ring: where its player, dealer button, bet, winnings and outs go. Only the place at the
// bottom has a second set of anchors, for the player's own seat.
class SeatPrefab : public engine::Component {
public:
    using Anchor = engine::Ref<engine::Object>;

    Anchor GetTransformDealer(bool isMy) const { return isMy ? _trMyDealer : _trOtherDealer; }
    Anchor GetTransformPlayerSeat(bool isMy) const { return isMy ? _trMyPlayerSeat : _trOtherPlayerSeat; }
    Anchor GetTransformChip(bool isMy) const { return isMy ? _trMyChip : _trOtherChip; }
    Anchor GetTransformAcquiredChip(bool isMy) const {
        return isMy ? _trMyAcquiredChip : _trOtherAcquiredChip;
    }
    Anchor GetTransformOuts(bool isMy) const { return isMy ? _trMyOuts : _trOtherOuts; }

    Anchor odds_, bounty_;  // another player's

private:
    Anchor _trOtherDealer, _trOtherPlayerSeat, _trOtherChip, _trOtherAcquiredChip, _trOtherOuts;
    Anchor _trMyDealer, _trMyPlayerSeat, _trMyChip, _trMyAcquiredChip, _trMyOuts;
    EXPOSE(SeatPrefab, _trOtherDealer, _trOtherPlayerSeat, _trOtherChip, _trOtherAcquiredChip, _trOtherOuts,
           odds_, bounty_, _trMyDealer, _trMyPlayerSeat, _trMyChip, _trMyAcquiredChip, _trMyOuts)
};

}  // namespace table
