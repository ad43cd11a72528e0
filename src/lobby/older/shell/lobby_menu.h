#pragma once

#include "engine/ui/alpha_group.h"
#include "engine/ui/text.h"

namespace lobby {

// Shows the count, "99+" above 99, or hides.
void ShowAlarm(const engine::Ref<engine::Object>& badge, const engine::Ref<engine::Text>& text, int count);

// The older lobby's menu, whose buttons slide in one after the other. The part of a button's name behind the
// "_" says where it leads.
class LobbyMenu : public engine::Component {
public:
    void OpenMenu();
    void CloseMenu();
    void SetInboxAlarm(int count) { ShowAlarm(_goInboxAlarm, _textInboxAlarm, count); }
    void SetMessageAlarm(int count) { ShowAlarm(_goMessageCount, _textMessageCount, count); }

    void OnCreated() override;

private:
    void Choose(const std::string& name);
    void OnClick_Transfer();
    void Slide(bool in);

    engine::Ref<engine::Object> list_buttons;  // its children
    engine::Ref<engine::AlphaGroup> btn_Back;
    engine::Ref<engine::Object> _goInboxAlarm, _goMessageCount;
    engine::Ref<engine::Text> _textInboxAlarm, _textMessageCount;
    EXPOSE(LobbyMenu, list_buttons, btn_Back, _goInboxAlarm, _goMessageCount, _textInboxAlarm,
           _textMessageCount, CloseMenu)
};

}  // namespace lobby
