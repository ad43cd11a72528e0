/*
 * Sells the leader of a pot insurance against the next card, while the hand waits. Before a
 * street, Settle first judges the policies on the card that has come, then Draft writes new offers
 * into `drafts_`, and one question is put to each seat that has any. Each answer, from a client,
 * the house or the end of the time, goes through Decide, which moves the draft to `policies_` if a
 * premium is due. The last answer lets the hand go on. Lost premiums add up in `owed_` until
 * BeforeResult takes them from the pots.
 */
#include "net/packets/game/insurance.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/question.h"

// On the flop and on the turn, whoever leads in a pot of open hands may insure it against the next card.
// An insured out pays the premium times the odds. Otherwise the premium is owed, and taken from what the
// pot brings. Who owes one for the turn has to insure the river for at least so much that it would pay that.
namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;

using Terms = P_AII_Propose_CMD::InsuranceData;

constexpr int64 kGold = 100;  // in the units of all amounts
constexpr auto kInsuranceTime = 15s;
constexpr auto kNotice = 4s;  // that clients play before they show the offer

// In tenths, for one out and more. Clients have the same table.
constexpr int kHoldemOdds[] = {310, 160, 110, 80, 60, 50, 40, 35, 30, 25, 23, 20, 18, 16, 14, 12, 10, 8, 6};
// Has to be as long as the table above, because kMostOuts limits the index into both.
constexpr int kOmahaOdds[] = {240, 120, 80, 60, 45, 40, 32, 27, 23, 20, 17, 15, 13, 12, 11, 10, 8, 7, 6};
constexpr size_t kMostOuts = std::size(kHoldemOdds);

List<uint16> AllOuts(const Terms& terms) {
    List<uint16> outs = terms.outsLoseCardList;
    outs.insert(outs.end(), terms.outsChopCardList.begin(), terms.outsChopCardList.end());
    return outs;
}

class Insurance : public Feature {
public:
    using Feature::Feature;

    void BeforeStreet(HandInPlay& play) override {
        // Must come before the drafts: it changes what is owed, from which they work out the
        // mandatory premium. It also runs after the river, where there is nothing left to offer.
        Settle(play);
        const size_t board = play.hand().Board().size();
        const bool fits = play.Wishes(Wish::Nothing) || play.Wishes(Wish::Insurance);
        // Clients know the odds, and show the amounts, only for gold.
        if (board < 3 || board == 5 || play.cared_for || !fits || table_.currency() != _e_currency::gold)
            return;
        // A seat can lead in several pots and then gets a draft for each.
        for (size_t pot = 0; pot < play.hand().Pots().size(); ++pot) Draft(play, pot);
        if (drafts_.empty()) return;

        for (const Policy& draft : drafts_) {
            const int seat = draft.seat;
            // All drafts of a seat share one question, so the second draft finds it open and is
            // passed over.
            Question& question = questions_.try_emplace(seat, table_).first->second;
            if (question.IsOpen()) continue;
            question.Ask(
                table_.ring().seats[size_t(seat)], kNotice + kInsuranceTime,
                [this, seat] { AnswerForHouse(seat); }, [this, seat] { SkipAll(seat); });
        }
        // Only after all questions are open, because the message lists all seats that are
        // deciding.
        for (const Ring::Client& client : table_.ring().clients)
            CatchUp(*client.watcher, table_.ring().SeatOf(client.watcher->user));
    }

    void BeforeResult(HandInPlay& play) override {
        P_AII_Premium_INFO info;
        for (const auto& [where, premium] : std::exchange(owed_, {})) {
            // Withhold tells how much it took. Since `owed_` has been emptied, whatever a pot
            // didn't yield is not asked for again.
            const int64 taken = play.hand().Withhold(where.first, where.second, premium);
            bank() += taken;
            if (taken > 0) info.premiumDataList.push_back({where.first, taken});
        }
        if (!info.premiumDataList.empty()) table_.ring().ToAll(info);
    }

