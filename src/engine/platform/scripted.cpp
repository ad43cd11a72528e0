#include "engine/platform/scripted.h"

#include "engine/core/world.h"

namespace engine {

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
    listener_ = {};
}

void ScriptedVideo::Play() {
    since_ = World::Get().clock.GameTime();
    playing_ = true;
}

void ScriptedVideo::Pause() {
    time_ = Time();
    playing_ = false;
}

void ScriptedVideo::Seek(double time) {
    time_ = std::clamp(time, 0.0, length);
    since_ = World::Get().clock.GameTime();
    if (listener_.seek_done) PostToMain(listener_.seek_done);
}

double ScriptedVideo::Time() {
    return playing_ ? std::min(length, time_ + World::Get().clock.GameTime() - since_) : time_;
}

}  // namespace engine
