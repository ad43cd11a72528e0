/*
 * Switches two pages by tab, on the player's click or when the block is opened, and hides one page
 * before it shows the other.
 */
#include "tournament/lists/parts/two_tab_block.h"

namespace tournament {

void TwoTabBlock::OnCreated() {
    for (const bool mine : {false, true})
        (mine ? _item_tag_My : _item_tag_Normal)->Changed.Add(this, [this, mine](bool on) {
            if (!on) return;
            TabChosen.Raise();
            ForgetSort();
            ShowPage(mine);
        });
}

void TwoTabBlock::ShowOffers() {
    // Set silently, so that opening the block doesn't raise TabChosen as a click would.
    _item_tag_Normal->SetSilent(true);
    _item_tag_My->SetSilent(false);
    ForgetSort();
    // Hidden while the block still is, or the player's own page would load as well.
    PageOf(true).SetActive(false);
    GetObject().SetActive(true);
    ShowPage(false);
}

void TwoTabBlock::ShowPage(bool mine) {
    PageOf(!mine).SetActive(false);
    PageOf(mine).SetActive(true);
}

}  // namespace tournament
