#include "platform_sdk/services/local_push_manager.h"

#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/data/text_pattern.h"
#include "engine/platform/notifications.h"

namespace orvane {
namespace {

using engine::Platform;

constexpr const char* kGameChannel = "game_channel0";
constexpr const char* kChannels[][3] = {
    {kGameChannel, "Default Game Channel", "Generic notifications"},
    {"news_channel2", "News Channel", "News feed notifications"},
    {"reminder_channel1", "Reminder Channel", "Reminder notifications"},
};

constexpr struct Reminder {
    int minutes;
    const char* title;
    const char* text;
} kReminders[] = {
    {20, "krv_regist_t_soon_strart", "krv_two_starts"},
    {5, "krv_ready_starts", "krv_starts_soons"},
};

bool IsNight(engine::UtcTime time) {
    const int hour = engine::PartsOf(engine::ToLocal(time)).hour;
    return hour < 8 || hour > 21;
}

}  // namespace

void LocalPushManager::OnCreated() {
    for (const auto& [id, name, description] : kChannels)
        Platform<engine::Notifications>().AddChannel(id, name, description);
}

void LocalPushManager::SetTournamentLocalPush(const std::string& name, std::int32_t tournament,
                                              std::int64_t start, bool at_night) {
    CancelTournamentLocalPush(tournament);  // of an earlier registration
    const auto now = engine::FromTicksSinceYear1(engine::World::Get().clock.ServerUtcTicks());
    for (const Reminder& reminder : kReminders) {
        const auto time = engine::FromUnixSeconds(start) - std::chrono::minutes(reminder.minutes);
        // Who isn't disturbed for the first reminder gets no second one either.
        if (!at_night && IsNight(time)) return;
        if (time <= now) continue;
        const engine::Notification notification{
            .title = engine::FillText(engine::Terms::Text(reminder.title), reminder.minutes),
            .text = engine::FillText(engine::Terms::Text(reminder.text), name, tournament, reminder.minutes),
            .channel = kGameChannel};
        const double seconds = std::chrono::duration<double>(time - now).count();
        scheduled_[tournament].push_back(Platform<engine::Notifications>().Schedule(notification, seconds));
    }
}

void LocalPushManager::CancelTournamentLocalPush(std::int32_t tournament) {
    for (const int number : scheduled_[tournament]) Platform<engine::Notifications>().Cancel(number);
    scheduled_.erase(tournament);
}

void LocalPushManager::ClearLocalPush() {
    Platform<engine::Notifications>().CancelAll();
    scheduled_.clear();
}

}  // namespace orvane
