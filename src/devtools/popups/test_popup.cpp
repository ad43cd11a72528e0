/*
 * Shows a searchable list of popups and opens the chosen one as a scene of its own. Search turns
 * the rows into keys, and a key calls Open, which closes the last sample, loads the new one and
 * swaps the list for the back key. Close goes the other way and also clears the table info. The
 * kind of layout is held as the role of the whole process, so it outlasts a single popup and is
 * put back when the component goes.
 */
#include "devtools/popups/test_popup.h"

#include "app/process_role.h"
#include "devtools/frame/developer_key.h"
#include "devtools/offline/test_operations.h"
#include "engine/data/text.h"
#include "table/model/table_info_manager.h"

namespace devtools {

// The first name of a row is the key's label and what Search looks through, the second is the
// scene that Open loads. They may differ, as InboxPopup opens "InBox", and two rows may share a
// scene, as ProfilePopup and ProfilePopup_H do. The keys appear in the order of the rows.
std::span<const TestPopup::Row> TestPopup::Rows() {
    // Static because the returned span only points at the rows. A local array would be gone before
    // the caller reads it.
    static constexpr Row kRows[] = {
        // Without arguments
        {"LanguageSelectPopup", "LanguageSelect"},
        {"GameSettingPopup", "GameSettingPopup"},
        {"GameSettingInGamePopup", "GameSettingInGamePopup"},
        {"SignUpPopup", "SignUpPopup"},
        {"InboxPopup", "InBox"},
        {"SpinAndGoTimeAttackListPopup", "SpinAndGoTimeAttackListPopup"},
        {"LobbyMenuPopup", "LobbyMenuPopup"},
        {"LobbyHandHistoryPopup", "LobbyHandHistoryPopup"},
        {"ProfileChangeImagePopup", "ProfileChangeImagePopup"},
        {"VipInfoPopup", "VipInfoPopup"},
        {"PLOHelpPopup", "PLOHelpPopup"},
        {"LiveEventPopup", "LiveEventPopup"},
        {"LobbyLivePopup", "LobbyLivePopup"},
        {"AccountClosePopup", "AccountClosePopup"},
        {"FriendPopup", "FriendListPopup"},
        {"BlacklistPopup", "BlackListPopup"},
        {"FriendChatPopup", "FriendChatPopup"},
        {"StreamingHandPopup", "StreamingHandPopup"},
        {"LobbyPopup", "LobbyPopup"},
        // Of a table
        {"TableExitPopup", "TableExitPopup"},
        {"TableLayoutPopup", "TableLayoutPopup"},
        {"SitoutPopup", "SitoutPopup"},
        {"CommunityPopup", "CommunityPopup"},
        {"RunItMultiPopupOFF", "RunItMultiTimeOFFPopup"},
        {"HandHistoryPopup", "HandHistoryPopup_new"},
        // With values
        {"MessageBox", "MessageBoxPopup"},
        {"RankingNoticePopup", "RankingNoticePopup"},
        {"TournamentConfirmPopup", "TournamentConfirmPopup"},
        {"MTT_ConfirmPopup", "MTT_ConfirmPopup"},
        {"MultiTablePopup", "MultiTablePopup"},
        {"SpinAndGoBuyinPopup", "SpinAndGoBuyinPopup"},
        {"ReconnectPopup", "ReconnectPopup"},
        {"InputDescriptionPopup", "InputDescriptionPopup"},
        {"QRPopup", "QrPopup"},
        {"ContactUsPopup", "ContactUsPopup_KRV"},
        {"PurchaseLimitPopup", "PurchaseLimitPopup_KRV"},
        {"BlockPopup", "BlockPopup"},
        {"SNGInformationPopup", "Tournament_SNG_InformationPopup"},
        {"TournamentEnterPopup", "TournamentEnterPopup"},
        {"SpinAndGoBroadcastPopup", "SpinAndGoBroadcastPopup"},
        {"HandHistoryDetailPopup", "HandHistoryDetailPopup"},
        {"ProfilePopup", "ProfilePopup"},
        {"ProfilePopup_H", "ProfilePopup"},
        {"ProfileChangeNickPopup", "ProfileChangeNicknamePopup"},
        {"LockListPopup", "LockListPopup"},
        {"InGameProfilePopup", "InGameProfilePopup"},
        {"InGameMyProfilePopup", "InGameMyProfilePopup"},
        {"TagPopup", "ProfileTagPopup"},
        {"TagPopup_H", "ProfileTagPopup"},
        {"VIPCurGradePopup", "VIPCurGradePopup"},
        {"VIPChangeGradePopup", "VIPChangeGradePopup"},
        {"RakeBackChangeGradePopup", "RakeBackResultPopup"},
        {"SpecialOfferPopup", "SpecialOfferPopup"},
        {"LobbyShopPopup", "LobbyShopPopup"},
        {"ShowLobbyRakeBackPopup", "LobbyRakeBackPopup"},
        {"IngameShopPopup", "IngameShopPopup"},
        {"PurchasePopup", "PurchasePopup_KRV"},
        {"SpecialSuccessPurchasePopup", "SpecialSuccessPurchasePopup"},
        {"AllinMoneyPopup", "AllinMoneyPopup"},
        {"NewUserPopup", "NewUserWelcomePopup_New"},
        {"AttendenceRewardPopup", "AttendanceRewardPopup"},
        {"MaintenancePopup", "MaintenancePopup"},
        {"ExchangeMaintenancePopup", "ExchangeMaintenancePopup"},
        {"AdrewardMaintenancePopup", "AdrewardMaintenancePopup"},
        {"ForceUpdatePopup", "ForceUpdatePopup"},
        {"AOFHelpPopup", "AOFHelpPopup"},
        {"AOFUserDetailPopup", "AOFJackPotUserDetailPopup"},
        {"LiveEventInfoPopup", "LiveMainEventInfo"},
        {"LiveOnPopup", "LiveOnPopup"},
        {"TournamentListPopup", "MTT_ListPopup"},
        {"MissionListPopup", "MissionListPopup"},
        {"MissionAcheivePopup", "MissionAchievePopup"},
        {"NewsAndTVPopup", "NewsAndTVPopup"},
        {"NewsInfoPopup", "NewsInfoPopup"},
        {"RankingListPopup", "PubPopup"},
        {"RankingInfoPopup", "TournamentInfoPopup_renew"},
        {"RankHistoryInfoPopup", "RankHistoryInfoPopup"},
        {"RankHistoryPopup", "RankHistoryPopup"},
        {"RankingRewardPopup", "RankingRewardPopup"},
        {"LiveEventListHistoryPopup", "LiveEvent_ListHistoryPopup"},
        {"LiveEventInfoHistoryPopup", "LiveEvent_InfoHistoryPopup"},
        {"CommonPopup", "CommonPopup"},
        {"CommonPopupInfo", "CommonPopup_Info"},
        {"GameEndPopup", "GameEndPopup"},
        {"UppPopup", "UppPopup_KRV"},
        {"AchievementsInfoPopup", "AchievementsInfoPopup"},
        {"SystemMessagePopup", "SystemMessagePopup"},
        {"EnterLobbyPopup", "SharkRoadMissionStartPopup"},
        {"ToastPopup", "ToastMessage"},
        {"ChipDownPopup", "ChipDownPopup"},
        {"BuyinPopup", "BuyInPopup"},
        {"InGameTableSetting", "InGameTableSettingPopup"},
        {"TableMenuPopup", "TableMenuPopup"},
        {"RunItMultiTimePopup", "RunItMultiTimePopup"},
        {"TableNoticePopup", "TableNoticePopup"},
        {"NoticeMessage", "NoticeMessage"},
        {"InGameMessageBox", "TableMessageBoxPopup"},
        {"InGameSystemMessagePopup", "IngameSystemMsgPopup"},
        {"SpinAndGoMatchingPopup", "PickAndGoMatchingPopup"},
        {"SitAndGoInfoInGamePopup", "SitAndGoInfoInGamePopup"},
        {"TournamentInfoInGamePopup", "TournamentInfoInGamePopup"},
        {"TournamentConfirmInGamePopup", "TournamentConfirmInGamePopup"},
        {"HandMadePopup", "HandMadePopup"},
        {"SpinAndGoAutoFlipAllInPopup", "SpinAndGoAutoFlipAllInPopup"},
        {"TournamentAddOnPopup", "TournamentAddOnPopup"},
        {"TournamentRebuyPopup", "TournamentRebuyPopup"},
        {"TournamentFinishPopup", "TournamentFinishPopup"},
    };
    return kRows;
}

// Rebuilds the keys from nothing at each call. The loop that removes the first child relies on
// Destroy lowering the child count at once, or it would not end. An empty text is found in each
// name, so Search({}) brings back the whole list.
void TestPopup::Search(const std::string& text) {
    while (keys->ChildCount() > 0) keys->Child(0).Destroy();
    // Both sides are folded, so "vip" finds VipInfoPopup as well as VIPCurGradePopup.
    const std::string wanted = engine::FoldCase(text);
    for (const Row& row : Rows()) {
        const std::string name(row.operation);
        // Only the operation is compared: "PubPopup" finds nothing, although RankingListPopup
        // opens that scene. The key's action keeps its own copy of the scene's name.
        if (engine::FoldCase(name).find(wanted) != name.npos)
            DeveloperKey::Make(*keys, name, [this, sample = std::string(row.sample)] { Open(sample); });
    }
}

void TestPopup::Open(const std::string& sample) {
    // Closing first keeps it to one sample at a time and clears the table info that the last one
    // may have left.
    Close();
    // After a failed load the list is still in view, because Close has just shown it, and open_ is
    // empty.
    if (!engine::World::Get().LoadScene(sample, true)) return;
    // Noted only once the scene is loaded, so Close doesn't unload one that never came up.
    open_ = sample;
    list_->SetActive(false);
    back->SetActive(true);
}

void TestPopup::Close() {
    // The exchange hands over the name and empties open_ in one step. A second Close therefore has
    // nothing to unload and only sets the view and the table info again.
    if (!open_.empty()) engine::World::Get().UnloadScene(std::exchange(open_, {}));
    if (const auto tables = table::TableInfoManager::Instance()) tables->ClearTableInfo();
    list_->SetActive(true);
    back->SetActive(false);
}

void TestPopup::SetType(TestType testType_) {
    using session::Role;
    // In the order of TestType, which serves as the index: PCVertical is 1 and gives Role::table.
    // A new type needs its role at the same place.
    constexpr Role kRoles[] = {Role::phone, Role::table, Role::lobby};
    // A value outside the enum is dropped before it can index the array. The cast covers negative
    // ones too, since -1 becomes a huge size_t.
    if (size_t(testType_) >= std::size(kRoles)) return;
    testType = testType_;
    // Applies to the whole process. A popup that is already open isn't loaded again, so the new
    // layout is for the next one opened.
    app::ProcessRole::Set(kRoles[size_t(testType_)]);
}

void TestPopup::Language(app::Language language_) { ChangeLanguage(language, language_); }

void TestPopup::OnDestroyed() {
    // The role would outlive this component, so phone is put back. If the type is still Mobile,
    // the role is left as it is.
    if (testType != TestType::Mobile) SetType(TestType::Mobile);
}

}  // namespace devtools
