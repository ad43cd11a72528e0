/*
 * Holds the player's registrations, calls to seats, running tournaments, tickets and live events,
 * and answers questions about them from memory. Packet handlers and links put data in, and views
 * read it and listen to the events. A registration is found by its tournament number, a running
 * tournament by that number or by the key of its table, which has to be noted before options or a
 * name can reach it. Changes to single registrations end in TellOfRegistrations, which passes them
 * to the PC windows before the listeners here. Pointers handed out point into the lists
 * themselves, so they don't outlive a change.
 */
#include "tournament/model/tournament_manager.h"

#include "app/lives.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "app/text/texts.h"
#include "commands/pc_windows.h"
#include "engine/content/terms.h"
#include "net/packets/game/table_state.h"
#include "net/packets/game/tournament.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/packets/web/news_seen.h"
#include "net/session/send.h"
#include "pc/link/messages/tournaments.h"
#include "platform_sdk/services/local_push_manager.h"
#include "tournament/model/currencies.h"
#include "tournament/model/offer.h"
#include "tournament/model/pc_hooks.h"

namespace tournament {
namespace {

constexpr const char* PLAYERPREF_KEY_LIVESEENLIST = "LiveSeenList";
constexpr int kNamedTicket = 3, kPickAndGoTicket = 4;  // of _ticket_buyin

int64 TicksNow() { return engine::TicksSinceYear1(app::GetCurrentUTCTime()); }

bool IsFor(bool poker_chips, const packets::P_Ticket_List_V2& ticket) {
    return IsForPokerChips(ticket) == poker_chips;
}

// Gives the whole count of a ticket that pays, else 0. By name, only the kind and the name decide,
// and the cost is ignored. By cost, the value must match exactly: a ticket for 500 doesn't pay an
// entry of 400. A cost below 1 matches nothing, so tickets without a value don't count for a free
// entry.
int32 TicketsThatPay(const packets::P_Ticket_List_V2& ticket, int64 cost, bool by_name,
                     std::string_view name) {
    const bool pays = by_name ? ticket._ticket_buyin == kNamedTicket && ticket._ticket_name == name
                              : ticket._ticket_buyin_value == cost && cost >= 1 && ticket._ticket_use != 1;
    return pays ? ticket._ticket_cnt : 0;
}

packets::NewsManager SeenLiveEvents() {
    return packets::NewsManager(engine::StoredPreferences(), PLAYERPREF_KEY_LIVESEENLIST);
}

}  // namespace

// The registrations go with the link.
void TournamentManager::OnCreated() {
    app::PlayerGone.Add(this, [this] {
        mTourInfoDic.clear();
        mTicketList.clear();
        mInTheMoneyList.clear();
    });
    // The server names tickets in the player's language.
    engine::Terms::Changed().Add(this, [this] {
        // An empty list holds no names to translate, so nothing is asked for then.
        if (!mTicketList.empty()) session::SendQuietly(packets::P_TicketBox_REQ_V2{});
    });
}

// The listener is there only between OnShown and OnHidden. Tickets that are signalled outside that
// time don't reach mTicketList.
void TournamentManager::OnShown() {
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateTicket, this,
                                                &TournamentManager::OnTickets);
}

void TournamentManager::OnHidden() {
    // Unlike OnShown this allows for a signal manager that has no instance, as then there is no
    // listener to remove.
    if (const auto signals = app::SignalManager::Instance())
        signals->RemoveListener(app::ESignal::UpdateTicket, this, &TournamentManager::OnTickets);
}

// --- Registrations

packets::List<int32> TournamentManager::GetRegistTourNoList() const {
    packets::List<int32> numbers;
    for (const Registration& one : mRegistList) numbers.push_back(one.tour_no);
    return numbers;
}

// The cast is sound because this method isn't const, so the list it points into may be changed.
// Adding to the list or erasing from it makes the pointer invalid.
TournamentManager::Registration* TournamentManager::Find(int32 id) {
    return const_cast<Registration*>(GetRegistInfo(id));
}

const TournamentManager::Registration* TournamentManager::GetRegistInfo(int32 id) const {
    const auto found = std::ranges::find(mRegistList, id, &Registration::tour_no);
    return found == mRegistList.end() ? nullptr : &*found;
}

bool TournamentManager::IsPlayingTournament(int32 id) const {
    const Registration* one = GetRegistInfo(id);
    return one && !one->is_bust_out;
}

