#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace harness {

class Parcel;

// Notices a turn or an offer that nobody sees although the player is there: he is deciding nowhere else, and
// the table doesn't come to him.
//
//     UnseenCalls unseen([](const std::string& fault) { ADD_FAILURE() << fault; });
//     play.after_each_frame = [&] { unseen.AfterFrame(); };
class UnseenCalls {
public:
    struct Table {
        int64_t number = 0;     // no other open table has it
        std::string asks;       // "turn", or the popup whose clock runs. Empty: it wants no answer now
        bool in_front = false;  // where the player looks
        bool holds = false;     // he is deciding there
        bool is_away = false;   // on a PC: its window asks something itself, may not come, or has no table
    };
    struct View {
        std::vector<Table> tables;
        bool is_away = false;  // the player has left the program, or it asks him something itself
        int clicks = 0;  // on a PC: how often he has gone to a window himself. He isn't led away at once
    };
    using Report = std::function<void(const std::string& fault)>;

    explicit UnseenCalls(Report report) : report_(std::move(report)) {}

    void AfterFrame();

    // All tables of the program that is played: on a PC, those in its windows.
    static View LookAround();
    std::function<View()> look = LookAround;

private:
    struct Call {
        std::string asks;
        bool seen = false;
        int lonely = 0;  // frames in which nothing kept the player from it, since he last went anywhere
    };

    const Report report_;
    std::map<int64_t, Call> calls_;
    int frames_ = 0, clicks_ = 0;
};

void Carry(Parcel& parcel, UnseenCalls::Table& table);
void Carry(Parcel& parcel, UnseenCalls::View& view);

}  // namespace harness
