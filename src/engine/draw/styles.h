// How texts and surfaces look, by name: content/styles/ says it once for all screens. Its base.xml is
// read first, so each feature's file can build on that.
//
//   canvas.DrawSurface(area, Styles::SurfaceStyle("button-main", "hover"));
//   TextLayout amount("1,200", Styles::TextStyle("amount"));
#pragma once
#include <filesystem>
#include <optional>
#include <string_view>

#include "engine/base/geometry.h"

namespace engine {

struct TextStyle {
    float size = 24;   // layout units
    int weight = 400;  // 100 (hairline) to 900 (black)
    Color color{243, 238, 226};
    float line_height = 1.4f;  // times the size
    float spacing = 0;         // added after each character, layout units
    Color outline{0, 0, 0, 0};
    float outline_width = 0;
    Color shadow{0, 0, 0, 0};
    Vec2 shadow_offset{0, 2};

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// A rounded rectangle: fill, border line inside its edge, soft shadow behind.
struct SurfaceStyle {
    // As wide as the other members: the canvas knows a style again by its bytes.
    enum class Gradient : uint32_t { Down, Diagonal, Radial };

    Color from{0, 0, 0, 0};  // above, top left or in the middle
    Color to{0, 0, 0, 0};
    Gradient gradient = Gradient::Down;
    Vec2 middle{0.5f, 0.5f};  // of a radial gradient, as parts of the size
    float reach = 0.7f;       // its radius, times the longer side
    float radius = 0;  // of the corners; never more than half the shorter side, so a large one gives a pill
    Color line{0, 0, 0, 0};
    float line_width = 0;
    float dash = 0;  // length of dashes and gaps; 0 draws the line through
    Color shadow{0, 0, 0, 0};
    float shadow_y = 0;     // how far it falls
    float shadow_blur = 0;  // how far it fades
    uint32_t glow = 0;      // 1: adds its light to what lies behind

    friend bool operator==(const SurfaceStyle&, const SurfaceStyle&) = default;
};

// The one set of named styles. An unknown name is logged once and gives a plain style.
// References stay valid for the whole run.
class Styles {
public:
    // Reads named styles from a file, over those that exist. What is broken is logged with file and line and
    // left out; then the answer is false. Without a call, the first question loads content/styles/.
    static bool Load(const std::filesystem::path& file);

    // A name, "#rrggbb" or "#rrggbbaa". "ink 60%" makes it more transparent.
    static engine::Color Color(std::string_view name);
    // The same, but nothing for an unknown name.
    static std::optional<engine::Color> FindColor(std::string_view name);
    // Spacing, corner radii and heights: "gap", "side".
    static float Length(std::string_view name);

    // With a state such as "hover", "pressed", "selected" or "disabled": the style "name-state", or where
    // there is none, the style itself.
    static const engine::TextStyle& TextStyle(std::string_view name, std::string_view state = {});
    static const engine::SurfaceStyle& SurfaceStyle(std::string_view name, std::string_view state = {});
};

}  // namespace engine
