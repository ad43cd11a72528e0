/*
 * Works out sizes from the content up and places children from the top down. LayOut opens a pass
 * and walks what was touched or resized: an object fits itself to its content, its widgets hear of
 * a new size, its container arranges the children, and then the walk goes into them. Arranging
 * asks the free function Measure for a child's wish; that asks the child's widgets, nested
 * containers among them, which remember their answers by the number of the pass. Cells hold what a
 * single child asks for and the size it was given last.
 */
#include "engine/ui/container.h"

#include <numeric>

#include "engine/ui/hit_search.h"
#include "engine/ui/measure.h"
#include "engine/ui/role.h"

namespace engine {
namespace {

// Goes up only when the outermost Pass opens, so a WantedSize called during LayOut shares what is
// already measured. The first pass is 1, which leaves 0 for a container without a measure.
uint64_t pass = 0;
int passes_open = 0;

// Within one pass nothing is measured twice.
struct Pass {
    Pass() {
        if (passes_open++ == 0) ++pass;
    }
    ~Pass() { --passes_open; }
};

Wish Larger(Wish a, Wish b) { return {std::max(a.least, b.least), std::max(a.best, b.best)}; }

float Gaps(size_t count, float spacing) { return count == 0 ? 0 : spacing * static_cast<float>(count - 1); }

Container* ContainerOn(const Object& object) {
    return FindByRole<Container>(object, [](Role role) { return role.container; });
}
Cell* CellOn(const Object& object) {
    return FindByRole<Cell>(object, [](Role role) { return role.cell; });
}

}  // namespace

// --- The layout step

void LayOutTouched(Object& object) {
    const std::vector<std::unique_ptr<Component>>& components = object.Components();
    const bool touched = object.LayoutTouched();
    if (!touched && !object.TakeSizeChange()) return;
    const Ref<Container> container = ContainerOn(object);  // whoever is sized may destroy it
    if (touched && container && container->Enabled()) container->FitObject();

    // Without a touch, the test above has already taken the size change, so getting here means
    // there was one. With a touch it is taken only now, after FitObject, whose own change of size
    // then counts too.
    const bool sized = !touched || object.TakeSizeChange();
    // Taken before OnSized and ArrangeAll, so that a touch they make is left for LayOut's next
    // round.
    if (object.TakeLayoutTouch()) DeadEnds::Remove(object);
    if (sized)
        for (size_t i = 0; i < components.size(); ++i)
            if (RoleOf(*components[i]).widget) static_cast<Widget&>(*components[i]).OnSized();
    // Before the children's turn, since it gives them the sizes that they lay out their own
    // content in.
    if (container && container->Enabled()) container->ArrangeAll();
    for (size_t i = 0; i < object.ChildCount(); ++i) {
        // The first look at an object in a frame waits for its memory.
        if (i + 8 < object.ChildCount()) object.Child(i + 8).Prefetch();
        if (object.Child(i).Active()) LayOutTouched(object.Child(i));
    }
}

void LayOut(Object& object) {
    // What changes its children when it is sized, as lists do, touches them again.
    for (int round = 0; round < 4; ++round) {
        const Pass this_one;
        LayOutTouched(object);
        if (!object.LayoutTouched()) return;
    }
}

Wish Measure(Object& object, bool upright, float width) {
    Cell* const cell = CellOn(object);
    std::optional<Wish> wish;
    if (cell) {
        // Before own_ is read, as a size set on the object may become own_ here.
        cell->NoticeSize();
        const float own = upright ? cell->own_.y : cell->own_.x;
        if (own >= 0) wish = Wish{own, own};
    }
    if (!wish) {
        for (const auto& component : object.Components()) {
            if (!component->Enabled() || !RoleOf(*component).widget) continue;
            auto& widget = static_cast<Widget&>(*component);
            const std::optional<Wish> wanted = upright ? widget.WantsHeight(width) : widget.WantsWidth();
            if (!wanted) continue;
            wish = wish ? Larger(*wish, *wanted) : *wanted;
        }
    }
    if (!wish) {
        const float size = upright ? object.Size().y : object.Size().x;
        // What a gap was given as its share it gives back when others need it.
        const bool shares = cell && cell->Weight() > 0;
        wish = Wish{shares ? 0 : size, size};
    }
    if (cell) {
        const float least = upright ? cell->least_.y : cell->least_.x;
        // The least size holds even against a size of its own: 100 wide with a least of 120 gives
        // 120.
        wish = Larger(*wish, {least, least});
    }
    return *wish;
}

Vec2 WantedSize(Object& object, std::optional<float> width) {
    const Pass this_one;
    if (!width) width = Measure(object, false, 0).best;
    return {*width, Measure(object, true, *width).best};
}

// --- Cell

Cell& Cell::Of(Object& child) {
    Cell* const cell = CellOn(child);
    return cell ? *cell : child.Add<Cell>();
}

void Cell::SetWeight(float weight) {
    // Like the setters below, it stores and compares in one go; setting the same value again
    // causes no layout.
    if (std::exchange(weight_, weight) != weight) GetObject().TouchLayout();
}

void Cell::SetLeast(Vec2 size) {
    if (std::exchange(least_, size) != size) GetObject().TouchLayout();
}

void Cell::SetSize(Vec2 size) {
    if (std::exchange(own_, size) != size) GetObject().TouchLayout();
}

void Cell::SetIgnored(bool ignored) {
    if (std::exchange(ignored_, ignored) != ignored) GetObject().TouchLayout();
}

void Cell::NoticeSize() {
    const Placement& place = GetObject().Place();
    if (place.anchor_min != place.anchor_max) return;
    const Vec2 size = place.size;
    // Each axis by itself: put at 200 by 40 and then set to 200 by 60, the child gets an own
    // height of 60, while own_.x stays as it was. given_ follows, so that the same change isn't
    // noticed twice.
    if (size.x != given_.x) own_.x = size.x;
    if (size.y != given_.y) own_.y = size.y;
    given_ = size;
}

// --- Container

void Container::SetFit(bool width, bool height) {
    Change(fit_width_, width);
    Change(fit_height_, height);
}

Container::Items Container::Children() {
    Items items;
    items.reserve(GetObject().ChildCount());
    for (const auto& child : GetObject().Children()) {
        if (!child->Active()) continue;
        Cell& cell = Cell::Of(*child);
        if (!cell.Ignored()) items.push_back({child.get(), &cell, {}, 0});
    }
    return items;
}

bool Container::Remembers(float width) const {
    // A measure from an earlier pass still holds if the object isn't touched. 0 means that there
    // is none to go by.
    if (measured_in_ != pass && (measured_in_ == 0 || GetObject().LayoutTouched())) return false;
    return width < 0 ? width_.has_value() : height_for_ == width;
}

std::optional<Wish> Container::WantsWidth() {
    if (Remembers(-1)) return width_;
    Items items = Children();
    const Wish content = ContentWidth(items);
    // Both measures share measured_in_, so the first one in a new pass drops the other, which
    // would otherwise pass for fresh. WantsHeight does the same to width_.
    if (std::exchange(measured_in_, pass) != pass) height_for_ = -1;
    width_ = Wish{content.least + padding_.Width(), content.best + padding_.Width()};
    return width_;
}

std::optional<Wish> Container::WantsHeight(float width) {
    if (Remembers(width)) return height_;
    Items items = Children();
    const Wish content = ContentHeight(items, std::max(0.f, width - padding_.Width()));
    if (std::exchange(measured_in_, pass) != pass) width_.reset();
    height_for_ = width;
    height_ = Wish{content.least + padding_.Height(), content.best + padding_.Height()};
    return height_;
}

void Container::FitObject() {
    if (!fit_width_ && !fit_height_) return;
    Object& object = GetObject();
    const Object* parent = object.Parent();
    const Cell* const cell = CellOn(object);
    // The parent's container sizes this object when it arranges; fitting here as well would work
    // against it.
    if (parent && ContainerOn(*parent) && !(cell && cell->Ignored())) return;
    Vec2 size = object.Size();
    if (fit_width_) size.x = WantsWidth()->best;
    if (fit_height_) size.y = WantsHeight(size.x)->best;
    Placement place = object.Place();
    place.size += size - object.Size();
    object.PutByLayout(place);
}

void Container::ArrangeAll() {
    // The touch is already taken by now, so Remembers could no longer tell that an older measure
    // is out of date. 0 makes the container measure anew, while a measure from this pass is kept.
    if (measured_in_ != pass) measured_in_ = 0;
    Items items = Children();
    const Vec2 size = GetObject().Size();
    Arrange(items, {std::max(0.f, size.x - padding_.Width()), std::max(0.f, size.y - padding_.Height())});
}

Wish Container::Widest(const Items& items) {
    Wish widest;
    for (const Item& item : items) widest = Larger(widest, Measure(*item.object, false, 0));
    return widest;
}

Wish Container::Sum(const Items& items, float spacing) {
    Wish sum;
    for (const Item& item : items) sum = {sum.least + item.wish.least, sum.best + item.wish.best};
    const float gaps = Gaps(items.size(), spacing);
    return {sum.least + gaps, sum.best + gaps};
}

float Container::Total(const Items& items, float spacing) {
    float total = Gaps(items.size(), spacing);
    for (const Item& item : items) total += item.length;
    return total;
}

float Container::WidthIn(const Item& item, float room) const {
    return Across(item, false, Measure(*item.object, false, 0).best, room);
}

float Container::Across(const Item& item, bool upright, float best, float room) const {
    const float own_place = upright ? item.cell->place_.y : item.cell->place_.x;
    if (stretch_ && own_place < 0 && (upright ? item.cell->own_.y : item.cell->own_.x) < 0) return room;
    // Too wide a child is narrowed, 300 in a room of 200 to 200, but too high a one keeps its
    // height and sticks out.
    return upright ? best : std::min(best, room);
}

float Container::PlaceAcross(const Item& item, bool upright, float length, float room) const {
    const float own = upright ? item.cell->place_.y : item.cell->place_.x;
    const float part = own >= 0 ? own : upright ? align_.y : align_.x;
    // Places count from below and areas from above, so the upright part is turned round: for 40
    // high in 100, a part of 1 gives 0, the top, and a part of 0 gives 60.
    return (room - length) * (upright ? 1 - part : part);
}

void Container::Put(const Item& item, const Rect& area) const {
    Placement place = item.object->Place();
    // The parent's upper left corner, from where positions go down as negative y. With a left
    // padding of 10, an area at 20 that is 100 wide and a pivot of 0.5, position.x is 80.
    place.anchor_min = place.anchor_max = {0, 1};
    place.size = area.Size();
    place.position = {padding_.left + area.x + place.pivot.x * area.w,
                      -(padding_.top + area.y + (1 - place.pivot.y) * area.h)};
    item.object->PutByLayout(place);
    // Without this, NoticeSize would take the container's own placing for somebody else's wish and
    // hold on to that size.
    item.cell->given_ = place.size;
}

void Container::Share(Items& items, float room, float spacing) {
    room -= Gaps(items.size(), spacing);
    float least = 0, can_give = 0;
    for (Item& item : items) {
        // A weighted item starts from its least and may grow later; the others start from their
        // best and may have to give.
        item.length = item.cell->Weight() > 0 ? item.wish.least : item.wish.best;
        can_give += item.length - item.wish.least;
        least += item.length;
    }
    if (room < least) {
        if (can_give <= 0) return;
        // Each gives the same part of what it has above its least. Take two with a least of 20 and
        // a best of 60 in a room of 100: 20 is missing and 80 can be given, so each gives a
        // quarter of its 40 and gets 50.
        const float part = std::min(1.f, (least - room) / can_give);
        for (Item& item : items) item.length -= part * (item.length - item.wish.least);
        return;
    }
    // Those with a weight share what the others leave. One that needs more than its share keeps what it
    // needs, and the rest is shared again.
    std::vector<Item*> sharing;
    float weights = 0;
    for (Item& item : items) {
        if (item.cell->Weight() <= 0) {
            room -= item.length;
            continue;
        }
        sharing.push_back(&item);
        weights += item.cell->Weight();
    }
    // Taking one out lowers the share of those checked before it, hence another round. With 300 of
    // room, weights of 1 and leasts of 80, 150 and 0, the first passes at 100 and the second keeps
    // its 150; next time 75 is too little for the first, which keeps 80, and the third gets 70.
    for (bool again = true; std::exchange(again, false);) {
        for (Item*& item : sharing) {
            if (!item || item->wish.least <= room * item->cell->Weight() / weights) continue;
            room -= item->wish.least;
            weights -= item->cell->Weight();
            item = nullptr;
            again = true;
        }
    }
    for (Item* item : sharing)
        if (item) item->length = room * item->cell->Weight() / weights;
}

// --- Row

Wish Row::ContentWidth(Items& items) {
    for (Item& item : items) item.wish = Measure(*item.object, false, 0);
    return Sum(items, Spacing().x);
}

Wish Row::ContentHeight(Items& items, float width) {
    ContentWidth(items);
    // A child's height depends on its width, so the widths are shared out first, just as Arrange
    // does it.
    Share(items, width, Spacing().x);
    Wish highest;
    for (const Item& item : items) highest = Larger(highest, Measure(*item.object, true, item.length));
    return highest;
}

void Row::Arrange(Items& items, Vec2 room) {
    ContentWidth(items);
    Share(items, room.x, Spacing().x);
    float x = (room.x - Total(items, Spacing().x)) * Align().x;
    for (const Item& item : items) {
        const float height = Across(item, true, Measure(*item.object, true, item.length).best, room.y);
        Put(item, {x, PlaceAcross(item, true, height, room.y), item.length, height});
        x += item.length + Spacing().x;
    }
}

// --- Column

Wish Column::ContentWidth(Items& items) { return Widest(items); }

Wish Column::ContentHeight(Items& items, float width) {
    for (Item& item : items) item.wish = Measure(*item.object, true, WidthIn(item, width));
    return Sum(items, Spacing().y);
}

void Column::Arrange(Items& items, Vec2 room) {
    // Called for the wishes it writes into the items, which Share reads; its result isn't needed.
    ContentHeight(items, room.x);
    Share(items, room.y, Spacing().y);
    float y = (room.y - Total(items, Spacing().y)) * (1 - Align().y);
    for (const Item& item : items) {
        const float width = WidthIn(item, room.x);
        Put(item, {PlaceAcross(item, false, width, room.x), y, width, item.length});
        y += item.length + Spacing().y;
    }
}

// --- Stack

Wish Stack::ContentWidth(Items& items) { return Widest(items); }

Wish Stack::ContentHeight(Items& items, float width) {
    Wish highest;
    for (const Item& item : items)
        highest = Larger(highest, Measure(*item.object, true, WidthIn(item, width)));
    return highest;
}

void Stack::Arrange(Items& items, Vec2 room) {
    for (const Item& item : items) {
        const float width = WidthIn(item, room.x);
        const float height = Across(item, true, Measure(*item.object, true, width).best, room.y);
        Put(item, {PlaceAcross(item, false, width, room.x), PlaceAcross(item, true, height, room.y), width,
                   height});
    }
}

// --- Grid

Grid::Lines Grid::Measure(Items& items, float width) const {
    const float gap = Spacing().x;
    // A line has one gap fewer than cells, so a gap is added to the width: 320 with cells of 100
    // and a gap of 10 is 330 / 110, three columns. The 0.01 keeps rounding from losing the last
    // one.
    const float fitting = cell_.x > 0 ? std::floor((width + gap + 0.01f) / (cell_.x + gap)) : 1;
    Lines lines;
    lines.columns = static_cast<size_t>(columns_ > 0 ? columns_ : std::max(1.f, fitting));
    const auto columns = static_cast<float>(lines.columns);
    lines.cell_width = cell_.x > 0 ? cell_.x : std::max(0.f, (width - gap * (columns - 1)) / columns);
    for (size_t i = 0; i < items.size(); ++i) {
        if (i % lines.columns == 0) lines.heights.push_back(cell_.y);
        if (cell_.y > 0) continue;
        const float height = engine::Measure(*items[i].object, true, lines.cell_width).best;
        lines.heights.back() = std::max(lines.heights.back(), height);
    }
    return lines;
}

float Grid::Lines::Height(float spacing) const {
    return std::accumulate(heights.begin(), heights.end(), Gaps(heights.size(), spacing));
}

Wish Grid::ContentWidth(Items& items) {
    float cell = cell_.x;
    if (cell <= 0)
        for (const Item& item : items) cell = std::max(cell, engine::Measure(*item.object, false, 0).best);
    const float columns = static_cast<float>(columns_ > 0 ? static_cast<size_t>(columns_) : items.size());
    const float best = columns * cell + std::max(0.f, columns - 1) * Spacing().x;
    // Only a set number of columns of a set width can't get narrower; otherwise cells shrink or
    // wrap, hence a least of 0.
    return {columns_ > 0 && cell_.x > 0 ? best : 0, best};
}

Wish Grid::ContentHeight(Items& items, float width) {
    const float height = Measure(items, width).Height(Spacing().y);
    return {height, height};
}

void Grid::Arrange(Items& items, Vec2 room) {
    const Lines lines = Measure(items, room.x);
    const auto columns = static_cast<float>(lines.columns);
    const float used = columns * lines.cell_width + (columns - 1) * Spacing().x;
    const float left = (room.x - used) * Align().x;
    float y = (room.y - lines.Height(Spacing().y)) * (1 - Align().y);
    for (size_t i = 0; i < items.size(); ++i) {
        const size_t line = i / lines.columns;
        if (i > 0 && i % lines.columns == 0) y += lines.heights[line - 1] + Spacing().y;
        const float x = left + static_cast<float>(i % lines.columns) * (lines.cell_width + Spacing().x);
        Put(items[i], {x, y, lines.cell_width, lines.heights[line]});
    }
}

}  // namespace engine
