/*
 * Derives tickets and the link's cipher from the seed by hashing, and keeps no list of what it has
 * given out. To check a ticket, OwnerOf makes it anew and compares the two.
 */
#include "sandbox/server/accounts.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "net/transport/aes256_cbc.h"
#include "sandbox/server/world.h"

namespace sandbox {

std::string Secret(const World& world, std::string_view use) {
    return engine::Sha256(fmt::format("{} {}", world.seed, use));
}

std::string PlayerId(int64_t user_number) { return fmt::format("SB{}", user_number); }

std::string MakeTicket(const World& world, Ticket kind, int64_t user_number, std::string_view note) {
    // The sum covers the kind too, which the ticket itself doesn't show; so one of another kind
    // fails in OwnerOf.
    const std::string sum = Secret(world, fmt::format("ticket {} {} {}", int(kind), user_number, note));
    return fmt::format("{}.{}.{}", user_number, engine::ToBase64Url(sum), engine::ToBase64Url(note));
}

std::string NoteOn(std::string_view ticket) {
    // Base64url has no dots, so the last one marks where the note begins.
    return engine::FromBase64(ticket.substr(ticket.rfind('.') + 1)).value_or("");
}

std::optional<int64_t> OwnerOf(const World& world, Ticket kind, std::string_view ticket) {
    int64_t number = 0;
    // Stops at the first dot. Without leading digits the number stays 0, and the comparison
    // decides.
    std::from_chars(ticket.data(), ticket.data() + ticket.size(), number);
    return ticket == MakeTicket(world, kind, number, NoteOn(ticket)) ? std::optional(number) : std::nullopt;
}

std::string LinkKey(const World& world) { return Secret(world, "link key"); }
// AES in CBC mode takes a start value of one block, 16 bytes.
std::string LinkStart(const World& world) { return Secret(world, "link start").substr(0, 16); }

std::shared_ptr<const transport::aes256_cbc> LinkCipher(const World& world) {
    const auto bytes = [](const std::string& text) { return transport::ByteList(text.begin(), text.end()); };
    return std::make_shared<const transport::aes256_cbc>(bytes(LinkKey(world)), bytes(LinkStart(world)));
}

}  // namespace sandbox
