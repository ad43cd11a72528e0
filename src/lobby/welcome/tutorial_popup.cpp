/*
 * Leads a new player through the lobby or a club page by page, or explains one club page.
 * ShowPopup first claims the tour's key in the store and closes at once if it can't. After that
 * curPage is the position: the buttons and the background change it, and GoToPage or OpenClubPage
 * shows the result through the shared action controller. The lobby tour also moves the lobby
 * behind it to the page being explained. Skipping hides the current box until the player confirms
 * or cancels.
 */
#include "lobby/welcome/tutorial_popup.h"

#include "app/game_ui_manager.h"
#include "app/player_keys.h"
#include "app/text/program.h"
#include "engine/anim/tween.h"
#include "engine/store/preferences.h"
#include "platform_sdk/services/tracking_manager.h"
#include "ui/popup/popup_class.h"

namespace lobby {
namespace {

using orvane::TrackingManager;
using Page = TouredLobby::Page;

const ui::PopupClass<TutorialPopup> tutorial_popup_row(ui::PopupType::TutorialPopup);

// The lobby tour has templates for pages 1 to 12, and page 13 is the end panel. The club tour uses
// 12 to 15, so 12 means a different page in each tour.
constexpr int kLastPage = 13, kFirstClubPage = 12, kLastClubPage = 15;

// Indexed by "clubPage" when a club detail is shown.
constexpr const char* kClubDetails[] = {"tutorial__club_data",    "tutorial__club_member",
                                        "tutorial__club_counter", "tutorial__club_rakeback",
                                        "tutorial__club_admin",   "tutorial__club_creategame"};

// One key for each user and tour, and for a detail also each page: page 2 for user "ann" gives
// "FIRST_CLUB_DETAIL_2ann". A changed prefix would show finished tours again.
std::string StoredKey(ui::TutorialType type, int club_page) {
    const std::string& user = app::PlayerKeys::userID;
    switch (type) {
        case ui::TutorialType::Tutorial:
            return "FIRST_TUTORIAL" + user;
        case ui::TutorialType::Club:
            return "FIRST_CLUB_TUTORIAL" + user;
        case ui::TutorialType::ClubDetail:
            break;
    }
    return fmt::format("FIRST_CLUB_DETAIL_{}{}", club_page, user);
}

// Pages 1 to 6 are at Home, 7 to 9 at the table list, 10 to 12 at the club, and 13 is back at
// Home.
Page LobbyPageOf(int page) {
    if (page <= 6 || page == kLastPage) return Page::Home;
    return page <= 9 ? Page::TableList : Page::Club;
}

}  // namespace

void TutorialPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    for (const auto& box : GetObject().GetAllBelow<ui::SnapTextBox>(true)) {
        // The skip handler takes the pressed box along, because cancelling has to bring that same
        // box back.
        box->mSkip = [this](ui::SnapTextBox& pressed) { OnClick_Skip(pressed); };
        box->mLeftButton = [this](auto&) { OnClick_Left(); };
        box->mRightButton = [this](auto&) { OnClick_Right(); };
    }
}

