/*
 * Lets a signed-in player add a further way into the same account, list the ways in and take one
 * away. The handlers work on the world's AccountBook, in which a link ties an identity, made of a
 * provider and an id, to a user. Adding goes through Link, which is open to other code too, so the
 * rules on duplicates stand there and not in the handler.
 */
#include "sandbox/web/platform/links.h"

#include "engine/data/dates.h"
#include "engine/data/text.h"
#include "sandbox/web/platform/calls.h"
#include "sandbox/web/platform/providers.h"

namespace sandbox {
namespace {

std::optional<Identity> LinkedAt(World& world, int64_t user, std::string_view provider) {
    for (const auto& [identity, link] : AccountBook::Of(world).LinksOf(user)) {
        if (identity.provider == provider) return identity;
    }
    return {};
}

// The user stays the same and only the identity changes, so the new tickets are made out for the
// way in that was just linked.
Json LinkProvider(const SignIn& player, const WebCall& call) {
    const SignIn linked{player.user, CheckProviderToken(call, engine::FoldCase(call.Text("Provider")))};
    Link(call.world, linked);
    return Tickets(call.world, linked, false);
}

// An account keeps one way in, and the one by which the player has come.
Json Unlink(const SignIn& player, const WebCall& call) {
    AccountBook& book = AccountBook::Of(call.world);
    const auto identity = LinkedAt(call.world, player.user, engine::FoldCase(Required(call, "Provider")));
    // This check comes first because the last check and Remove read through the optional.
    Require(identity.has_value(), ErrorCode::LinkAccountsNotFound);
    Require(book.LinksOf(player.user).size() > 1, ErrorCode::UnlinkWithOneOrLess);
    Require(*identity != player.identity, ErrorCode::UnlinkWithCurrentProvider);
    book.Remove(*identity);
    return {{"pid", PlayerId(player.user)}};
}

Json LinkedProviders(const SignIn& player, const WebCall& call) {
    const std::string wanted = call.Parameter("SearchOption");
    Json list = Json::array();
    for (const auto& [identity, link] : AccountBook::Of(call.world).LinksOf(player.user)) {
        const auto& [provider, id] = identity;
        // "email" and "device" are kinds of their own and every other provider counts as "social":
        // a SearchOption of "social" lists a Google link and skips an email one.
        const std::string kind = provider == "email" || provider == "device" ? provider : "social";
        if (wanted != "all" && wanted != kind) continue;
        list.push_back(
            {{"provider", provider},
             {"providerId", id},
             {"os", "android"},
             {"regDate", engine::DateText(engine::FromUnixSeconds(link.since), "yyyy-MM-dd HH:mm:ss")}});
    }
    return {{"linkedInfo", list}};
}

const Routes links_rows{
    PlayerCall("POST /Auth/v3/LinkAccounts/*/*/Social", Ticket::sdk, LinkProvider),
    PlayerCall("DELETE /Auth/v3/LinkAccounts/*/*", Ticket::sdk, Unlink),
    PlayerCall("GET /Auth/v3/LinkAccounts/*/*", Ticket::sdk, LinkedProviders),
};

}  // namespace

void Link(World& world, const SignIn& linked) {
    AccountBook& book = AccountBook::Of(world);
    // Asked before the search by identity, so a player who links the same identity twice hears of
    // a link already there, not of another account.
    Require(!LinkedAt(world, linked.user, linked.identity.provider), ErrorCode::AlreadyLinkedAccount);
    Require(!book.Find(linked.identity), ErrorCode::AlreadyLinkedAnotherAccount);
    book.Add(world, linked);
}

}  // namespace sandbox
