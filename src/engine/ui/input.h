// Pointers, keys and typed text on their way to the widgets. Whoever has a window feeds its events in here,
// in the frame's input step; tests feed made-up ones. Each is handled at once.
//
//   input.Feed(PointerEvent{PointerEvent::Kind::Press, {360, 640}});
#pragma once
#include <bitset>
#include <functional>
#include <limits>
#include <list>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/ref.h"
#include "engine/core/world.h"
#include "engine/ui/gesture.h"
#include "engine/ui/key.h"

namespace engine {

class Sight;
class Widget;

struct PointerEvent {
    enum class Kind { Press, Release, Move, Wheel };
    static constexpr int64_t kMouse = -1;

    Kind kind = Kind::Move;
    Vec2 position;            // pixels from the window's upper left corner
    int button = 0;           // 0 left, 1 right, 2 middle
    Vec2 wheel;               // notches, right and up
    int64_t finger = kMouse;  // each presses by itself, and hovers over nothing once it is lifted
};

struct KeyEvent {
    Key key{};
    bool down = true;
    bool repeated = false;  // held so long that it types again
};

struct TextEvent {
    std::string text;
    bool composing = false;  // not yet decided, as while writing Korean; replaces the last composing text
    // Characters of it that are being converted just now, as a clause of a Japanese sentence is.
    size_t clause_begin = 0, clause_end = 0;
    size_t caret = std::string::npos;  // so many stand before it; by default all
};

class UiInput {
public:
    explicit UiInput(World& world);
    ~UiInput();

    void Feed(const PointerEvent& event);
    void Feed(const KeyEvent& event);
    void Feed(const TextEvent& event);

    // --- Keys. Who acts on one takes it, and it is gone for all others, also once it is let go.
    // It works a thing if a press in the thing's middle would reach it now.
    bool Take(Key key, const Object& thing);
    // For what has no place on the screen, as the next table. The caller says when it counts.
    bool Take(Key key);
    // For who may find nothing to do, as the back key: `use` answers whether it did anything.
    template <class Use>
    void Offer(Key key, const Use& use) {
        if (WentDown(key) && use()) Take(key);
    }
    // Of hot keys: letting it go may still end a chord.
    void TakePress(Key key);
    // These only look, and take nothing away. They are for hot keys and the developers' tools.
    bool WentDown(Key key) const { return went_down_[Index(key)] && !taken_[Index(key)]; }
    bool WentUp(Key key) const { return went_up_[Index(key)]; }
    bool Held(Key key) const { return held_[Index(key)]; }
    // What the player has just done is being handled. What opens at another time has come by itself.
    bool Handling() const { return handled_ || went_down_.any(); }
    bool HandlingPress() const { return handled_ && handled_->kind == PointerEvent::Kind::Press; }
    // Any is held, or was until this frame. Modifiers and locks don't count: alone they ask for nothing.
    bool KeysInUse() const { return ((held_ | went_up_) << (kKeys - size_t(Key::NumLock))).any(); }
    // Off while they are meant for something else: what goes down then counts for nothing, also once it is
    // let go.
    bool takes_keys = true;
    // Another window lies in front, and only a field goes on taking keys: he may still be writing in it.
    bool lies_behind = false;
    // What is held down was meant for something that has changed meanwhile, and counts for nothing any more.
    void ForgetHeldKeys() { not_taken_ |= held_; }
    // The window in which he was writing has gone, and the keyboard is here. He types on, as where a field
    // has stepped aside, and that means nothing until he pauses or presses something.
    void BreakOffTyping();
    bool TypesOn() const;
    // Whether a key would play something. Struck by itself, such a one never keeps him from playing. All
    // others are letters of what he may be writing. Set by who knows the hot keys.
    std::function<bool(Key)> Plays;
    // The last key, until he clicks or another window gets the keyboard. Judged as it was struck.
    struct Stroke {
        Key key = Key::None;
        bool plays = false;
    };
    Stroke struck;
    void Strike(Key key);  // for those that an input method takes: nobody feeds them
    // Another window has it. What he has struck here in vain, for a window that covers this one, leaves the
    // field.
    void LoseKeyboard();
    // The back key, which is Escape too: one call per press, for the last living one that asked. An empty
    // call gives it back.
    void TakeBack(Tracked* owner, std::function<void()> call);

    // --- Pointer
    Vec2 PointerPosition() const { return pointer_; }  // in the world
    // The frontmost object with a solid widget at a place of the world.
    Ref<Object> HitTest(Vec2 position) const;

