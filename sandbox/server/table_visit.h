#pragma once

#include "sandbox/server/game_server.h"
#include "sandbox/server/outgoing.h"

namespace sandbox {

// A relay session: a client that comes to a game server and asks to be let in to a table.
class TableVisit : public Watcher {
public:
    TableVisit(User& user, Link& link, const Relay& relay);

    void Send(const packets::Packet& packet) override;
    void Close() override { link_.CloseRelay(relay_); }
    int64_t Key() const override { return relay_.client_key; }

    void OnPacket(const Packet& packet);
    void OnLost();

    // What game servers do before any table is involved.
    void Connect(const packets::P_Connect_REQ& request);
    void Leave();

private:
    packets::_e_gcs_err_t Check(const packets::P_Connect_REQ& request) const;

    Link& link_;
    const Relay& relay_;
    Outgoing outgoing_;
    Table* table_ = nullptr;  // once the client is in
};

}  // namespace sandbox
