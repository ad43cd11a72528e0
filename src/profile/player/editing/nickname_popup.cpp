/*
 * Runs the change of the player's name, from price to confirmation, and shows the player's id as a
 * QR picture. The popup first asks for the price; OnInputNickname then weighs the price, the typed
 * name and a change under way to decide on the message and the button. Confirming hands the name
 * to NameChange, a singleton apart from the popup, so the request goes on if the popup is closed.
 * When no reply comes, the player's own card shows whether the name was taken, and TakeNewName
 * spreads it.
 */
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/lives.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "engine/data/text.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/ask_in_turn.h"
#include "profile/model/own_profile.h"
#include "profile/player/editing/editing_popups.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/pictures/texture_tools.h"

namespace profile {

using engine::Terms;

static const ui::PopupClass<ProfileChangeNicknamePopup> nickname_popup(ui::PopupType::Profile_ChangeNick);
static const ui::PopupClass<QrPopup> qr_popup(ui::PopupType::QrImage);

namespace {

// The name that the player wants is on its way, whether the popup stays open or not.
class NameChange : public studio::QNMonoSingleton<NameChange> {
public:
    bool IsUnderWay() const { return is_under_way_; }

    void OnCreated() override {
        app::PlayerGone.Add(this, [this] {
            // The flag is lowered here as well, because a question that has been stopped can't be
            // relied on to reach on_reply.
            question_.Stop();
            End();
        });
    }

    void Send(const std::string& name) {
        // OnInputNickname keeps the change button off while this is set.
        is_under_way_ = true;
        packets::P_Edit_NickName_REQ request;
        request.nick_name = name;
        // Its command does the rest.
        const auto on_reply = [this, name](const packets::P_Edit_NickName_RES* reply) {
            reply ? End() : FindOut(name);
        };
        question_.Restart(*this, session::AskInTurn(request, on_reply, {.acts = true}));
    }

private:
    // Without an answer, the name may have changed: then it can't be taken once more, and the next one has
    // another price.
    void FindOut(const std::string& name) {
        GetProfileCard(0, {}, this, [this, name](const ProfileCard* own) {
            // The flag falls on either outcome. A card that doesn't come (own is null) counts as a
            // name not taken, and leads to a new question about the price.
            End();
            if (own && own->n == name) return TakeNewName(name);
            const auto popup = ui::PopupManager::Instance()->Find<ProfileChangeNicknamePopup>();
            if (popup) popup->AskPrice();
        });
    }
    void End() { is_under_way_ = false; }

    bool is_under_way_ = false;
    engine::RoutineSlot question_;
    EXPOSE(NameChange)
};

}  // namespace

bool IsNicknameLetter(char32_t letter) {
    // Both ends of a range belong to it. 한 (U+D55C) lies in the Hangul range, but a lone ㅎ
    // (U+314E) and an underscore lie in none and are refused.
    constexpr struct {
        char32_t first, last;
    } kLetters[] = {{'0', '9'},       {'A', 'Z'},      {'a', 'z'}, {0xAC00, 0xD7A3},  // Hangul
                    {0x3041, 0x3094},                                                 // hiragana
                    {0x30A1, 0x30F4},                                                 // katakana
                    {0x30FC, 0x30FC},                                                 // its long vowels
                    {0x3005, 0x3006},                     // repeated and closing signs
                    {0x3024, 0x3024}, {0x4E00, 0x9FA5}};  // Chinese
    return std::ranges::any_of(kLetters,
                               [=](auto& range) { return letter >= range.first && letter <= range.last; });
}

void ProfileChangeNicknamePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    // error_ holds words rather than finished text, so the message can be rendered anew when the
    // terms change.
    Terms::Changed().Add(this, &ProfileChangeNicknamePopup::ShowErrorMessage);
}

