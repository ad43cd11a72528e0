#pragma once

#include <map>
#include <memory>
#include <optional>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "tests/harness/playthrough.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/impatient/payments.h"
#include "tests/impatient/screen.h"
#include "tests/impatient/tables.h"

namespace impatient {

struct Errand;
struct Mishap;

// Goes for one thing after another on a network that is slow or breaks, and presses again whatever seems to
// do nothing. He acts only through lines of a tour, so that these repeat the play.
class Player {
public:
    Player(harness::Playthrough& play, uint64_t seed);

    // Each throws std::runtime_error where he gets something twice, pays for what he didn't want or can't get
    // what he wants, isn't told what has become of it, and where client and server don't agree in the end.
    void Play();
    // One errand on a quick network. Answers the requests that it takes.
    std::vector<std::string> Play(const Errand& errand);
    // The same, and this happens to that request. Answers whether it came.
    bool Play(const Errand& errand, const std::string& request, const Mishap& mishap);

    const std::string& Script() const { return screen_.Script(); }

private:
    void Enter();
    void PlayAlone(const Errand& errand);
    void Run(const Errand& errand);
    void GetReady(const Errand& errand);
    void GoHome();
    void Pursue();
    bool MayStart(const Errand& errand) const;
    bool IsSignedIn() const;
    bool IsDone() const;
    void Move();
    std::optional<Button> Answer() const;
    std::optional<Button> NextButton();
    void MeetTrouble();
    void EndTrouble();
    std::string Struck();
    void LookLater(const std::string& request);
    void Watch(double seconds);
    void ReadGoal();
    void MeetNextTrouble();
    bool IsWhereHeWas() const;
    bool FindsBack();
    bool IsStuck();
    std::string Untruth(const std::vector<std::string>& told) const;
    void Settle();
    void CheckPayments() const;
    std::string Difference() const;

    void Press(const Button& button);

    int Below(size_t end) { return static_cast<int>(random_() % end); }
    template <class List>
    const auto& OneOf(const List& list) {
        return list[size_t(Below(std::size(list)))];
    }

    harness::Playthrough& play_;
    std::mt19937_64 random_;  // not the client's own, whose sequence a replay must find unchanged
    Screen screen_;
    Payments payments_;
    double lateness_ = 0;

    // The present errand, and how things stood when it began.
    const Errand* errand_ = nullptr;
    std::vector<OpenTable> before_;
    size_t payments_before_ = 0;
    std::map<uint32_t, int> asked_;  // each request so often
    std::string at_first_;           // where client and server differed

    std::shared_ptr<harness::TableWindow> leaves_;  // on a PC. The others stay
    std::string last_pressed_;
    double pressed_at_ = 0;
    bool is_calm_ = false;
    double seen_way_at_ = 0;  // a button that leads on
    int moves_to_trouble_ = 0;
    std::string trouble_;                // that he has met on the present errand
    std::string planned_;                // this is to be the trouble
    std::string planned_again_;          // and this the next, while he is asked about the first
    std::vector<std::string> requests_;  // that the errand has taken
    uint32_t watched_ = 0;               // the request that meets with what is planned
    bool is_unknown_ = false;            // what has become of it
    bool has_pressed_goal_ = false;
    bool has_read_goal_ = false;  // which may give way to a turn, or to what breaks next
    double goal_came_at_ = 0;     // into sight
    bool has_set_out_ = false;
    bool has_looked_ = false;      // after a refusal. He doesn't turn down again what he is offered then
    bool has_lost_views_ = false;  // tables where he had no seat
    int tables_ = 0;               // that he has asked for
    int leaving_ = 0;              // so many of them
    std::string sat_down_for_;     // the last errand that has brought him a seat
    bool has_played_tournaments_ = false;
};

}  // namespace impatient
