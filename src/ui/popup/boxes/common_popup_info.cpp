/*
 * Fills a dated reading popup from its parameter bag and runs an optional callback once when the
 * player confirms.
 */
#include "ui/popup/boxes/common_popup_info.h"

#include "ui/popup/popup_class.h"

namespace ui {
namespace {
const PopupClass<CommonPopup_Info> common_popup_info_row(PopupType::CommonPopup_Info);
}

bool CommonPopup_Info::ShowPopup() {
    _textTitle->Set(GetParam().GetString("title"));
    _textContentTitle->Set(GetParam().GetString("contenttitle"));
    _textContent->Set(GetParam().GetString("contenttext"));
    _textTime->Set(GetParam().GetString("date"));
    const auto* callback = GetParam().GetObject<std::function<void()>>("callback");
    _callback = callback ? *callback : nullptr;
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void CommonPopup_Info::OnClickConfirm() {
    // The exchange empties the field before the call, so a second press finds nothing to run. The
    // callback runs while the popup is still open.
    if (const auto confirmed = std::exchange(_callback, {})) confirmed();
    ClosePopup();
}

}  // namespace ui
