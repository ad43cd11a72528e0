#pragma once

#include <string_view>

#include "net/packets/game/records.h"
#include "table/model/types.h"

namespace table {

// The sound number with which a seat says its action; -1 for none. The player has the voice of the settings,
// others that of their avatar, or that of their seat if they have a picture of their own.
int32 VoiceSound(packets::_e_select_flag flag, bool isMySeat, std::string_view avatar, int32 seatIdx);
void PlayVoiceSound(packets::_e_select_flag flag, bool isMySeat, std::string_view avatar, int32 seatIdx);

}  // namespace table
