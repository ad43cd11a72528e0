/*
 * Works out where the web services and picture stores are. The constructor reads roots, hosts and
 * titles from the deployment settings; choosing a zone then joins them with the tables below into
 * the finished addresses that Url and Images hand out. Changing a root alone therefore has no
 * effect on those addresses until a zone is chosen again.
 */
#include "app/config/game_config.h"

#include "app/config/deployment.h"
#include "platform_sdk/core/ov_utils.h"

namespace app {
namespace {

// One path for each WebService, in the order of that enum: krvtv is the ninth there and gets
// "/tv". A service added to one must be added at the same place in the other.
constexpr const char* kServicePaths[] = {"/conf",    "/msg",         "/blob",          "/club", "/profile",
                                         "/inbox",   "/data",        "/event",         "/tv",   "/news",
                                         "/ranking", "/handhistory", "/jackpothistory"};

// In which container a picture store lies, by zone. An empty one leaves the address as it was.
struct StoreRow {
    const char* word;
    std::array<const char*, 7> containers;  // DEV, DEV2, TEST_TQN, TEST_KRV, QA, CHECK, REAL
};

constexpr std::array<const char*, 7> kOwnDev2{
    "dev", "dev2", "test1", "test2", "krvqa", "krvcheck", "krvpoker-real/krvpoker"};
constexpr std::array<const char*, 7> kSharedDev{
    "dev", "dev", "test1", "test2", "krvqa", "krvcheck", "krvpoker-real/krvpoker"};

// The rows follow the order of ImageStore, whose names can differ from the words here: pub is
// "agency" and live is "liveevent".
constexpr StoreRow kStores[] = {
    {"user", kSharedDev},
    {"club", kSharedDev},
    {"banner", kSharedDev},
    {"liveevent", kSharedDev},
    {"rankingboardnew", kOwnDev2},
    {"news", kOwnDev2},
    {"tagicon", kOwnDev2},
    {"agency", {"test2", "test2", "test2", "test2", "krvqa", "krvcheck", "krvpoker-real/krvpoker"}},
    {"goldticket", {"", "", "", "test2", "krvqa", "krvcheck", "krvpoker-real/krvpoker"}},
    {"tourbg", kOwnDev2},
    {"tourseries", kOwnDev2},
    {"mainlobby", {"dev2", "dev2", "test2", "test2", "krvqa", "krvcheck", "krvpoker-real/krvpoker"}},
};

// Guards the array indexes: Unknown is -1 and MAX is 7, both outside the seven entries for each
// zone.
bool IsZone(SERVERZONE zone) { return zone > SERVERZONE::Unknown && zone < SERVERZONE::MAX; }

// Development and test zones, quality assurance, live. The check zone shares its pictures with the second and
// its title with the third.
size_t ImageHostOf(SERVERZONE zone) { return zone < SERVERZONE::QA ? 0 : zone < SERVERZONE::REAL ? 1 : 2; }
size_t TitleNumberOf(SERVERZONE zone) { return zone < SERVERZONE::QA ? 0 : zone == SERVERZONE::QA ? 1 : 2; }

}  // namespace

GameConfig& GameConfig::Current() {
    static GameConfig current;
    return current;
}

GameConfig::GameConfig() {
    for (size_t i = 0; i < web_roots.size(); ++i)
        web_roots[i] = DeploymentSetting("web", packets::ToText(static_cast<SERVERZONE>(i)));
    // The order is the one that ImageHostOf and TitleNumberOf count in.
    const char* kinds[] = {"test", "qa", "live"};
    for (size_t i = 0; i < 3; ++i) {
        image_hosts_[i] = DeploymentSetting("images", kinds[i]);
        titles_[i] = DeploymentSetting("titles", kinds[i]);
    }
    config_root = DeploymentSetting("files", "configuration");
    localize_root = DeploymentSetting("files", "texts");
    beforenewsURL = DeploymentSetting("files", "news");
    // The first three zones have no container for this store, so this address stands until a zone
    // that has one is chosen.
    images_[static_cast<size_t>(ImageStore::liveEventTicket)] = image_hosts_[1] + "/krvqa-goldticket/";
}

void GameConfig::UseHost(const std::string& root) {
    web_roots.fill(root);
    for (std::string& host : image_hosts_) host = root;
    config_root = root + "/krvpoker-real/configuration_global/";
    localize_root = root + "/krvpoker-real/language/";
    beforenewsURL = root + "/News";
    UsePagesOf(root);
    // Fills the addresses again from the new roots. Before a zone has been chosen there is nothing
    // to refill.
    if (IsZone(zone_)) SetGameUrlzone(zone_);
}

void GameConfig::SetTitleID(SERVERZONE zone) const {
    if (IsZone(zone)) orvane::OVUtils::OrvaneSettings().TitleId = titles_[TitleNumberOf(zone)];
}

void GameConfig::SetGameUrlzone(SERVERZONE zone) {
    // Keeps the zone as it was asked for: GetServerZone still says REAL when the addresses below
    // are filled for CHECK.
    zone_ = zone;
    if (!IsZone(zone)) return;
    // The operator sends the live program to the check servers by the name of their host.
    if (zone == SERVERZONE::REAL && web_roots[6].find("check") != std::string::npos) zone = SERVERZONE::CHECK;
    const size_t index = static_cast<size_t>(zone);
    // With QA the news pictures end up at image_hosts_[1] + "/krvqa-news/", with REAL at
    // image_hosts_[2] + "/krvpoker-real/krvpoker-news/".
    for (size_t i = 0; i < services_.size(); ++i) services_[i] = web_roots[index] + kServicePaths[i];
    for (size_t i = 0; i < images_.size(); ++i) {
        const std::string container = kStores[i].containers[index];
        if (!container.empty())
            images_[i] = image_hosts_[ImageHostOf(zone)] + "/" + container + "-" + kStores[i].word + "/";
    }
}

}  // namespace app
