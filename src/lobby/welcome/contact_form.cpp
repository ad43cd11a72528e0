#include "lobby/welcome/contact_form.h"

#include "commands/boxes.h"
#include "engine/data/json.h"

namespace lobby {
namespace {

bool HasArrived(const engine::HttpReply& reply) {
    if (!reply.Succeeded()) return false;
    const auto json = engine::ParseJson(reply.body, "contact");
    int result = -1;
    return json && engine::TakeMember(*json, "result", result) && result == 0;
}

}  // namespace

bool ContactForm::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    const auto* type = bag.GetObject<ui::ContactUsType>("Type");
    _type = type ? *type : ui::ContactUsType::Shop;
    _userNumber = bag.GetLong("UserNumber");
    _textNickname->Set(bag.GetString("Nickname"));
    if (_goEmail) _goEmail->SetActive(!HasAccount());
    if (_goNickname) _goNickname->SetActive(HasAccount());
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void ContactForm::Send(ContactMessage message) {
    message.type = _type;
    message.about = _userNumber;
    sending_.Restart(*this, Deliver(message.ToRequest()));
}

engine::Routine ContactForm::Deliver(engine::HttpRequest request) {
    const auto reply = std::make_shared<std::optional<engine::HttpReply>>();
    {
        const ui::WaitGuard wait;
        engine::TheHttp().Send(std::move(request), [reply](const engine::HttpReply& came) { *reply = came; });
        co_await engine::Until([&reply] { return reply->has_value(); });
    }
    if (!HasArrived(**reply)) {
        commands::TellTerm("contactus_send_failed");
        co_return;
    }
    commands::TellTerm(IsReport() ? "contactus_send_injury_success" : "contactus_send_success");
    ClosePopup();
}

}  // namespace lobby
