/*
 * Builds, moves, copies and takes down the tree of objects, and works out where each lies. A
 * parent owns its children; Leave hands that ownership out and Join takes it in.
 * UpdateActiveInTree brings activity down from the parent into a flag of each object, and the
 * world's hooks run only once the flags of the subtree are right. Places in the world are not
 * stored but worked out through the parents at each call.
 */
#include "engine/core/object.h"

#include <unordered_map>

#include "engine/base/log.h"
#include "engine/core/world.h"

namespace engine {
namespace {

uint64_t last_id = 0;

// The fields of a component, in the order of its list.
class Fields : public MemberVisitor {
public:
    explicit Fields(const Component& component) {
        ClassInfo::VisitMembers(const_cast<Component&>(component), *this);
    }
    void Field(const char*, const FieldType& type, void* field) override { all.push_back({&type, field}); }
    void Operation(const char*, const engine::Operation&) override {}

    std::vector<std::pair<const FieldType*, void*>> all;
};

// Copies a tree. What points into the template points into the copy afterwards.
class Copier {
public:
    // Builds the objects and components and leaves the fields to FillComponents, because a
    // reference may point to an object that comes later in the tree and has no copy yet.
    void CopyTree(const Object& from, Object& to) {
        objects_[&from] = &to;
        to.SetPlace(from.Place());
        to.SetOrder(from.Order());
        for (const auto& component : from.Components()) AddCopy(*component, to);
        for (const auto& child : from.Children())
            CopyTree(*child, to.AddChild(child->Name(), child->Active()));
    }
    void FillComponents() {
        for (const auto& [from, to] : components_) {
            // Both are of the same class and list their fields in the same order, so equal indices
            // mean the same field.
            const Fields source(*from), copy(*to);
            for (size_t i = 0; i < source.all.size(); ++i)
                CopyField(*source.all[i].first, source.all[i].second, copy.all[i].second);
            to->OnCopied(*from);
        }
    }

private:
    void AddCopy(const Component& component, Object& to) {
        const ClassInfo& info = component.GetClass();
        // A class without its own EXPOSE can answer with the ClassInfo of its base, and Make would
        // then build only the base. Such a component is left out; the rest of the tree is still
        // copied.
        if (info.IsAbstract() || info.Type() != typeid(component))
            return LogError("{} can't be copied: the class has no EXPOSE", ShortName(typeid(component)));
        Component& copy = to.Add(info);
        copy.SetEnabled(component.Enabled());
        components_.emplace_back(&component, &copy);
    }

    void CopyField(const FieldType& type, const void* from, void* to) const {
        type.copy(from, to);
        if (!type.IsReference()) return;
        const std::vector<Object*> targets = type.targets(from);
        if (std::none_of(targets.begin(), targets.end(), [&](Object* o) { return objects_.contains(o); }))
            return;
        // One target inside the template is enough to bind the whole field anew. Binding to a list
        // appends, so without clearing, the targets just copied would stay in front: {inside,
        // outside} must become {copy of inside, outside}.
        type.clear(to);
        for (Object* target : targets) {
            const auto copy = objects_.find(target);
            type.bind(copy == objects_.end() ? *target : *copy->second, to);
        }
    }

