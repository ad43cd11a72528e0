#pragma once

#include <string>
#include <string_view>

namespace app {

class GameConfig;

// The configuration file of this version of the program. Its address differs each time, so that no cache
// answers with an old one.
std::string GameConfigFileUrl(const GameConfig& config);

// Takes over what the file says; everything else stays. False when it isn't such a file.
bool ReadGameConfigFile(std::string_view xml, GameConfig& config);

}  // namespace app
