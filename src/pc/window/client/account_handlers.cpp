// What a phone holds itself, and a window is told: the account, its settings, the configuration.
#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/game_setting_manager.h"
#include "app/hot_keys.h"
#include "app/inbox_counters.h"
#include "app/player_keys.h"
#include "app/signal_manager.h"
#include "engine/core/world.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/state.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/lobby_data.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/open_ends.h"
#include "pc/window/frame/table_helpers.h"
#include "pc/window/menus/table_layout_popup.h"
#include "shop/model/shop_lists.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "ui/popup/lasting.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace pc::client {
namespace {

using namespace packets;
using namespace table::TableCommonFuction;
using app::AccountManager;
using app::DataManager;

void Recv_P_Account_Data_INFO_PC(const P_Account_Data_INFO_PC& message) {
    AccountManager& account = *AccountManager::Instance();
    account.userID = message._uid;
    account.userNumber = message._userNumber;
    // A text copy of the number in userNumber, so the two have to change together.
    app::PlayerKeys::userID = std::to_string(message._userNumber);  // as the lobby's login sets it
    account.userName = message._userName;
    account.level = message._level;
    account.nationalFlag = message._nationalFlag;
    account.avatarImageName = message._avatarImageName;
    account.userlabel = message._userlabel;
    account.sessionKey = message._sessionKey;
    account.userRank = message._userRank;
    account.userPoint = message._userPoint;
    account.frame_idx = message._frameIndex;
    account.frame_lv = message._frameLevel;
    account.placeID = message._placeID;
    account.placeName = message._placeName;
    account.placeIconName = message._placeIconName;
    // Comes last, so that whoever listens finds the new name, avatar and frame already in place.
    app::SignalManager::Instance()->EmitUpdateUserImage();
}

void Recv_P_Config_INFO_PC(const P_Config_INFO_PC& message) {
    app::GameConfig& config = app::GameConfig::Current();
    config.SetTitleID(app::SERVERZONE(message._serverZone));
    config.SetGameUrlzone(app::SERVERZONE(message._serverZone));
    config.isShowKrvPlace = message._isShowKrvPlace;
    config.isShowAOF = message._isShowAOF;
    engine::Clock& clock = engine::World::Get().clock;
    // The message carries a difference in ticks, not a time. It is added to this process's own
    // clock: with 300, the server's time is set 300 ticks ahead of UtcTicks(), and with 0 the two
    // are equal.
    clock.SetServerUtcTicks(clock.UtcTicks() + message._clockIsBehind);
}

void Recv_P_HotKey_Data_INFO_PC(const P_HotKey_Data_INFO_PC& message) {
    app::HotKeyManager::HotKeyDic bindings;
    // The bindings are collected in a new dictionary and handed over together. If the list names a
    // type twice, the later keys win.
    for (const auto& [type, keys] : message._listHotkey)
        bindings[app::HotKeyType(type)] = {engine::Key(keys.firstKey), engine::Key(keys.secondKey)};
    app::HotKeyManager::Instance()->SetHotKeyDic(std::move(bindings));
}

void Recv_P_Get_Shop_Special_List_RES_PC(const P_Get_Shop_Special_List_RES& list) {
    // The message is only lent to the handler, so the list is copied. Each message makes a new
    // constant object, and whoever still holds the previous list sees no change in it.
    shop::ShopLists::Instance()->Set(std::make_shared<const P_Get_Shop_Special_List_RES>(list));
}

void Recv_P_Chat_Bubble_String_INFO_PC(const P_Chat_Bubble_String_INFO_PC& message) {
    auto& bubbles = DataManager::Instance()->chatBubbleStrings;
    // Without this, a second message would append its categories to those of the first.
    bubbles.clear();
    for (const auto& [category, texts] : message._chatBubbleStrings)
        bubbles.emplace_back(category, std::vector<std::string>(texts.begin(), texts.end()));
}

void Recv_P_Agent_Recommend_INFO_PC(const P_Agent_Recommend_INFO_PC& message) {
    DataManager::Instance()->AgentRecommendInfo = std::make_shared<_s_agent_recommend>(message._info);
}

// What is open still speaks the language before. But questions stay, and so do what the player is writing and
// the wait for other players, which only the server's table data would open again.
void ClosePopupsOf(table::HoldemGameTable& view) {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    // Without a controller the function ends here, and the table's own popups stay open as well.
    if (!popups) return;
    // An entry may be null, so that is tested before the popup is asked anything.
    for (const auto& popup : popups->GetInstantiatePopupList())
        if (popup && !popup->MustAnswer() && !ui::IsHalfWritten(*popup)) popup->ClosePopupImmediate();
    for (const auto& popup : view._tablePopupController->Open())
        if (popup && !popup->MustAnswer() && !ui::IsHalfWritten(*popup) &&
            popup->GetPopupType() != ui::PopupType::PickAndGoMatching)
            popup->ClosePopup();
}

// It comes after every change, made in whichever window.
void Recv_P_Setting_Change_RES_PC(const P_Setting_Change_RES_PC& message) {
    const auto settings = app::GameSettingManager::Instance();
    // Read before Load puts the new settings in place; afterwards there would be nothing to
    // compare with.
    const app::Language before = settings->GetLanguage();
    // Settings that can't be loaded end the handler, so the language, the popups and the title
    // stay as they are.
    if (!settings->Load(message._settingData)) return;
    // Set before the title is refreshed below, so that the title can be made from terms in the new
    // language.
    engine::Terms::SetLanguage(ToText(settings->GetLanguage()));
    const auto view = GetHoldemGameTable(OwnKey());
    // The message follows changes of any setting, so the languages are compared: a change of
    // something else must not close what the player has open.
    if (view && settings->GetLanguage() != before) ClosePopupsOf(*view);
    if (table::Window) table::Window->RefreshWindowTitle();
    const auto menu = GlobalFunctionPC::GetTablePopup(ui::PopupType::Layout);
    // The cast gives null when no such popup is open as well as when it is of another class, so
    // one test covers both.
    if (auto* layouts = dynamic_cast<TableLayoutPopup*>(menu.Get())) layouts->RefreshApplyLayoutButton();
}

void Recv_P_Get_Card_List_RES_PC(const P_Get_Card_List_RES_PC& message) {
    // The deck may be the one in use already; then there is nothing to redraw.
    if (message._cardIndex == app::GetCurrentCardDeck()) return;
    // Stored before the view is looked up, so the choice is kept even when this window has no
    // table to redraw.
    app::SetCurrentCardDeck(message._cardIndex);
    const auto view = GetHoldemGameTable(OwnKey());
    if (!view) return;
    // The controller of the community cards may be absent. The player's own cards are updated in
    // either case.
    if (const auto board = view->_cardDealingController->GetCommunityCardAniController())
        board->SetCommunityCardDataAsset(GetCardDeckIndex(OwnKey()));
    view->UpdateUIHoleCardImage();
}

void Recv_P_Change_Frame_REQ_PC(const P_Change_Frame_REQ_PC& message) {
    AccountManager::Instance()->frame_idx = message._frameIndex;
    AccountManager::Instance()->frame_lv = message._frameLevel;
    // The same signal as after the full account data, since the frame is part of what its
    // listeners draw.
    app::SignalManager::Instance()->EmitUpdateUserImage();
}

void Recv_P_Tag_Refresh_NOTI_PC(const P_Tag_Refresh_NOTI_PC& message) {
    // Without a controller there are no tables to update, and the notice is dropped.
    if (const auto tables = GetGameTableController())
        tables->RefreshTag(message._userNumber, message._tag, message._refreshNote, message._isHaveNote);
}

// Registered during static initialization. The AsCommand rows are needed because Find falls back
// to a packet's command only below the first lobby segment; without its row, a lobby server's
// packet would just be logged as having no handler. A second row for one of these messages, in
// whichever file, throws while the program starts.
const Handlers account_rows{
    On(Recv_P_Account_Data_INFO_PC),
    On(Recv_P_Config_INFO_PC),
    On(Recv_P_HotKey_Data_INFO_PC),
    On(Recv_P_Get_Shop_Special_List_RES_PC),
    On(Recv_P_Chat_Bubble_String_INFO_PC),
    On(Recv_P_Agent_Recommend_INFO_PC),
    On(Recv_P_Setting_Change_RES_PC),
    On(Recv_P_Get_Card_List_RES_PC),
    On(Recv_P_Change_Frame_REQ_PC),
    On(Recv_P_Tag_Refresh_NOTI_PC),
    AsCommand<P_Get_Balance_RES>(),
    AsCommand<P_Betting_Limit_INFO>(),
    AsCommand<P_User_Img_RES>(),
    AsCommand<P_User_Achievement_RES>(),
    AsCommand<P_Mission_Shark_Complete_NTF>(),
};

}  // namespace
}  // namespace pc::client
