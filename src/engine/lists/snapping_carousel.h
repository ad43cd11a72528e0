#pragma once
#include "engine/lists/swipe_pager.h"

namespace engine {

// Banners and tips, one at a time: a pager that goes on by itself and begins again after the last page.
// Children that are hidden are no pages, but can be the templates of some.
class SnappingCarousel : public SwipePager {
public:
    SnappingCarousel() { endless_ = true; }

    // A copy of the template as the last page.
    Object& Append(const Object& original);
    void Remove(int page);
    void Next() { Advance(1); }
    void Previous() { Advance(-1); }
    void SetEndless(bool endless) { endless_ = endless; }
    // For two pages that were appended twice: the dots stand for the two.
    void SetTwoPages(bool two) { two_pages_ = two; }
    int DotCount() const override { return two_pages_ ? PageCount() / 2 : PageCount(); }

    // On to the next page after some seconds, while there are two pages or more. Any move starts the wait
    // anew.
    void SetAutoAdvance(bool on);
    bool AutoAdvances() const { return advances_; }
    void SetAdvanceTime(float seconds) { advance_time_ = seconds; }

    void OnShown() override;
    void OnFrame() override;

protected:
    bool IsPage(const Object& child) const override { return child.Active(); }

private:
    bool two_pages_ = false;
    bool advances_ = true;
    float advance_time_ = 5;
    float waited_ = 0;
    int waited_on_ = 0;  // the page
    EXPOSE(SnappingCarousel, advances_, advance_time_, Next, Previous)
};

}  // namespace engine
