/*
 * Follows a list through loading, loaded and failed. A pull, a wheel turn or the button asks for a
 * page through PageWanted, and the owner answers with ShowRows or ShowFailure. OnFrame gives up on
 * late answers, raises RenewWanted and updates the line below the last row.
 */
#include "ui/widgets/parts/paged_list.h"

#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "net/session/way_back.h"

namespace ui {

void PagedList::OnCreated() {
    // Rows put words of ours into their texts.
    engine::Terms::Changed().Add(this, [this] { View().RefreshShown(); });
    View().DragEnded.Add(this, [this](const engine::Gesture&) {
        if (IsPulledFarEnough()) LoadMore();
    });
    View().WheelTurned.Add(this, [this](const engine::Gesture& wheel) {
        if (wheel.move.y < 0 && View().RowAt(View().Count() - 1)) LoadMore();
    });
    session::WayBack::Instance()->Restored.Add(this, [this] { is_old_ = is_filled_; });
}

void PagedList::Restart() {
    is_filled_ = has_more_ = true;
    is_old_ = false;
    View().SetCount(0, true, true);
    SetState(State::Loading);
}

void PagedList::ShowRows(size_t count, bool has_more) {
    has_more_ = has_more;
    View().SetCount(int(count), false, true);
    // Comes after SetCount, as SetState reads the count to choose the message.
    SetState(State::Loaded);
}

void PagedList::LoadMore() {
    // A request under way blocks another, so repeated pulls ask once.
    if ((!has_more_ && !_grows) || state_ == State::Loading) return;
    // Set before raising, so that a handler that answers at once has the last word.
    SetState(State::Loading);
    PageWanted.Raise();
}

void PagedList::SetState(State state) {
    state_ = state;
    waits_since_ = engine::World::Get().clock.RealTime();
    const bool empty = View().Count() == 0;
    _goLoading->Show(empty && state == State::Loading);
    _goNoList->Show(empty && state == State::Loaded);
    _goFailed->Show(empty && state == State::Failed);
}

bool PagedList::IsPulledFarEnough() const {
    constexpr float loadingTipItemHeight = 100;
    return View().PulledPast(engine::Edge::Bottom) >= loadingTipItemHeight;
}

void PagedList::OnFrame() {
    constexpr double kPatience = 15;  // seconds: longer than that of most requests
    if (std::exchange(is_old_, false)) RenewWanted.Raise();
    // A new list is in Loading with waits_since_ at 0; without this check it would fail before
    // anybody asked.
    const bool waits = state_ == State::Loading && waits_since_ > 0;
    if (waits && engine::World::Get().clock.RealTime() - waits_since_ > kPatience) ShowFailure();
    // The line below the last row follows the finger.
    const int last = View().Count() - 1;
    const bool asks = has_more_ || (_grows && (state_ != State::Loaded || IsPulledFarEnough()));
    // In a view 600 high, a last row with its corner at -550 leaves the line showing; at -650 it
    // is hidden.
    _btnMore->Show(asks && View().RowAt(last) && View().CornerInView(last, {0, 0}).y > -View().ViewSize().y);
    _textMore->SetTerm(state_ == State::Loading  ? "common_data_loading"
                       : IsPulledFarEnough()     ? "winners_release"
                       : state_ == State::Failed ? "winners_more_failed"
                                                 : "winners_pull");
}

}  // namespace ui