bool TournamentManager::IsPossibleReEntry(int32 id) const {
    const Registration* one = GetRegistInfo(id);
    // With re_entry_cnt 2, entries 0, 1 and 2 may be followed by another, and entry 3 may not.
    return !one || one->last_entry_no <= one->re_entry_cnt;
}

bool TournamentManager::IsReEntryTournament(int32 id) const {
    const Registration* one = GetRegistInfo(id);
    return one && one->last_entry_no >= 1;
}

// Replaces the list as a whole. The local pushes are first cut down to the tournaments in the new
// list, and then the reminders are set again. Child processes leave both to the main one, but they
// still tell their listeners.
void TournamentManager::SetRegistList(packets::List<Registration> list) {
    mRegistList = std::move(list);
    if (!app::ProcessRole::IsChild()) {
        orvane::LocalPushManager::Instance()->KeepTournamentLocalPush(GetRegistTourNoList());
        if (!mRegistList.empty()) SetRemindersAgain();
    }
    TellOfRegistrations();
}

// The seat calls are emptied along with the registrations, so the listeners of both events are
// told.
void TournamentManager::ClearRegistList() {
    mRegistList.clear();
    mRegistTourInfo = nullptr;
    mRegistPokerChipTourInfo = nullptr;
    mEnterTourInfo.clear();
    RegistrationsChanged.Raise();
    SeatCallsChanged.Raise();
}

// The table, the buy-in flag and the re-entry count given here are used only for a new
// registration. For a known one the copy of the old entry overwrites them, and only the entry
// number and the bust flag are set afterwards, so that order matters.
void TournamentManager::AddRegistList(int32 id, int32 tableNumber, bool authBuyin, int entryNumber,
                                      int reEntryCount) {
    Registration entry{.tour_no = id,
                       .table_no = tableNumber,
                       .author = authBuyin,
                       .re_entry_cnt = packets::int8(reEntryCount)};
    if (const Registration* known = GetRegistInfo(id)) entry = *known;
    entry.last_entry_no = packets::int8(entryNumber);
    entry.is_bust_out = false;
    AddRegistList(entry);
}

// Keeps one entry for each tournament number. A known one is replaced where it stands, so the
// order of the list doesn't change.
void TournamentManager::AddRegistList(const Registration& info) {
    if (Registration* known = Find(info.tour_no))
        *known = info;
    else
        mRegistList.push_back(info);
    TellOfRegistrations();
}

void TournamentManager::UpdateRegistList(int32 id, int entryNumber, int reEntryCount, bool isBust) {
    Registration* known = Find(id);
    // An unknown tournament isn't added here, and nobody is told.
    if (!known) return;
    known->last_entry_no = packets::int8(entryNumber);
    known->re_entry_cnt = packets::int8(reEntryCount);
    known->is_bust_out = isBust;
    TellOfRegistrations();
}

void TournamentManager::RemoveRegistList(int32 id) {
    const auto found = std::ranges::find(mRegistList, id, &Registration::tour_no);
    if (found == mRegistList.end()) return;
    // Entry 0 or 1 is the only one, so the registration goes, and its local push with it. After
    // entry 3 the number falls to 2, and the player stays registered with his push in place.
    if (found->last_entry_no < 2) {
        mRegistList.erase(found);
        if (!app::ProcessRole::IsChild()) orvane::LocalPushManager::Instance()->CancelTournamentLocalPush(id);
    } else {
        --found->last_entry_no;
    }
    TellOfRegistrations();
}

// Every caller must have finished its change first, since both the windows and the listeners read
// the list at once. Where there is no lobby window object, only the event is raised.
void TournamentManager::TellOfRegistrations() {
    if (commands::PcWindows* windows = commands::PcWindows::OfLobby()) windows->SendTournaments();
    RegistrationsChanged.Raise();
}

// A table's process can't register by itself. It passes the request to the lobby's process, with
// its window key, and does nothing more. Elsewhere the routine starts here, and the table's index
// and number aren't needed.
void TournamentManager::ReserveReEntryInfo(int32 tableIndex, packets::_e_si_no siNumber, int32 tourId,
                                           int32 tableNumber, bool useTicket, int32 dounbleBuyinCnt) {
    if (app::ProcessRole::IsTable())
        return Send_P_ReEntry_REQ_PC({session::LobbyProcess->WindowKey(), tableIndex, siNumber, tourId,
                                      tableNumber, useTicket, dounbleBuyinCnt});
    Start(ReEnter(siNumber, tourId, useTicket, dounbleBuyinCnt));
}

