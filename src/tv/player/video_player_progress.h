#pragma once

#include "engine/ui/slider.h"
#include "engine/ui/text.h"

namespace tv {

class YoutubeVideoPlayer;

// The bar of a film. Where the film can be sought, it is held and moved.
class VideoPlayerProgress : public engine::Component {
public:
    // The player took hold of the bar, or let go.
    engine::Event<bool> Held;

    void OnCreated() override;
    void OnShown() override { OnFrame(); }
    void OnFrame() override;

private:
    YoutubeVideoPlayer& Player() const;

    engine::Ref<engine::Slider> _slider;
    engine::Ref<engine::Text> _currentTime, _totalTime;
    bool SeekingEnabled = false;
    EXPOSE(VideoPlayerProgress, _slider, _currentTime, _totalTime, SeekingEnabled)
};

// "00:03:07", and "1.02:00:00" for more than a day.
std::string FilmTime(double seconds);

}  // namespace tv
