/*
 * Carries one client's traffic with a game table over a single relay. The rows answer the version
 * check, the connect and the close; any other packet goes to the table the client is at, and is
 * refused while there is none. Connect must succeed first, since it alone sets the table. Packets
 * pass the world's Tap in both directions, so a test can see them and swap or drop those going
 * out.
 */
#include "sandbox/server/table_visit.h"

#include "sandbox/server/tap.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using namespace packets;

const Answers<TableVisit> table_visit_rows{
    Answer<P_Connect_Version_REQ>([](TableVisit&, const auto&) { return P_Connect_Version_RES(); }),
    Answer<P_Connect_REQ>([](TableVisit& visit, const auto& request) { visit.Connect(request); }),
    Answer<P_Close_REQ>([](TableVisit& visit, const auto&) {
        visit.Leave();
        return P_Close_RES();
    }),
};

}  // namespace

TableVisit::TableVisit(User& user_, Link& link, const Relay& relay)
    : Watcher(user_), link_(link), relay_(relay), outgoing_(user_.world, link, &relay) {}

void TableVisit::Send(const packets::Packet& packet) {
    Tap& tap = user.world.parts.Get<Tap>();
    if (const packets::Packet* sent = tap.from_table ? tap.from_table(packet) : &packet)
        outgoing_.Send(*sent);
}

void TableVisit::OnPacket(const Packet& packet) {
    if (const Tap& tap = user.world.parts.Get<Tap>(); tap.to_table)
        tap.to_table(Pid(packet.segment, packet.offset));
    AnswerAnyway(user.world, *this, packet, [&] {
        const Outcome outcome = Answers<TableVisit>::Run(packet, *this);
        if (outcome != Outcome::unknown) return outcome;
        return table_ ? table_->OnPacket(*this, packet) : Outcome::refused;
    });
}

void TableVisit::Connect(const P_Connect_REQ& request) {
    P_Connect_RES reply;
    reply._errCd = Check(request);
    // The result goes out first, so the client has it before the login record and whatever the
    // table sends on entry. A failed check stops here and leaves the client at the table it may
    // already have.
    Send(reply);
    if (!Succeeded(reply._errCd)) return;

    // A second connect on this relay gives up the former table first, which would otherwise still
    // count this visit.
    Leave();
    table_ = user.world.tables.Behind(relay_.port, request.tableNo);
    P_Login_INFO login;
    login._userData = user.Data();
    Send(login);
    table_->OnEnter(*this, request);
}

_e_gcs_err_t TableVisit::Check(const P_Connect_REQ& request) const {
    if (request.userNo != user.number || request.loginSessionKey != user.session_key)
        return _e_gcs_err_t::login_token_dif;
    // Looked up only after number and session key match: a wrong key gets login_token_dif whether
    // or not the table exists.
    const bool exists = user.world.tables.Behind(relay_.port, request.tableNo) != nullptr;
    return exists ? _e_gcs_err_t::no_error : _e_gcs_err_t::not_exist_table;
}

void TableVisit::Leave() {
    // The pointer is emptied before the table is told, so a repeated or nested call does nothing,
    // and a later OnLost finds no table to tell.
    if (Table* table = std::exchange(table_, nullptr)) table->OnLeave(*this);
}

void TableVisit::OnLost() {
    if (Table* table = std::exchange(table_, nullptr)) table->OnLost(*this);
}

}  // namespace sandbox
