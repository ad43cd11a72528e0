#pragma once

#include "ui/popup/opener.h"

// Popups that the intro opens and others show.
namespace app {

namespace PopupType {
inline const ui::PopupKind LanguageSelect{154, "LanguageSelect"};
}

inline const ui::Opener ShowLanguageSelectPopup{PopupType::LanguageSelect,
                                                "popup_instantiate_layer_LanguageSelect"};

}  // namespace app
