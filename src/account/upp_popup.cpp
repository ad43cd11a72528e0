/*
 * Shows the player one step of the play limits and reports the confirmed step to the server.
 * StoreStep keeps the server's latest info in DataManager, ShowPopup reads the popup's parameters,
 * and SetStep switches on the parts that belong to the step. The buttons either send the step or
 * quit the program. A reply without error reaches EnterLobby, which closes the popup and calls
 * AfterUppProcess.
 */
#include "account/upp_popup.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "commands/command_row.h"
#include "commands/lobby/login_hooks.h"
#include "engine/store/preferences.h"
#include "engine/ui/container.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/send.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

const ui::PopupClass<UppPopup_KRV> upp_popup_row(ui::PopupType::UppPopUp);

constexpr int kLastStep = 5;      // above, the account was abused
constexpr int kLastToPlayOn = 3;  // from the next one on, the client closes
constexpr int kGameCode = 1005;   // of this game, at the platform

// By step, from 1 on.
constexpr struct {
    float height;
    bool choice;  // the self-check, or leaving
} kSteps[] = {{124, false}, {162, false}, {162, true}, {206, false}, {206, false}};

void Switch(const engine::Ref<engine::Object>& part, bool on) {
    if (part) part->SetActive(on);
}

// A negative level stores nothing, so the info from before stays in place.
void StoreStep(const std::shared_ptr<const packets::P_Upp_INFO>& info) {
    if (info->upp_level >= 0) DataManager::Instance()->UppInfo = info;
}

// The reply counts only while the popup is open; otherwise UppInfo stays as it is and nothing goes
// on. UppInfo is cleared before AfterUppProcess runs, so that call no longer finds it.
void EnterLobby() {
    const auto popup = ui::PopupManager::Instance()->Find<UppPopup_KRV>();
    if (!popup) return;
    DataManager::Instance()->UppInfo = nullptr;
    popup->ClosePopup();
    commands::AfterUppProcess();
}

const commands::Rows upp_rows{
    commands::For<packets::P_Upp_INFO>().Does(StoreStep),
    commands::For<packets::P_Set_Upp_RES>().On(packets::_e_lcs_err_t::no_error_value_1).Does(EnterLobby),
};

}  // namespace

bool UppPopup_KRV::ShowPopup() {
    _Step = GetParam().GetInt("Step");
    _Hour = GetParam().GetInt("Hour");
    _Min = GetParam().GetInt("Min");
    _Money = GetParam().GetInt("Money");
    // Without a "MonthLimit" parameter the limit is 0.
    const auto* months = GetParam().GetObject<uint8_t>("MonthLimit");
    _MonthLimit = months ? *months : uint8_t(0);
    _LimitGameTime = GetParam().GetString("GameTime");
    SetStep(_Step);
    NoUseOnAosBack();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void UppPopup_KRV::SetStep(int step) {
    if (step < 0) return;
    Switch(_goUppUI, step <= kLastStep);
    Switch(_goAbuseUi, step > kLastStep);
    // The parts count from 0 and the steps from 1: step 3 switches on _goStep[2] alone, while 0
    // and 6 leave them all off.
    for (int i = 0; i < int(_goStep.size()); ++i) Switch(_goStep[size_t(i)], i + 1 == step);
    // kSteps has rows for steps 1 to 5 only, so anything else must leave before step - 1 is used
    // as an index.
    if (step == 0 || step > kLastStep) return;

    const auto& look = kSteps[step - 1];
    if (_layoutElement) engine::Cell::Of(*_layoutElement).SetLeast({0, look.height});
    Switch(_goBtnTypeSingle, !look.choice);
    Switch(_goBtnTypedual, look.choice);
    // The texts of all steps are filled whichever one is shown, since the hidden ones don't
    // matter.
    for (const auto& text : {_textUsedTime_Step2, _textUsedTime_Step3})
        text->Set(FillTerm("commom_time_hm", _Hour, _Min));
    for (const auto& text : {_textUsedMoney_Step2, _textUsedMoney_Step3})
        text->Set(FillTerm("krv_profile_loss_limit", GetChipsUnit(_Money)));
    for (const auto& text : {_textLimitMonth, _textLimitMonth5Step})
        text->SetTerm("krv_regulation_access_title");
    for (const auto& text : {_textLimitGameTime, _textLimitGameTime5Step}) text->Set(LimitText());
}

std::string UppPopup_KRV::LimitText() const {
    // Keeps what stands before the first space: "2030-01-02 00:00" gives "2030-01-02". Without a
    // space find gives npos, and the whole text stays.
    const std::string day = _LimitGameTime.substr(0, _LimitGameTime.find(' '));
    return std::to_string(_MonthLimit) + engine::Terms::Text("common_overindulgence_text") + "(" +
           FillTerm("common_unto", day) + ")";
}

// Steps up to 3 are sent to the server, from 4 on the same button quits.
void UppPopup_KRV::OnClickConfirm() { _Step > kLastToPlayOn ? OnClickCancle() : SendStep(); }

// The next start doesn't sign in by itself.
void UppPopup_KRV::OnClickCancle() {
    engine::StoredPreferences().SetInteger("KeepLogin", 0);
    ApplicationQuit();
}

void UppPopup_KRV::OnClickTest() {
    // Closing the page counts as much as finishing the test; after any other state the popup just
    // waits on.
    const auto done = [this](orvane::WebState state) {
        if (state == orvane::WebState::Success || state == orvane::WebState::Close) SendStep();
    };
    orvane::OVWebView::ShowUPPTest(kGameCode, AccountManager::Instance()->playfabID, ui::Answer(this, done));
}

void UppPopup_KRV::OnClickInternet() { orvane::OVWebView::ShowUPPInfo({}); }

void UppPopup_KRV::SendStep() {
    packets::P_Set_Upp_REQ request;
    request.upp_level = uint8_t(_Step);
    session::Send(request);
}

}  // namespace app
