// The ring: how many seats it has, and where the server's seats are drawn.
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace table::TableCommonFuction {
namespace {

constexpr float kUsualWayPoint = 0.8f;

struct Ring {
    int32 seats = 0;
    int32 my_place = 0;        // at the bottom
    float way_points[9] = {};  // by place; 0 stands for the usual one
};

// In the order of SeatRingType.
constexpr Ring kRings[] = {
    {2, 1, {0.6f}},
    {3, 1},
    {4, 2},
    {6, 3, {0.6f, 0, 0, 0, 0, 0.3f}},
    {9, 4, {0.75f, 0.55f, 0.65f, 0.85f, 0.7f, 0.8f, 0.65f, 0.3f, 0.6f}},
    {2, 1, {0.6f}},
};

// A type outside kRings, such as a negative one that the cast turns into a huge index, gives an
// empty ring: 0 seats, place 0 and no way points.
Ring RingOf(SeatRingType type) { return size_t(type) < std::size(kRings) ? kRings[size_t(type)] : Ring(); }

int32 MyRealSeat(const TableInfo& table) {
    const SeatPtr seat = table.GetMySeatInfo();
    return seat ? seat->mRealSeatIndex : -1;
}

}  // namespace

// Sizes in between round up: 5 gives SixMax, 7 and 8 give FullRing. Counts below 2 end up
// heads-up.
SeatRingType GetSeatRingType(int32 seatCount, bool isAOF) {
    if (seatCount <= 2) return isAOF ? SeatRingType::HeadsUpAof : SeatRingType::HeadsUp;
    if (seatCount == 3) return SeatRingType::ThreeMax;
    if (seatCount == 4) return SeatRingType::FourMax;
    return seatCount <= 6 ? SeatRingType::SixMax : SeatRingType::FullRing;
}

int32 GetSeatCount(SeatRingType ringType) { return RingOf(ringType).seats; }

int32 GetMyDisplaySeatIndex(SeatRingType ringType) { return RingOf(ringType).my_place; }

// With six seats the player's place is 3. From real seat 5 the offset is 3 - 5 = -2, and
// GetShiftSeat then takes seat 5 to place 3. A negative seat means that he has none, and the ring
// isn't turned.
int32 GetRealToDisplaySeatOffset(SeatRingType ringType, int32 myPlayerRealSeat) {
    return myPlayerRealSeat < 0 ? 0 : GetMyDisplaySeatIndex(ringType) - myPlayerRealSeat;
}

int32 ConvertToDisplaySeatIndex(int32 realSeat, const TableInfo& tableInfo) {
    return tableInfo.GetShiftSeat(GetRealToDisplaySeatOffset(tableInfo.mRingType, MyRealSeat(tableInfo)),
                                  realSeat);
}

int32 ConvertToDisplaySeatIndex(int32 realSeat, const TablePtr& tableInfo) {
    return tableInfo ? ConvertToDisplaySeatIndex(realSeat, *tableInfo) : realSeat;
}

// Here the player's own seat goes to place 0 instead of the ring's my_place.
int32 ConvertToDisplaySeatIndex_OFC(int32 realSeat, const TablePtr& tableInfo) {
    if (!tableInfo || MyRealSeat(*tableInfo) < 0) return realSeat;
    return tableInfo->GetShiftSeat(-MyRealSeat(*tableInfo), realSeat);
}

// The seat after the button, wrapping to 0: of nine seats, 8 is followed by 0. It doesn't check
// whether anyone sits there.
int32 GetFirstCardDeaingSeatIndex(int32 dealerButtonIndex, SeatRingType ringType) {
    const int32 next = dealerButtonIndex + 1;
    return next > 0 && next < GetSeatCount(ringType) ? next : 0;
}

float GetWayPointRate(SeatRingType ringType, int32 seatIndex) {
    const Ring ring = RingOf(ringType);
    const float own = seatIndex >= 0 && seatIndex < ring.seats ? ring.way_points[seatIndex] : 0;
    return own > 0 ? own : kUsualWayPoint;
}

}  // namespace table::TableCommonFuction
