/*
 * A click sends the opposite of the straddle flag held in the player's seat, and the mark is drawn
 * from that same flag, so a press alone does not move the mark. Init comes first, since it stores
 * the key by which the later calls look up their table.
 */
#include "table/input/straddle_toggle.h"

#include "app/game_kind.h"
#include "app/game_setting_manager.h"
#include "app/text/game_labels.h"
#include "net/packets/game/features.h"
#include "net/session/send.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "ui/widgets/texts/tool_tip.h"

namespace table {
namespace {

// No table or no seat counts as not straddling.
bool Straddles(const TablePtr& table) {
    const SeatPtr seat = table ? table->GetMySeatInfo() : nullptr;
    return seat && seat->mIsStraddleOn;
}

}  // namespace

void StraddleToggle::Init(int64 gcKey) {
    mGCKey = gcKey;
    // Set before Show, which hands this value on to SetDisable, so the button starts out not
    // interactable.
    mIsDisable = true;
    const TablePtr table = TableCommonFuction::GetTableInfo(mGCKey);
    Show(table && app::IsRingGame(table->mSiNumber) && app::GameSettingManager::Instance()->IsStradle());
}

void StraddleToggle::Show(bool isShow) {
    GetObject().SetActive(isShow);
    // Hiding leaves button and mark as they were; showing applies the stored value again, redraws
    // the mark and closes the tooltip.
    if (isShow) SetDisable(mIsDisable);
}

void StraddleToggle::SetDisable(bool isDisable) {
    mIsDisable = isDisable;
    _btnToggle->SetInteractable(!isDisable);
    UpdateUI();
    CloseToolTip();
}

void StraddleToggle::UpdateUI() { _goOn->SetActive(Straddles(TableCommonFuction::GetTableInfo(mGCKey))); }

void StraddleToggle::CloseToolTip() {
    if (const auto tip = GetObject().GetBelow<ui::ToolTip>()) tip->CloseToolTip();
}

void StraddleToggle::OnClickToggleButton() {
    const TablePtr table = TableCommonFuction::GetTableInfo(mGCKey);
    if (!table || !app::IsRingGame(table->mSiNumber)) return;
    packets::P_Straddle_Reserv_REQ request;
    request.isAccept = !Straddles(table);
    session::SendTo(mGCKey, request);
    orvane::TrackingManager::Tracking_Click_IngameBtn(
        app::GetGameTypebyLog(table->mSiNumber, table->mTourType), orvane::IngameBtnType::straddle,
        table->mMaxBuyinValue);
    CloseToolTip();
}

}  // namespace table
