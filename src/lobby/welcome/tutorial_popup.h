#pragma once

#include "app/screens.h"
#include "ui/openers/general.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/tutorial/tutorial_action_controller.h"

namespace lobby {

// A lobby that the tour can lead through.
class TouredLobby : public app::LobbyControllerScreen {
public:
    enum class Page { Home, TableList, Club };
    virtual Page ShownPage() const = 0;
    virtual void GoTo(Page page) = 0;
};

// Guides a new player through the lobby or a club, or explains one page of a club. Each is shown once to an
// account on this device, and only after a first registration.
class TutorialPopup : public ui::InstantiatePopup {
public:
    using Type = ui::TutorialType;

    bool ShowPopup() override;
    void OnCreated() override;

private:
    bool TakeFirstTime() const;
    void Begin();

    void OnClick_Start();
    void OnClick_Background();
    void OnClick_Left();
    void OnClick_Right();
    void OnClick_Skip(ui::SnapTextBox& box);
    void OnClick_SkipConfirm();
    void OnClick_SkipCancel();

    void GoToPage();
    void OpenPage();
    void OpenClubPage();
    void LeaveStart();
    void Open(engine::Ref<engine::AlphaGroup> panel, double seconds = 0.3);
    void Close(engine::Ref<engine::AlphaGroup> panel);

    // The pages 1 to 12 of the lobby, and then 12 to 15 of the club.
    std::vector<engine::Ref<ui::TutorialPageTemplate>> tutorialPageTemplete;
    engine::Ref<ui::TutorialActionController> tutorialActionController;
    engine::Ref<engine::AlphaGroup> page_Start, popup_Skip, popup_End, page_ClubDetail;
    engine::Ref<engine::Text> text_ClubDetailContext;
    engine::Ref<engine::Button> btn_Background;

    Type tutorialType = Type::Tutorial;
    int curPage = 0;                           // 0: before the first
    engine::Ref<ui::SnapTextBox> tempSnapBox;  // hidden while the player is asked whether to skip
    EXPOSE(TutorialPopup, tutorialPageTemplete, tutorialActionController, page_Start, popup_Skip, popup_End,
           page_ClubDetail, text_ClubDetailContext, btn_Background, OnClick_Start, OnClick_Background,
           OnClick_SkipConfirm, OnClick_SkipCancel)
};

}  // namespace lobby
