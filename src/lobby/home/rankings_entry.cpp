/*
 * Asks the server which rankings exist, as a routine that ends either by handing the reply to
 * `show` or by putting up a question whose yes calls `again`.
 */
#include "lobby/home/rankings_entry.h"

#include "app/account/account_manager.h"
#include "commands/boxes.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/session/ask_in_turn.h"

namespace lobby {

using Reply = packets::P_GENERAL_Event_Ranking_Exists_View_Time_RES;

engine::Routine AskForRankings(std::function<void(const Reply&)> show, std::function<void()> again) {
    constexpr double kLongerThanItWaits = 20;
    packets::P_GENERAL_Event_Ranking_Exists_View_Time_REQ request;
    request.request_user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    // Stays empty when the reply is null and when it carries an error, so both lead to the
    // question.
    std::optional<Reply> came;
    {
        // The braces end the guard's life before `show` runs or the question opens.
        const ui::WaitGuard wait(kLongerThanItWaits);
        co_await session::AskInTurn(request, [&came](const Reply* reply) {
            if (reply && Succeeded(reply->err)) came = *reply;
        });
    }
    if (came) co_return show(*came);
    const auto answered = [again](bool yes) {
        if (yes) again();
    };
    commands::Ask(app::Say("rank_failed"), answered, {}, app::Say("ringlist_retry"));
}

}  // namespace lobby
