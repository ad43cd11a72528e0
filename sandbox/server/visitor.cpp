/*
 * Looks after one client's link: its login, its lobby requests and its visits to tables. Packets
 * without a relay are answered by the rows, those with one go to the TableVisit that was made when
 * the relay opened. Leave is the common end, which takes the client out of the world and tells its
 * tables; Close does that at once and drops the link 200 ms later.
 */
#include "sandbox/server/visitor.h"

#include "net/packets/lobby/system/login.h"
#include "sandbox/server/table_visit.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

constexpr std::chrono::milliseconds kLastWords{200};

}  // namespace

Visitor::Visitor(World& world_, Link& link_) : world(world_), link(link_), outgoing_(world_, link_, nullptr) {
    world.visitors.insert(this);
}

void Visitor::Leave() {
    // Close and the destructor both come through here, so only the first call may act.
    if (std::exchange(left_, true)) return;
    world.visitors.erase(this);
    // Cleared only if it still points here, so that another client's login stays in place.
    if (user_ && user_->lobby == this) user_->lobby = nullptr;
    // The map is emptied before the loop, so nothing that OnLost sets off can change it underway.
    for (const auto& [relay, table] : std::exchange(tables_, {})) table->OnLost();
}

void Visitor::Close() {
    Leave();
    // Holds the link weakly: the timer doesn't prolong its life, and does nothing if it is gone by
    // then.
    world.clock.After(kLastWords, [gone = link.weak_from_this()] {
        if (const auto still_there = gone.lock()) still_there->Drop();
    });
}

void Visitor::LogIn(User& user) {
    if (user.lobby && user.lobby != this) {
        packets::P_Error_INFO elsewhere;
        elsewhere._errCd = packets::_e_lcs_err_t::login_multi_login;
        user.lobby->Send(elsewhere);
        // Closing a Visitor clears the account's lobby pointer at once, so this must come before
        // the pointer is set to the new client below.
        user.lobby->Close();
    }
    // Frees the account this link used before. If it is the same one, the pointer is set again
    // below.
    if (user_) user_->lobby = nullptr;
    user_ = &user;
    user.lobby = this;
}

void Visitor::SendToTables(const packets::Packet& packet) {
    for (const auto& [relay, table] : tables_) table->Send(packet);
}

void Visitor::CloseTables() {
    // Works on a copy, since closing a relay may lead to OnRelayClosed, which removes entries from
    // tables_.
    const auto tables = tables_;
    for (const auto& [relay, table] : tables) table->Close();
}

void Visitor::OnPacket(const Packet& packet) {
    if (left_) return;
    if (!packet.relay) return AnswerAnyway(world, *this, packet, [&] { return Answer(packet); });
    const auto found = tables_.find(packet.relay);
    if (found == tables_.end()) return;
    const std::shared_ptr<TableVisit> table = found->second;  // the answer may be to close it
    table->OnPacket(packet);
}

Outcome Visitor::Answer(const Packet& packet) {
    const Outcome outcome = Answers<Visitor>::Run(packet, *this);
    if (outcome != Outcome::unknown) return outcome;
    return user_ ? Answers<User>::Run(packet, *user_) : Outcome::refused;
}

void Visitor::OnRelayOpened(const Relay& relay) {
    // A table visit needs an account, so relays opened before the login are closed again.
    if (!user_ || left_) return link.CloseRelay(relay);
    tables_.emplace(&relay, std::make_shared<TableVisit>(*user_, link, relay));
}

void Visitor::OnRelayClosed(const Relay& relay) {
    const auto table = tables_.extract(&relay);
    if (table) table.mapped()->OnLost();
}

}  // namespace sandbox
