#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "app/studio/singleton.h"

namespace orvane {

// Reminds players 20 and 5 minutes before a tournament begins for which they have registered.
class LocalPushManager : public studio::QNMonoSingleton<LocalPushManager> {
public:
    // `start` in Unix seconds. From 22 to 8 o'clock nobody is disturbed who doesn't want it.
    void SetTournamentLocalPush(const std::string& name, std::int32_t tournament, std::int64_t start,
                                bool at_night);
    void CancelTournamentLocalPush(std::int32_t tournament);
    void ClearLocalPush();

    void OnCreated() override;

private:
    std::map<std::int32_t, std::vector<int>> scheduled_;  // the device's numbers by tournament
    EXPOSE(LocalPushManager)
};

}  // namespace orvane
