/*
 * Registers the rows for two families of ranking requests, each with the packet that answers it.
 * Those made with By go out as the caller filled them; those made with General first get platform,
 * language and site from the host's facts, as far as they have such fields. Since each row has a
 * Reply, FindRequestRule matches it for a call with a handler, and falls back to it for one
 * without if the packet has no other row.
 */
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/ranking/venues.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"

namespace session {
namespace {

using namespace packets;

// A ranking is told in the player's language, and belongs to an edition of the program.
template <class Request>
RuleOf<Request> General(const char* name) {
    // The facts are taken when a request is filled, not when its row is registered, so a change of
    // language shows in the next request.
    return By<Request>(name).Fills([](Request& request) {
        const ClientFacts facts = Host().Facts();
        // Whatever the caller put into these fields is replaced. The test is silent: if the
        // packet's field got another name, this would still compile and leave it unfilled. It
        // relies on Request being a template parameter, since outside a template a missing member
        // in a requires expression is an error.
        if constexpr (requires { request.platform; }) request.platform = facts.platform;
        if constexpr (requires { request.lang; }) request.lang = facts.language;
        if constexpr (requires { request.site; }) request.site = facts.site;
    });
}

// NoWait takes away only the overlay: such a row still has its Reply, and the player can go on
// while the handler waits for it.
const RequestRules ranking_rows{
    By<P_PUB_Schedule_Lists_REQ>("lcs_pub_PUB_Schedule_Lists_REQ").Reply<P_PUB_Schedule_Lists_RES>(),
    By<P_PUB_Rank_List_REQ>("lcs_pub_PUB_Rank_List_REQ").Reply<P_PUB_Rank_List_RES>(),
    By<P_PUB_Ranking_List_REQ>("lcs_pub_PUB_Ranking_List_REQ").Reply<P_PUB_Ranking_List_RES>(),
    By<P_PUB_Prize_REQ>("lcs_pub_PUB_Prize_REQ").Reply<P_PUB_Prize_RES>(),
    By<P_PUB_Prize_Info_List_REQ>("lcs_pub_PUB_Prize_Info_List_REQ").Reply<P_PUB_Prize_Info_List_RES>(),
    By<P_PUB_Rank_Place_Unit_REQ>("lcs_pub_PUB_Rank_Place_Unit_REQ").Reply<P_PUB_Rank_Place_Unit_RES>(),
    By<P_PUB_Rank_User_Unit_REQ>("lcs_pub_PUB_Rank_User_Unit_REQ").Reply<P_PUB_Rank_User_Unit_RES>(),
    By<P_PUB_Rank_Place_Search_REQ>("lcs_pub_PUB_Rank_Place_Search_REQ").Reply<P_PUB_Rank_Place_Search_RES>(),
    By<P_PUB_Place_Detail_Info_REQ>("lcs_pub_PUB_Place_Detail_Info_REQ").Reply<P_PUB_Place_Detail_Info_RES>(),
    By<P_PUB_Place_Detail_Info_Past_History_REQ>("lcs_P_PUB_Place_Detail_Info_Past_History_REQ")
        .Reply<P_PUB_Place_Detail_Info_Past_History_RES>(),
    By<P_PUB_User_Info_REQ>("lcs_pub_PUB_User_Info_REQ").Reply<P_PUB_User_Info_RES>(),
    General<P_GENERAL_Ranking_List_REQ>("lcs_P_GENERAL_Ranking_List_REQ").Reply<P_GENERAL_Ranking_List_RES>(),
    General<P_GENERAL_Ranking_Info_REQ>("lcs_P_GENERAL_Ranking_Info_REQ")
        .NoWait()
        .Reply<P_GENERAL_Ranking_Info_RES>(),
    General<P_GENERAL_Ranking_Prize_List_REQ>("lcs_P_GENERAL_Ranking_Prize_List_REQ")
        .Reply<P_GENERAL_Ranking_Prize_List_RES>(),
    General<P_GENERAL_My_Rank_List_REQ>("lcs_P_GENERAL_My_Rank_List_REQ")
        .NoWait()
        .Reply<P_GENERAL_My_Rank_List_RES>(),
    General<P_GENERAL_Event_Ranking_Exists_REQ>("lcs_P_GENERAL_Event_Ranking_Exists_REQ")
        .NoWait()
        .Reply<P_GENERAL_Event_Ranking_Exists_RES>(),
    General<P_GENERAL_Event_Ranking_Exists_View_Time_REQ>("lcs_P_GENERAL_Event_Ranking_Exists_View_Time_REQ")
        .NoWait()
        .Reply<P_GENERAL_Event_Ranking_Exists_View_Time_RES>(),
    General<P_GENERAL_Ranking_Simple_List_REQ>("lcs_P_GENERAL_Ranking_Simple_List_REQ")
        .NoWait()
        .Reply<P_GENERAL_Ranking_Simple_List_RES>(),
};

}  // namespace
}  // namespace session
