/*
 * Opens, shows and removes the table screens by slot, and keeps the buttons, the loop sounds and
 * the change between lobby and game room in step with them. A screen comes from the idle list or
 * is built, gets its record, and returns to the list when its table is removed. What changes the
 * table in front goes through SelectTable, which sets mShowTableIndex and then moves and shows the
 * screens. That index may also name an empty slot for which a game is being chosen, so ask
 * GetActiveTable or IsTableOpened for a real table. Slots count from 1.
 */
#include "table/screen/game_table_controller.h"

#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "app/table_joints.h"
#include "engine/anim/tween.h"
#include "engine/base/log.h"
#include "engine/ui/layout.h"
#include "login/scene_manager.h"
#include "table/model/lost_link.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/tournament_joints.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/view/table_swipe.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using app::ProcessRole;
using app::SceneManager;
using app::SoundManager;
using engine::Ref;
using Slide = GameTable::SlideType;

const studio::Receiver builder(app::BuildTablePool, [](engine::Object& parent) {
    engine::Layouts::Build<GameTableController>(parent);
});

// Every screen of the pool is one.
HoldemGameTable& Holdem(const Ref<GameTable>& table) { return static_cast<HoldemGameTable&>(*table); }

}  // namespace

// Null as long as there is no GameUIManager.
Ref<GameTableController> GameTableController::Current() {
    const auto screens = app::GameUIManager::Instance();
    return screens ? screens->GetGameTableUI<GameTableController>() : nullptr;
}

// The add button has to be the last one below the row. It is taken off the list so that element 0
// is slot 1 and so on, which GetMultiTableButton relies on.
void GameTableController::OnCreated() {
    app::GameUIManager::Instance()->SetGameTableUI(this);
    _multiTableButton = _transformMultiTableButtons->GetAllBelow<MultiTableButton>(true);
    _multiTableAddButton = _multiTableButton.back();
    _multiTableButton.pop_back();
    _transformMultiTableButtons->SetActive(!ProcessRole::isMultiClient);
    GetObject().GetBelow<TableSwipe>(true)->Swiped.Add(this, &GameTableController::OnSwipe);
    SceneManager::Instance()->Paused.Add(this, &GameTableController::OnPaused);
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateUserImage, this,
                                                &GameTableController::OnOwnProfile);
    Show(false);
}

// --- Opening and closing

Ref<GameTable> GameTableController::SetTable(const TablePtr& tableInfo) {
    if (!tableInfo) return {};
    const int slot = tableInfo->mIndex;
    // Opening a slot twice gives the screen it already has, without filling it again.
    if (IsTableOpened(slot)) return GetTable(slot);
    const Table table = TakeFromPool(*tableInfo);
    if (!table) return {};

    // It doesn't cover one where the player is deciding, nor a page of the lobby after a lost link.
    const Table front = GetActiveTable();
    // TakeOpensBehind stands first, so it is asked even when no table is in front.
    const bool comes =
        !TableInfoManager::Instance()->TakeOpensBehind(slot) && (!front || !Holdem(front).Wants().Holds());
    table->mTableIndex = slot;
    tableInfo->mGameTable = table;
    mGameTableList.push_back(table);
    Holdem(table).Initialize(tableInfo);
    if (const auto button = GetMultiTableButton(slot)) button->ShowMultiButton(tableInfo);
    // The slot leaves the list of returning ones even if its table stays behind.
    const bool returns = std::erase(ReturningPlaces(), slot) > 0;
    // Must be set before SelectTable, which may run OnSlidIn at once, and that reads and clears
    // the flag.
    table->mComesByItself = comes && returns;
    if (comes) mPreTableIndex = mShowTableIndex;
    // A table that stays behind still needs this call, to be hidden while the front one is
    // selected again. If slot 3 opens while the player decides at slot 1, slot 1 is selected
    // without a slide; with no table in front it is -1, and the lobby stays.
    SelectTable(comes ? slot : front ? front->mTableIndex : -1, comes ? Slide::LeftIn : Slide::None);
    RefreshMultiTableButton();
    return table;
}

// Null for a record of any type but NLH, and SetTable then opens nothing. The screen that has been
// idle longest is used first.
Ref<GameTable> GameTableController::TakeFromPool(const TableInfo& record) {
    if (record.mType != TableInfo::ETableType::NLH) return {};
    if (idle_.empty()) {
        const Table made = engine::Layouts::Build<HoldemGameTable>(*_renderTableRoot);
        if (!made) engine::LogError("Prefab instantiate is null");
        return made;
    }
    const Table table = idle_.front();
    idle_.erase(idle_.begin());
    table->GetObject().SetActive(true);
    return table;
}

