#pragma once

#include "studio/singleton.h"

namespace app {

// Whether the player shows the game to an audience, so that tables cover the own cards. Each process of the
// PC program has its own switch, off at first: the lobby turns its own, and tells the others.
class StreamingMode : public studio::QNMonoSingleton<StreamingMode> {
public:
    bool IsStreamingMode() const { return _isStreamingMode; }
    void SetStreamingMode(bool on);

    // The bar above a table window.
    bool IsShowStreamingBar() const { return _isShowStreamingBar; }
    void ShowStreamingBar(bool show) { _isShowStreamingBar = show; }

    void OnCreated() override;

private:
    engine::Routine DoToggleTableStreamingMode(bool on);

    bool _isStreamingMode = false;
    bool _isShowStreamingBar = false;
    engine::RoutineSlot toggle_;
};

}  // namespace app
