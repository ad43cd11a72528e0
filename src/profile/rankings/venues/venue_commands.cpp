// What the servers of rankings and venues tell the client by themselves.
#include "app/account/account_manager.h"
#include "commands/command_manager.h"
#include "commands/command_row.h"
#include "commands/lobby/settings_calls.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/shared/clubs.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "profile/rankings/venues/pub_rank_popup.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace rankings {
namespace {

using namespace packets;
using app::AccountManager;
using app::DataManager;
using commands::For;

// Packets carry player numbers unsigned, so the account's number is cast once here for the
// requests below.
uint64 PlayerNumber() { return uint64(AccountManager::Instance()->userNumber); }

// 1: the player belongs to a venue, 2: it has refused, 0: neither.
void SetRecommendation(int32 recommend) {
    // While no recommendation info has been stored there is nothing to update, and the call does
    // nothing.
    auto& info = DataManager::Instance()->AgentRecommendInfo;
    if (!info) return;
    // The record is copied, changed and swapped in, not edited in place. Whoever still holds the
    // earlier pointer keeps a record that doesn't change under them.
    auto changed = std::make_shared<_s_agent_recommend>(*info);
    changed->recommend = recommend;
    info = std::move(changed);
}

// The box waits until the player is in the lobby, where LobbyEntry looks at the flag.
bool TellInLobby(bool DataManager::*flag, const char* term) {
    // In the lobby the flag is cleared and the box opens at once. In another scene the flag is set
    // instead and the result is false, so a caller can tell that the player hasn't been told yet.
    const bool in_lobby = ui::Host().Scene() == ui::SceneType::Lobby;
    (*DataManager::Instance()).*flag = !in_lobby;
    if (in_lobby) commands::TellTerm(term);
    return in_lobby;
}

// Fetches name and icon of the venue whose number is in placeID, so placeID must be set before the
// call. A failed or absent reply leaves the old name and icon.
void ReloadVenue() {
    P_PUB_Place_Detail_Info_REQ request;
    request.request_user_no = PlayerNumber();
    request.pub_user_no = uint64(AccountManager::Instance()->placeID);
    const auto take = [](const P_PUB_Place_Detail_Info_RES* reply) {
        // The reply comes as a pointer that may be null, so it is tested before its error is read.
        if (!reply || !Succeeded(reply->err)) return;
        // Screens ask for other venues.
        if (int64_t(reply->pub_user_no) != AccountManager::Instance()->placeID) return;
        // By now the numbers match. If placeID changed while the request was under way, say to -1
        // after a withdrawal, the late reply has been dropped above and can't bring the old name
        // back.
        AccountManager::Instance()->placeName = reply->pub_name;
        AccountManager::Instance()->placeIconName = reply->icon;
    };
    session::NetworkManager::Instance()->Start(session::AskInTurn(request, take, {.quiet = true}));
}

// Asks the server which venue the player belongs to, with the player as both the one who asks and
// the one asked about. A known venue leads on to ReloadVenue for its name and icon.
void ReloadMembership() {
    P_PUB_User_Info_REQ request;
    request.request_user_no = request.user_no = PlayerNumber();
    const auto take = [](const P_PUB_User_Info_RES& reply) {
        int64_t& venue = AccountManager::Instance()->placeID;
        // This error is an answer, not a failure: the player is in no venue, and placeID becomes
        // -1. After other errors placeID keeps its value, so a failed request doesn't end a
        // membership.
        if (reply.err == _e_lcs_err_t::does_not_exist_user) {
            venue = -1;
        } else if (Succeeded(reply.err)) {
            venue = int64_t(reply.place_user_no);
            // Number 0 is stored but names no venue, so neither the recommendation nor the details
            // are touched.
            if (venue <= 0) return;
            SetRecommendation(1);
            ReloadVenue();
        }
    };
    session::SendQuietly(request, commands::CommandManager::Instance().Get(), take);
}

// Keeps the account in step with what the server reports about the player's membership. A join or
// a changed venue is followed by a request for the new data, as the notice itself isn't read for
// it; a withdrawal needs no request.
void OnMembership(const P_PUB_NOTIFY& notice) {
    switch (notice.type) {
        case _e_noti_type::pub_join:
            // Set at once, without waiting for the reply. ReloadMembership sets placeID later, and
            // sets the 1 again when a venue is confirmed.
            SetRecommendation(1);
            commands::SuccessJoinPub();
            ReloadMembership();
            break;
        case _e_noti_type::place_withdrawal:
            // Otherwise its line would stay in the rankings.
            AccountManager::Instance()->placeID = -1;
            // Name and icon go together with the number, and before the tab is refreshed, so that
            // it can't draw the venue that was left.
            AccountManager::Instance()->placeName.clear();
            AccountManager::Instance()->placeIconName.clear();
            SetRecommendation(0);
            commands::RefreshAccountTab();
            TellInLobby(&DataManager::Check_Pub_out, "setting_agentcode_input_expulsion");
            break;
        case _e_noti_type::place_info_modify:
            commands::SuccessJoinPub();
            ReloadMembership();
            break;
        case _e_noti_type::join_reject:
            // Away from the lobby this stops after raising the flag: neither the 2 nor
            // RejectJoinPub follows here. A withdrawal differs, as its account data is cleared in
            // whatever scene the player is.
            if (!TellInLobby(&DataManager::Check_JoinReject, "setting_agentcode_input_deny")) break;
            SetRecommendation(2);
            commands::RejectJoinPub();
            break;
        default:
            break;
    }
}

// Matters only while the ranking popup is open and a schedule starts. Other status types are
// ignored.
void OnSchedule(const P_PUB_Schedule_Status_NOTIFY& notice) {
    const auto popup = ui::PopupManager::Instance()->Find<PubRankPopup>();
    if (popup && notice.type == _e_status_type::start) popup->NowUpdate();
}

// Ties packet types to their handling. The two notices have handlers in this namespace, and the
// rest are replies.
const commands::Rows ranking_rows{
    For<P_PUB_NOTIFY>().Does(OnMembership),
    For<P_PUB_Schedule_Status_NOTIFY>().Does(OnSchedule),
    // The program asks for these by itself.
    For<P_GENERAL_Event_Ranking_Exists_RES>().SilentErrors(),
    For<P_GENERAL_Event_Ranking_Exists_View_Time_RES>().SilentErrors(),
    For<P_PUB_User_Info_RES>().SilentErrors(),
    // Screens take the replies that they ask for. What nobody waits for only says what went wrong.
    For<P_GENERAL_My_Rank_List_RES>(),
    For<P_GENERAL_Ranking_Info_RES>(),
    For<P_GENERAL_Ranking_List_RES>(),
    For<P_GENERAL_Ranking_Prize_List_RES>(),
    For<P_GENERAL_Ranking_Simple_List_RES>(),
    For<P_PUB_Place_Detail_Info_Past_History_RES>(),
    For<P_PUB_Place_Detail_Info_RES>(),
    For<P_PUB_Prize_Info_List_RES>(),
    For<P_PUB_Prize_RES>(),
    For<P_PUB_Ranking_List_RES>(),
    For<P_PUB_Rank_List_RES>(),
    For<P_PUB_Rank_Place_Search_RES>(),
    For<P_PUB_Rank_Place_Unit_RES>(),
    For<P_PUB_Rank_User_Unit_RES>(),
    For<P_PUB_Schedule_Lists_RES>(),
};

}  // namespace
}  // namespace rankings
