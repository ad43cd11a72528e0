#pragma once

#include <string>

#include "studio/hook.h"
#include "table/model/types.h"
#include "table/model/want.h"

namespace table {

// The window of a table in the PC program, with its link to the lobby's process. Phones and the lobby's own
// process have none:
//
//     if (Window) Window->SetTableName(table.mName);
class PCTableWindow {
public:
    virtual ~PCTableWindow() = default;

    virtual int64 GCKey() const = 0;
    virtual float TableOpenDelay() const = 0;  // seconds
    virtual int GetTableCount() const = 0;     // of the whole program
    virtual bool IsPlayerWanted() const = 0;   // some table calls him, or has him deciding
    virtual bool IsLeaving() const = 0;        // it takes no more presses, but may not be let go

    // --- The window
    virtual bool IsFocus() const = 0;
    virtual void SetFocus(bool isFocus) = 0;  // comes to the top, with or without the keyboard
    virtual void ShowStreamingBar(bool show) = 0;
    virtual bool HasStreamingBar() const = 0;  // below the table, there is room for it
    virtual void SetDefaultSize(bool isForceDefault) = 0;
    virtual void CloseWindowProcess(bool isDirectClose) = 0;

    // --- Its caption bar
    virtual void RefreshWindowTitle() = 0;
    virtual void SetTableName(const std::string& text) = 0;
    virtual void SetObserverCount(const std::string& text) = 0;
    virtual void ShowPokerChipImage(bool show) = 0;

    // --- To the lobby's process
    virtual void Send_P_Close_REQ_PC(int64 gcKey, bool isDirectClose) = 0;
    virtual void Send_P_Registration_Cancel_REQ_PC(int64 gcKey, int32 tournamentID, int32 tableNumber) = 0;
    virtual void Send_P_TableToLobby_Connect_Check_REQ_PC() = 0;
    virtual void Send_P_Get_Balance_REQ_PC(int64 gcKey, int currency, int64 club_no) = 0;
    virtual void Send_P_Shop_Open_REQ_PC(int64 gcKey, int tab) = 0;
    virtual void Send_P_Live_Event_Popup_REQ_PC() = 0;
    virtual void Send_P_AchievementsInfo_REQ_PC(int64 targetAchievementNo) = 0;  // 0: the whole list
    virtual void Send_P_Tag_Refresh_REQ_PC(int64 userNumber, int32 tag, bool refreshNote,
                                           bool isHaveNote) = 0;
    virtual void Send_P_TimeAttack_REQ_PC() = 0;
    virtual void Send_P_Hand_OnOff_INFO_TableToLobby_PC(int64 gcKey, bool isOn) = 0;
    virtual void Send_P_Streaming_Bar_Toggle_TableToLobby_REQ_PC(bool show) = 0;
    virtual void Send_P_Streaming_State_INFO_PC(int32 liveHandState, bool isAddAction) = 0;
    virtual void Send_P_Table_Highlight_REQ_PC(int64 gcKey, bool isHighlight, bool stayHighlight) = 0;
    virtual void Send_P_Window_Want_INFO_PC(const Want& want) = 0;
    virtual void Send_P_Table_Sort_REQ_PC(int type) = 0;  // 0 the lobby in front, 1 tiles, 2 a cascade
};

inline studio::Port<PCTableWindow> Window{"PCTableWindow"};

}  // namespace table
