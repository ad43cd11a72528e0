/*
 * Lets the player turn through card designs in a looping list and stores the one in the middle for
 * the chosen game. The game box decides which settings key is edited; list positions are folded
 * onto designs 1 to 3. Control runs both ways: turning the list ends in OnNearest, which writes
 * the pending value, and ShowPending moves the list when that value changed elsewhere. Both
 * compare designs first, which keeps them from setting each other off without end.
 */
#include "settings/options/card_designs.h"

#include "app/sound/sound_manager.h"
#include "engine/ui/image.h"
#include "settings/options/pending.h"

namespace settings {
namespace {

constexpr int kDesigns = 3;

// In the order of the box.
constexpr struct {
    const char* key;
    const char* game;
    bool bounty = false;
} kGames[] = {{"card_setting", "setting_cards_holdem"},
              {"card_o", "setting_cards_omaha"},
              {"card_a", "setting_cards_aof"},
              {"card_p", "setting_cards_png"},
              {"card_s", "setting_cards_sng"},
              {"card_t", "setting_cards_mtt"},
              {"card_t_b", "setting_cards_bounty", true},
              {"card_to", "setting_cards_mtt_omaha"},
              {"card_tob", "setting_cards_bounty_omaha", true}};

// Folds a list index, which may be negative, onto 1 to 3. In C++ -1 % 3 is -1, so 3 is added
// before the second remainder: -1 gives 2 and then design 3, while 0 and 3 both give design 1.
int DesignOf(int index) { return (index % kDesigns + kDesigns) % kDesigns + 1; }

}  // namespace

void CardDesigns::OnCreated() {
    std::vector<std::string> games;
    for (const auto& game : kGames) games.emplace_back(game.game);
    _cardComboBox->SetItem(games);
    SetKey(kGames[0].key);
    engine::ListView& list = *_loopListViewCardVariation;
    list.SetSnaps(true);
    list.SetSnapSpeed(99999);
    list.Init(-1, this, &CardDesigns::CardAt);
    // Added after Init, so that nothing the list reports while it is set up can change the
    // setting.
    list.NearestChanged.Add(this, &CardDesigns::OnNearest);
}

bool CardDesigns::IsBounty() const { return kGames[_cardComboBox->GetSelectIndex()].bounty; }

// Pictures count from 0, designs from 1. For bounty games picture 0 is replaced by picture 3:
// index 0 shows "card_variation_3" there and "card_variation_0" elsewhere, yet design 1 is stored
// for both.
engine::Ref<engine::Object> CardDesigns::CardAt(engine::ListView& list, int index) {
    const auto row = list.NewRow(row_);
    // Bounty tables have dark cards in place of the plain ones.
    const int shown = DesignOf(index) - 1, design = IsBounty() && shown == 0 ? kDesigns : shown;
    for (const char* card : {"clover_ace", "diamond_king"})
        row->Find(card)->Get<engine::Image>()->Set(fmt::format("card_variation_{}", design),
                                                   fmt::format("{}_variation_{}", card, design));
    return row;
}

void CardDesigns::OnPickGame() {
    SetKey(kGames[_cardComboBox->GetSelectIndex()].key);
    // The rows in sight are drawn again because the bounty pictures may differ even where the list
    // doesn't move. The key is changed before this, since ShowPending reads the value of the new
    // game.
    _loopListViewCardVariation->RefreshShown();
    ShowPending();
}

// A list that already shows the design stays where the player has turned it.
void CardDesigns::ShowPending() {
    engine::ListView& list = *_loopListViewCardVariation;
    const int design = PendingNumber(Key());
    // Designs are compared, not indexes: at index 4 the list already shows design 2. Otherwise it
    // would jump back to the first round.
    if (design == DesignOf(list.Nearest())) return;
    list.SnapTo(design - 1);
    list.FinishSnap();
}

void CardDesigns::OnNearest(int index) {
    if (PendingNumber(Key()) != DesignOf(index)) Change(Key(), DesignOf(index));
}

void CardDesigns::Turn(int steps) {
    // Nothing is stored here. The list moves, and OnNearest writes the design it arrives at.
    app::SoundManager::Instance()->PlaySound(0);
    _loopListViewCardVariation->SnapTo(_loopListViewCardVariation->Nearest() + steps);
}

}  // namespace settings
