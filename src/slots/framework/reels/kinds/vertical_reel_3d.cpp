/*
 * Turns a symbol's distance along the strip into height, depth and lean on a cylinder, then
 * flattens these into the 2D offset and scale of its object. PlaceAt does the geometry, and the
 * override adds the perspective.
 */
#include "slots/framework/reels/kinds/vertical_reel_3d.h"

#include <numbers>

#include "slots/framework/reels/symbol.h"

namespace slots {
namespace {

constexpr float kEye = 6;  // radii from the viewer to the drum's front
constexpr float kRadian = 180 / std::numbers::pi_v<float>;

}  // namespace

VerticalReel3D::OnDrum VerticalReel3D::PlaceAt(float distance) const {
    const float r = InRows(radius), edge = arcAngle / kRadian * r;
    const float onArc = std::clamp(distance, -edge, edge), angle = onArc / r;
    const float beyond = std::abs(distance - onArc);
    const float leans = beyond > 0 ? std::copysign(90.f, distance) : roationFactor * angle * kRadian;
    return {r * std::sin(angle), beyond + r - r * std::cos(angle), leans};
}

void VerticalReel3D::SetSymbolLocalPosition(Symbol& symbol, float distance) {
    const OnDrum place = PlaceAt(distance);
    // At the edge of a 90 degree arc z equals the radius r, so near is 6r / 7r, about 0.86.
    const float near = kEye * InRows(radius) / (kEye * InRows(radius) + place.z);
    symbol.reelPosition = distance;
    symbol.GetObject().SetLocalPosition({0, place.y * near});
    symbol.GetObject().SetScale({near, near * std::max(std::cos(place.degrees / kRadian), 0.f)});
}

}  // namespace slots
