#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"

namespace ui {

// A list that comes from a server page by page. It asks for the next one when it is pulled or wheeled past
// its end, and says what it is waiting for. A page that failed, or hasn't come in time, can be asked for
// again; one that is late still shows.
class PagedList : public engine::Component {
public:
    engine::ListView& View() const { return *_loopListView; }
    engine::Event<> PageWanted;
    // It shows again, or a lost link is back: its rows may have changed. Not if it was emptied meanwhile.
    engine::Event<> RenewWanted;

    // Empty, and waiting for the first page.
    void Restart();
    void ShowRows(size_t count, bool has_more);
    void ShowLoading() { SetState(State::Loading); }
    void ShowFailure() { SetState(State::Failed); }
    bool IsLoading() const { return state_ == State::Loading; }
    bool HasMore() const { return has_more_; }

    void OnCreated() override;
    void OnFrame() override;
    void OnHidden() override { is_old_ = is_filled_; }

private:
    enum class State { Loading, Loaded, Failed };

    void LoadMore();
    void SetState(State state);
    bool IsPulledFarEnough() const;

    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Widget> _goLoading, _goNoList, _goFailed, _btnMore;
    engine::Ref<engine::Text> _textMore;
    State state_ = State::Loading;
    double waits_since_ = 0;  // real time; 0 before anybody has asked
    bool has_more_ = true;
    bool is_filled_ = false;  // somebody has asked for its rows
    bool is_old_ = false;     // and must ask again
    bool _grows = false;      // rows may come at any time: pulling asks for them also after the last page
    EXPOSE(PagedList, _loopListView, _goLoading, _goNoList, _goFailed, _btnMore, _textMore, _grows, LoadMore)
};

}  // namespace ui
