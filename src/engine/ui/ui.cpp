/*
 * Joins layout, input and drawing to a world's frames and draws the object tree. The constructor
 * hooks layout and the end of input into the world's phases, while the caller starts Draw itself.
 * Draw takes the shown canvases in order and walks each with a TreeDrawing, which draws children
 * after their parent and puts off those with a positive order until an ancestor that sorts, or the
 * end of the walk. A canvas nested in another is left out of the outer walk and gets its own.
 */
#include "engine/ui/ui.h"

#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "engine/draw/canvas.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/container.h"
#include "engine/ui/mask.h"
#include "engine/ui/text.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

// Head of a chain through previous_. The destructor puts the previous one back, so Uis must end in
// reverse order of their creation.
Ui* newest = nullptr;

// Objects count upwards, drawing downwards. This is the one place where the two meet.
Affine Flipped(const Affine& m) { return {m.a, -m.b, -m.c, m.d, m.tx, -m.ty}; }

// Looked up once and compared by address, which matches exactly these classes and costs no cast
// per component.
const ClassInfo &alpha_group = Exposed::Info<AlphaGroup>(), &ui_canvas = Exposed::Info<UiCanvas>();

// Several enabled groups on one object multiply: 0.5 and 0.5 give 0.25. Parents are not included;
// callers carry their opacity along.
float OpacityOf(const Object& object) {
    if (object.OutOfSight()) return 0;
    float opacity = 1;
    for (const auto& component : object.Components())
        if (&component->GetClass() == &alpha_group && component->Enabled())
            opacity *= static_cast<const AlphaGroup&>(*component).Opacity();
    return opacity;
}

bool HasOwnCanvas(const Object& object) {
    for (const auto& component : object.Components())
        if (&component->GetClass() == &ui_canvas) return true;
    return false;
}

template <Hook flag, void (Component::*hook)(Canvas&)>
void CallDrawHooks(const Object& object, Canvas& canvas) {
    // Goes by index and reads the size anew, so a hook that adds a component does not upset the
    // walk.
    for (size_t i = 0; i < object.Components().size(); ++i) {
        Component& component = *object.Components()[i];
        if (!(component.Hooks() & flag)) continue;
        // A control that is switched off shows just that.
        if (!component.Enabled() && !dynamic_cast<const Control*>(&component)) continue;
        RunGuarded(component.GetClass().Name(), [&] { (component.*hook)(canvas); });
    }
}

// Only for an object that sorts. Below any other, lifted parts belong to an ancestor's DrawLifted,
// and skipping the content would keep them from ever being listed.
bool HidesAll(const Object& object, const Canvas& canvas) {
    if (!object.Sorts() || object.Children().empty()) return false;
    const Ref<Mask> mask = object.Get<Mask>();
    return mask && mask->Enabled() && !canvas.Sees(mask->DrawArea());
}

// Most objects are neither turned nor scaled, and need no whole matrix.
void MoveInto(const Object& object, Vec2 parent_size, Canvas& canvas) {
    const Placement& place = object.Place();
    if (place.rotation != 0 || place.tilt != 0 || place.scale != Vec2{1, 1})
        return canvas.Transform(Flipped(object.ToParent()));
    const Vec2 position = object.LocalPosition(parent_size);
    // The same change of sign that Flipped makes: a position of (10, 20) moves the canvas by (10,
    // -20).
    canvas.Move({position.x, -position.y});
}

// Around what Tab went to. Text fields have a look of their own.
void DrawRing(const Widget& focus, Canvas& canvas) {
    const auto* surface = dynamic_cast<const Surface*>(&focus);
    if (focus.TakesFocus() || !surface) return;
    const Rect area = focus.DrawArea();
    // Controls that are too low for a finger stand close together.
    const bool dense = area.h < Styles::Length("row-button-height");
    const float gap = dense ? 3 : 5;
    SurfaceStyle ring = Styles::SurfaceStyle("focus");
    if (dense) ring.line_width = 2;
    // The ring lies gap further out, so its radius grows by as much to run parallel to the
    // corners: 8 becomes 13 with a gap of 5.
    if (!surface->Style().empty()) ring.radius = Styles::SurfaceStyle(surface->Style()).radius + gap;
    canvas.DrawSurface({area.x - gap, area.y - gap, area.w + 2 * gap, area.h + 2 * gap}, ring);
}

class TreeDrawing {
public:
    TreeDrawing(Canvas& canvas, const Widget* focus) : canvas_(canvas), focus_(focus) {}

