/*
 * Asks two all-in players, one after the other, whether the rest of the board shall be dealt more
 * than once. OnHandsOpen picks the two seats and asks the first; Propose then either lets the hand
 * go on or puts the same question object to the second, whose answer ends in Confirm. Client
 * requests and the question's own callbacks meet in these two methods. proposed_ tells the two
 * stages apart, and an accepted number goes into the hand's boards before the hand resumes.
 */
#include "net/packets/game/run_it_twice.h"
#include "sandbox/server/world.h"
#include "sandbox/table/question.h"

// The favourite of two all-in hands may propose two or three boards, and the other one may agree.
namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;

constexpr auto kRunItTime = 10s;
constexpr auto kBoughtTime = 10s;
constexpr int32 kJewelsForTime = 10;

class RunItTwice : public Feature {
public:
    using Feature::Feature;

    void OnHandsOpen(HandInPlay& play) override {
        const auto players = play.hand().Contenders();
        // A hand set up with some other wish gets no offer, so that nothing disturbs what it is to
        // show.
        const bool fits = play.Wishes(Wish::Nothing) || play.Wishes(Wish::Twice) || play.Wishes(Wish::Thrice);
        if (players.size() != 2 || play.cared_for || !fits) return;
        proposer_ = &play.SeatOf(*players[0]);
        confirmer_ = &play.SeatOf(*players[1]);
        if (!Wants(*proposer_, "run_it_multi_time") || !Wants(*confirmer_, "run_it_multi_time")) return;
        // The higher chance proposes: with 3'000 against 7'000 the seats are swapped. Equal
        // chances keep the order of the contenders.
        if (play.ChanceOf(confirmer_->index) > play.ChanceOf(proposer_->index))
            std::swap(proposer_, confirmer_);
        // After the swap the proposer has the larger chance, so this one test finds a hand that is
        // already decided, where further boards would change nothing.
        if (play.ChanceOf(proposer_->index) == 10'000) return;

        // Must be reset before the question: a number left from an earlier hand would make
        // OnPropose refuse the proposer and CatchUp send the wrong command.
        proposed_ = _e_rit::none;
        question_.Ask(
            *proposer_, kRunItTime, [this] { Propose(HouseProposal()); }, [this] { Propose(_e_rit::none); });
        table_.ring().ToAll(ProposeCommand());
    }

    void CatchUp(Watcher& watcher, const Seat*) override {
        if (!question_.IsOpen()) return;
        proposed_ == _e_rit::none ? watcher.Send(ProposeCommand()) : watcher.Send(ConfirmCommand());
    }

    void OnPropose(Watcher& watcher, const P_RIT_PROPOSE_REQ& request) {
        Code code = Code::no_error;
        // While the second player is asked, the question is for them too, so the test of proposed_
        // keeps them from making a new proposal instead of answering.
        if (!question_.IsFor(watcher.user) || proposed_ != _e_rit::none) {
            code = Code::not_your_turn;
        } else if (request.ritTy != _e_rit::none && request.ritTy != _e_rit::two_times &&
                   request.ritTy != _e_rit::three_times) {
            code = Code::common_invalid_parameter;
        }
        if (Respond(watcher, P_RIT_PROPOSE_RES(), code)) Propose(request.ritTy);
    }

    void OnConfirm(Watcher& watcher, const P_RIT_CONFIRM_REQ& request) {
        const bool is_asked = question_.IsFor(watcher.user) && proposed_ != _e_rit::none;
        if (Respond(watcher, P_RIT_CONFIRM_RES(), is_asked ? Code::no_error : Code::not_your_turn))
            Confirm(request.isAccept);
    }

    void OnBuyTime(Watcher& watcher, const P_RIT_Buy_Add_Time_REQ&) {
        P_RIT_Buy_Add_Time_RES reply;
        Code code = Code::no_error;
        if (!question_.IsFor(watcher.user)) {
            // The jewels are taken in this condition itself. It comes after the test of whose
            // question it is, so a player who is not asked pays nothing.
            code = Code::not_your_turn;
        } else if (!watcher.user.Add(_e_currency::jewel, -kJewelsForTime)) {
            code = Code::db_time_bank_lack_of_money;
        } else {
            question_.Extend(kBoughtTime);
            reply.decreaseJewel = kJewelsForTime;
            reply.addTimeCount = uint16(kBoughtTime.count());
            // Read after Extend, so that the bought seconds are included.
            reply.remainTimeCount = question_.SecondsLeft();
        }
        Respond(watcher, std::move(reply), code);
    }

private:
    template <class Packet>
    Packet BetweenThem() const {
        Packet packet;
        packet.proposeSeatIdx = proposer_->index;
        packet.confirmSeatIdx = confirmer_->index;
        return packet;
    }

    template <class Command>
    Command CommandToThem() const {
        auto command = BetweenThem<Command>();
        command.proposeProb10k = table_.hand()->ChanceOf(proposer_->index);
        command.confirmProb10k = table_.hand()->ChanceOf(confirmer_->index);
        command.timeCount = question_.SecondsLeft();
        // Bought time can exceed the usual span: 18 seconds left give a maximum of 18, while 4
        // left give 10. The count never lies above its maximum.
        command.max_timeCount = std::max(uint16(kRunItTime.count()), command.timeCount);
        return command;
    }

    P_RIT_PROPOSE_CMD ProposeCommand() const {
        auto command = CommandToThem<P_RIT_PROPOSE_CMD>();
        command.jewelForAddTime = kJewelsForTime;
        command.addTimeCount = uint16(kBoughtTime.count());
        return command;
    }

    P_RIT_CONFIRM_CMD ConfirmCommand() const {
        auto command = CommandToThem<P_RIT_CONFIRM_CMD>();
        command.ritTy = proposed_;
        return command;
    }

    _e_rit HouseProposal() {
        if (!table_.HouseAgrees(50)) return _e_rit::none;
        const HandInPlay& play = *table_.hand();
        // Without a wish, a draw of 0 means three boards and a 1 or 2 means two. With one,
        // whatever is not Thrice must be Twice, as OnHandsOpen let nothing else through.
        const bool thrice = play.Wishes(Wish::Nothing) ? table_.Draw(3) == 0 : play.Wishes(Wish::Thrice);
        return thrice ? _e_rit::three_times : _e_rit::two_times;
    }

    void Propose(_e_rit boards) {
        question_.Close();
        auto info = BetweenThem<P_RIT_PROPOSE_INFO>();
        // Stored before the second question opens, because OnConfirm and CatchUp read the stage
        // from it.
        info.ritTy = proposed_ = boards;
        table_.ring().ToAll(info);
        // A refusal leaves the second player unasked, and the hand goes on with its boards
        // untouched.
        if (boards == _e_rit::none) return table_.hand()->Resume(1s);
        question_.Ask(
            *confirmer_, kRunItTime, [this] { Confirm(table_.HouseAgrees(70)); }, [this] { Confirm(false); });
        table_.ring().ToAll(ConfirmCommand());
    }

    // Clients begin to play the boards as soon as they come, so the answer must have been shown by then.
    void Confirm(bool accepts) {
        question_.Close();
        auto info = BetweenThem<P_RIT_CONFIRM_INFO>();
        info.ritTy = proposed_;
        info.is_Accep = accepts;
        table_.ring().ToAll(info);
        // The enum's value serves as the number of boards. Above one, HandInPlay::RunOut skips the
        // single streets and goes straight to the result.
        if (accepts) table_.hand()->boards = int(proposed_);
        table_.hand()->Resume(2s);
    }

    Question question_{table_};
    const Seat* proposer_ = nullptr;
    const Seat* confirmer_ = nullptr;
    _e_rit proposed_ = _e_rit::none;  // none while the proposer is asked
};

const FeatureKind run_it_twice_kind(FeatureOrder::RunItTwice, Games::Betting, MakeFeature<RunItTwice>);
const Answers<PokerTable, Watcher> run_it_twice_rows{
    AnswerBy(&RunItTwice::OnPropose),
    AnswerBy(&RunItTwice::OnConfirm),
    AnswerBy(&RunItTwice::OnBuyTime),
};

}  // namespace
}  // namespace sandbox
