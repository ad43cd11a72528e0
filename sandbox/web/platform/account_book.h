#pragma once

#include <map>
#include <optional>
#include <string>

#include "sandbox/server/accounts.h"

namespace sandbox {

// A way into an account.
struct Identity {
    std::string provider;  // in small letters: "guest", "device", "email", "google"...
    std::string id;        // what the provider calls the player; of a guest, the device's id

    bool IsGuest() const { return provider == "guest"; }
    auto operator<=>(const Identity&) const = default;
};

// Who has signed in, and which way. Each ticket says so, which is all that a restarted sandbox has to go by.
struct SignIn {
    int64_t user = 0;
    Identity identity;
};

// Which identities lead to which account.
class AccountBook {
public:
    struct Link {
        int64_t user = 0;
        int64_t since = 0;     // Unix seconds
        std::string password;  // its digest; this and the next for e-mail only
        int wrong_passwords = 0;
    };

    static AccountBook& Of(World& world);

    // A new account.
    SignIn Open(World& world, const Identity& identity);
    // One more way into an account. Its owner is no guest from then on.
    void Add(World& world, const SignIn& sign_in);
    void Remove(const Identity& identity) { links_.erase(identity); }

    Link* Find(const Identity& identity);
    std::map<Identity, Link> LinksOf(int64_t user) const;  // a guest has none
    // Whether that way still leads to that account.
    bool Holds(const SignIn& sign_in) const;

    // Nothing for a false ticket. A true one from before a restart opens its account again.
    std::optional<SignIn> ReadTicket(World& world, Ticket kind, std::string_view ticket);
    // No two are alike, so that one can be revoked without the others.
    static std::string WriteTicket(World& world, Ticket kind, const SignIn& sign_in);
    // All that there are until now. With a refresh ticket, an expired one still gets its successor.
    void ExpireTickets() { ++generation_; }
    bool HasExpired(std::string_view ticket) const;

private:
    int generation_ = 0;  // of tickets
    std::map<Identity, Link> links_;
    std::map<int64_t, Identity> guests_;  // a device may have several
    int64_t last_user_ = 1000;
};

}  // namespace sandbox
