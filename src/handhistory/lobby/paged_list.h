#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"

namespace handhistory {

// A list that comes from a server page by page. It asks for the next one when it is pulled or wheeled past
// its end, and says what it is waiting for. A page that failed is simply asked for again.
class PagedList : public engine::Component {
public:
    engine::ListView& View() const { return *_loopListView; }
    engine::Event<> PageWanted;

    // Empty, and waiting for the first page.
    void Restart();
    void ShowRows(size_t count, bool has_more);
    void ShowFailure() { SetState(State::Failed); }

    void OnCreated() override;
    void OnFrame() override;

private:
    enum class State { Loading, Loaded, Failed };

    void LoadMore();
    void SetState(State state);
    bool IsPulledFarEnough() const;

    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Widget> _goLoading, _goNoList, _goFailed, _btnMore;
    engine::Ref<engine::Text> _textMore;
    State state_ = State::Loading;
    bool has_more_ = true;
    EXPOSE(PagedList, _loopListView, _goLoading, _goNoList, _goFailed, _btnMore, _textMore, LoadMore)
};

}  // namespace handhistory
