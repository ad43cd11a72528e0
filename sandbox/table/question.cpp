#include "sandbox/table/question.h"

#include "sandbox/lobby/settings.h"
#include "sandbox/server/world.h"

namespace sandbox {

using namespace std::chrono_literals;

namespace {

// Clients begin their countdown only when they have shown what came before.
constexpr auto kGrace = 2s;

}  // namespace

void Question::Ask(const Seat& seat, std::chrono::seconds time, Clock::Task by_house, Clock::Task no_answer) {
    Clock& clock = table_.world().clock;
    table_.hand()->Hold();
    seat_ = &seat;
    ends_ = clock.Now() + time;
    no_answer_ = std::move(no_answer);
    if (seat.house) return timer_.Start(clock, table_.plans().quick ? 100ms : 2s, std::move(by_house));
    Wait(seat.left ? 0s : time + kGrace);
}

void Question::Extend(std::chrono::seconds time) {
    ends_ += time;
    Wait(ends_ - table_.world().clock.Now() + kGrace);
}

void Question::Wait(Clock::Duration time) { timer_.Start(table_.world().clock, time, no_answer_); }

void Question::Close() {
    seat_ = nullptr;
    timer_.Stop();
}

uint16_t Question::SecondsLeft() const { return table_.SecondsUntil(ends_); }

bool Wants(const Seat& seat, std::string_view setting) {
    if (seat.house) return true;
    const engine::Json settings = engine::ReadJson(seat.user->parts.Get<Settings>().document);
    const auto value = settings.find(setting);
    return !seat.left && value != settings.end() && (*value == 1 || *value == true || *value == "1");
}

}  // namespace sandbox
