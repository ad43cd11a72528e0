#pragma once

#include <memory>
#include <vector>

#include "pc/channel/child_processes.h"
#include "pc/desktop/made_up_desktop.h"
#include "tests/harness/windows/peer.h"
#include "tests/harness/windows/sockets.h"

namespace harness {

// A process that the lobby has started. Ask runs a function in it (peer.h).
class TableWindow : public Peer {
public:
    TableWindow(int socket, pc::ProcessId process, pc::WindowHandle handle)
        : Peer(socket), process(process), handle(handle) {}

    bool Lives() const { return lives_; }

    const pc::ProcessId process;
    const pc::WindowHandle handle;

private:
    friend class TableWindows;

    bool begun_ = false;
    bool lives_ = true;
};

// The processes of the windows, and the desktop that they share with the lobby. They stand still, except when
// they are given a frame or asked something. One that crashes or logs an error fails the test.
class TableWindows : private pc::ChildProcesses::Observer {
public:
    // Each window finds in its key store what this one holds when it starts.
    TableWindows(uint64_t seed, const std::map<std::string, std::string>& key_store);
    ~TableWindows() override;

    // One for each, in turn, once all that was sent to it has arrived.
    void Frame(int64_t utc_ticks);
    // The oldest first.
    std::vector<std::shared_ptr<TableWindow>> Living() const;
    // Where the player looks: the one with the keyboard, or the one that lies over the lobby. Null: neither.
    std::shared_ptr<TableWindow> InFront() const;
    // As a click on it would.
    void BringToFront(pc::WindowHandle window);
    int Clicks() const { return clicks_; }
    // From outside: the lobby isn't told.
    void Kill(TableWindow& window);

    pc::MadeUpDesktop desktop;

private:
    void OnStarted(pc::ProcessId process) override;
    void OnKilled(pc::ProcessId process) override;
    void Step(TableWindow& window, int64_t utc_ticks);
    std::string Bury(TableWindow& window);

    const std::filesystem::path folder_before_ = std::filesystem::current_path();
    const OneCore one_core_;
    Reception reception_;
    std::vector<std::shared_ptr<TableWindow>> windows_;
    const std::map<std::string, std::string>& key_store_;
    uint64_t next_seed_;
    int clicks_ = 0;
};

}  // namespace harness
