/*
 * Offers the seat whose turn it is a blind bet before the cards are dealt. BeforeCards either bets
 * at once for a reservation or opens a question; an answer passes Check and reaches Decide, which
 * closes the question, bets and resumes the hand. The reserved bet calls Bet alone, because
 * nothing was asked and nothing has to resume. made_ keeps the announcement for clients that need
 * the table data later, while reserved_ outlasts the hand.
 */
#include "net/packets/game/features.h"
#include "sandbox/server/world.h"
#include "sandbox/table/question.h"

// The player after the big blind may bet two big blinds, or everything, before the cards come.
namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;

constexpr auto kStraddleTime = 5s;
constexpr int32 kDeclined = 0, kStraddle = 1, kNoLookAllIn = 2;

class Straddle : public Feature {
public:
    using Feature::Feature;

    void BeforeCards(HandInPlay& play) override {
        // Cleared before any return, or Describe would show the bet of an earlier hand.
        made_ = {};
        if (!play.hand().MayBetBlind()) return;
        const Seat& seat = table_.ring().seats[size_t(play.hand().Turn())];
        // A reservation is used up only by a bet. If the stack is too small for it, it stays, and
        // the player may still be asked.
        if (reserved_.contains(seat.index) && MayStraddle()) {
            Reserve(seat, false);
            return Bet(kStraddle);
        }
        // House players are asked only if they can pay the straddle. Others who want the offer get
        // it with a short stack too, as going all in remains open to them.
        const bool is_asked = seat.house
                                  ? MayStraddle() && (play.Wishes(Wish::Straddle) || table_.Draw(100) < 5)
                                  : Wants(seat, "stradle");
        if (!is_asked) return;
        question_.Ask(
            seat, kStraddleTime, [this] { Decide(kStraddle); }, [this] { Decide(kDeclined); });
        table_.ring().ToAll(Offer());
    }

    // Reservations are kept by seat number, so a new player must not inherit one.
    void OnSeated(Seat& seat) override { reserved_.erase(seat.index); }

    void Describe(P_Table_Data_INFO& table, const Seat*) override {
        const bool lies_there = table_.HandRuns() && table_.hand()->hand().Board().empty();
        for (auto& seat : table.seatDataList) {
            seat.is_straddle_reserv = reserved_.contains(seat.byte_seatIdx);
            // Clients show it in place of the bet, which may have grown since.
            if (!lies_there || made_.action == kDeclined || seat.byte_seatIdx != made_.SeatIdx ||
                table_.hand()->hand().At(made_.SeatIdx).bet != made_.account)
                continue;
            seat.straddle_type = made_.action;
            seat.straddle_account = made_.account;
        }
    }

    void CatchUp(Watcher& watcher, const Seat*) override {
        if (question_.IsOpen()) watcher.Send(Offer());
    }

    void OnReserve(Watcher& watcher, const P_Straddle_Reserv_REQ& request) {
        const Seat* seat = table_.ring().SeatOf(watcher.user);
        const Code code = seat || !request.isAccept ? Code::no_error : Code::not_sitdown;
        // Taking back a reservation without a seat is no error, but there is nothing to change
        // then, hence the second test.
        if (Respond(watcher, P_Straddle_Reserv_RES(), code) && seat) Reserve(*seat, request.isAccept);
    }

    void OnAnswer(Watcher& watcher, const P_Straddle_REQ& request) {
        if (Respond(watcher, P_Straddle_RES(), Check(watcher.user, request))) Decide(request.action);
    }

private:
    Hand& hand() const { return table_.hand()->hand(); }
    int64 Amount(int32 action) const {
        if (action == kDeclined) return 0;
        // Both amounts depend on the present moment: the all-in is the stack of whoever is to act
        // now.
        return action == kStraddle ? 2 * table_.stakes.big_blind : hand().At(hand().Turn()).stack;
    }
    // Strictly more is needed: at a big blind of 100, a stack of 201 may straddle for 200, but a
    // stack of 200 can only go all in.
    bool MayStraddle() const { return Amount(kNoLookAllIn) > Amount(kStraddle); }

    Code Check(const User& user, const P_Straddle_REQ& request) const {
        if (!question_.IsFor(user)) return Code::not_your_turn;
        const bool is_offered =
            request.action == kNoLookAllIn || (request.action == kStraddle && MayStraddle());
        // The amount must equal the one worked out here, so a client with an outdated stack or
        // stake is refused.
        return is_offered && request.account == Amount(request.action) ? Code::no_error
                                                                       : Code::invalid_btn_flag;
    }

    P_Straddle_CMD Offer() const {
        P_Straddle_CMD offer;
        offer.TimeCount = question_.SecondsLeft();
        offer.max_timeCount = uint16(kStraddleTime.count());
        offer.straddle_account = Amount(kStraddle);
        offer.no_look_allin_account = Amount(kNoLookAllIn);
        offer.is_straddle_butt_activ = MayStraddle();
        // Needs an open question, since the seat comes from it.
        offer.SeatIdx = question_.seat().index;
        return offer;
    }

    void Reserve(const Seat& seat, bool on) {
        on ? void(reserved_.insert(seat.index)) : void(reserved_.erase(seat.index));
        P_Straddle_Reserv_INFO info;
        info.is_Accep = on;
        info.SeatIdx = seat.index;
        table_.ring().ToAll(info);
    }

    void Decide(int32 action) {
        question_.Close();
        Bet(action);
        table_.hand()->Resume(action == kDeclined ? 0ms : 800ms);
    }

    // A refusal is told too: it ends the seat's turn effect.
    void Bet(int32 action) {
        made_.action = action;
        // Seat and amount are read before BetBlind, as both hang on the current turn and stack.
        // The lines after it use the stored seat, and the stack they send is the one after the
        // bet.
        made_.SeatIdx = int8(hand().Turn());
        made_.account = Amount(action);
        if (action != kDeclined) hand().BetBlind(made_.account);
        made_.userchip = hand().At(made_.SeatIdx).stack;
        // Copies the new chip counts to the seats before clients hear of the bet.
        table_.hand()->KeepChips();
        table_.ring().ToAll(made_);
        if (action == kDeclined) return;
        table_.hand()->notes.straddle = {made_.SeatIdx, made_.account, action == kNoLookAllIn};
        // The straddle's own packet has no total. Without bets, this one gathers nothing.
        P_ChipTable_INFO pot;
        pot._rPot._long_totalPot = hand().TotalPot();
        table_.ring().ToAll(pot);
    }

    Question question_{table_};
    std::set<int> reserved_;  // seats, for their next chance
    P_Straddle_INFO made_;    // in this hand
};

const FeatureKind straddle_kind(FeatureOrder::Straddle, Games::Betting, MakeFeature<Straddle>);
const Answers<PokerTable, Watcher> straddle_rows{AnswerBy(&Straddle::OnReserve),
                                                 AnswerBy(&Straddle::OnAnswer)};

}  // namespace
}  // namespace sandbox
