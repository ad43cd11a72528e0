// Pages side by side, one of which fills the view.
//
//   <ToggleGroup name="pageTabs"> <Toggle .../> <Toggle .../> </ToggleGroup>
//   <SwipePager name="_screenSwipe_Main" tabs="pageTabs">
//     <RingGamePage/>
//     <TournamentPage/>
//   </SwipePager>
#pragma once
#include <string>
#include <vector>

#include "engine/lists/scroll_view.h"
#include "engine/ui/toggle.h"

namespace engine {

// Its children are its pages.
class SwipePager : public ScrollView {
public:
    SwipePager() {
        direction_ = Direction::Horizontal;
        bar_ = false;
    }

    // Reads the pages again after some were added, removed or put in another order.
    void Rebuild();
    // Hides a child for good: it is no page any more.
    void TakeOut(Object& page);
    int PageCount() const { return static_cast<int>(pages_.size()); }
    Ref<Object> PageAt(int page) const;
    // The one that is shown, or on its way.
    int Page() const { return page_; }

    // The toggles on the object of that name, looked for around the pager, are its tabs.
    void SetTabs(std::string name) { tabs_ = std::move(name); }
    void SetMoveTime(float seconds) { move_time_ = seconds; }  // 0 jumps
    // Goes to the page, which is shown again if it was hidden. Its tab is selected too, unless told
    // otherwise. Before the first showing, this only chooses the page to begin with.
    void GoTo(int page, bool select_tab = true);

    // For swipes, tabs and code alike. "Started" comes inside GoTo, "ended" in a later frame. On the first
    // showing, they come for the starting page in a later frame, with "set up" between them.
    Event<int> MoveStarted;
    Event<int> MoveEnded;
    Event<> SetUp;

    // As many dots as there are different pages.
    virtual int DotCount() const { return PageCount(); }

    void OnShown() override;
    void OnFrame() override;
    void OnSized() override { Arrange(); }
    bool Takes(Gesture::Kind kind) const override;
    void OnGesture(const Gesture& gesture) override;
    bool RunsOn() const override { return sliding_ || ScrollView::RunsOn(); }
    std::optional<Wish> WantsHeight(float) override { return {}; }

protected:
    Hidden HiddenPart(bool upright) const override;
    void MoveContent(Vec2 forward) override;
    virtual bool IsPage(const Object& child) const;
    // By so many pages, in that direction.
    void Advance(int pages);

    bool endless_ = false;  // behind the last page comes the first

private:
    int Wrapped(int page) const;
    void Move(int page, float to, bool select_tab);
    void Slide(float to);
    void Settle();
    void EndMove();
    void Arrange();
    void FindTabs();

    std::vector<Ref<Object>> pages_;
    int page_ = 0;
    float at_ = 0;  // in pages: 1.5 shows halves of the second and the third
    bool set_up_ = false;
    uint64_t since_frame_ = 0;  // of its showing, or of the move
    bool owes_end_ = false;     // "started" was told, "ended" not yet

    // A slide
    bool sliding_ = false;
    float from_ = 0;
    float to_ = 0;
    float slide_time_ = 0;  // seconds
    float slid_ = 0;

    std::vector<Ref<Toggle>> toggles_;
    float move_time_ = 0.3f;
    std::string tabs_;  // the name of the object that holds the tabs
    EXPOSE(SwipePager, page_, move_time_, tabs_, endless_)
};

}  // namespace engine
