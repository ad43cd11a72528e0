// Pointers, keys and typed text on their way to the widgets. Whoever has a window feeds its events in here,
// in the frame's input step; tests feed made-up ones. Each is handled at once.
//
//   input.Feed(PointerEvent{PointerEvent::Kind::Press, {360, 640}});
#pragma once
#include <bitset>
#include <functional>
#include <list>
#include <memory>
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
    // Only looks, and takes nothing away.
    bool WentDown(Key key) const { return went_down_[Index(key)]; }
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
    // The window in which he was writing has gone, and the keyboard is here. He types on, as where a field has
    // stepped aside, and that means nothing until he pauses or presses something.
    void BreakOffTyping();
    bool TypesOn() const;
    // The back key, which is Escape too: one call per press, for the last living one that asked.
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
    // For tests: the player has looked at everything.
    void SeeAll();

    // From inside a drag: the next widget above that takes drags has it from here on.
    void HandDragUp();
    // Distance in layout units after which a press becomes a drag.
    float drag_threshold = 10;

    // --- Who gets typed text
    Ref<Widget> Focus() const { return focus_; }
    void SetFocus(Widget* widget);
    // What the player went to by Tab. It shows a ring, and Enter clicks it.
    Ref<Widget> FocusByKey() const { return by_key_ ? focus_ : Ref<Widget>(); }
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
    };

    static size_t Index(Key key) { return static_cast<size_t>(key) % kKeys; }
    void Press(const PointerEvent& event);
    void Release(const Hold& released);
    void Move(Hold& hold);
    void BeginDrag(Hold& hold);
    bool IsDragged(const Ref<Widget>& widget) const;
    Hold* HoldOf(const PointerEvent& event);
    void Hover(Object* hit);
    bool CanBeClicked(const Widget& widget) const;  // by a pointer, now
    void FocusNext(bool backwards);
    void Send(Gesture::Kind kind, const Ref<Widget>& to, const Hold& hold, Vec2 move = {});

    static constexpr size_t kKeys = 512;
    std::bitset<kKeys> held_, went_down_, went_up_, not_taken_;
    struct BackHandler {
        Ref<Tracked> owner;
        std::function<void()> call;
    };
    std::vector<BackHandler> back_;

    World& world_;
    std::unique_ptr<Sight> sight_;
    Ref<Widget> focus_;
    bool by_key_ = false;
    Vec2 pointer_;
    Ref<Object> hit_;
    const PointerEvent* handled_ = nullptr;
    std::list<Hold> holds_;  // the oldest first
    Hold latest_;            // as it began
    Hold* moved_ = nullptr;
    std::vector<Ref<Widget>> hovered_;
};

}  // namespace engine
