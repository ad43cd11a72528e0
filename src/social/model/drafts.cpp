#include "social/model/drafts.h"

#include <algorithm>

#include "app/lives.h"
#include "app/text/server_time.h"
#include "net/session/way_back.h"

namespace social {

void Drafts::OnCreated() {
    app::PlayerGone.Add(this, [this] {
        texts.clear();
        unanswered_.clear();
        cut_off_.clear();
    });
    session::WayBack::Instance()->Restored.Add(this, &Drafts::OnLinkBack);
}

void Drafts::Send(const Draft& draft, const std::string& text) {
    unanswered_.push_back({draft, text, app::GetCurrentUTCTime()});
}

void Drafts::OnAnswer(const Draft& draft) {
    const auto sent = std::ranges::find(unanswered_, draft, &Sent::draft);
    if (sent != unanswered_.end()) unanswered_.erase(sent);
}

void Drafts::OnLinkBack() {
    cut_off_.insert(cut_off_.end(), unanswered_.begin(), unanswered_.end());
    unanswered_.clear();
}

bool Drafts::TakeBack(const Draft& draft, const std::vector<UserMessageDetailInfo>& latest) {
    constexpr std::chrono::seconds kClocksDiffer{5};
    const auto has_arrived = [&](const Sent& sent) {
        return std::ranges::any_of(latest, [&](const UserMessageDetailInfo& message) {
            return message._my == 1 && message._chat == sent.text &&
                   engine::ReadDate(message._lastRecvTime) > sent.time - kClocksDiffer;
        });
    };
    std::string text;
    for (const Sent& sent : cut_off_)
        if (sent.draft == draft && !has_arrived(sent)) text += (text.empty() ? "" : " ") + sent.text;
    std::erase_if(cut_off_, [&](const Sent& sent) { return sent.draft == draft; });
    if (text.empty()) return false;
    const std::string later = Get(draft);  // he has begun to write it since
    Keep(draft, later.empty() ? text : text + " " + later);
    return true;
}

}  // namespace social