// The parameters are values and not references, because the routine goes on after the caller has
// returned.
engine::Routine TournamentManager::ReEnter(packets::_e_si_no game, int32 id, bool ticket, int32 entries) {
    co_await engine::Seconds(1);
    // An open table of this tournament already has its place. Otherwise one must be found, and
    // without it the routine ends and no registration is sent.
    if (!IsTableOpen(id) && !PlaceForTournament(true)) co_return;
    SendRegistration({.table = {.game = game, .tournament = id}, .start_time = 0}, entries, ticket);
}

// --- Calls to seats

session::Wish TournamentManager::SeatCall::Seat() const {
    using session::Wish;
    // The tournament's number takes precedence over the table's. Two calls to one tournament are
    // therefore the same seat, even if they name different tables.
    const int32 tournament = way._tournamentNumber;
    return tournament != 0 ? Wish::Tournament(tournament)
                           : Wish::Table(way._connectGameType, way._tableNumber);
}

// A call that came at 100 seconds gives true once the clock is past 110. Real time is used on both
// sides, so came_at must be taken from the same clock.
bool TournamentManager::SeatCall::PlaysWithoutHim() const {
    constexpr double kToFirstHand = 10;  // seconds from the call
    return engine::World::Get().clock.RealTime() - came_at > kToFirstHand;
}

// Seats are compared by the wish each call yields, and the first match is returned. The pointer is
// into the vector, so adding or removing a call makes it invalid.
TournamentManager::SeatCall* TournamentManager::FindSeatCall(const session::Wish& seat) {
    const auto found = std::ranges::find(mEnterTourInfo, seat, &SeatCall::Seat);
    return found == mEnterTourInfo.end() ? nullptr : &*found;
}

// Either reason is enough: the time allowed for the table that was asked for isn't over, or the
// lobby still has the wish under way.
bool TournamentManager::IsOpening(const SeatCall& call) const {
    return call.opens_until > engine::World::Get().clock.RealTime() || lobby::IsUnderWay(call.Seat());
}

std::vector<const TournamentManager::SeatCall*> TournamentManager::WaitingSeatCalls() const {
    std::vector<const SeatCall*> waiting;
    for (const SeatCall& call : mEnterTourInfo) {
        // A wanted call opens by itself while there is room, so the player needn't act. Without
        // room it counts as waiting like the others.
        const bool comes = call.wanted && !HasNoRoomForTable();
        if (!comes && !IsOpening(call)) waiting.push_back(&call);
    }
    // False sorts before true, and a stable sort keeps the order of arrival within each group. If
    // A was offered and B and C came later without an offer, the result is B, C, A.
    std::ranges::stable_sort(waiting, {}, &SeatCall::offered);
    return waiting;
}

// --- Running tournaments

const TournamentInfo* TournamentManager::GetTournamentInfo(int32 id) const {
    const auto found = mTourInfoDic.find(id);
    return found == mTourInfoDic.end() ? nullptr : &found->second;
}

// Creates the entry if there is none, so callers that must not add a tournament have to ask
// GetTournamentInfo first.
TournamentInfo& TournamentManager::InfoOf(int32 id) {
    TournamentInfo& info = mTourInfoDic[id];
    info.tournamentID = id;
    return info;
}

void TournamentManager::SetTournamentInfo(const packets::List<pc::LinkTournamentInfo>& all) {
    // The old map is moved out, so a tournament that the message doesn't list is forgotten. The
    // old entries are needed only for the break flag below.
    const auto known = std::exchange(mTourInfoDic, {});
    for (const pc::LinkTournamentInfo& sent : all) {
        TournamentInfo& info = mTourInfoDic[sent.tournamentID] = {sent};
        const auto own = known.find(sent.tournamentID);
        if (own == known.end()) continue;
        info.isBreakTime |= own->second.isBreakTime;  // only the table's window learns of breaks
    }
}

