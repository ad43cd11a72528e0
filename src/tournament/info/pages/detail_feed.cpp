/*
 * Shares the server's single detail stream among the open pages. Ask makes a page the last of
 * readers_, which is the one that has the stream, and notes the request in owed_; OnReply pairs
 * each reply with the oldest note. When the last reader leaves, or after a login or a change of
 * language, the last page still followed asks again.
 */
#include "tournament/info/pages/detail_feed.h"

#include "app/process_role.h"
#include "app/real_time.h"
#include "engine/content/terms.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "tournament/model/reply_gate.h"

namespace tournament {
namespace {

constexpr double kDetailPatience = 10;  // seconds after which a reply counts as lost

}  // namespace

void DetailFeed::OnCreated() {
    session::NetworkManager::Instance()->dispatcher.Arrived.Add(this, &DetailFeed::OnArrival);
    engine::Terms::Changed().Add(this, &DetailFeed::ResumeLast);
}

void DetailFeed::OnArrival(const session::Arrival& arrival) {
    if (!IsAcceptedLogin(arrival)) return;
    // Replies owed over the old link won't come. If their notes stayed, the first new reply would
    // be paired with an old request.
    owed_.clear();
    ResumeLast();
}

// While a reply is on its way, a push may still be about the tournament before.
bool DetailFeed::PushesAreFor(Page page) const {
    // After a request at second 100, pushes are refused until its reply is in or second 110 has
    // passed.
    const bool waits = !owed_.empty() && app::QNRealTime::time() - owed_.back().since <= kDetailPatience;
    return !waits && !readers_.empty() && readers_.back() == page;
}

void DetailFeed::Ask(Page page, int32 tournament, MTT_InfoPage_Info::OnDetail callback) {
    // Erased first, so that a page that asks twice moves to the end and isn't listed twice.
    std::erase(readers_, page);
    readers_.push_back(page);
    packets::P_MTT_KRV_Detail_Info_REQ request;
    request.tour_no = tournament;
    // There, the reply's command hands it to the window's popup.
    if (app::ProcessRole::IsPopup()) return session::Send(request);

    const double now = app::QNRealTime::time();
    std::erase_if(owed_, [now](const Owed& owed) { return now - owed.since > kDetailPatience; });
    owed_.push_back({page, now, std::move(callback)});
    session::Send(request, this, &DetailFeed::OnReply);
}

void DetailFeed::OnReply(const packets::P_MTT_KRV_Detail_Info_RES* reply) {
    if (owed_.empty()) return;
    const Owed owed = std::move(owed_.front());
    // Taken off even if the page is gone or the reply is refused, or later replies would go to the
    // wrong page.
    owed_.pop_front();
    if (!owed.page || !reply || !Accepted(*reply)) return;
    owed.page->SetDetailInfoRES(*reply);
    if (owed.callback) owed.callback(*reply);
}

void DetailFeed::Disregard(Page page) {
    // The note stays in the queue without its page, since its reply still has to be counted off.
    for (Owed& owed : owed_)
        if (owed.page == page) owed.page = nullptr;
}

void DetailFeed::Leave(Page page) {
    // Must be read before the erase. A page that isn't last leaves without disturbing the stream.
    const bool had_stream = !readers_.empty() && readers_.back() == page;
    std::erase(readers_, page);
    if (!had_stream) return;
    session::Send(packets::P_MTT_KRV_Detail_Info_End_REQ());
    ResumeLast();
}

void DetailFeed::ResumeLast() {
    std::erase_if(readers_, [](const Page& page) { return !page || !page->IsFollowed(); });
    // The reference is copied first, so the call doesn't rest on an element of readers_, which Ask
    // rearranges.
    if (!readers_.empty()) Page(readers_.back())->REQ_DetailInfo();
}

}  // namespace tournament
