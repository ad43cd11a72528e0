#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/core/member.h"
#include "engine/core/ref.h"

namespace engine {

class Component;
class ClassInfo;

// Where an object lies in its parent. As in the artists' numbers, y grows upwards here;
// only drawing and the pointer count from the top.
struct Placement {
    // The part of the parent that the object's edges hold on to, 0 to 1 from the bottom left.
    Vec2 anchor_min{0.5f, 0.5f};
    Vec2 anchor_max{0.5f, 0.5f};
    // The object's own point that is placed, turned and scaled about.
    Vec2 pivot{0.5f, 0.5f};
    // From the anchors' point to the pivot.
    Vec2 position;
    // The size, or what is added to the distance of the anchors.
    Vec2 size{100, 100};
    float rotation = 0;  // degrees, counterclockwise
    Vec2 scale{1, 1};
    float tilt = 0;  // degrees about the axis across: 90 is edge-on, 180 upside down

    static Placement Fill() { return {{0, 0}, {1, 1}, {0.5f, 0.5f}, {}, {0, 0}}; }
};

// What stays when an object changes its parent: where it is seen, its place in the parent, or nothing but its
// size.
enum class Keep { OnScreen, LocalPlace, Nothing };

// A node of the scene: a name, a place, components and children. Owned by its parent.
//
// Three questions are told apart: Active() is the object's own switch, ActiveInTree() counts the ancestors
// too, and Component::Enabled() is a component's own switch. A component is "shown" while all three hold.
class Object final : public Tracked {
public:
    ~Object();

    // A new last child. Fill an inactive one before you activate it, and its hooks find everything in place.
    Object& AddChild(std::string name, bool active = true);

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    // Never used again for another object.
    uint64_t Id() const { return id_; }

    // Activating runs "created" and "shown" for the whole subtree before it returns, deactivating "hidden".
    void SetActive(bool active);
    bool Active() const { return active_; }
    bool ActiveInTree() const { return active_in_tree_; }

    // What is out of sight is neither drawn nor pressed, nor is what lies below it. But all of it runs on:
    // its routines, its clocks, and the text that is being typed there.
    void SetOutOfSight(bool out) { out_of_sight_ = out; }
    bool OutOfSight() const { return out_of_sight_; }  // its own switch
    bool InSight() const;  // active, and so is all above it, with none out of sight

    // Detaches at once: nothing finds the object any more and every Ref to it is empty. The memory stays
    // until the end of the frame, so code that destroys its own object runs on safely.
    void Destroy();
    bool Destroyed() const { return destroyed_; }

    // --- The tree
    Object* Parent() const { return parent_; }
    void SetParent(Object& parent, Keep keep = Keep::OnScreen);
    size_t ChildCount() const { return children_.size(); }
    Object& Child(size_t index) const { return *children_[index]; }
    const std::vector<std::unique_ptr<Object>>& Children() const { return children_; }
    size_t SiblingIndex() const;
    void SetSiblingIndex(size_t index);
    void SetAsFirst() { SetSiblingIndex(0); }
    void SetAsLast() { SetSiblingIndex(SIZE_MAX); }
    bool IsBelow(const Object& ancestor) const;  // or is it

    // --- Components
    template <class T>
    T& Add();
    Component& Add(const ClassInfo& info);
    const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }
    // Calls the exposed operation of that name in the nearest component that has it, here or above.
    bool Perform(std::string_view operation, const Value& argument = {});

    // --- Look-ups. Nothing found is an empty Ref.
    template <class T>
    Ref<T> Get() const;
    template <class T>
    Ref<T> GetAbove() const;  // the nearest ancestor's, itself included
    template <class T>
    Ref<T> GetBelow(bool also_inactive = false) const;  // itself included, parents before children
    template <class T>
    std::vector<Ref<T>> GetAllBelow(bool also_inactive = false) const;
    Ref<Object> Find(std::string_view name) const;  // below, also inactive

    // Visits this object and those below, parents first; stops at the first true.
    template <class Visit>
    bool Walk(const Visit& visit, bool also_inactive = true);

