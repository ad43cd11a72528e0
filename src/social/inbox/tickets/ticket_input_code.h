#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/tournament/tickets.h"

namespace social {

// A ticket leaves the box for good only after the player has typed a word of the own language.
class TicketPage_InputCode : public engine::Component {
public:
    void Update_infos(int32_t ticketNo, const std::string& serialNo);  // opens it

    void OnCreated() override;

private:
    void ShowTexts();
    void OnClickConfirm();
    void OnClickClear() { _input->Set(""); }
    void OnClickClose() { GetObject().SetActive(false); }
    void OnUnanswered();
    void OnDeleted(const packets::P_Ticket_Del_RES& reply);

    engine::Ref<engine::InputField> _input;
    engine::Ref<engine::Text> _textQuestion, _textWord, _textDone;
    engine::Ref<engine::Object> _goInput, _goDone, _goError;
    engine::RoutineSlot deleting_;
    int32_t ticketNo = 0;
    std::string serial_no;
    EXPOSE(TicketPage_InputCode, _input, _textQuestion, _textWord, _textDone, _goInput, _goDone, _goError,
           OnClickConfirm, OnClickClear, OnClickClose)
};

}  // namespace social
