/*
 * Sees to it that a request gets a reply, wherever its kind has one, even if no handler gives it.
 * AnswerAnyway counts the request, lets the script step in, and calls the handler; any outcome but
 * answered leads to a plain reply made from the empty reply packet. What the script has planned
 * for the request's arrival runs last.
 */
#include "sandbox/server/answers.h"

#include <set>

#include "engine/base/log.h"
#include "net/packets/core/declarations.h"
#include "net/packets/core/wire.h"
#include "net/packets/shared/errors.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/refusal_code.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using packets::_e_gcs_err_t;
using packets::_e_lcs_err_t;

void SendPlainReply(Receiver& to, const Packet& packet, Outcome outcome) {
    const uint32_t pid = packets::Pid(packet.segment, packet.offset);
    const auto reply = EmptyReply(pid);
    if (!reply) return;  // a few have none
    const auto request = packets::MakePacket(pid, true);
    // Tested before the outcome is used: a request that can't be read is reported as such even if
    // the handler refused it, and the pointer is used below only when it is set.
    if (!request || !Read(packet, *request)) outcome = Outcome::unreadable;

    const bool to_lobby = packet.relay == nullptr;
    if (outcome == Outcome::unreadable) {
        engine::LogError("{} can't be read", packets::EntryName(pid, true));
        SetCode(*reply, to_lobby ? int(_e_lcs_err_t::common_packet_parse) : int(_e_gcs_err_t::common_parse));
    } else {
        EchoFields(*request, *reply);
        if (outcome == Outcome::refused)
            SetCode(*reply, to_lobby ? int(_e_lcs_err_t::not_login) : int(_e_gcs_err_t::not_login));
    }
    to.Send(*reply);
}

// A scenario may want one refused, whichever it is.
void CountDownToRefusal(Script& script, uint32_t request) {
    if (script.until_refusal == 0) return;
    const int32_t code = RefusalCode(request);
    // Requests that can't be refused don't use up the count. Starting at 3, the third refusable
    // one brings it to 0 and is refused, and 0 then switches the countdown off.
    if (code == 0 || --script.until_refusal > 0) return;
    script.refused = request;
    script.packets.Add(ReplyTo(request), {.code = code}, false);
}

std::set<uint32_t>& Answered() {
    static std::set<uint32_t> requests;
    return requests;
}

}  // namespace

bool HasAnswer(uint32_t request) { return Answered().contains(request); }

void NoteAnswer(uint32_t request, bool is_second) {
    if (is_second)
        throw std::logic_error(fmt::format("two answers to {}/{}", request >> 16, request & 0xFFFF));
    Answered().insert(request);
}

bool Read(const Packet& packet, packets::Packet& request) {
    packets::OtherEnd end(request);
    return packet.relay ? end.read_relay(packet.data) : end.read(packet.data);
}

void AnswerAnyway(World& world, Receiver& from, const Packet& packet,
                  const std::function<Outcome()>& answer) {
    const uint32_t pid = packets::Pid(packet.segment, packet.offset);
    ++world.parts.Get<Asked>().times[pid];
    // Has to come before the look at the plans, since it refuses this very request by adding one.
    CountDownToRefusal(world.script, pid);
    engine::RunGuarded(packets::EntryName(pid, true), [&] {
        const PacketChange* change = world.script.packets.Next(ReplyTo(pid));
        const bool scripted = change && change->code;
        // With a scripted code the handler isn't called, so what was asked isn't done.
        const Outcome outcome = scripted ? Outcome::unknown : answer();
        if (outcome == Outcome::unknown && !scripted)
            engine::LogError("The sandbox has no answer to {}", packets::EntryName(pid, true));
        if (outcome != Outcome::answered) SendPlainReply(from, packet, outcome);
        // Comes after the reply, so when Select drop relays answers first. Take gives the action
        // away as a value of its own, so running it may change the plans.
        if (const auto action = world.script.requests.Take(pid)) (*action)(world);
    });
}

}  // namespace sandbox
