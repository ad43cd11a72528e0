#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "tests/harness/playthrough.h"
#include "tests/harness/unseen_calls.h"
#include "tests/table/whole/player/random_player.h"
#include "tests/table/whole/player/referee.h"

namespace table {

// TABLE_IN_FULL=1 asks for the long forms of these tests.
bool InFull();
int NumberFromEnvironment(const char* name, int otherwise);

// A rich guest in the lobby, the random player at the controls, and the referee, whose reports fail the test.
class Sitting : public harness::Playthrough {
public:
    explicit Sitting(const std::string& scenario, uint64_t seed = 1,
                     harness::Device device = harness::Device::kPhone);

    // False, and a failure, when it takes longer. Also ends with the test's first failure.
    bool PlayUntil(const std::string& what, const std::function<bool()>& holds, double seconds = 300);
    // Leaves all tables. Then no chip may be missing, and the lobby must know the balance.
    void GoHome();
    bool GoesOn() const;  // until the first failure, or with TABLE_GOES_ON=1 whatever happens
    void Fail(const std::string& fault);

    RandomPlayer player;
    std::optional<Referee> referee;
    harness::UnseenCalls unseen{[this](const std::string& fault) { Fail(fault); }};
    bool plays = true;  // otherwise the player's hands are off

private:
    std::vector<int64_t> AllChips();

    std::vector<int64_t> chips_at_start_;
    int faults_ = 0;
};

}  // namespace table
