/*
 * Carries what players do to one another, follow, block and chat, along with table phrases and
 * agent recommendations. The packets for following, blocking and chat are wrapped in BothWays;
 * those for phrases and recommendations are not. Following sets the pattern: unfollowing, blocking
 * and unblocking reuse its fields under numbers of their own. Each request is answered by the
 * reply numbered one higher, and 1022 is a push.
 */
#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/clubs.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Following, blocking, private chat and recommendations.
namespace packets {

// Following and blocking. Each packet has one result for each target.
struct P_Set_Follower_REQ : BothWays<Request<100, 9060>> {
    int64 user_no{};
    List<int64> target_user_nos;
    FIELDS(user_no, target_user_nos)
};

// There is no common error code. For targets 7 and 12, one entry may hold an error while the other
// does not, so check each and match it by target_user_no.
struct P_Set_Follower_RES : BothWays<Reply<100, 9061>> {
    struct _s_result {
        int64 target_user_no{};
        _e_lcs_err_t err{};
        FIELDS(target_user_no, err)
    };
    List<_s_result> results;
    FIELDS(results)
};

// These six differ from following only in their numbers, so a field added to P_Set_Follower_REQ or
// P_Set_Follower_RES reaches them all. The type alone tells which action is meant.
struct P_Set_UnFollower_REQ : BothWays<SameFields<P_Set_Follower_REQ, Request<100, 9062>>> {};
struct P_Set_UnFollower_RES : BothWays<SameFields<P_Set_Follower_RES, Reply<100, 9063>>> {};
struct P_Set_Block_REQ : BothWays<SameFields<P_Set_Follower_REQ, Request<100, 9064>>> {};
struct P_Set_Block_RES : BothWays<SameFields<P_Set_Follower_RES, Reply<100, 9065>>> {};
struct P_Set_UnBlock_REQ : BothWays<SameFields<P_Set_Follower_REQ, Request<100, 9066>>> {};
struct P_Set_UnBlock_RES : BothWays<SameFields<P_Set_Follower_RES, Reply<100, 9067>>> {};

// Private chat.
struct P_Chatting_Send_REQ : BothWays<Request<100, 9070>> {
    int64 user_no{};
    int64 target_user_no{};
    wstring message;
    FIELDS(user_no, target_user_no, message)
};

// Repeats both user numbers and the message, so a failed message can be identified from the reply
// itself.
struct P_Chatting_Send_RES : BothWays<Reply<100, 9071>> {
    int64 user_no{};
    int64 target_user_no{};
    wstring message;
    _e_lcs_err_t err{};
    FIELDS(user_no, target_user_no, message, err)
};

// The client sends neither this nor the next request.
struct P_Chatting_Content_Del_REQ : BothWays<Request<100, 9072>> {
    int64 user_no{};
    int64 target_user_no{};
    FIELDS(user_no, target_user_no)
};

struct P_Chatting_Content_Del_RES : BothWays<Reply<100, 9073>> {
    int64 user_no{};
    int64 target_user_no{};
    _e_lcs_err_t err{};
    FIELDS(user_no, target_user_no, err)
};

// Takes one string where the request above takes a single target_user_no. The reply repeats
// numstrs, which lets it be matched to the request.
struct P_Chatting_Room_Del_REQ : BothWays<Request<100, 9068>> {
    int64 user_no{};
    string numstrs;
    FIELDS(user_no, numstrs)
};

struct P_Chatting_Room_Del_RES : BothWays<Reply<100, 9069>> {
    int64 user_no{};
    string numstrs;
    _e_lcs_err_t err{};
    FIELDS(user_no, numstrs, err)
};

// Phrases for the table. The client fetches them from the web API instead.
struct P_ChatBubble_REQ : Request<100, 9084> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_ChatBubble_RES : Reply<100, 9085> {
    // One entry holds all four texts of a phrase, so choosing another text needs no new request.
    struct chat_bubble {
        int32 no{};
        wstring en;
        wstring tc;
        wstring sc;
        wstring kr;
        FIELDS(no, en, tc, sc, kr)
    };

    _e_lcs_err_t errCd{};
    List<chat_bubble> chat_bubbles;
    FIELDS(errCd, chat_bubbles)
};

struct P_Agent_Recommend_REQ : Request<100, 1023> {
    string agent_coed;
    FIELDS(agent_coed)
};

// Tells only whether the request succeeded. The recommendation itself comes in
// P_Agent_Recommend_Info_RES or P_Agent_Recommend_INFO.
struct P_Agent_Recommend_RES : Reply<100, 1024> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_Agent_Recommend_Info_REQ : Request<100, 1027> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Agent_Recommend_Info_RES : Reply<100, 1028> {
    _s_agent_recommend data;
    FIELDS(data)
};

// Has the same data as P_Agent_Recommend_Info_RES but arrives without a request, so one routine
// can take the record from either.
struct P_Agent_Recommend_INFO : Push<100, 1022> {
    _s_agent_recommend data;
    FIELDS(data)
};

}  // namespace packets