bool ProfileChangeNicknamePopup::ShowPopup() {
    // Emptied before AskPrice, which already judges the typed name by way of OfferRetry and
    // OnInputNickname.
    _inputNickname->SetSilent("");
    if (const std::string name = GetParam().GetString("UserNickname"); !name.empty())
        _inputNickname->SetHint(name);
    _goPrice->Hide();
    _subtextDec->Hide();
    _textDisableDesc->Hide();
    OnClickBack();
    AskPrice();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void ProfileChangeNicknamePopup::OnFirstRun() { _inputNickname->Focus(); }

void ProfileChangeNicknamePopup::AskPrice() {
    // Without a price the change button stays disabled until SetDiaCount. The empty words clear an
    // earlier failure and bring back the change button in place of the one for trying again.
    price_.reset();
    OfferRetry({});
    const auto on_reply = [this](const packets::P_Edit_NickName_Before_RES* reply) {
        if (!reply) return OfferRetry(app::Say("network_delay_error"));
        if (!packets::Succeeded(reply->errCd)) return OfferRetry(app::GetErrorString(reply->errCd));
        SetDiaCount(reply->jewel_cnt);
    };
    price_question_.Restart(*this, session::AskInTurn(packets::P_Edit_NickName_Before_REQ(), on_reply));
}

void ProfileChangeNicknamePopup::OfferRetry(app::Words why) {
    no_price_ = std::move(why);
    _btnChange->Show(no_price_.Empty());
    _btnTryAgain->Show(!no_price_.Empty());
    OnInputNickname();
}

void ProfileChangeNicknamePopup::SetDiaCount(int32 jewelCount) {
    // A price of 0 shows _subtextDec and hides the price; a price of 50 does the reverse.
    price_ = jewelCount;
    _goPrice->Show(jewelCount != 0);
    _textPrice->SetNumber(jewelCount);
    _subtextDec->Show(jewelCount == 0);
    _textDisableDesc->Show(jewelCount != 0 && app::ProcessRole::isMultiClient);
    OnInputNickname();
}

// --- Typing

app::Words ProfileChangeNicknamePopup::Fault() {
    const std::string name = app::TypedWord(_inputNickname);
    // Nothing typed is no fault to report; OnInputNickname keeps the button off for it separately.
    if (name.empty()) return {};
    if (engine::CountCharacters(name) < 2) return app::Say("prfile_error3");
    if (name == app::AccountManager::Instance()->userName) return app::Say("common_samename");
    // Must come before the letter check: a half-typed syllable is in no permitted range and would
    // be reported as an error.
    if (_inputNickname->Composing()) return {};  // ㅎ may still become 한
    // TakeCharacter shortens rest from the front, which is what ends the loop.
    for (std::string_view rest = name; !rest.empty();)
        if (!IsNicknameLetter(engine::TakeCharacter(rest))) return app::Say("profile_nickname_letters");
    if (app::DataManager::Instance()->CheckBanString(name)) return app::Say("profile_nickname_banned");
    return {};
}

void ProfileChangeNicknamePopup::OnInputNickname() {
    // A missing price outranks a faulty name. error_ has to be set before the next line reads it.
    setErrorMessage(no_price_.Empty() ? Fault() : no_price_);
    // price_ is tested for being there and not for its amount, so a free change at 0 enables the
    // button too.
    _btnChange->SetInteractable(price_ && !NameChange::Instance()->IsUnderWay() && error_.Empty() &&
                                !app::TypedWord(_inputNickname).empty());
}

void ProfileChangeNicknamePopup::setErrorMessage(app::Words text) {
    error_ = std::move(text);
    ShowErrorMessage();
}

void ProfileChangeNicknamePopup::ShowErrorMessage() {
    const std::string text = error_.Text();
    _textError->Set(text);
    _textError->Show(!text.empty());
}

// --- Changing

void ProfileChangeNicknamePopup::OnClickChange() {
    // Only turns to the confirming half; nothing is sent before OnClickConfirm.
    _goNormal->SetActive(false);
    _goConfirm->SetActive(true);
    _textChangeNick->Set(app::TypedWord(_inputNickname));
    _btnConfirm->SetInteractable(true);
}

void ProfileChangeNicknamePopup::OnClickBack() {
    _goNormal->SetActive(true);
    _goConfirm->SetActive(false);
}

void ProfileChangeNicknamePopup::OnClickConfirm() {
    // The popup returns to its first half and stays open; TakeNewName closes it once the name has
    // been taken.
    OnClickBack();
    _btnChange->SetInteractable(false);
    NameChange::Instance()->Send(app::TypedWord(_inputNickname));
}

void TakeNewName(const std::string& name) {
    session::Send(packets::P_Get_Balance_REQ{});  // it may have been paid for
    // The account gets the name before anyone is told, so that listeners who read it there find
    // the new one.
    app::AccountManager::Instance()->userName = name;
    app::SignalManager::Instance()->EmitUpdateNickname();
    TellOwnProfileChanged();
    if (const auto popup = ui::PopupManager::Instance()->Find<ProfileChangeNicknamePopup>())
        popup->ClosePopupImmediate();
    commands::TellTerm("nickname_change_complete");
}

void ProfileChangeNicknamePopup::SetErrorMessage(packets::_e_lcs_err_t code) {
    const struct {
        int32 code;
        const char* term;
        bool is_for_good = false;  // with this name
    } kTexts[] = {{-5624, "common_altered"},
                  {-5615, "-5615"},
                  {-5614, app::ProcessRole::isMultiClient ? "nickname_change_lumbracash" : "-5614"},
                  {-5602, "prfile_error1", true},
                  {-2420, "profile_nickname_banned", true}};
    const auto known = std::ranges::find(kTexts, int32(code), [](auto& row) { return row.code; });
    const bool has_text = known != std::end(kTexts);
    setErrorMessage(has_text ? app::Say(known->term) : app::GetErrorString(code));
    // For -5602 the button goes off, since this name can't succeed; typing another reaches
    // OnInputNickname, which judges afresh. For -5624, or a code that isn't in the table, the same
    // name may be tried again.
    _btnChange->SetInteractable(!has_text || !known->is_for_good);
}

// --- The player's id

bool QrPopup::ShowPopup() {
    const std::string text = app::FillTerm("qr_resource", GetParam().GetString("uid"));
    // With an empty text, the picture is left as it was.
    if (!text.empty()) _img->Set(ui::QRCodeMaker::generateQR(text));
    if (_areqMarquee_title) _areqMarquee_title->SetText(Terms::Text("qr_protect_txt"));
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

}  // namespace profile
