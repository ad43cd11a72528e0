#pragma once

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "net/packets/shared/enums.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"

namespace table {

// Asks before a bet that was typed goes out by the Enter key.
class BettingConfirmPopup : public TablePopupBase {
public:
    using Info = BettingConfirmInfo;

    // The player's settings ask for it at such tables, and it hasn't been waved away.
    static bool IsWanted(packets::_e_si_no game);

    void OnClickConfirm();

private:
    bool Fill() override;
    void OnClickCancel();

    engine::Ref<engine::Toggle> _toggleAsk;
    engine::Ref<engine::Text> _textMsg;
    std::optional<Info> _info;
    EXPOSE(BettingConfirmPopup, _toggleAsk, _textMsg, OnClickConfirm, OnClickCancel)
};

}  // namespace table
