#include "net/session/way_back.h"

#include "engine/core/world.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "studio/debug.h"

namespace session {
namespace {

// Seconds. Tries that fail at once come 0, 5, 9 and 13 s after the loss, and the last one is over at 17 s.
constexpr double kFirstPause = 5, kPause = 4, kWindow = 15;
// For the link, and then for each answer: so a slow network leads back, too. Whose answers take long gets
// more.
constexpr double kPatience = 7, kLongestPatience = 15;

double SinceStart() { return engine::World::Get().clock.RealTime(); }

}  // namespace

// --- What happens to the link

// Losing it once more, while it is looked for, gives no more time.
void WayBack::OnLinkLost() {
    if (HasEnded() || state_ == State::given_up) return;
    if (!IsTrying()) return Search();
    Become(NetworkManager::Instance()->IsConnecting() ? State::linking : State::lost);
}

bool WayBack::OnLinkUp() {
    had_link_ = true;
    if (IsTrying()) Become(State::signing_in);
    return state_ != State::given_up && !HasEnded();
}

void WayBack::OnProgress() {
    const double took = SinceStart() - std::exchange(alive_at_, SinceStart());
    patience_ = std::clamp(3 * took, patience_, kLongestPatience);
}

// The first one is a failed try like any other, and the player keeps his pages. After the second one the
// intro signs in anew, hears it once more and can tell it: here, a box would lie beneath the popup that looks
// for the link.
void WayBack::OnRefused() {
    const auto network = NetworkManager::Instance();
    if (!IsTrying() || std::exchange(was_refused_, true)) return network->ReturnToIntro();
    network->ReconnectDisconnect();
}

void WayBack::OnWelcome() {
    OnProgress();
    is_reading_ = true;
}

void WayBack::OnSignedIn() {
    has_player_ = true;
    if (HasEnded()) return;
    if (!IsUnderWay()) return Become(State::linked);
    Become(State::taking_up);
    TakeUp();
}

void WayBack::OnBack() {
    if (!IsUnderWay()) return;
    has_player_ = false;
    Become(State::taking_up);
    TakeUp();
}

void WayBack::OnSignedOut() {
    has_player_ = false;
    if (!HasEnded()) Become(State::nobody);
}

// --- The tries

void WayBack::Search() {
    was_refused_ = tried_again_ = false;
    lost_at_ = SinceStart();
    next_try_ = lost_at_ + kFirstPause;
    had_link_ = true;
    Become(State::lost);
    NetworkManager::Instance()->IsConnecting() ? Become(State::linking) : Try();
}

void WayBack::Try() {
    is_server_gone_ = !std::exchange(had_link_, false);
    Become(State::linking);
    LoginFlow->Reconnect();
}

void WayBack::GiveUp() {
    Become(State::given_up);
    // A late answer would sign the player in, and throw out a device that he may be using by then.
    NetworkManager::Instance()->ReconnectDisconnect();
}

bool WayBack::MaySucceed() const {
    const auto network = NetworkManager::Instance();
    const bool is_last = SinceStart() - lost_at_ > kWindow;
    if (state_ == State::linking && is_last) return false;  // nobody is kept waiting for a silent server
    const bool has_link = state_ == State::signing_in ? network->IsLsConnected() : network->IsConnecting();
    return has_link && SinceStart() - alive_at_ < patience_;
}

void WayBack::TryAgain() {
    if (!has_player_ || tried_again_) return NetworkManager::Instance()->ReturnToIntro();
    Search();
    tried_again_ = true;
}

// --- The end of the way

void WayBack::TakeUp() {
    if (!TakeUpAgain() || state_ != State::taking_up) return;
    Become(has_player_ ? State::linked : State::nobody);
    ShowWayBack(state_);
    Restored.Raise();
}

void WayBack::End(Why why, std::function<void()> notice) {
    why_ = why;
    notice_ = std::move(notice);
    Become(State::ended);
    ShowWayBack(state_);
}

void WayBack::OnRead() {
    if (HasEnded()) Become(State::nobody);
}

// --- Time

void WayBack::Become(State state) {
    if (state != State::ended) notice_ = nullptr;
    state_ = state;
    is_reading_ = false;
    alive_at_ = SinceStart();
    patience_ = kPatience;
}

void WayBack::OnFrame() {
    if (HasEnded()) {
        const std::function<void()> notice = notice_;  // what it opens may end the session anew
        return notice();
    }
    if (state_ == State::taking_up) TakeUp();
    if (is_reading_ && LoginFlow->IsPlayerReading()) OnProgress();
    if (IsTrying() && SinceStart() >= next_try_ && !MaySucceed()) {
        next_try_ = SinceStart() + kPause;
        SinceStart() - lost_at_ > kWindow ? GiveUp() : Try();
    }
    if (IsUnderWay()) ShowWayBack(state_);
}

// The time that the program has slept doesn't count.
void WayBack::OnResumed() {
    if (!IsTrying()) return;
    lost_at_ = SinceStart();
    next_try_ = lost_at_;
}

}  // namespace session
