/*
 * Styles a small table by its kind and cloth, looking the cloth up in a separate list for bounty
 * tables.
 */
#include "settings/panels/table_picture.h"

#include "settings/options/choices.h"

namespace settings {

void TablePicture::Draw(Kind kind, int cloth) {
    // Indexed by Kind, so the order must stay Cash, Tournament, Bounty.
    constexpr const char* kStyles[] = {"nlh", "mtt", "bounty"};
    room_->SetStyle(std::string("room-") + kStyles[int(kind)]);
    rail_->SetStyle(std::string("rail-") + kStyles[int(kind)]);
    if (const Choice* choice = FindChoice(kind == Kind::Bounty ? "btable" : "tableimage", cloth)) {
        cloth_->SetStyle(choice->style);
        name_->SetTerm(choice->caption);
    }
}

}  // namespace settings
