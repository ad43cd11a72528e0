#pragma once

#include <array>

#include "app/enums.h"
#include "engine/core/event.h"
#include "lobby/home/lobby.h"
#include "pc/lobby/shell/base_page.h"
#include "ui/openers/enums.h"

namespace packets {
struct P_Gold_Transfer_Before_RES;
}
namespace lobby {
class LobbyBannerController;
class LobbyReddotController;
}  // namespace lobby

namespace pc {

class PCLobbyBar;
class PCLobbyBookmark;
class PCLobbyHeader;
class PCLobbyMission;
class PCLobbyRakeback;
class PCLobbyShop;
class PCLobbyTourny;
class PCLobbyTV;
class PCPage_TableList;

// The PC program's lobby: header, page bar, the home view, and the pages that cover it one at a time.
//
//     if (const auto lobby = PCLobbyMain::Current()) lobby->ShowShopByType(ShopTab::DIAMOND);
class PCLobbyMain : public lobby::Lobby {
public:
    using E_PCLOBBY_TYPE = pc::E_PCLOBBY_TYPE;
    using Currency = ui::enums::CurrencyTypeSelector::TYPE;
    using ShopTab = ui::enums::ShopPopup::E_TAB_TYPE;
    using MissionTab = ui::enums::MissionListPopup::E_MISSION_TAP_TYPE;
    enum class PCNEWS_TOGGLE_TYPE { News, TV, NewsHistory };
    enum class PCSETTING_TOGGLE_TYPE { Normal, GamePlay, GameTable, LayOut, HotKey, Admin };
    enum class PCPROFILE_TOGGLE_TYPE { PROFILE, ACHIEVEMENTS, PROFILE_IMAGE, FRAME };
    enum class PCRAKEBACK_TOGGLE_TYPE { Info, History, Rewardinfo };

    // Empty on phones, in table windows, and before the login.
    static engine::Ref<PCLobbyMain> Current();

    E_PCLOBBY_TYPE Kind() const { return _type; }
    // Empty for a kind without a page, and for a page of another class.
    engine::Ref<BasePage> Get_Page(E_PCLOBBY_TYPE type_) const;
    template <class Page>
    engine::Ref<Page> Get_Page(E_PCLOBBY_TYPE type_) const {
        return dynamic_cast<Page*>(Get_Page(type_).Get());
    }
    void CloseAllPage();
    // After a lost link, and back from a popup of the phone that fills its screen. The page stays.
    void GotoMainLobby() override;
    void refresh() override;

    // --- Going to a page. Nothing happens while it is the one that is shown (navigation.cpp).
    void OnClickLobby();
    void OnClick_LiveEvent();
    void OnClick_Rank();  // asks the server first which rankings there are
    void OnClick_Mission();
    void ShowSharkRoad() { ShowMissionByType(MissionTab::SHARKROAD); }
    void ShowMissionByType(MissionTab type_);
    void OnClick_Shop();
    void ShowShopByType(ShopTab tabType_);
    void OnClick_News();
    void ShowNewsByType(PCNEWS_TOGGLE_TYPE tabType_);
    void ShowNewsByNewsNum(int newnum);
    void OnClick_HandHistory();
    void OnClick_Setting();
    void ShowSettingByType(PCSETTING_TOGGLE_TYPE type_);
    void OnClick_Inbox();
    void OnClick_Social();
    void OnClick_Profile(PCPROFILE_TOGGLE_TYPE tabType_ = PCPROFILE_TOGGLE_TYPE::PROFILE);
    void OnClick_Achievement() { OnClick_Profile(PCPROFILE_TOGGLE_TYPE::ACHIEVEMENTS); }
    void OnClick_AchievementsInfo(int64_t num);
    void OnClick_RakeBack();
    void ShowRakeBackByType(PCRAKEBACK_TOGGLE_TYPE tabType_);

    // --- The lists of games
    void OnClick_TableList_Holdem();
    void OnClick_TableList_Omaha();
    void OnClick_TableList_Tourny();
    void OnClick_TableList_Aof();
    void OnClick_TableList_Png();
    void OnClick_TableList_Sng();
    void OnClick_TableList_SLOT();
    void Focused_TableList_Holdem(int optionNo_, Currency currencyType_);
    void Focused_TableList_Omaha(int optionNo_, Currency currencyType_);
    void Focused_TableList_Aof(int optionNo_, Currency currencyType_);
    void Focused_TableList_Png(int pngOptionNo_);
    void Focused_TableList_SNG(int tournaNo);
    void Focused_TableLIst_Png_TimeAttack_List();
    void Focused_TableLIst_Png_TimeAttack_Info();
    void OnTournamentPage(Currency type_);
    void OnTournamentPageByTournamentID(int tournamentID_, Currency type_, bool isRefrash);
    void OnTournamentPageByTag(const std::string& tag_, bool isBuyinAble_, Currency type_);

