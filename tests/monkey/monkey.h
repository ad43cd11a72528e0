#pragma once

#include <random>
#include <string>
#include <vector>

#include "tests/harness/playthrough.h"

namespace harness {

class Parcel;

// Presses, types, drags and goes back at random, while the sandbox now and then misbehaves. It acts only
// through lines of a tour, so that these repeat the run.
class Monkey {
public:
    Monkey(Playthrough& play, uint64_t seed);

    // Throws std::runtime_error for a screen with no way on, and for a balance that isn't the server's.
    void Step();

    const std::string& Script() const { return script_; }
    // How often each widget was pressed, by "Screen/name".
    const std::map<std::string, int>& Presses() const { return presses_; }

private:
    struct Target {
        std::string name;
        engine::Vec2 pixel;
        bool is_answer = false;  // to a table's turn: nothing else may end with it
    };
    // What the screen of a process offers.
    struct View {
        std::vector<Target> targets;
        engine::Vec2 size;
        bool takes_text = false;
    };
    friend void Carry(Parcel& parcel, Target& target);
    friend void Carry(Parcel& parcel, View& view);
    static View LookHere();
    View Look();

    void ChangeWindow();
    void ClickInFront();
    void GoTo(const std::shared_ptr<TableWindow>& window);  // null: the lobby
    void Act(const View& view);
    const Target& Choose(const std::vector<Target>& targets);
    void Type(const std::string& text);
    bool HasKeyboard() const;  // the window that it uses
    void ForgetTyped();  // in all windows: what he does next may take it
    void Announce();     // what happens elsewhere
    void Misbehave();
    void HarmWayIn();
    void SendAway();
    void Restart();
    void CheckWayOn(const std::vector<Target>& targets);
    void CheckBalance();
    bool IsInLobby();
    void Do(const std::string& line);

    int Below(size_t end) { return static_cast<int>(random_() % end); }
    template <class List>
    const auto& OneOf(const List& list) {
        return list[Below(std::size(list))];
    }

    Playthrough& play_;
    std::mt19937_64 random_;  // not the client's own, whose sequence a replay must find unchanged
    std::string script_;
    int steps_ = 0;
    std::map<std::string, int> presses_;
    std::string offer_;  // the names of what could be pressed in the last step
    int same_offer_ = 0;
};

}  // namespace harness
