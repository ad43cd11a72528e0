#pragma once

#include "engine/anim/figure.h"
#include "engine/ui/image.h"
#include "table/model/card.h"

namespace table {

// The front of a card figure. Its setting "skin" names design and card: "front_0/0_heart_queen".
class CardSkin : public engine::Image {
public:
    const Card& GetCard() const { return card_; }
    void OnFilled() override;

private:
    std::string skin_;
    Card card_;
    EXPOSE(CardSkin, skin_)
};

// A card on the table that turns over, lights up and dims by the clips that ui::SpineHelper names.
class CardFigure : public engine::Figure {
public:
    // Gives it the face and shows it, in the designs of that table; with a key of 0 in the general ones.
    void SetFace(const Card& card, int64 gcKey);
    void RefreshDesign(int64 gcKey);  // keeps its pose
    void SetBack(int32 deckIndex);

    void PlayClip(const std::string& clip);  // also shows it
    void PoseAtEnd(const std::string& clip, bool force = false);
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    bool IsShow() const { return GetObject().Active(); }
    // Face down, without a face, hidden.
    void Clear();
    // The face that it shows or is turning to; a back otherwise.
    Card ShownCard() const;

private:
    void Prepare();

    engine::Ref<CardSkin> front;
    bool has_face_ = false;
    EXPOSE(CardFigure, front)
};

}  // namespace table
