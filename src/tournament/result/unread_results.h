#pragma once

#include <deque>
#include <map>
#include <memory>

#include "engine/core/routine.h"
#include "net/packets/game/tournament.h"
#include "studio/singleton.h"
#include "table/screen/table_popup_controller.h"

namespace tournament {

// In the PC program's lobby process. A lost link closes all table windows, also one in which the player is
// reading a tournament's result, and no server need send that again. So the lobby's window shows it after the
// next login, in its compact form; or offers the re-entry, if the result was that.
class UnreadResults : public studio::QNMonoSingleton<UnreadResults> {
public:
    using Reward = table::TablePopupController::Reward;

    void Note(packets::int64 gcKey, packets::int32 tournament, Reward reward);
    // The player has read it, or has closed the window.
    void Forget(packets::int64 gcKey) { in_windows_.erase(gcKey); }
    bool WaitsIn(packets::int64 gcKey) const { return in_windows_.contains(gcKey); }
    void OnLinkLost();  // before the windows go

    void OnCreated() override;

private:
    struct Result {
        packets::int32 tournament;
        Reward reward;
    };

    void Show() { showing_.Restart(*this, CorShow()); }
    engine::Routine CorShow();
    void ShowPrize(const Result& result);

    std::map<packets::int64, Result> in_windows_;  // by key
    std::deque<Result> lost_;
    engine::Ref<table::TablePopupController> popups_;  // of the lobby's scene
    engine::RoutineSlot showing_;
    EXPOSE(UnreadResults)
};

}  // namespace tournament