// The level's data replaces the old as one set. The intervals are as the packet gave them, and
// blindCountingStartTime records when they were taken over, so that the time since then can be
// worked out.
void TournamentManager::AddTournamentInfo(int32 id, int64 gcKey, const packets::P_TGM_Level_NOTI& noti) {
    const auto& level = noti._levelInfo;
    TournamentInfo& info = InfoOf(id);
    info.tableGCKey = gcKey;
    info.currentLevel = level._curLevel;
    info.currentBlindsTime = level._curInterval;
    info.blindsTime = level.curBlindInterval;
    info.smallBlind = level._curSB;
    info.bigBlind = level._curBB;
    info.ante = level._curAnte;
    info.nextLevel = level._nextLevel;
    info.nextBlindsTime = level._nextInterval;
    info.nextSmallBlind = level._nextSB;
    info.nextBigBlind = level._nextBB;
    info.nextAnte = level._nextAnte;
    info.isNextBreakTime = level.nextIsBreakTime;
    info.blindCountingStartTime = TicksNow();
}

// A key of 0 means that no table is linked. The loop may also clear this tournament's own key, so
// the new one has to be set after it.
void TournamentManager::AddTournamentInfo(int32 id, int64 gcKey, packets::uint32 tableNumber) {
    // Keys are used again: the next table's options must not reach the tournament that had this one.
    for (auto& [other, info] : mTourInfoDic)
        if (info.tableGCKey == gcKey) info.tableGCKey = 0;
    TournamentInfo& info = InfoOf(id);
    info.tableGCKey = gcKey;
    info.tableNumber = tableNumber;
}

// The table's key is the only link from these options to a tournament, so one of the overloads
// with a number must have stored it before. An unknown key changes nothing. The key must be that
// of a real table, since entries without one hold 0.
void TournamentManager::AddTournamentInfo(int64 gcKey, const packets::P_Option_INFO& option) {
    for (auto& [id, info] : mTourInfoDic) {
        if (info.tableGCKey != gcKey) continue;
        info.type = option.tour_type;
        info.siNumber = option.si_no;
        info.smallBlind = option._long_SBlindChip;
        info.bigBlind = option._long_BBlindChip;
        info.ante = option._long_AnteChip;
    }
}

// Like the options, the name finds its tournament by the table's key, and is dropped if no entry
// has that key.
void TournamentManager::NameTournament(int64 gcKey, const std::string& name) {
    for (auto& [id, info] : mTourInfoDic)
        if (info.tableGCKey == gcKey) info.name = name;
}

// Adds the tournament if it isn't known, and takes this moment as its start. SetStartTime can
// replace that later.
void TournamentManager::SetTournamentStart(int32 id) {
    InfoOf(id).isTournamentEnd = false;
    InfoOf(id).tounamentStartTime = TicksNow();
}

void TournamentManager::SetStartTime(int32 id, engine::UtcTime start) {
    // Without this test InfoOf would add a tournament that the player has no seat in.
    if (!GetTournamentInfo(id)) return;
    InfoOf(id).tounamentStartTime = engine::TicksSinceYear1(start);
}

void TournamentManager::SetTournamentEnd(int32 id) {
    InfoOf(id).isTournamentEnd = true;
    InfoOf(id).tounamentEndTime = TicksNow();
}

bool TournamentManager::IsTournamentEnd(int32 id) const {
    const TournamentInfo* info = GetTournamentInfo(id);
    return !info || info->isTournamentEnd;
}

void TournamentManager::SetBreak(int32 id, bool isBreak) {
    InfoOf(id).isBreakTime = isBreak;
    // The announced break is now the current one. The end of a break leaves the flag alone, as it
    // may speak of a later one.
    if (isBreak) InfoOf(id).isNextBreakTime = false;
}

// --- Tickets

void TournamentManager::REQ_TicketList() { session::Send(packets::P_TicketBox_REQ_V2{}); }

void TournamentManager::AskForMeans() {
    session::SendQuietly(packets::P_Get_Balance_REQ{});
    session::SendQuietly(packets::P_TicketBox_REQ_V2{});
}

void TournamentManager::OnTickets(const studio::QNVariant& bag) {
    const Tickets* tickets = bag.GetObject<Tickets>("info_res");
    // A signal without the list leaves the old tickets as they are, and raises nothing.
    if (!tickets) return;
    mTicketList = *tickets;
    OnUpdateTicketCountDelegate.Raise(mTicketList);
}

// isHoldemPub decides what is compared: the ticket's name if true, buyinRange if false. For a cost
// of 1100, two tickets of 1100 in one entry, three in another and four of 500 give 5.
int32 TournamentManager::AbleTicketCount(int64 buyinRange, bool isHoldemPub, std::string_view buyinTicketName,
                                         bool is2ndTournament) const {
    int32 count = 0;
    for (const auto& ticket : mTicketList)
        if (IsFor(is2ndTournament, ticket))
            count += TicketsThatPay(ticket, buyinRange, isHoldemPub, buyinTicketName);
    return count;
}

