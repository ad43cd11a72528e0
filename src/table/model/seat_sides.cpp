#include "table/model/seat_sides.h"

#include <string_view>

namespace table {
namespace {

// A letter for each display index, in the order of UIDirection: Left, Center, Right, Top, Bottom, bottom
// left, bottom right.
constexpr std::string_view kLetters = "LCRTBlr";

struct Sides {
    SeatUse use;
    std::string_view rings[size_t(SeatRingType::Max)];
};

// clang-format off
constexpr Sides kSides[] = {
    //               two   three  four    six       nine         two, all-in or fold
    {SeatUse::SmallCards, {"RR", "RRL", "LRRL", "LRRRLL", "RRRRRLLLL", "RR"}},
    {SeatUse::ChipText,   {"LR", "LLL", "LLLR", "LLLRRR", "LLLLRRRRR", "LR"}},
    {SeatUse::Bet,        {"BT", "LTR", "BLTR", "BLLTRR", "BLLLTRRRR", "BT"}},
    {SeatUse::Ui,   {"LL", "LLL", "LLLR", "LLLRRR", "LLLLLRRRR", "LL"}},
    {SeatUse::Seat, {"LR", "LLL", "RLLR", "LLLLRR", "LLLLLRRRR", "LR"}},
    {SeatUse::Blind,  {"LL", "RRL", "RLLR", "RLLLRR", "LLLLLRRRR", "LL"}},
    {SeatUse::Action, {"RL", "RLL", "LRLL", "RRRLLL", "RRRRLLLLL", "RL"}},
    {SeatUse::Flag,   {"LL", "LLR", "RLLR", "RLLLRR", "LLLLLRRRR", "LL"}},
    {SeatUse::Outs,   {"LR", "LRR", "RLRR", "RLLRRR", "LLLLRRRRR", "LR"}},
    {SeatUse::Rit,    {"RR", "RRR", "RRRR", "RRRRLL", "RRRRRLLLL", "RR"}},
};
// clang-format on

}  // namespace

UIDirection SeatSide(SeatUse use, SeatRingType ringType, int32 displayIndex) {
    for (const Sides& sides : kSides) {
        if (sides.use != use || size_t(ringType) >= std::size(sides.rings)) continue;
        const std::string_view ring = sides.rings[size_t(ringType)];
        if (size_t(displayIndex) < ring.size()) return UIDirection(kLetters.find(ring[size_t(displayIndex)]));
    }
    return UIDirection::Left;
}

}  // namespace table
