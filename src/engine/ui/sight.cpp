#include "engine/ui/sight.h"

#include "engine/ui/button.h"
#include "engine/ui/hit_search.h"
#include "engine/ui/input.h"
#include "engine/ui/shown_item.h"
#include "engine/ui/ui_canvas.h"

namespace engine {
namespace {

using Thing = Sight::Thing;

constexpr double kBetweenLooks = 0.05;  // seconds
constexpr double kRemembered = 1;
constexpr double kRestOfKeys = 0.1;  // a held key seems to be let go between two repeats
constexpr double kRestOfTyping = 1;
constexpr double kWayOfHand = 1;  // no longer than is remembered
constexpr double kDoubleTap = 0.2;
constexpr double kBlink = 0.1;    // what is gone for no longer, as a list's rows built anew, never went
constexpr float kSamePlace = 40;  // layout units between two taps of a finger that doesn't mean to move
constexpr Thing kOfList = Thing(1) << 63, kMadeUp = Thing(1) << 62;

Thing Mixed(Thing thing, uint64_t with) { return ((thing ^ with) * 0x9e3779b97f4a7c15 >> 2) | kOfList; }

Thing ItemOf(const Component& row) {
    const auto& shown = static_cast<const ShownItem&>(row);
    return Mixed(shown.list, uint64_t(shown.item));
}

// The way to an object from the row that it lies in. Nothing outside lists.
Thing WayTo(const Object& object) {
    for (const auto& component : object.Components())
        if (RoleOf(*component).item) return ItemOf(*component);
    const Thing above = object.Parent() ? WayTo(*object.Parent()) : 0;
    return above ? Mixed(above, object.SiblingIndex()) : 0;
}

Rect Common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.Right(), b.Right()) - x, std::min(a.Bottom(), b.Bottom()) - y};
}

bool IsEmpty(const Rect& area) { return area.w <= 0 || area.h <= 0; }

