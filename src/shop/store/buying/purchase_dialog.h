#pragma once

#include "shop/store/buying/purchase_sheet.h"
#include "ui/popup/base_popup.h"

namespace shop {

// What the popups of a purchase share: they show one step after another on the same sheet, and dim the lobby,
// but never a table.
class PurchaseDialog : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

    void OnCreated() override;

    bool IsWaiting() const { return waiting_; }
    void StopWaiting() { waiting_ = false; }

protected:
    void Show(PurchaseStep step) { _sheet->Show(std::move(step)); }
    // To the step that says how it went, with its sound on the way out.
    void ShowResult(PurchaseStep step);

    // The server has an order, and its answer decides what comes next. If none comes, the popup closes, so
    // that nobody orders a second time, and the player is told to look at the balance: the order may have
    // arrived.
    void WaitForAnswer();

    engine::Ref<PurchaseSheet> _sheet;
    std::function<void()> _confirmCallback;  // once, when it closes

private:
    void OnNoAnswer();

    bool waiting_ = false;
    EXPOSE(PurchaseDialog, _sheet)
};

// The ground behind a popup. Over a table it is clear: play goes on.
void DimLobbyOnly(engine::Ref<engine::Object> ground);

}  // namespace shop
