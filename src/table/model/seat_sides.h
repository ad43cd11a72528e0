// To which side of a seat things are drawn. The uses don't agree with each other, so each has its own line in
// seat_sides.cpp.
#pragma once

#include "table/model/types.h"

namespace table {

enum class UIDirection { Left, Center, Right, Top, Bottom, BottomLeft, BottomRight };

enum class SeatUse {
    SmallCards,  // as the seat's player sees it
    ChipText,
    Bet,     // where its chips fly
    Ui,      // TableCommonFuction::GetUIDirection
    Seat,    // TableCommonFuction::GetPlayerSeatDiretion
    Blind,   // the small blind's icon beside the dealer's button
    Action,  // the labels of the plate
    Flag,    // on the portrait
    Outs,    // the panel of outs
    Rit,     // the bubble of a proposal to run it several times
};

// Left for a seat that the ring doesn't have.
UIDirection SeatSide(SeatUse use, SeatRingType ringType, int32 displayIndex);

}  // namespace table