// Gives the screen of that slot a new record, and leaves the choice of the table in front alone.
void GameTableController::RefreshTable(const TablePtr& tableInfo) {
    const Table table = tableInfo ? GetTable(tableInfo->mIndex) : nullptr;
    if (!table) return;
    tableInfo->mGameTable = table;
    Holdem(table).Initialize(tableInfo);
    if (const auto button = GetMultiTableButton(table->mTableIndex)) button->RefreshMultiButton(tableInfo);
    RefreshMultiTableButton();
}

void GameTableController::RemoveGameTable(int index) {
    // In the multi-client GetTable answers to any number, so slots below 1 are refused here.
    const Table table = index >= 1 ? GetTable(index) : nullptr;
    if (!table) return;
    // Held here because ShowAllinMoney needs the record after the manager has dropped it.
    const TablePtr record = table->GetTableInfo();
    table->Clear();
    if (table == left_ || table == came_over_) left_ = {};  // the screen may soon be another table's
    // Out of the list before UpdateRemoveGameTable, which decides by what is left whether the
    // lobby or another table follows.
    std::erase(mGameTableList, table);
    table->SetSelect(false, Slide::None);
    table->Show(false);
    table->GetObject().SetActive(false);
    idle_.push_back(table);
    if (!ProcessRole::isMultiClient) UpdateRemoveGameTable(index);
    if (record) TableCommonFuction::ShowAllinMoney(*record);
}

void GameTableController::UpdateRemoveGameTable(int index) {
    TableInfoManager::Instance()->RemoveTableInfo(index);
    // Loop channels count from 0, so slot 3 plays on channel 2.
    SoundManager::Instance()->Stop(app::E_SOUND_CHANNEL::Loop, index - 1);
    if (const auto button = GetMultiTableButton(index)) button->Reset();
    RefreshMultiTableButton();
    if (mGameTableList.empty()) {
        ShowLobby();
        SoundManager::Instance()->StopAll(app::E_SOUND_CHANNEL::Loop);
        SoundManager::Instance()->SetAllLoopVolumeOn();
    } else if (index == mShowTableIndex || (IsShow() && !GetActiveTable())) {
        // The shown slot may be an empty one, for which the player is choosing a game.
        ShowNextTable();
    }
}

// The one that waits for the player, or else the one before.
void GameTableController::ShowNextTable() {
    const Table urgent = MostUrgent(GetAllActiveTable());
    const bool waits = Holdem(urgent).Wants().kind != Want::Nothing;
    const int next = waits ? urgent->mTableIndex : GetPrevTableIndex();
    SelectTable(next, Slide::LeftIn);
    if (waits) Holdem(urgent).ComeByItself();
}

void GameTableController::RemoveAllGameTable() {
    // Goes through a copy, since RemoveGameTable takes screens out of mGameTableList.
    for (const Table& table : GetAllActiveTable()) RemoveGameTable(table->mTableIndex);
}

// --- What is in front

void GameTableController::Show(bool isShow) {
    _canvasGroup->SetOpacity(isShow ? 1 : 0);
    _canvasGroup->SetTakesInput(isShow);
    _canvasGroup->SetSolid(isShow);
    // Comes last, because the add button asks IsShow, which reads the group set above.
    ShowTableAddButton();
}

bool GameTableController::IsShow() const { return _canvasGroup->Shown(); }

void GameTableController::ShowLobby() {
    if (mShowTableIndex > 0) mPreTableIndex = mShowTableIndex;
    // Read before Show(false), so that the scene changes only if the room was in sight until now.
    const bool was_shown = IsShow();
    SelectTable(-1, Slide::None);
    Show(false);
    room_for_play.ClosePagesOfTables();
    // A lost link may have led to the intro meanwhile.
    if (was_shown && SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::GameRoom)
        SceneManager::Instance()->ChangeScene(ui::SceneType::Lobby);
    MakeRoomForPlay();  // the lobby's pages are in sight at once
}

void GameTableController::EnterGameRoom() {
    // SelectTable calls this for each table it selects; the scene changes only on the way in from
    // outside the room.
    if (IsShow()) return;
    Show(true);
    if (!ProcessRole::isMultiClient) SceneManager::Instance()->ChangeSceneType(ui::SceneType::GameRoom);
}

