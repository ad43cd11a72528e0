/*
 * Holds what rows about a player share. `PlayerRow::UpdateInfo` draws the player's line and the
 * ground, then leaves the rest to the subclass's `Draw`.
 */
#include "handhistory/rows/street_row.h"

#include "app/text/hands.h"
#include "app/ui_util.h"
#include "engine/draw/styles.h"

namespace handhistory {

void PlayerLine::Draw(const ShownHand& shown, int64 user_no) {
    // The result is used without a test, so the user must be one of the hand's players.
    const ActionUserInfo& player = *shown.hand.Find(user_no);
    const auto portrait = shown.portraits.find(user_no);
    // A missing portrait and an empty one count the same. Without the clearing, a row used again
    // would keep the picture of its former player.
    if (portrait == shown.portraits.end() || portrait->second.empty())
        _playerPortrait->Clear();
    else
        _playerPortrait->SetAvatar(portrait->second);
    if (showsFlag) _playerPortrait->DisplayNationalFlag(player.nation);
    _textNickname->Set(player.nickname);
    _textPosition->Set(app::SetPosition(player.position));
    SetMeAndOtherUI(user_no == shown.hand.viewer, player.label);
}

void PlayerLine::SetMeAndOtherUI(bool me, packets::_e_client_label label) {
    // The portrait's place and the texts' alignment change together, for the viewer and for others
    // alike, since the row may have shown either before.
    me ? _goPortrait->SetAsLast() : _goPortrait->SetAsFirst();
    for (const auto& text : {_textNickname, _textPosition}) text->SetAlign({me ? 1.f : 0.f, 0.5f});
    const engine::Color plain = engine::Styles::Color(me ? "brass" : "soft");
    _playerPortrait->SetUserBadge(label, app::UIUtil::HexByColor(plain), _textNickname, _userBadge);
}

void PlayerRow::UpdateInfo(const ShownHand& shown, const StreetEntry& entry) {
    _player->Draw(shown, entry.user_no);
    GetObject().Get<engine::Surface>()->SetStyle(GroundStyle(entry.user_no == shown.hand.viewer));
    Draw(shown, entry, *shown.hand.Find(entry.user_no));
}

const char* GroundStyle(bool own) { return own ? "hand-row-own" : "hand-row"; }

void ShowText(const engine::Ref<engine::Text>& text, std::string_view words) {
    text->Set(words);
    text->Show(!words.empty());
}

// Visibility doesn't follow from the words here, so an amount of zero can still be shown.
void ShowBox(const engine::Ref<engine::Text>& amount, bool shown, std::string_view words) {
    amount->Set(words);
    amount->GetObject().Parent()->SetActive(shown);
}

}  // namespace handhistory
