/*
 * Fills the account page and carries the player's codes to the server. Initialize sets what
 * depends on the account type, when the page is shown and again when a guest has been linked;
 * Refresh sets what commands can change. The receivers below find the open tab and call its
 * methods, so replies reach it from outside. A code goes from AskForCode through the input popup
 * to SendCode, and OnCodeTaken closes that popup once the code is accepted.
 */
#include "settings/popups/game_setting_popup_account_tab.h"

#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/program.h"
#include "commands/lobby/settings_calls.h"
#include "engine/core/world.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/social.h"
#include "net/session/ask_in_turn.h"
#include "net/session/way_back.h"
#include "ui/inputs/input_description_popup.h"
#include "ui/openers/general.h"
#include "ui/popup/boxes/common_popup.h"
#include "ui/popup/popup_manager.h"

namespace settings {

using app::AccountManager;
using app::AccountType;
using engine::Terms;

namespace {

using Tab = GameSettingPopupAccountTab;

// The method is a template argument, so that each instance is a plain function a Receiver can
// take. When no tab is found the command is dropped here, and OnShown reads the current state the
// next time the page appears.
template <void (Tab::*kOperation)()>
void TellOpenTab() {
    if (const auto tab = engine::World::Get().FindFirst<Tab>()) ((*tab).*kOperation)();
}

const studio::Receiver changed(commands::RefreshAccountTab, TellOpenTab<&Tab::Refresh>);
const studio::Receiver joined(commands::SuccessJoinPub, TellOpenTab<&Tab::SuccessJoinPub>);
const studio::Receiver rejected(commands::RejectJoinPub, TellOpenTab<&Tab::RejectJoinPub>);
const studio::Receiver code_taken(commands::CodeTaken, TellOpenTab<&Tab::OnCodeTaken>);

}  // namespace

void GameSettingPopupAccountTab::OnCreated() {
    // Added here and not in OnShown, which runs at each showing and could add the listener again.
    _goAccount->Linked.Add(this, &GameSettingPopupAccountTab::Initialize);
}

void GameSettingPopupAccountTab::OnShown() {
    Initialize();
    Refresh();
}

void GameSettingPopupAccountTab::Initialize() {
    const AccountType type = AccountManager::Instance()->accountType;
    const bool guest = type == AccountType::Guest;
    _textUID->Set("UID: " + AccountManager::Instance()->UID);
    if (guest) _textUID->SetTerm("setting_guest");

    // A type without a row in the provider table gives nullptr, and each line below needs its own
    // fallback for that. A LINE account shows "L" on "badge-green"; a guest gets _goNoProvider and
    // the "avatar" style.
    const LinkProvider* provider = ProviderOf(type);
    _goNoProvider->SetActive(!provider);
    _textLinkAccount->Set(provider ? provider->name : "");
    _textLinkAccount->Show(provider != nullptr);
    _textLetter->Set(provider ? provider->letter : "");
    _imageLinkAccount->SetStyle(provider ? provider->disc : "avatar");

    const bool live = app::GameConfig::Current().GetServerZone() == app::SERVERZONE::REAL;
    _goBindEmail->SetActive(type == AccountType::UserID);
    // A guest who signs out could lose the account with the phone's data. A PC that signs in by itself has no
    // other way back to the sign-in page, and keeps the guest's key.
    _gologout->SetActive(!guest || !live || app::ProcessRole::isLobbyHorizontal);
    _goAccount->GetObject().SetActive(guest);
    _goAccountDel->SetActive(!guest || app::ProcessRole::isLobbyHorizontal);
    _goCoupon->SetActive(!app::ThisRun::isBlock);
}

void GameSettingPopupAccountTab::Refresh() {
    RefeshBindEmailButton();
    const auto venue = app::DataManager::Instance()->AgentRecommendInfo;
    // No information counts as 0, and any value but 1 and 2 ends at the register button.
    const int recommend = venue ? venue->recommend : 0;
    if (recommend == 1) return SuccessJoinPub();
    if (recommend == 2) return RejectJoinPub();
    // Both are set back explicitly, because an earlier ShowAgentState may have left them the other
    // way round.
    _goRegistBtn->SetActive(true);
    _textAgentState->Hide();
}

void GameSettingPopupAccountTab::RefeshBindEmailButton() {
    _textBindEmailButton->SetTerm(AccountManager::Instance()->email.empty() ? "setting_unlink_btn"
                                                                            : "setting_linked_btn");
}

void GameSettingPopupAccountTab::ShowAgentState(const char* term) {
    _goRegistBtn->SetActive(false);
    _textAgentState->Show();
    _textAgentState->SetTerm(term);
}

void GameSettingPopupAccountTab::OnClickBindUnlinkEmailButton() {
    const std::string& email = AccountManager::Instance()->email;
    // RefeshBindEmailButton chooses the button's label by the same test. The two must stay alike,
    // or the label won't fit what the button opens.
    if (email.empty())
        ui::ShowEmailVerificationPopup();
    else
        ui::ShowEmailPopup(ui::EmailType::LinkedState, email);
}

// --- Codes

template <class Reply, class Request, class Text>
void GameSettingPopupAccountTab::AskForCode(const char* title, const char* description,
                                            Text Request::*field) {
    // The member pointer says which field of the request takes the text, so coupons and
    // recommender codes share this path. Request and Text are deduced from it; a caller names only
    // the Reply.
    app::SoundManager::Instance()->PlaySound(0);
    const auto entered = ui::Answer(this, [this, field](const std::string& text) {
        Request request;
        request.*field = text;
        // SendCode takes the request by value, because the coroutine can go on after this lambda
        // and its local are gone.
        code_.Restart(*this, SendCode<Reply>(request));
    });
    ui::ShowInputDescriptionPopup(Terms::Text(title), Terms::Text(description), "", "", "", entered,
                                  engine::InputField::Kind::Any,
                                  ui::InputDescriptionPopup::EnableCondition::None, 0);
}

// The reply's command tells what has come of it. A code that doesn't work stays in its field.
template <class Reply, class Request>
engine::Routine GameSettingPopupAccountTab::SendCode(Request request) {
    constexpr double kPatience = 9.5;  // the overlay's question comes after 10 s, and knows less
    bool answered = false;
    // The pointer turns into a bool: null means that no reply came, while a reply of any content
    // counts as an answer, a refusal included. The captured flag lives in the coroutine's frame
    // and so lasts through the wait.
    const auto take = [&answered](const Reply* reply) { answered = reply; };
    co_await session::AskInTurn(request, take, {.acts = true, .patience = kPatience});
    if (answered) co_return;
    // The state is asked for only when WayBack has finished, so that the request doesn't go out in
    // the middle of it.
    co_await engine::Until([] { return !session::WayBack::Instance()->IsUnderWay(); });
    session::SendQuietly(packets::P_Agent_Recommend_Info_REQ{});  // Refresh shows what has come of that one
    // Kept in unsure_ so that OnCodeTaken can take the message away if the code turns out to have
    // worked.
    unsure_ = ui::PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {},
                                                           app::Say("code_unsure"), {}, {}, {},
                                                           ui::TextAnchor::Left);
}

// Also by an answer that comes late.
void GameSettingPopupAccountTab::OnCodeTaken() {
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::InputDescription);
    if (unsure_) unsure_->ClosePopup();
}

void GameSettingPopupAccountTab::OnClickCouponButton() {
    AskForCode<packets::P_SYS_Coupon_RES>("common_coupon", "coupon_info",
                                          &packets::P_SYS_Coupon_REQ::coupon_no);
}
void GameSettingPopupAccountTab::OnClickTrackingButton() {
    AskForCode<packets::P_Agent_Recommend_RES>("common_recommender", "common_recommender_code",
                                               &packets::P_Agent_Recommend_REQ::agent_coed);
}

void GameSettingPopupAccountTab::OnClickQRButton() {
    app::SoundManager::Instance()->PlaySound(0);
    ui::ShowQRPopup(AccountManager::Instance()->UID);
}

}  // namespace settings
