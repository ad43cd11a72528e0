/*
 * Schedules local notifications and stores a copy of them, so that they can be cancelled or
 * scheduled again after a restart. Two records belong together: kScheduled holds title, text,
 * channel and time by number, and a list per tournament holds the numbers of its reminders.
 * SetTournamentLocalPush fills both, and CancelTournamentLocalPush clears its part of both. These
 * changes run inside InOneStep, and the calls nest. OnCreated adds the channels first and then
 * schedules what is still to come.
 */
#include "platform_sdk/services/local_push_manager.h"

#include <set>
#include <sstream>

#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/data/json.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "engine/store/preferences.h"

namespace orvane {
namespace {

using engine::Platform;

// The same id as kChannel in ov_push.cpp, so notifications sent from there use the channel added
// here.
constexpr const char* kGameChannel = "game_channel0";
constexpr const char* kChannels[][3] = {
    {kGameChannel, "Default Game Channel", "Generic notifications"},
    {"news_channel2", "News Channel", "News feed notifications"},
    {"reminder_channel1", "Reminder Channel", "Reminder notifications"},
};

// The earliest reminder has to stay first, because SetTournamentLocalPush decides by entry 0
// whether to remind at all. `title` and `text` are keys for Terms::Text, not the words shown.
constexpr struct Reminder {
    int minutes;
    const char* title;
    const char* text;
} kReminders[] = {
    {20, "krv_regist_t_soon_strart", "krv_two_starts"},
    {5, "krv_ready_starts", "krv_starts_soons"},
};

// Tournament 12345 gets 1234520 and 1234505, and dividing by 100 gives 12345 again. For that the
// minutes must be below 100 and differ between reminders. Tournament numbers up to 21474836 fit
// into the 32 bits of a notification number.
constexpr int kNumbersEach = 100;  // a reminder's number is its tournament's, and the minutes

bool IsNight(engine::UtcTime time) {
    const int hour = engine::PartsOf(engine::ToLocal(time)).hour;
    // In the device's local time: 21:59 is still day and 22:00 night; 7:59 is night and 8:00 day.
    return hour < 8 || hour > 21;
}

// Taken from the server's clock, so a device clock that is set wrong doesn't shift the delays
// computed from it.
engine::UtcTime Now() { return engine::FromTicksSinceYear1(engine::World::Get().clock.ServerUtcTicks()); }

// A device keeps reminders after the program has ended, so their numbers are stored: "1234520,1234505".
std::string ListKey(std::int32_t tournament) { return "tourny_" + std::to_string(tournament); }

// A desktop forgets them, so what is still to come is stored as well, by number.
constexpr const char* kScheduled = "scheduled_reminders";

// Reads the stored object, lets `change` edit it and writes it back, all in one step. Missing or
// unreadable text, or JSON that isn't an object, is replaced by an empty object, so `change` can
// rely on getting one.
template <class Change>
void ChangeScheduled(const Change& change) {
    engine::Preferences& stored = engine::StoredPreferences();
    stored.InOneStep([&] {
        const std::string text = stored.GetText(kScheduled);
        engine::Json all = text.empty() ? engine::Json() : engine::ReadJson(text);
        if (!all.is_object()) all = engine::Json::object();
        change(all);
        stored.SetText(kScheduled, engine::JsonText(all));
    });
}

}  // namespace

void LocalPushManager::OnCreated() {
    for (const auto& [id, name, description] : kChannels)
        Platform<engine::Notifications>().AddChannel(id, name, description);
    ScheduleAgain();
}

void LocalPushManager::ScheduleAgain() {
    // Without this check an empty object would be written although nothing was ever scheduled.
    if (!engine::StoredPreferences().Has(kScheduled)) return;
    ChangeScheduled([](engine::Json& all) {
        for (auto one = all.begin(); one != all.end();) {
            const auto number = engine::ReadNumber<std::int32_t>(one.key());
            const auto time = engine::ReadNumber<std::int64_t>(engine::MemberText(*one, "time"));
            // An entry without a readable time counts as 0 seconds and is thereby dropped along
            // with those already due.
            const double seconds =
                time ? std::chrono::duration<double>(engine::FromUnixSeconds(*time) - Now()).count() : 0;
            if (!number || seconds <= 0) {
                // erase returns the entry that follows, so the loop must not step on as well.
                one = all.erase(one);
                continue;
            }
            // The stored number is used again, so where the device still has the reminder, it is
            // replaced and doesn't appear twice.
            Platform<engine::Notifications>().Schedule({.title = engine::MemberText(*one, "title"),
                                                        .text = engine::MemberText(*one, "text"),
                                                        .channel = engine::MemberText(*one, "channel"),
                                                        .number = *number},
                                                       seconds);
            ++one;
        }
    });
}

void LocalPushManager::SetTournamentLocalPush(const std::string& name, std::int32_t tournament,
                                              std::int64_t start, bool at_night) {
    const auto time_of = [&](const Reminder& reminder) {
        return engine::FromUnixSeconds(start) - std::chrono::minutes(reminder.minutes);
    };
    const auto disturbs = [&](const Reminder& reminder) { return !at_night && IsNight(time_of(reminder)); };
    // For a start at 8:10 the first reminder would come at 7:50, at night, so there is none at
    // all. For a start at 22:10 the first comes at 21:50, and only the second, at 22:05, is left
    // out.
    if (disturbs(kReminders[0])) return;  // who isn't disturbed for the first one gets no second one either
    engine::StoredPreferences().InOneStep([&] {
        // This must come before the loop: the new reminders get the same numbers as the old ones,
        // so cancelling later would remove them too.
        CancelTournamentLocalPush(tournament);  // of an earlier registration, perhaps for another time
        std::string numbers;
        for (const Reminder& reminder : kReminders) {
            // Who registers 12 minutes before the start gets only the 5-minute reminder, as the
            // time of the other has passed.
            if (disturbs(reminder) || time_of(reminder) <= Now()) continue;
            const auto number =
                static_cast<std::int32_t>(std::int64_t{tournament} * kNumbersEach + reminder.minutes);
            SendNotification(
                {.title = engine::FillText(engine::Terms::Text(reminder.title), reminder.minutes),
                 .text =
                     engine::FillText(engine::Terms::Text(reminder.text), name, tournament, reminder.minutes),
                 .channel = kGameChannel,
                 .number = number},
                time_of(reminder));
            numbers += (numbers.empty() ? "" : ",") + std::to_string(number);
        }
        // If every reminder was skipped, the list is stored empty, and a later cancel finds
        // nothing to do.
        engine::StoredPreferences().SetText(ListKey(tournament), numbers);
    });
}

void LocalPushManager::CancelTournamentLocalPush(std::int32_t tournament) {
    engine::StoredPreferences().InOneStep([&] {
        std::istringstream numbers(engine::StoredPreferences().GetText(ListKey(tournament)));
        if (numbers.str().empty()) return;
        for (std::string piece; std::getline(numbers, piece, ',');) {
            // Cancels the notification and removes its entry in kScheduled; a piece that isn't a
            // number is skipped.
            if (const auto number = engine::ReadNumber<std::int32_t>(piece)) CancalLocalPush(*number);
        }
        engine::StoredPreferences().SetText(ListKey(tournament), "");
    });
}

void LocalPushManager::KeepTournamentLocalPush(const std::vector<std::int32_t>& tournaments) {
    const std::string scheduled = engine::StoredPreferences().GetText(kScheduled);
    if (scheduled.empty()) return;
    // With 1234520, 1234505 and 67805 stored and only tournament 678 to be kept, the set is first
    // 678 and 12345, then just 12345, which is cancelled. As a set it holds a tournament once,
    // however many reminders it has.
    std::set<std::int32_t> gone;
    const engine::Json all = engine::ReadJson(scheduled);
    for (const auto& [number, reminder] : all.items())
        gone.insert(engine::ReadNumber<std::int32_t>(number).value_or(0) / kNumbersEach);
    for (const std::int32_t tournament : tournaments) gone.erase(tournament);
    // Cancelling goes by each tournament's own list, so a notification with some other number is
    // left alone if no list names it.
    for (const std::int32_t tournament : gone) CancelTournamentLocalPush(tournament);
}

void LocalPushManager::SendNotification(engine::Notification notification, engine::UtcTime delivery) {
    if (notification.channel.empty()) notification.channel = kGameChannel;
    const double seconds = std::chrono::duration<double>(delivery - Now()).count();
    Platform<engine::Notifications>().Schedule(notification, seconds);
    if (notification.number == 0) return;  // it has no name by which it could be cancelled later
    ChangeScheduled([&](engine::Json& all) {
        // The time is stored as a point in time, not as a delay, so that ScheduleAgain can work
        // out what remains. A number already present is overwritten.
        all[std::to_string(notification.number)] = {{"title", notification.title},
                                                    {"text", notification.text},
                                                    {"channel", notification.channel},
                                                    {"time", engine::UnixSeconds(delivery)}};
    });
}

void LocalPushManager::CancalLocalPush(std::int32_t number) {
    Platform<engine::Notifications>().Cancel(number);
    // If the entry stayed, ScheduleAgain would bring the notification back at the next start.
    ChangeScheduled([=](engine::Json& all) { all.erase(std::to_string(number)); });
}

void LocalPushManager::ClearLocalPush() {
    Platform<engine::Notifications>().CancelAll();
    // With the stored copy gone, ScheduleAgain has nothing to restore. The lists per tournament
    // stay until they are set or cancelled.
    engine::StoredPreferences().Delete(kScheduled);
}

}  // namespace orvane
