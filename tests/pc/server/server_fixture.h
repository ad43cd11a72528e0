#pragma once

#include <gmock/gmock.h>

#include "pc/channel/child_processes.h"
#include "pc/channel/link_client.h"
#include "pc/link/messages/lifetime.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/window/start/start_arguments.h"
#include "tests/harness/play_test.h"

namespace pc {

using Names = std::vector<std::string>;

// Speaks for a real child process that does nothing itself, and notes what arrives.
class FakeWindow {
public:
    FakeWindow(ProcessId process, StartArguments arguments, std::string token)
        : process(process), arguments(arguments), gcKey(arguments.gcKey), token(std::move(token)) {}

    void Connect();
    void Poll();
    void CloseLink() { link_->Close(); }
    bool IsConnected() const { return link_ && link_->IsConnected(); }
    bool Lives() const;

    template <class Record>
    void Send(const Record& record) {
        SendFrame(Write(record).value());
    }
    void Ask(const packets::Packet& request, int64 claimed_key) {
        SendFrame(WriteCopy(request, claimed_key, Direction::kToLobby).value());
    }
    void SendFrame(const Frame& frame) { link_->Send({TypeOfFrame(frame), BodyOfFrame(frame)}); }

    Names Heard() const;
    int Count(std::string_view name) const { return int(std::ranges::count(Heard(), name)); }
    // The latest of that type, or null.
    template <class Record>
    const Record* Last() const {
        for (auto message = received.rbegin(); message != received.rend(); ++message)
            if (const Record* record = message->template As<Record>()) return record;
        return nullptr;
    }
    // The copies of one kind of packet, in their order.
    template <class P>
    std::vector<P> Copies() const {
        std::vector<P> copies;
        for (const Message& message : received)
            if (message.row->pid == P::kPid) copies.push_back(static_cast<const P&>(*message.packet));
        return copies;
    }

    const ProcessId process;
    const StartArguments arguments;
    const int64 gcKey;
    const std::string token;
    WindowHandle handle = 0;
    std::vector<Message> received;
    bool lost = false;

private:
    std::unique_ptr<LinkClient> link_;
};

// The real lobby, logged in at the sandbox. Its windows are fakes.
class ServerTest : public harness::PcPlayTest {
protected:
    ServerTest();
    ~ServerTest() override;

    PCLobbyNetworkManager& Lobby() { return *PCLobbyNetworkManager::Instance(); }
    WindowRecords::Record RecordOf(const FakeWindow& window) {
        return Lobby().records.GetProcessInfo(window.gcKey);
    }
    bool HasSession(int64 gcKey);
    void Frames(int count = 5);
    // For what the system does in its own time, such as ending a process.
    bool Soon(const std::function<bool()>& holds);

    int64 AskForTable();             // one more of hold'em; answers its key
    FakeWindow& Started(int index);  // waits for the start with that number, from 0
    FakeWindow& StartTable();
    FakeWindow& Greet(FakeWindow& window);  // its handshake
    FakeWindow& OpenTable();  // started and greeted, with nothing waiting, and its notes cleared
    void SitDown(FakeWindow& window);
    void Kill(FakeWindow& window);

    // As if the server had sent it.
    template <class P>
    void Arrive(P packet, int64 gcKey = -1) {
        Deliver(std::make_shared<const P>(std::move(packet)), gcKey);
    }
    void Deliver(std::shared_ptr<const packets::Packet> packet, int64 gcKey);

    std::deque<FakeWindow> windows;

private:
    ChildProcesses::Observer* const harness_observer_ = std::exchange(ChildProcesses::observer, nullptr);
};

}  // namespace pc
