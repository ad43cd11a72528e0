/*
 * Runs the lobby's bottom bar: which button is lit, which page a press opens, and when a press is
 * dropped. Presses and most selections from code pass through OnButtonClicked, which applies the
 * half-second lock, stops a pending question about rankings, marks the button and opens its page.
 * The rankings differ: their button is marked when the server's answer opens the page. OnFrame
 * watches that question and lights the buttons to match.
 */
#include "lobby/home/bottom_menu.h"

#include "app/account/account_manager.h"
#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "lobby/home/lobby_popup.h"
#include "lobby/home/rankings_entry.h"
#include "net/packets/lobby/ranking/general.h"
#include "platform_sdk/log/ov_log.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace lobby {

// In the order of BottomMenuType, since PrintSetting uses the value as an index. A new type needs
// its name at the same place.
constexpr std::string_view kNames[] = {"Lobby", "Alarm", "Ranking", "Mission", "Shop", "Hero"};
bool ParseSetting(std::string_view text, BottomMenuType& setting) {
    return engine::ParseName(text, kNames, setting);
}
std::string PrintSetting(BottomMenuType setting) { return std::string(kNames[size_t(setting)]); }

void BottomMenuButton::SetState(bool isOn) {
    if (onUI) onUI->SetActive(isOn);
    if (offUI) offUI->SetActive(!isOn);
}

void BottomMenuButton::ToggleRedDot(bool isActive) {
    if (redDot) redDot->SetActive(isActive);
}

// The rankings open with the server's answer. Until then their button alone shows that it was pressed.
void BottomMenuController::OnFrame() {
    const bool asks = rankings_.Running();
    // Goes on only when the question starts or ends, so the buttons aren't set each frame. If it
    // ends without a page, the light returns to activeButton.
    if (std::exchange(asks_, asks) == asks) return;
    for (const Button& button : Buttons())
        button->SetState(asks ? button->MenuType() == BottomMenuType::Ranking : button == activeButton);
}

void BottomMenuController::InitializeButtons(OnClicked on_clicked, bool isSameLobby) {
    const std::vector<Button> buttons = Buttons();
    for (const Button& button : buttons) {
        const engine::Ref<engine::Button> control = button->GetObject().Get<engine::Button>();
        if (!control) continue;
        // A second call would otherwise add another handler, and one press would count twice.
        control->Clicked.RemoveAll();
        using MissionTab = ui::enums::MissionListPopup::E_MISSION_TAP_TYPE;
        const int tab = button->MenuType() == BottomMenuType::Mission ? int(MissionTab::DAY) : 0;
        control->Clicked.Add(
            this, [this, button, tab, on_clicked] { OnButtonClicked(button, tab, on_clicked, false); });
    }
    // Unless the lobby has gone home already: another press would close what it has asked since.
    if (!buttons.empty() && !activeButton) OnButtonClicked(buttons.front(), 0, {}, isSameLobby);
    free_at_ = 0;  // nobody has pressed that one
}

void BottomMenuController::SelectButton(BottomMenuType menuType, int additionalIndex) {
    // Each balance of the header leads to its own tab of the shop, also from another one.
    if (menuType == BottomMenuType::Shop && activeButton && activeButton->MenuType() == menuType)
        return Open(menuType, additionalIndex, false);
    for (const Button& button : Buttons())
        if (button->MenuType() == menuType) return OnButtonClicked(button, additionalIndex, {}, false);
    engine::LogWarning("Button of type {} not found in BottomMenuController.", PrintSetting(menuType));
}

void BottomMenuController::GoHome() {
    // Cleared first so that the selection isn't refused, and again afterwards because
    // OnButtonClicked has set the lock anew.
    free_at_ = 0;
    SelectButton(BottomMenuType::Lobby);
    free_at_ = 0;
}

