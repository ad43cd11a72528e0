#pragma once
#include <string_view>

#include "engine/anim/key_line.h"
#include "engine/core/component.h"

namespace engine {

// What tweens and clips change: an object's place, or a setting that one of its components exposes.
//
//   position, x, y            in its parent, as layouts give it
//   local, world              the same from the parent's pivot, or on the screen
//   rotation, tilt, scale, scale_x, scale_y, size, width, height, active
//   opacity, tint, ...        settings by the names that layouts use
class Property {
public:
    // Finds nothing where no component has such a setting.
    Property() = default;
    Property(Object& object, std::string_view name);

    explicit operator bool() const { return object_ && (place_ || component_); }
    Numbers Get() const;
    void Set(const Numbers& value) const;
    // A switch has no values between its keys.
    bool IsSwitch() const;
    // Whether both change the same number.
    bool Overlaps(const Property& other) const;

private:
    struct Place;  // one of the object's own properties
    static const Place kPlaces[];

    Ref<Object> object_;
    const Place* place_ = nullptr;

    Ref<Component> component_;
    const FieldType* type_ = nullptr;
    void* field_ = nullptr;
};

// Gives a component's setting another text, as a layout would. Answers false where the object has no such
// setting or the text can't be read.
bool SetTextSetting(Object& object, std::string_view name, std::string_view text);

}  // namespace engine