    void CatchUp(Watcher& watcher, const Seat* own) override {
        if (drafts_.empty()) return;
        P_AII_Propose_CMD_INFO deciding;
        P_AII_Propose_CMD offer;
        for (const auto& [seat, question] : questions_) {
            if (!question.IsOpen()) continue;
            deciding.selectingSeatList.push_back(int8(seat));
            // The time for the notice is not shown: 19 seconds left appear as 15, and from 5
            // seconds down it stays at 1.
            if (own && own->index == seat)
                offer.timeCount = uint16(std::max<int64>(question.SecondsLeft() - kNotice.count(), 1));
        }
        for (const Policy& draft : drafts_)
            if (own && own->index == draft.seat) offer.insurDataList.push_back(draft.terms);
        watcher.Send(deciding);
        if (!offer.insurDataList.empty()) watcher.Send(offer);
    }

    void OnAnswer(Watcher& watcher, const P_AII_Propose_REQ& request) {
        const Seat* own = table_.ring().SeatOf(watcher.user);
        // Matches by seat and pot. Somebody without a seat matches nothing, and neither does a
        // second answer for the same pot, as Decide has removed the draft.
        const auto draft = std::ranges::find_if(drafts_, [&](const Policy& policy) {
            return own && policy.seat == own->index && policy.terms.potIdx == request.potIdx;
        });
        const Code code = draft == drafts_.end() ? Code::not_your_turn : Check(draft->terms, request);
        if (!Respond(watcher, Echo<P_AII_Propose_RES>(request), code)) return;
        const List<uint16>& outs = request.excludeCardValList;  // despite its name, the insured ones
        // Check lets through slightly more than the largest premium, so it is cut back here.
        Decide(draft, request.isBuy ? std::min(request.premium, MostPremium(draft->terms, outs.size())) : 0,
               outs);
    }

private:
    struct Policy {
        int seat;
        Terms terms;
        int64 premium = 0;
        List<uint16> outs;
    };
    using Policies = std::vector<Policy>;

    int64& bank() const { return table_.world().parts.Get<Bank>().holds[table_.currency()]; }
    int Odds(size_t outs) const {
        // Keeps the index below within the table.
        if (outs < 1 || outs > kMostOuts) return 5;
        return (table_.rules().hole_cards == 4 ? kOmahaOdds : kHoldemOdds)[outs - 1];
    }
    int64 MostPremium(const Terms& terms, size_t outs) const {
        // The second bound keeps the payout within the pot. For a pot of 6,000 and six Hold'em
        // outs at 50 tenths it is 60,000 / 50 = 1,200, which pays 6,000. On the flop the first
        // bound is a quarter of the pot, 1,500, so 1,200 stands.
        return std::min(terms.maxPercentPremium, terms.potChip * 10 / Odds(outs));
    }

