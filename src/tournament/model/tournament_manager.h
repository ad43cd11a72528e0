#pragma once

#include <map>
#include <set>

#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "engine/data/dates.h"
#include "lobby/model/table_entry.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/session/relay_sessions.h"
#include "net/session/session_host.h"
#include "pc/link/records.h"
#include "studio/hook.h"
#include "studio/signal.h"
#include "studio/singleton.h"

namespace packets {
struct P_MTT_Registration_RES;
struct P_MTT_Registration_Poker_Chip_RES;
struct P_Option_INFO;
struct P_TGM_Level_NOTI;
}  // namespace packets

namespace tournament {

using packets::int32;
using packets::int64;

// A tournament in which the player has a seat. Its times are ticks since the year 1, on the local clock.
struct TournamentInfo : pc::LinkTournamentInfo {
    enum class MTT_BG_TYPE { MOB_LIST, MOB_INFO, PC_INFO };
    std::string name;  // not in the PC program's windows
};

// After a sign-in, for the player's tournaments.
inline studio::Hook<void()> SetRemindersAgain{"Reminders.SetAgain"};

// All that is known of tournaments and outlives a screen. The PC program's lobby process owns it, and sends
// registrations, running tournaments, live events and tags to its windows after each change of the first.
class TournamentManager : public studio::QNMonoSingleton<TournamentManager> {
public:
    using Registration = packets::_s_tour_and_table_no;
    using Tickets = packets::List<packets::P_Ticket_List_V2>;
    using Tags = packets::List<packets::_s_tag_id_name>;

    // --- Registrations. Pointers last until the next change.
    const packets::List<Registration>& GetRegistList() const { return mRegistList; }
    packets::List<int32> GetRegistTourNoList() const;
    const Registration* GetRegistInfo(int32 id) const;
    const Registration* GetRegistTournamentInfo(int32 id) const { return GetRegistInfo(id); }
    bool IsRegistTournament(int32 id) const { return GetRegistInfo(id) != nullptr; }
    bool IsPlayingTournament(int32 id) const;  // registered, and not out
    bool IsPossibleReEntry(int32 id) const;    // not all re-entries are used; also without a registration
    bool IsReEntryTournament(int32 id) const;  // an entry was confirmed, so the next one is a re-entry

    void SetRegistList(packets::List<Registration> list);
    void ClearRegistList();  // and the replies that wait below
    // One that is there only takes the entry's number, and is in the game again.
    void AddRegistList(int32 id, int32 tableNumber, bool authBuyin, int entryNumber, int reEntryCount);
    void AddRegistList(const Registration& info);  // replaces the one that is there
    void UpdateRegistList(int32 id, int entryNumber, int reEntryCount, bool isBust);
    void RemoveRegistList(int32 id);  // of several entries, only the last
    engine::Event<> RegistrationsChanged;
    engine::Event<int64> ReEntryRefused, ReEntered;  // to, or at, the table with that key

    // The last registrations for tournaments that already run. The confirmation enters the game when it
    // closes.
    std::shared_ptr<const packets::P_MTT_Registration_RES> mRegistTourInfo;
    std::shared_ptr<const packets::P_MTT_Registration_Poker_Chip_RES> mRegistPokerChipTourInfo;

    // The calls to seats whose tables aren't open, the oldest first: to tournaments that begin, and back to
    // whatever plays on without him, ring games too. SeatCalls (tournament/play) looks after them.
    struct SeatCall {
        session::TableDataInfo way;
        std::string name;            // of the game. Empty if nobody has told it
        double came_at = 0;          // real time, as the next
        double opens_until = 0;      // its table was asked for, and isn't asked for again before that
        int32 place = 0;             // which that table has taken
        bool wanted = false;         // to be opened as soon as that is possible
        bool offered = false;        // he knows of it, and isn't asked any more
        bool put_off = false;        // as he plays at a machine. When he leaves that, he is asked again
        bool keeps_wish = true;      // way.wish is under way, until he is offered the seat
        std::optional<int64> chips;  // that he still has there, as far as somebody follows it
        session::Wish Seat() const;
        bool PlaysWithoutHim() const;  // by now
    };
    std::vector<SeatCall> mEnterTourInfo;
    SeatCall* FindSeatCall(const session::Wish& seat);
    bool IsOpening(const SeatCall& call) const;
    // Those that wait for the player, the oldest first, and last those that were put off in a popup.
    std::vector<const SeatCall*> WaitingSeatCalls() const;
    engine::Event<> SeatCallsChanged;

    // What the player registers for, by the tournament's number: a sit-and-go opens as soon as he is in.
    std::map<int32, lobby::KnownTable> wanted;

    // Registers again in a second, when the table that the player was thrown out of has closed.
    void ReserveReEntryInfo(int32 tableIndex, packets::_e_si_no siNumber, int32 tourId, int32 tableNumber,
                            bool useTicket, int32 dounbleBuyinCnt);

