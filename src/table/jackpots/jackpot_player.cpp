/*
 * Fills one player's tile. Set goes before SetAvatar, since it clears the portrait before it puts
 * on badge and flag; the image may follow later, and an empty image name leaves the portrait as it
 * is.
 */
#include "table/jackpots/jackpot_player.h"

namespace table {

void JackpotPlayer::Set(const std::string& name, packets::_e_client_label label, const std::string& nation) {
    GetObject().SetActive(true);
    _textName->Set(name);
    _portrait->Clear();
    _portrait->SetUserBadge(label, plainColor, _textName);
    _portrait->DisplayNationalFlag(nation);
}

void JackpotPlayer::SetAvatar(const std::string& imageName) {
    if (!imageName.empty()) _portrait->SetAvatar(imageName);
}

void JackpotPlayer::Dim(size_t card) {
    // A card beyond the layout's slots is passed over.
    if (card < _cards.size()) _cards[card]->ShowSelectEffectJackpotUserDetail(false, true);
}

void JackpotPlayer::SetMark(Mark mark, const std::string& madeHand) {
    if (_goWinnerMark) _goWinnerMark->SetActive(mark == Mark::Pot);
    if (_goJackpotMark) _goJackpotMark->SetActive(mark == Mark::Jackpot);
    _textMadeHand->Set(mark == Mark::None ? "" : madeHand);
}

}  // namespace table
