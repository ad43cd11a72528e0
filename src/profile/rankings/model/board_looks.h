#pragma once

#include "net/packets/shared/enums.h"

namespace rankings {

// Each kind of ranking has a colour and a picture, on its card and in its history.
struct BoardLook {
    packets::_e_ranking_rank_type type;
    const char* ground;   // a style
    const char* picture;  // an emoji
};
const BoardLook& LookOf(packets::_e_ranking_rank_type type);

}  // namespace rankings
