#include "tests/monkey/onlooker.h"

#include "sandbox/server/visitor.h"
#include "sandbox/server/world.h"
#include "tests/harness/playthrough.h"
#include "tests/pc/whole/sitting/tables_in_windows.h"

namespace harness {

Onlooker::Onlooker(Playthrough& play, table::Referee::Report report)
    : play_(play), report_(report), unseen_(report) {}

void Onlooker::AfterFrame() {
    if (play_.Client().QuitRequested()) return;  // what a PC's windows still show is nobody's any more
    unseen_.AfterFrame();
    FollowPlayer();
    if (!referee_) return;
    const auto is_slow = [](const sandbox::Visitor* visitor) {
        return visitor->link.faults.delay.count() > 0;
    };
    referee_->compares = std::ranges::none_of(play_.Sandbox().visitors, is_slow);
    referee_->AfterFrame();
}

void Onlooker::FollowPlayer() {
    for (const sandbox::Visitor* visitor : play_.Sandbox().visitors) {
        const sandbox::User* user = visitor->user();
        if (!user || std::exchange(player_, user->number) == user->number) continue;
        referee_.emplace(play_.Sandbox(), player_, report_);
        referee_->minds_refusals = false;  // the monkey's own doing
        referee_->grace = 60;              // what was chosen ahead is sent half a second into the turn
        if (play_.IsPc()) pc::WatchWindows(*referee_, play_);
    }
}

}  // namespace harness
