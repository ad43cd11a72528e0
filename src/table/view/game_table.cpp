#include "table/screen/game_table.h"

#include "app/constants.h"
#include "app/process_role.h"
#include "engine/anim/tween.h"
#include "table/model/table_window.h"
#include "table/screen/table_popup_controller.h"
#include "ui/openers/general.h"
#include "ui/popup/lasting.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {

using app::ProcessRole;

void GameTable::OnCreated() {
    _canvasGroup = GetObject().Get<engine::AlphaGroup>();
    _tablePopupController = GetObject().GetBelow<TablePopupController>(true);
}

void GameTable::Show(bool isShow) {
    is_shown_ = isShow;
    _canvasGroup->SetTakesInput(isShow);
    _canvasGroup->SetSolid(isShow);
    Draw();
}

// One that makes room for another is seen until it is out of sight, and does nothing any more.
void GameTable::Draw() { _canvasGroup->SetOpacity(is_shown_ || mIsSlideAnimating ? 1 : 0); }

bool GameTable::IsShow() const { return Window ? Window->IsFocus() : is_shown_; }
bool GameTable::IsInFront() const { return Window || is_shown_; }
bool GameTable::IsPopupOpened() const { return _tablePopupController->IsShowPopup(); }
bool GameTable::IsPopupOpened(const ui::PopupKind& kind) const {
    return _tablePopupController->IsShowPopup(kind);
}
void GameTable::Clear() { _tablePopupController->Clear(); }

void GameTable::SetSelect(bool select, SlideType slide) {
    mIsSelectedTable = select;
    mIsSlideAnimating = slide != SlideType::None;
    if (slide != SlideType::None)
        return Slide(GetObject(), slide, app::TABLE_SLIDE_TIME, [this] { OnSlidIn(); });
    // One that is left on its way in must not clear the screen later, for another table or for the lobby.
    engine::Tween::StopAll(GetObject());
    GetObject().SetAnchoredPosition({});
}

// The table covers the screen now, and what the player chose it from can go. What it has come over by itself
// waits for him, and so does what he has half written there.
void GameTable::OnSlidIn() {
    mIsSlideAnimating = false;
    Draw();
    const bool came_by_itself = std::exchange(mComesByItself, false);
    if (!is_shown_) return GetObject().SetAnchoredPosition({});
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    if (ProcessRole::isMultiClient || !popups || came_by_itself) return;
    // Who writes on at another table hasn't chosen this one just now.
    const auto is_writing = [](const auto& popup) {
        return !popup->IsOfLobby() && popup->IsInputFocus() && ui::IsHalfWritten(*popup);
    };
    if (std::ranges::any_of(popups->GetInstantiatePopupList(), is_writing)) return;
    for (const auto& popup : popups->GetInstantiatePopupList())
        if (popup->IsOfLobby() && ui::IsHalfWritten(*popup)) popup->StandAside(true);
    // Settings that are being changed belong to all tables. Nothing of that kind lies below them.
    const auto settings =
        ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::InGameShortCutSetting);
    popups->RemoveInstantiatePopup(settings.Get());
}

void GameTable::Slide(engine::Object& target, SlideType type, float playTime,
                      std::function<void()> callback) {
    if (ProcessRole::isMultiClient && &target == &GetObject()) return callback();
    struct Way {
        SlideType type;
        float from, to;  // in slide distances
    };
    constexpr Way kWays[] = {{SlideType::LeftIn, 1, 0},
                             {SlideType::LeftOut, 0, -1},
                             {SlideType::RightIn, -1, 0},
                             {SlideType::RightOut, 0, 1}};
    const Way* way = std::ranges::find(kWays, type, &Way::type);
    if (way == std::end(kWays)) return;
    target.SetActive(true);
    engine::Tween::StopAll(target);
    target.SetAnchoredPosition({way->from * app::TABLE_SLIDE_RATE, target.AnchoredPosition().y});
    Animate(target, engine::Tween::X(way->to * app::TABLE_SLIDE_RATE),
            {.seconds = playTime, .ease = engine::Ease::OutExpo, .done = std::move(callback)});
}

}  // namespace table
