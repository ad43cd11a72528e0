#include "ui/popup/placeholder_popup.h"

#include <sstream>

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

bool PlaceholderPopup::ShowPopup() {
    Describe(*this, *mTextName, *mTextGiven);
    return InstantiatePopup::ShowPopup();
}

bool TablePlaceholderPopup::ShowPopup() {
    Describe(*this, *mTextName, *mTextGiven);
    return TablePopup::ShowPopup();
}

}  // namespace ui
