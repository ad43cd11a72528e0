/*
 * Turns a card and the chosen design into a skin name and puts it on a figure, which is then
 * shown. With a table key, design and deck come from that table; without one, from the general
 * setting and the default deck.
 */
#include "table/cards/card_image.h"

#include "app/constants.h"
#include "app/game_setting_manager.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "ui/widgets/cards/spine_helper.h"

namespace table::CardDefine {
namespace {

// "front_0/0_heart_queen"
std::string SkinName(int32 folder, Suit suit, Number number) {
    // Indexed by the enum values, so the order must match theirs. A value outside a list leaves
    // its part of the name empty.
    constexpr const char* kSuits[] = {"clover_", "dia_", "heart_", "spade_"};
    constexpr const char* kNumbers[] = {"ace", "2", "3",  "4",    "5",     "6",   "7",
                                        "8",   "9", "10", "jack", "queen", "king"};
    return fmt::format("front_{0}/{0}_{1}{2}", folder,
                       size_t(suit) < std::size(kSuits) ? kSuits[size_t(suit)] : "",
                       size_t(number) < std::size(kNumbers) ? kNumbers[size_t(number)] : "");
}

void Show(const engine::Ref<engine::Figure>& sg, const std::string& skin, int32 deckIndex) {
    if (!sg) return;
    ui::SpineHelper::SetSkin(sg, skin, deckIndex);
    sg->GetObject().SetActive(true);
}

}  // namespace

void SetCardImage(const engine::Ref<engine::Figure>& sg, Suit suit, Number number, int64 gcKey) {
    const TablePtr table = TableCommonFuction::GetTableInfo(gcKey);
    // Without its table the figure is left untouched and isn't shown.
    if (!table) return;
    const int32 variation = int32(app::GameSettingManager::Instance()->GetCardSettingByGCKey(gcKey));
    // Bounty folders lie three higher: a variation of 2 gives folder 1, or 4 at a bounty table.
    const int32 folder = table->mTourIsBountyTounament ? variation + 2 : variation - 1;
    Show(sg, SkinName(folder, suit, number), TableCommonFuction::GetCardDeckIndex(gcKey));
}

void SetCardImage(const engine::Ref<engine::Figure>& sg, Suit suit, Number number) {
    const int32 folder = int32(app::GameSettingManager::Instance()->GetCardSetting()) - 1;
    Show(sg, SkinName(folder, suit, number), app::CARD_DECK_DEFALUT);
}

}  // namespace table::CardDefine
