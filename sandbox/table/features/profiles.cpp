/*
 * Gathers figures on the players of a ring table and hands them to clients. BeforeResult counts
 * every player's hand into the habits of the seat and raises levels, AfterHand then sends the new
 * state to all clients through CatchUp, which also serves a single watcher. Habits last as long as
 * somebody keeps the seat, while experience and jackpot totals belong to the user. Profile
 * requests are answered from the seat as it is at that moment.
 */
#include "net/packets/game/play.h"
#include "net/packets/game/players.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/table/features/bingo.h"
#include "sandbox/table/poker_table.h"

// What a ring table knows of its players: how they play, how they have fared, and their level.
namespace sandbox {
namespace {

using namespace packets;
using Code = _e_gcs_err_t;

using Flag = _e_select_flag;

constexpr Code kHasLeft = Code(-1701);
// Level 1 ends with the 25th hand and level 2 takes another 50, as the count starts again with
// each level.
constexpr int kHandsPerLevel = 25;  // times the level

struct Experience {
    int hands = 0;  // since the last level
};

class Profiles : public Feature {
public:
    using Feature::Feature;

    // The habits of the previous player would otherwise be counted on under the newcomer's name.
    void OnSeated(Seat& seat) override { habits_.erase(seat.index); }

    void BeforeResult(HandInPlay& play) override {
        P_LEVEL_UP_INFO info;
        for (const Hand::Player& player : play.hand().Players()) {
            Count(play, player);
            const Seat& seat = play.SeatOf(player);
            User& user = *seat.user;
            int& hands = user.parts.Get<Experience>().hands;
            const bool wished = play.Wishes(Wish::LevelUp) && player.seat == play.cast().hero;
            // The order of the tests matters: a wished level skips the counting, and a house
            // player's hands aren't counted at all. Without a wish, a house player never rises.
            if (!wished && (seat.house || ++hands < kHandsPerLevel * user.level)) continue;
            hands = 0;
            ++user.level;
            info.data_list.push_back({seat.index, int16(user.level - 1), int16(user.level)});
        }
        if (!info.data_list.empty()) table_.ring().ToAll(info);
    }

    void AfterHand() override {
        // SeatOf gives null for a client who only watches, and CatchUp then leaves out the win and
        // loss.
        for (const Ring::Client& client : table_.ring().clients)
            CatchUp(*client.watcher, table_.ring().SeatOf(client.watcher->user));
    }

    void CatchUp(Watcher& watcher, const Seat* own) override {
        P_VPIP_INFO habits;
        // A seat's habits stay in the map after its player has left, until somebody else sits
        // down, so empty seats are passed over here.
        for (const auto& [index, counts] : habits_)
            if (table_.ring().seats[size_t(index)].user) habits.datas.push_back(counts);
        if (!habits.datas.empty()) watcher.Send(habits);

        P_Watching_User_Cnt_INFO watching;
        watching.watching_user_cnt = std::ranges::count_if(
            table_.ring().clients,
            [&](const Ring::Client& client) { return !table_.ring().SeatOf(client.watcher->user); });
        watcher.Send(watching);
        // Who hasn't bought any chips has no gain or loss to show.
        if (!own || own->bought == 0) return;
        P_Win_Loss_Update_INFO result;
        result.sumBuyinChip = own->bought;
        result.winLossChip = own->Gain();
        watcher.Send(result);
    }

    // If the player has left, the reply still goes out, with the table's name and zero chips, and
    // the code tells the client why.
    void OnRingProfile(Watcher& watcher, const P_RG_Profile_REQ& request) {
        const Seat* seat = SeatOf(request.user_no);
        Respond(watcher, ProfileOf<P_RG_Profile_RES>(watcher, seat), seat ? Code::no_error : kHasLeft);
    }

    void OnAllInOrFoldProfile(Watcher& watcher, const P_AOF_Profile_REQ& request) {
        const Seat* seat = SeatOf(request.user_no);
        auto reply = ProfileOf<P_AOF_Profile_RES>(watcher, seat);
        if (seat) {
            // These are the account's totals and not those of this table or sitting.
            const auto& won = seat->user->parts.Get<AllInOrFoldPrizes>();
            reply.jackpot_chip = won.jackpot_chips;
            reply.jackpot_cnt = won.jackpots;
            reply.bingo_chip = won.bingo_chips;
            reply.bingo_cnt = won.bingos;
        }
        Respond(watcher, std::move(reply), seat ? Code::no_error : kHasLeft);
    }

private:
    // Null covers both an unknown account and a user who doesn't sit at this table.
    const Seat* SeatOf(int64 number) const {
        const User* user = table_.world().FindUser(number);
        return user ? table_.ring().SeatOf(*user) : nullptr;
    }

    template <class Reply>
    Reply ProfileOf(Watcher& watcher, const Seat* seat) const {
        Reply reply;
        reply.table_name = Say(watcher.user, table_.Name());
        reply.buyin_chip = seat ? seat->bought : 0;
        reply.cur_chip = seat ? seat->chips : 0;
        return reply;
    }

    // Each figure rises by at most one in a hand, because the conditions are added as 0 or 1.
    // Whoever raises and calls before the flop, goes all in later and wins the showdown adds one
    // to every count but the folds.
    void Count(const HandInPlay& play, const Hand::Player& player) {
        // Looks for a deed of this seat with one of the flags, on any street or before the flop
        // only.
        const auto did = [&](Flag flags, bool before_flop) {
            return std::ranges::any_of(play.deeds(), [&](const HandInPlay::Deed& deed) {
                return deed.seat == player.seat && Has(flags, deed.flag) &&
                       (!before_flop || deed.street == Hand::Street::PreFlop);
            });
        };
        const Flag raise = Flag::CO_BTN_RAISE | Flag::CO_BTN_ALLIN_RAISE;
        // The last player left after all others fold hasn't been to a showdown, although he didn't
        // fold.
        const bool showdown = !player.folded && play.hand().Contenders().size() > 1;
        _s_vpip_info& counts = habits_[player.seat];
        counts.user_no = play.SeatOf(player).user->number;
        counts.seat_idx = int8(player.seat);
        ++counts.hand_cnt;
        counts.VPIP_cnt_new += did(raise | Flag::CO_BTN_CALL | Flag::CO_BTN_ALLIN, true);
        counts.PER_cnt_new += did(raise, true);
        // A hand that ends before the flop has an empty board and counts for nobody. An all-in
        // before the flop counts, since the player hasn't folded and the board is dealt.
        counts.joinPot_cnt_new += !play.hand().Board().empty() && !did(Flag::CO_BTN_FOLD, true);
        counts.WTSD_cnt_new += showdown;
        counts.WMSD_cnt_new += showdown && play.hand().Won(player.seat) > 0;
        counts.allin_call_cnt += did(Flag::CO_BTN_ALLIN | Flag::CO_BTN_ALLIN_RAISE, false);
        counts.fold_cnt += player.folded;
    }

    std::map<int, _s_vpip_info> habits_;  // by seat
};

const FeatureKind profiles_kind(FeatureOrder::Rest, Games::Ring, MakeFeature<Profiles>);
const Answers<PokerTable, Watcher> profiles_rows{
    AnswerBy(&Profiles::OnRingProfile),
    AnswerBy(&Profiles::OnAllInOrFoldProfile),
};

}  // namespace
}  // namespace sandbox
