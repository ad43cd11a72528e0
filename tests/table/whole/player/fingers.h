#pragma once

#include <random>
#include <string_view>
#include <vector>

#include "engine/core/object.h"

namespace table {

// Presses what a player could press, through the pointer's own way, and leaves the choices to chance.
class Fingers {
public:
    using Object = engine::Object;

    explicit Fingers(uint64_t seed) : random_(seed) {}

    // False when there is none of that name below `area` that a pointer can reach. Of several, any one.
    bool Press(Object& area, std::string_view name);
    bool Press(Object& object);
    bool PressAnywhere(std::string_view name);
    // At any place along it.
    bool Slide(Object& area, std::string_view name);

    bool Chance(double percent) { return std::uniform_real_distribution(0.0, 100.0)(random_) < percent; }
    size_t Below(size_t count) { return random_() % count; }
    template <class T>
    const T& OneOf(const std::vector<T>& choices) {
        return choices[Below(choices.size())];
    }

    bool doubles = false;  // every press comes twice, within one frame

private:
    Object* Find(Object& area, std::string_view name);

    std::mt19937_64 random_;
};

}  // namespace table
