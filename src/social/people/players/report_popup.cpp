/*
 * Sends a report on one player to the profile service: three flags and, if chosen, a reason in the
 * player's own words. The text is kept as a draft for each reported player while it is typed,
 * comes back when the popup opens for him again, and is emptied once the service has accepted the
 * report. OnClickSend shows the waiting sign, and the answer takes it away whatever the outcome.
 */
#include "app/config/form_post.h"
#include "commands/boxes.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "social/model/drafts.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {

// Reports another player for bad play or abuse.
class ReportPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

    void OnCreated() override;

private:
    void OnClickSend();
    Draft Own() const { return {Draft::Kind::Report, _userNo}; }

    engine::Ref<engine::Text> _textNick;
    engine::Ref<engine::Toggle> _toggleBadPlay, _toggleTooBadPlay, _toggleTooAbuse, _toggleDirect;
    engine::Ref<engine::InputField> _InputDirectText;
    int64_t _userNo = 0;
    engine::ClickGuard guard_;
    EXPOSE(ReportPopup, _textNick, _toggleBadPlay, _toggleTooBadPlay, _toggleTooAbuse, _toggleDirect,
           _InputDirectText, OnClickSend)
};

static const ui::PopupClass<ReportPopup> report_popup_row(ui::PopupType::InGameProfile_Report);

void ReportPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _InputDirectText->Changed.Add(this,
                                  [this](const std::string& text) { Drafts::Instance()->Keep(Own(), text); });
}

bool ReportPopup::ShowPopup() {
    // Has to be set before the draft is fetched, since Own() makes its key from it. Otherwise the
    // field would show what was written about the player before.
    _userNo = GetParam().GetLong("userNo");
    _InputDirectText->SetSilent(Drafts::Instance()->Get(Own()));
    _textNick->Set(GetParam().GetString("userNick"));
    guard_.Clear();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void ReportPopup::OnClickSend() {
    // A press that doesn't get the guard ends here, before a second report is posted. ShowPopup
    // clears the guard for the next opening.
    if (!guard_.Take()) return;
    constexpr int kReport = 5;
    const auto flag = [](const auto& toggle) { return toggle->On() ? "1" : "0"; };
    ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse();
    // The typed text goes along only while its toggle is on. If it is off, an empty reason is
    // sent, though field and draft keep the text.
    app::PostFormAsPlayer(app::WebService::profile, kReport,
                          {{"uno", std::to_string(_userNo)},
                           {"r1", flag(_toggleBadPlay)},
                           {"r2", flag(_toggleTooBadPlay)},
                           {"r3", flag(_toggleTooAbuse)},
                           {"reason", _toggleDirect->On() ? _InputDirectText->Get() : ""}},
                          this, [this](const app::FormReply& reply) {
                              commands::HideWait();
                              // A request that failed leaves popup and draft as they are. Any
                              // other answer is told to the player and closes the popup, but only
                              // a success empties the draft.
                              if (reply.outcome == app::FormReply::Outcome::Failed) return;
                              if (reply) Drafts::Instance()->Keep(Own(), {});
                              commands::TellTerm(reply ? "report_send_success" : "report_send_failed");
                              ClosePopup();
                          });
}

}  // namespace social
