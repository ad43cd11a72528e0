#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace transport {
class aes256_cbc;
}

namespace sandbox {

class World;

// The accounts of the sign-in platform. Ids and tickets follow from the sandbox's seed, so a device that has
// signed in once is still known after a restart.
enum class Ticket {
    access,    // for the platform's data about the player
    sdk,       // for links, and for the lobby
    refresh,   // for new ones
    provider,  // what a provider's page gives; it names no user
};

std::string PlayerId(int64_t user_number);
// Anybody can read the note, but nobody can change it.
std::string MakeTicket(const World& world, Ticket kind, int64_t user_number, std::string_view note = {});
// Whose ticket it is; nothing for a false one, or one of another kind.
std::optional<int64_t> OwnerOf(const World& world, Ticket kind, std::string_view ticket);
std::string NoteOn(std::string_view ticket);  // to be believed only once the ticket has an owner

// 32 bytes that follow from the seed, others for each use.
std::string Secret(const World& world, std::string_view use);

// Key and start value of the lobby link's cipher.
std::string LinkKey(const World& world);
std::string LinkStart(const World& world);
std::shared_ptr<const transport::aes256_cbc> LinkCipher(const World& world);

}  // namespace sandbox