Rect InWorld(const Affine& to_world, const Rect& area) {
    const Vec2 a = to_world.Apply({area.x, area.y}), c = to_world.Apply({area.Right(), area.Bottom()});
    Vec2 low{std::min(a.x, c.x), std::min(a.y, c.y)}, high{std::max(a.x, c.x), std::max(a.y, c.y)};
    if (to_world.b != 0 || to_world.c != 0)
        for (const Vec2 corner : {Vec2{area.x, area.Bottom()}, Vec2{area.Right(), area.y}}) {
            const Vec2 at = to_world.Apply(corner);
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// What holds for all that lies in an object.
struct Around {
    Affine to_world;
    Rect seen;        // the part of the world that no mask cuts off
    Thing taker = 0;  // of clicks
    Thing way = 0;    // see WayTo
};

// An object on the way down. Most lead to nothing that takes a press, so what is around them is worked out
// only for those that do.
class Step {
public:
    explicit Step(const Around& around) : around_(around) {}
    Step(const Object& object, size_t index, Step& above) : object_(&object), index_(index), above_(&above) {}

    const Around& Get() {
        if (!around_) around_ = Next(above_->Get());
        return *around_;
    }

private:
    Around Next(const Around& before) const {
        Around here{before.to_world * object_->ToParent(), before.seen, before.taker,
                    before.way ? Mixed(before.way, index_) : 0};
        bool takes = false;
        for (const auto& component : object_->Components()) {
            const Role role = RoleOf(*component);
            if (role.item) here.way = ItemOf(*component);
            if (!role.widget || !component->Enabled()) continue;
            if (role.mask) here.seen = Common(here.seen, InWorld(here.to_world, object_->Area()));
            takes |= static_cast<const Widget&>(*component).Takes(Gesture::Kind::Click);
        }
        if (takes) here.taker = here.way ? here.way : object_->Id();
        return here;
    }

    const Object* object_ = nullptr;
    size_t index_ = 0;
    Step* above_ = nullptr;
    std::optional<Around> around_;
};

// Visits what FindHit could find, from the front to the back.
template <class Found>
class SpotSearch {
public:
    SpotSearch(const Rect& screen, const Found& found) : screen_(screen), found_(found) {}

    void Visit(const Object& root, Step& above) { Visit(root, root.SiblingIndex(), above, true); }

private:
    // Answers whether there is anything that could ever be found.
    bool Visit(const Object& object, size_t index, Step& above, bool is_root) {
        if (done_ || object.OutOfSight()) return true;
        Step here(object, index, above);
        const Widget* solid = nullptr;
        bool leads = false;
        for (const auto& component : object.Components()) {
            const Role role = RoleOf(*component);
            if (role.canvas && !is_root) return true;
            if (!role.widget) continue;
            const auto& widget = static_cast<const Widget&>(*component);
            const bool solid_itself = widget.Solid() && !role.group;
            leads |= solid_itself;
            if (!component->Enabled() && !role.control) continue;
            if (role.group && !widget.Solid()) return true;
            if (role.mask && IsEmpty(here.Get().seen)) return true;
            if (solid_itself) solid = &widget;
        }
        for (size_t i = object.ChildCount(); i-- > 0;)
            if (const Object& child = object.Child(i); child.Active() && !DeadEnds::Has(child))
                leads |= Visit(child, i, here, false);
        if (solid && !done_) Note(*solid, here.Get());
        if (!leads) DeadEnds::Add(object);
        return leads;
    }

    void Note(const Widget& solid, const Around& around) {
        const Rect hit = solid.HitArea();
        if (IsEmpty(hit)) return;
        const Rect area = Common(around.seen, InWorld(around.to_world, hit));
        if (IsEmpty(area)) return;
        const Thing own = around.way ? around.way : solid.GetObject().Id();
        found_(area, around.taker ? around.taker : own, !around.taker);
        done_ = Common(area, screen_) == screen_;  // it covers all that follows
    }

    const Rect screen_;
    const Found& found_;
    bool done_ = false;
};

}  // namespace

Thing Sight::ThingOf(const Object& object) {
    const Thing way = WayTo(object);
    return way ? way : object.Id();
}

// --- Notes

void Sight::Look() {
    const Vec2 screen = world_.ScreenSize();
    // Every point means something else then.
    if (std::exchange(screen_, screen) != screen) notes_.clear();
    looked_ = Now();
    Note note{looked_, looked_, {}, deed_, scrolled_};
    if (!notes_.empty()) note.spots.reserve(notes_.back().spots.size() + 8);
    // What a press brings may set out beside the screen.
    const Rect reach{-1.5f * screen.x, -1.5f * screen.y, 3 * screen.x, 3 * screen.y};
    const auto found = [&](const Rect& area, Thing thing, bool bare) {
        note.spots.push_back({area, thing, bare});
    };
    SpotSearch search(Screen(), found);
    std::vector<Ref<UiCanvas>> canvases = UiCanvas::AllShown();
    for (size_t i = canvases.size(); i-- > 0;) {
        Object& root = canvases[i]->GetObject();
        Object* const parent = root.Parent();
        if (!GroupsAllow(parent, &Widget::Solid)) continue;
        const Widget* const taker =
            FindAbove(parent, [](const Widget& widget) { return widget.Takes(Gesture::Kind::Click); });
        Step above({parent ? parent->ToWorld() : Affine(), reach, taker ? ThingOf(taker->GetObject()) : 0,
                    parent ? WayTo(*parent) : 0});
        search.Visit(root, above);
    }
    if (notes_.empty() || notes_.back().spots != note.spots)
        notes_.push_back(std::move(note));
    else
        notes_.back().last = looked_;
    while (notes_.size() > 1 && notes_[1].time < looked_ - kRemembered) notes_.pop_front();
}

const Sight::Spot* Sight::Note::Front(Vec2 at) const {
    const auto spot = std::ranges::find_if(spots, [at](const Spot& one) { return one.area.Contains(at); });
    return spot == spots.end() ? nullptr : &*spot;
}

Thing Sight::Note::At(Vec2 at) const {
    const Spot* spot = Front(at);
    return spot ? spot->thing : 0;
}

const Sight::Spot* Sight::Note::Find(Thing thing) const {
    const auto spot = std::ranges::find(spots, thing, &Spot::thing);
    return spot == spots.end() ? nullptr : &*spot;
}

template <class Shows>
size_t Sight::Arrival(const Shows& shows) const {
    size_t arrival = notes_.size() - 1;
    for (size_t i = arrival; i-- > 0;)
        if (shows(notes_[i]))
            arrival = i;
        else if (notes_[arrival].time - notes_[i].time > kBlink)
            break;
    return arrival;
}

// Follows it back along its way to this place.
size_t Sight::ArrivalAt(Vec2 at, Thing thing) const {
    const size_t arrival = Arrival([&](const Note& note) { return note.At(at) == thing; });
    const auto moves = [&](size_t to) {
        const Spot *now = notes_[to].Find(thing), *before = notes_[to - 1].Find(thing);
        return now && before && now->area != before->area;
    };
    const auto in_sight = [&](size_t note) {
        const Spot* spot = notes_[note].Find(thing);
        return spot && !IsEmpty(Common(spot->area, Screen()));
    };
    size_t start = arrival;
    while (start > 0 && moves(start) && notes_[start - 1].last == notes_[start - 1].time) --start;
    if (start == 0 || notes_[start].deed) return start;
    if (in_sight(start - 1)) return arrival;
    while (start < arrival && !in_sight(start)) ++start;  // the point itself lies on the screen
    return start;
}

const Sight::Deed* Sight::DeedBefore(size_t arrival, Vec2 at) const {
    const auto is_bare = [&](const Note& note) {
        const Spot* spot = note.Front(at);
        return !spot || spot->bare;
    };
    while (!notes_[arrival].deed && arrival > 0 && is_bare(notes_[arrival - 1])) --arrival;
    const Note& note = notes_[arrival];
    return note.deed && Now() - note.time < kRemembered ? &*note.deed : nullptr;
}

// --- What the player does

bool Sight::GoesOn(const Row& row) const { return row.last >= 0 && Now() - row.last < UiInput::kTimeToSee; }

bool Sight::Press(Vec2 at) {
    const bool counts = Counts(at);
    Row* row = RowAt(at);
    if (!row) row = &presses_.emplace_back(Row{.began = Now(), .at = at});
    row->last = Now();
    if (counts) {
        row->met = notes_.back().At(at);
        types_on_ = false;  // but for this, from here on
        no_keys_until_ = 0;
    }
    Begin({at});
    return counts;
}

// Two fingers may each have their own.
Sight::Row* Sight::RowAt(Vec2 at) {
    std::erase_if(presses_, [this](const Row& row) { return !GoesOn(row); });
    const auto row = std::ranges::find_if(presses_, [&](const Row& one) { return IsSamePlace(at, one.at); });
    return row == presses_.end() ? nullptr : &*row;
}

void Sight::Begin(const Deed& deed) {
    deed_ = deed;
    lays_out_ = false;
}

void Sight::Act(Vec2 at) {
    Look();
    Begin({at});
}

void Sight::Act(Key key) {
    Look();
    Begin({{}, key});
    Row& row = keys_[key];
    if (!GoesOn(row)) row.began = Now();
    row.last = Now();
}

void Sight::EndFrame(bool keys_in_use) {
    used_ = Key::None;
    if (std::exchange(types_on_, false)) {
        rest_of_keys_ = kRestOfTyping;
        no_keys_until_ = Now() + kRestOfTyping;
    } else if (TakesKeys()) {
        rest_of_keys_ = kRestOfKeys;
    }
    if (keys_in_use) NoteKey();
    if (!deed_ && Now() - looked_ < kBetweenLooks - Clock::kGrace) return;
    Look();
    // Some of what a press brings is laid out a frame later.
    if (lays_out_) deed_.reset();
    lays_out_ = deed_.has_value();
    if (scrolled_ && !scrolled_->RunsOn()) scrolled_ = nullptr;
    // A held button that goes and comes back may mean something else by then: a call in place of a check.
    // Lists only build their rows anew.
    std::erase_if(held_, [this](const auto& hold) {
        return !(hold.second & kOfList) && !notes_.back().Find(hold.second);
    });
}

void Sight::Hold(int64_t finger, Thing thing) {
    std::erase_if(held_, [&](const auto& hold) { return hold.first == finger || hold.second == thing; });
    if (thing) held_[finger] = thing;
}

Thing Sight::LetGo(int64_t finger) {
    const auto hold = held_.extract(finger);
    return hold ? hold.mapped() : 0;
}

void Sight::LetKeysRest() { no_keys_until_ = std::max(no_keys_until_, Now() + UiInput::kTimeToSee); }

void Sight::LetPressesRest() { no_presses_until_ = Now() + UiInput::kTimeToSee; }

void Sight::NoteKey(double types_until) {
    if (TakesKeys()) return;
    double rested = Now() + rest_of_keys_;
    if (rest_of_keys_ == kRestOfTyping) rested = std::min(rested, types_until);
    no_keys_until_ = std::max(no_keys_until_, rested);
}

void Sight::ResumeTyping() {
    if (TypesOn()) no_keys_until_ = 0;
    types_on_ = false;
}

// So his last letter hasn't brought it.
void Sight::AwaitHand() {
    awaited_at_ = Now();
    deed_.reset();
}

bool Sight::TypesOn() const { return types_on_ || (!TakesKeys() && rest_of_keys_ == kRestOfTyping); }

// --- What would count

bool Sight::IsSamePlace(Vec2 a, Vec2 b) const {
    const std::vector<Ref<UiCanvas>> canvases = UiCanvas::AllShown();
    return (a - b).Length() < kSamePlace * (canvases.empty() ? 1 : canvases.back()->PixelScale());
}

bool Sight::HasLain(const Note& since) const {
    const double after = since.time - awaited_at_;
    const bool awaited = awaited_at_ >= 0 && after > -kBetweenLooks && after < UiInput::kTimeToSee;
    return Now() - since.time >= (awaited ? kWayOfHand : UiInput::kTimeToSee) - Clock::kGrace;
}

bool Sight::Counts(Vec2 at) {
    Look();
    if (Now() < no_presses_until_) return false;
    const Thing thing = notes_.back().At(at);
    // Nobody can press what is still on its way in.
    if (!thing || !Screen().Contains(at)) return notes_.size() == 1 || !FindHit(at);
    const Row* row = RowAt(at);
    if (row && thing == row->met) return true;
    const size_t arrival = ArrivalAt(at, thing);
    if (arrival == 0) return true;
    const Note& came = notes_[arrival];
    if (row && came.time >= row->began) return false;
    // Both halves of a double tap are for the same thing, which may have gone just before the first one.
    const bool is_second_half = row && !row->met && Now() - row->last < kDoubleTap;
    if (is_second_half && row->began - came.time < UiInput::kTimeToSee) return false;
    if (const Deed* deed = DeedBefore(arrival, at)) {
        const bool same_place =
            deed->key == Key::None && (IsSamePlace(at, deed->at) || notes_.back().At(deed->at) == thing);
        if (!same_place) return true;
    }
    if (came.scrolled)
        if (const Object* hit = FindHit(at); hit && hit->IsBelow(came.scrolled->GetObject())) return true;
    return HasLain(came);
}

// A label's key works the control that it lies on. A popup is as old as the oldest thing on it.
bool Sight::Counts(const Object& object, Key key) {
    if (!TakesKeys() || key == used_) return false;
    Look();
    if (const Ref<Control> control = object.GetAbove<Control>())
        return Counts(ThingOf(control->GetObject()), key);
    return const_cast<Object&>(object).Walk([&](const Object& part) { return Counts(ThingOf(part), key); },
                                            false);
}

// The middle of it, if a press there would reach it. What lies on a control and takes its presses comes
// first.
std::optional<Vec2> Sight::PlaceOf(Thing thing, const Note& note) {
    const auto spot = std::find_if(note.spots.rbegin(), note.spots.rend(),
                                   [thing](const Spot& one) { return one.thing == thing; });
    if (spot == note.spots.rend() || note.At(spot->area.Centre()) != thing) return {};
    return spot->area.Centre();
}

bool Sight::Counts(Thing thing, Key key) const {
    const auto place = PlaceOf(thing, notes_.back());
    if (!place) return false;
    const size_t arrival = Arrival([&](const Note& note) { return PlaceOf(thing, note).has_value(); });
    if (arrival == 0) return true;
    const Note& came = notes_[arrival];
    const auto row = keys_.find(key);
    if (row != keys_.end() && GoesOn(row->second) && came.time >= row->second.began) return false;
    // What was only covered, as by a box that he has closed, comes back once that has faded out.
    const bool was_covered = notes_[arrival - 1].Find(thing);
    const Deed* deed = was_covered ? DeedBefore(arrival, *place) : came.deed ? &*came.deed : nullptr;
    return (deed && deed->key != key) || HasLain(came);
}

// --- What nobody can see

void Sight::Renew(const Object* object) {
    if (!object) {
        notes_.assign(1, Note{.time = Now(), .last = Now()});
        deed_.reset();
        presses_.clear();
        held_.clear();
        return;
    }
    // So what lay there until now was something else. That goes for what is hidden, too: it may be back so
    // soon that it never went.
    std::vector<Thing> renewed;
    const_cast<Object*>(object)->Walk(
        [&](const Object& part) { return renewed.push_back(ThingOf(part)), false; });
    std::ranges::sort(renewed);
    const Thing before = kMadeUp | ++made_up_;
    const auto forget = [&](Thing& thing, Thing instead) {
        if (std::ranges::binary_search(renewed, thing)) thing = instead;
    };
    for (Note& note : notes_)
        for (Spot& spot : note.spots) forget(spot.thing, before);
    for (Row& row : presses_) forget(row.met, 0);
    for (auto& [finger, thing] : held_) forget(thing, 0);
}

void Sight::ForgetDeeds() {
    deed_.reset();
    for (Note& note : notes_) note.deed.reset();
}

void Sight::SeeAll() {
    notes_.clear();
    deed_.reset();
    presses_.clear();
    keys_.clear();
    types_on_ = false;
    no_keys_until_ = no_presses_until_ = 0;
}

}  // namespace engine
