/*
 * Lays children side by side as pages and slides between them. at_ is the place in view, counted
 * in pages, and Arrange derives each page's position from it, whether a finger or a slide changed
 * it. GoTo, Advance and Settle choose a page and a target for Move, which changes page_ at once
 * but owes MoveEnded until the slide arrives or another move replaces it. Until OnFrame has found
 * pages and set up the pager, GoTo just stores its page and Advance does nothing.
 */
#include "engine/lists/swipe_pager.h"

#include "engine/ui/container.h"

namespace engine {

// --- Pages

bool SwipePager::IsPage(const Object& child) const {
    const Ref<Cell> cell = child.Get<Cell>();
    return !cell || !cell->Ignored();
}

void SwipePager::Rebuild() {
    pages_.clear();
    for (const auto& child : GetObject().Children()) {
        if (!IsPage(*child)) continue;
        pages_.push_back(child.get());
        child->SetPlace(Placement::Fill());
    }
    // Without pages the number is kept, so a page chosen before the children exist isn't lost.
    if (!pages_.empty()) page_ = std::clamp(page_, 0, PageCount() - 1);
    if (!sliding_ && !Held()) at_ = static_cast<float>(page_);
    Arrange();
}

void SwipePager::TakeOut(Object& page) {
    Cell::Of(page).SetIgnored(true);
    page.SetActive(false);
    Rebuild();
}

Ref<Object> SwipePager::PageAt(int page) const {
    return page >= 0 && page < PageCount() ? pages_[static_cast<size_t>(page)] : Ref<Object>();
}

int SwipePager::Wrapped(int page) const {
    const int count = std::max(1, PageCount());
    // The remainder keeps the sign: of 3 pages, -1 gives -1 + 3 = 2.
    return (page % count + count) % count;
}

void SwipePager::Arrange() {
    const auto count = static_cast<float>(PageCount());
    for (size_t i = 0; i < pages_.size(); ++i) {
        if (!pages_[i]) continue;
        float place = static_cast<float>(i) - at_;
        // Each page goes where it is nearest to the view: with 4 pages and at_ 3, page 0 moves
        // from -3 to 1, right behind the last.
        if (endless_) place -= count * std::round(place / count);
        float way = place * ViewLength();
        // A view is clipped to whole pixels, and would show the first of its neighbour.
        if (std::abs(place) >= 1) way += std::copysign(2.f, place);
        pages_[i]->SetAnchoredPosition(Upright() ? Vec2{0, -way} : Vec2{way, 0});
    }
}

ScrollView::Hidden SwipePager::HiddenPart(bool upright) const {
    if (upright != Upright() || pages_.empty()) return {};
    constexpr float kForever = std::numeric_limits<float>::infinity();
    // With no end in reach, the base class follows the finger one to one and draws no bar.
    if (endless_) return {kForever, kForever};
    return {at_ * ViewLength(), (static_cast<float>(PageCount() - 1) - at_) * ViewLength()};
}

void SwipePager::MoveContent(Vec2 forward) {
    if (ViewLength() <= 0) return;
    at_ += Part(forward, Upright()) / ViewLength();
    Arrange();
}

// --- Moves

void SwipePager::GoTo(int page, bool select_tab) {
    if (!set_up_) {
        page_ = page;
        return Rebuild();
    }
    if (!PageAt(page)) return;
    const float count = static_cast<float>(PageCount()), way = static_cast<float>(page) - at_;
    // The shorter way round: from page 3 of 4 to page 0, -3 becomes 1, and the target is 4.
    Move(page, at_ + (endless_ ? way - count * std::round(way / count) : way), select_tab);
}

void SwipePager::Advance(int pages) {
    if (!set_up_ || pages_.empty()) return;
    // Steps during a slide add up from its target: a second one on the way from 1 to 2 aims at 3.
    const float now = sliding_ ? to_ : std::round(at_);
    if (endless_)
        Move(Wrapped(page_ + pages), now + static_cast<float>(pages), true);
    else
        GoTo(Wrapped(page_ + pages));
}

void SwipePager::Move(int page, float to, bool select_tab) {
    // Whoever reacts to a move by asking for it again has it already.
    if (owes_end_ && page == page_) return Slide(to);
    // Must come before page_ changes, as it reports the former move's page.
    EndMove();
    page_ = page;
    owes_end_ = true;
    Slide(to);
    if (const Ref<Object> shown = PageAt(page)) shown->SetActive(true);
    if (select_tab && static_cast<size_t>(page) < toggles_.size())
        toggles_[static_cast<size_t>(page)]->Set(true);
    // A handler called above may have gone on to another page, whose start was then raised
    // already.
    if (page_ == page) MoveStarted.Raise(page);
}

void SwipePager::Slide(float to) {
    since_frame_ = World::Get().clock.FrameNumber();
    from_ = at_;
    to_ = to;
    slid_ = 0;
    slide_time_ = from_ == to_ || !IsActive() ? 0 : move_time_;
    sliding_ = true;
    // A move that takes no time arrives here, but sliding_ stays set, so a later OnFrame still
    // raises MoveEnded.
    if (slide_time_ > 0) return;
    at_ = to;
    Arrange();
}

void SwipePager::EndMove() {
    if (std::exchange(owes_end_, false)) MoveEnded.Raise(page_);
}

void SwipePager::OnFrame() {
    const Clock& clock = World::Get().clock;
    if (clock.FrameNumber() <= since_frame_) return;
    if (!set_up_) {
        Rebuild();
        if (pages_.empty()) return;
        set_up_ = true;
        FindTabs();
        Move(page_, at_, true);
        return SetUp.Raise();
    }
    if (Held()) return ScrollView::OnFrame();
    if (!sliding_) return;
    slid_ += clock.RealStep();
    const float left = slide_time_ > 0 ? std::max(0.f, 1 - slid_ / slide_time_) : 0;
    // Fast at first, then slower: after half the time, 0.125 of the way is left.
    at_ = to_ + (from_ - to_) * left * left * left;
    if (left <= 0) {
        sliding_ = false;
        // An endless slide may end outside the pages. Target 4 of 4 pages becomes 0, which looks
        // the same.
        at_ = static_cast<float>(page_);
    }
    Arrange();
    if (!sliding_) EndMove();
}

void SwipePager::OnShown() {
    ScrollView::OnShown();
    since_frame_ = World::Get().clock.FrameNumber();
    Rebuild();
}

// --- Fingers and tabs

bool SwipePager::Takes(Gesture::Kind kind) const {
    return kind == Gesture::Kind::Drag && ScrollView::Takes(kind);
}

void SwipePager::OnGesture(const Gesture& gesture) {
    // Read first, since the base class clears it at the drag's end. A drag that was handed up
    // doesn't settle here.
    const bool held = Held();
    ScrollView::OnGesture(gesture);
    if (held && gesture.kind == Gesture::Kind::DragEnd) Settle();
}

// After a swipe: on to the next page, or back to the nearest.
void SwipePager::Settle() {
    constexpr float kFlick = 300;  // layout units a second
    const float speed = ForwardSpeed();
    Stop();
    if (pages_.empty()) return;
    float to = std::round(at_);
    // A flick goes to the next whole page in its direction: from 1.2, forward to 2 and back to 1.
    if (speed > kFlick) to = std::floor(at_) + 1;
    if (speed < -kFlick) to = std::ceil(at_) - 1;
    if (!endless_) to = std::clamp(to, 0.f, static_cast<float>(PageCount() - 1));
    const int page = Wrapped(static_cast<int>(to));
    if (page == page_)
        Slide(to);
    else
        Move(page, to, true);
}

void SwipePager::FindTabs() {
    if (tabs_.empty()) return;
    Ref<Object> holder;
    for (Object* above = GetObject().Parent(); above && !holder; above = above->Parent())
        holder = above->Find(tabs_);
    if (!holder) return;
    toggles_ = holder->GetAllBelow<Toggle>(true);
    for (int i = 0; i < static_cast<int>(toggles_.size()); ++i)
        toggles_[static_cast<size_t>(i)]->Changed.Add(this, [this, i](bool on) {
            if (on && page_ != i) GoTo(i, false);
        });
}

}  // namespace engine
