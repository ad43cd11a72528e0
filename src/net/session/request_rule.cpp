/*
 * Collects the rows that constants in other files register as they are constructed, and finds one
 * by packet id and by whether the caller brings a handler.
 */
#include "net/session/request_rule.h"

#include "net/packets/core/declarations.h"

namespace session {
namespace {

// Made at the first call, so those constants may register in whatever order they are constructed.
std::vector<RequestRule>& Rules() {
    static std::vector<RequestRule> all;
    return all;
}

}  // namespace

RequestRules::RequestRules(std::initializer_list<RequestRule> rows) { Rules().insert(Rules().end(), rows); }

const std::vector<RequestRule>& AllRequestRules() { return Rules(); }

const RequestRule& FindRequestRule(packets::uint32 packet, bool with_handler) {
    // Built at the first search, with pointers into the vector: the rows must all be registered
    // before that.
    static const std::multimap<packets::uint32, const RequestRule*> by_packet = [] {
        std::multimap<packets::uint32, const RequestRule*> result;
        for (const RequestRule& rule : Rules()) result.emplace(rule.packet, &rule);
        return result;
    }();
    const auto [first, end] = by_packet.equal_range(packet);
    if (first == end)
        throw std::logic_error(packets::EntryName(packet, true) + " has no row in net/session/requests");
    for (auto row = first; row != end; ++row) {
        // A row that restores counts as one without a handler, although it has a reply.
        const bool takes_handler = row->second->reply != 0 && !row->second->restores;
        if (takes_handler == with_handler) return *row->second;
    }
    // With no row of the wanted kind, the one registered first serves.
    return *first->second;
}

std::string RequestRule::PacketName() const { return packets::NameOf({.signature = signature}); }

}  // namespace session
