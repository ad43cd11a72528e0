#pragma once

#include "engine/ui/button.h"

namespace ui {

// What opens within a popup, as a sheet over a page, has a button that leads back. The back key presses that
// one while it is shown, and only then closes the popup:
//
//     <RoundIconButton class="Row BackButton" icon="back" click="OnClickClose"/>
class BackButton : public engine::Component {
public:
    void Click() { GetObject().Get<engine::Button>()->Click(); }
    EXPOSE(BackButton)
};

}  // namespace ui
