/*
 * Declares a popup that shows a title, a content title, a text and a date, and the opener that
 * launches it. The opener's keys are the names under which ShowPopup looks up its values, so the
 * two must change together.
 */
#pragma once

#include <functional>

#include "engine/lists/swipe_pager.h"
#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace ui {

namespace PopupType {
inline const PopupKind CommonPopup_Info{181, "CommonPopup_Info", {.stays = true, .on_top = true}};
}

// Something to read, with a date.
class CommonPopup_Info : public InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void OnClickConfirm();

    engine::Ref<engine::Text> _textTitle, _textContentTitle, _textContent, _textTime;
    // Empty when the bag holds no callback; confirming then just closes the popup.
    std::function<void()> _callback;
    EXPOSE(CommonPopup_Info, _textTitle, _textContentTitle, _textContent, _textTime, OnClickConfirm)
};

// Arguments are given in the order of these keys.
inline const Opener ShowCommonPopupInfo{PopupType::CommonPopup_Info,
                                        "Common/CommonPopup_Info_H",
                                        key::Text("title"),
                                        key::Text("contenttitle"),
                                        key::Text("contenttext"),
                                        key::Text("date"),
                                        key::Boxed<std::function<void()>>("callback")};

}  // namespace ui