    // Adds an offer for one pot, or nothing if nobody leads alone, the leader doesn't want
    // insurance, or the number of outs has no odds.
    void Draft(const HandInPlay& play, size_t pot_index) {
        const Hand& hand = play.hand();
        const Hand::Pot& pot = hand.Pots()[pot_index];
        std::vector<int> seats = pot.seats;
        const auto value = [&](int seat) { return hand.ValueOf(hand.At(seat)); };
        // Best hand first. From here on the leader is at index 0, and `hands` and `chances` follow
        // the same order.
        std::ranges::stable_sort(seats, std::greater(), value);
        // Two equal best hands mean that there is no leader to insure.
        if (seats.size() < 2 || value(seats[0]) == value(seats[1])) return;
        const Hand::Player& leader = hand.At(seats[0]);
        if (!Wants(play.SeatOf(leader), "all_in_insurance")) return;

        std::vector<Cards> hands;
        Cards dead;
        for (const int seat : seats) hands.push_back(hand.At(seat).cards);
        // Open hands that have no part in this pot still hold cards that can't come any more.
        for (const Hand::Player* other : hand.Contenders())
            if (!std::ranges::count(seats, other->seat))
                dead.insert(dead.end(), other->cards.begin(), other->cards.end());
        // The rivals start at the second hand, so entry i - 1 of `of_rival` belongs to seat i.
        const Outs outs = OutsAgainst(leader.cards, {hands.begin() + 1, hands.end()}, hand.Board(), dead);
        const size_t count = outs.lose.size() + outs.chop.size();
        if (count == 0 || count > kMostOuts) return;

        const std::vector<int> chances = Chances(hands, hand.Board(), dead);
        Terms terms{.potIdx = uint8(pot_index),
                    .potChip = pot.chips,
                    .maxPercentPremium = pot.chips / (hand.Board().size() == 3 ? 4 : 2),
                    .investmentChip = std::min(leader.paid, pot.chips / std::ssize(seats)),
                    .winProb10k = uint16(chances[0]),
                    .outsLoseCardList = {outs.lose.begin(), outs.lose.end()},
                    .outsChopCardList = {outs.chop.begin(), outs.chop.end()}};
        // Rounded up, so that the payout covers the debt. With 1,003 owed and odds of 50 it is
        // (10,030 + 49) / 50 = 201, which pays 1,005. With nothing owed, as on the flop, it is 0.
        terms.mandatoryPremium = (owed_[{terms.potIdx, leader.seat}] * 10 + Odds(count) - 1) / Odds(count);
        for (size_t i = 1; i < seats.size(); ++i)
            terms.otherDataList.push_back({int8(seats[i]), uint16(chances[i]), uint8(outs.of_rival[i - 1])});
        drafts_.push_back({leader.seat, std::move(terms)});
    }

    Code Check(const Terms& terms, const P_AII_Propose_REQ& request) const {
        // Declining is valid even when a premium is mandatory. Decide then enforces it.
        if (!request.isBuy) return Code::no_error;
        const List<uint16> outs = AllOuts(terms);
        const std::set<uint16> chosen(request.excludeCardValList.begin(), request.excludeCardValList.end());
        if (chosen.empty()) return Code::invalid_outs_count;
        // The set has dropped repeated cards, so a difference in size means that one was named
        // twice.
        if (chosen.size() != request.excludeCardValList.size()) return Code::card_duplicate;
        for (const uint16 card : chosen)
            if (!std::ranges::count(outs, card)) return Code::not_exist_card;
        // A slider's end is the largest premium in single precision.
        const int64 most = MostPremium(terms, chosen.size());
        // For a largest premium of 50,000,000 this accepts up to 50,000,051.
        return request.premium < 0 || request.premium > most + most / 1'000'000 + 1 ? Code::overflow_max_chip
                                                                                    : Code::no_error;
    }

    // The end of the list means that the seat has answered for all its pots.
    Policies::iterator NextDraft(int seat) { return std::ranges::find(drafts_, seat, &Policy::seat); }

    void SkipAll(int seat) {
        // Searches again after each Decide, which erases from the vector and so invalidates the
        // iterator.
        for (auto draft = NextDraft(seat); draft != drafts_.end(); draft = NextDraft(seat))
            Decide(draft, 0, {});
    }

    void AnswerForHouse(int seat) {
        for (auto draft = NextDraft(seat); draft != drafts_.end(); draft = NextDraft(seat)) {
            const List<uint16> outs = AllOuts(draft->terms);
            // The house either insures all outs for half of the largest premium or declines.
            Decide(draft, table_.HouseAgrees(40) ? MostPremium(draft->terms, outs.size()) / 2 : 0, outs);
        }
    }

