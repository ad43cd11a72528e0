/*
 * Provides the lobby's mission and rakeback pages, and a command that opens rakeback at a given
 * tab. Being shown only schedules a call, which then picks the tab from the page's `type`
 * parameter. The command goes through the current lobby rather than to the page.
 */
#include "missions/board/mission_page.h"
#include "missions/rakeback/rake_back_pages.h"
#include "pc/lobby/shell/pc_lobby_main.h"

namespace pc {
namespace {

// What a page holds is made after the page, so it is opened in the next frame.
class PCPage_Mission : public BasePage {
public:
    void OnShown() override {
        After(
            0, [this] { Show_Mission_Page(); }, engine::CallClock::Real);
    }

private:
    void Show_Mission_Page() {
        // Nothing opens if the page was hidden in the meantime. The cast doesn't check the number,
        // so `type` must be a value of the tab enum.
        if (IsActive()) _page->Open(missions::MissionPage::E_MISSION_TAP_TYPE(GetParam().GetInt("type")));
    }
    engine::Ref<missions::MissionPage> _page;
    EXPOSE(PCPage_Mission, _page)
};

class PCPage_RakeBack : public BasePage {
public:
    void OnShown() override {
        After(
            0, [this] { Show_Rakeback_Page(); }, engine::CallClock::Real);
    }

private:
    void Show_Rakeback_Page() {
        if (IsActive()) _pages->OpenTab(GetParam().GetInt("type"));
    }
    engine::Ref<missions::RakeBackPages> _pages;
    EXPOSE(PCPage_RakeBack, _pages)
};

const PageClass<PCPage_Mission> mission_page(E_PCLOBBY_TYPE::MISSION);
const PageClass<PCPage_RakeBack> rake_back_page(E_PCLOBBY_TYPE::RAKEBACK);
const studio::Receiver show_rake_back(missions::ShowRakeBackPage,
                                      [](missions::RakeBackPages::E_TAB_TYPE tab) {
                                          // The tab is carried over by number, so the values of
                                          // both enums must match. Without a lobby the command
                                          // does nothing.
                                          if (const auto lobby = PCLobbyMain::Current())
                                              lobby->ShowRakeBackByType(
                                                  PCLobbyMain::PCRAKEBACK_TOGGLE_TYPE(tab));
                                      });

}  // namespace
}  // namespace pc
