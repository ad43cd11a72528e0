// The lobby's part of the slots: what a machine plays stands in play.cpp.
#include "sandbox/server/answers.h"
#include "engine/data/json.h"
#include "net/packets/core/json.h"
#include "sandbox/lobby/after_login.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"

namespace sandbox::slots {
namespace {

using Code = _e_lcs_err_t;

constexpr size_t kLongestPart = 4'000;  // a frame holds 10,240 bytes

template <class Record>
string ResultText(const Record& record) {
    // Records without an extras member skip the check below at compile time. Where extras are
    // absent, the key is left out altogether.
    engine::Json data = ToJson(record);
    if constexpr (requires { record.extras; }) {
        if (record.extras.IsAbsent()) data.erase("extras");
    }
    return engine::JsonText({{"ret", 0}, {"data", data}});
}

// One hall for the whole world, so what it closes or lists holds for all users. The plays belong
// to each user.
SlotHall& HallOf(const User& user) { return user.world.parts.Get<SlotHall>(); }

// Why nobody may play there now.
Code ClosedCode(const User& user, uint32 machine) {
    const auto closed = HallOf(user).closed.find(int32(machine));
    // An empty Code means no error, and the callers compare with it.
    if (closed == HallOf(user).closed.end()) return {};
    // ListMachines relies on this difference: a deleted machine vanishes from the list, while one
    // under maintenance stays and is marked.
    return closed->second == _e_un_proceed_msg_type::Delete ? Code::slot_cant_play_id_error
                                                            : Code::slot_under_maintenance_error;
}

// A reply that repeats what the request says of the play, and what the play makes of it.
template <class Reply, class Request, class Use>
Reply AtPlay(User& user, const Request& request, Use use) {
    Reply reply = Echo<Reply>(request);
    // Both the machine and the uuid must fit, so a request with the uuid of another play finds
    // nothing.
    Play* play = user.parts.Get<Plays>().Find(request.slot_id, request.uuid);
    reply.err = ClosedCode(user, request.slot_id);
    // Later checks overwrite earlier ones: a missing play outranks a closed machine, and so do
    // wrong coins. As a missing play always sets an error, use below never gets a null play.
    if (!play) reply.err = Code::slot_not_exsits_error;
    // Only for requests that state the player's coins. They have to equal the server's, or the
    // request is refused before it changes anything.
    if constexpr (requires { request.inplay_bit; }) {
        if (play && int64(request.inplay_bit) != play->coins) reply.err = Code::slot_inplay_missmatch_error;
    }
    // use fills the reply itself and returns the error, or an empty Code.
    if (reply.err == Code{}) reply.err = use(*play, reply);
    return reply;
}

template <class Reply, class Record>
Code Tell(Reply& reply, const Play& play, const std::optional<Record>& record) {
    // No record means that the play has refused. The caller makes the record before Tell runs, so
    // the coins read below are those after the action.
    if (!record) return Code::slot_req_error;
    reply.after_bit = uint64(play.coins);
    reply.res_json = ResultText(*record);
    return {};
}

// --- The list

P_SLOT_INFO_LIST_RES ListMachines(User& user, const P_SLOT_INFO_LIST_REQ&) {
    P_SLOT_INFO_LIST_RES reply;
    reply.last_play_slot_no = uint32(user.parts.Get<Plays>().last_machine);
    for (const auto& [id, machine] : AllMachines()) {
        const Code closed = ClosedCode(user, uint32(id));
        const auto& chosen = HallOf(user).on_list;
        // A choice made in the hall replaces the machines' own flags entirely: it can show a
        // hidden machine and hide a listed one.
        const bool is_listed = chosen.empty() ? machine.is_listed : chosen.contains(id);
        if (!is_listed || closed == Code::slot_cant_play_id_error) continue;
        // The jackpot shown is the grand one at the smallest total bet: 2,000 total bets at 1,000
        // coins make 2,000,000.
        reply.slot_infos.push_back(
            {.slot_id = uint32(id),
             .slot_title = machine.title,
             .slot_icon_type = machine.icon,
             .slot_poster_type = machine.poster,
             .is_maintenance = closed != Code{},
             .is_jackpot = !machine.jackpots.empty(),
             .jackpot = machine.jackpots.empty() ? 0 : uint64(machine.jackpots.front() * TotalBets().front()),
             .slot_vertical = machine.upright});
    }
    return reply;
}

P_SLOT_LOSS_LIMIT_RES TellLossLimit(User& user, const P_SLOT_LOSS_LIMIT_REQ&) {
    return HallOf(user).loss_limit;
}

// --- A play

P_SLOT_ENTER_RES Enter(User& user, const P_SLOT_ENTER_REQ& request) {
    auto reply = Echo<P_SLOT_ENTER_RES>(request);
    const Machine* machine = FindMachine(request.slot_id);
    // An unknown machine has to end here, as the code below uses the pointer.
    reply.err = machine ? ClosedCode(user, request.slot_id) : Code::slot_not_exsits_error;
    if (reply.err != Code{}) return reply;

    Plays& plays = user.parts.Get<Plays>();
    for (auto& [id, other] : plays.all) {
        // The machine that is being entered is passed over, so a player can come back to it in the
        // middle of a feature. An empty uuid marks a play that isn't open.
        if (id == machine->id || other.uuid.empty()) continue;
        // One machine at a time. What was left by a broken link can be finished there.
        if (other.IsInFeature()) {
            reply.err = Code::slot_loss_other_games_error;
            return reply;
        }
        other.CashOut();
    }
    Play& play = PlayAt(user, *machine);
    // Open comes before the reply is filled, so that the uuid, the coins and the entry are those
    // it leaves behind.
    play.Open();
    plays.last_machine = machine->id;
    reply.uuid = play.uuid;
    reply.inplay_bit = uint64(play.coins);
    reply.res_json = ResultText(play.Entry());
    return reply;
}

P_SLOT_BET_RES Bet(User& user, const P_SLOT_BET_REQ& request) {
    return AtPlay<P_SLOT_BET_RES>(user, request, [&](Play& play, auto& reply) {
        const BetData data = play.SetBet(int64(request.bet_bit));
        // Answers with the bet that SetBet returns, not with the one asked for.
        reply.bet_bit = uint64(data.bet);
        reply.res_json = ResultText(data);
        return Code{};
    });
}

P_SLOT_BUYIN_RES BuyIn(User& user, const P_SLOT_BUYIN_REQ& request) {
    return AtPlay<P_SLOT_BUYIN_RES>(user, request, [&](Play& play, auto& reply) {
        if (!play.BuyIn(request.deposit_pokerchip)) return Code::slot_req_error;
        // Read after the purchase, so the reply shows what is left on the account.
        const Balance& chips = user.Has(_e_currency::poker_chip);
        reply.inplay_bit = uint64(play.coins);
        reply.after_pokerchip = uint64(chips.amount);
        reply.pokerchip_seq = uint32(chips.sequence);
        return Code{};
    });
}

// Sends its replies itself instead of returning one, as a long result goes out in several parts.
void TakeSpin(User& user, const P_SLOT_SPIN_REQ& request) {
    auto reply = AtPlay<P_SLOT_SPIN_RES>(
        user, request, [&](Play& play, auto& made) { return Tell(made, play, play.TakeSpin(request)); });
    const std::string text = std::move(reply.res_json);
    // Rounded up, so that no more than the wished number of parts results: 10,000 bytes in 3 parts
    // make 3,334 each. The cap goes first, though: in 1 part they would need 10,000, so they go as
    // 4,000, 4,000 and 2,000. The hall's parts must be above 0, as it divides here.
    const size_t wished = (text.size() + size_t(HallOf(user).parts) - 1) / size_t(HallOf(user).parts);
    // At least 1, so the loop below moves on. A refused spin has no text and goes out whole, with
    // its error.
    const size_t length = std::max<size_t>(std::min(wished, kLongestPart), 1);
    reply.state = _e_state::start_end;
    if (text.size() <= length) {
        reply.res_json = text;
        return user.Send(reply);
    }
    // There are two parts or more here, so the first is never also the last. The cuts fall
    // anywhere in the JSON, so it can be read only once the parts are joined in order.
    for (size_t at = 0; at < text.size(); at += length) {
        const bool is_last = at + length >= text.size();
        reply.res_json = text.substr(at, length);
        reply.state = at == 0 ? _e_state::start : is_last ? _e_state::end : _e_state::proceeding;
        user.Send(reply);
    }
}

P_SLOT_CHOICE_RES Choose(User& user, const P_SLOT_CHOICE_REQ& request) {
    return AtPlay<P_SLOT_CHOICE_RES>(
        user, request, [&](Play& play, auto& reply) { return Tell(reply, play, play.Choose(request)); });
}

P_SLOT_SPECIAL_RES Act(User& user, const P_SLOT_SPECIAL_REQ& request) {
    return AtPlay<P_SLOT_SPECIAL_RES>(
        user, request, [&](Play& play, auto& reply) { return Tell(reply, play, play.Act(request)); });
}

// Also from a machine that has been closed.
P_SLOT_LEAVE_RES Leave(User& user, const P_SLOT_LEAVE_REQ& request) {
    // Not by way of AtPlay, which stops at a closed machine before it does anything.
    auto reply = Echo<P_SLOT_LEAVE_RES>(request);
    if (Play* play = user.parts.Get<Plays>().Find(request.slot_id, request.uuid)) {
        play->CashOut();
    } else {
        reply.err = Code::slot_not_exsits_error;
    }
    // Read after CashOut, so the coins are counted in. A failed request gets the balance too.
    reply.after_pokerchip = uint64(user.Has(_e_currency::poker_chip).amount);
    reply.pokerchip_seq = uint32(user.Has(_e_currency::poker_chip).sequence);
    return reply;
}

// Who has gone without leaving finds his coins on the account, but for a feature that waits.
const BeforeLogin coins_back([](User& user) {
    // A play left in a feature keeps Enter from opening other machines until the feature is over.
    for (auto& [id, play] : user.parts.Get<Plays>().all)
        if (!play.uuid.empty() && !play.IsInFeature()) play.CashOut();
});

// Most handlers return their reply, and TakeSpin, which returns nothing, has sent its own.
const Answers<User> rows{
    Answer<P_SLOT_INFO_LIST_REQ>(ListMachines),
    Answer<P_SLOT_LOSS_LIMIT_REQ>(TellLossLimit),
    Answer<P_SLOT_ENTER_REQ>(Enter),
    Answer<P_SLOT_BET_REQ>(Bet),
    Answer<P_SLOT_BUYIN_REQ>(BuyIn),
    Answer<P_SLOT_SPIN_REQ>(TakeSpin),
    Answer<P_SLOT_CHOICE_REQ>(Choose),
    Answer<P_SLOT_SPECIAL_REQ>(Act),
    Answer<P_SLOT_LEAVE_REQ>(Leave),
};

}  // namespace
}  // namespace sandbox::slots
