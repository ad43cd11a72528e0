#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"

namespace engine {

class Widget;

// What a component class exposes, worked out once, so that building a layout asks no component again.
class Members {
public:
    struct Field {
        std::string name;  // as layouts write it: "style" for style_
        const FieldType* type;
        ptrdiff_t offset;  // from the component

        void* In(Component& component) const { return reinterpret_cast<char*>(&component) + offset; }
    };
    struct Call {
        std::string name;
        Operation::Takes takes;
    };

    // Nothing for a class that no layout can make.
    static const Members* Of(const ClassInfo& info);

    const Field* FindField(std::string_view name) const;
    const Call* FindCall(std::string_view name) const;
    bool HasEvent(std::string_view name) const;
    Component& Sample() const { return *sample_; }

    std::vector<Field> fields;
    std::vector<Call> calls;

private:
    std::unique_ptr<Component> sample_;
    Widget* widget_ = nullptr;
};

}  // namespace engine
