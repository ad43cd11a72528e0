#include "tournament/info/pages/info_page.h"

#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/content/terms.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"

namespace tournament {
namespace {

std::vector<engine::Ref<StreamView>> streaming_views;

}  // namespace

bool IsAcceptedLogin(const session::Arrival& arrival) {
    using Login = packets::P_CONN_Login_RES;
    return arrival.receipt.packet == Login::kPid &&
           Succeeded(static_cast<const Login&>(*arrival.packet).errCd);
}

void StreamView::OnCreated() {
    session::NetworkManager::Instance()->dispatcher.Arrived.Add(
        this, [this](const session::Arrival& arrival) {
            if (streaming_ && IsAcceptedLogin(arrival)) Resume();
        });
    // The server answers in the player's language, and all that was worked out from it is told anew.
    engine::Terms::Changed().Add(this, [this] {
        if (streaming_) Resume();
    });
    if (_status) _status->RetryWanted.Add(this, &StreamView::Start);
}

void StreamView::Start() {
    streaming_ = Begin();
    if (streaming_ && _status) _status->ShowLoading(0);
}

void StreamView::Came() {
    if (_status) _status->ShowNothing();
}

void StreamView::OnShown() {
    Start();
    if (streaming_) streaming_views.emplace_back(this);
}

void StreamView::OnHidden() {
    std::erase_if(streaming_views, [this](const auto& view) { return !view || view.Get() == this; });
    // Without the session, the program is ending.
    if (!std::exchange(streaming_, false) || !session::NetworkManager::Instance()) return;
    Req_End();
    // The server keeps a stream once, however many read it, as at two tables of one tournament.
    for (const auto& view : std::vector(streaming_views))
        if (StreamView* other = view.Get(); other && other->IsActive() && typeid(*other) == typeid(*this))
            other->Resume();
}

void InfoPage::Init(const InfoHost& host) {
    Close();
    host_ = &host;
    tournamentID = host.Subject().tournament;
    Forget();
}

bool InfoPage::Begin() {
    tournamentID = Subject().tournament;
    if (tournamentID <= 0) return false;
    Req_info();
    return true;
}

void InfoPage::OnFrame() {
    const InfoSubject subject = Subject();
    const std::pair now(subject.level, subject.state);
    if (std::exchange(progress_, now) != now) OnProgress();
}

// The pager itself shows the page that it moves to.
void InfoPage::FollowPager(engine::SwipePager& pager) {
    pager.MoveEnded.Add(&pager, [&pager](int shown) {
        for (int place = 0; place < pager.PageCount(); ++place)
            if (const auto page = pager.PageAt(place); place != shown && page->Get<StreamView>())
                page->SetActive(false);
    });
}

}  // namespace tournament
