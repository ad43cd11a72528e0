#pragma once

#include <memory>
#include <optional>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "tests/harness/playthrough.h"
#include "tests/impatient/payments.h"
#include "tests/impatient/tables.h"

namespace impatient {

struct Errand;

// Goes for one thing after another on a network that is slow or breaks, and presses again whatever seems to
// do nothing. He acts only through lines of a tour, so that these repeat the play.
class Player {
public:
    Player(harness::Playthrough& play, uint64_t seed);

    // Throws std::runtime_error where he gets something twice, pays for what he didn't want or can't get
    // what he wants, and where client and server don't agree in the end.
    void Play();

    const std::string& Script() const { return script_; }

private:
    struct Button {
        std::string name;
        std::shared_ptr<harness::TableWindow> window;  // null: in the lobby, or on a phone
    };

    void Run(const Errand& errand);
    bool MayStart(const Errand& errand) const;
    bool IsDone(const Errand& errand, const std::vector<OpenTable>& before) const;
    void Move(const Errand& errand, const std::vector<OpenTable>& before);
    std::optional<Button> NextButton(const Errand& errand, const std::vector<OpenTable>& before);
    void MeetTrouble(const Errand& errand);
    void EndTrouble();
    void Settle();
    void CheckPayments(const Errand& errand, size_t before) const;
    std::string Difference() const;

    bool Offers(const Button& button) const;
    std::optional<Button> Nearest(const std::vector<std::string>& way) const;
    bool SeesAnywhere(const std::string& name) const;
    void Press(const Button& button);
    void Do(const std::string& lines);
    void Wait(double seconds);
    double Now() const;

    int Below(size_t end) { return static_cast<int>(random_() % end); }
    template <class List>
    const auto& OneOf(const List& list) {
        return list[size_t(Below(std::size(list)))];
    }

    harness::Playthrough& play_;
    std::mt19937_64 random_;  // not the client's own, whose sequence a replay must find unchanged
    Payments payments_;
    std::string script_;
    double lateness_ = 0;
    double waited_ = 0;  // since the last line of the script
    std::string last_pressed_;
    double seen_way_at_ = 0;  // a button that leads on
    int moves_to_trouble_ = 0;
    std::string trouble_;      // that he has met on the present errand
    bool is_unknown_ = false;  // what has become of it
    std::string goal_;
    bool has_pressed_goal_ = false;
    bool has_set_out_ = false;
    int tables_ = 0;  // that he has asked for
    bool has_played_tournaments_ = false;
};

}  // namespace impatient
