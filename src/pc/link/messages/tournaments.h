#pragma once

#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/shared/enums.h"
#include "pc/link/fields.h"
#include "pc/link/records.h"

// The player's tournaments, and entering one again.
namespace pc {

struct P_Tournament_Data_INFO_PC {
    List<packets::_s_tour_and_table_no> _registLists;
    List<packets::_s_live_event> _liveEventLists;
    List<packets::_s_tag_id_name> _tagList;
    List<LinkTournamentInfo> _dicTournamentInfo;  // no keys travel: each entry's is its tournamentID
    TO_WINDOW(_registLists, _liveEventLists, _tagList, _dicTournamentInfo)
    static constexpr Traits kTraits{.without = "currency", .hides_cover = true};
};

struct P_SpinAndGo_INFO_PC {
    int32 _timeAttackUniqueNumber{};
    int32 _currentPoint{};
    int32 _rankPoint{};
    int32 _state{};
    LinkText _endTime;
    float32 _checkStartTime{};
    TO_WINDOW(_timeAttackUniqueNumber, _currentPoint, _rankPoint, _state, _endTime, _checkStartTime)
};

// Has the lobby reserve a re-entry. Nothing goes to a server.
struct P_ReEntry_REQ_PC {
    int64 _gcKey{};
    int32 _tableIndex{};
    packets::_e_si_no _si_number{};
    int32 _tournamentID{};
    int32 _tableNumber{};
    int32 _useTicket{};
    int32 _dounbleBuyinCnt{};
    TO_LOBBY(_gcKey, _tableIndex, _si_number, _tournamentID, _tableNumber, _useTicket, _dounbleBuyinCnt)
};

// The player has read how the tournament ended for them, and goes on watching it.
struct P_Result_Read_INFO_PC {
    int64 _gcKey{};
    TO_LOBBY(_gcKey)
};

// Goes to every window. Only the one with this key may buy in.
struct P_ReEntry_LobbyToTable_REQ_PC {
    int64 _gcKey{};
    packets::_e_currency _currency{};
    int32 _doubbleBuyin{};  // 1 or 2 entries
    int32 _useTicket{};
    TO_WINDOW(_gcKey, _currency, _doubbleBuyin, _useTicket)
};

// The lobby has asked again for the game server of a table whose relay session dropped.
struct P_MTT_ReEntry_RES_PC {
    int64 _gcKey{};
    TO_WINDOW(_gcKey)
};

// The lobby doesn't send the window's registration: an earlier one for that tournament is unanswered.
struct P_Registration_Pending_NOTI_PC {
    TO_WINDOW()
    static constexpr Traits kTraits{.hides_cover = true};
};

// No further table window can be opened.
struct P_MTT_Enter_Fail_NOTI_PC {
    TO_WINDOW()
};

}  // namespace pc
