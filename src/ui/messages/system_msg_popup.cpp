#include "ui/messages/system_msg_popup.h"

#include "app/data_manager.h"
#include "app/process_role.h"
#include "ui/popup/popup_class.h"

namespace ui {
namespace {

const PopupClass<SystemMsgPopup> lobby(PopupType::SystemMsg);
const PopupClass<IngameSystemMsgPopup> table(PopupType::SystemMsg, "Common/IngameSystemMessagePopup");

// In the PC's lobby, tabs stand below the head line. There is room below the pages: a line of readable text
// fills it.
void PutBelowPages(engine::Object& ticker) {
    constexpr float kHeight = 28, kScale = 1.25f;
    ticker.SetPlace({.anchor_min = {0, 0},
                     .anchor_max = {1, 0},
                     .position = {0, kHeight * kScale / 2},
                     .size = {0, kHeight},
                     .scale = {kScale, kScale}});
}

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
    if (app::ProcessRole::IsLobby() && ticker) PutBelowPages(ticker->GetObject());
    return InstantiatePopup::ShowPopup() && Run(*this, ticker, app::DataManager::Instance()->queue_sysMsg);
}

bool IngameSystemMsgPopup::ShowPopup() {
    return TablePopup::ShowPopup() && Run(*this, ticker, app::DataManager::Instance()->queue_ingameSysMsg);
}

}  // namespace ui