    void Draw(const Object& object, Vec2 parent_size) {
        if (!object.Active()) return;
        // Remembers the canvas place along with the object, because by the time it is drawn the
        // walk has left its parent.
        if (object.Order() > 0)
            lifted_.push_back({&object, parent_size, canvas_.Here()});
        else
            DrawNow(object, parent_size);
    }
    void DrawContent(const Object& object) {
        // Entries before this index were lifted outside this object and wait for an ancestor;
        // DrawLifted(others) takes only those added from here on.
        const size_t others = lifted_.size();
        CallDrawHooks<kDraw, &Component::OnDraw>(object, canvas_);
        const Vec2 size = object.Size();
        for (const auto& child : object.Children())
            if (!HasOwnCanvas(*child)) Draw(*child, size);
        if (object.Sorts()) DrawLifted(others);
        // Comes after the children and the lifted ones, so end hooks draw over both or undo what
        // OnDraw set up for them.
        CallDrawHooks<kDrawEnd, &Component::OnDrawEnd>(object, canvas_);
    }
    void DrawLifted(size_t from = 0) {
        if (lifted_.size() == from) return;
        const auto begin = lifted_.begin() + static_cast<ptrdiff_t>(from);
        // Moved out of lifted_ before drawing, since DrawNow can add entries and so invalidate
        // iterators into it.
        std::vector<Lifted> sorted(begin, lifted_.end());
        lifted_.erase(begin, lifted_.end());
        // Stable, so equal orders keep the order of the tree.
        std::ranges::stable_sort(sorted, {}, [](const Lifted& l) { return l.object->Order(); });
        for (const Lifted& lifted : sorted) {
            canvas_.Save();
            canvas_.GoTo(lifted.place);
            DrawNow(*lifted.object, lifted.parent_size);
            canvas_.Restore();
        }
    }

private:
    struct Lifted {
        const Object* object;
        Vec2 parent_size;
        Canvas::Place place;
    };

    void DrawNow(const Object& object, Vec2 parent_size) {
        const float opacity = OpacityOf(object);
        // Ends the whole branch, since children are drawn only from here.
        if (opacity <= 0) return;
        canvas_.Save();
        MoveInto(object, parent_size, canvas_);
        if (opacity < 1) canvas_.Fade(opacity);
        if (!HidesAll(object, canvas_)) DrawContent(object);
        // After the content, so children don't cover the ring, and before Restore, so it is drawn
        // in the object's own coordinates.
        if (focus_ && &focus_->GetObject() == &object) DrawRing(*focus_, canvas_);
        canvas_.Restore();
    }

    Canvas& canvas_;
    const Widget* focus_;
    std::vector<Lifted> lifted_;
};

}  // namespace

Ui::Ui(World& world) : input(world), world_(world), previous_(std::exchange(newest, this)) {
    // The world holds on to this step, so it carries a Ref that tells whether the Ui still exists.
    world.In(Phase::Layout, [this, self = Ref<Ui>(this)] {
        if (self) LayOutAll();
    });
    world.In(Phase::Draw, [this, self = Ref<Ui>(this)] {
        if (self) input.EndFrame();
    });
    world.SceneLoaded.Add(this, [](const std::string&) { Sprites::ReleaseUnused(); });
    Terms::Changed().Add(this, [this] {
        std::vector<Object*> roots = world_.Roots();
        roots.push_back(&world_.Detached());  // rows that wait for their next use
        for (Object* root : roots)
            for (const Ref<Text>& text : root->GetAllBelow<Text>(true)) text->OnLanguageChanged();
    });
}

Ui::~Ui() {
    // Before newest changes, so that whatever answers the loss of focus still reaches this Ui
    // through Get.
    input.SetFocus(nullptr);
    newest = previous_;
}

// Needs a living Ui; without one newest is null.
Ui& Ui::Get() { return *newest; }

void Ui::LayOutAll() {
    for (Object* root : world_.Roots()) LayOut(*root);
}

Picture Ui::DrawAlone(Object& object, float pixels_per_unit) {
    // The object may be outside the world's roots, where LayOutAll does not reach.
    LayOut(object);
    const Rect area = object.Area();
    const Vec2 size = area.Size() * pixels_per_unit;
    // Less than one pixel either way gives an empty picture. Otherwise sizes round up: 100.5 units
    // at 2 pixels each make 201, and 100.2 also make 201.
    if (size.x < 1 || size.y < 1) return {};
    const auto canvas =
        Canvas::InMemory(static_cast<int>(std::ceil(size.x)), static_cast<int>(std::ceil(size.y)));
    canvas->Begin(pixels_per_unit, {0, 0, 0, 0});
    // Brings the area's upper left corner to the picture's origin. An area of 100 by 40 around its
    // pivot has x = -50 and y = -20, so the shift is (50, 20).
    canvas->Transform(Affine::Translation({-area.x, area.y + area.h}));
    TreeDrawing drawing(*canvas, nullptr);
    // Not Draw, which would apply the object's own position, opacity and order.
    drawing.DrawContent(object);
    drawing.DrawLifted();
    canvas->End();
    return canvas->Shot();
}

void Ui::Draw(Canvas& canvas) {
    const Vec2 middle = world_.ScreenSize() * 0.5f;
    for (const Ref<UiCanvas>& root : UiCanvas::AllShown()) {
        float opacity = 1;
        // Only the objects above: DrawNow applies the root's own opacity, which would otherwise
        // count twice.
        for (const Object* above = root->GetObject().Parent(); above; above = above->Parent())
            opacity *= OpacityOf(*above);
        if (opacity <= 0) continue;
        canvas.Save();
        canvas.Fade(opacity);
        const Object* const parent = root->GetObject().Parent();
        // World coordinates start at the middle of the screen, the canvas at its corner. The
        // parent's matrix is enough, since DrawNow adds the root's own placement.
        canvas.Transform(Affine::Translation(middle) * Flipped(parent ? parent->ToWorld() : Affine()));
        TreeDrawing drawing(canvas, input.FocusByKey().Get());
        drawing.Draw(root->GetObject(), parent ? parent->Size() : Vec2());
        drawing.DrawLifted();
        canvas.Restore();
    }
}

}  // namespace engine
