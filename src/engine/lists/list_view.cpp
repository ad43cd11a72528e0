/*
 * Shows a long list with rows for only the lines in or near the view. Build starts from one line
 * at a given place, takes over rows that were shown before, lets Extend fill the view in both
 * directions and parks what is left over. MoveContent shifts the lines, trims and extends them.
 * While rows are changing or the list is inactive, Build only notes its task in pending_, and
 * OnShown or OnFrame takes it up. Places are measured along the list from the view's start; what
 * lies beyond the shown lines is estimated from pitch_, the average length of a line.
 */
#include "engine/lists/list_view.h"

#include "engine/lists/grid_view.h"  // so that layouts know it
#include "engine/ui/container.h"

namespace engine {
namespace {

// Layout units. A row that leaves the view so far stays for now: a trembling finger shall not ask for it
// again and again.
constexpr float kMargin = 120;
// Slack for rounding: what is closer than this counts as touching.
constexpr float kNoOverlap = 0.5f;
constexpr ptrdiff_t kMostMissing = 50;  // lines

// Rounds down, for negative numbers too.
int Quotient(int number, int by) { return number >= 0 ? number / by : -((-number + by - 1) / by); }

}  // namespace

// While it stands, the rows are changing: what is asked of the list comes later.
class ListView::Busy {
public:
    // A plain flag, so two of these must not nest: the inner one would clear it while the outer
    // still stands.
    explicit Busy(ListView& list) : list_(list) { list.busy_ = true; }
    ~Busy() { list_.busy_ = false; }

private:
    ListView& list_;
};

// --- What the screen asks for

void ListView::Init(int count, Provider provider) {
    if (busy_) {
        After(0, [this, count, provider] { Init(count, provider); });
        return;
    }
    SettleLayout();
    // A count of 0 at the first start keeps the one that the list already has; later it empties
    // the list.
    if (count != 0 || source_.Started()) count_ = count;
    // Also those of a copied list.
    for (const auto& child : GetObject().Children()) {
        if (child->Name() != "content") continue;
        child->Destroy();
        break;
    }
    lines_.clear();
    nearest_.reset();
    // The next line measured then sets pitch_ outright, with nothing left of the old rows'
    // average.
    measured_ = 0;
    Stop();
    OnFilled();
    Object& content = GetObject().AddChild("content");
    content.SetPlace(Placement::Fill());
    source_.Start(std::move(provider), content);
    Build({0, StartPadding()}, true);
}

void ListView::SetCount(int count, bool reset_position, bool force) {
    if (count == count_ && !force) return;
    // Whoever has fewer rows now isn't asked for the old ones.
    const int before = std::exchange(count_, count);
    SettleLayout();
    count_ = before;
    const bool keep_inside = reset_position || !IsPulled();
    count_ = count;
    if (snap_ && !HasLine(LineOf(*snap_))) ClearSnap();
    if (reset_position) Stop();
    Place top = reset_position ? Place{0, StartPadding()} : Top();
    top.number = std::min(top.number, std::max(0, LastLine()));
    Build(top, true, keep_inside);
}

void ListView::Append(int rows) {
    if (Endless() || rows <= 0) return;
    SettleLayout();
    count_ += rows;
    // The shown rows are neither asked for again nor moved; new ones appear only where the view
    // has room.
    Build(Top(), false, false);
}

void ListView::RefreshShown() {
    SettleLayout();
    Build(Top(), true, !IsPulled());
}

void ListView::RowSizeChanged(int index) {
    // The top line keeps its place and the others make room. If the row changes while lines are
    // being built, this waits in pending_.
    if (FindLine(index)) Build(Top(), false, !IsPulled());
}

void ListView::MoveTo(int index, float offset) {
    if (!Endless() && (index < 0 || count_ == 0)) return;
    Stop();
    SettleLayout();
    // Any index behind the last row means the last line; SetPosition uses that to go to the end.
    if (!Endless() && index >= count_) return Build({LastLine(), 0}, false);
    const int line = LineOf(index);
    // Only the first line has the padding before it, others go right to the view's start.
    Build({line, offset + (line == 0 ? StartPadding() : 0)}, false);
}

void ListView::SetPosition(Vec2 position) {
    // Upright, 1 is the top and 0 the bottom. Both ends go by line and not by length, since the
    // hidden length is an estimate.
    const float part = Upright() ? 1 - position.y : position.x;
    if (part <= 0) return MoveTo(0);
    if (part >= 1 && !Endless()) return MoveTo(count_);
    ScrollView::SetPosition(position);
}

void ListView::Stop() {
    ScrollView::Stop();
    ClearSnap();
}

// Sizes that the rows depend on may still wait for the layout step.
void ListView::SettleLayout() {
    if (busy_ || !GetObject().ActiveInTree()) return;
    // From the root, because the list's size may depend on those above it.
    Object* top = &GetObject();
    while (top->Parent()) top = top->Parent();
    LayOut(*top);
}

// --- What is shown

int ListView::LineOf(int index) const { return Quotient(index, Columns()); }

const ListView::Line* ListView::FindLine(int index) const {
    const int number = LineOf(index);
    const bool shown = !lines_.empty() && number >= lines_.front().number && number <= lines_.back().number;
    return shown ? &lines_[static_cast<size_t>(number - lines_.front().number)] : nullptr;
}

Ref<Object> ListView::RowAt(int index) const {
    const Line* line = FindLine(index);
    // Stays within the columns for negative indices too: of 3 columns, index -1 is in line -1 at
    // place 2.
    const auto place = static_cast<size_t>(index - LineOf(index) * Columns());
    return line && place < line->rows.size() ? line->rows[place] : Ref<Object>();
}

std::vector<ListView::Shown> ListView::ShownRows() const {
    std::vector<Shown> shown;
    for (const Line& line : lines_)
        for (const Ref<Object>& row : line.rows)
            if (row) shown.push_back({row->Get<ListRow>()->Index(), row});
    return shown;
}

Vec2 ListView::CornerInView(int index, Vec2 corner) const {
    const Ref<Object> row = RowAt(index);
    if (!row) return {};
    const Placement& place = row->Place();
    // A placement's position is that of its pivot. With the pivot at 0.5 and a width of 100, the
    // left corner is 50 to the left of it.
    return place.position + (corner - place.pivot) * place.size;
}

// The first line that is seen.
ListView::Place ListView::Top() const {
    // What is waiting to be built counts, not the lines that it will replace.
    if (pending_) return pending_->top;
    for (const Line& line : lines_)
        if (line.End() > kNoOverlap || line.start > -kNoOverlap) return {line.number, line.start};
    return lines_.empty() ? Place{0, StartPadding()} : Place{lines_[0].number, lines_[0].start};
}

float ListView::RoomBehind(const Line& line) const {
    if (line.Empty()) return 0;
    // The first row with a padding of its own decides for the whole line, even behind the last
    // one.
    for (const Ref<Object>& row : line.rows)
        if (row && row->Get<ListRow>()->padding_) return *row->Get<ListRow>()->padding_;
    return HasLine(line.number + 1) ? Part(spacing_, Upright()) : 0;
}

ScrollView::Hidden ListView::HiddenPart(bool upright) const {
    if (upright != Upright() || lines_.empty()) return {};
    constexpr float kForever = std::numeric_limits<float>::infinity();
    if (Endless()) return {kForever, kForever};
    const Line &first = lines_.front(), &last = lines_.back();
    const auto before = static_cast<float>(first.number);
    const auto behind = static_cast<float>(GaveUp(true) ? 0 : LastLine() - last.number);
    // The first shown line being 5, at -20, with a pitch of 100 and no padding, 20 + 500 = 520 is
    // hidden before the view. A negative part means that the list is pulled beyond that end.
    Hidden hidden{StartPadding() - first.start + before * pitch_,
                  last.End() + RoomBehind(last) + EndPadding() - ViewLength() + behind * pitch_};
    // What fits into the view rests at its start.
    if (hidden.before + hidden.behind < 0) hidden.behind = -hidden.before;
    return hidden;
}

// --- Building lines

// Shows that line at its place, and whatever has room before and behind it.
void ListView::Build(Place top, bool ask_again, bool keep_inside) {
    if (busy_ || !source_.Started() || !GetObject().ActiveInTree()) {
        // A wish to ask again outlives later calls without it, until a build has really been done.
        pending_ = Pending{top, ask_again || (pending_ && pending_->ask_again)};
        return;
    }
    ask_again_ = ask_again || (pending_ && pending_->ask_again);
    pending_.reset();
    const Busy busy(*this);
    leaving_ = std::exchange(lines_, {});
    // Rows that are sure to leave go first: others can use them.
    const auto near = static_cast<int>(leaving_.size());
    std::erase_if(leaving_, [&](const Line& line) {
        const bool far = !HasLine(line.number) || std::abs(line.number - top.number) > near;
        if (far) Park(line);
        return far;
    });
    if (HasLine(top.number)) {
        lines_.push_back(MakeLine(top.number));
        lines_[0].start = top.start;
        Extend();
        if (keep_inside) KeepInside();
    }
    for (const Line& line : std::exchange(leaving_, {})) Park(line);
    ask_again_ = false;
    // Only now, since extending and keeping inside may still have shifted every line.
    for (const Line& line : lines_) PutRows(line);
    NoticeEdges();
}

// Makes lines until the view is full.
void ListView::Extend() {
    // Needs at least one line in lines_ to go on from.
    while (!GaveUp(true)) {
        const Line& last = lines_.back();
        const float start = last.End() + RoomBehind(last);
        if (start > ViewLength() - kNoOverlap || !HasLine(last.number + 1)) break;
        lines_.push_back(MakeLine(last.number + 1));
        lines_.back().start = start;
    }
    while (lines_[0].start > kNoOverlap && HasLine(lines_[0].number - 1) && !GaveUp(false)) {
        Line line = MakeLine(lines_[0].number - 1);
        // The length is known only once the line is made, so its start is reckoned back from the
        // line behind it.
        line.start = lines_[0].start - RoomBehind(line) - line.length;
        lines_.insert(lines_.begin(), std::move(line));
    }
}

void ListView::KeepInside() {
    // The end comes first and the start has the last word. Both are reckoned anew, because Extend
    // may have replaced estimates with real lengths.
    if (const Hidden hidden = HiddenPart(Upright()); hidden.behind < 0) {
        Shift(hidden.behind);
        Extend();
    }
    if (const Hidden hidden = HiddenPart(Upright()); hidden.before < 0) {
        Shift(-hidden.before);
        Extend();
    }
}

void ListView::Shift(float forward) {
    // Scrolling forward by 30 takes a line from 100 to 70.
    for (Line& line : lines_) line.start -= forward;
}

ListView::Line ListView::MakeLine(int number) {
    Line line;
    line.number = number;
    const auto before =
        std::find_if(leaving_.begin(), leaving_.end(), [&](const Line& old) { return old.number == number; });
    for (int i = 0; i < Columns(); ++i) {
        const int index = number * Columns() + i;
        if (!Endless() && index >= count_) break;
        const auto place = static_cast<size_t>(i);
        const bool known = before != leaving_.end() && place < before->rows.size();
        // Taking the row out leaves an empty place, so that Build doesn't park it with what is
        // left over. A place known to be empty isn't asked for again, unless ask_again_ is set.
        Ref<Object> row = known ? std::exchange(before->rows[place], {}) : Ref<Object>();
        if (!known || ask_again_) row = source_.Ask(index, std::move(row));
        line.rows.push_back(std::move(row));
    }
    Measure(line);
    return line;
}

void ListView::Measure(Line& line) {
    const bool upright = Upright();
    for (const Ref<Object>& row : line.rows)
        if (row)
            line.length = std::max(line.length, Part(row->Get<ListRow>()->Fit(Room(), upright), upright));
    if (line.Empty()) return;
    // The later ones tell a little less.
    measured_ = std::min(measured_ + 1, 100);
    // A running average: after three lines of 100, one of 140 gives 100 + 40 / 4 = 110. From the
    // hundredth on, each line weighs a hundredth.
    pitch_ += (line.length + RoomBehind(line) - pitch_) / static_cast<float>(measured_);
}

// What one row has: its share across the list, and the view along it.
Vec2 ListView::Room() const {
    const Vec2 view = ViewSize();
    const Vec2 all{view.x - padding_.Width(), view.y - padding_.Height()};
    const auto columns = static_cast<float>(Columns());
    // There is one gap fewer than columns, so one is added before dividing: 320 wide with gaps of
    // 10 and 3 columns gives 330 / 3 - 10 = 100.
    const float across = (Part(all, !Upright()) + Part(spacing_, !Upright())) / columns;
    const float room = std::max(0.f, across - Part(spacing_, !Upright()));
    return Upright() ? Vec2{room, all.y} : Vec2{all.x, room};
}

void ListView::PutRows(const Line& line) {
    const Vec2 room = Room();
    Vec2 at = Upright() ? Vec2{padding_.left, line.start} : Vec2{line.start, padding_.top};
    for (const Ref<Object>& row : line.rows) {
        if (row) {
            const Vec2 size = row->Size();
            const Vec2 beside = Upright() ? Vec2{(room.x - size.x) / 2, 0} : Vec2{0, (room.y - size.y) / 2};
            row->Get<ListRow>()->Put({at.x + beside.x, at.y + beside.y, size.x, size.y});
        }
        // Goes on past a missing row too, so that the others stay in their columns.
        at += Along(Part(room + spacing_, !Upright()), !Upright());
    }
}

void ListView::Park(const Line& line) {
    for (const Ref<Object>& row : line.rows) source_.Park(row);
}

// After so many lines in a row that the provider had nothing for.
bool ListView::GaveUp(bool behind) const {
    // Empty lines fill no room. Without this limit Extend would run through to the last row, or
    // without end in an endless list.
    if (std::ssize(lines_) <= kMostMissing) return false;
    const auto first = behind ? lines_.end() - kMostMissing : lines_.begin();
    return std::all_of(first, first + kMostMissing, [](const Line& line) { return line.Empty(); });
}

// --- Moving

void ListView::MoveContent(Vec2 forward) {
    const float way = Part(forward, Upright());
    // A build that waits has to start from where the list has moved to meanwhile.
    if (pending_) pending_->top.start -= way;
    if (busy_ || lines_.empty() || way == 0) return;
    if (std::abs(way) > 2 * ViewLength() && pitch_ > 0) {
        // Goes on from an estimate instead of making all that lies between.
        const Place top = Top();
        int number = top.number + static_cast<int>(std::floor((way - top.start) / pitch_));
        if (!Endless()) number = std::clamp(number, 0, LastLine());
        return Build({number, 0}, false);
    }
    {
        // The block ends before BoundaryReached is raised, so whoever hears it can change the list
        // at once. Trimming before extending frees rows for the new lines.
        const Busy busy(*this);
        Shift(way);
        Trim();
        Extend();
        for (const Line& line : lines_) PutRows(line);
    }
    const Hidden hidden = HiddenPart(Upright());
    // Where all rows fit into the view, only a pull at an end counts.
    const float reach = hidden.before + hidden.behind < kNoOverlap ? -kNoOverlap : kNoOverlap;
    NoticeEdges();
    if ((way > 0 ? hidden.behind : hidden.before) > reach) return;
    // The flag lets the event through once for each arrival, until NoticeEdges or a new drag
    // clears it.
    if (std::exchange(way > 0 ? at_end_ : at_start_, true)) return;
    if (Upright())
        BoundaryReached.Raise(way > 0 ? Edge::Bottom : Edge::Top);
    else
        BoundaryReached.Raise(way > 0 ? Edge::Right : Edge::Left);
}

// Rows that are far out of view leave.
void ListView::Trim() {
    const float view = ViewLength();
    const auto seen = [&](const Line& line) { return line.End() > -kMargin && line.start < view + kMargin; };
    const auto first = std::find_if(lines_.begin(), lines_.end(), seen);
    // With no line near the view all of them stay, since Extend needs one to start from.
    if (first == lines_.end()) return;
    const auto last = std::find_if(lines_.rbegin(), lines_.rend(), seen).base();
    std::vector<Line> gone(std::make_move_iterator(last), std::make_move_iterator(lines_.end()));
    gone.insert(gone.end(), std::make_move_iterator(lines_.begin()), std::make_move_iterator(first));
    // The tail is erased first, as erasing the front would make `last` invalid. The rows are
    // parked once lines_ is whole again.
    lines_.erase(last, lines_.end());
    lines_.erase(lines_.begin(), first);
    for (const Line& line : gone) Park(line);
}

// An end is reached anew once it was out of view.
void ListView::NoticeEdges() {
    const Hidden hidden = HiddenPart(Upright());
    if (hidden.before > kNoOverlap) at_start_ = false;
    if (hidden.behind > kNoOverlap) at_end_ = false;
}

void ListView::OnGesture(const Gesture& gesture) {
    const Hidden hidden = HiddenPart(Upright());
    // Where everything fits, nothing is out of view at rest to clear the flags, so each drag
    // starts afresh.
    if (gesture.kind == Gesture::Kind::DragBegin && hidden.before + hidden.behind < kNoOverlap)
        at_start_ = at_end_ = false;
    ScrollView::OnGesture(gesture);
}

// --- Its life

void ListView::OnFilled() {
    ScrollView::OnFilled();
    for (const auto& child : GetObject().Children())
        if (child->Name() != "content") child->SetActive(false);  // a template
}

void ListView::OnShown() {
    ScrollView::OnShown();
    // Passing false loses nothing: Build adds what pending_ says about asking again.
    if (pending_ && source_.Started()) Build(pending_->top, false);
}

void ListView::OnSized() {
    // The rows are kept but measured anew, as MakeLine does with each line.
    if (source_.Started()) Build(Top(), false, !IsPulled());
}

void ListView::OnFrame() {
    if (pending_ && source_.Started()) Build(pending_->top, false);
    // A snap takes the place of the scroll view's own movement, but waits while the list is held.
    if (snap_ && !Held())
        MoveToSnap();
    else
        ScrollView::OnFrame();
    // After the movement, so that it judges this frame's speed.
    if (snaps_ && !snap_ && !Held()) ChooseSnap();
    NoticeNearest();
}

}  // namespace engine
