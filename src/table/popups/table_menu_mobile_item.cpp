/*
 * Dresses one menu entry with a text term and an icon, greys the icon together with its button,
 * and passes a click on if an action is set.
 */
#include "table/popups/table_menu_mobile_item.h"

#include "engine/draw/styles.h"
#include "engine/ui/button.h"

namespace table {

void TableMenuMobileItem::Set(std::string_view term, std::string_view icon) {
    _textMsg->SetTerm(term);
    _imgIcon->Set("icons", icon);
}

void TableMenuMobileItem::SetDisable(bool isDisable) {
    GetObject().Get<engine::Button>()->SetInteractable(!isDisable);
    _imgIcon->SetTint(engine::Styles::Color(isDisable ? "dim 50%" : "brass"));
}

void TableMenuMobileItem::OnClick() {
    if (mOnClickItem) mOnClickItem();
}

}  // namespace table