    // --- A press or key counts only for what has lain under its point, meaning the same, for so many
    // seconds. What the player's own press has just brought counts at once, except in the place where he
    // pressed. Nobody needs to report what comes, moves or goes: sight.h notes what lies where.
    static constexpr double kTimeToSee = 0.4;
    // Whether a press on the object, or this key for it, would count now.
    bool Ready(const Object& object, Key by = Key::None) const;
    // It means something else from now on, in the same place. None: a whole window came, with all that is in
    // it.
    void Renew(const Object* object = nullptr);
    // What comes now comes by itself, whatever he has pressed just before.
    void ForgetDeeds();
    // Another window, which may have covered this one, has gone. A second click on its "OK" comes here.
    void NoteUncovered();
    // For tests: the player has looked at everything.
    void SeeAll();

    // From inside a drag: the next widget above that takes drags has it from here on.
    void HandDragUp();
    // One finger at a time pays. When a click, a drag, the wheel or a key takes effect, what other fingers
    // hold may cost something else by then: it is forgotten, and hears that it was left. Who acts while he is
    // held, as a "+" that repeats, says so each time.
    void ForgetOtherHolds(const Widget& held);
    // Distance in layout units after which a press becomes a drag.
    float drag_threshold = 10;

    // --- Who gets typed text. The focus is a claim: what steps aside keeps it, gets nothing meanwhile, and
    // has it again once it is back in sight.
    Ref<Widget> Focus() const;  // if it is in sight
    void SetFocus(Widget* widget);
    // What the player went to by Tab. It shows a ring, and Enter clicks it.
    Ref<Widget> FocusByKey() const { return by_key_ ? Focus() : Ref<Widget>(); }
    // Where he is writing now: he has typed or pressed there within three seconds, and hasn't ended it; or he
    // presses "Send", by which he leaves it. A caret alone is nothing.
    Ref<Widget> Writes() const;
    // What has the focus holds a text that he has begun, however long ago.
    bool IsHalfTyped() const { return Focus() && HoldsBegunText(); }
    // Off where players give keys commands of their own, so that no key does two things.
    bool tab_moves_focus = true;

    // What went down or up in this frame is forgotten.
    void EndFrame();

private:
    // What a finger or the mouse has pressed and not yet let go.
    struct Hold {
        int64_t finger = PointerEvent::kMouse;
        int button = 0;
        int clicks = 1;
        double time = -1;
        Vec2 pressed_at, last_drag;
        Ref<Widget> press_target, click_target, drag_target;
        bool dragging = false;
        bool left = false;  // what it has pressed has heard so
    };

    static size_t Index(Key key) { return static_cast<size_t>(key) % kKeys; }
    void Press(const PointerEvent& event);
    void Release(const Hold& released);
    void Move(Hold& hold);
    void BeginDrag(Hold& hold);
    void SlideOff(Hold& hold);
    void TellLeft(const Hold& hold);
    void ForgetHolds(const Hold* but = nullptr);
    bool IsDragged(const Ref<Widget>& widget) const;
    Hold* HoldOf(const PointerEvent& event);
    void Hover(Object* hit);
    bool CanBeClicked(const Widget& widget) const;  // by a pointer, now
    void FocusNext(bool backwards);
    bool IsForFocus(Key key) const;
    bool IsWriting(Key letter) const;
    void NoteWriting(bool typed);
    void NoteText();
    void NoteFocus();
    bool HoldsBegunText() const;
    double Now() const { return world_.clock.RealTime(); }
    void Send(Gesture::Kind kind, const Ref<Widget>& to, const Hold& hold, Vec2 move = {});

    static constexpr double kForEver = std::numeric_limits<double>::infinity();
    static constexpr size_t kKeys = 512;
    std::bitset<kKeys> held_, went_down_, went_up_, not_taken_;
    std::bitset<kKeys> taken_;  // of those that went down
    struct BackHandler {
        Ref<Tracked> owner;
        std::function<void()> call;
    };
    std::vector<BackHandler> back_;

    World& world_;
    std::unique_ptr<Sight> sight_;
    Ref<Widget> focus_;
    bool by_key_ = false;
    bool focus_in_sight_ = false;  // when it was last looked at
    Ref<Widget> writes_in_, typed_in_;
    // Real times. He may be writing the last key until then.
    double wrote_at_ = -1, writes_until_ = -1, typed_at_ = -1, struck_at_ = -1, types_until_ = kForEver;
    double came_at_ = -kForEver;              // the whole window, by itself
    std::optional<std::string> text_before_;  // what he has struck for the window that covers it
    Vec2 pointer_;
    Ref<Object> hit_;
    const PointerEvent* handled_ = nullptr;
    std::list<Hold> holds_;  // the oldest first
    Hold latest_;            // as it began
    Hold* moved_ = nullptr;
    std::vector<Ref<Widget>> hovered_;
};

}  // namespace engine
