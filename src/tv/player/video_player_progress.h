#pragma once

#include "engine/platform/video.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"

namespace tv {

inline engine::Video& Film() { return engine::Platform<engine::Video>(); }

// The bar of a playing film. Where the film can be sought, it is held and moved.
class VideoPlayerProgress : public engine::Component {
public:
    void Reset();
    void Seek(double time, double length);  // shows a place, without going there
    void SeekDone() { seeking = false; }

    // The player took hold of the bar, or let go.
    engine::Event<bool> Held;

    void OnCreated() override;
    void OnShown() override;
    void OnFrame() override;

private:
    void SeekTo(double part);
    void ShowTime(double time);

    engine::Ref<engine::Slider> _slider;
    engine::Ref<engine::Text> _currentTime, _totalTime;
    bool SeekingEnabled = false;
    double videoLength = 0;
    bool seeking = false;  // until the film has got there
    EXPOSE(VideoPlayerProgress, _slider, _currentTime, _totalTime, SeekingEnabled)
};

// "00:03:07", and "1.02:00:00" for more than a day.
std::string FilmTime(double seconds);

}  // namespace tv
