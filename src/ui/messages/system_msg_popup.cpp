#include "ui/messages/system_msg_popup.h"

#include "app/data_manager.h"
#include "ui/popup/popup_class.h"

namespace ui {
namespace {

const PopupClass<SystemMsgPopup> lobby(PopupType::SystemMsg);
const PopupClass<IngameSystemMsgPopup> table(PopupType::SystemMsg, "Common/IngameSystemMessagePopup");

// The back key isn't for them.
template <class Popup>
bool Run(Popup& popup, const engine::Ref<SystemMsgTicker>& ticker, std::deque<std::string>& queue) {
    if (!ticker) return false;
    popup.NoUseOnAosBack();
    ticker->Ended.RemoveAll();
    ticker->Ended.Add(&popup, [&popup] { popup.ClosePopup(); });
    ticker->Run(popup.GetParam().GetString("msg"), queue);
    return true;
}

}  // namespace

bool SystemMsgPopup::ShowPopup() {
    return InstantiatePopup::ShowPopup() && Run(*this, ticker, app::DataManager::Instance()->queue_sysMsg);
}

bool IngameSystemMsgPopup::ShowPopup() {
    return TablePopup::ShowPopup() && Run(*this, ticker, app::DataManager::Instance()->queue_ingameSysMsg);
}

}  // namespace ui
