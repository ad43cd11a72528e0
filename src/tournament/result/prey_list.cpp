/*
 * Shows the players someone has knocked out, as rows of a list view. PreyList::Set cuts the notice
 * down to the rows it will list, works out what is left for the rest, and then starts the view,
 * which calls OnGetItemByIndex for each row. The row component has two forms, a player or a "+N"
 * remainder, and both end in SetChips.
 */
#include "tournament/result/prey_list.h"

#include "app/text/amounts.h"
#include "app/text/term.h"

namespace tournament {

void gridItem_TourneyPreyPlayer::Set(std::string_view nickname_, const std::string& image_,
                                     std::string_view nationalCode_, packets::int64 bounty_chip_,
                                     app::MoneyType type_, bool isBounty_,
                                     packets::_e_client_label client_label) {
    _textNum->Hide();
    _player->GetObject().SetActive(true);
    _player->Set(nickname_, image_, nationalCode_, client_label);
    SetChips(bounty_chip_, type_, isBounty_);
}

// Each form of Set switches both the player and the number, so a row comes out right whichever
// form it had before.
void gridItem_TourneyPreyPlayer::Set(int num, packets::int64 bounty_chip_, app::MoneyType type_,
                                     bool isBounty_) {
    _player->GetObject().SetActive(false);
    _textNum->Show();
    _textNum->Set(fmt::format("+{}", num));
    SetChips(bounty_chip_, type_, isBounty_);
}

void gridItem_TourneyPreyPlayer::SetChips(packets::int64 chips, app::MoneyType type, bool shown) {
    _textChip->Show(shown);
    if (shown) _textChip->Set(app::DisplayChipText(chips, type));
}

std::string PreyList::NameOf(const Prey& prey) {
    return prey.entry_no > 1 ? fmt::format("{} [{}]", prey.nickname, prey.entry_no) : prey.nickname;
}

void PreyList::Set(const packets::P_TGM_Reward_NOTI& notice, app::MoneyType bounties) {
    // The total rules, not the length of the list: a negative one counts as 0, and a total of 0
    // empties the list. With a total of 42 and 35 players sent, 30 are listed and others_ is 12.
    const int total = std::max<int>(notice.total_preys_count, 0);
    _bounty_prizeType = bounties;
    _preysList = notice.preys;
    _preysList.resize(std::min({int(_preysList.size()), total, kListed}));
    others_ = total - int(_preysList.size());
    // Starts from the whole sum and takes off what the listed rows show. If 900 was won and thirty
    // rows carry 25 each, the last row shows 150.
    others_bounty_ = notice.bounty_prize;
    for (const Prey& prey : _preysList) others_bounty_ -= prey.bounty_chip;

    _goNoPreys->SetActive(total == 0);
    _textPreyPlayerCount->Show(total > 1);
    // With 12 knocked out, the text takes the first player's name and 11; with 4, it is the bare
    // number and a term. For 0 or 1 the text is hidden.
    _textPreyPlayerCount->Set(total > 10 && !_preysList.empty()
                                  ? app::FillTerm("krv_lows", NameOf(_preysList[0]), total - 1)
                                  : std::to_string(total) + engine::Terms::Text("sys_notices_mans"));
    // Comes last because the row callback reads the fields set above. The comparison adds 1 for
    // the remainder row, so the 42 of the example give 31 rows.
    _preyPlayerListView->Init(int(_preysList.size()) + (others_ > 0), this, &PreyList::OnGetItemByIndex);
}

engine::Ref<engine::Object> PreyList::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("gridItem_TourneyPreyPlayer");
    const auto item = row->Get<gridItem_TourneyPreyPlayer>();
    const bool bounty = _bounty_prizeType != app::MoneyType::None;
    if (size_t(index) < _preysList.size()) {
        const Prey& prey = _preysList[index];
        item->Set(NameOf(prey), prey.img, prey.flag, prey.bounty_chip, _bounty_prizeType, bounty,
                  prey.user_label);
    } else {
        item->Set(others_, others_bounty_, _bounty_prizeType, bounty);
    }
    return row;
}

}  // namespace tournament