void BottomMenuController::OnButtonClicked(Button button, int additionalIndex, const OnClicked& on_clicked,
                                           bool isSameLobby) {
    // A moment, not a routine that ends: the lobby may be switched off meanwhile.
    const double now = engine::World::Get().clock.RealTime();
    // A press accepted at 10.0 blocks the bar until 10.5, less the small grace. A refused press
    // doesn't extend the lock.
    if (now + engine::Clock::kGrace < free_at_) return;
    free_at_ = now + 0.5;
    // The player has chosen something else, so a late answer mustn't open the rankings over it. A
    // new press on the rankings asks afresh.
    rankings_.Stop();

    if (on_clicked) on_clicked(button->MenuType());
    // A page that no button opened has taken the place of the home page, whose button stayed selected.
    const bool home_gone = button->MenuType() == BottomMenuType::Lobby &&
                           !ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::LobbyMainPopup);
    // A press on the selected button clears popups away and opens nothing, unless it is the home
    // button and the home page is gone: then the page has to be opened again.
    if (button == activeButton && !home_gone) {
        if (const auto popups = ui::PopupManager::Instance()->GetPopupController())
            popups->RemoveInstantiatePopupExceptFullPopup();
        return;
    }
    if (button->MenuType() != BottomMenuType::Ranking) Mark(button);
    Open(button->MenuType(), additionalIndex, isSameLobby);
}

void BottomMenuController::NonselectButton() {
    rankings_.Stop();
    // Null equals no button, so all of them go dark, and the next press of any counts as a new
    // selection.
    Mark(nullptr);
}

void BottomMenuController::Mark(Button selected) {
    activeButton = selected;
    for (const Button& button : Buttons()) button->SetState(button == selected);
}

// The index is a tab of the page being opened, so its meaning changes with the menu type. Only the
// home page looks at isSameLobby, which leaves a page that is there already alone.
void BottomMenuController::Open(BottomMenuType menuType, int additionalIndex, bool isSameLobby) {
    if (menuType == BottomMenuType::Ranking) return OpenRankings(additionalIndex);
    switch (menuType) {
        case BottomMenuType::Lobby:
            if (!isSameLobby) ui::ShowLobbyPopup();
            break;
        case BottomMenuType::Alarm:
            ui::ShowNewsAndTVPopup(ui::enums::NewsAndTVPopup::E_TAB_TYPE(additionalIndex));
            orvane::OVLog::SendGameLog(
                "option", "news_tab_m", orvane::EventLevel::VeryLow,
                {{"user_id", std::to_string(app::AccountManager::Instance()->userNumber)}});
            break;
        case BottomMenuType::Mission:
            ui::ShowMissionListPopup(ui::enums::MissionListPopup::E_MISSION_TAP_TYPE(additionalIndex));
            break;
        case BottomMenuType::Shop:
            ui::ShowLobbyShopPopup(ui::enums::ShopPopup::E_TAB_TYPE(additionalIndex));
            break;
        default:
            ui::ShowHeroProfilePopup(ui::enums::HeroProfilePopup::HEROPROFILE_TOGGLE_TYPE(additionalIndex));
    }
}

// The button becomes the selected one when the page opens: until then it can be pressed again.
void BottomMenuController::OpenRankings(int additionalIndex) {
    const auto show = [this,
                       additionalIndex](const packets::P_GENERAL_Event_Ranking_Exists_View_Time_RES& is) {
        const bool race = is.is_nlh_rake_race || is.is_plo_rake_race;
        int tab = additionalIndex;
        // Falls back when the wanted tab has nothing to show. Asked for 0 with no race but an
        // event, it opens 1; asked for 1 with no event but a race, it opens 0; with neither, both
        // become 2. Other tabs are kept as asked.
        if (tab == 0)
            tab = race ? 0 : is.is_event ? 1 : 2;
        else if (tab == 1)
            tab = is.is_event ? 1 : race ? 0 : 2;
        for (const Button& button : Buttons())
            if (button->MenuType() == BottomMenuType::Ranking) Mark(button);
        ui::ShowRankingListPopup(race, is.is_event, ui::enums::PubPopup::RANK_TOGGLE_TYPE(tab));
    };
    const auto again = ui::Answer(this, [this, additionalIndex] { OpenRankings(additionalIndex); });
    // The slot holds one question, so a new one replaces the old, and OnFrame reads from it
    // whether an answer is awaited.
    rankings_.Restart(*this, AskForRankings(show, again));
}

}  // namespace lobby