    // --- Running tournaments
    const std::map<int32, TournamentInfo>& TourInfoDic() const { return mTourInfoDic; }
    const TournamentInfo* GetTournamentInfo(int32 id) const;
    void SetTournamentInfo(const packets::List<pc::LinkTournamentInfo>& all);
    void AddTournamentInfo(int32 id, int64 gcKey, const packets::P_TGM_Level_NOTI& noti);
    void AddTournamentInfo(int32 id, int64 gcKey, packets::uint32 tableNumber);
    void AddTournamentInfo(int64 gcKey, const packets::P_Option_INFO& option);
    void NameTournament(int64 gcKey, const std::string& name);
    void SetTournamentStart(int32 id);
    void SetStartTime(int32 id, engine::UtcTime start);  // of one that is known, as the server tells it
    void SetTournamentEnd(int32 id);
    bool IsTournamentEnd(int32 id) const;  // also one that isn't known
    void SetBreak(int32 id, bool isBreak);
    void AddInTheMoneyList(int32 id) { mInTheMoneyList.insert(id); }
    bool IsInTheMoney(int32 id) const { return mInTheMoneyList.contains(id); }

    // --- Tickets
    const Tickets& TicketList() const { return mTicketList; }
    static void REQ_TicketList();
    // Balance and tickets. What pays for an entry, or gives it back, doesn't say which of them has changed.
    static void AskForMeans();
    engine::Event<const Tickets&> OnUpdateTicketCountDelegate;
    engine::Event<> TicketsRefused;
    // How many tickets could pay an entry. `buyinRange` is buy-in and fee.
    int32 AbleTicketCount(int64 buyinRange, bool isHoldemPub, std::string_view buyinTicketName,
                          bool is2ndTournament) const;
    // The same among these, without those for pick-and-go.
    static int32 AbleTicketCount(int64 buyinRange, const Tickets& list, bool isHoldemPub,
                                 std::string_view buyinTicketName, bool is2ndTournament);
    static Tags TicketTagIndexList();  // the kinds of ticket, in the player's language

    // --- Tags
    const packets::List<packets::_s_tour_tagicon>& TagIconList() const { return mTagIconList; }
    const Tags& TagIndexList() const { return mTagIndexList; }
    void Update_TagIcons(packets::List<packets::_s_tour_tagicon> list) { mTagIconList = std::move(list); }
    void Update_TagLists(Tags list) { mTagIndexList = std::move(list); }
    std::string GetTagName(int32 id) const;  // in the player's language; empty if there is none

    // --- Live events
    const packets::List<packets::_s_live_event>& GetLiveEventList() const { return mLiveEventList; }
    void SetLiveEventList(packets::List<packets::_s_live_event> list) { mLiveEventList = std::move(list); }
    bool IsExistLeaderBoard() const { return Running(kLeaderBoard).has_value(); }
    bool IsExistLiveEvent() const { return Running(kLiveEvent).has_value(); }
    bool IsExistRakeRace() const { return Running(kRakeRace).has_value(); }
    int32 GetExistLeaderBoardEventNo() const { return Running(kLeaderBoard).value_or(0); }
    int32 GetExistRakeRaceEventNo() const { return Running(kRakeRace).value_or(0); }
    // Both answer whether a new one is still unseen.
    bool ShowLiveNewInvenList();  // the player has seen all that are scheduled
    bool CheckLiveNewInventList(packets::List<int32> list);

    // --- Background pictures. Each tournament has one text with a name for each MTT_BG_TYPE; the first
    // stays.
    void Init_MTT_BG_FileName_Dic(const packets::List<packets::_s_mtt_list_info>& list);
    void Add_MTT_BG_FileName_Dic(int32 id, std::string filename);
    std::string Get_MTT_BG_FileName(int32 id) const;
    static std::string Get_MTT_BGFileName_ByType(std::string_view fileName, TournamentInfo::MTT_BG_TYPE type);

    // --- The middle band of the lists' buy-in filter
    struct Filter {
        int64 low = 0;
        int64 middle = 0;
        int64 high = 0;
    };
    void SetFilterValue(int64 low, int64 high) { filter = {low, (low + high) / 2, high}; }
    void SetFilterValue_PokerChip(int64 low, int64 high) { filter_pokerchip = {low, (low + high) / 2, high}; }
    Filter filter, filter_pokerchip;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    enum EventKind { kLeaderBoard = 1, kLiveEvent, kRakeRace };
    std::optional<int32> Running(EventKind kind) const;
    Registration* Find(int32 id);
    TournamentInfo& InfoOf(int32 id);
    void TellOfRegistrations();
    void OnTickets(const studio::QNVariant& bag);
    engine::Routine ReEnter(packets::_e_si_no game, int32 id, bool ticket, int32 entries);

    std::map<int32, TournamentInfo> mTourInfoDic;
    packets::List<Registration> mRegistList;
    packets::List<packets::_s_live_event> mLiveEventList;
    packets::List<packets::_s_tour_tagicon> mTagIconList;
    Tags mTagIndexList;
    Tickets mTicketList;
    std::set<int32> mInTheMoneyList;
    std::map<int32, std::string> mMttBgFileNameDic;
    packets::List<int32> mLiveInventList;
};

}  // namespace tournament
