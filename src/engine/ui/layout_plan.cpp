/*
 * Turns the element tree of one layout into a flat list of nodes, once, and creates objects from
 * that list at each build. The constructor checks classes and settings, connects named nodes to
 * the references of components above them and notes what stays unbound. Nodes, components and
 * objects are addressed by position: parents stand before their children, and a component's index
 * in its node must also be its index in the built object. Build creates all objects first, then
 * binds them, tells them that they are filled and measures them.
 */
#include "engine/ui/layout_plan.h"

#include "engine/base/log.h"
#include "engine/data/numbers.h"
#include "engine/data/text.h"
#include "engine/draw/styles.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/container.h"
#include "engine/ui/surface.h"

namespace engine {
namespace {

// What the layout itself reads; everything else is a component's setting or event.
constexpr std::string_view kOwnAttributes[] = {"name",  "class",  "active", "if",     "content", "parameters",
                                               "lacks", "anchor", "pivot",  "at",     "size",    "rotation",
                                               "tilt",  "scale",  "width",  "height", "inset"};

constexpr std::string_view kSolid = "solid";  // it holds for all widgets of an object

bool IsOwn(std::string_view key) {
    return std::find(std::begin(kOwnAttributes), std::end(kOwnAttributes), key) != std::end(kOwnAttributes);
}

// The argument in "OnClickTab(3)".
Value ReadConstant(std::string_view text) {
    // The order of the tries decides the type: 3 becomes a whole number, 3.5 a fraction, and '3'
    // stays text because the quotes keep it from being read as a number.
    if (text == "true" || text == "false") return text == "true";
    if (const auto whole = ReadNumber<int64_t>(text)) return *whole;
    if (const auto fraction = ReadNumber<double>(text)) return *fraction;
    if (text.size() >= 2 && text.front() == '\'' && text.back() == '\'')
        text = text.substr(1, text.size() - 2);
    return std::string(text);
}

template <class T>
bool ReadAs(const LayoutElement& element, std::string_view key, T& value) {
    // A missing attribute and an unreadable one both give false, but only the second is logged.
    // Callers that copy the value elsewhere do so only after true.
    const std::string* text = element.Find(key);
    if (!text) return false;
    if (ParseSetting(*text, value)) return true;
    LogError("{}: {}=\"{}\" can't be read", element.Place(), key, *text);
    return false;
}

const bool colors_named = (NameColors(&Styles::FindColor), true);

// Whether it has its width before the first layout. What lies in a container has not.
bool KnowsWidth(const Object& object) {
    // A side that stretches takes its width from the parent, so the question goes on upwards until
    // something hangs on a point, where the width is its own, or the top is reached.
    for (const Object* o = &object; o->Parent(); o = o->Parent()) {
        if (o->Parent()->Get<Container>()) return false;
        if (o->Place().anchor_min.x == o->Place().anchor_max.x) return true;
    }
    return true;
}

// A row's layout may call what only the page has that it is built into.
Component* FindAbove(Object& parent, std::string_view operation) {
    for (Object* above = &parent; above; above = above->Parent()) {
        for (const auto& component : above->Components()) {
            const Members* const members = Members::Of(component->GetClass());
            if (members && members->FindCall(operation)) return component.get();
        }
    }
    return nullptr;
}

}  // namespace

LayoutPlan::LayoutPlan(const std::string& name, const LayoutElement& root)
    : name_(name), place_(root.Place()), ignored_(root.Get("ignored") == "true") {
    // The root is entered as its own parent, so walks upwards must stop at 0. Names are bound when
    // all nodes exist, and FindUnbound needs the finished bindings.
    Add(root, 0, false);
    if (nodes_[0].name.empty()) nodes_[0].name = name.substr(name.rfind('/') + 1);
    for (size_t i = 1; i < nodes_.size(); ++i) BindName(i);
    FindUnbound();
}

void LayoutPlan::Add(const LayoutElement& element, size_t parent, bool in_container) {
    const size_t index = nodes_.size();
    Node& node = nodes_.emplace_back();
    node.name = element.Get("name");
    node.parent = parent;
    // The classes come first, because lacks, sizes and attributes are looked up in their members.
    // ReadPlace stands before the attributes so that a written setting is applied after one that
    // it adds itself, and wins.
    AddClasses(node, element);
    ReadLacks(node, element);
    ReadAs(element, "active", node.active);
    ReadPlace(node, element, in_container && element.Get("ignored") != "true");
    for (const auto& [key, value] : element.attributes)
        if (!IsOwn(key) && key != kSolid) ReadAttribute(index, element, key, value, in_container);
    // The others may have brought a ground along, which is solid by itself.
    if (const std::string* solid = element.Find(kSolid))
        ReadAttribute(index, element, std::string(kSolid), *solid, in_container);

    // Answered before the children are added, because Add appends to the node list and `members`
    // refers into it.
    const auto& members = nodes_[index].members;
    const bool container = std::any_of(members.begin(), members.end(), [](const Members* m) {
        return dynamic_cast<Container*>(&m->Sample()) != nullptr;
    });
    for (const LayoutElement& child : element.children) Add(child, index, container);
}

void LayoutPlan::AddClass(Node& node, const ClassInfo& info) {
    // Both lists grow together and only at the end, since settings, events and bindings keep the
    // index of a component.
    node.classes.push_back(&info);
    node.members.push_back(Members::Of(info));
}

void LayoutPlan::AddClasses(Node& node, const LayoutElement& element) {
    const std::string names = element.name + " " + element.Get("class");
    std::string_view rest = names;
    while (!rest.empty()) {
        const std::string_view name = TakePart(rest, ' ');
        if (name.empty() || name == "Node") continue;
        const ClassInfo* info = ClassInfo::Find(name);
        if (info && !info->IsAbstract())
            AddClass(node, *info);
        else
            LogError("{}: there is no component or layout {}", element.Place(), name);
    }
    for (const ClassInfo* info : element.classes)
        if (std::find(node.classes.begin(), node.classes.end(), info) == node.classes.end())
            AddClass(node, *info);
}

void LayoutPlan::ReadLacks(Node& node, const LayoutElement& element) {
    const std::string names = element.Get("lacks");
    for (std::string_view rest = names; !rest.empty();) {
        const std::string_view name = TakePart(rest, ' ');
        if (name.empty()) continue;
        const bool known = std::ranges::any_of(node.members, [&](const Members* members) {
            const Members::Field* field = members->FindField(name);
            return field && field->type->IsReference();
        });
        if (!known) LogWarning("{}: <{}> has no member {} to lack", element.Place(), element.name, name);
        node.lacks.emplace_back(name);
    }
}

void LayoutPlan::ReadPlace(Node& node, const LayoutElement& element, bool in_container) {
    // NaN marks a side that isn't given, so that 0 remains a value one can write. A width or
    // height is read after the size and replaces that side only.
    constexpr float kUnset = std::numeric_limits<float>::quiet_NaN();
    const auto set = [](float value) { return !std::isnan(value); };
    Vec2 anchor{kUnset, kUnset}, size{kUnset, kUnset}, pivot{kUnset, kUnset}, at;
    Sides inset;
    double length = 0;
    ReadAs(element, "anchor", anchor);
    ReadAs(element, "pivot", pivot);
    ReadAs(element, "size", size);
    if (ReadAs(element, "width", length)) size.x = static_cast<float>(length);
    if (ReadAs(element, "height", length)) size.y = static_cast<float>(length);
    ReadAs(element, "at", at);
    ReadAs(element, "inset", inset);
    ReadAs(element, "scale", node.place.scale);
    if (ReadAs(element, "rotation", length)) node.place.rotation = static_cast<float>(length);
    if (ReadAs(element, "tilt", length)) node.place.tilt = static_cast<float>(length);

    if (set(size.x)) node.size.x = size.x;
    if (set(size.y)) node.size.y = size.y;
    // A container places and measures its children, but keeps to sizes that are given.
    if (in_container) {
        if (set(pivot.x)) node.place.pivot.x = pivot.x;
        if (set(pivot.y)) node.place.pivot.y = pivot.y;
        if (node.size == Vec2{-1, -1}) return;
        // Anchor, at and inset have no effect on this path. The given size travels as the setting
        // `own` of a Cell, printed as text so that Build can read it like a written setting.
        AddClass(node, Exposed::ClassOf<Cell>());
        node.settings.push_back(
            {node.classes.size() - 1, node.members.back()->FindField("own"), PrintSetting(node.size)});
        return;
    }

    // Along each side on its own: with a size it hangs on one point of the parent, without one it fills it.
    struct Side {
        float anchor, pivot, size, before, after;
        float &anchor_min, &anchor_max, &own_pivot, &own_size, &position;
        bool& fit;
    };
    Placement& p = node.place;
    const Side sides[] = {{anchor.x, pivot.x, size.x, inset.left, inset.right, p.anchor_min.x, p.anchor_max.x,
                           p.pivot.x, p.size.x, p.position.x, node.fit_width},
                          {anchor.y, pivot.y, size.y, inset.bottom, inset.top, p.anchor_min.y, p.anchor_max.y,
                           p.pivot.y, p.size.y, p.position.y, node.fit_height}};
    for (const Side& side : sides) {
        const bool fills = !set(side.anchor) && !set(side.size);
        const float point = set(side.anchor) ? side.anchor : 0.5f;
        side.own_pivot = set(side.pivot) ? side.pivot : point;
        side.anchor_min = fills ? 0 : point;
        side.anchor_max = fills ? 1 : point;
        // For one that fills, the size is the difference from the parent's. Insets of 10 and 20
        // with pivot 0.5 give the size -30 and the position 10 - 30 * 0.5 = -5; in a parent 100
        // wide it reaches from 10 to 80. One that hangs on the right edge, with anchor 1 and an
        // inset of 20 there, gets the position -20.
        side.own_size = fills ? -side.before - side.after : set(side.size) ? side.size : 0;
        // Insets count from the edge that the object hangs on.
        side.position = fills ? side.before - (side.before + side.after) * side.own_pivot
                              : side.before * (1 - point) - side.after * point;
        side.fit = !fills && !set(side.size);
    }
    p.position += at;
    // A side with an anchor but no size is measured in Build, unless a component can follow the
    // content by itself; then the flag is cleared and the work is left to that component.
    if (node.fit_width) node.fit_width = !FollowContent(node, "fit_width");
    if (node.fit_height) node.fit_height = !FollowContent(node, "fit_height");
}

// A container can do it all the time.
bool LayoutPlan::FollowContent(Node& node, std::string_view setting) {
    for (size_t i = 0; i < node.members.size(); ++i) {
        const Members::Field* field = node.members[i]->FindField(setting);
        if (!field) continue;
        node.settings.push_back({i, field, "true"});
        return true;
    }
    return false;
}

void LayoutPlan::ReadAttribute(size_t index, const LayoutElement& element, const std::string& key,
                               const std::string& value, bool in_container) {
    Node& node = nodes_[index];
    bool found = false;
    for (size_t i = 0; i < node.members.size(); ++i) {
        if (node.members[i]->HasEvent(key)) return ReadEvents(index, i, element, key, value);
        const Members::Field* field = node.members[i]->FindField(key);
        if (!field || field->type->IsReference()) continue;
        // The sample serves for a trial: an unreadable value is logged once while loading, and
        // Build can apply the stored text without checking it.
        if (field->type->parse(value, field->In(node.members[i]->Sample())))
            node.settings.push_back({i, field, value});
        else
            LogError("{}: {}=\"{}\" can't be read", element.Place(), key, value);
        found = true;
        // Other keys stop at the first component that has them; solid goes on to the remaining
        // ones.
        if (key != kSolid) return;
    }
    if (found || (key == "order" && ReadSetting(value, node.order))) return;
    // Some settings bring their component along: a ground, a share of a container's room, an opacity.
    for (const ClassInfo* helper :
         {&Exposed::ClassOf<Surface>(), &Exposed::ClassOf<Cell>(), &Exposed::ClassOf<AlphaGroup>()}) {
        // A Cell is brought along only under a container or on the root, because where the root
        // will lie is known only in Build.
        if (!Members::Of(*helper)->FindField(key) ||
            (helper == &Exposed::ClassOf<Cell>() && !in_container && index > 0))
            continue;
        AddClass(node, *helper);
        return ReadAttribute(index, element, key, value, in_container);
    }
    LogError("{}: <{}> has no setting or event {}", element.Place(), element.name, key);
}

void LayoutPlan::ReadEvents(size_t index, size_t component, const LayoutElement& element,
                            const std::string& event, std::string_view calls) {
    // "OnClickTab(3);OnClose" gives two calls: the first has the operation OnClickTab and the
    // constant 3, the second has no constant.
    while (!calls.empty()) {
        std::string_view call = TakePart(calls, ';');
        EventCall read;
        read.component = component;
        read.place = element.Place();
        read.binding.event = event;
        read.binding.operation = TakePart(call, '(');
        if (call.ends_with(')')) read.binding.constant = ReadConstant(Trim(call.substr(0, call.size() - 1)));
        // Looks on the same node first and then upwards to the root. A call that finds nobody
        // keeps an empty target, and Build then searches from the parent that the layout is built
        // into.
        for (size_t above = index; !read.target; above = nodes_[above].parent) {
            const auto& members = nodes_[above].members;
            for (size_t i = 0; i < members.size() && !read.target; ++i)
                if (members[i]->FindCall(read.binding.operation)) read.target = {above, i};
            if (above == 0) break;
        }
        nodes_[index].events.push_back(std::move(read));
    }
}

// A node belongs to the nearest component above that exposes a reference of its name.
void LayoutPlan::BindName(size_t index) {
    const std::string& name = nodes_[index].name;
    if (name.empty()) return;
    // Starts at the parent, so a node is never bound to a component of its own. The first
    // reference of that name ends the search even if its type doesn't fit; one further up isn't
    // tried.
    for (size_t above = index; above != 0;) {
        above = nodes_[above].parent;
        const auto& members = nodes_[above].members;
        for (size_t i = 0; i < members.size(); ++i) {
            const Members::Field* field = members[i]->FindField(name);
            if (!field || !field->type->IsReference()) continue;
            const ClassInfo* wanted = field->type->target();
            const auto& classes = nodes_[index].classes;
            const auto& own = nodes_[index].members;
            const bool fits = !wanted || std::any_of(own.begin(), own.end(), [&](const Members* m) {
                return m->Sample().Is(wanted->FullName());
            });
            if (!fits)
                LogError("{}: {} shall be a {}{}", place_, name, wanted->Name(),
                         classes.empty() ? "" : ", not a " + classes[0]->Name());
            if (fits) bound_.push_back({above, i, field, index});
            return;
        }
    }
}

bool LayoutPlan::IsBound(size_t node, size_t component, const Members::Field& field) const {
    // One class may stand on many nodes, and each has its own reference to fill, so comparing the
    // field alone would not be enough.
    return std::any_of(bound_.begin(), bound_.end(), [&](const Bound& b) {
        return b.owner == node && b.component == component && b.field == &field;
    });
}

// Many nodes may lack the same: it is told once.
void LayoutPlan::FindUnbound() {
    std::set<std::string> missing;
    for (size_t node = 0; node < nodes_.size(); ++node) {
        for (size_t i = 0; i < nodes_[node].members.size(); ++i) {
            const std::string& owner = nodes_[node].classes[i]->Name();
            for (const Members::Field& field : nodes_[node].members[i]->fields) {
                // The insertion must be the last test, or a reference that is bound or lacked on
                // this node would hide the same one missing on another.
                if (!field.type->IsReference() || std::ranges::count(nodes_[node].lacks, field.name) > 0 ||
                    IsBound(node, i, field) || !missing.insert(owner + "." + field.name).second)
                    continue;
                unbound.push_back({name_, owner, field.name});
            }
        }
    }
    if (!missing.empty()) LogWarning("{} has no {}", place_, fmt::join(missing, ", "));
}

Object* LayoutPlan::Build(Object& parent) const {
    std::vector<Object*> objects;
    objects.reserve(nodes_.size());
    for (const Node& node : nodes_) {
        const bool root = objects.empty();
        // The root stays inactive here, and Layouts::Build switches it on when the whole tree is
        // ready. A parent is already in `objects`, since it comes first in the list.
        Object& object = (root ? parent : *objects[node.parent]).AddChild(node.name, !root && node.active);
        objects.push_back(&object);
        object.SetPlace(node.place);
        object.SetOrder(node.order);
        for (const ClassInfo* info : node.classes) object.Add(*info);
        if (root && !ignored_ && parent.Get<Container>()) {
            // In a container the root gives up its own place except for the pivot, and its size
            // goes to the Cell. The constructor can't settle this, since one plan may be built
            // into different parents.
            object.SetPlace({.pivot = node.place.pivot});
            Cell::Of(object).SetSize(node.size);
        }
        for (const Setting& setting : node.settings) {
            Component& component = *object.Components()[setting.component];
            setting.field->type->parse(setting.value, setting.field->In(component));
        }
    }
    for (const Bound& bound : bound_)
        bound.field->type->bind(*objects[bound.target],
                                bound.field->In(*objects[bound.owner]->Components()[bound.component]));
    for (size_t i = 0; i < nodes_.size(); ++i) {
        for (const EventCall& event : nodes_[i].events) {
            Widget::Binding binding = event.binding;
            binding.target = event.target
                                 ? objects[event.target->first]->Components()[event.target->second].get()
                                 : FindAbove(parent, binding.operation);
            // told_ limits the message to one for each operation, however often the plan is built.
            // The binding is made even without a target.
            if (!binding.target && told_.insert(binding.operation).second)
                LogError("{}: nothing in or above this layout has {}", event.place, binding.operation);
            static_cast<Widget&>(*objects[i]->Components()[event.component]).Bind(std::move(binding));
        }
        // All references and this node's events are set by now, but the events of later nodes are
        // not.
        for (const auto& component : objects[i]->Components())
            RunGuarded(component->GetClass().Name(), [&] { component->OnFilled(); });
    }
    // Runs backwards so that children have their size before a parent is measured by them. A
    // height is measured within the width if that is already certain; if the width is still to be
    // found, or a container will give it, there is no limit.
    for (size_t i = nodes_.size(); i-- > 0;) {
        if (!nodes_[i].fit_width && !nodes_[i].fit_height) continue;
        const Vec2 own = objects[i]->Size();
        const bool wraps = !nodes_[i].fit_width && KnowsWidth(*objects[i]);
        const Vec2 wanted = WantedSize(*objects[i], wraps ? std::optional(own.x) : std::nullopt);
        objects[i]->SetSize(
            {nodes_[i].fit_width ? wanted.x : own.x, nodes_[i].fit_height ? wanted.y : own.y});
    }
    if (CallsAllNeeded(objects)) return objects[0];
    // Layouts::Build takes null as the sign to try the automatic layout, so the refused tree must
    // not stay under the parent.
    objects[0]->Destroy();
    return nullptr;
}

bool LayoutPlan::CallsAllNeeded(const std::vector<Object*>& objects) const {
    std::vector<std::pair<const Component*, std::string_view>> needed;
    for (const Object* object : objects) {
        for (const auto& component : object->Components()) {
            std::string_view operations = component->NeededOperations();
            while (!operations.empty()) needed.emplace_back(component.get(), TakePart(operations, ','));
        }
    }
    if (needed.empty()) return true;

    std::set<std::string, std::less<>> called;
    // Calls are compared by name alone: it doesn't matter which component is the target, or
    // whether one was found.
    for (const Node& node : nodes_)
        for (const EventCall& event : node.events) called.insert(event.binding.operation);
    for (const Object* object : objects)
        for (const auto& component : object->Components())
            for (std::string& operation : component->CalledOperations()) called.insert(std::move(operation));
    bool all = true;
    // Goes on after the first gap, so that the log names each operation that nothing calls.
    for (const auto& [component, operation] : needed) {
        if (called.contains(operation)) continue;
        LogError("{}: nothing calls {}.{}, which the code waits for", place_, component->GetClass().Name(),
                 operation);
        all = false;
    }
    return all;
}

}  // namespace engine
