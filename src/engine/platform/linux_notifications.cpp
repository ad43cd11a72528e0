#include "engine/base/main_queue.h"
#include "engine/core/service.h"
#include "engine/platform/notifications.h"
#include "engine/platform/processes.h"

namespace engine {
namespace {

// Holds the delayed calls, so that they end with the program.
class NotificationTimer : public Component {
    EXPOSE(NotificationTimer, CancelAll)
public:
    void CancelAll() { CancelCalls(); }
};

// Desktops read a notification's text as markup, after notify-send has read its backslashes. The names in
// it come from servers.
std::string WithoutMarkup(const std::string& text) {
    std::string plain;
    for (const char letter : text)
        plain += letter == '&'    ? "&amp;"
                 : letter == '<'  ? "&lt;"
                 : letter == '\\' ? "\\\\"
                                  : std::string(1, letter);
    return plain;
}

// Shown by the desktop while the program runs; a desktop has no service that would wake it up.
class LinuxNotifications : public Notifications {
public:
    void AddChannel(const std::string&, const std::string&, const std::string&) override {}

    int Schedule(const Notification& notification, double seconds_from_now) override {
        const auto show = [notification] {
            Platform<Processes>().Start(
                {"notify-send", "--", notification.title, WithoutMarkup(notification.text)});
        };
        const int number = notification.number != 0 ? notification.number : --last_;
        Cancel(number);
        if (const auto timer = Service<NotificationTimer>::Get())
            timer->After(seconds_from_now, show, CallClock::Real, std::to_string(number));
        return number;
    }
    void Cancel(int number) override {
        if (const auto timer = Service<NotificationTimer>::Get()) timer->CancelCalls(std::to_string(number));
    }
    void CancelAll() override {
        if (const auto timer = Service<NotificationTimer>::Get()) timer->CancelCalls();
    }
    void FindPushToken(std::function<void(std::string)> done) override {
        PostToMain([done = std::move(done)] { done(""); });
    }

private:
    int last_ = 0;  // below 0, so that they are no caller's own
};

}  // namespace

Notifications& Notifications::Native() {
    static LinuxNotifications notifications;
    return notifications;
}

}  // namespace engine
