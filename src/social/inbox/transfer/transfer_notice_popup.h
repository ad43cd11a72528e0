#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace social {

// Another player has sent gold. The lobby shows it among its greetings, and the next one after it.
class TransferNoticePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Text> _textNickname, _textGold;
    EXPOSE(TransferNoticePopup, _textNickname, _textGold)
};

}  // namespace social
