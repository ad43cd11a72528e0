/*
 * Opens reserved tables one after another, since each request must name the tables that came
 * before it. There are two queues: Step, called repeatedly, works through waiting_, while groups_
 * is worked through by the OpenGroups routine, which starts with the first push. Both share
 * opened_at_, the time of the last opening, and isStandby_RingGame_GS_Info, which is cleared when
 * an opening begins and set again when the next may follow. A refusal sets it in OnArrival, and a
 * time limit keeps a table that never comes from blocking the rest.
 */
#include "net/session/reserved_openings.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/store/preferences.h"
#include "net/session/ask_in_turn.h"
#include "net/session/join_request.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "net/session/session_host.h"

namespace session {
namespace {

using FreeChannel = packets::_e_poker_chip_free_channel_type;

// Seconds to wait for a table that doesn't come.
constexpr double kLongestOnPc = 5;
// Used by the OpenGroups routine; Step uses the shorter limit.
constexpr double kLongest = 10;  // on a phone

// Not between the loss of the link and the end of the login that follows.
bool CanOpen() {
    // The network manager may not exist, hence the test before it is used. Both queues hold still
    // while this is false.
    const auto network = NetworkManager::Instance();
    return network && network->IsLsConnected() && !network->_relogin;
}

double Now() { return engine::World::Get().clock.RealTime(); }

// The PC program's windows read this to know that more are coming.
void TellWindows(bool opening) { engine::StoredPreferences().SetInteger("MultiTableOpening", opening); }

// Both ends count: 201 and 205 are tournaments, 200 and 206 aren't.
bool IsTournament(packets::_e_si_no game) { return int(game) >= 201 && int(game) <= 205; }

}  // namespace

ReservedOpenings::ReservedOpenings(engine::Component& owner, RelaySessions& tables, Dispatcher& dispatcher)
    : owner_(owner), tables_(tables) {
    dispatcher.Arrived.Add(this, &ReservedOpenings::OnArrival);
    opened_at_ = 0;  // so the first step ends what a crash may have left in the windows' preference
}

void ReservedOpenings::OnArrival(const Arrival& arrival) {
    using Reply = packets::P_RingGame_GS_Info_RES;
    // The packet may be cast to Reply only after its id has been compared, as static_cast checks
    // nothing at run time.
    if (arrival.receipt.packet != Reply::kPid) return;
    const Reply& reply = static_cast<const Reply&>(*arrival.packet);
    if (reply.errCd == packets::_e_lcs_err_t::no_error) return;
    // A refused table will never show up among the table numbers, so the flag must let the next
    // opening go ahead at once instead of after the time limit.
    isStandby_RingGame_GS_Info = true;
    tables_.OnRefused(reply.relay_client_key);
}

void ReservedOpenings::Push_ReserveTableDataInfo(TableDataInfo info) {
    // At most three wait at a time; a fourth is dropped, and the caller isn't told.
    if (waiting_.size() < 3) waiting_.push_back(std::move(info));
}

std::vector<int32> ReservedOpenings::GetReserveTableGCKeyList() const {
    std::vector<int32> keys;
    // _gsNo holds the key of the table's relay session, which is how Open uses it.
    for (const TableDataInfo& info : waiting_) keys.push_back(info._gsNo);
    return keys;
}

bool ReservedOpenings::Has(const Wish& wish) const {
    // Entries of waiting_ leave the queue just before they are opened, so this no longer finds
    // them then. A group stays in groups_ until its opening has ended, and is found all that time.
    return std::ranges::count(waiting_, wish, &TableDataInfo::wish) > 0 ||
           std::ranges::any_of(groups_, [&](const auto& group) { return JoinRequestOf(group).wish == wish; });
}

void ReservedOpenings::Clear() {
    // An opening under way isn't called off: opened_at_ stays, so a later Step still tells the
    // windows that the series is over. OpenGroups checks for the emptied queue after its waits.
    waiting_.clear();
    groups_.clear();
}

void ReservedOpenings::Step() {
    if (!CanOpen()) return;
    // A negative opened_at_ means that no opening is under way. Otherwise the next one waits until
    // the last table is there or five seconds have gone by.
    if (opened_at_ >= 0 && !IsLastOneThere() && Now() - opened_at_ <= kLongestOnPc) return;
    if (!waiting_.empty()) {
        opened_at_ = Now();
        isStandby_RingGame_GS_Info = false;
        // Taken before the request, so that IsLastOneThere can recognise the new table as a number
        // missing from this list.
        numbers_before_ = TableSlots->TableNumbers();
        const TableDataInfo info = std::move(waiting_.front());
        waiting_.pop_front();
        // With two tables waiting, the first opening sets the preference, the second leaves it
        // set, and it is cleared once the second table is there or has timed out. A single table
        // never sets it.
        if (!waiting_.empty()) TellWindows(true);
        Open(info);
    } else if (opened_at_ >= 0) {
        TellWindows(false);
        // Makes sure the windows are told just once, not at each further step.
        opened_at_ = -1;
    }
}

// Each request names the tables that are open, to get another one. So the one before must have its number.
bool ReservedOpenings::IsLastOneThere() const {
    // With 17 and 40 open before, the list {17, 40, 55} means that the new table has come; {17}
    // alone doesn't.
    return isStandby_RingGame_GS_Info || std::ranges::any_of(TableSlots->TableNumbers(), [&](int32 number) {
               return std::ranges::count(numbers_before_, number) == 0;
           });
}

void ReservedOpenings::Open(const TableDataInfo& info) {
    const int32 gc_key = info._gsNo;
    // Pick and go goes by its own purchase, so no table data is stored under the key here.
    if (info._pngOptionNo != 0) return BuyIntoPickAndGo(info._pngOptionNo);
    // Must come before the requests and the connection below, which rely on the data stored under
    // this key.
    tables_.SetTableDataInfo(gc_key, info);
    if (IsTournament(info._connectGameType)) {
        // A tournament entry already carries its server's address, so nothing needs to be asked
        // first.
        tables_.RelayConnect(info._ip, info._port, gc_key);
    } else if (info._poker_chip_free_channel_type == FreeChannel::table_join) {
        CheckFreeChannel(info);
    } else {
        packets::P_RingGame_GS_Info_REQ request;
        request.si_no = info._connectGameType;
        request.gameOptinNo = int32(info._gameOption);
        // The filler in tables.cpp reads this key to build table_list, which is why the list isn't
        // set here.
        request.relay_client_key = gc_key;
        Send(request);
    }
}

void ReservedOpenings::CheckFreeChannel(const TableDataInfo& info) {
    packets::P_Poker_Chip_Free_Channel_Chcek_REQ request;
    request.table_no = info._tableNumber;
    request.gameOptinNo = int32(info._gameOption);
    request.relay_client_key = info._gsNo;
    // The reply comes after Step's local copy of info is gone, so the lambda keeps its own copy
    // instead of the reference.
    Send(request, this, [this, info](const packets::P_Poker_Chip_Free_Channel_Chcek_RES& reply) {
        OnFreeChannel(info, reply);
    });
}

void ReservedOpenings::OnFreeChannel(TableDataInfo info,
                                     const packets::P_Poker_Chip_Free_Channel_Chcek_RES& reply) {
    if (Notices->ShowError(reply.errCd)) return tables_.OnRefused(info._gsNo);
    // The reply decides the option and the table number. They replace the reserved values and are
    // stored again before connecting, so the session starts with the data of the table it really
    // gets.
    info._gameOption = packets::uint32(reply.gameOptinNo);
    info._tableNumber = reply.table_no;
    tables_.SetTableDataInfo(info._gsNo, info);
    tables_.RelayConnect(reply.ip, reply.port, reply.relay_client_key);
}

void ReservedOpenings::Push_Reserve_RingGame_GS_Info_REQ(const packets::_s_p_group_view_data& group) {
    groups_.push_back(group);
    // A running routine finds the new group in the queue by itself; restarting it would disturb
    // the opening it is waiting for.
    if (!opening_groups_.Running()) opening_groups_.Restart(owner_, OpenGroups());
}

engine::Routine ReservedOpenings::OpenGroups() {
    while (!groups_.empty()) {
        // Goes on when the opening before has ended or is more than ten seconds old, but only with
        // a working link.
        co_await engine::Until(
            [this] { return CanOpen() && (isStandby_RingGame_GS_Info || Now() - opened_at_ > kLongest); });
        // Clear may have emptied the queue during the wait, and front() on an empty queue is
        // undefined.
        if (groups_.empty()) co_return;
        if (!OpenGroup(groups_.front())) co_return groups_.clear();  // nor is there a slot for the others
        // Remembered to notice a new link while waiting. It lives in the coroutine's frame, so the
        // lambda below may capture it by reference across the suspension.
        const int link = NetworkManager::link_number;
        co_await engine::Until([&] {
            // Time alone doesn't end the wait while the link is down, since CanOpen is false then.
            const bool given_up = CanOpen() && Now() - opened_at_ > kLongest;
            return isStandby_RingGame_GS_Info || given_up || link != NetworkManager::link_number;
        });
        // What was asked for on a lost link is asked for again.
        const bool lost = !isStandby_RingGame_GS_Info && link != NetworkManager::link_number;
        // The group stays at the front, and setting the flag lets the loop send it again as soon
        // as CanOpen allows. In the other cases, opened, refused or timed out, the group is done
        // with; the test for empty covers a Clear during the wait.
        if (lost)
            isStandby_RingGame_GS_Info = true;
        else if (!groups_.empty())
            groups_.pop_front();
    }
}

bool ReservedOpenings::OpenGroup(const packets::_s_p_group_view_data& group) {
    const int32 slot = TableSlots->FreeSlot();
    // A negative slot means that none is free. The caller then drops the remaining groups too.
    if (slot < 0) {
        Notices->ShowTableLimit();
        return false;
    }
    // The free slot's number serves as the key for both the stored data and the request, so the
    // answer can be matched with what was asked for.
    tables_.SetTableDataInfo(slot, JoinRequestOf(group));
    packets::P_RingGame_GS_Info_REQ request;
    request.si_no = group.si_no;
    request.gameOptinNo = group.game_option_No;
    request.relay_client_key = slot;
    SendQuietly(request);
    isStandby_RingGame_GS_Info = false;
    // Starts the ten seconds after which OpenGroups gives this table up.
    opened_at_ = Now();
    return true;
}

}  // namespace session
