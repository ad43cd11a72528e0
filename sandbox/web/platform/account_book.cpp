/*
 * Keeps which identities open which account, and puts them into tickets. A guest's account is in
 * guests_ until Add links another identity to it, which moves it to links_. WriteTicket notes the
 * identity and the current generation on each ticket, so ReadTicket can rebuild an entry from it
 * and HasExpired can tell whether it is too old.
 */
#include "sandbox/web/platform/account_book.h"

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "engine/data/json.h"
#include "sandbox/server/world.h"

namespace sandbox {

using engine::Json;

AccountBook& AccountBook::Of(World& world) { return world.parts.Get<AccountBook>(); }

SignIn AccountBook::Open(World& world, const Identity& identity) {
    while (world.FindUser(++last_user_)) {
    }
    const SignIn sign_in{last_user_, identity};
    Add(world, sign_in);
    return sign_in;
}

void AccountBook::Add(World& world, const SignIn& sign_in) {
    world.GetUser(sign_in.user);
    if (sign_in.identity.IsGuest()) {
        guests_[sign_in.user] = sign_in.identity;
    } else {
        guests_.erase(sign_in.user);
        // A whole new Link also clears the password and the count of wrong ones, so SignUp sets
        // its password after this.
        links_[sign_in.identity] = {.user = sign_in.user, .since = world.clock.Utc()};
    }
}

AccountBook::Link* AccountBook::Find(const Identity& identity) {
    const auto link = links_.find(identity);
    return link == links_.end() ? nullptr : &link->second;
}

std::map<Identity, AccountBook::Link> AccountBook::LinksOf(int64_t user) const {
    std::map<Identity, Link> own;
    for (const auto& [identity, link] : links_) {
        if (link.user == user) own[identity] = link;
    }
    return own;
}

bool AccountBook::Holds(const SignIn& sign_in) const {
    const auto guest = guests_.find(sign_in.user);
    return guest != guests_.end() ? guest->second == sign_in.identity
                                  : LinksOf(sign_in.user).contains(sign_in.identity);
}

std::optional<SignIn> AccountBook::ReadTicket(World& world, Ticket kind, std::string_view ticket) {
    const auto user = OwnerOf(world, kind, ticket);
    const Json note = engine::ReadJson(NoteOn(ticket));
    if (!user || !note.is_object()) return {};
    const SignIn sign_in{*user, {engine::MemberText(note, "provider"), engine::MemberText(note, "id")}};
    // While an account has any way in, the book stands: a ticket can't bring back a link that was
    // removed. Nor does it take over an identity that now leads elsewhere.
    const bool known = guests_.contains(*user) || !LinksOf(*user).empty();
    if (!known && !Find(sign_in.identity)) Add(world, sign_in);
    return sign_in;
}

bool AccountBook::HasExpired(std::string_view ticket) const {
    int generation = 0;
    engine::TakeMember(engine::ReadJson(NoteOn(ticket)), "generation", generation);
    // A ticket written at generation 0 has expired once ExpireTickets makes it 1, while those
    // written after that hold 1 and pass.
    return generation < generation_;
}

std::string AccountBook::WriteTicket(World& world, Ticket kind, const SignIn& sign_in) {
    const Json note{{"provider", sign_in.identity.provider},
                    {"id", sign_in.identity.id},
                    {"generation", Of(world).generation_},
                    {"serial", engine::ToHex(engine::RandomBytes(8))}};
    return MakeTicket(world, kind, sign_in.user, engine::JsonText(note));
}

}  // namespace sandbox