bool TutorialPopup::ShowPopup() {
    const auto* type = GetParam().GetObject<Type>("tutorialType");
    tutorialType = type ? *type : Type::Tutorial;
    if (!TakeFirstTime()) {
        // Further tours in this run are then refused too, unless the flag is set again.
        app::ThisRun::isFirstRegistUser = false;
        ClosePopupImmediate();
        return true;
    }
    Begin();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

bool TutorialPopup::TakeFirstTime() const {
    engine::Preferences& stored = engine::StoredPreferences();
    const std::string key = StoredKey(tutorialType, GetParam().GetInt("clubPage"));
    if (!app::ThisRun::isFirstRegistUser || stored.Has(key)) return false;
    // Written before the tour begins, so one that is left halfway counts as shown.
    stored.SetText(key, "TRUE");
    return true;
}

void TutorialPopup::Begin() {
    const int club_page = GetParam().GetInt("clubPage");
    switch (tutorialType) {
        case Type::Tutorial:
            curPage = 0;
            return Open(page_Start);
        case Type::Club:
            // Kept within the club's pages: 3 becomes 12, and 20 becomes 15.
            curPage = std::clamp(club_page, kFirstClubPage, kLastClubPage);
            return OpenClubPage();
        case Type::ClubDetail:
            // Kept within the six terms, so 7 shows the last one.
            text_ClubDetailContext->SetTerm(
                kClubDetails[std::clamp<int>(club_page, 0, std::size(kClubDetails) - 1)]);
            return Open(page_ClubDetail, 1);
    }
}

// --- Going on

void TutorialPopup::LeaveStart() {
    Close(page_Start);
    curPage = 1;
    GoToPage();
}

// Only this button reports the start; a tap on the background leaves the start panel without it.
void TutorialPopup::OnClick_Start() {
    LeaveStart();
    TrackingManager::Tracking_StartTutorial();
}

void TutorialPopup::OnClick_Background() {
    if (tutorialType == Type::Tutorial && curPage == 0) return LeaveStart();
    const int last = tutorialType == Type::Tutorial ? kLastPage : kLastClubPage;
    // A club detail has a single page, so a tap closes it. The tours close on their last page and
    // otherwise go on as with the right button.
    if (tutorialType == Type::ClubDetail || curPage >= last) return ClosePopup();
    OnClick_Right();
}

void TutorialPopup::OnClick_Right() {
    const bool lobby = tutorialType == Type::Tutorial;
    if (curPage >= (lobby ? kLastPage : kLastClubPage)) return;
    ++curPage;
    lobby ? GoToPage() : OpenClubPage();
}

void TutorialPopup::OnClick_Left() {
    const bool lobby = tutorialType == Type::Tutorial;
    // Page 0 is the start panel, and there is no way back to it from page 1.
    if (curPage <= (lobby ? 1 : kFirstClubPage)) return;
    --curPage;
    lobby ? GoToPage() : OpenClubPage();
}

void TutorialPopup::GoToPage() {
    // Page 1 opens directly. The others open once the controller reports that it has finished
    // hiding.
    if (curPage == 1) return OpenPage();
    tutorialActionController->ActionHide([this](const std::string&) { OpenPage(); });
}

void TutorialPopup::OpenPage() {
    tutorialActionController->EnableControll_LeftButton(curPage > 1);
    double delay = 0;
    const auto lobby = app::GameUIManager::Instance()->GetLobbyControllerUI<TouredLobby>();
    // The lobby moves only when the page belongs elsewhere. From 6 to 7 it goes to the table list
    // and the box waits 0.8 seconds; from 7 to 8 there is no delay.
    if (lobby && lobby->ShownPage() != LobbyPageOf(curPage)) {
        lobby->GoTo(LobbyPageOf(curPage));
        delay = 0.8;
    }
    // Page 1 is at index 0 and page 12 at index 11. Page 13 has no lobby template and opens the
    // end panel instead.
    if (curPage < kLastPage)
        return tutorialActionController->SetOpen(*tutorialPageTemplete.at(curPage - 1), float(delay), false);
    Open(popup_End);
    TrackingManager::Tracking_CompleteTutorial();
}

void TutorialPopup::OpenClubPage() {
    const auto open = [this] {
        // Here the page is the index itself, without the shift of the lobby pages, because the
        // club's templates follow at 12 to 15.
        tutorialActionController->SetOpen(*tutorialPageTemplete.at(curPage), 0.3f, true);
    };
    if (curPage == kFirstClubPage) return open();
    tutorialActionController->ActionHide([open](const std::string&) { open(); });
}

// --- Skipping

void TutorialPopup::OnClick_Skip(ui::SnapTextBox& box) {
    tempSnapBox = &box;
    box.Hide_FadeOut();
    tutorialActionController->Hide();
    // Otherwise a tap beside the question would turn the page or close the tour.
    btn_Background->SetInteractable(false);
    Open(popup_Skip);
}

void TutorialPopup::OnClick_SkipConfirm() {
    ClosePopup();
    TrackingManager::Tracking_SkipTutorial();
}

// Undoes each step of OnClick_Skip, and curPage hasn't changed, so the tour goes on where it was.
void TutorialPopup::OnClick_SkipCancel() {
    Close(popup_Skip);
    if (tempSnapBox) tempSnapBox->Show_FadeIn();
    tutorialActionController->Appear();
    btn_Background->SetInteractable(true);
}

// --- Panels

void TutorialPopup::Open(engine::Ref<engine::AlphaGroup> panel, double seconds) {
    if (!panel) return;
    // Closing leaves a panel inactive, so it has to be activated before it can fade in.
    panel->GetObject().SetActive(true);
    panel->SetTakesInput(true);
    engine::Animate(*panel, engine::Tween::Fade(1), {.seconds = seconds, .ease = engine::Ease::OutSine});
}

void TutorialPopup::Close(engine::Ref<engine::AlphaGroup> panel) {
    if (!panel) return;
    // Input ends at once, though the panel stays visible for another 0.3 seconds.
    panel->SetTakesInput(false);
    engine::Animate(*panel, engine::Tween::Fade(0),
                    {.seconds = 0.3, .ease = engine::Ease::OutSine, .done = [panel] {
                         // Deactivated only after the fade, or it would vanish at once. The
                         // callback holds its own reference to the panel.
                         panel->GetObject().SetActive(false);
                     }});
}

}  // namespace lobby
