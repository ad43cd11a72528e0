#pragma once

#include <functional>

#include "engine/core/event.h"
#include "studio/hook.h"
#include "studio/singleton.h"

namespace session {

// Brings a player whose link was lost back to the lobby server, and keeps what ends a session in sight until
// it has been read.
//
// It lives as long as the program, and nobody else decides when to try or when to give up. Popups, tables and
// scenes only show it or ask it: whatever closes, slides or fades meanwhile ends nothing.
//
//     if (session::WayBack::Instance()->IsUnderWay()) return;  // the server would answer nobody
class WayBack : public studio::QNMonoSingleton<WayBack> {
public:
    enum class State : uint8_t {
        nobody,      // only the intro is open
        linked,      // signed in, nothing under way
        lost,        // waits for the next try
        linking,     // a try is under way: no link yet,
        signing_in,  // and here there is one
        taking_up,   // signed in again; tables and pages come back as soon as no scene changes or fades
        given_up,    // the player decides, and nothing is tried meanwhile
        ended,       // for good, and he hasn't read why
    };
    enum class Why : uint8_t { elsewhere, blocked, maintenance };

    State GetState() const { return state_; }
    bool IsUnderWay() const { return state_ >= State::lost && state_ <= State::given_up; }
    bool IsTrying() const { return state_ >= State::lost && state_ <= State::signing_in; }
    bool HasEnded() const { return state_ == State::ended; }
    bool IsElsewhere() const { return HasEnded() && why_ == Why::elsewhere; }
    bool HasPlayer() const { return has_player_; }  // signed in, or on the way back
    bool MayEnterLobby() const { return has_player_; }
    bool MayEnterMachine() const { return state_ == State::linked; }
    bool IsServerGone() const { return is_server_gone_; }  // no link has come of the last try

    // --- What happens to the link and the sign-in
    void OnLinkLost();   // or nobody answers on it
    bool OnLinkUp();     // whether the sign-in may begin
    void OnProgress();   // one of its steps was answered
    void OnRefused();    // the server wants nobody, or not this way
    void OnWelcome();    // the last one was; the player may have a page to read first
    void OnSignedIn();   // from the intro, or again
    void OnBack();       // to the intro's buttons, where nobody had signed in
    void OnSignedOut();  // of the lobby, or the intro begins anew

    void TryAgain();  // the player wants it. The second time, the login begins anew

    // Ends the session: nothing is tried any more. `notice` is called in each frame; it opens the box that
    // says why, or brings it to the front (ui::Lasting).
    void End(Why why, std::function<void()> notice);
    void OnRead();  // by the notice's own button. No other way of closing it counts

    engine::Event<> Restored;  // the player is signed in again, and what he was doing is coming back

    void OnFrame() override;
    void OnResumed() override;

private:
    void Search();
    void Try();
    void GiveUp();
    void TakeUp();
    void Become(State state);
    bool MaySucceed() const;

    State state_ = State::nobody;
    Why why_{};
    bool has_player_ = false;
    bool had_link_ = true;  // since the present try began
    bool is_server_gone_ = false;
    bool is_reading_ = false;   // what the server wants to be read before he is signed in
    bool was_refused_ = false;  // since it began to search
    bool tried_again_ = false;  // by the player
    double lost_at_ = 0;        // these are real times
    double next_try_ = 0;
    double alive_at_ = 0;  // the last sign that the present try may succeed
    double patience_ = 0;  // for the next one
    std::function<void()> notice_;
    EXPOSE(WayBack)
};

// Called in each frame while the player is on the way back, and once when he has arrived or it has ended.
inline studio::Hook<void(WayBack::State)> ShowWayBack{"ReconnectPopup.Show"};
// Brings back what he was doing. False: not now.
inline studio::Hook<bool()> TakeUpAgain{"lobby.TakeUpAgain"};

}  // namespace session
