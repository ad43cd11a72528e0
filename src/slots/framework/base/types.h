#pragma once

#include "net/packets/core/enumeration.h"

// What machines, reels, popups and bars name alike.
namespace slots {

using packets::int32;
using packets::int64;

// Layouts write the settings of these types by name; several flags as the sum of their numbers.
template <class Enum>
requires std::is_enum_v<Enum> && requires { MembersText(Enum{}); }
bool ParseSetting(std::string_view text, Enum& setting) {
    const std::optional<Enum> value = packets::FromText<Enum>(text);
    if (value) setting = *value;
    return value.has_value();
}
template <class Enum>
requires std::is_enum_v<Enum> && requires { MembersText(Enum{}); }
std::string PrintSetting(Enum setting) { return packets::ToText(setting); }

ENUM(ReelMode, int, None = 0, Regular = 1, Free = 2, RespinOnRegular = 3, RespinOnFree = 4, LinkRespin = 5)
// Of a win, by how many times the total bet it is. From Big on it has a popup.
ENUM(WinGrade, int, None = 0, Normal = 1, Mini = 2, Big = 3, Huge = 4, Mega = 5, Epic = 6)
ENUM(PlayMode, int, Normal = 0, Fast = 10, Turbo = 20)

ENUM(JackpotWinType, int, Normal = 0, Feature = 1, ExcludeHitWin = 2)
ENUM(SlotOrientationType, int, Landscape = 0, Portrait = 1)
ENUM(MachineUiType, int, General = 0, Keno = 200)
ENUM(MachineUISkin, int, Default = 0, Lumbra = 10, A1 = 20, A1_Lounge = 21)
ENUM(PaytableType, int, General = 0, A1_Lobby = 100, A1_Lounge = 110)
ENUM(RespinResultType, int, None = 0, PerSpin = 1, AllSpins = 2)
// On keeps a feature's popups open until the player closes them.
ENUM(HoldType, int, On = 0, Off = 1, Auto = 2)

// How winning lines repeat until the next spin.
FLAGS(WinningLinesRepeatType, int, AllLines = 1, SingleLine = 2, JackpotSymbols = 4)
// Bit n leaves the wins of feature n out of the lines.
FLAGS(PaylineIgnoreType, int, Normal = 1, Feature1 = 2, Feature2 = 4, Feature3 = 8, Featuer4 = 16)
// Whether wins of a feature are left out.
inline bool Ignores(PaylineIgnoreType ignore, int32 feature) {
    return uint32_t(ignore) & (1u << (uint32_t(feature) % 32));
}

// A cell of the window. Row 0 is the bottom one; the server's flat lists begin with the top row.
struct SymbolPosition {
    int32 reelIndex = 0;
    int32 mainIndex = 0;
    friend bool operator==(const SymbolPosition&, const SymbolPosition&) = default;
};

// Where a reel stops.
struct ReelStopInfo {
    int32 machineIndex = 0;
    int32 reelIndex = 0;
    int32 stopIndexOnReelStrip = 0;
    int32 nudgeCount = 0;
};

}  // namespace slots