int32 TournamentManager::AbleTicketCount(int64 buyinRange, const Tickets& list, bool isHoldemPub,
                                         std::string_view buyinTicketName, bool is2ndTournament) {
    int32 count = 0;
    // The extra test matters only when matching by cost, as a match by name already demands
    // another kind of ticket.
    for (const auto& ticket : list)
        if (ticket._ticket_buyin != kPickAndGoTicket && IsFor(is2ndTournament, ticket))
            count += TicketsThatPay(ticket, buyinRange, isHoldemPub, buyinTicketName);
    return count;
}

// Each id is the term's position, from 0 to 3. Changing the order of the terms therefore changes
// what an id stands for.
TournamentManager::Tags TournamentManager::TicketTagIndexList() {
    Tags kinds;
    for (const char* term : {"common_normal", "filter_satellite", "krv_ticketbox_liveevent", "common_png"})
        kinds.push_back({.id = int32(kinds.size()), .name = engine::Terms::Text(term)});
    return kinds;
}

// --- Tags, live events, pictures

std::string TournamentManager::GetTagName(int32 id) const {
    const auto found = std::ranges::find(mTagIndexList, id, &packets::_s_tag_id_name::id);
    return found == mTagIndexList.end() ? "" : app::GetParseLocalizeText(found->name);
}

// The start belongs to the event and the end doesn't: one from 100 to 200 runs at 100 and at 199,
// but not at 200. If several of a kind run, the first in the list is taken.
std::optional<int32> TournamentManager::Running(EventKind kind) const {
    const int64 now = engine::UnixSeconds(app::GetCurrentUTCTime());
    for (const auto& event : mLiveEventList)
        if (event.type == kind && event.start_time <= now && now < event.end_time) return event.type_value;
    return {};
}

bool TournamentManager::ShowLiveNewInvenList() {
    packets::NewsManager seen = SeenLiveEvents();
    // Times aren't looked at, so events that haven't begun are marked as seen too. Number 0 is
    // left out.
    for (const auto& event : mLiveEventList)
        if (event.type == kLiveEvent && event.type_value != 0) seen.AddNewInvenList(event.type_value);
    // Compares with the list that CheckLiveNewInventList stored last. If that is empty, nothing is
    // unseen and the answer is false.
    return !std::ranges::all_of(mLiveInventList, [&](int32 number) { return seen.IsCotainNews(number); });
}

bool TournamentManager::CheckLiveNewInventList(packets::List<int32> list) {
    mLiveInventList = std::move(list);
    return SeenLiveEvents().CheckNewInventList(mLiveInventList);
}

void TournamentManager::Init_MTT_BG_FileName_Dic(const packets::List<packets::_s_mtt_list_info>& list) {
    mMttBgFileNameDic.clear();
    for (const auto& one : list) Add_MTT_BG_FileName_Dic(one.data.tournament_id, one.data.bg_filename);
}

// emplace doesn't overwrite, so a changed name for a known tournament takes effect only after Init
// has cleared the map.
void TournamentManager::Add_MTT_BG_FileName_Dic(int32 id, std::string filename) {
    mMttBgFileNameDic.emplace(id, std::move(filename));
}

std::string TournamentManager::Get_MTT_BG_FileName(int32 id) const {
    const auto found = mMttBgFileNameDic.find(id);
    return found == mMttBgFileNameDic.end() ? "" : found->second;
}

std::string TournamentManager::Get_MTT_BGFileName_ByType(std::string_view fileName,
                                                         TournamentInfo::MTT_BG_TYPE type) {
    // The cast turns a negative value into a huge one, so this one comparison rejects both ends of
    // the range.
    if (size_t(type) > size_t(TournamentInfo::MTT_BG_TYPE::PC_INFO)) return "";
    // Each turn drops one name and its comma. For "a,b,c" and MOB_INFO, which is 1, "a," goes and
    // "b" is returned. A text with too few names gives an empty string.
    for (int skipped = 0; skipped < int(type); ++skipped) {
        const size_t comma = fileName.find(',');
        if (comma == fileName.npos) return "";
        fileName.remove_prefix(comma + 1);
    }
    return std::string(fileName.substr(0, fileName.find(',')));
}

}  // namespace tournament
