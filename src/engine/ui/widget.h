#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/world.h"
#include "engine/ui/gesture.h"
#include "engine/ui/sides.h"

namespace engine {

struct KeyEvent;
struct TextEvent;

// The length that a widget asks its container for.
struct Wish {
    float least = 0;
    float best = 0;
};

// A component that is seen or used on the screen. A call through an empty Ref to a widget does nothing.
//
// Whoever derives from it and exposes a setting reads it when drawing or measuring, or overrides OnFilled,
// which also comes after a copy took the settings over.
class Widget : public Component {
public:
    // Shorthand for the object's own switch.
    void Show(bool shown = true) { GetObject().SetActive(shown); }
    void Hide() { Show(false); }

    // Pointers stop at a solid widget. They go through the others.
    void SetSolid(bool solid) {
        if (std::exchange(solid_, solid) != solid) GetObject().TouchLayout();  // see DeadEnds
    }
    bool Solid() const { return solid_; }
    // Without input it is as solid as before, and still takes values from code.
    void SetTakesInput(bool takes) { takes_input_ = takes; }
    bool TakesInput() const { return takes_input_; }
    // How much further than the object the hit area reaches.
    void SetHitPadding(const Sides& padding) { hit_padding_ = padding; }

    // The object's area as drawing counts it: from its pivot, y downwards.
    Rect DrawArea() const;
    // What pointers hit, and whether a point does, in the object's own units from its pivot, y upwards.
    Rect HitArea() const;
    virtual bool Hits(Vec2 point) const { return HitArea().Contains(point); }

    // --- For derived widgets
    // A gesture goes to the first widget that takes its kind, from the hit object upwards.
    virtual bool Takes(Gesture::Kind) const { return false; }
    virtual void OnGesture(const Gesture&) {}
    // Begins drags without the threshold.
    virtual bool DragsAtOnce() const { return false; }
    // Something inside was pressed. What moves by itself stands still now, and answers that it did: such a
    // press clicks nothing.
    virtual bool HoldStill() { return false; }
    // What it was dragged or turned by still moves it.
    virtual bool RunsOn() const { return false; }
    virtual bool TakesFocus() const { return false; }  // from a pointer; Tab reaches all that can be clicked
    virtual void OnFocus(bool /*focused*/) {}
    virtual bool OnKey(const KeyEvent&) { return false; }  // whether it was of use
    virtual void OnText(const TextEvent&) {}

    // What it would like to measure; nothing when it doesn't care.
    virtual std::optional<Wish> WantsWidth() { return {}; }
    virtual std::optional<Wish> WantsHeight(float /*width*/) { return {}; }
    // In the layout step, after the object got another size.
    virtual void OnSized() {}
    void OnCopied(const Component& from) override;

    // --- Events that layouts bind to exposed operations, by their short names: "click", "change"
    struct Binding {
        std::string event;
        std::string operation;
        std::optional<Value> constant;  // in place of the event's own value
        // Where nothing is named, the nearest component above that has the operation.
        Ref<Component> target;
    };
    // Answers false when the widget has no such event.
    bool Bind(Binding binding);
    bool HasEvent(std::string_view event) { return BindEvent(event, {}); }

protected:
    using Handler = std::function<void(const Value&)>;
    // Adds the handler, if it is none that is empty, to the event of that name. Answers whether there is one.
    virtual bool BindEvent(std::string_view /*event*/, const Handler&) { return false; }

    template <class... Args>
    bool BindTo(Event<Args...>& event, const Handler& handler) {
        if (!handler) return true;
        event.Bind(this, [handler](Args... args) {
            if constexpr (sizeof...(Args) == 0)
                handler({});
            else
                handler(ValueOf(args...));
        });
        return true;
    }

private:
    template <class First, class... Others>
    static Value ValueOf(const First& first, const Others&...) {
        if constexpr (std::is_same_v<First, bool> || std::is_convertible_v<First, Ref<Object>>)
            return first;
        else if constexpr (std::is_integral_v<First>)
            return static_cast<int64_t>(first);
        else if constexpr (std::is_arithmetic_v<First>)
            return static_cast<double>(first);
        else if constexpr (std::is_same_v<First, Gesture>)
            return first.hit;
        else
            return std::string(first);
    }

    std::vector<Binding> bindings_;
    Sides hit_padding_;
    bool takes_input_ = true;

protected:
    bool solid_ = false;

    EXPOSE(Widget, solid_, takes_input_, hit_padding_)
};

// What a call on a missing widget reaches: a fresh one on an inactive object, gone at the end of the frame.
template <class T>
T& StandIn() {
    if constexpr (std::is_abstract_v<T>) {
        throw MissingObject(typeid(T));
    } else {
        Object& object = World::Get().Detached().AddChild("missing", false);
        T& widget = object.Add<T>();
        object.Destroy();
        return widget;
    }
}

}  // namespace engine
