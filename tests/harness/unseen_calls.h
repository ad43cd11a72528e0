#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace harness {

class Parcel;

// Notices what costs a player his turn, or what he was doing before it:
// - a turn or an offer that nobody sees although he is there: he is deciding nowhere else, and the table
//   doesn't come to him;
// - whatever lies over the buttons in the last seconds of a turn;
// - a text that he was typing, and that is gone (typed_texts.h; whoever plays notes what he types).
//
//     UnseenCalls unseen([](const std::string& fault) { ADD_FAILURE() << fault; });
//     play.after_each_frame = [&] { unseen.AfterFrame(); };
class UnseenCalls {
public:
    struct Table {
        int64_t number = 0;     // no other open table has it
        std::string asks;       // "turn", or the popup whose clock runs. Empty: it wants no answer now
        std::string cover;      // what lies over the buttons in a turn's last seconds
        bool in_front = false;  // where the player looks
        bool holds = false;     // he is deciding there
        bool tells = false;     // what has become of his tournament, which he may read first
        bool is_away = false;   // on a PC: its window asks something itself, may not come, or has no table
    };
    struct View {
        std::vector<Table> tables;
        bool is_away = false;  // the player has left the program, or it asks him something itself
        int clicks = 0;  // on a PC: how often he has gone to a window himself. He isn't led away at once
        std::string lost_text;
    };
    using Report = std::function<void(const std::string& fault)>;

    explicit UnseenCalls(Report report) : report_(std::move(report)) {}

    void AfterFrame();

    // All tables of the program that is played: on a PC, those in its windows.
    static View LookAround();
    std::function<View()> look = LookAround;

private:
    void WatchCalls(const View& view);
    void WatchCovers(const View& view);

    struct Call {
        std::string asks;
        bool seen = false;
        int lonely = 0;  // frames in which nothing kept the player from it, since he last went anywhere
    };

    struct Cover {
        std::string name;
        int frames = 0;
    };

    const Report report_;
    std::map<int64_t, Call> calls_;
    std::map<int64_t, Cover> covers_;
    int frames_ = 0, clicks_ = 0;
    int reading_ = 0;  // frames for which a result has lain in front
};

void Carry(Parcel& parcel, UnseenCalls::Table& table);
void Carry(Parcel& parcel, UnseenCalls::View& view);

}  // namespace harness
