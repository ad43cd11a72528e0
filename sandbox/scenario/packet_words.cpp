/*
 * Reads the scenario words about packets. Names and fields are checked while the line is read, and
 * the actions returned do their work later. Reply, refuse and when leave plans in world.script,
 * which take effect as requests and replies come by; push and give send to the visitors at once;
 * after hands another action to the clock.
 */
#include <fmt/format.h>

#include "net/packets/core/declarations.h"
#include "net/packets/core/json.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/refusal_code.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/visitor.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

constexpr uint32_t kFirstLobbySegment = 100;

std::shared_ptr<packets::Packet> NewPacket(uint32_t pid, const engine::Json& fields) {
    std::shared_ptr<packets::Packet> packet = EmptyPacket(pid);
    const std::string name = packets::EntryName(pid, false);
    const engine::Json known = packets::ToJson(*packet);
    // Compared with the fields of an empty packet, so that a misspelt name is reported itself,
    // apart from a value of the wrong type.
    for (const auto& field : fields.items()) {
        if (!known.contains(field.key()))
            throw ScenarioError(fmt::format("{} has no '{}'", name, field.key()));
    }
    if (!SetFields(*packet, fields))
        throw ScenarioError(fmt::format("a field of {} has the wrong type", name));
    return packet;
}

// All changes behind one another: late 5 code -2003 {"block_time": 3}
PacketChange ReadChange(Arguments& arguments, uint32_t pid) {
    PacketChange change;
    while (!arguments.AtEnd()) {
        if (arguments.Take("late")) {
            change.delay = arguments.Seconds();
        } else if (arguments.Take("never")) {
            change.never = true;
        } else if (arguments.Take("code")) {
            change.code = int32_t(arguments.Number());
        } else {
            // Fields takes the whole rest of the line, so the object has to come last; the other
            // parts may stand in any order, and a repeated one replaces the earlier.
            change.fields = arguments.Fields();
            // Made only for its checks: a bad field then stops the scenario while it is read, not
            // when the reply is due.
            NewPacket(pid, change.fields);
        }
    }
    return change;
}

// By its own name, or that of the request: the two may have little in common.
uint32_t ReadReplyName(Arguments& arguments) {
    const std::string name = arguments.Word();
    // Replies are tried first, so a name that both directions share means the reply.
    if (const uint32_t reply = PacketByName(name, false)) return reply;
    const uint32_t request = PacketByName(name, true);
    if (!request) throw ScenarioError(fmt::format("there is no packet '{}'", name));
    return ReplyTo(request);
}

Action ReadReply(Arguments& arguments) {
    const uint32_t pid = ReadReplyName(arguments);
    if (arguments.Take("normal")) return [=](World& world) { world.script.packets.Cancel(pid); };
    const bool always = arguments.Take("always");
    // The capture calls ReadChange while the line is read, after always has been taken off, and
    // not when the action runs.
    return [=, change = ReadChange(arguments, pid)](World& world) {
        world.script.packets.Add(pid, change, always);
    };
}

// With the code that the service has for it.
Action ReadRefuse(Arguments& arguments) {
    if (arguments.Take("next")) {
        const int place = arguments.AtEnd() ? 1 : int(arguments.Number());
        // CountDownToRefusal counts this down: with 3, two refusable requests pass and the third
        // is refused.
        return [=](World& world) { world.script.until_refusal = place; };
    }
    const bool always = arguments.Take("always");
    const uint32_t request = arguments.Packet(true);
    const int32_t code = RefusalCode(request);
    if (code == 0) throw ScenarioError("it has no reply that could refuse it");
    return [=](World& world) { world.script.packets.Add(ReplyTo(request), {.code = code}, always); };
}

Action ReadPush(Arguments& arguments) {
    const uint32_t pid = arguments.Packet(false);
    const auto packet = NewPacket(pid, arguments.AtEnd() ? engine::Json::object() : arguments.Fields());
    return [=](World& world) {
        // The upper 16 bits are the segment: 99 still goes to the tables, 100 to the visitor
        // directly.
        for (Visitor* visitor : world.visitors)
            pid >> 16 < kFirstLobbySegment ? visitor->SendToTables(*packet) : visitor->Send(*packet);
    };
}

Action ReadWhen(Arguments& arguments) {
    const uint32_t pid = arguments.Packet(true);
    const bool always = arguments.Take("always");
    return
        [=, action = ReadAction(arguments)](World& world) { world.script.requests.Add(pid, action, always); };
}

Action ReadAfter(Arguments& arguments) {
    const Clock::Duration delay = arguments.Seconds();
    return [=, action = ReadAction(arguments)](World& world) {
        // The action is copied, since the one that sets the timer may be gone by then: RunScenario
        // drops its list when it returns.
        world.clock.After(delay, [&world, action] { action(world); });
    };
}

Action ReadGive(Arguments& arguments) {
    const std::string name = arguments.Word();
    const auto currency = packets::FromText<packets::_e_currency>(name);
    if (!currency) throw ScenarioError(fmt::format("there is no currency '{}'", name));
    const int64_t amount = arguments.Number();
    return [=](World& world) {
        packets::P_Balance_Update_Event_INFO changed;
        changed.updateCurrencyList = {uint8_t(*currency)};
        for (Visitor* visitor : world.visitors) {
            // Visitors without a user are passed over, and no notice goes out where Add returns
            // false.
            if (User* user = visitor->user(); user && user->Add(*currency, amount)) user->Send(changed);
        }
    };
}

const Words packet_words_rows{
    {"reply", "NAME [always] [late SECONDS] [code NUMBER] [never] [{FIELDS}] | NAME normal", ReadReply},
    {"refuse", "[always] REQUEST | next [PLACE]    the one that comes as this one", ReadRefuse},
    {"push", "NAME [{FIELDS}]", ReadPush},
    {"when", "REQUEST [always] ANYTHING", ReadWhen},
    {"after", "SECONDS ANYTHING", ReadAfter},
    {"give", "CURRENCY AMOUNT", ReadGive},
};

}  // namespace
}  // namespace sandbox
