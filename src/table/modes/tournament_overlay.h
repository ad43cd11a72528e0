#pragma once

#include "engine/anim/animation_controller.h"
#include "table/model/types.h"

namespace table {

// A notice that takes the place of the logo on a tournament's felt.
class TournamentOverlay : public engine::Component {
public:
    bool IsShow() const { return GetObject().ActiveInTree(); }

protected:
    void SetShown(bool isShow, int64 gcKey);
    // Playing a clip meanwhile keeps the notice.
    void HideAfter(const std::string& clip);
    // The whole seconds that a window of the PC program took to open, and that the server has counted.
    static int OpenDelay();

    engine::Ref<engine::AnimationController> _aniPopupShowHide;
    int64 mGCKey = 0;

private:
    EXPOSE(TournamentOverlay, _aniPopupShowHide)
};

}  // namespace table
