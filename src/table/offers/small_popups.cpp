// The help page about Omaha, and the developers' way to stack a deck.
#include "engine/ui/input_field.h"
#include "net/packets/game/players.h"
#include "net/session/send.h"
#include "table/screen/popup_kinds.h"
#include "ui/openers/tables.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_class.h"

namespace table {

class PLOHelpPopup : public ui::InstantiatePopup {
    void OnClickCancelButton() { ClosePopup(); }
    EXPOSE(PLOHelpPopup, OnClickCancelButton)
};

// Its commands travel as chat. The table has a button for it, which stays hidden.
class CheatPopup : public ui::InstantiatePopup {
    void Send(std::string command) {
        packets::P_Chat_REQ request;
        request.chatMsg = std::move(command);
        session::SendTo(GetParam().GetLong("gckey"), request);
    }
    void OnClickSend() {
        if (!_inputField->Get().empty()) Send("/set_deck " + _inputField->Get());
        ClosePopup();
    }
    void OnClickReset() {
        Send("/reset_deck");
        ClosePopup();
    }
    void OnClickClose() { ClosePopup(); }

    engine::Ref<engine::InputField> _inputField;
    EXPOSE(CheatPopup, _inputField, OnClickSend, OnClickReset, OnClickClose)
};

static const ui::PopupClass<PLOHelpPopup> help_row(ui::PopupType::PLOHeloPopup,
                                                   "popup_instantiate_layer_PLOHelp_Popup");
static const ui::PopupClass<CheatPopup> cheat_row(ui::PopupType::Cheat);

}  // namespace table
