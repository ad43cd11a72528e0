#pragma once

#include <string>

#include "engine/core/component.h"
#include "ui/popup/popup_kind.h"

namespace ui {

class BasePopupMonoBehaviour;

// Says which class shows a kind of popup. It stands in the .cpp file of that class:
//
//     static const PopupClass<ReconnectPopup> row(PopupType::Reconnect);
//
// Where a kind has several classes, the others name the template that they are for:
//
//     static const PopupClass<InGameProfilePopup> row(PopupType::ProfilePopup, "Profile/InGameProfile");
//
// The looks come from the layout that is named as the template's last part ("InGameProfile.xml"), or else
// from the one of the class ("InGameProfilePopup.xml"), or else they are automatic.
template <class T>
struct PopupClass {
    explicit PopupClass(const PopupKind& kind, std::string path = {}) {
        RegisterPopupClass(kind, std::move(path), engine::Exposed::ClassOf<T>());
    }
};
void RegisterPopupClass(const PopupKind& kind, std::string path, const engine::ClassInfo& info);

bool HasPopupClass(const PopupKind& kind);

// The kind that a popup's class was registered for, or Unknown.
const PopupKind& KindOf(const BasePopupMonoBehaviour& popup);

enum class PopupFamily { Instantiate, Table };
// Makes a popup from its template, below the parent and active. A kind without a class or layout gets a
// marked placeholder that says what it was given. Nothing when what the template holds is no popup.
engine::Ref<BasePopupMonoBehaviour> MakePopup(const PopupKind& kind, const std::string& path,
                                              engine::Object& parent,
                                              PopupFamily family = PopupFamily::Instantiate);

}  // namespace ui
