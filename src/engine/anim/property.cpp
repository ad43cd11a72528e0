/*
 * Turns a name into something that can be read and written as up to four numbers. The constructor
 * looks in kPlaces for the object's own properties first, then FindSetting walks the components
 * for an exposed field; Get and Set follow whichever was found. With neither, or once the object
 * or component is gone, Get gives zeros and Set does nothing.
 */
#include "engine/anim/property.h"

namespace engine {
namespace {

Vec2 ToVec2(const Numbers& n) { return {n[0], n[1]}; }
Numbers FromVec2(Vec2 v) { return {v.x, v.y}; }

// Searches in its constructor: the first component with a fitting field wins, and all three
// results stay null when none has it.
class FindSetting : public MemberVisitor {
public:
    FindSetting(Object& object, std::string_view name) : name_(name) {
        for (const auto& component : object.Components()) {
            ClassInfo::VisitMembers(*component, *this);
            if (!field) continue;
            this->component = component.get();
            return;
        }
    }
    void Field(const char* name, const FieldType& type, void* field) override {
        std::string_view plain = name;
        // So a member named tint_ is found as tint.
        if (plain.ends_with('_')) plain.remove_suffix(1);  // private members
        if (plain != name_ || type.IsReference()) return;
        this->type = &type;
        this->field = field;
    }
    void Operation(const char*, const engine::Operation&) override {}

