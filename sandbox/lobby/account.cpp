/*
 * Answers requests about a user's balances and settings, and acknowledges the client's moves to
 * the front and the background. Each row pairs a request type with the function that builds its
 * reply. Settings are kept in the user's parts exactly as they were sent.
 */
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/lobby/settings.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"

// Balances and settings.
namespace sandbox {
namespace {

using namespace packets;

const Answers<User> account_rows{
    Answer<P_App_Front_REQ>([](User&, const auto&) { return P_App_Front_RES(); }),
    Answer<P_App_BackGround_REQ>([](User&, const auto&) { return P_App_BackGround_RES(); }),
    Answer<P_Get_Balance_REQ>([](User& user, const auto& request) {
        auto reply = Echo<P_Get_Balance_RES>(request);
        reply.data = user.Balances();
        return reply;
    }),
    Answer<P_Setting_Change_REQ>([](User& user, const auto& request) {
        // Replaces the whole document, so nothing of the earlier one is merged in.
        user.parts.Get<Settings>().document = request.settingData;
        return Echo<P_Setting_Change_RES>(request);
    }),
};

}  // namespace
}  // namespace sandbox
