/*
 * Changes what the player is to others in two ways: Request sends a packet for many players to the
 * lobby server, whose results are handled by TakeResults, and Post asks the messenger service
 * about one player. On success both lead to TellRelation, which raises the event here and passes
 * it to the other windows. The table kSteps holds the new relation of each step and the codes that
 * mean a full list.
 */
#include "social/model/relations.h"

#include "app/account/account_manager.h"
#include "app/text/errors.h"
#include "net/session/send.h"
#include "social/model/messenger.h"

namespace social {
namespace {

using packets::_e_lcs_err_t;

// What a step asks of the service, which relation it leads to, and how a full list is reported.
// Where full_term is null the two codes stay 0 and mustn't be compared, or a result of 0 would
// pass for a full list.
struct StepRow {
    Messenger operation;
    Relation then;
    int32 full_for_service = 0;  // the codes of a list that takes no more
    int32 full_for_server = 0;
    const char* full_term = nullptr;
};
// In the order of RelationStep, as RowOf takes the step as the index; a new step needs its row at
// the same place. The service and the server have different codes for the same case: for Block,
// -20102 and -5801 show the same term.
constexpr StepRow kSteps[] = {
    {Messenger::Follow, kFollowed, -20101, -5802, "krv_gamefriend_add_error"},
    {Messenger::Unfollow, kStranger},
    {Messenger::Block, kBlocked, -20102, -5801, "krv_gamefriend_block_error"},
    {Messenger::Release, kStranger},
};
constexpr int32 kHasWithdrawn = -6001;  // the other player's account is closed

const StepRow& RowOf(RelationStep step) { return kSteps[size_t(step)]; }

void ShowFailure(const char* term) {
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text(term), 2.5, app::Toast::Icon::Fail);
}

// Packet can be any request with the fields user_no and target_user_nos.
template <class Packet>
void SendTo(std::vector<int64> users) {
    Packet request;
    request.user_no = app::AccountManager::Instance()->userNumber;
    request.target_user_nos = std::move(users);
    session::Send(request);
}

}  // namespace

void TellRelation(int64 user, int relation) {
    RelationChanged.Raise(user, relation);
    TellLobbyOfRelation(user, relation);
    TellWindowsOfRelation(user, relation);
}

void Request(RelationStep step, std::vector<int64> users) {
    if (users.empty()) return;
    switch (step) {
        case RelationStep::Follow:
            return SendTo<packets::P_Set_Follower_REQ>(std::move(users));
        case RelationStep::Unfollow:
            return SendTo<packets::P_Set_UnFollower_REQ>(std::move(users));
        case RelationStep::Block:
            return SendTo<packets::P_Set_Block_REQ>(std::move(users));
        case RelationStep::Release:
            return SendTo<packets::P_Set_UnBlock_REQ>(std::move(users));
    }
}

void Post(RelationStep step, int64 user, engine::Ref<engine::Tracked> owner, std::function<void(bool)> done) {
    // The change outlives the screen that asked, and so does what the others are told of it.
    const engine::Ref<engine::Tracked> program(ui::PopupManager::Instance().Get());
    Ask(RowOf(step).operation, With(user), program, [=](const app::FormReply& reply) {
        const StepRow& row = RowOf(step);
        if (reply)
            TellRelation(user, row.then);
        else if (row.full_term && reply.result == row.full_for_service)
            ShowFailure(row.full_term);
        // The owner is tested when the reply arrives, not when it was asked. Without an owner,
        // done isn't called at all.
        if (owner && done) done(bool(reply));
    });
}

void TakeResults(RelationStep step, const RelationResults& results) {
    const StepRow& row = RowOf(step);
    // Only Follow and Block have a full_term, so a refused Unfollow or Release shows no message
    // here.
    const bool tells = row.full_term;  // of those that are given up, the lists tell
    for (const auto& [user, code] : results) {
        if (tells && int32(code) == kHasWithdrawn) return ShowFailure("withdrawal_state");
        if (tells && int32(code) == row.full_for_server) return ShowFailure(row.full_term);
        if (Succeeded(code))
            TellRelation(user, row.then);
        else if (tells)
            app::ShowError(code, "P_Set_Follower_RES");
    }
}

void TellChatRefusal(const packets::P_Chatting_Send_RES& reply) {
    // The cast lets the bare numbers and kHasWithdrawn, an int32, stand as cases; other codes go
    // to the general error display.
    switch (int32(reply.err)) {
        case 2:
            return ShowFailure("message_block_me");
        case 12:
            return ShowFailure("message_block_you");
        case kHasWithdrawn:
            return ShowFailure("withdrawal_state");
        default:
            app::ShowError(reply.err, "Cmd_P_Chatting_Send_RES");
    }
}

}  // namespace social
