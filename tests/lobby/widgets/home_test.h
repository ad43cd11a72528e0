#pragma once

#include "engine/ui/layout.h"
#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "tests/lobby/home/lobby_test.h"
#include "ui/openers/games.h"

namespace lobby {

// Parts of the home page, each on a screen of its own.
class HomeTest : public LobbyTest {
protected:
    template <class Part>
    engine::Ref<Part> Build() {
        const auto part = engine::Layouts::Build<Part>(canvas);
        part->GetObject().SetAsFirst();  // below the popups
        return part;
    }

    // What a tap has opened, with the values that it was given, and closes it. Nothing: an empty text.
    std::string Opened() {
        std::string opened;
        for (const ui::PopupKind* kind : ui::PopupKind::All()) {
            const auto popup = kind->IsInstantiate() ? Popups().GetInstantiatePopup(*kind)
                                                     : engine::Ref<ui::InstantiatePopup>();
            if (!popup) continue;
            opened += kind->name;
            studio::QNVariant bag = popup->GetParam();
            static const studio::QNVariant::Keys all{"index", "gametype",  "isfocused",   "tag",
                                                     "buyin", "pngnumber", "currencytype"};
            bag.Declare(all);  // no kind has all of them
            for (const char* key : {"index", "gameType", "isFocused", "tag", "buyin", "pngNumber"})
                if (const std::string value = bag.GetString(key); !value.empty()) opened += " " + value;
            if (const auto* currency = bag.GetObject<ui::enums::CurrencyTypeSelector::TYPE>("currencyType"))
                opened += " currency " + std::to_string(int(*currency));
        }
        Popups().CloseAllPopup();
        Popups().CloseAllMsgPopup();
        return opened;
    }
    std::string Follow(const LinkData& link) {
        LobbyLinkNavigator::Instance()->Navigate(link);
        return Opened();
    }
};

}  // namespace lobby
