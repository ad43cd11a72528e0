/*
 * Declares the video player as a service: open an address, hear through the listener whether it is
 * prepared or failed, then play, seek and fetch the frame to draw.
 */
#pragma once
#include <functional>
#include <string>

#include "engine/draw/sprite.h"
#include "engine/platform/platform.h"

namespace engine {

// Plays one video at a time. Seconds throughout.
class Video {
public:
    // The scripted player lets `seek_done` and `ended` be empty, but calls `prepared` or `failed`
    // unchecked.
    struct Listener {
        std::function<void()> prepared, seek_done, ended;
        std::function<void(const std::string& error)> failed;
    };

    static Video& Native();
    virtual ~Video() = default;
    virtual void Open(const std::string& address, Listener listener) = 0;
    virtual void Clear() = 0;
    virtual void Play() = 0;
    virtual void Pause() = 0;
    virtual bool Playing() = 0;
    virtual bool CanSeek() = 0;
    virtual void Seek(double time) = 0;
    virtual double Time() = 0;
    virtual double Length() = 0;
    virtual void SetVolume(float volume) = 0;
    virtual Sprite Frame() = 0;  // to show now
};

}  // namespace engine
