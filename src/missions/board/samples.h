#pragma once

namespace missions {

// For screens that are shown without a server: replies as one would send them.
void ShowSampleMissions();
void ShowSampleRoad(bool begun);
void ShowSampleCubes();

}  // namespace missions
