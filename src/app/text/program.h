#pragma once

#include <string>
#include <string_view>

#include "app/process_role.h"
#include "engine/core/world.h"
#include "net/packets/shared/enums.h"

// What this program is and where it runs, as servers and screens ask.
namespace app {

// The site that requests name, by the servers' numbers. GetEdition().site counts in another way.
constexpr packets::int32 GetSite() { return 1; }

inline bool IsMobileDevice() { return !ProcessRole::isMultiClient; }
inline packets::_e_platform GetPlatform() {
    return IsMobileDevice() ? packets::_e_platform::android_apk : packets::_e_platform::pc;
}
inline packets::_e_os_t GetOSType() {
    return IsMobileDevice() ? packets::_e_os_t::android : packets::_e_os_t::pc;
}
inline std::string GetPlatformString() { return IsMobileDevice() ? "AOS" : "PC"; }

// Phones that aren't Apple's count as Android, computers that aren't as Windows: the program is the same
// there.
bool IsInIOS();
bool IsInMacOS();
inline bool IsInAndroid() { return IsMobileDevice() && !IsInIOS(); }
inline bool IsInWinOS() { return !IsMobileDevice() && !IsInMacOS(); }

std::string GetDeviceCID();  // unique to the device
std::string GetMyIP();       // "127.0.0.1" when it has no network

// From version.txt in the player's data folder. Empty without that file; "Unknown" when it doesn't say.
std::string GetBuildVersion();
std::string GetSlotVersion();
std::string ExtractBuildVersion(std::string_view version_info);
std::string ExtractSlotVersion(std::string_view version_info);

// After this frame. The PC program's lobby closes the other windows as it goes.
inline void ApplicationQuit() { engine::World::Get().RequestQuit(); }

// What screens remember of this run.
struct ThisRun {
    inline static bool isFirstRegistUser = false;  // signed in as a guest: the tutorial waits
    inline static bool isBlock = false;            // of a store's reviewers, who see less
    inline static int count_RingGameRound = 0;     // 1 once hole cards came at the table
};

}  // namespace app
