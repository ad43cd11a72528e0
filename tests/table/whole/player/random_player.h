#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "tests/table/whole/player/fingers.h"

namespace sandbox {
class World;
}
namespace ui {
class PopupKind;
}

namespace table {

class Stage;

// Opens tables from the home page, sits down and plays, all by presses. It never waits: whoever steps the
// frames calls AfterFrame. In a window of the PC program it has that window's table only.
class RandomPlayer {
public:
    struct Habits {
        int tables = 4;                  // 0: leaves all
        std::vector<std::string> games;  // as the scenario word "table" has them; none: all there are
        bool sits = true;
        bool calls_down = false;   // only checks and calls, buys in for the least, and takes every offer
        bool answers = true;       // otherwise offers are left alone
        bool wanders = true;       // moves to other tables, and leaves
        bool wants_offers = true;  // has the sandbox bring their scenes about
    };

    // Is given a line for Arrange, which it passes on to wherever the sandbox is.
    using Arranger = std::function<void(const std::string& line)>;

    RandomPlayer(Arranger arrange, uint64_t seed) : arrange_(std::move(arrange)), fingers_(seed) {}
    RandomPlayer(sandbox::World& sandbox, uint64_t seed);
    static void Arrange(sandbox::World& sandbox, const std::string& line);
    // As the scenario word "table" has it. Thirty numbers are all kinds and sizes there are.
    static std::string Game(size_t number);
    // What the scenario word "bring" brings about in the next hand.
    static const std::vector<std::string>& Scenes();

    static constexpr int kFramesPerMove = 15;
    void AfterFrame();
    void Move();

    Habits habits;
    std::map<std::string, int> deeds;    // how often it did what: "raise by keypad", "insurance refused"
    std::deque<std::string> last_deeds;  // with their times, for the report of a fault

private:
    struct Offer;
    using Step = std::function<void()>;

    bool AnswerBox();
    bool ChooseTable(const std::vector<Stage>& tables, const Stage* shown);
    bool NeedsMe(const Stage& table) const;
    void OpenTable();

    bool AnswerPopup(const Stage& table);
    void AnswerOffer(const Stage& table, const Offer& offer, engine::Object& popup);
    void BuyIn(const Stage& table, engine::Object& popup);
    void TakeTurn(const Stage& table);
    void ChooseAmount(const Stage& table);
    void PassTime(const Stage& table);
    void UseMenu(const Stage& table, const char* entry, const char* deed);
    void BringScene();

    // One press in each of the next moves, if it can be made by then.
    void Later(engine::Object& area, std::string name, std::string deed = {});
    bool Did(bool done, const std::string& deed);
    static const std::vector<Offer>& Offers();

    const Arranger arrange_;
    Fingers fingers_;
    std::deque<Step> intended_;
    std::map<int64_t, const void*> ignored_;  // by a table's key: the offer or turn whose time is to run out
    int frames_ = 0;
    int patience_ = 0;  // moves for which a table that is being opened is waited for
    size_t open_ = 0, next_game_ = 0;
};

}  // namespace table
