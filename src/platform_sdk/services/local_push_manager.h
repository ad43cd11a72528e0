#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/dates.h"
#include "engine/platform/notifications.h"
#include "studio/singleton.h"

namespace orvane {

// Reminds players 20 and 5 minutes before a tournament begins for which they have registered; also when the
// program was closed meanwhile and is open again.
class LocalPushManager : public studio::QNMonoSingleton<LocalPushManager> {
public:
    // `start` in Unix seconds. From 22 to 8 o'clock nobody is disturbed who doesn't want it.
    void SetTournamentLocalPush(const std::string& name, std::int32_t tournament, std::int64_t start,
                                bool at_night);
    void CancelTournamentLocalPush(std::int32_t tournament);
    // Cancels those of all others: the player has left them, or they were called off.
    void KeepTournamentLocalPush(const std::vector<std::int32_t>& tournaments);

    // On the game's channel unless it names another. It replaces the one with the same number.
    void SendNotification(engine::Notification notification, engine::UtcTime delivery);
    void CancalLocalPush(std::int32_t number);
    void ClearLocalPush();

    void OnCreated() override;

private:
    static void ScheduleAgain();

    EXPOSE(LocalPushManager)
};

}  // namespace orvane
