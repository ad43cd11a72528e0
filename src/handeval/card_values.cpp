/*
 * Converts between the client's card values and card masks, and names suits by letter. Duplicate
 * values merge into one bit.
 */
#include "handeval/hand_evaluator.h"

namespace handeval {

CardMask HandEvaluator::to_lib_card_masks(const std::vector<int>& card_values) {
    CardMask cards = 0;
    for (int value : card_values) cards |= to_lib_card_mask(value);
    return cards;
}

std::vector<int> HandEvaluator::transform_to_card_list(CardMask cards) {
    std::vector<int> values;
    // From the highest index down, so the list starts with spades and, within a suit, the Ace.
    for (int index = kCards - 1; index >= 0; --index) {
        if (cards & MaskOf(index)) values.push_back(convert_to_cplusplus(index));
    }
    return values;
}

std::string_view HandEvaluator::get_card_shape_string(int shape) {
    return shape >= 0 && shape < kSuits ? std::string_view("cdhs").substr(shape, 1) : std::string_view();
}

}  // namespace handeval
