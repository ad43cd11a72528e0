#pragma once

#include <array>

#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/tables/table_list_host.h"

namespace pc {

// The page of the PC lobby that lists games. It shows one screen at a time, and fills none of them itself.
//
// Its bag names the screen under "pageIndex", and may say what that is to select: "optionNo", "plo_optionNo",
// "aof_optionNo", "pngOptionNo" or "sngTourNo", with "currencyType". With "tournamentID" or "tag", one of the
// ShowTournamentPage calls has to follow.
class PCPage_TableList : public BasePage {
public:
    enum class E_TABLELIST_PAGE { NONE = -1, Holdem, Omaha, Tournament, AOF, PNG, SNG, SLOT };

    void Set_Page(studio::QNVariant vParam) { SetParam(std::move(vParam)); }
    E_TABLELIST_PAGE GetCurPage() const { return _curPage; }

    // Empty for a screen that was never opened.
    engine::Ref<TableListHost> Get_CurrentPage() const { return Screen(_curPage); }
    engine::Ref<TournamentListHost> GetTournamentPage() const;
    engine::Ref<PickAndGoListHost> GetPickAndGoPage() const;
    engine::Ref<TableListHost> Get_TableListPage_SLOT() const { return Screen(E_TABLELIST_PAGE::SLOT); }

    // --- Right after the page was shown on the screen in question
    void ShowTournamentPage(CurrencyType type, bool onBuyinAble);
    void ShowTournamentPage(const packets::_s_tour_tagicon& info_tagIcon, CurrencyType type,
                            bool onBuyinAble);
    void ShowTournamentPage(const std::string& tag, CurrencyType type, bool onBuyinAble);
    void ShowTournamentPage(int32_t tournamentID, CurrencyType type, bool onBuyinAble);
    void ShowPickAndGoTimeAttackListPanel();
    void ShowPickAndGoTimeAttackInfoPanel();
    void HidePickAndGoPanels();

    // --- Each does nothing while its screen is hidden.
    void UpdateCurrentPage() { Update(_curPage); }
    void UpdateTournamentPage() { Update(E_TABLELIST_PAGE::Tournament); }
    void WaitAfterUpdateTourPage();  // in two seconds
    void UpdateSNGPage() { Update(E_TABLELIST_PAGE::SNG); }

    void HideJackpotUserPanel() {}  // each screen closes its own lists of winners when it is hidden

    // Set before the page is shown: a ShowTournamentPage call follows, so the tournaments don't open plainly.
    bool isForcePageCall = false;

    void OnCreated() override;
    void OnShown() override { Show_Page(); }
    void OnHidden() override;

private:
    void Show_Page();
    engine::Ref<TableListHost> Screen(E_TABLELIST_PAGE page) const;
    engine::Ref<TableListHost> Make(E_TABLELIST_PAGE page);
    void Update(E_TABLELIST_PAGE page);
    engine::Routine ShowPanelSoon(void (PickAndGoListHost::*show)());
    engine::Routine UpdateTournamentsSoon();

    engine::Ref<engine::Object> obj_Root, _goUnavailable;

    std::array<engine::Ref<TableListHost>, 7> screens_;
    E_TABLELIST_PAGE _curPage = E_TABLELIST_PAGE::NONE;
    engine::RoutineSlot list_wait_, info_wait_, tournament_wait_;
    EXPOSE(PCPage_TableList, obj_Root, _goUnavailable)
};

}  // namespace pc
