/*
 * Shows the bad beat care offer with the win rate, the sum and a countdown, and sends the player's
 * yes or no. The sum is written anew whenever the display of chips in big blinds is switched, so
 * it follows that setting while the popup is open.
 */
#include "app/delegate_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "net/packets/game/features.h"
#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/offers/time_left_bar.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"
#include "ui/popup/popup_class.h"

namespace table {

// Offers the favourite of an all-in a sure part of the pot. It stays when its time is over: the server's word
// closes it.
class BadBeatCarePopup : public TablePopupBase {
public:
    void OnCreated() override {
        TablePopupBase::OnCreated();
        app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateShowBBChip, this,
                                                      &BadBeatCarePopup::OnUpdateShowBBChipCallback);
    }

private:
    bool Fill() override {
        SetCloseAllPopup(false);
        // The rate comes in hundredths of a percent: 8025 is shown as 80.25.
        _textWinRate->Set(
            app::FillTerm("bbcare_rate_me", fmt::format("{:.2f}", double(Number("winRate")) / 100)));
        // Called by hand once, since the listener only reports later changes.
        OnUpdateShowBBChipCallback();
        // The end handler is left empty, so the countdown only drives the bar and sends no answer.
        countdown_.Start(double(Number("remainTime")), double(Number("totalTime")),
                         [this] { _timeLeft->Show(countdown_); }, {});
        return true;
    }

    void OnUpdateShowBBChipCallback() {
        // Without a table the text stays as it is, because the currency and the big blind come
        // from there.
        if (const TablePtr table = Table())
            _textAmount->Set(app::DisplayChipText(Number("betValue"), table->mMoneyType, table->mIsShowBBChip,
                                                  table->mBBValue));
    }

    void Answer(bool isAccept) {
        packets::P_Bad_Beat_Care_REQ request;
        request.isAccept = isAccept;
        // The request goes out only if the popup could be closed as answered, so a second press
        // sends nothing more.
        if (CloseAnswered()) session::SendTo(mGCKey, request);
    }
    void OnClickOKButton() { Answer(true); }
    void OnClickCancelButton() { Answer(false); }

    engine::Ref<engine::Text> _textWinRate, _textAmount;
    engine::Ref<TimeLeftBar> _timeLeft;
    EXPOSE(BadBeatCarePopup, _textWinRate, _textAmount, _timeLeft, OnClickOKButton, OnClickCancelButton)
};

static const ui::PopupClass<BadBeatCarePopup> bad_beat_care_popup_row(ui::PopupType::BadBeatCare);

}  // namespace table
