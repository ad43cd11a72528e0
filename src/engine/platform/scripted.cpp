/*
 * Implements the test doubles for the key store and the video player. Key store visits queue up
 * and are answered together, at once or when the test ends the password question. The video keeps
 * no running counter: its position follows from the game clock, and asking for a frame is what
 * notices the end. Callbacks are posted to the main queue instead of being called on the spot.
 */
#include "engine/platform/scripted.h"

#include "engine/core/world.h"

namespace engine {

void ScriptedKeyStore::Open(Visit visit, Done done) {
    ++visits;
    waiting_.emplace_back(std::move(visit), std::move(done));
    if (!asks_password) EndQuestion();
}

void ScriptedKeyStore::EndQuestion() {
    // The exchange empties `waiting_` before the walk, so no visit is answered twice. Visits go in
    // order: what one leaves, the next can already fetch.
    for (auto& [visit, done] : std::exchange(waiting_, {})) {
        for (const auto& [name, secret] : visit.leave) {
            if (opens && keeps) secrets[name] = secret;
        }
        Secrets found;
        for (const std::string& name : visit.fetch) {
            if (secrets.contains(name)) found[name] = secrets[name];
        }
        PostToMain([answer = opens ? std::optional(found) : std::nullopt, tell = done] { tell(answer); });
    }
}

void ScriptedVideo::Open(const std::string&, Listener listener) {
    Clear();
    listener_ = std::move(listener);
    if (fails.empty())
        PostToMain([prepared = listener_.prepared] { prepared(); });
    else
        PostToMain([failed = listener_.failed, error = fails] { failed(error); });
}

void ScriptedVideo::Clear() {
    playing_ = false;
    time_ = 0;
    frame_ = {};
    frame_time_ = -1;
    listener_ = {};
}

void ScriptedVideo::Play() {
    since_ = World::Get().clock.GameTime();
    playing_ = true;
}

void ScriptedVideo::Pause() {
    // Time() has to be read while `playing_` is still true. Afterwards it would give the old
    // `time_`, and what has played since would be lost.
    time_ = Time();
    playing_ = false;
}

void ScriptedVideo::Seek(double time) {
    time_ = std::clamp(time, 0.0, length);
    since_ = World::Get().clock.GameTime();
    if (listener_.seek_done) PostToMain(listener_.seek_done);
}

Sprite ScriptedVideo::Frame() {
    constexpr double kPicturesPerSecond = 12;
    if (playing_ && Time() >= length) {
        Pause();
        if (listener_.ended) PostToMain(listener_.ended);
    }
    // Rounds down to a twelfth of a second, so `draws` runs only when the picture changes: 1.30 s
    // gives floor(15.6) / 12 = 1.25.
    const double time = std::floor(Time() * kPicturesPerSecond) / kPicturesPerSecond;
    if (draws && listener_.prepared && std::exchange(frame_time_, time) != time)
        frame_ = Sprite("video", draws(time));
    return frame_;
}

double ScriptedVideo::Time() {
    return playing_ && !stalls ? std::min(length, time_ + World::Get().clock.GameTime() - since_) : time_;
}

}  // namespace engine
