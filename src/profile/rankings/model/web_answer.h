#pragma once

#include <optional>

#include "net/session/web_requests.h"
#include "ui/popup/popup_manager.h"

namespace rankings {

// Asks the ranking web service, and also says when it failed: `take` then gets null. It is a routine of the
// screen that asks, like AskInTurn.
template <class Request, class Call>
engine::Routine AskRankingService(Request request, Call take) {
    using Reply = typename session::ReplyOf<Call>::Type;
    const ui::WaitGuard overlay;
    std::optional<Reply> answer;
    const auto keep = [&answer](const Reply& reply) { answer = reply; };
    co_await session::SendRankingPacketWebReq(request, keep);
    take(answer ? &*answer : nullptr);
}

}  // namespace rankings
