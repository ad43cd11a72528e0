#pragma once

#include <map>

#include "sandbox/link/link.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/outgoing.h"
#include "sandbox/server/receiver.h"

namespace sandbox {

class TableVisit;
class User;

// A client in the lobby, from the handshake on, with its visits to tables. Requests are answered by rows:
// Answers<Visitor> for those that come before the login, Answers<User> for all others.
class Visitor : public Client, public Receiver {
public:
    Visitor(World& world, Link& link);
    ~Visitor() override { Leave(); }
    // From now on there is no world for this client, whose link may last a little longer.
    void Leave();

    void Send(const packets::Packet& packet) override { outgoing_.Send(packet); }
    void Close() override;  // a little later, so that what was sent last gets there
    // Whoever else was logged in with this account is told so, and loses the link.
    void LogIn(User& user);
    User* user() const { return user_; }  // none before the login
    void SendToTables(const packets::Packet& packet);
    void CloseTables();

    void OnPacket(const Packet& packet) override;
    void OnRelayOpened(const Relay& relay) override;
    void OnRelayClosed(const Relay& relay) override;

    World& world;
    Link& link;

private:
    Outcome Answer(const Packet& packet);

    bool left_ = false;
    User* user_ = nullptr;
    Outgoing outgoing_;
    std::map<const Relay*, std::shared_ptr<TableVisit>> tables_;
};

}  // namespace sandbox
