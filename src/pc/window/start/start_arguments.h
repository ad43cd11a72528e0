#pragma once

#include <span>
#include <string>
#include <vector>

#include "app/process_role.h"
#include "pc/desktop/screen_geometry.h"

namespace pc {

// The command line of a process of the PC program. The lobby writes it for a window, which reads it:
//
//     children.Start(OwnProgram(), StartArguments{.role = Table, .gcKey = 3, .size = size, .port =
//     Port}.Write());
//
// An outside launcher adds the player's tokens to the lobby's. So never log one.
struct StartArguments {
    app::MultiClientType role = app::MultiClientType::Lobby;
    int64_t gcKey = 0;
    bool isHorizontal = false;  // of a table
    PixelSize size;             // zeros: the role's usual one
    Point position;
    bool isOwnPlace = false;  // this table stood there before, and keeps its size
    int32_t port = 0;

    int64_t tableGCKey = 0;  // the table that a popup or slot window belongs to
    int32_t popupType = 0;

    int32_t slotId = 0;
    std::string slotTitle;
    bool isChristmasSkin = false;
    int32_t slotVertical = 0;

    // From a launcher. They are never written.
    std::string loginType, loginID, playfabID, sessionTicket, accessToken, authResult;

    // Without the program's own path.
    std::vector<std::string> Write() const;
    // A number that can't be read is left out. Throws std::runtime_error when a window lacks its key or port.
    static StartArguments Read(std::span<const std::string> arguments);

    // The program's options that its windows need too, such as --headless. Write puts them first.
    inline static std::vector<std::string> passedOn;
};

}  // namespace pc
