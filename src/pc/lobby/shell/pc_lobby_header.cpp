/*
 * Draws the player's balances, name, portrait, label and link from the values held by
 * AccountManager. A server request stores the fresh summary first and then redraws everything,
 * while the smaller update methods redraw one part from what is already stored. The counter
 * request_ ties each answer to the latest request, and hiding the header raises it too, so answers
 * still under way are dropped.
 */
#include "pc/lobby/shell/pc_lobby_header.h"

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/players.h"
#include "app/web_page.h"
#include "engine/draw/styles.h"
#include "profile/model/own_profile.h"

namespace pc {
namespace {

using app::AccountManager;
using packets::_e_currency;

// The label number of the first mark in ShowSetLabel; the others follow by one, so the five marks
// cover 2 to 6.
constexpr int kFirstLabel = 2;

const app::PlayerLabel* FindLabel(int label) { return app::FindLabel(packets::_e_client_label(label)); }

int64_t Balance(_e_currency kind) { return AccountManager::Instance()->GetCurrency(kind); }

}  // namespace

// Amounts are written in the units of the language.
void PCLobbyHeader::OnCreated() { engine::Terms::Changed().Add(this, &PCLobbyHeader::UpdateBalances); }

void PCLobbyHeader::WebCall_GetUserInfos() {
    // Counted before the activity check, so even a call on an inactive header outdates the earlier
    // request.
    const int request = ++request_;
    if (!IsActive()) return;
    profile::GetUserSummary(0, this, [this, request](const profile::UserSummary* own) {
        // With two quick calls numbered 1 and 2, the answer to 1 finds request_ at 2 and is
        // ignored, whichever arrives first.
        if (!own || request != request_) return;
        // Must precede SetUserInfo, which takes nothing from the summary and reads the account
        // instead.
        profile::StoreOwnSummary(*own);
        SetUserInfo(true);
    });
}

void PCLobbyHeader::SetUserInfo(bool isSetFrame) {
    UpdateBalances();
    UpdateNickname();
    UpdateUserPortrait();
    if (isSetFrame) UpdateUserFrame();
}

void PCLobbyHeader::UpdateGold() {
    _textCoin->Set(app::DisplayChipText(Balance(_e_currency::gold), app::MoneyType::Gold));
    _textPokerChip->Set(app::DisplayChipText(Balance(_e_currency::poker_chip), app::MoneyType::Poker_Chip));
}

void PCLobbyHeader::UpdateBalances() {
    UpdateGold();
    UpdateDiamond(Balance(_e_currency::jewel));
}

void PCLobbyHeader::UpdateNickname() {
    UpdateNameColor(int(AccountManager::Instance()->userlabel));
    _textNickname->Set(AccountManager::Instance()->userName);
}

void PCLobbyHeader::UpdateNameColor(int label_) {
    const app::PlayerLabel* label = FindLabel(label_);
    // A player without a known label gets the grey name.
    _textNickname->SetColor(engine::Styles::Color(label ? label->color : "#8d8d8d"));
}

void PCLobbyHeader::UpdateUserPortrait() {
    if (!_playerPortrait) return;
    const auto account = AccountManager::Instance();
    _playerPortrait->SetAvatar(account->avatarImageName);
    _playerPortrait->DisplayNationalFlag(account->nationalFlag);
    ShowSetLabel(int(account->userlabel));
    UpdateUrl(int(account->userlabel), account->url);
}

void PCLobbyHeader::UpdateUserFrame() {
    const auto account = AccountManager::Instance();
    if (_playerPortrait) _playerPortrait->SetFrame(account->frame_idx, account->frame_lv);
}

// Shows at most one mark. For st_ 4 the counter passes 2 and 3, and the third mark,
// _obj_Partners_me, is shown; the order of the list therefore matters. A value outside 2 to 6
// hides all five.
void PCLobbyHeader::ShowSetLabel(int st_) {
    int label = kFirstLabel;
    for (const auto& mark :
         {_obj_Team_me, _obj_Ambassador_me, _obj_Partners_me, _obj_Influencer_me, _obj_Streamer_me})
        mark->Show(label++ == st_);
}

void PCLobbyHeader::UpdateUrl(int label_, const std::string& url_) {
    const app::PlayerLabel* label = FindLabel(label_);
    _obj_url->Show(label != nullptr);
    if (!label) return;
    const engine::Color color = engine::Styles::Color(label->color);
    _text_url->SetTerm(label->term);
    _text_url->SetColor(color);
    // A known label without a link still shows its text, but takes no clicks and hides both link
    // images.
    _obj_url->SetTakesInput(!url_.empty());
    for (const auto& image : {_img_url, _img_line}) {
        image->Show(!url_.empty());
        image->SetTint(color);
    }
}

void PCLobbyHeader::OnClickOpenUrl() { app::OpenWebPage(AccountManager::Instance()->url); }

}  // namespace pc
