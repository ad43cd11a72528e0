/*
 * Keeps the card decks that a player holds for a time and which one is in use. Listing, choosing
 * and giving all go through OwnedBy, which hands out the first decks, drops those that have run
 * out and repairs the choice, so its callers see only current decks.
 */
#include "sandbox/social/inbox/card_decks.h"

#include "net/packets/lobby/system/missions.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int64_t kHour = 3'600, kDay = 24 * kHour;

struct CardDecks {
    std::map<int, int64_t> ends;  // by the deck's number, in UTC seconds
    int chosen = 0;               // 0: the usual one
};

CardDecks& OwnedBy(User& user) {
    CardDecks& decks = user.parts.Get<CardDecks>();
    const int64_t now = user.world.clock.Utc();
    if (decks.ends.empty()) decks.ends = {{501, now + 30 * kDay}, {503, now + 5 * kHour}};
    // The sweep comes before the check of chosen: a deck that has just ended is gone by then, and
    // the choice falls back to 0.
    std::erase_if(decks.ends, [&](const auto& deck) { return deck.second <= now; });
    if (!decks.ends.contains(decks.chosen)) decks.chosen = 0;
    return decks;
}

const Answers<User> card_decks_rows{
    Answer<P_Get_Card_List_REQ>([](User& user, const auto&) {
        P_Get_Card_List_RES reply;
        reply.cards = CardDecksOf(user);
        return reply;
    }),
    Answer<P_Card_Set_REQ>([](User& user, const P_Card_Set_REQ& request) {
        P_Card_Set_RES reply;
        CardDecks& decks = OwnedBy(user);
        if (request.card_no == 0 || decks.ends.contains(request.card_no))
            decks.chosen = request.card_no;
        else
            reply.errCd = _e_lcs_err_t::common_invalid_parameter;
        return reply;
    }),
};

}  // namespace

List<_s_card_info> CardDecksOf(User& user) {
    const CardDecks& decks = OwnedBy(user);
    List<_s_card_info> rows;
    for (const auto& [deck, end] : decks.ends)
        rows.push_back({.no = deck,
                        .image_index = deck,
                        .select = deck == decks.chosen,
                        .expire_second = end - user.world.clock.Utc()});
    return rows;
}

void GiveCardDeck(User& user, int deck, int64_t seconds) {
    int64_t& end = OwnedBy(user).ends[deck];
    // A new entry starts at 0, so max picks the present as its start. A deck with 2 hours left
    // that gets 3 more ends in 5 hours, not 3.
    end = std::max(end, user.world.clock.Utc()) + seconds;
}

}  // namespace sandbox
