#pragma once

#include <optional>

#include "engine/core/component.h"
#include "pc/desktop/screen_geometry.h"

namespace pc {

// Lends a child's window to the lobby, which can't reach it through the system: tells where it is, and moves,
// shows and raises it when asked. The other end is LinkedDesktop.
class WindowReporter : public engine::Component {
public:
    // The lobby takes a request for done. This puts it right where the desktop has done something else.
    void ReportAgain() { reported_.reset(); }
    void OnLateFrame() override;

    static void ReportRaised();
    static void ReportUsed();

private:
    void ReportWishes();

    std::optional<WindowState> reported_;
    std::array<bool, 3> wishes_{};  // as the lobby knows them
    EXPOSE(WindowReporter)
};

}  // namespace pc
