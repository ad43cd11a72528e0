/*
 * Gives a turning card figure its face, back and pose. SetFace records in has_face_ whether there
 * is a face, and PlayClip and PoseAtEnd obey that, so the face must be set before a clip is asked
 * for. CardSkin reads card and design back out of the skin name, which is how RefreshDesign and
 * ShownCard know the card.
 */
#include "table/cards/card_figure.h"

#include <algorithm>

#include "table/cards/card_image.h"
#include "table/model/table_common.h"
#include "ui/widgets/cards/spine_helper.h"

namespace table {
namespace {

// The atlases by a skin's folder number. Bounty tables use the numbers from 3 on.
constexpr std::string_view kDesigns[] = {"cards",      "cards-four-colors", "cards-classic",
                                         "cards-dark", "cards-four-colors", "cards-classic",
                                         "cards-dark"};
constexpr std::string_view kSkinSuits[] = {"clover", "dia", "heart", "spade"};
constexpr std::string_view kSkinNumbers[] = {"ace", "2", "3",  "4",    "5",     "6",   "7",
                                             "8",   "9", "10", "jack", "queen", "king"};

// Gives -1 for a name that isn't in the list.
int32 IndexOf(const auto& names, std::string_view name) {
    const auto found = std::find(std::begin(names), std::end(names), name);
    return found == std::end(names) ? -1 : int32(found - std::begin(names));
}

}  // namespace

void CardSkin::OnFilled() {
    constexpr size_t kFolder = 6, kSuit = 10;  // where they stand in the name
    const std::string_view skin = skin_;
    // In "front_0/0_heart_queen" the last underscore is at 15, so the number starts at 16 and the
    // suit is the five letters from 10. A name without an underscore gives 0, as npos + 1 wraps
    // round, and is cleared below.
    const size_t number = skin.rfind('_') + 1;
    card_ = {};
    if (number <= kSuit) return Clear();
    const Card card(CardDefine::Number(IndexOf(kSkinNumbers, skin.substr(number))),
                    CardDefine::Suit(IndexOf(kSkinSuits, skin.substr(kSuit, number - 1 - kSuit))));
    if (!card.IsVaild()) return Clear();
    card_ = card;
    // The folder is read as one digit. A character below '0' wraps to a huge number, so it falls
    // back to the first design like one that is too high.
    const size_t design = size_t(skin[kFolder] - '0');
    const std::string name = CardDefine::GetCardFrontImageFileName(card.Value());
    Set(kDesigns[design < std::size(kDesigns) ? design : 0], name.substr(0, name.find("_variation")));
}

// A figure sets itself up when it is first shown, but a card is given its face and pose before that.
void CardFigure::Prepare() {
    if (!IsSetUp()) SetUp();
}

void CardFigure::SetFace(const Card& card, int64 gcKey) {
    Prepare();
    has_face_ = card.IsVaild() && !card.IsBack();
    if (!has_face_) {
        // Without tracks no earlier clip goes on, and ShownCard reports a back.
        ClearTracks();
        return Show(true);
    }
    if (gcKey > 0)
        CardDefine::SetCardImage(this, card.mSuit, card.mNumber, gcKey);
    else
        CardDefine::SetCardImage(this, card.mSuit, card.mNumber);
}

void CardFigure::RefreshDesign(int64 gcKey) {
    SetBack(TableCommonFuction::GetCardDeckIndex(gcKey));
    if (!has_face_) return;
    // SetFace shows the figure, so a hidden one has to be hidden again afterwards. The card is
    // copied because GetCard refers to card_, which OnFilled empties while it reads a skin.
    const bool shown = IsShow();
    SetFace(Card(front->GetCard()), gcKey);
    Show(shown);
}

void CardFigure::SetBack(int32 deckIndex) {
    Prepare();
    ui::SpineHelper::RestoreBackSkin(this, deckIndex);
}

// A card without a face stays on its back, whatever is asked of it.
void CardFigure::PlayClip(const std::string& clip) {
    Prepare();
    Show(true);
    if (has_face_ || clip.ends_with("_Close")) Play(clip);
}

// Unlike PlayClip it leaves visibility alone, so hidden cards can be posed too.
void CardFigure::PoseAtEnd(const std::string& clip, bool force) {
    Prepare();
    if (has_face_ || clip.ends_with("_Close")) ShowLastFrame(clip, force);
}

void CardFigure::Clear() {
    has_face_ = false;
    ClearTracks();
    Show(false);
}

Card CardFigure::ShownCard() const {
    const std::string& clip = CurrentClip();
    // No clip at all, or one with either of these endings, counts as face down even if the front
    // has a card.
    const bool covered = clip.empty() || clip.ends_with("_Close") || clip.ends_with("_R2");
    return covered ? Card() : front->GetCard();
}

}  // namespace table
