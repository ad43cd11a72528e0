#include "social/model/drafts.h"

#include <algorithm>

#include "app/lives.h"
#include "app/text/server_time.h"
#include "net/packets/lobby/system/social.h"
#include "net/session/way_back.h"
#include "social/model/messenger.h"

namespace social {
namespace {

using Kind = Draft::Kind;

bool IsAmong(const std::vector<UserMessageDetailInfo>& page, const Draft& draft, const std::string& text) {
    constexpr std::chrono::seconds kClocksDiffer{5};
    const auto sent = engine::FromTicksSinceYear1(draft.sent);
    return std::ranges::any_of(page, [&](const UserMessageDetailInfo& message) {
        return message._my == 1 && message._chat == text &&
               engine::ReadDate(message._lastRecvTime) > sent - kClocksDiffer;
    });
}

}  // namespace

void Drafts::OnCreated() {
    app::PlayerGone.Add(this, [this] { texts.clear(); });
    session::WayBack::Instance()->Restored.Add(this, &Drafts::OnLinkBack);
}

void Drafts::Send(packets::int64 player, const std::string& text) {
    Keep({Kind::SentMessage, player, engine::TicksSinceYear1(app::GetCurrentUTCTime())}, text);
}

// It tells the message, as others may have stayed without an answer.
void Drafts::OnAnswer(const packets::P_Chatting_Send_RES& reply) {
    // He isn't signed in again yet. Once he is, the message comes back.
    if (reply.err == packets::_e_lcs_err_t::not_login) return;
    const auto sent = std::ranges::find_if(texts, [&](const auto& one) {
        return one.first.sent != 0 && one.first.of == reply.target_user_no &&
               ToWire(one.second) == reply.message;
    });
    if (sent == texts.end()) return;
    const std::string text = sent->second;
    Keep(Draft(sent->first), {});
    // What counts as a success elsewhere says here that the other one has blocked him.
    if (Succeeded(reply.err) && reply.err != packets::_e_lcs_err_t::user_block_type1) return;
    GiveBack(reply.target_user_no, text);
    Refused.Raise(reply.target_user_no, text);
}

void Drafts::GiveBack(packets::int64 player, const std::string& text) {
    const Draft draft{Kind::Message, player};
    const std::string later = Get(draft);  // he has begun to write it since
    Keep(draft, later.empty() ? text : text + " " + later);
}

// What was sent before will hardly be answered.
void Drafts::OnLinkBack() {
    for (const auto& [draft, text] : std::map(texts)) {
        if (draft.kind != Kind::SentMessage) continue;
        Keep(draft, {});
        Keep({Kind::CutOffMessage, draft.of, draft.sent}, text);
    }
}

bool Drafts::TakeBack(packets::int64 player, const std::vector<UserMessageDetailInfo>& page) {
    std::string swallowed;
    for (const auto& [draft, text] : std::map(texts)) {
        const bool cut_off = draft.kind == Kind::CutOffMessage;
        if (draft.of != player || (!cut_off && draft.kind != Kind::SentMessage)) continue;
        const bool has_arrived = IsAmong(page, draft, text);
        if (!has_arrived && !cut_off) continue;
        Keep(draft, {});
        if (!has_arrived) swallowed += (swallowed.empty() ? "" : " ") + text;
    }
    if (swallowed.empty()) return false;
    GiveBack(player, swallowed);
    return true;
}

}  // namespace social