    void Decide(Policies::iterator draft, int64 premium, const List<uint16>& outs) {
        // Copied before the erase, after which the iterator is no longer valid.
        Policy policy{draft->seat, draft->terms, premium, outs};
        drafts_.erase(draft);
        // The draft is already gone, so this closes the question at the seat's last answer and
        // leaves it open while other pots wait.
        if (NextDraft(policy.seat) == drafts_.end()) questions_.at(policy.seat).Close();
        // Too small a premium, 0 included, is replaced by the mandatory one on all outs.
        if (premium < policy.terms.mandatoryPremium) Enforce(policy);

        P_AII_Propose_INFO info;
        info.seatIdx = int8(policy.seat);
        info.potIdx = policy.terms.potIdx;
        info.isBuy = premium > 0;
        // The premium that was chosen. The total below counts the one in force, which Enforce may
        // have raised, and what earlier streets left owing.
        info.premium = premium;
        info.totalPremium = policy.premium + owed_[{info.potIdx, policy.seat}];
        info.isCompletionSelect = drafts_.empty();
        table_.ring().ToAll(info);
        // Tests the premium in force, so an enforced policy is kept even if the player declined.
        if (policy.premium > 0) {
            // Written before the policy is moved away below.
            table_.hand()->notes.policies.push_back({policy.seat, table_.hand()->hand().Now(), policy.premium,
                                                     policy.terms.mandatoryPremium, policy.outs.size(),
                                                     Odds(policy.outs.size())});
            policies_.push_back(std::move(policy));
        }
        // Waits for the drafts of all seats, not just this one.
        if (drafts_.empty()) table_.hand()->Resume(1500ms);
    }

    // Changes the policy in place, so Decide goes on with the mandatory terms.
    void Enforce(Policy& policy) {
        policy.premium = policy.terms.mandatoryPremium;
        policy.outs = AllOuts(policy.terms);
        const int64 total = policy.premium + owed_[{policy.terms.potIdx, policy.seat}];
        P_AII_Mandatory_INFO info;
        info.mandatoryDataList.push_back({policy.terms.potIdx, int8(policy.seat), policy.premium, total});
        table_.ring().ToAll(info);
    }

    // By the card that has just come.
    void Settle(HandInPlay& play) {
        Hand& hand = play.hand();
        P_AII_Payout_INFO info;
        info.isTurnCard = hand.Board().size() == 4;
        // Each policy covers one card. The list is emptied here, and new policies come from the
        // next drafts.
        for (const Policy& policy : std::exchange(policies_, {})) {
            int64& owed = owed_[{policy.terms.potIdx, policy.seat}];
            // The board has a last card whenever there is a policy, since drafts are made only on
            // the flop and the turn.
            if (!std::ranges::count(policy.outs, hand.Board().back())) {
                owed += policy.premium;
                continue;
            }
            // Odds are in tenths: a premium of 1,200 on six Hold'em outs pays 1,200 * 50 / 10 =
            // 6,000.
            const int64 payout = policy.premium * Odds(policy.outs.size()) / 10;
            // The premium owed was rounded up. Nobody plays on with the hundredths that are left of it.
            const int64 paid = std::max<int64>(payout - owed, 0) / kGold * kGold;
            // The payout clears the debt first. With 1,000 owed, a payout of 6,000 brings 5,000
            // and leaves no debt, while one of 600 brings nothing and leaves 400 owed.
            owed = std::max<int64>(owed - (payout - paid), 0);
            // The bank pays only what is left after the debt, and the part that cleared the debt
            // is no longer withheld from the pot.
            bank() -= paid;
            hand.Grant(policy.seat, paid);
            info.payoutDataList.push_back(
                {policy.terms.potIdx, int8(policy.seat), paid, hand.At(policy.seat).Chips()});
        }
        play.KeepChips();
        if (!info.payoutDataList.empty()) table_.ring().ToAll(info);
    }

    std::map<int, Question> questions_;            // by seat
    Policies drafts_;                              // offered, and not answered yet
    Policies policies_;                            // on the next card
    std::map<std::pair<uint8, int>, int64> owed_;  // by pot and seat
};

const FeatureKind insurance_kind(FeatureOrder::Insurance, Games::Betting, MakeFeature<Insurance>);
const Answers<PokerTable, Watcher> insurance_rows{AnswerBy(&Insurance::OnAnswer)};

}  // namespace
}  // namespace sandbox
