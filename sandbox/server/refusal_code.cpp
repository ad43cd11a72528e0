/*
 * Chooses the error code for a request that is to be refused. The reply's own fields decide
 * whether there can be a code at all; then a request listed here gets its particular reason, and
 * the rest get the general server error of their side.
 */
#include "sandbox/server/refusal_code.h"

#include <map>

#include "net/packets/game/connection.h"
#include "net/packets/game/seating.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/shared/errors.h"
#include "sandbox/server/replies.h"

namespace sandbox {
namespace {

using namespace packets;
using Lobby = _e_lcs_err_t;
using Game = _e_gcs_err_t;

// Segments from here on take their codes from the lobby's enum, lower ones from the game's.
constexpr uint32_t kFirstLobbySegment = 100;

// All others fail by a fault of the server's own.
const std::map<uint32_t, int32_t> kOwnCodes{
    {P_RingGame_GS_Info_REQ::kPid, int(Lobby::group_view_no_gs)},
    {P_RingGame_Table_Move_GS_Info_REQ::kPid, int(Lobby::group_view_no_gs)},
    {P_MTT_Tour_Enter_REQ::kPid, int(Lobby::tour_no_not_gs_info)},
    {P_MTT_Registration_REQ::kPid, int(Lobby::maximum_member_tournaments)},
    {P_MTT_Registration_Poker_Chip_REQ::kPid, int(Lobby::maximum_member_tournaments)},
    {P_MTT_Registration_Cancel_REQ::kPid, int(Lobby::tour_start_1minute)},
    {P_Connect_REQ::kPid, int(Game::overflow_table_max_user)},
    {P_Seat_REQ::kPid, int(Game::not_empty_seat)},
    {P_Registration_REQ::kPid, int(Game::sng_reg_fail_start)},
    {P_Close_REQ::kPid, int(Game::common_invalid_request)},
};

}  // namespace

int32_t RefusalCode(uint32_t request) {
    const auto reply = EmptyReply(request);
    // The code is set on a throwaway reply just to learn whether it has such a field.
    if (!reply || !SetCode(*reply, 0)) return 0;
    if (const auto own = kOwnCodes.find(request); own != kOwnCodes.end()) return own->second;
    // The segment is the upper half of the id: a request in segment 21 gets the game's code, one
    // in 101 the lobby's.
    return request >> 16 < kFirstLobbySegment ? int(Game::common_server) : int(Lobby::common_server);
}

}  // namespace sandbox
