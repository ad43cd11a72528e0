#pragma once

#include <string_view>

#include "sandbox/table/poker_table.h"

namespace sandbox {

// An offer to one player, for whose answer the hand waits. Whoever takes the answer closes the question, and
// then asks the next one or resumes the hand.
class Question {
public:
    explicit Question(PokerTable& table) : table_(table) {}

    // `by_house` answers for a house player. `no_answer` is called when the time has run out, and soon for a
    // player who has stood up.
    void Ask(const Seat& seat, std::chrono::seconds time, Clock::Task by_house, Clock::Task no_answer);
    void Extend(std::chrono::seconds time);
    void Close();

    bool IsOpen() const { return seat_ != nullptr; }
    bool IsFor(const User& user) const { return seat_ && seat_->user == &user; }
    const Seat& seat() const { return *seat_; }
    uint16_t SecondsLeft() const;

private:
    void Wait(Clock::Duration time);

    PokerTable& table_;
    const Seat* seat_ = nullptr;
    Clock::Duration ends_{0};
    Clock::Task no_answer_;
    Timer timer_;
};

// Whether the player's settings allow an offer. House players hear every offer.
bool Wants(const Seat& seat, std::string_view setting);

}  // namespace sandbox
