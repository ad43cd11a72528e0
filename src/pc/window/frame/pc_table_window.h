#pragma once

#include <string>

#include "app/hot_keys.h"
#include "pc/window/frame/window_component.h"

namespace pc {

class TableCaptionBar;

// The window of one table, and the root of the scene "PCTable". The table's own code reaches it through the
// port table::Window.
class PCTableWindow : public WindowComponent {
public:
    // From the command line.
    inline static int32_t PosX = 0, PosY = 0, Width = 0, Height = 0;
    inline static bool IsHorizontal = false;
    inline static bool IsOwnPlace = false;  // the table stood there before

    static engine::Ref<PCTableWindow> Instance();  // empty in all other processes

    int32_t mTableDisplayNumber = 1;
    int32_t GetTableDisplayNumber() const { return mTableDisplayNumber; }
    int32_t GetTableCount() const { return mTableCount; }
    void RefreshMultiTableButton(int32_t tableCount);

    // --- Title and caption bar
    void RefreshWindowTitle();
    TableCaptionBar& GetCaptionBar() const;
    void ShowPokerChipImage(bool show);

    // --- The frame around the table that the player is at
    void ShowHighlight(bool show, bool sendPacket, bool stayHighlight, bool inputFocus);
    void CheckCursorInWindowArea();

    // --- Size and shape: pc_table_window_size.cpp
    void SetDefaultSize(bool isForceDefault);
    void SetDefaultSize(bool isHorizontal, bool isStreaming, bool isForceDefault);
    void ShowStreamingBar(bool show);
    bool HasStreamingBar() const { return mIsStreamingMode; }
    // Builds the table's view anew. A saved layout that was chosen before is applied then.
    void SetTableType(bool isHorizontal, float delay);
    void SetTableLayoutIndex(int32_t index) { mTableLayoutIndex = index; }
    int32_t GetTableLayoutIndex() const { return mTableLayoutIndex; }

    // --- Leaving: pc_table_window_exit.cpp
    void ProcessExitAfterHandEnd(bool value, bool isAll);
    void ProcessSitout(bool value, bool isAll);
    // Whether the window may close at once. If not, the player has been asked, or the registration cancelled.
    bool ExitCheck();
    void ProcessCloseTable();
    void CloseWindowProcess(bool isDirectClose);
    void ShowLeaving(bool leaves);  // until the game server has answered
    bool IsLeaving() const { return leaving_->Active(); }
    void OnCloseButton() override;

    void WndProc(WindowMessage message) override;
    void Open() override;
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    // The server must hear of it, or the seat would stay taken.
    void OnClose() override { CloseWindowProcess(false); }
    void SetMinMax() override;
    void SetStartPlace();
    void SetCanvasScale(bool isStreaming);
    void GoToAnotherTable(bool next);
    void OnPointerCame();
    bool MayHighlight() const;
    bool FrameMarksKeyboard() const;
    void OnHotKey(app::HotKeyType type);
    void OnRightClick();
    void RequestClose(bool isDirectClose);
    engine::Routine DoShowPokerChipImage(bool show);
    engine::Routine DoSetTableType(bool isHorizontal, float delay);

    void OnClickAddTable();
    void OnClickMainLobby();
    void OnClickSortTableTile();
    void OnClickSortTableCascade();
    void OnAddTableButtonPointerEnter();
    void OnAddTableButtonPointerExit();

    engine::Ref<engine::Object> _goAddTableButtonGroup, _goTableSortButtonGroup, _goAddTableButtonTooltip,
        _goLoading, _goHighLight, tables_, buttons_, leaving_, leaving_sign_;

    int32_t mTableCount = 0;
    bool mHasPointer = false;  // it has come into the window's area
    int32_t mTableLayoutIndex = -1;
    bool mIsHighLight = false;
    bool mStayHighLight = false;  // also while the cursor is elsewhere
    bool mIsStreamingMode = false;
    engine::RoutineSlot mCorShowPokerChipImage, mCorSetTableType;

    EXPOSE(PCTableWindow, _goAddTableButtonGroup, _goTableSortButtonGroup, _goAddTableButtonTooltip,
           _goLoading, _goHighLight, tables_, buttons_, leaving_, leaving_sign_, OnClickAddTable,
           OnClickMainLobby, OnClickSortTableTile, OnClickSortTableCascade, OnAddTableButtonPointerEnter,
           OnAddTableButtonPointerExit)
};

}  // namespace pc
