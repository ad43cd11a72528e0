/*
 * Offers a straddle or an all in without a look at the cards, each with its amount, until one is
 * chosen or the time runs out. Fill reads the amounts and times from the parameters, and the
 * buttons meet in Answer, which closes the popup first and then tells the server.
 */
#include "table/offers/straddle_popup.h"

#include "app/delegate_manager.h"
#include "app/text/amounts.h"
#include "net/packets/game/features.h"
#include "net/session/send.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

const ui::PopupClass<StraddlePopup> straddle_popup_row(ui::PopupType::Straddle);

constexpr int32 PACKET_TYPE_STRADDLE = 1, PACKET_TYPE_NOLOOKALLIN = 2;

}  // namespace

void StraddlePopup::OnCreated() {
    TablePopupBase::OnCreated();
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateShowBBChip, this,
                                                  &StraddlePopup::UpdateUIAmount);
}

// New parameters for an open popup go through Fill again, so the amounts, the button and the
// countdown are all renewed together.
void StraddlePopup::Update(const studio::QNVariant& bag) {
    SetParam(bag);
    Fill();
}

bool StraddlePopup::Fill() {
    SetCloseAllPopup(false);
    mStraddleValue = Number("straddleValue");
    mNolookValue = Number("nolookValue");
    _btnStaddle->SetInteractable(Number("enableStraddle") == 1);
    UpdateUIAmount();
    // Without this, an offer that has no total time would still be closed by the countdown of the
    // one before.
    countdown_.Stop();
    if (const auto total = double(Number("totalTime")); total > 0)
        countdown_.Start(
            double(Number("remainTime")), total, [this] { _timeLeft->Show(countdown_); },
            [this] { ClosePopup(); });
    return true;
}

void StraddlePopup::UpdateUIAmount() {
    const TablePtr table = Table();
    if (!table) return;
    const auto text = [&](int64 amount) {
        return app::DisplayChipText(amount, table->mMoneyType, table->mIsShowBBChip, table->mBBValue);
    };
    _textStraddle->Set(text(mStraddleValue));
    _textNolook->Set(text(mNolookValue));
}

void StraddlePopup::OnClickStraddleButton() { Answer(PACKET_TYPE_STRADDLE, mStraddleValue); }

void StraddlePopup::OnClickNolookButton() { Answer(PACKET_TYPE_NOLOOKALLIN, mNolookValue); }

void StraddlePopup::Answer(int32 action, int64 amount) {
    const TablePtr table = Table();
    if (!CloseAnswered() || !table) return;
    // This mark is set for every kind of game, but the request goes out only in a ring game.
    // Elsewhere a straddle just closes the popup.
    if (action == PACKET_TYPE_NOLOOKALLIN) table->mIsExcuteNolookAllin = true;
    if (!TableCommonFuction::IsRingGame(table->mSiNumber)) return;
    packets::P_Straddle_REQ request;
    request.action = action;
    request.account = amount;
    session::SendTo(mGCKey, request);
}

}  // namespace table
