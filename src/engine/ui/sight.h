#pragma once
#include <deque>
#include <map>
#include <optional>
#include <vector>

#include "engine/core/world.h"
#include "engine/ui/key.h"

namespace engine {

class Widget;

// What lies before the player's eyes, and since when: it notes some twenty times a second what would take a
// press, and where. So no widget reports that it came, moved or was uncovered, and none can forget to.
//
// UiInput::Ready says what a press is good for. Besides:
//  - what slides in counts from its first appearance, or at once if the player has set it in motion, and so
//    does what he scrolls himself;
//  - what his press brings later, as a page's content does, counts at once where only bare ground lay since;
//  - a key counts as a press in the middle of what it works does;
//  - quick presses in a row are all meant for what the first one met. What came in its place meanwhile
//    takes none of them before it has lain there for a second. Nor does what came just before them take the
//    second half of a double tap.
class Sight {
public:
    // What takes a press. An item of a list stays the same thing, whichever row shows it.
    using Thing = uint64_t;
    static Thing ThingOf(const Object& object);

    explicit Sight(const World& world) : world_(world) {}

    // --- What the player does. All that changes from here to the end of the next frame is his doing.
    bool Press(Vec2 at);  // whether it counts
    void Act(Vec2 at);    // anything else that a pointer does
    void Act(Key key);
    // What has the focus took it, and may have lost the focus by that: in this frame it means nothing else.
    void Use(Key key) {
        used_ = key;
        types_on_ = false;  // he ended it himself
        awaited_at_ = -1;
    }
    // He moves this view by hand, and it may run on from that.
    void Scroll(const Ref<Widget>& view) { scrolled_ = view; }
    void EndFrame(bool keys_in_use);

    // --- What would count now
    bool Counts(Vec2 at);
    bool Counts(const Object& object, Key key);
    // Once a whole window came, no key does before all have rested: a held one was meant for the window
    // before.
    void LetKeysRest();
    // Once another window has gone, no press does for a moment: it may have been meant for that one.
    void LetPressesRest();
    bool TakesKeys() const { return !types_on_ && Now() >= no_keys_until_; }
    // What he was typing in has stepped aside. He types on, and that means nothing else until he pauses or
    // presses something.
    void BreakOffTyping() { types_on_ = true; }
    bool TypesOn() const;
    void ResumeTyping();  // it is back, or he has left it
    // A key is struck or held while none counts, and so the rest begins anew. Where he types on, only a
    // struck one does that, and it keeps him from playing until the given time at most.
    void NoteKey(double types_until = 0);
    // His hand may be on its way to "Send". What comes in its place now needs a second to be seen.
    void AwaitHand();

    // --- See UiInput
    void Renew(const Object* object);
    void ForgetDeeds();
    void SeeAll();

    // --- What each finger has pressed and not yet let go. What two hold belongs to the later one.
    void Hold(int64_t finger, Thing thing);
    Thing LetGo(int64_t finger);  // 0: by now it means something else

private:
    struct Spot {
        Rect area;  // of the world. What is turned counts with the rectangle around it
        Thing thing = 0;
        bool bare = false;  // nothing there takes a click
        friend bool operator==(const Spot&, const Spot&) = default;
    };
    struct Deed {
        Vec2 at;
        Key key = Key::None;  // None: by a pointer
    };
    // What there was from this time on.
    struct Note {
        double time = 0, last = 0;  // first and last seen so
        std::vector<Spot> spots;    // from the front to the back
        std::optional<Deed> deed;   // that brought it
        Ref<Widget> scrolled;

        const Spot* Front(Vec2 at) const;
        Thing At(Vec2 at) const;
        const Spot* Find(Thing thing) const;
    };
    // Quick presses in the same place, or of the same key.
    struct Row {
        double began = -1, last = -1;
        Vec2 at;
        Thing met = 0;  // what they count for
    };

    void Begin(const Deed& deed);
    double Now() const { return world_.clock.RealTime(); }
    Rect Screen() const { return {-screen_.x / 2, -screen_.y / 2, screen_.x, screen_.y}; }
    void Look();
    // The number of the note from which on they show something. 0: for as long as is remembered.
    template <class Shows>
    size_t Arrival(const Shows& shows) const;
    size_t ArrivalAt(Vec2 at, Thing thing) const;
    // The player's doing that brought it, or after which there was nothing else to press until it came.
    const Deed* DeedBefore(size_t arrival, Vec2 at) const;
    bool GoesOn(const Row& row) const;
    Row* RowAt(Vec2 at);
    bool IsSamePlace(Vec2 a, Vec2 b) const;
    bool HasLain(const Note& since) const;
    static std::optional<Vec2> PlaceOf(Thing thing, const Note& note);
    bool Counts(Thing thing, Key key) const;

    const World& world_;
    std::deque<Note> notes_;
    double looked_ = -1;
    Vec2 screen_;
    std::optional<Deed> deed_;  // of this frame, or of the last one
    bool lays_out_ = false;     // of the last one
    Ref<Widget> scrolled_;
    std::map<int64_t, Thing> held_;
    std::vector<Row> presses_;
    std::map<Key, Row> keys_;
    Key used_ = Key::None;
    bool types_on_ = false;  // since this frame
    double no_keys_until_ = 0, rest_of_keys_ = 0, no_presses_until_ = 0;
    double awaited_at_ = -1;
    Thing made_up_ = 0;
};

}  // namespace engine
