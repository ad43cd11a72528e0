#pragma once
#include <string>
#include <string_view>

namespace engine {

// Lengths at the four sides of an area. Layouts write "24", "24 12" (sideways, up and down) or
// "left top right bottom".
struct Sides {
    float left = 0, top = 0, right = 0, bottom = 0;

    friend bool operator==(const Sides&, const Sides&) = default;
    float Width() const { return left + right; }
    float Height() const { return top + bottom; }
};

bool ParseSetting(std::string_view text, Sides& setting);
std::string PrintSetting(const Sides& setting);

}  // namespace engine
