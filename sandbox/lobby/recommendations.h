#pragma once

#include "net/packets/lobby/ring/lists.h"

namespace sandbox {

using RecommendedSections = packets::List<packets::P_RingGame_Recommend_Config_INFO::Reco_Data::Section_Data>;

// The tournaments, where they are linked, put their sit-and-goes and pick-and-goes into what a login
// recommends. Only those can be bookmarked.
inline void (*describe_single_tables)(RecommendedSections& sections) = nullptr;

}  // namespace sandbox
