#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "engine/core/event.h"
#include "slots/framework/reels/symbols/ids.h"
#include "slots/kit/until_or_after.h"

namespace slots {

// What an item may hide: <Hero class="PickFace" face="grand" picture="👑"/>. Only the one that it turned out
// to be shows.
class PickFace : public engine::Component {
public:
    const std::string& Face() const { return face; }

private:
    std::string face;
    EXPOSE(PickFace, face)
};

// A tile, lantern or box of a PickBoard. Its animator has the states Closed, Open, Missed, Expect, Hit, Dim
// and Hint.
class PickItem : public engine::Component {
public:
    void Close();
    void Open(const std::string& openFace, const char* state, bool immediately = false);
    void Play(const char* state, bool immediately = false);  // immediately: as it ends
    bool IsOpen() const { return !face.empty(); }
    const std::string& Face() const { return face; }  // empty while it is closed
    void OnClick() { Clicked.Raise(); }

    engine::Event<> Clicked;

private:
    void SetTakesInput(bool takes);

    std::vector<engine::Ref<PickFace>> faces;
    std::string face;
    EXPOSE(PickItem, faces, OnClick)
};

// The player opens one item after the other until enough of them agree, or whatever its rule is.
//
//     co_await board->Play([this](int32 item) { return OpenItem(item); }, [this] { return IsComplete(); });
//     Routine Machine::OpenItem(int32 item) {
//         board->Open(item, NextFace());
//         if (board->CountOf(face) == 2) board->Expect(face);
//         co_await Seconds(0.4f);
//     }
//     board->Hit(face);
//     board->Reveal(rest);          // what the others would have been
class PickBoard : public engine::Component {
public:
    void Reset();  // all closed
    // Runs `turn` for each item that is picked, until `isComplete`. Who hasn't begun after `patience` seconds
    // has one picked for him; the rest is his again, with a hint now and then.
    engine::Routine Play(std::function<engine::Routine(int32 item)> turn, std::function<bool()> isComplete,
                         float patience = kNever);

    void Open(int32 item, const std::string& face, bool immediately = false);
    void Expect(const std::string& face) { PlayAll("Expect", face); }  // one more of them would win
    void Hit(const std::string& face);                                 // the others go dark
    void Reveal(const IdList& rest);                                   // closed ones, in this order
    int32 Count() const { return int32(items.size()); }
    int32 CountOf(const std::string& face) const;
    PickItem& Item(int32 item) const { return *items.at(size_t(item)); }

    // An order of faces in which the winner is the first to come `needed` times: for games whose server tells
    // only the winner. `all` has each face as often as it lies on the board.
    static IdList OrderFor(const std::string& winner, int32 needed, const IdList& all);

    void OnCreated() override;

private:
    void PlayAll(const char* state, const std::string& face);
    bool HasPicked();
    engine::Routine WaitForPick(float patience);
    int32 AnyClosed() const;  // by chance; -1: all are open

    std::vector<engine::Ref<PickItem>> items;
    float hintAfter = 5;  // seconds without a press
    std::string openSound = "card", expectSound = "slot_anticipation", hitSound = "slot_win_more";
    std::deque<int32> pressed;  // in this order
    EXPOSE(PickBoard, items, hintAfter, openSound, expectSound, hitSound)
};

}  // namespace slots
