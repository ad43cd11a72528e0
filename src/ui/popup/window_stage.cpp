#include "ui/popup/window_stage.h"

#include "app/process_role.h"
#include "engine/core/world.h"
#include "engine/lists/scroll_view.h"
#include "engine/ui/container.h"
#include "engine/ui/desktop_scale.h"
#include "engine/ui/mask.h"
#include "engine/ui/plain_layouts.h"
#include "engine/ui/surface.h"
#include "engine/ui/ui_canvas.h"

namespace ui {
namespace {

using engine::Object;
using engine::Placement;
using engine::Vec2;

constexpr Vec2 kPhone{720, 1280};
constexpr Vec2 kWindow{1320, 850};
constexpr float kCaption = 30;

// Keeps an object whose parent is as wide as a phone over the whole stage, or over what is left on one side.
class StageCover : public engine::Component {
public:
    int side = 0;  // -1 is the left one, 1 the right one, 0 everything

    void OnLateFrame() override {
        const auto stage = GetObject().GetAbove<WindowStage>();
        if (!stage) return;
        const float left_over = std::max(0.f, stage->GetObject().Size().x - kPhone.x);
        Placement place = Placement::Fill();
        place.size.x = side == 0 ? left_over : left_over / 2 - kPhone.x;
        place.position.x = float(side) * (kPhone.x / 2 + left_over / 4);
        if (place.size != GetObject().Place().size) GetObject().SetPlace(place);
    }
};

void Widen(Object& ground) {
    if (!ground.Get<StageCover>()) ground.Add<StageCover>();
}

// Whether it, or a part as large as it is, draws a ground.
bool HasGround(const Object& object) {
    const Placement& place = object.Place();
    if (place.anchor_max - place.anchor_min != Vec2{1, 1} || place.size != Vec2{}) return false;
    if (const auto surface = object.Get<engine::Surface>(); surface && !surface->Style().empty()) return true;
    return std::ranges::any_of(object.Children(), [](const auto& child) { return HasGround(*child); });
}

}  // namespace

Object& AddSceneCanvas(Object& root) {
    engine::ScrollView::bars_can_be_held = app::ProcessRole::isLobbyHorizontal;
    Object& canvas = root.AddChild("canvas");
    using Fit = engine::UiCanvas::Fit;
    const bool wide = app::ProcessRole::isLobbyHorizontal;
    canvas.Add<engine::UiCanvas>().SetReference(wide ? kWindow : kPhone, wide ? Fit::Shrink : Fit::Expand);
    return canvas;
}

Object& PlaceForPhoneLayouts(Object& canvas) {
    if (!app::ProcessRole::isLobbyHorizontal) return canvas;
    Object& stage = canvas.AddChild("stage");
    stage.Add<engine::PlainLayouts>();
    return stage.Add<WindowStage>().GetObject();
}

void WindowStage::Fit() {
    // Not the canvas's own size: it may hear of a new one later than this does.
    const Vec2 screen = engine::World::Get().ScreenSize();
    const float pixels = std::min({engine::desktop_scale, screen.x / kWindow.x, screen.y / kWindow.y});
    if (!(pixels > 0)) return;
    const Vec2 room{screen.x / pixels, screen.y / pixels - kCaption};
    const float scale = std::min(2.f / 3, room.y / kPhone.y);
    Placement place;
    place.position = {0, -kCaption / 2};
    place.size = room * (1 / scale);
    place.scale = {scale, scale};
    GetObject().SetPlace(place);
}

void WindowStage::HoldPopups(Object& popup_controller) {
    if (!popup_controller.GetAbove<WindowStage>()) return;
    popup_controller.SetPlace({.anchor_min = {0.5f, 0}, .anchor_max = {0.5f, 1}, .size = {kPhone.x, 0}});
    for (const char* name : {"_loadingPopup", "_fadeScreen"})
        if (const auto cover = popup_controller.Find(name)) Widen(*cover);
    if (const auto always = popup_controller.Find("_alwaysPopupController"))
        for (const auto& popup : always->Children()) DimAround(*popup);
    // Banners wait beside the phone's screen before they slide in.
    if (const auto toasts = popup_controller.Find("_root_Toast"); toasts && !toasts->Get<engine::Mask>())
        toasts->Add<engine::Mask>();
}

void WindowStage::DimAround(Object& popup) {
    if (!popup.GetAbove<WindowStage>() || popup.Get<WindowPopup>()) return;
    if (const auto ground = popup.Find("objDontTouch")) return Widen(*ground);
    if (!HasGround(popup) || popup.Find("shadeBeside")) return;
    // Left and right, because the popup's root may draw a ground of its own.
    for (const int side : {-1, 1}) {
        Object& shade = popup.AddChild("shadeBeside");
        shade.Add<engine::Surface>().SetStyle("shade");
        engine::Cell::Of(shade).SetIgnored(true);
        shade.Add<StageCover>().side = side;
    }
}

void WindowPopup::OnLateFrame() {
    const auto stage = GetObject().GetAbove<WindowStage>();
    if (!stage) return;
    const Placement& outer = stage->GetObject().Place();
    const Placement place{.size = outer.size * outer.scale.x,
                          .scale = {1 / outer.scale.x, 1 / outer.scale.x}};
    if (place.size != GetObject().Place().size || place.scale != GetObject().Place().scale)
        GetObject().SetPlace(place);
}

}  // namespace ui