    Component* component = nullptr;
    const FieldType* type = nullptr;
    void* field = nullptr;

private:
    std::string_view name_;
};

}  // namespace

struct Property::Place {
    std::string_view name;
    // Overlaps compares these: position is 3 and y is 2, so they share a bit, while x with 1 and y
    // with 2 can run side by side. local and world carry the same bits as position because they
    // move the same place.
    unsigned parts;  // the numbers that it changes, one bit each
    Numbers (*get)(const Object&);
    void (*set)(Object&, const Numbers&);
};

const Property::Place Property::kPlaces[] = {
    {"position", 3, [](const Object& o) { return FromVec2(o.AnchoredPosition()); },
     [](Object& o, const Numbers& n) { o.SetAnchoredPosition(ToVec2(n)); }},
    {"x", 1, [](const Object& o) { return Numbers{o.AnchoredPosition().x}; },
     [](Object& o, const Numbers& n) {
         // The other half is read at the moment of writing, so a change to y in the same frame is
         // kept.
         o.SetAnchoredPosition({n[0], o.AnchoredPosition().y});
     }},
    {"y", 2, [](const Object& o) { return Numbers{o.AnchoredPosition().y}; },
     [](Object& o, const Numbers& n) {
         o.SetAnchoredPosition({o.AnchoredPosition().x, n[0]});
     }},
    {"local", 3, [](const Object& o) { return FromVec2(o.LocalPosition()); },
     [](Object& o, const Numbers& n) { o.SetLocalPosition(ToVec2(n)); }},
    {"local_x", 1, [](const Object& o) { return Numbers{o.LocalPosition().x}; },
     [](Object& o, const Numbers& n) {
         o.SetLocalPosition({n[0], o.LocalPosition().y});
     }},
    {"local_y", 2, [](const Object& o) { return Numbers{o.LocalPosition().y}; },
     [](Object& o, const Numbers& n) {
         o.SetLocalPosition({o.LocalPosition().x, n[0]});
     }},
    {"world", 3, [](const Object& o) { return FromVec2(o.WorldPosition()); },
     [](Object& o, const Numbers& n) { o.SetWorldPosition(ToVec2(n)); }},
    {"rotation", 4, [](const Object& o) { return Numbers{o.Place().rotation}; },
     [](Object& o, const Numbers& n) { o.SetRotation(n[0]); }},
    {"tilt", 256, [](const Object& o) { return Numbers{o.Place().tilt}; },
     [](Object& o, const Numbers& n) { o.SetTilt(n[0]); }},
    {"scale", 8 + 16, [](const Object& o) { return FromVec2(o.Scale()); },
     [](Object& o, const Numbers& n) { o.SetScale(ToVec2(n)); }},
    {"scale_x", 8, [](const Object& o) { return Numbers{o.Scale().x}; },
     [](Object& o, const Numbers& n) {
         o.SetScale({n[0], o.Scale().y});
     }},
    {"scale_y", 16, [](const Object& o) { return Numbers{o.Scale().y}; },
     [](Object& o, const Numbers& n) {
         o.SetScale({o.Scale().x, n[0]});
     }},
    {"size", 32 + 64, [](const Object& o) { return FromVec2(o.Size()); },
     [](Object& o, const Numbers& n) { o.SetSize(ToVec2(n)); }},
    {"width", 32, [](const Object& o) { return Numbers{o.Size().x}; },
     [](Object& o, const Numbers& n) {
         o.SetSize({n[0], o.Size().y});
     }},
    {"height", 64, [](const Object& o) { return Numbers{o.Size().y}; },
     [](Object& o, const Numbers& n) {
         o.SetSize({o.Size().x, n[0]});
     }},
    {"active", 128, [](const Object& o) { return Numbers{float(o.Active())}; },
     [](Object& o, const Numbers& n) { o.SetActive(n[0] != 0); }},
};

Property::Property(Object& object, std::string_view name) : object_(object) {
    const auto place =
        std::find_if(std::begin(kPlaces), std::end(kPlaces), [&](const Place& p) { return p.name == name; });
    if (place != std::end(kPlaces)) {
        place_ = place;
        return;
    }
    const FindSetting setting(object, name);
    // A text has no numbers to mix; SetTextSetting is the way to change it.
    if (!setting.type || setting.type->kind == FieldType::Kind::Text) return;
    component_ = setting.component;
    type_ = setting.type;
    field_ = setting.field;
}

Numbers Property::Get() const {
    // field_ is a bare pointer into the component, so it may be followed only while component_
    // still holds.
    if (!*this) return {};
    if (place_) return place_->get(*object_);
    if (type_->kind == FieldType::Kind::Vector) return FromVec2(*static_cast<const Vec2*>(field_));
    if (type_->kind != FieldType::Kind::Color) return {static_cast<float>(type_->number(field_))};
    const auto& color = *static_cast<const Color*>(field_);
    return {float(color.r), float(color.g), float(color.b), float(color.a)};
}

void Property::Set(const Numbers& value) const {
    if (!*this) return;
    if (place_) return place_->set(*object_, value);
    if (type_->kind == FieldType::Kind::Vector) {
        *static_cast<Vec2*>(field_) = ToVec2(value);
    } else if (type_->kind == FieldType::Kind::Color) {
        // Easings that overshoot can lead outside a byte, and converting such a float would be
        // undefined: 300 becomes 255, -4 becomes 0, and 127.6 rounds to 128.
        const auto part = [&](size_t i) {
            return static_cast<uint8_t>(std::clamp(std::round(value[i]), 0.f, 255.f));
        };
        *static_cast<Color*>(field_) = {part(0), part(1), part(2), part(3)};
    } else {
        type_->set_number(value[0], field_);
    }
}

bool Property::IsSwitch() const {
    // Poser asks this to choose LastAt over At, which could give 0.5 halfway between false and
    // true.
    return place_ ? place_->name == "active" : type_ && type_->kind == FieldType::Kind::Bool;
}

bool Property::Overlaps(const Property& other) const {
    if (!*this || !other || object_ != other.object_) return false;
    // When just one is a place, its null field_ can't equal the other's, so the answer is false.
    return place_ && other.place_ ? (place_->parts & other.place_->parts) != 0 : field_ == other.field_;
}

bool SetTextSetting(Object& object, std::string_view name, std::string_view text) {
    const FindSetting setting(object, name);
    if (!setting.type || !setting.type->parse(text, setting.field)) return false;
    // The field was written behind the component's back, so it is told; after a failed parse it is
    // not.
    setting.component->OnFilled();
    return true;
}

}  // namespace engine