    // --- The small menu with inbox, friends and settings
    void OnClick_ETC();
    void HideMenu();

    // --- Marks of the page bar. The first five show "N", whatever the count.
    void SetShopBadge(bool isActive_, int count_ = 1, bool isSpecial_ = false);
    void SetMissionBadge(bool isActive_, int count_ = 1, bool isSpecial_ = false);
    void SetEventBadge(bool isActive_, int count_ = 1, bool isSpecial_ = false);  // of the news
    void SetRankBadge(bool isActive_, int count_ = 1, bool isSpecial_ = false);
    void SetLiveEventBadge(bool isActive_, int count_ = 1, bool isSpecial_ = false);
    void SetAlertCount_InBox(int alertCount_);
    void SetMenuAlert();
    void SetAlert(bool isShow);
    void SetAlertSocial(bool isShow);
    void Set_Shop_Badge();
    void UpdateRakeRaceAlert();

    // --- The player
    void WebCall_GetUserInfos();
    void SetUserInfo(bool isSetFrame);
    void UpdateGold();
    void UpdateDiamond(int64_t diamond_) override;
    void Get_RakebackGrade();
    void UpdateRakebackGrade() { Get_RakebackGrade(); }
    void Check_RankingAchievement();
    void Update_SpinAndGo_ShortCutInfo();
    void CheckPlayBGM();

    // --- Showing the game to an audience
    void OnClick_Live();
    void OnClickLiveResume();
    void SetLiveIcon(bool on_);
    void ShowLiveResumeButton(bool show_);
    void OnStreamingMode(bool on) override;
    bool IsHomeInSight() const override;

    // --- Gold to and from others
    void OnClick_Exchange();
    void UpdateExchangeBtn();
    void OnClick_Transfer();
    void UpdateTransferBtn(const packets::P_Gold_Transfer_Before_RES& info_);

    // --- The panels of the home view. One that the layout leaves out is skipped.
    void Update_BookmarkInfo();
    void delete_BookmarkInfo(app::BOOKMARK_KIND kind_, std::string_view data_);
    void Update_BookmarkList();
    void refresh_Bookmark_timeAttackInfo();
    void RefreshTournyInfo();
    void RefreshShopInfo();
    void GetBottomShopInfo();
    void GetBottomTVInfo();
    void RefreshMissionInfo();
    void UpdateVipInfo();
    void RefreshCouponInfo();

    void RefreshMessageCount() override;
    void initData() override;
    void OnCreated() override;
    void OnShown() override;
    void OnFirstRun() override;
    void OnFixedFrame() override;

private:
    struct Route;
    bool Go(const Route& route);
    bool IsAt(const Route& route) const;
    void ShowPage(E_PCLOBBY_TYPE type_);
    void ShowKind(E_PCLOBBY_TYPE type_);
    engine::Ref<PCPage_TableList> TableList() const;
    void BuildPages();
    void SetInitAreas();
    void RefreshHome();
    void RefreshStatus();
    void slot_OnUpdateGold(const studio::QNVariant&) override;
    void slot_OnUpdateNickname(const studio::QNVariant&) override;
    void slot_OnUpdateUserImage(const studio::QNVariant&) override;

    E_PCLOBBY_TYPE _type = E_PCLOBBY_TYPE::Unknown;
    std::array<engine::Ref<BasePage>, size_t(E_PCLOBBY_TYPE::MAX)> _goPage;
    engine::Ref<engine::Object> _home, _panels, _pages, _notAvailable;
    engine::Ref<lobby::LobbyReddotController> _reddots;
    engine::Ref<PCLobbyBar> _bar;
    engine::Ref<PCLobbyHeader> _header;
    engine::Ref<PCLobbyRakeback> _rakeback;
    engine::Ref<lobby::LobbyBannerController> bannerController;
    engine::Ref<PCLobbyBookmark> _bookmark;
    engine::Ref<PCLobbyTourny> _bottom_Tourny;
    engine::Ref<PCLobbyMission> _bottom_Mission;
    engine::Ref<PCLobbyShop> _bottom_shop;
    engine::Ref<PCLobbyTV> _bottom_tv;
    engine::RoutineSlot ranking_question_;
    engine::CallId game_list_call_ = 0;
    EXPOSE(PCLobbyMain, _home, _panels, _pages, _notAvailable, OnClickLobby, OnClick_Mission, ShowSharkRoad,
           OnClick_RakeBack)
};

}  // namespace pc
