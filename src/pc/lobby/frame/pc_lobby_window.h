#pragma once

#include <vector>

#include "pc/window/frame/window_component.h"

namespace pc {

// The lobby's window. It stands from the program's start, over intro and lobby alike, and draws the caption
// bar over both.
class PCLobbyWindow : public WindowComponent {
public:
    inline static int32_t Width = 1320, Height = 850;  // at the start

    // Beside the scenes, and not yet open.
    static engine::Ref<PCLobbyWindow> Create();
    static engine::Ref<PCLobbyWindow> Instance();  // empty until it is open, and in all other processes

    // --- From login to logout, each full hour is told.
    void StartPlayTimeCheck();
    void StopPlayTimeCheck();

    // Comes to the front with the shop, at that tab.
    void ShowShopPopup(int32_t type);
    // Opens the windows of these tables one after another, in place of a list that isn't finished.
    void ProcessLockList(std::vector<int64_t> list);

    void Open() override;
    void WndProc(WindowMessage message) override;

private:
    void OnClose() override;
    void SetMinMax() override;
    void OnPopupControllerChanged();
    engine::Routine DoCheckPlayTime();
    engine::Routine DoShowShopPopup(int32_t type);
    engine::Routine DoProcessLockList(std::vector<int64_t> list);

    int32_t mPlayTimeHour = 1;  // of the next reminder
    engine::RoutineSlot play_time_, mCorShowShopPopup, mCorProcessLockList;
    EXPOSE(PCLobbyWindow)
};

}  // namespace pc
