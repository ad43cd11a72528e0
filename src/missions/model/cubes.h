#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/rake_back_change.h"
#include "engine/core/component.h"
#include "net/packets/lobby/shared/rewards.h"

// Rake-back: the points that a player's rake brings lead from one cube to the next, and each pays gold.
namespace missions {

using packets::int32;
using packets::int64;
using CubeGrade = packets::_s_rakereward_config;

// Below the player's own, that one, or above it.
enum class E_RAKEBACK_CUBE_TYPE { RECEIVED, MYCUBE, LOCK };

std::vector<CubeGrade> CubeGrades();                   // the lowest first
size_t OwnCube(const std::vector<CubeGrade>& grades);  // the first one when it isn't among them
E_RAKEBACK_CUBE_TYPE CubeTypeOf(const CubeGrade& grade);
float CubeProgress(const CubeGrade& grade);  // 0 to 1
int64 CubeReward(const CubeGrade& grade);
std::string CubeTimeLeft();  // of the player's period

const CubeGrade* FindCube(int32 number);  // null when the server's table has none
// In the atlas "missions"; empty for none. Of past cubes only the name is known.
std::string CubePicture(packets::_e_rekereward_box_no kind);
std::string CubePicture(const std::string& name);

// Asks for the player's cube. `done` hears whether it has come. A notice that waits for the player is asked
// for a second later.
void AskForOwnCube(engine::Component& owner, std::function<void(bool)> done);

// 1 up, 11 up by several, 2 down, 12 down by several, 100 the same; worked out where several results came.
int CubeResult(const app::RakeBack_Change_Info& change);

}  // namespace missions
