/*
 * Names the clips of the cards and offers static calls that work on a card handed in. Nothing is
 * stored between calls, so the deck's index goes with each one that touches the back. Names with
 * braces are patterns to be filled in beforehand, because the calls pass a name on as it is.
 */
#pragma once
#include "engine/anim/figure.h"

namespace ui {

// Playing cards are figures. These play their clips with the back of the deck in use.
struct SpineHelper {
    using Card = engine::Ref<engine::Figure>;

    // {0} is the card's place, as a letter or number; {1} a letter.
    static constexpr const char* ANIM_COMM_CARD_OPEN_FLOP_A = "01_CardOpen/01_Flop_A_NoMoving";
    static constexpr const char* ANIM_COMM_CARD_OPEN_FLOP_B = "01_CardOpen/01_Flop_B_NoMoving";
    static constexpr const char* ANIM_COMM_CARD_OPEN_FLOP_C = "01_CardOpen/01_Flop_C_NoMoving";
    static constexpr const char* ANIM_COMM_CARD_OPEN_TURN = "01_CardOpen/02_Turn_NoMoving";
    static constexpr const char* ANIM_COMM_CARD_OPEN_RIVER = "01_CardOpen/03_River_NoMoving";
    static constexpr const char* ANIM_COMM_CARD_OPEN_RIVER_FAST = "01_CardOpen/03_River_Fast";
    // Place 2 and letter B give "02_Select/02_Select_B". The 0 before the brace is plain text, so
    // the place is one character.
    static constexpr const char* ANIM_COMM_CARD_SELECT = "02_Select/0{0}_Select_{1}";
    static constexpr const char* ANIM_COMM_CARD_DIM = "03_Dim/0{0}_Dim_{1}";
    static constexpr const char* ANIM_COMM_RABBIT = "Rabbit";
    // Here the place has no 0 before it: 1 gives "01_PreFlop/01_PreFlop_Me_1_Open".
    static constexpr const char* ANIM_HOLE_CARD_ME_OPEN = "01_PreFlop/01_PreFlop_Me_{0}_Open";
    static constexpr const char* ANIM_HOLE_CARD_ME_OPEN_OMAHA = "01_PreFlop/01_PreFlop_Me_{0}_Open_Omaha";
    static constexpr const char* ANIM_HOLE_CARD_ME_CLOSE = "01_PreFlop/01_PreFlop_Me_{0}_Close";
    static constexpr const char* ANIM_HOLE_CARD_ME_OPEN_REVERSE = "01_PreFlop/01_PreFlop_Me_{0}_Open_R2";
    // From here on the names have no gaps and can be played as they stand.
    static constexpr const char* ANIM_HOLE_CARD_SELECT_ME = "02_Select/02_Select_Me";
    static constexpr const char* ANIM_HOLE_CARD_SELECT_USER = "02_Select/02_Select_User";
    static constexpr const char* ANIM_HOLE_CARD_FOLD_ME = "03_Fold/03_Fold_Me";
    static constexpr const char* ANIM_HOLE_CARD_FOLD_USER_OPEN = "03_Fold/03_Fold_User_Open";
    static constexpr const char* ANIM_HOLE_CARD_FOLD_USER_CLOSE = "03_Fold/03_Fold_User_Close";
    static constexpr const char* ANIM_HOLE_CARD_USER_OPEN = "04_User_Open/04_User_Open";
    static constexpr const char* ANIM_HOLE_CARD_HANDMADE = "05_Other/05_Other_Omaha_Outline";

    static void SetSkeletonDataAsset(std::string asset, const Card& card);
    // An empty skin name leaves the back as it is, too.
    static void SetSkin(const Card& card, const std::string& skinName, int deckIndex);
    // Enough by itself when only the deck changes, as skin and clip aren't touched.
    static void RestoreBackSkin(const Card& card, int deckIndex);
    // A card that was never shown yet plays it when it is.
    static void PlayAnimation(const Card& card, const std::string& animName, bool isLoop, bool isActive,
                              int deckIndex);
    // Stands still in the last pose. No name means the starting clip.
    static void PlayEndFrame(const Card& card, std::string animName, bool isForceUpdate, int deckIndex);
    // A null card gives an empty name, which PlayAnimation ignores and PlayEndFrame takes for the
    // starting clip.
    static std::string GetCurrentAnimationName(const Card& card) { return card ? card->CurrentClip() : ""; }
    // Unlike PlayAnimation this neither activates the object nor renews the back, and the caller
    // picks the track.
    static void SetAnimation(const Card& card, int trackIndex, const std::string& animName, bool isLoop) {
        if (card) card->SetClip(trackIndex, animName, isLoop);
    }
};

}  // namespace ui
