#pragma once

#include "engine/ui/text.h"
#include "ui/openers/general.h"
#include "ui/popup/base_popup.h"

namespace app {

// Says for how long the account is blocked, and leads back to the intro.
class BlockPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void OnClickContactUs();

    engine::Ref<engine::Text> _textNotice;                      // all in one, over a slot machine
    engine::Ref<engine::Text> _textDuration, _textReleaseDate;  // elsewhere
    EXPOSE(BlockPopup, _textNotice, _textDuration, _textReleaseDate, OnClickContactUs)
};

}  // namespace app
