/*
 * Builds the address of the game's configuration file and merges the file's XML into a GameConfig.
 * Tables pair element names with members, so one loop for each kind of value does the reading.
 * SERVERINFO is required and is checked before anything is changed. The flag that blocks is
 * derived at the end, from the merged addresses.
 */
#include "login/game_config_file.h"

#include "app/config/game_config.h"
#include "app/text/program.h"
#include "engine/base/log.h"
#include "engine/data/random.h"
#include "engine/platform/device.h"
#include "studio/xml_loader.h"

namespace app {
namespace {

using studio::QNXmlLoader;

// The zone's numeric value is the index into web_roots, so that array needs a place for each zone
// named here.
constexpr std::pair<const char*, SERVERZONE> kWebRoots[] = {
    {"server_url_dev", SERVERZONE::DEV},        {"server_url_dev2", SERVERZONE::DEV2},
    {"server_url_test1", SERVERZONE::TEST_TQN}, {"server_url_test2", SERVERZONE::TEST_KRV},
    {"server_url_qa", SERVERZONE::QA},          {"server_url_real", SERVERZONE::REAL}};

// An element's name and the member of GameConfig that takes its value. A new setting of the same
// type needs only another row.
template <class T>
using Rows = std::pair<const char*, T GameConfig::*>;

constexpr Rows<std::string> kServerTexts[] = {{"down_start", &GameConfig::maintenance_start},
                                              {"down_end", &GameConfig::maintenance_end},
                                              {"down_msg", &GameConfig::maintenance_message}};

constexpr Rows<bool> kSwitches[] = {{"_useXsolla", &GameConfig::isUseXsolla},
                                    {"_useAdReward", &GameConfig::isUseAdReward},
                                    {"_isProcessRemainTransaction", &GameConfig::isProcessRemainTransaction},
                                    {"_slotChristmasSkin", &GameConfig::isSlot_ChristmasSkin}};
constexpr Rows<int32_t> kLimits[] = {{"_bookmarkCount", &GameConfig::bookmarkCount},
                                     {"_HistoryDateCount", &GameConfig::HistoryDateCount}};

// iOS and macOS share a folder, and whatever is neither Apple nor Android gets "pc".
const char* PlatformFolder() {
    if (IsInIOS() || IsInMacOS()) return "ios";
    return IsInAndroid() ? "aos" : "pc";
}

}  // namespace

std::string GameConfigFileUrl(const GameConfig& config) {
    // Each call gives seven digits, so the two joined after "p=" make a query of fourteen.
    const auto number = [] { return engine::RandomInteger(1'000'000, 8'000'000); };
    const std::string version = engine::Platform<engine::Device>().Facts().version;
    return fmt::format("{}{}/krv/GameConfig_{}.xml?p={}{}", config.config_root, PlatformFolder(), version,
                       number(), number());
}

bool ReadGameConfigFile(std::string_view xml, GameConfig& config) {
    QNXmlLoader file;
    file.LoadXml(xml, "game configuration");
    const pugi::xml_node server = file.GetNodeByName("SERVERINFO");
    // Leaves before the first assignment, so config and ThisRun::isBlock are as they were.
    if (!server) {
        engine::LogWarning("The game configuration has no SERVERINFO: the built-in values stay");
        return false;
    }
    const auto take_text = [](pugi::xml_node node, const char* element, std::string& target) {
        // The present value is also passed as the default, so an element that is missing leaves
        // the target alone. The switches and limits below do the same.
        target = QNXmlLoader::GetString(node, element, target);
    };
    for (const auto& [element, zone] : kWebRoots)
        take_text(server, element, config.web_roots[static_cast<size_t>(zone)]);
    for (const auto& [element, member] : kServerTexts) take_text(server, element, config.*member);
    config.is_maintenance = QNXmlLoader::GetBool(server, "useMaintenance", config.is_maintenance);

    const pugi::xml_node game = file.GetNodeByName("GAMEINFO");
    take_text(game, "_beforenewsURL", config.beforenewsURL);
    for (const auto& [element, member] : kSwitches)
        config.*member = QNXmlLoader::GetBool(game, element, config.*member);
    for (const auto& [element, member] : kLimits)
        config.*member = QNXmlLoader::GetInt(game, element, config.*member);
    // Has to follow the loop over kWebRoots, since it looks at the address in force: the file's,
    // or the built-in one where the file names none. "check" anywhere in it sets the flag, and its
    // absence clears it.
    ThisRun::isBlock =
        config.web_roots[static_cast<size_t>(SERVERZONE::REAL)].find("check") != std::string::npos;
    return true;
}

}  // namespace app