    // --- Copies: a deep one, in the same state, named "(Clone)". References inside the template point into
    // the copy; what code listened to is not taken over. It starts as active as the template.
    Object& Clone(Object& parent) const;

    // --- Place and size
    const Placement& Place() const { return place_; }
    void SetPlace(const Placement& place);
    Vec2 AnchoredPosition() const { return place_.position; }
    void SetAnchoredPosition(Vec2 position);
    // From the parent's pivot to this one's.
    Vec2 LocalPosition() const { return LocalPosition(parent_ ? parent_->Size() : Vec2()); }
    Vec2 LocalPosition(Vec2 parent_size) const {  // for who has it at hand
        if (!parent_) return place_.position;
        const Vec2 anchors = place_.anchor_min + (place_.anchor_max - place_.anchor_min) * place_.pivot;
        return (anchors - parent_->place_.pivot) * parent_size + place_.position;
    }
    void SetLocalPosition(Vec2 position);
    Vec2 WorldPosition() const { return ToWorld().Apply({}); }
    void SetWorldPosition(Vec2 position);
    float Rotation() const;  // 0 to 360
    void SetRotation(float degrees);
    void SetTilt(float degrees) { place_.tilt = degrees; }
    Vec2 Scale() const { return place_.scale; }
    void SetScale(Vec2 scale);
    void SetScale(float scale) { SetScale({scale, scale}); }
    Vec2 Size() const { return place_.anchor_min == place_.anchor_max ? place_.size : StretchedSize(); }
    void SetSize(Vec2 size);  // keeps the anchors
    // The object's area about its pivot, y upwards.
    Rect Area() const;
    Affine ToWorld() const;
    Affine ToParent() const;

    // --- Drawing goes through the tree, parents first. What has an order above 0 is lifted out of that: it
    // comes after all others below the nearest ancestor that sorts, the highest order last. Clips on the way
    // still cut it off. Masks sort, and so does whatever has an order itself. Pointers keep to the tree.
    void SetOrder(int order) { order_ = order; }
    int Order() const { return order_; }
    void SetSorts(bool sorts = true) { sorts_ = sorts; }
    bool Sorts() const { return sorts_ || order_ > 0; }

    // --- Layout: something changed here that containers around and below it must react to.
    void TouchLayout();
    // True once after a touch here or below.
    bool TakeLayoutTouch() { return std::exchange(layout_touched_, false); }
    bool LayoutTouched() const { return layout_touched_; }
    void Prefetch() const {  // what the layout step asks for
        __builtin_prefetch(&place_);
        __builtin_prefetch(&active_);
    }
    // For the layout step: a place that touches nothing, and whether the size is another one than at the last
    // question.
    void PutByLayout(const Placement& place) { place_ = place; }
    bool TakeSizeChange() {
        const Vec2 size = Size();
        return std::exchange(laid_out_size_, size) != size;
    }

private:
    friend class Component;
    friend class HookRunner;
    friend class World;

    explicit Object(std::string name);
    Component& Attach(std::unique_ptr<Component> component, uint32_t hooks);
    std::unique_ptr<Object> Leave();  // the parent
    void Join(Object& parent, std::unique_ptr<Object> self);
    // Runs the hooks that a change of activity here or above brings.
    void FollowActivity();
    bool UpdateActiveInTree();  // answers whether anything changed
    void PlaceOnScreen(const Affine& to_world);
    void EndTree();
    Vec2 StretchedSize() const;

    std::string name_;
    uint64_t id_;
    Object* parent_ = nullptr;
    std::vector<std::unique_ptr<Object>> children_;
    std::vector<std::unique_ptr<Component>> components_;
    Placement place_;
    Vec2 laid_out_size_{-1, -1};
    int order_ = 0;
    bool sorts_ = false;
    bool active_ = true;
    bool active_in_tree_ = false;
    bool out_of_sight_ = false;
    bool destroyed_ = false;
    bool layout_touched_ = true;
};

}  // namespace engine

#include "engine/core/object_lookup.h"