// Both tables move together. Behind the first one there is nothing to be seen, so it is there at once.
void GameTableController::SelectTable(int index, SlideType dir) {
    // All loops go silent first, and the selected table's is turned up again below. With an index
    // of -1 they stay silent and all tables are hidden.
    SoundManager::Instance()->SetAllLoopVolumeOff();
    mShowTableIndex = index;
    // Settled before the loop, since Show changes what GetActiveTable finds.
    const bool slides = dir != Slide::None && GetActiveTable();
    const Slide out = dir == Slide::LeftIn ? Slide::LeftOut : Slide::RightOut;
    for (const Table& table : GetAllActiveTable()) {
        const bool selected = table->mTableIndex == index;
        // Only the table that comes and the one that goes move; the others are put in place at
        // once.
        const bool moves = slides && (selected || table->IsShow());
        // SetSelect goes before Show, which draws by the slide flag. The other way round, the
        // leaving table would vanish before its slide.
        table->SetSelect(selected, !moves ? Slide::None : selected ? dir : out);
        table->Show(selected);
        if (!selected) continue;
        // Without a slide nothing else would call this, and popups over the table would stay. It
        // follows Show because OnSlidIn does little for a table that isn't shown.
        if (!slides && dir != Slide::None) table->OnSlidIn();
        SoundManager::Instance()->SetLoopVolume(index - 1,
                                                SoundManager::GetDefaultVolume(app::E_SOUND_TYPE::Sfx));
        // Remembered for the list of games that a click on an empty slot opens.
        mGameType = GetGameType(table->GetTableInfo()->mSiNumber, table->GetTableInfo()->mTourType);
        EnterGameRoom();
        mCorSelectTable.Restart(*this, RedrawSelected(table));
    }
    MarkShownButton(index);
}

// Draws at once and again after 0.3 seconds. The screen may be gone by then, hence the check.
engine::Routine GameTableController::RedrawSelected(Table table) {
    Holdem(table).UpdateUI();
    co_await engine::Seconds(0.3);
    if (table) Holdem(table).UpdateUI();
}

void GameTableController::BringToFront(int32 index) {
    if (index == mShowTableIndex || !IsTableOpened(index)) return;
    // From slot 2 to 4 the new table comes in from the right, from 4 to 2 from the left.
    const Slide dir = index < mShowTableIndex ? Slide::RightIn : Slide::LeftIn;
    if (mShowTableIndex > 0) mPreTableIndex = mShowTableIndex;
    SelectTable(index, dir);
}

// Skips empty slots and stops at either end: with slot 3 empty, a step of 1 leads from 2 to 4. The
// step must not be 0, or the search would never leave an empty slot.
void GameTableController::SelectNeighbour(int step) {
    for (int slot = mShowTableIndex + step; slot >= 1 && slot <= int(_multiTableButton.size()); slot += step)
        if (IsTableOpened(slot)) return BringToFront(slot);
}

void GameTableController::OnSwipe(int step) {
    const Table shown = GetActiveTable();
    if (!shown) return;
    const auto buy_in = shown->_tablePopupController->GetPopup(ui::PopupType::BuyIn);
    if (!buy_in || !buy_in->InSight()) SelectNeighbour(step);  // else he drags its slider
}

void GameTableController::Refresh() {
    if (ProcessRole::isMultiClient) return;
    for (const Table& table : mGameTableList) table->Show(table->IsSelected());
}

// Late, so that what has opened in this frame is never drawn over a table that needs the player.
void GameTableController::OnLateFrame() { MakeRoomForPlay(); }

void GameTableController::MakeRoomForPlay() { room_for_play.Make(TableInFront()); }

void GameTableController::PlayFade() {
    if (TableInfoManager::Instance()->GetTableCount() == 1) return;
    // A fade that is still running is stopped and cleared, so that the new one starts from
    // nothing.
    engine::Tween::StopAll(*_imageFade);
    _imageFade->SetOpacity(0);
    engine::Sequence()
        .Then(*_imageFade, engine::Tween::Fade(0.75f), {.seconds = 0.2})
        .Then(*_imageFade, engine::Tween::Fade(0), {.seconds = 0.2})
        .Start(*_imageFade);
}

// --- The buttons

void GameTableController::OnClickTableButton(int btnIndex) {
    if (btnIndex == mShowTableIndex) return;
    SoundManager::Instance()->PlaySound(0);
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::InGameTableList);
    if (IsTableOpened(btnIndex)) return BringToFront(btnIndex);
    MarkShownButton(btnIndex);
    // The empty slot counts as shown from here on, and the one before it goes along for the way
    // back. With slot 1 shown and 3 clicked, mShowTableIndex becomes 3 and prevIndex is 1.
    ChooseGame(btnIndex, mGameType, std::exchange(mShowTableIndex, btnIndex));
}

void GameTableController::OnClickEmptyTableButton() {
    SoundManager::Instance()->PlaySound(0);
    SoundManager::Instance()->SetAllLoopVolumeOff();
    // Slot 0 names no button, and mShowTableIndex stays as it is.
    ChooseGame(0, E_GAME_TYPE::NLH, 0);
}

// The list opens on the page of that game.
void GameTableController::ChooseGame(int index, E_GAME_TYPE game, int prevIndex) {
    const int page = game == E_GAME_TYPE::PLO   ? 1
                     : game == E_GAME_TYPE::MTT ? 2
                     : game == E_GAME_TYPE::SNG ? 5
                                                : 0;
    ui::ShowMultiTablePopupForSlot(page, index, prevIndex);
}

