// A window onto content that is larger than itself, moved by finger, by wheel and by code.
//
//   <ScrollView name="mScroll">
//     <Column name="content" anchor="top" fit_height="true"> ... </Column>
//   </ScrollView>
#pragma once
#include "engine/core/event.h"
#include "engine/ui/mask.h"

namespace engine {

enum class Edge { Top, Bottom, Left, Right };

// Lists, grids, pagers and carousels are scroll views too. Those that take no input are moved by code only.
class ScrollView : public Mask {
public:
    enum class Direction { Vertical, Horizontal, Both };

    ScrollView() { solid_ = true; }
    // The child named "content", or else the first one.
    Ref<Object> Content() const;
    Vec2 ViewSize() const { return GetObject().Size(); }

    // 0 to 1: at (0, 1) the content's upper left corner is seen.
    Vec2 Position() const;
    virtual void SetPosition(Vec2 position);
    // At most once a frame, whoever moved it.
    Event<Vec2> Moved;

    // Of the content, in layout units a second: x to the right, y upwards.
    Vec2 Velocity() const { return {-speed_.x, speed_.y}; }
    void SetVelocity(Vec2 velocity) { speed_ = {-velocity.x, velocity.y}; }
    // Leaves the content where it is.
    virtual void Stop();

    // How far this end of the content was pulled into the view, in layout units.
    float PulledPast(Edge edge) const;
    // Without elastic ends nothing can be pulled past them.
    void SetElastic(bool elastic) { elastic_ = elastic; }
    void ShowBar(bool show) { bar_ = show; }
    // With a mouse, a drag that begins on the upright bar moves the bar. Fingers always move the content.
    inline static bool bars_can_be_held = false;
    void SetDirection(Direction direction) { direction_ = direction; }
    // Drags in the outer view's direction belong to that view, even if this one could follow them. Those that
    // only the outer view can follow do so anyway.
    void SetOuterFirst(bool outer_first) { outer_first_ = outer_first; }

    // After the content has followed.
    Event<const Gesture&> DragBegan;
    Event<const Gesture&> Dragged;
    Event<const Gesture&> DragEnded;
    Event<const Gesture&> WheelTurned;

    void OnHidden() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDrawEnd(Canvas& canvas) override;
    bool Takes(Gesture::Kind kind) const override;
    void OnGesture(const Gesture& gesture) override;
    bool HoldStill() override;
    bool RunsOn() const override { return held_ || speed_ != Vec2{} || Wheeling(); }
    std::optional<Wish> WantsHeight(float width) override;

protected:
    // The lengths of content that lie before and behind the view. Below 0, that end was pulled into the view.
    struct Hidden {
        float before = 0;
        float behind = 0;
        bool Pulled() const { return before < 0 || behind < 0; }
    };
    virtual Hidden HiddenPart(bool upright) const;
    // Forward means towards the content's end: it moves to the left and up.
    virtual void MoveContent(Vec2 forward);

    bool Scrolls(bool upright) const {
        return direction_ != (upright ? Direction::Horizontal : Direction::Vertical);
    }
    // For views that scroll in one direction
    bool Upright() const { return Scrolls(true); }
    float ViewLength() const { return Part(ViewSize(), Upright()); }
    float ForwardSpeed() const { return Part(speed_, Upright()); }

    bool Held() const { return held_; }
    bool Wheeling() const { return wheeled_ != Vec2{}; }
    static float Part(Vec2 of, bool upright) { return upright ? of.y : of.x; }
    static Vec2 Along(float length, bool upright) { return upright ? Vec2{0, length} : Vec2{length, 0}; }

    Direction direction_ = Direction::Vertical;
    bool bar_ = true;

private:
    Ref<ScrollView> OuterView(const Object& inner) const;
    bool BelongsOutside(Vec2 moved) const;
    Vec2 ToOwnUnits(Vec2 world_move) const;
    float Follow(float finger, bool upright) const;
    bool IsOnBar(Vec2 world_point) const;
    void MoveBar(float down);
    float Coast(float step, bool upright);

    bool elastic_ = true;
    bool outer_first_ = false;
    bool held_ = false;
    bool bar_held_ = false;
    Vec2 speed_;    // forward, units a second
    Vec2 dragged_;  // forward, since the last frame
    Vec2 wheeled_;  // forward, what is left of the wheel's way
    Vec2 reported_{0, 1};

    EXPOSE(ScrollView, direction_, elastic_, bar_, outer_first_)
};

bool ParseSetting(std::string_view text, ScrollView::Direction& setting);
std::string PrintSetting(ScrollView::Direction setting);

}  // namespace engine
