/*
 * Answers what a player can see and press. WalkInSight goes through the shown canvases depth
 * first, each object before its children, and FindInSight and SeesText are visitors handed to it.
 * FindInSight turns to CanBePressed only when several objects match. ShowsScreen searches from the
 * world's roots instead, without the opacity test of Walk.
 */
#include "client/command_line/sight.h"

#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/container.h"
#include "engine/ui/text.h"
#include "engine/ui/ui.h"
#include "engine/ui/ui_canvas.h"

namespace client {
namespace {

using engine::Object;
using engine::Ref;

// A refused object ends the walk for its whole branch, since its children are reached only through
// it. A true from `visit` passes up through any_of and stops the rest.
bool Walk(Object& object, const std::function<bool(Object&)>& visit) {
    if (!object.Active() || object.OutOfSight()) return false;
    if (const auto group = object.Get<engine::AlphaGroup>(); group && group->Opacity() == 0) return false;
    if (visit(object)) return true;
    return std::ranges::any_of(object.Children(), [&](const auto& child) { return Walk(*child, visit); });
}

// The last part must be the object's own name, but an earlier part may match a parent at any
// height, so "popup/ok" also fits popup > box > ok. Without a slash, npos + 1 wraps to 0 and the
// whole path is the name.
bool HasPath(const Object& object, std::string_view path) {
    const size_t slash = path.rfind('/');
    if (object.Name() != path.substr(slash + 1)) return false;
    if (slash == path.npos) return true;
    for (const Object* above = object.Parent(); above; above = above->Parent())
        if (HasPath(*above, path.substr(0, slash))) return true;
    return false;
}

engine::Vec2 CentreOf(const Object& object) { return object.ToWorld().Apply(object.Area().Centre()); }

}  // namespace

bool WalkInSight(const std::function<bool(Object&)>& visit) {
    for (const Ref<engine::UiCanvas>& canvas : engine::UiCanvas::AllShown())
        if (Walk(canvas->GetObject(), visit)) return true;
    return false;
}

Object* FindInSight(std::string_view path) {
    std::vector<Object*> found;
    WalkInSight([&](Object& object) {
        if (HasPath(object, path)) found.push_back(&object);
        return false;
    });
    // A single match is returned whether or not it can be pressed.
    if (found.size() < 2) return found.empty() ? nullptr : found[0];
    const auto front = std::find_if(found.rbegin(), found.rend(), [](Object* o) { return CanBePressed(*o); });
    return front == found.rend() ? found.back() : *front;
}

bool SeesText(std::string_view wanted) {
    return WalkInSight([&](Object& object) {
        const Ref<engine::Text> text = object.Get<engine::Text>();
        return text && text->Get().find(wanted) != std::string::npos;
    });
}

bool ShowsScreen(const engine::World& world, const std::string& name) {
    // The lobby is a scene with pages; this one opens first.
    if (name == "LobbyHome") return ShowsScreen(world, "LobbyPopup") || ShowsScreen(world, "PCLobbyMain");
    const auto shows = [&](Object& object) {
        return object.Name() == name ||
               std::ranges::any_of(object.Components(), [&](const auto& part) { return part->Is(name); });
    };
    return std::ranges::any_of(world.Roots(), [&](Object* root) { return root->Walk(shows, false); });
}

bool CanBePressed(const Object& object) {
    const engine::Vec2 at = PixelOf(object), screen = engine::World::Get().ScreenSize();
    if (at.x < 0 || at.y < 0 || at.x >= screen.x || at.y >= screen.y) return false;
    const Ref<Object> hit = engine::Ui::Get().input.HitTest(CentreOf(object));
    // The hit may be a label inside the object or a control around it, so either direction of
    // kinship counts.
    if (!hit || !(hit->IsBelow(object) || object.IsBelow(*hit))) return false;
    if (const auto control = hit->GetAbove<engine::Control>(); control && !control->Interactable())
        return false;
    for (Object* above = hit.Get(); above; above = above->Parent())
        if (const auto group = above->Get<engine::AlphaGroup>(); group && !group->TakesInput()) return false;
    return true;
}

engine::Vec2 PixelOf(const Object& object) {
    const engine::Vec2 centre = CentreOf(object), screen = engine::World::Get().ScreenSize();
    // World coordinates start at the screen's centre with y upwards; on 1280 x 720, a centre of
    // (100, 50) becomes (740, 310).
    return {centre.x + screen.x / 2, screen.y / 2 - centre.y};
}

}  // namespace client
