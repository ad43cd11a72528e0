#include "ui/popup/placeholder_popup.h"

#include <sstream>

#include "app/game_ui_manager.h"
#include "engine/ui/button.h"

namespace ui {
namespace {

// The entries of the bag's log: "    [index] : 3".
std::string ListOf(const studio::QNVariant& bag) {
    std::string list;
    std::istringstream log(bag.MakeLog());
    for (std::string line; std::getline(log, line);)
        if (const size_t entry = line.find('['); entry != line.npos) list += line.substr(entry) + "\n";
    return list;
}

void Describe(const BasePopupMonoBehaviour& popup, engine::Text& name, engine::Text& given) {
    name.Set(popup.GetPopupType().name);
    given.Set(ListOf(popup.GetParam()));
}

}  // namespace

void PlaceholderPopup::OnCreated() {
    _DontClose = true;  // a press on the ground does what the button does
    InstantiatePopup::OnCreated();
    objDontTouch->Get<engine::Button>()->Clicked.Add(this, &PlaceholderPopup::OnClickClose);
}

bool PlaceholderPopup::ShowPopup() {
    Describe(*this, *mTextName, *mTextGiven);
    return InstantiatePopup::ShowPopup();
}

// A page of the lobby that closed by itself would leave nothing behind. The home page takes its place.
void PlaceholderPopup::OnClickClose() {
    const auto lobby = app::GameUIManager::Instance()->GetLobby();
    if (GetPopupType().IsFullScreen() && lobby && lobby->IsActive()) return lobby->GotoMainLobby();
    ClosePopup();
}

bool TablePlaceholderPopup::ShowPopup() {
    Describe(*this, *mTextName, *mTextGiven);
    return TablePopup::ShowPopup();
}

}  // namespace ui
