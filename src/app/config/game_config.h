#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "net/packets/core/enumeration.h"

// Where the services are, and what the operator can switch. Built-in values come first, then those of the
// configuration that the login downloads; choosing a zone then fills the addresses.
namespace app {

ENUM(SERVERZONE, int, Unknown = -1, DEV = 0, DEV2 = 1, TEST_TQN = 2, TEST_KRV = 3, QA = 4, CHECK = 5,
     REAL = 6, MAX = 7)

// The services of the web API, each at a path of its own below the zone's root.
enum class WebService {
    config,
    user,
    imageUpload,
    club,
    profile,
    inbox,
    data,
    event,
    krvtv,
    news,
    ranking,
    handhistory,
    jackpothistory,
    kCount
};

// Stores of pictures. An address is the store's root and the picture's name.
enum class ImageStore {
    user,
    club,
    banner,
    live,
    rankingboard,
    news,
    tagicon,
    pub,
    liveEventTicket,
    tourbg,
    tourseries,
    mainlobby,
    kCount
};

class GameConfig {
public:
    // One for the whole program. A new one begins with the values of content/deployment.ini.
    static GameConfig& Current();
    GameConfig();
    // Every service and picture on one host, such as the sandbox's "http://127.0.0.1:8080".
    void UseHost(const std::string& root);

    // --- Addresses
    void SetGameUrlzone(SERVERZONE zone);
    SERVERZONE GetServerZone() const { return zone_; }
    // Gives the platform SDK the title of that zone. An unknown zone changes nothing.
    void SetTitleID(SERVERZONE zone) const;

    const std::string& Url(WebService service) const { return services_[static_cast<size_t>(service)]; }
    const std::string& Images(ImageStore store) const { return images_[static_cast<size_t>(store)]; }

    // Roots of the web API by zone, without a slash at the end.
    std::array<std::string, static_cast<size_t>(SERVERZONE::MAX)> web_roots;
    std::string config_root;    // of the configuration files
    std::string localize_root;  // of the downloaded texts
    std::string beforenewsURL;

    std::string lsIp;
    int32_t lsPort = 7000;
    std::string mtt_gsIp;
    int32_t holdem_gs_Port = 8000;
    int32_t mtt_gs_Port = 8004;

    // --- Maintenance, as the configuration announces it. Dates are UTC.
    bool is_maintenance = false;
    std::string maintenance_start = "2020-03-18 06:00:00";
    std::string maintenance_end = "2020-03-18 09:59:59";
    std::string maintenance_message;

    // --- Switches and limits
    bool isWhiteList = false;  // a tester's PC, which no maintenance keeps out
    bool isUseXsolla = true;
    bool isUseAdReward = true;
    bool isProcessRemainTransaction = false;
    bool isShowAOF = true;
    bool isShowKrvPlace = false;
    bool isSlot_ChristmasSkin = false;
    int32_t bookmarkCount = 10;
    int32_t HistoryDateCount = 30;
    int32_t transferMessageMaxCount = 40;
    int64_t transferGoldMinCount = 1'000'000;
    int64_t transferGoldMaxCount = 10'000'000'000;
    int32_t handHistoryMaxCount = 50;
    int32_t nicknameCheckminimum = 2;

private:
    std::string image_hosts_[3];  // test, QA and live
    std::string titles_[3];       // development, QA and live
    SERVERZONE zone_ = SERVERZONE::Unknown;
    std::array<std::string, static_cast<size_t>(WebService::kCount)> services_;
    std::array<std::string, static_cast<size_t>(ImageStore::kCount)> images_;
};

}  // namespace app
