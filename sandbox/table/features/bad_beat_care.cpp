/*
 * Offers the favourite of two open hands a fixed payment for half of the first pot, and holds the
 * hand until there is an answer. The player, the house or the end of the time leads to Decide,
 * which notes the payment in the seat's `care` and lets the hand go on. BeforeResult later turns
 * that note into chips and books the difference with the bank. The offer is built from the open
 * question and the stored chance and amount, so a client that comes back gets the same one.
 */
#include "net/packets/game/features.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/question.h"

// A clear favourite of two all-in hands may sell half of the pot for what it is worth: the bank pays that
// whatever comes, and takes half of the winnings.
namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;

constexpr auto kCareTime = 10s;
// In ten-thousandths, as all chances here: 80 percent.
constexpr uint16 kClearFavourite = 8'000;

class BadBeatCare : public Feature {
public:
    using Feature::Feature;

    void OnHandsOpen(HandInPlay& play) override {
        const auto players = play.hand().Contenders();
        const bool wished = play.Wishes(Wish::Care);
        if (players.size() != 2 || !(wished || play.Wishes(Wish::Nothing))) return;
        // The comparison serves as the index: it picks the second player only with a strictly
        // better chance, so the first one wins a tie.
        const Hand::Player& favourite =
            *players[play.ChanceOf(players[1]->seat) > play.ChanceOf(players[0]->seat)];
        chance_ = play.ChanceOf(favourite.seat);
        // Wish::Care lifts the lower limit, but a certain winner gets no offer even then.
        if (chance_ == 10'000 || (chance_ < kClearFavourite && !wished)) return;
        // From a first pot of 10,000 at a chance of 8,500 this is 5,000 * 8,500 / 10,000 = 4,250.
        amount_ = play.hand().Pots().front().chips / 2 * chance_ / 10'000;
        question_.Ask(
            play.SeatOf(favourite), kCareTime, [this] { Decide(table_.HouseAgrees(25)); },
            [this] { Decide(false); });
        // Comes after Ask, because Offer reads the seat and the seconds left from the question.
        table_.ring().ToAll(Offer());
    }

    void BeforeResult(HandInPlay& play) override {
        Hand& hand = play.hand();
        for (const Hand::Player* player : hand.Contenders()) {
            const int64 care = play.SeatOf(*player).care;
            if (care == 0) continue;
            const auto& shares = hand.Pots().front().shares;
            const auto won = std::ranges::find(shares, player->seat, &Hand::Share::seat);
            // With 4,250 paid for a pot of 10,000, a win gives up 5,000 and the bank gains 750.
            // After a loss nothing is taken and the bank is down by the whole 4,250.
            const int64 taken = won == shares.end() ? 0 : hand.Withhold(0, player->seat, won->chips / 2);
            hand.Grant(player->seat, care);
            table_.world().parts.Get<Bank>().holds[table_.currency()] += taken - care;
        }
    }

    void CatchUp(Watcher& watcher, const Seat*) override {
        if (question_.IsOpen()) watcher.Send(Offer());
    }

    void OnAnswer(Watcher& watcher, const P_Bad_Beat_Care_REQ& request) {
        const Code code = question_.IsFor(watcher.user) ? Code::no_error : Code::not_your_turn;
        if (Respond(watcher, P_Bad_Beat_Care_RES(), code)) Decide(request.isAccept);
    }

private:
    P_Bad_Beat_Care_CMD Offer() const {
        P_Bad_Beat_Care_CMD offer;
        offer.SeatIdx = question_.seat().index;
        offer.Prob10k = chance_;
        offer.bbc_pot_cnt = amount_;
        offer.TimeCount = question_.SecondsLeft();
        offer.max_timeCount = uint16(kCareTime.count());
        return offer;
    }

    void Decide(bool accepts) {
        P_Bad_Beat_Care_INFO info;
        info.is_Accep = accepts;
        // The seat is copied before the question closes, and the lines after Close use the copy.
        info.SeatIdx = question_.seat().index;
        info.bbc_pot_cnt = accepts ? amount_ : 0;
        question_.Close();
        table_.ring().seats[size_t(info.SeatIdx)].care = info.bbc_pot_cnt;
        table_.ring().ToAll(info);
        // Insurance drafts nothing for a hand that has this set.
        table_.hand()->cared_for = accepts;
        table_.hand()->notes.care.push_back({info.SeatIdx, table_.hand()->hand().Now(), accepts, chance_});
        table_.hand()->Resume(1s);
    }

    Question question_{table_};
    uint16 chance_ = 0;
    int64 amount_ = 0;
};

const FeatureKind bad_beat_care_kind(FeatureOrder::BadBeatCare, Games::Betting, MakeFeature<BadBeatCare>);
const Answers<PokerTable, Watcher> bad_beat_care_rows{AnswerBy(&BadBeatCare::OnAnswer)};

}  // namespace
}  // namespace sandbox