    std::unordered_map<const Object*, Object*> objects_;
    std::vector<std::pair<const Component*, Component*>> components_;
};

Affine Placed(const Placement& place, Vec2 position) {
    Affine to_parent = Affine::Translation(position);
    if (place.rotation != 0) to_parent = to_parent * Affine::Rotation(place.rotation);
    if (place.scale != Vec2{1, 1}) to_parent = to_parent * Affine::Scale(place.scale);
    // The rightmost factor acts first: tilt, then scale, rotation and the move to the position.
    // Tilt flattens the height by its cosine: 60 degrees halves it, 90 leaves a line, 180 turns it
    // over.
    if (place.tilt != 0)
        to_parent = to_parent * Affine::Scale({1, std::cos(place.tilt * 3.14159265358979f / 180)});
    return to_parent;
}

struct InWorld {
    Affine to_world;
    Vec2 size;
};

// Works out the size of each object on the way once, for what lies in it.
InWorld FindInWorld(const Object& object) {
    if (!object.Parent()) return {object.ToParent(), object.Size()};
    // Passing the parent's size down spares LocalPosition from asking for it, which below
    // stretched parents would climb the tree again at each level.
    const InWorld above = FindInWorld(*object.Parent());
    const Placement& place = object.Place();
    return {above.to_world * Placed(place, object.LocalPosition(above.size)),
            above.size * (place.anchor_max - place.anchor_min) + place.size};
}

}  // namespace

Object::Object(std::string name) : name_(std::move(name)), id_(++last_id) {}
Object::~Object() = default;

Object& Object::AddChild(std::string name, bool active) {
    std::unique_ptr<Object> child(new Object(std::move(name)));
    Object& added = *child;
    added.active_ = active;
    added.Join(*this, std::move(child));
    added.UpdateActiveInTree();  // there is nothing yet that could have hooks
    return added;
}

void Object::Join(Object& parent, std::unique_ptr<Object> self) {
    parent_ = &parent;
    parent.children_.push_back(std::move(self));
    parent.TouchLayout();
}

// Needs a parent, and leaves parent_ as it was: Join or Destroy sets it afterwards. The object
// lives on only in the returned pointer.
std::unique_ptr<Object> Object::Leave() {
    auto& siblings = parent_->children_;
    const auto self = siblings.begin() + static_cast<ptrdiff_t>(SiblingIndex());
    std::unique_ptr<Object> owned = std::move(*self);
    siblings.erase(self);
    parent_->TouchLayout();
    return owned;
}

// --- Activity

bool Object::UpdateActiveInTree() {
    const bool now = active_ && !destroyed_ && parent_ && parent_->active_in_tree_;
    // The children's flags depend on this one and on their own switches, so while this one stays
    // the same the whole subtree can be skipped.
    if (now == active_in_tree_) return false;
    active_in_tree_ = now;
    for (const auto& child : children_) child->UpdateActiveInTree();
    return true;
}

void Object::SetActive(bool active) {
    if (active_ == active || destroyed_) return;
    active_ = active;
    if (parent_) parent_->TouchLayout();
    FollowActivity();
}

void Object::FollowActivity() {
    if (!UpdateActiveInTree()) return;
    if (active_in_tree_)
        World::Get().hooks.Activated(*this);
    else
        World::Get().hooks.Deactivated(*this);
}

bool Object::InSight() const {
    if (!active_in_tree_) return false;
    for (const Object* object = this; object; object = object->parent_)
        if (object->out_of_sight_) return false;
    return true;
}

void Object::Destroy() {
    if (destroyed_) return;
    if (!parent_) return LogError("{} is a scene's root: unload the scene instead", name_);
    // The order matters: the tree lets go first, the ending hooks can still read parent_, and only
    // then is it cleared. The world takes over the memory, as the caller may be running inside
    // this very object.
    std::unique_ptr<Object> self = Leave();
    EndTree();
    parent_ = nullptr;
    World::Get().freed_objects_.push_back(std::move(self));
}

// The hooks still see their parents; nothing else finds them any more.
void Object::EndTree() {
    World& world = World::Get();
    // Set first, so that UpdateActiveInTree finds the object inactive and a hook that calls
    // Destroy again returns at once.
    destroyed_ = true;
    if (UpdateActiveInTree()) world.hooks.Deactivated(*this);
    Walk([&](Object& object) {
        object.destroyed_ = true;
        for (size_t i = 0; i < object.components_.size(); ++i) {
            Component& component = *object.components_[i];
            // Marked before its hook runs, so that it ends only once. Expire comes last, after the
            // hook and after its calls are cancelled.
            if (std::exchange(component.destroyed_, true)) continue;
            world.hooks.End(component);
            world.calls.Cancel(component, nullptr);
            component.Expire();
        }
        object.Expire();
        return false;
    });
}

// --- The tree

size_t Object::SiblingIndex() const {
    if (!parent_) return 0;
    const auto& siblings = parent_->children_;
    return static_cast<size_t>(
        std::find_if(siblings.begin(), siblings.end(), [&](auto& o) { return o.get() == this; }) -
        siblings.begin());
}

void Object::SetSiblingIndex(size_t index) {
    if (!parent_ || destroyed_) return;
    auto& siblings = parent_->children_;
    const auto begin = siblings.begin();
    const size_t from = SiblingIndex(), to = std::min(index, siblings.size() - 1);
    if (from == to) return;
    // One rotation moves the object and keeps the order of the others: in a b c d, from 0 to 2
    // gives b c a d, and from 3 to 1 gives a d b c.
    if (from < to)
        std::rotate(begin + static_cast<ptrdiff_t>(from), begin + static_cast<ptrdiff_t>(from) + 1,
                    begin + static_cast<ptrdiff_t>(to) + 1);
    else
        std::rotate(begin + static_cast<ptrdiff_t>(to), begin + static_cast<ptrdiff_t>(from),
                    begin + static_cast<ptrdiff_t>(from) + 1);
    parent_->TouchLayout();
}

bool Object::IsBelow(const Object& ancestor) const {
    for (const Object* object = this; object; object = object->parent_)
        if (object == &ancestor) return true;
    return false;
}

void Object::SetParent(Object& parent, Keep keep) {
    if (!parent_ || destroyed_ || parent.destroyed_ || parent.IsBelow(*this)) return;
    // Taken before the move, while the old parent still counts; PlaceOnScreen then measures it
    // against the new one.
    const Affine on_screen = ToWorld();
    if (parent_ != &parent) Join(parent, Leave());
    if (keep == Keep::OnScreen) PlaceOnScreen(on_screen);
    if (keep == Keep::Nothing) {
        place_.position = {};
        place_.rotation = 0;
        place_.scale = {1, 1};
    }
    FollowActivity();  // last: the hooks find everything in place
}

void Object::PlaceOnScreen(const Affine& to_world) {
    const Affine local = parent_->ToWorld().Inverse() * to_world;
    SetLocalPosition({local.tx, local.ty});
    // A mirrored object stays mirrored the same way, instead of turning round.
    const float flip_x = place_.scale.x < 0 ? -1.f : 1.f;
    // The determinant is negative when just one axis is mirrored, so multiplying by flip_x leaves
    // the sign of y. With scale {-1, 1} both are -1: flip_y is 1, and the rotation comes out as 0,
    // not 180.
    const float flip_y = (local.a * local.d - local.b * local.c) * flip_x < 0 ? -1.f : 1.f;
    place_.rotation = std::atan2(local.b * flip_x, local.a * flip_x) * 180 / 3.14159265358979f;
    place_.scale = {std::hypot(local.a, local.b) * flip_x, std::hypot(local.c, local.d) * flip_y};
    place_.tilt = 0;  // now part of the scale
}

Ref<Object> Object::Find(std::string_view name) const {
    Object* found = nullptr;
    const_cast<Object*>(this)->Walk([&](Object& object) {
        if (&object == this || object.name_ != name) return false;
        found = &object;
        return true;
    });
    return found;
}

// --- Components

Component& Object::Add(const ClassInfo& info) { return Attach(info.Make(), info.Hooks()); }

Component& Object::Attach(std::unique_ptr<Component> component, uint32_t hooks) {
    Component& added = *component;
    added.object_ = this;
    added.hooks_ = hooks;
    components_.push_back(std::move(component));
    TouchLayout();
    if (active_in_tree_) World::Get().hooks.Update(added);
    return added;
}

bool Object::Perform(std::string_view operation, const Value& argument) {
    for (Object* object = this; object; object = object->parent_)
        for (size_t i = 0; i < object->components_.size(); ++i)
            if (object->components_[i]->Perform(operation, argument)) return true;
    return false;
}

Object& Object::Clone(Object& parent) const {
    // Inactive while it is filled, or hooks would run on components whose fields and references
    // are not set yet. It is switched on at the end, if the template is.
    Object& copy = parent.AddChild(name_ + "(Clone)", false);

    Copier copier;
    copier.CopyTree(*this, copy);
    copier.FillComponents();
    if (active_) copy.SetActive(true);
    return copy;
}

// --- Place and size

void Object::SetPlace(const Placement& place) {
    place_ = place;
    TouchLayout();
}

void Object::SetAnchoredPosition(Vec2 position) { place_.position = position; }

// Shifts by the difference, because LocalPosition also holds the way from the parent's pivot to
// the anchors: with position 10 and LocalPosition 30, asking for 50 makes position 30.
void Object::SetLocalPosition(Vec2 position) { place_.position += position - LocalPosition(); }

void Object::SetWorldPosition(Vec2 position) {
    SetLocalPosition(parent_ ? parent_->ToWorld().Inverse().Apply(position) : position);
}

float Object::Rotation() const {
    // fmod keeps the sign: -450 leaves -90, which becomes 270.
    const float turned = std::fmod(place_.rotation, 360.f);
    return turned < 0 ? turned + 360 : turned;
}

void Object::SetRotation(float degrees) { place_.rotation = degrees; }
void Object::SetScale(Vec2 scale) { place_.scale = scale; }

Vec2 Object::StretchedSize() const {
    if (!parent_) return place_.size;
    return parent_->Size() * (place_.anchor_max - place_.anchor_min) + place_.size;
}

void Object::SetSize(Vec2 size) {
    // For a stretched object, size is only what is added to the anchors' distance. In a parent 200
    // wide, with anchors 0 and 1 and size -20, the width is 180; asking for 150 makes size -50.
    const Vec2 added = size - Size();
    if (added == Vec2{}) return;
    place_.size += added;
    TouchLayout();
}

Rect Object::Area() const {
    const Vec2 size = Size();
    return {-place_.pivot.x * size.x, -place_.pivot.y * size.y, size.x, size.y};
}

Affine Object::ToParent() const { return Placed(place_, LocalPosition()); }
Affine Object::ToWorld() const { return FindInWorld(*this).to_world; }

// Marks the way up towards the root and stops at the first ancestor already touched, so repeated
// touches cost little.
void Object::TouchLayout() {
    layout_touched_ = true;
    // Inactive objects stay touched below parents that have been laid out, so the way up starts here.
    for (Object* object = parent_; object && !object->layout_touched_; object = object->parent_)
        object->layout_touched_ = true;
}

}  // namespace engine
