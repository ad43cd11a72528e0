/*
 * Fills the head of a profile from one DefaultProfileInfo, or blanks it. SetUserInfo and ResetData
 * hand each part to its own Update method, and a caller may use those singly when just one thing
 * changes. UpdateLabel also keeps the link in url_, which OnClickOpenUrl reads when the player
 * taps it. The edit buttons lead to popups, the one for the name after a check of what the player
 * is doing.
 */
#include "profile/player/view/top_info.h"

#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "app/text/players.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "engine/draw/styles.h"
#include "engine/platform/device.h"
#include "table/model/pc_tables.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/people.h"

namespace profile {

using app::AccountManager;

// The braces fill the struct by position, so this order has to follow its members: name, picture,
// level, rank, point, frame, label, url, country. Swapping two of the same type would still
// compile.
DefaultProfileInfo DefaultProfileInfo::OfAccount() {
    const auto account = AccountManager::Instance();
    return {account->userName,      account->avatarImageName, account->level,
            account->GetUserRank(), account->GetUserPoint(),  account->frame_idx,
            account->frame_lv,      account->userlabel,       account->url,
            account->nationalFlag};
}

void UserProfile_TopInfo::SetUserInfo(const DefaultProfileInfo& info) {
    UpdateLabel(info.label, info.url);
    UpdateName(info.name);
    UpdatePlayerPortrait(info.profileURL, info.country);
    UpdateUserFrame(info.frame_id, info.frame_lv);
    UpdateLevel(info.level);
    UpdateRank(info.rank);
    UpdatePoint(info.point);
}

// Runs on creation too, so nothing from the prefab or a former player shows before SetUserInfo.
// The empty label also clears url_, which leaves no old link to open.
void UserProfile_TopInfo::ResetData() {
    UpdateLabel({}, {});
    UpdateName("");
    _text_level->Clear();
    UpdateRank("-");
    UpdatePoint("");
    // The portrait is optional here, as in the Update methods; the texts are used unchecked and
    // must be bound.
    if (!_playerPortrait) return;
    _playerPortrait->Clear();
    _playerPortrait->ShowNationalFlag(false);
    _playerPortrait->SetFrame(0, 0);
}

void UserProfile_TopInfo::SetEditable(bool editable) {
    for (const auto& button : _btnEdit) button->Show(editable);
}

void UserProfile_TopInfo::UpdatePlayerPortrait(const std::string& image, const std::string& country) {
    if (!_playerPortrait) return;
    _playerPortrait->SetAvatar(image);
    _playerPortrait->DisplayNationalFlag(country);
}

void UserProfile_TopInfo::UpdateUserFrame(int32 frame_id, int32 frame_lv) {
    if (_playerPortrait) _playerPortrait->SetFrame(frame_id, frame_lv);
}

void UserProfile_TopInfo::UpdateLevel(int32 level) {
    _text_level->Set(app::FillTerm("profile_level", level));
}

void UserProfile_TopInfo::UpdatePoint(const std::string& point) {
    _text_point->Set(point);
    // Points arrive as finished text, so having none is recognised by building the same text with
    // a dash. An empty string hides the field as well.
    _text_point->Show(!point.empty() && point != app::FillTerm("krv_profile_pts", "-"));
}

void UserProfile_TopInfo::UpdateLabel(packets::_e_client_label label, const std::string& url) {
    // Kept before the early return, so that a label that isn't known still replaces the former
    // link.
    url_ = url;
    const app::PlayerLabel* known = app::FindLabel(label);
    const engine::Color color = engine::Styles::Color(known ? known->color : "ivory");
    _text_name->SetColor(color);
    _obj_url->Show(known != nullptr);
    // From here on the label is known. Otherwise the badge and link texts keep their former
    // contents while _obj_url is hidden.
    if (!known) return;
    _img_label->Set("00.common", known->badge);
    _text_url->SetTerm(known->term);
    _text_url->SetColor(color);
    _img_url->Show(!url.empty());
    _img_url->SetTint(color);
    // A known label without a link still shows its term, but takes no taps.
    _obj_url->SetTakesInput(!url.empty());
}

// On a PC others may be looking at the name just now, in a tournament's lists and at tables.
static bool CheckChangeNickName() {
    if (!app::ProcessRole::isMultiClient) return true;
    const bool registered = !tournament::TournamentManager::Instance()->GetRegistList().empty();
    // PcLobby is a pointer that may be null, which counts as no open tables.
    const bool playing = table::PcLobby && table::PcLobby->GetOpenedTableCount() > 0;
    if (registered || playing) commands::TellTerm("profile_changenickname_block");
    return !registered && !playing;
}

void UserProfile_TopInfo::OnClickEditName() {
    if (!CheckChangeNickName()) return;
    ui::ShowProfileChangeNickPopup(AccountManager::Instance()->userName);
}
void UserProfile_TopInfo::OnClickChangeAvatar() { ui::ShowProfileChangeImagePopup(); }

// The link is the player's own word, so nothing but web pages may open.
void UserProfile_TopInfo::OnClickOpenUrl() {
    // The match is case-sensitive and starts at the first character, so an empty link or one
    // without its scheme does nothing.
    if (url_.starts_with("https://") || url_.starts_with("http://"))
        engine::Platform<engine::Browser>().Open(url_);
}

}  // namespace profile
