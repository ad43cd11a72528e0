#pragma once

#include "ui/messages/system_msg_ticker.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace ui {

namespace PopupType {
inline const PopupKind SystemMsg{
    4, "SystemMsg", {.above_all = true, .keeps_animation = true, .stays = true, .aside = true}};
}

// The servers' messages in the lobby and over slot machines. Further ones wait in DataManager's queue_sysMsg.
class SystemMsgPopup : public InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<SystemMsgTicker> ticker;
    EXPOSE(SystemMsgPopup, ticker)
};

// The same over a table, from queue_ingameSysMsg.
class IngameSystemMsgPopup : public TablePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<SystemMsgTicker> ticker;
    EXPOSE(IngameSystemMsgPopup, ticker)
};

inline const Opener ShowSystemMessagePopup{
    PopupType::SystemMsg, InSlotScene("Common/SlotSystemMessagePopup", "Common/SystemMessagePopup"),
    key::Text("msg")};
inline const TableOpener ShowIngameSystemMessagePopup{PopupType::SystemMsg, "Common/IngameSystemMessagePopup",
                                                      key::Text("msg")};

}  // namespace ui
