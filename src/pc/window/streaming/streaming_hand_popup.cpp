/*
 * Fills a strip of table buttons and sizes the popup window around it. SetTableList decides which
 * table each button stands for; the setters for name, time, cards and timer then look up the
 * button by the table's key and pass the value on, so the list has to come first. The window's
 * height follows from the number of tables and the caption's height, which ShowPopup measures.
 */
#include "pc/window/streaming/streaming_hand_popup.h"

#include "pc/desktop/window_moves.h"
#include "pc/window/frame/pc_popup_window.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace pc {

static const ui::PopupClass<StreamingHandPopup> row(ui::PopupType::StreamingHand);

static const ui::PopupSample sample("StreamingHandPopup", [] {
    ui::ShowStreamingHandPopup();
    const auto popup = ui::PopupManager::Instance()->Find<StreamingHandPopup>();
    // Key and position differ here: table 4 gets the third button.
    popup->SetTableList({1, 2, 4});
    popup->SetTableName(1, "Harbour");
    popup->SetTableName(2, "Lantern");
    popup->SetTableName(4, "Old Mill");
    popup->HighlightButton(2, true);
});

bool StreamingHandPopup::ShowPopup() {
    // Until this has run, RefreshListSize counts the caption as 0.
    _captionHeight = int32_t(_caption->Size().y);
    Reset();
    return InstantiatePopup::ShowPopup();
}

void StreamingHandPopup::Reset() {
    for (const auto& button : _multiTableButton) button->Reset();
}

void StreamingHandPopup::RefreshMultiButton() {
    for (const auto& button : _multiTableButton) button->RefreshMultiButton();
}

void StreamingHandPopup::SetTableList(std::vector<int64_t> tableGCKeyList) {
    _tableGCKeyList = std::move(tableGCKeyList);
    // A table's place depends on its key, not on the caller's order: {4, 1, 2} looks the same as
    // {1, 2, 4}.
    std::ranges::sort(_tableGCKeyList);
    for (size_t i = 0; i < _multiTableButton.size(); ++i) {
        table::MultiTableButton& button = *_multiTableButton[i];
        // Hidden first, so that a button past the end of a shorter list doesn't go on showing its
        // old table.
        button.HideMultiButton();
        if (i >= _tableGCKeyList.size()) continue;
        button.GetObject().SetActive(true);
        button.SetGCKey(_tableGCKeyList[i]);
        button.SetState(table::MultiTableButton::State::Viewer);
    }
    RefreshListSize();
}

void StreamingHandPopup::RefreshListSize() {
    const auto window = PCPopupWindow::Instance();
    if (!window) return;
    int32_t height = _captionHeight + int32_t(_tableGCKeyList.size()) * _cellHeight;
    // With neither caption nor tables the height would be 0, and the ratio below divides by it.
    if (height == 0) height = _cellHeight;
    const RECT now = window->GetRect();
    // The upper left corner stays in place. A caption of 30 and three cells of 100 put the bottom
    // edge 330 below it.
    GlobalFunctionPC::MoveWindow(window->GetWindow(),
                                 {now.Left, now.Top, now.Left + _cellWidth, now.Top + height}, {}, false);
    window->GetWindow().SetAspectRatio(float(_cellWidth) / float(height));
    window->SetSize(_cellWidth, height);
}

int StreamingHandPopup::GetTableIndexByGCKey(int64_t gcKey) const {
    const auto found = std::ranges::find(_tableGCKeyList, gcKey);
    return found == _tableGCKeyList.end() ? -1 : int(found - _tableGCKeyList.begin()) + 1;
}

engine::Ref<table::MultiTableButton> StreamingHandPopup::GetMultiTableButton(int tableIndex) const {
    // ButtonOf passes the -1 of an unknown key on to here; the empty reference it gets back is
    // what the setters test for.
    if (tableIndex < 1 || tableIndex > std::ssize(_multiTableButton)) return {};
    return _multiTableButton[tableIndex - 1];
}

engine::Ref<table::MultiTableButton> StreamingHandPopup::ButtonOf(int64_t gcKey) const {
    return GetMultiTableButton(GetTableIndexByGCKey(gcKey));
}

void StreamingHandPopup::SetTableName(int64_t gcKey, const std::string& tableName) {
    if (const auto button = ButtonOf(gcKey)) button->SetTableName(tableName);
}

void StreamingHandPopup::SetTime(int64_t gcKey, int time, float lapseTime) {
    if (const auto button = ButtonOf(gcKey)) button->SetTime(time, lapseTime);
}

void StreamingHandPopup::SetCard(int64_t gcKey, const std::vector<int32_t>& cardList) {
    if (const auto button = ButtonOf(gcKey)) button->SetCard(cardList);
}

void StreamingHandPopup::ShowTimer(int64_t gcKey, bool isShow) {
    if (const auto button = ButtonOf(gcKey)) button->ShowTimer(isShow);
}

void StreamingHandPopup::HighlightButton(int64_t gcKey, bool isHighlight) {
    // When isHighlight is false or the table has no button, this is empty and every button goes
    // dark, whichever was lit before. Otherwise lighting one puts out the rest.
    const auto lit = isHighlight ? ButtonOf(gcKey) : nullptr;
    for (const auto& button : _multiTableButton) button->ShowHighlight(button == lit);
}

}  // namespace pc