void GameTableController::OnClickCloseEmptyTable(int index, int prevIndex) {
    if (index < 0) return;
    if (const auto button = GetMultiTableButton(index); button && !IsTableOpened(index)) button->Reset();
    int slot = mShowTableIndex;
    // An open table that is shown stays. Otherwise the one before the choice returns, or else the
    // first open one; with none open the slot is 0, which selects nothing.
    if (!IsTableOpened(slot)) slot = IsTableOpened(prevIndex) ? prevIndex : GetOpenedTableIndex();
    SelectTable(slot, Slide::None);
    RefreshMultiTableButton();
}

void GameTableController::MarkShownButton(int index) {
    for (const auto& button : _multiTableButton) button->ShowTable(button->GetButtonIndex() == index);
}

void GameTableController::RefreshMultiTableButton() {
    for (const auto& button : _multiTableButton)
        if (button->GetTableIndex() == -1) button->HideMultiButton();
    ShowTableAddButton();
}

void GameTableController::ShowTableAddButton() {
    _multiTableAddButton->GetObject().SetActive(IsShow() && GetEmptyTableCount() > 0);
}

// --- Questions

Ref<GameTable> GameTableController::GetTable(int index) const {
    // The multi-client takes the first screen whatever the index, even one without a record.
    for (const Table& table : mGameTableList)
        if (ProcessRole::isMultiClient || (table->mTableIndex == index && table->GetTableInfo()))
            return table;
    return {};
}

Ref<GameTable> GameTableController::GetActiveTable() const {
    const auto shown =
        std::ranges::find_if(mGameTableList, [](const Table& table) { return table->IsShow(); });
    return shown == mGameTableList.end() ? Table() : *shown;
}

// A copy without the screens that have no record, so callers may open or remove tables while they
// go through it.
std::vector<Ref<GameTable>> GameTableController::GetAllActiveTable() const {
    std::vector<Table> open = mGameTableList;
    std::erase_if(open, [](const Table& table) { return !table->GetTableInfo(); });
    return open;
}

// Gives 0 when no table is in sight, where mShowTableIndex may hold -1 or an empty slot.
int GameTableController::GetShowTableIndex() const {
    const Table shown = GetActiveTable();
    return shown ? shown->mTableIndex : 0;
}

int GameTableController::GetOpenedTableIndex() const {
    const std::vector<Table> open = GetAllActiveTable();
    return open.empty() ? 0 : open.front()->mTableIndex;
}

int GameTableController::GetEmptyTableCount() const {
    return TableCommonFuction::GetMaxTableCount() - GetOpenedTableCount();
}

bool GameTableController::IsTableOpened(int index) const {
    const Table table = GetTable(index);
    // Compares the index again, because in the multi-client GetTable doesn't.
    return table && table->mTableIndex == index;
}

int GameTableController::GetPrevTableIndex() {
    // The table before may have been closed since; then the first open one takes its place for
    // later calls too, or 0 if there is none.
    if (!IsTableOpened(mPreTableIndex)) mPreTableIndex = GetOpenedTableIndex();
    return mPreTableIndex;
}

bool GameTableController::IsTableSliding() const {
    return std::ranges::any_of(mGameTableList, [](const Table& table) { return table->IsSliding(); });
}

Ref<MultiTableButton> GameTableController::GetMultiTableButton(int tableIndex) const {
    // Null for 0, -1 and slots beyond the row, so callers can pass an index unchecked but must
    // test the result.
    if (tableIndex < 1 || tableIndex > int(_multiTableButton.size())) return {};
    return _multiTableButton[size_t(tableIndex - 1)];
}

GameTableController::E_GAME_TYPE GameTableController::GetGameType(packets::_e_si_no siNumber,
                                                                  packets::tour::_e_tour_type tourType) {
    using namespace TableCommonFuction;
    if (IsRingGame(siNumber)) return IsPLOGame(siNumber) ? E_GAME_TYPE::PLO : E_GAME_TYPE::NLH;
    // PNG games are sorted out before the tournament type is asked, or they would count as MTT or
    // SNG.
    if (!IsTounamentGame(siNumber) || IsPNGGame(siNumber)) return E_GAME_TYPE::Unknown;
    return IsMultiTable(tourType) ? E_GAME_TYPE::MTT : E_GAME_TYPE::SNG;
}

int GameTableController::GetSpinLevel(float mouseX, float dragX) {
    // Only the distance counts, not the direction: 130 and 100 are 30 apart and give level 2.
    const float distance = std::abs(mouseX - dragX);
    if (distance == 25 || distance == 50) return 0;
    return distance < 25 ? 1 : distance < 50 ? 2 : 3;
}

}  // namespace table
