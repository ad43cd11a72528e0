/*
 * Collects by seat the hole cards that players want seen, and sends them to the table. Requests
 * made before the result only add to chosen_; AfterResult sends what has gathered, and later
 * requests are sent at once. House players make their choice in AfterResult, which also sends the
 * cards that would have come next. The sets must be emptied before each hand, since they are kept
 * by seat and not by hand.
 */
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"

// After a hand: hole cards that their player chooses to show, and the board cards that would have come.
namespace sandbox {
namespace {

using namespace packets;
using Code = _e_gcs_err_t;

class ShownCards : public Feature {
public:
    using Feature::Feature;

    void BeforeCards(HandInPlay&) override { chosen_.clear(); }

    void BeforeResult(HandInPlay& play) override {
        for (const Hand::Player* player : play.hand().Contenders())
            if (!play.LiesOpen(*player))
                table_.ring().ToPlayer(play.SeatOf(*player), P_Show_PCard_Open_CMD());
    }

    void AfterResult(HandInPlay& play) override {
        for (const Hand::Player& player : play.hand().Players()) {
            // The seat may have lost its player during the hand; nothing is shown for someone who
            // is gone.
            if (!play.StillSits(player)) continue;
            // A house player shows hidden cards if the hand wishes it, or else only without having
            // folded and on a draw below 10.
            const bool boasts = play.SeatOf(player).house && !play.LiesOpen(player) &&
                                (play.Wishes(Wish::Show) || (!player.folded && table_.Draw(100) < 10));
            if (boasts) chosen_[player.seat] = {player.cards.begin(), player.cards.end()};
            if (chosen_.contains(player.seat)) Show(player, chosen_[player.seat]);
        }
        SendRabbit(play.hand());
    }

    // Who has folded may choose at once; the cards are shown with the result.
    void OnShow(Watcher& watcher, const P_Show_PCard_Open_REQ& request) {
        const HandInPlay* play = table_.hand();
        const Hand::Player* player = play ? play->PlayerOf(watcher.user) : nullptr;
        const std::set<int> cards(request._openCardValList.begin(), request._openCardValList.end());
        // Check passes only with a player, and a player is found only in a running hand, so both
        // pointers may be used below.
        if (!Respond(watcher, P_Show_PCard_Open_RES(), Check(player, cards))) return;
        std::set<int>& chosen = chosen_[player->seat];
        chosen.insert(cards.begin(), cards.end());
        // Once the set covers the whole hand, all of it is sent again: after one card of two, a
        // request for the other shows both together.
        if (play->IsShown()) Show(*player, chosen.size() == player->cards.size() ? chosen : cards);
    }

private:
    Code Check(const Hand::Player* player, const std::set<int>& cards) const {
        if (!player || !(player->folded || table_.hand()->IsShown())) return Code::invalid_table_state;
        const auto is_own = [&](int card) { return std::ranges::count(player->cards, card) > 0; };
        // The test for an empty set is needed because all_of is true for one.
        if (cards.empty() || !std::ranges::all_of(cards, is_own)) return Code::cant_find_card_in_pcard;
        return Code::no_error;
    }

    void Show(const Hand::Player& player, const std::set<int>& cards) const {
        P_Show_PCard_Open_INFO info;
        info._byte_seatIdx = uint8(player.seat);
        // Cards not chosen go out as blanks, so the number and order of the hole cards stay as
        // they are.
        for (const int card : player.cards)
            info._rPCard._list_cardVal.push_back(cards.contains(card) ? uint16(card) : CARD_BLANK);
        table_.ring().ToAll(info);
    }

    // Before the flop it is the flop, and later the rest of the board.
    void SendRabbit(const Hand& hand) const {
        const size_t dealt = hand.Board().size();
        if (dealt == 5 || hand.rules().limit == Hand::Limit::AllInOrFold) return;
        // With no board 3 cards are taken, with three 2, with four 1.
        const Cards cards = hand.NextCards(dealt == 0 ? 3 : 5 - dealt);
        P_Show_Rabbit_Card_INFO info;
        info.cardList.assign(cards.begin(), cards.end());
        for (const Hand::Player& player : hand.Players())
            table_.ring().ToPlayer(table_.hand()->SeatOf(player), info);
    }

    std::map<int, std::set<int>> chosen_;  // by seat
};

const FeatureKind shown_cards_kind(FeatureOrder::Rest, Games::All, MakeFeature<ShownCards>);
const Answers<PokerTable, Watcher> shown_cards_rows{AnswerBy(&ShownCards::OnShow)};

}  // namespace
}  // namespace sandbox
