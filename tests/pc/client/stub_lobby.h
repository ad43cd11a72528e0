#pragma once

#include <gmock/gmock.h>

#include "commands/host/client_host.h"
#include "engine/base/files.h"
#include "engine/http/scripted_http.h"
#include "engine/ui/testing.h"
#include "pc/channel/link_server.h"
#include "pc/desktop/made_up_desktop.h"
#include "pc/link/codec.h"
#include "table/model/table_info.h"

namespace pc {

// One real table window in the test's process, and a lobby that only plays messages to it and keeps what it
// hears. The link between them is the real one.
class StubLobbyTest : public testing::Test, protected engine::TestWorld, protected engine::UiDriver {
protected:
    static constexpr int64 kKey = 3, kMe = 77;
    static constexpr uint8 kMySeat = 2;

    struct TableScript {
        packets::_e_si_no game = packets::_e_si_no::HO_NORMAL;
        bool seated = true;
        bool in_hand = false;
    };

    StubLobbyTest();
    ~StubLobbyTest() override;

    void Connect();  // until the window has announced itself; it is told who the player is
    void OpenTable(const TableScript& script);

    // Each returns when the window has handled it, and the lobby has heard what the window sent for it.
    template <class Content>
    void Play(const Content& content) {
        if constexpr (std::is_base_of_v<packets::Packet, Content>)
            PlayFrame(*WriteCopy(content, kKey, Direction::kToWindow));
        else
            PlayFrame(*Write(content));
    }
    void PlayFrame(const Frame& frame);
    void Choose(std::string_view button);
    void Settle();

    // Takes what has been heard of that type.
    template <class Content>
    std::vector<Content> Heard() {
        std::vector<Content> taken;
        std::erase_if(heard, [&](const std::shared_ptr<Message>& message) {
            const Content* content = nullptr;
            if constexpr (std::is_base_of_v<packets::Packet, Content>)
                content = dynamic_cast<const Content*>(message->packet.get());
            else
                content = message->As<Content>();
            if (content) taken.push_back(*content), last_key = message->gcKey;
            return content != nullptr;
        });
        return taken;
    }

    // The socket runs on the system's clock, so this waits: for a condition, with a limit that only a fault
    // reaches. Next to no time passes for the window.
    [[nodiscard]] bool Until(const std::function<bool()>& holds);
    static table::TablePtr Table();

    engine::TempFolder folder;
    engine::ScriptedHttp http;
    MadeUpDesktop desktop;
    MadeUpWindowHost host;
    DesktopScope scope{desktop, host};
    WindowHandle handle = 0;
    LinkServer lobby;
    std::vector<std::shared_ptr<Message>> heard;
    int64 last_key = 0;  // of the last copy that was taken
};

}  // namespace pc
