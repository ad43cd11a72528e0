/*
 * Drives the figure of a card and puts the deck's back on it before a clip or a last pose is
 * shown. A null card is passed over. So is an empty skin or clip name, except in PlayEndFrame.
 */
#include "ui/widgets/cards/spine_helper.h"

namespace ui {

void SpineHelper::SetSkeletonDataAsset(std::string asset, const Card& card) {
    if (card) card->SetUp(std::move(asset));
}

void SpineHelper::SetSkin(const Card& card, const std::string& skinName, int deckIndex) {
    if (!card || skinName.empty()) return;
    card->SetSkin(skinName);
    // The back comes after the skin, so that the deck's picture has the last word in its slots.
    RestoreBackSkin(card, deckIndex);
}

void SpineHelper::RestoreBackSkin(const Card& card, int deckIndex) {
    if (!card) return;
    // Deck 3 puts "back/card_deck_3" into all of these slots.
    for (const char* slot : {"back_A", "back_B", "back_C", "back_D", "back_E", "back_EF", "back_U"})
        card->SetAttachment(slot, fmt::format("back/card_deck_{}", deckIndex));
}

void SpineHelper::PlayAnimation(const Card& card, const std::string& animName, bool isLoop, bool isActive,
                                int deckIndex) {
    if (!card || animName.empty()) return;
    if (isActive) card->GetObject().SetActive(true);
    RestoreBackSkin(card, deckIndex);
    card->Play(animName, isLoop);
}

void SpineHelper::PlayEndFrame(const Card& card, std::string animName, bool isForceUpdate, int deckIndex) {
    if (!card) return;
    if (animName.empty()) animName = card->StartingClip();
    RestoreBackSkin(card, deckIndex);
    card->ShowLastFrame(animName, isForceUpdate);
}

}  // namespace ui
