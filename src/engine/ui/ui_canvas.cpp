/*
 * Keeps the list of shown canvases, fits outer canvases to the screen and places safe areas inside
 * them. A canvas enters the list in OnShown and leaves it when AllShown next finds it gone or
 * inactive. SafeArea converts pixels with its canvas's PixelScale, so its result depends on the
 * scale that FitToScreen has set.
 */
#include "engine/ui/ui_canvas.h"

#include "engine/core/world.h"
#include "engine/ui/desktop_scale.h"

namespace engine {
namespace {

// In the order of Fit, whose value is the index here.
constexpr std::string_view kFits[] = {"width", "height", "weight", "expand", "shrink"};

std::vector<Ref<UiCanvas>> shown;
Rect safe_area;

}  // namespace

bool ParseSetting(std::string_view text, UiCanvas::Fit& setting) { return ParseName(text, kFits, setting); }

std::string PrintSetting(UiCanvas::Fit setting) { return std::string(kFits[static_cast<size_t>(setting)]); }

void UiCanvas::SetReference(Vec2 size, Fit fit, float weight) {
    reference_ = size;
    fit_ = fit;
    weight_ = weight;
    FitToScreen();
}

void UiCanvas::SetLayer(int layer, int order) {
    layer_ = layer;
    order_ = order;
}

std::vector<Ref<UiCanvas>> UiCanvas::AllShown() {
    std::erase_if(shown, [](const Ref<UiCanvas>& canvas) { return !canvas || !canvas->IsActive(); });
    std::vector<Ref<UiCanvas>> sorted = shown;
    std::stable_sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) {
        return std::pair(a->layer_, a->order_) < std::pair(b->layer_, b->order_);
    });
    return sorted;
}

void UiCanvas::OnShown() {
    // A canvas shown again moves to the end and is listed once.
    std::erase(shown, Ref<UiCanvas>(this));
    shown.push_back(this);
    FitToScreen();
}

void UiCanvas::FitToScreen() {
    Object* const parent = GetObject().Parent();
    // A canvas inside another is already scaled by the outer one.
    if (!parent || parent->GetAbove<UiCanvas>()) return;
    const Vec2 screen = World::Get().ScreenSize();
    const float by_width = screen.x / reference_.x, by_height = screen.y / reference_.y;
    float scale = std::min(by_width, by_height);
    if (fit_ == Fit::Width) scale = by_width;
    if (fit_ == Fit::Height) scale = by_height;
    // Twice as wide and half as high shall cancel out, so the weight counts for the powers.
    if (fit_ == Fit::Weight) scale = std::pow(by_width, 1 - weight_) * std::pow(by_height, weight_);
    if (fit_ == Fit::Shrink) scale = std::min(scale, desktop_scale);
    // A reference side of zero can give infinity or NaN; the old place then stays.
    if (!(scale > 0) || !std::isfinite(scale)) return;

    Placement place;
    // A screen of 1440 by 1920 with the reference 720 by 1280 has ratios 2 and 1.5. Expand takes
    // 1.5, and the size becomes 960 by 1280 units.
    place.size = screen * (1 / scale);
    place.scale = {scale, scale};
    // OnResized leads back here, so an unchanged place is not set again.
    if (place.size != GetObject().Place().size || place.scale != GetObject().Place().scale)
        GetObject().SetPlace(place);
}

float UiCanvas::PixelScale() const {
    const Affine to_world = GetObject().ToWorld();
    // The length of a transformed unit along x, which turning doesn't change.
    return std::hypot(to_world.a, to_world.b);
}

void SafeArea::Set(const Rect& pixels) {
    safe_area = pixels;
    for (Object* root : World::Get().Roots())
        for (const Ref<SafeArea>& area : root->GetAllBelow<SafeArea>()) area->Apply();
}

void SafeArea::Apply() {
    const Vec2 screen = World::Get().ScreenSize();
    const Ref<UiCanvas> canvas = GetObject().GetAbove<UiCanvas>();
    Placement place = Placement::Fill();
    if (canvas && safe_area.w > 0 && safe_area.h > 0) {
        const float unit = 1 / canvas->PixelScale();
        // Offsets from filling the parent. On a 1000 by 2000 screen at scale 2, a bar of 100
        // pixels at the top gives position (0, -25) and size (0, -50).
        place.position = (safe_area.Centre() - screen * 0.5f) * unit;
        place.size = (safe_area.Size() - screen) * unit;
    }
    GetObject().SetPlace(place);
}

}  // namespace engine
