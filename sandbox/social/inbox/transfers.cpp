/*
 * Moves gold or poker chips from one player to another and keeps a record on both sides. In
 * Transfer, Refusal decides first, then both accounts change, Note writes a record for each player
 * and TellReceiver informs the other client. The history packet and the web routes read those
 * records through TransfersOf, newest first. Gold received also waits in untold until a greeting
 * collects it. Scenarios run the same Transfer as the client's request.
 */
#include "sandbox/social/inbox/transfers.h"

#include <algorithm>
#include <limits>

#include "engine/data/dates.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "sandbox/lobby/greetings.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/visitor.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;
using enum _e_currency;

// In the units in which the currency travels.
struct Terms {
    // must_hold is the balance a sender needs, whatever the amount sent; least and most bound a
    // single transfer.
    int64_t must_hold, least, most;
    int32 fee;  // in hundredths of a percent
};

Terms TermsOf(_e_currency currency) {
    if (currency == gold) return {10'000'000, 100'000, 50'000'000, 250};  // 100,000, 1,000 and 500,000 coins
    return {50'000, 1'000, 500'000, 0};
}

struct Transfers {
    std::vector<TransferRecord> records;
    Greeting::List untold;  // received, but not yet shown to the player
};

int64_t FeeOf(int64_t amount, const Terms& terms) {
    // Splitting the amount keeps the products small, so a large amount doesn't overflow, and the
    // result is still rounded down only once. For 1,234,567 at 250 it is 123 * 250 + 4,567 * 250 /
    // 10,000 = 30,750 + 114 = 30,864.
    return amount / 10'000 * terms.fee + amount % 10'000 * terms.fee / 10'000;
}

// Fee included, the player must be able to pay it.
int64_t MostNow(const User& user, _e_currency currency) {
    const Terms terms = TermsOf(currency);
    // Dividing first rounds down to whole steps of 10,000. With 10,260,000 gold, 10,260,000 /
    // 10,250 gives 1,000, so 10,000,000 may go, and the fee of 250,000 still fits.
    return std::min(terms.most, user.Has(currency).amount / (10'000 + terms.fee) * 10'000);
}

P_Gold_Transfer_Before_RES Conditions(User& user, const P_Gold_Transfer_Before_REQ& request) {
    // Here anything but poker chips is answered as gold, while Refusal turns other currencies
    // away.
    const _e_currency currency = request.currency_type == poker_chip ? poker_chip : gold;
    const Terms terms = TermsOf(currency);
    P_Gold_Transfer_Before_RES reply;
    reply.view = reply.available = true;
    reply.transfer_limit = terms.must_hold;
    reply.transfer_min = terms.least;
    reply.transfer_fee_rate = terms.fee;
    // This amount leaves must_hold out of account; the client gets that threshold separately.
    reply.transfer_balance = MostNow(user, currency);
    return reply;
}

_e_lcs_err_t Refusal(const User& from, const User* to, const P_Gold_Transfer_REQ& request) {
    using enum _e_lcs_err_t;
    // This check comes first because TermsOf gives the chips' terms to everything that isn't gold.
    if (request.currency_type != gold && request.currency_type != poker_chip) return common_invalid_parameter;
    if (!to) return gold_transfer_no_nickname;
    if (to == &from) return gold_transfer_myself;
    const Terms terms = TermsOf(request.currency_type);
    // least is above zero, so this also stops zero and negative amounts, which would move money
    // the wrong way.
    if (request.gold < terms.least) return transfer_mincoin_error;
    // An amount above most gets the same answer as a balance that is too small, as MostNow covers
    // both.
    if (from.Has(request.currency_type).amount < terms.must_hold ||
        request.gold > MostNow(from, request.currency_type))
        return transfer_no_gold;
    return no_error;
}

void Note(User& user, TransferRecord record) {
    auto& records = user.parts.Get<Transfers>().records;
    records.insert(records.begin(), record);
}

void TellReceiver(User& to, const User& from, const P_Gold_Transfer_REQ& request) {
    // Only gold is kept for the greeting; chips are announced by the packets alone. The gold
    // balance is read below, so this must run after the receiver was credited.
    if (request.currency_type == gold)
        to.parts.Get<Transfers>().untold.push_back(
            {.type = popuplist::gold_transfer, .balance = request.gold, .nickname = from.nickname});
    P_Balance_Update_Event_INFO balance;
    balance.updateCurrencyList.push_back(uint8(request.currency_type));
    to.Send(balance);
    P_Gold_Transfer_INFO info;
    info.send_user_no = from.number;
    info.gold = to.Has(gold).amount;
    info.gold_seq = to.Has(gold).sequence;
    to.Send(info);
}

P_Gold_Transfer_RES Transfer(User& from, const P_Gold_Transfer_REQ& request) {
    P_Gold_Transfer_RES reply;
    reply.currency_type = request.currency_type;
    reply.recv_user_no = request.recv_user_no;
    User* to = from.world.FindUser(request.recv_user_no);
    reply.errCd = Refusal(from, to, request);
    if (!Succeeded(reply.errCd)) return reply;

    const _e_currency currency = request.currency_type;
    const int64_t fee = FeeOf(request.gold, TermsOf(currency)), now = from.world.clock.Utc();
    // The fee comes on top and is credited to nobody here: for 1,000,000 gold the sender pays
    // 1,025,000 and the receiver gets 1,000,000. Refusal has already checked that the balance
    // covers both parts.
    from.Add(currency, -request.gold - fee);
    to->Add(currency, request.gold);
    Note(from, {to->number, currency, request.gold, fee, now, true});
    Note(*to, {from.number, currency, request.gold, 0, now, false});
    TellReceiver(*to, from, request);

    reply.send_user_gold = reply.send_user_gold_total = from.Has(currency).amount;
    reply.send_user_gold_seq = from.Has(currency).sequence;
    reply.recv_user_gold = reply.recv_user_gold_total = to->Has(currency).amount;
    reply.recv_user_gold_seq = to->Has(currency).sequence;
    return reply;
}

P_Gold_Transfer_NickName_Check_RES FindReceiver(User& user,
                                                const P_Gold_Transfer_NickName_Check_REQ& request) {
    P_Gold_Transfer_NickName_Check_RES reply;
    const auto& users = user.world.users();
    const auto found = std::ranges::find_if(
        users, [&](const auto& entry) { return entry.second.nickname == request.nick_name; });
    if (found == users.end()) {
        reply.errCd = _e_lcs_err_t::gold_transfer_no_nickname;
    } else if (found->first == user.number) {
        reply.errCd = _e_lcs_err_t::gold_transfer_myself;
    } else {
        reply.user_no_ = found->first;
        reply.uuid = std::to_string(found->first);
        reply.img_name = found->second.picture;
        reply.country_code = found->second.country;
    }
    return reply;
}

std::string TextOfMoment(int64_t utc) {
    return engine::DateText(engine::FromUnixSeconds(utc), "yyyy-MM-dd HH:mm:ss");
}

P_Gold_Transfer_History_RES History(User& user, const P_Gold_Transfer_History_REQ& request) {
    constexpr size_t kMostRows = 60;  // that fit into a frame
    P_Gold_Transfer_History_RES reply;
    for (const TransferRecord& record : TransfersOf(user)) {
        if (request.currency_type != none && request.currency_type != record.currency) continue;
        // The currency filter runs before the count, so the limit means the 60 newest matching
        // records, sent and received together.
        if (reply.list_data.size() == kMostRows) break;
        const User& partner = user.world.GetUser(record.partner);
        reply.list_data.push_back({.nickname = partner.nickname,
                                   .img_name = partner.picture,
                                   .send_gold = record.amount,
                                   .send_gold_fee = record.fee,
                                   .send_date = TextOfMoment(record.time),
                                   .flag = partner.country,
                                   .currency_type = record.currency});
    }
    return reply;
}

// With one player, or with all (0); of one direction, or of both (0).
Json Records(User& user, const WebCall& call) {
    constexpr int kSent = 1, kReceived = 2;
    const int64_t partner = call.Number("uno"), wanted = call.Number("type");
    Json list = Json::array();
    for (const TransferRecord& record : TransfersOf(user)) {
        const int type = record.sent ? kSent : kReceived;
        if ((partner != 0 && partner != record.partner) || (wanted != 0 && wanted != type)) continue;
        // Gold alone is listed, whatever the call asks for.
        if (record.currency != gold) continue;
        list.push_back({{"nick", user.world.GetUser(record.partner).nickname},
                        {"t", type},
                        {"i", std::to_string(record.amount)},
                        {"dt", TextOfMoment(record.time)}});
    }
    return {{"list", list}};
}

Json Receivers(User& user, const WebCall& call) {
    Json list = Json::array();
    std::set<int64_t> named;
    for (const TransferRecord& record : TransfersOf(user)) {
        if (!record.sent || int(record.currency) != call.Number("currency_type")) continue;
        // The records run from new to old, so a partner's first row is the latest transfer, and
        // its time is what login_dt carries. Filtering by currency first keeps a transfer in
        // another currency from using up the partner's place.
        if (!named.insert(record.partner).second) continue;
        const User& partner = user.world.GetUser(record.partner);
        list.push_back({{"target_uno", std::to_string(partner.number)},
                        {"nick", partner.nickname},
                        {"country", partner.country},
                        {"img", partner.picture},
                        {"status2", 0},
                        {"frame_idx", 0},
                        {"frame_lv", 0},
                        {"site", 0},
                        {"on", int(partner.lobby != nullptr)},
                        {"login_dt", TextOfMoment(record.time)}});
    }
    return {{"list", list}};
}

// That player sends something to all who are logged in, as if from another client.
Action ReadTransfer(Arguments& arguments) {
    const int64_t from = arguments.Number();
    const auto currency = FromText<_e_currency>(arguments.Word());
    if (!currency) throw ScenarioError("which currency?");
    const int64_t amount = arguments.Number();
    // Each visitor gets a transfer of their own under the usual rules: the sender pays again each
    // time, and later ones are refused once the balance falls short. A transfer to the sender is
    // refused as well. The replies are dropped.
    return [=](World& world) {
        for (Visitor* visitor : world.visitors) {
            if (!visitor->user()) continue;
            P_Gold_Transfer_REQ request;
            request.recv_user_no = visitor->user()->number;
            request.gold = amount;
            request.currency_type = *currency;
            Transfer(world.GetUser(from), request);
        }
    };
}

const Words transfer_words{{"transfer", "USER CURRENCY AMOUNT", ReadTransfer}};

const Answers<User> transfers_rows{
    Answer<P_Gold_Transfer_Before_REQ>(Conditions),
    Answer<P_Gold_Transfer_NickName_Check_REQ>(FindReceiver),
    Answer<P_Gold_Transfer_REQ>(Transfer),
    Answer<P_Gold_Transfer_History_REQ>(History),
};
const Routes transfer_routes{
    UserService("/msg", 16, Records),
    UserService("/msg", 17, Receivers),
};
const Greeting transfer_notices([](User& user, Greeting::List& list) {
    // Taking the list out empties it, so each transfer is announced once.
    for (auto& notice : std::exchange(user.parts.Get<Transfers>().untold, {}))
        list.push_back(std::move(notice));
});

}  // namespace

// This is the player's live list, not a copy. Note inserts at the front, so iterators into it
// don't outlast a transfer.
const std::vector<TransferRecord>& TransfersOf(User& user) { return user.parts.Get<Transfers>().records; }

}  // namespace sandbox
