// What scenarios say about the slots.
#include <fmt/format.h>

#include "engine/data/dates.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/visitor.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"

namespace sandbox::slots {
namespace {

// Visitors without a user are passed over, so the callbacks can take a reference.
void ForEachPlayer(World& world, const std::function<void(User&)>& call) {
    for (Visitor* visitor : world.visitors)
        if (User* user = visitor->user()) call(*user);
}

// One machine that knows the name is enough, so a name that passes here may still mean nothing to
// another machine.
bool IsFeature(const std::string& name) {
    return name == "any" || std::ranges::any_of(AllMachines(), [&](const auto& machine) {
               return FindFeature(machine.second, name) != nullptr;
           });
}

// Stops whoever plays there, and changes everybody's list.
void Close(World& world, int32 machine, std::optional<_e_un_proceed_msg_type> why) {
    // A reason adds the machine or replaces its earlier reason; no reason reopens it, and erasing
    // one that isn't closed changes nothing.
    auto& closed = world.parts.Get<SlotHall>().closed;
    why ? void(closed[machine] = *why) : void(closed.erase(machine));
    ForEachPlayer(world, [&](User& user) {
        const auto& plays = user.parts.Get<Plays>().all;
        const auto play = plays.find(machine);
        // Looking up with find leaves no empty entry behind for a player without a play on this
        // machine. Only a play with a uuid gets the stop, ahead of the list renewal that goes to
        // everyone.
        if (why && play != plays.end() && !play->second.uuid.empty()) {
            P_SLOT_UN_PROCEED_INFO stop;
            stop.user_no = uint64(user.number);
            stop.slot_id = uint32(machine);
            stop.uuid = play->second.uuid;
            stop.msg_type = *why;
            user.Send(stop);
        }
        user.Send(P_SLOT_INFO_LIST_RENEWAL_INFO());
    });
}

void SetLossLimit(World& world, bool is_reached) {
    P_SLOT_LOSS_LIMIT_INFO limit;
    if (is_reached) {
        limit.loss_limit_type = _e_loss_limit_type::Excess;
        limit.loss_std = 50'000'000;
        // The block ends 86,400 seconds, one day, after the world's clock.
        limit.loss_limite_block_end_date =
            engine::DateText(engine::FromUnixSeconds(world.clock.Utc() + 86'400), "yyyy-MM-dd HH:mm:ss");
    }
    EchoFields(limit, world.parts.Get<SlotHall>().loss_limit);
    ForEachPlayer(world, [&](User& user) { user.Send(limit); });
}

int32 ReadMachine(Arguments& arguments) {
    const int32 machine = int32(arguments.Number());
    if (!FindMachine(machine)) throw ScenarioError(fmt::format("there is no machine {}", machine));
    return machine;
}

// Arguments are read and checked now, so a bad number or name fails before the action exists; the
// returned action holds copies and touches the world only when it runs. Keywords are tried before
// feature names, so a new keyword would hide a feature of the same name.
Action ReadSlot(Arguments& arguments) {
    if (arguments.Take("parts")) {
        const int32 parts = int32(std::max<int64>(arguments.Number(), 1));
        return [=](World& world) { world.parts.Get<SlotHall>().parts = parts; };
    }
    if (arguments.Take("limit")) {
        const bool is_reached = !arguments.Take("off");
        return [=](World& world) { SetLossLimit(world, is_reached); };
    }
    if (arguments.Take("list")) {
        std::set<int32> machines;
        while (!arguments.AtEnd()) machines.insert(ReadMachine(arguments));
        return [=](World& world) {
            world.parts.Get<SlotHall>().on_list = machines;
            ForEachPlayer(world, [](User& user) { user.Send(P_SLOT_INFO_LIST_RENEWAL_INFO()); });
        };
    }
    std::optional<_e_un_proceed_msg_type> why;
    const bool opens = arguments.Take("open");
    if (!opens && arguments.Take("delete")) why = _e_un_proceed_msg_type::Delete;
    if (!opens && !why && arguments.Take("maintain")) why = _e_un_proceed_msg_type::Maintenance;
    // For open, why stays empty, and that is how Close knows to erase the entry.
    if (opens || why) {
        const int32 machine = ReadMachine(arguments);
        return [=](World& world) { Close(world, machine, why); };
    }
    std::deque<std::string> names;
    // The first pass runs even at the end of the arguments, so a bare slot asks for a word instead
    // of queueing nothing.
    while (names.empty() || !arguments.AtEnd()) {
        names.push_back(arguments.Word());
        if (!IsFeature(names.back())) throw ScenarioError(fmt::format("no spin brings '{}'", names.back()));
    }
    return [=](World& world) {
        auto& next = world.parts.Get<SlotHall>().next_features;
        // New names join behind those still waiting.
        next.insert(next.end(), names.begin(), names.end());
    };
}

const Words slot_words{
    {"slot", "FEATURE... | parts N | limit [off] | list [NUMBER...] | maintain|delete|open NUMBER", ReadSlot},
};

}  // namespace
}  // namespace sandbox::slots
