#pragma once

#include "app/screens.h"
#include "net/packets/shared/enums.h"
#include "table/screen/game_table.h"
#include "table/screen/room_for_play.h"

namespace table {

class HoldemGameTable;
class MultiTableButton;

// The pool of table screens: it opens and closes them, shows one at a time, and keeps closed ones for reuse.
// Tables are named by their slots, from 1. In a window of the PC program it holds a single one.
class GameTableController : public app::GameTableScreen {
public:
    using SlideType = GameTable::SlideType;
    using Table = engine::Ref<GameTable>;
    enum class E_GAME_TYPE { Unknown = -1, NLH, PLO, OFC, SNG, MTT };

    // Empty in scenes without tables.
    static engine::Ref<GameTableController> Current();

    // Opens the table of that record and shows it. One that is open in its slot is only returned.
    Table SetTable(const TablePtr& tableInfo);
    void RefreshTable(const TablePtr& tableInfo);  // binds the slot's screen to the record anew
    void RemoveGameTable(int index);               // after the last one, the lobby comes back
    void RemoveAllGameTable() override;

    void Show(bool isShow);
    bool IsShow() const;
    void SelectTable(int index, SlideType dir);
    void SelectNeighbour(int step);  // -1: the next open table of a lower slot, 1: of a higher one
    // The tables play on behind the lobby. Their buttons stay in sight, and lead back.
    void ShowLobby();
    void Refresh();
    void PlayFade();

    void OnClickTableButton(int btnIndex);
    void OnClickEmptyTableButton();
    void OnClickCloseEmptyTable(int index, int prevIndex);  // no game was chosen for the slot

    Table GetTable(int index) const;
    Table GetActiveTable() const;  // the shown one
    std::vector<Table> GetAllActiveTable() const;
    int GetShowTableIndex() const;    // 0: none
    int GetOpenedTableIndex() const;  // of the first; 0: none
    int GetOpenedTableCount() const { return int(GetAllActiveTable().size()); }
    int GetEmptyTableCount() const;
    bool IsTableOpened(int index) const;
    int GetPrevTableIndex();
    void SetShowTableIndex(int index) { mShowTableIndex = index; }
    bool IsTableSliding() const;
    engine::Ref<MultiTableButton> GetMultiTableButton(int tableIndex) const;
    static E_GAME_TYPE GetGameType(packets::_e_si_no siNumber, packets::tour::_e_tour_type tourType);
    static int GetSpinLevel(float mouseX, float dragX);

    void RefreshInGameOption(bool isChanged) override;
    bool ToggleStreamingMode(int64_t gcKey, bool on) override;
    void ShowStreamingBar(bool on) override;
    void RefreshTag(int64 userNumber, int32 tag, bool refreshNote, bool isHaveNote);
    void RefreshMultiTableButton();
    void ShowTableAddButton();

    RoomForPlay room_for_play{*this};  // what may lie over the table in front
    void MakeRoomForPlay() override;

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    Table TakeFromPool(const TableInfo& table);
    void UpdateRemoveGameTable(int index);
    void ShowNextTable();
    void EnterGameRoom();
    void MarkShownButton(int index);
    void OnPaused();
    void OnOwnProfile(const studio::QNVariant&);
    void OnSwipe(int step);
    void BringToFront(int32 index);
    void ChooseGame(int index, E_GAME_TYPE game, int prevIndex);
    engine::Routine RedrawSelected(Table table);

    // --- Which table comes to the front by itself: game_table_controller_turns.cpp
    engine::Ref<HoldemGameTable> TableInFront() const;
    void TellLobby(const HoldemGameTable& table);
    void BringWaitingTable(const Want& here);
    void BringByItself(const Table& table);
    void GoBackToQuestion();
    void NoteCall(HoldemGameTable& table);
    static Table MostUrgent(const std::vector<Table>& tables);  // of several alike, the first

    engine::Ref<engine::AlphaGroup> _canvasGroup;
    engine::Ref<engine::Object> _renderTableRoot, _transformMultiTableButtons;
    engine::Ref<engine::AlphaGroup> _imageFade;
    std::vector<engine::Ref<MultiTableButton>> _multiTableButton;
    engine::Ref<MultiTableButton> _multiTableAddButton;

    E_GAME_TYPE mGameType = E_GAME_TYPE::NLH;
    int mShowTableIndex = -1;
    int mPreTableIndex = -1;
    std::vector<Table> mGameTableList;  // in the order of opening
    std::vector<Table> idle_;
    engine::RoutineSlot mCorSelectTable;
    Table left_, came_over_;  // the one with a question, and the one whose turn has come over that
    Want told_want_;          // to the lobby, with the moment at which its clock runs out
    double told_end_ = std::numeric_limits<double>::infinity();

    EXPOSE(GameTableController, _canvasGroup, _renderTableRoot, _transformMultiTableButtons, _imageFade)
};

}  // namespace table
