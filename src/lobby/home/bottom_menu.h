#pragma once

#include <functional>

#include "engine/core/component.h"

namespace lobby {

enum class BottomMenuType { Lobby, Alarm, Ranking, Mission, Shop, Hero };
bool ParseSetting(std::string_view text, BottomMenuType& setting);
std::string PrintSetting(BottomMenuType setting);

// One button of the bar. Its dot listens to a channel of the red dots (reddots.h).
class BottomMenuButton : public engine::Component {
public:
    BottomMenuType MenuType() const { return menuType; }
    void SetState(bool isOn);
    void ToggleRedDot(bool isActive);

private:
    engine::Ref<engine::Object> onUI;  // while it is selected
    engine::Ref<engine::Object> offUI;
    engine::Ref<engine::Object> redDot;
    BottomMenuType menuType = BottomMenuType::Lobby;
    EXPOSE(BottomMenuButton, onUI, offUI, redDot, menuType, ToggleRedDot)
};

// The bar at the bottom of the lobby: one button is selected, or none, and each opens its page. What is
// pressed or selected within half a second of the last time is lost.
class BottomMenuController : public engine::Component {
public:
    using OnClicked = std::function<void(BottomMenuType)>;  // by the player, also on the selected button

    void OnFrame() override;

    // Selects the first button, that of the home page. `isSameLobby`: the page is there already.
    void InitializeButtons(OnClicked on_clicked, bool isSameLobby);
    void SelectButton(BottomMenuType menuType, int additionalIndex = 0);
    // By another way than the bar: that neither waits for a press of it nor makes the next one lost.
    void GoHome();
    void NonselectButton();

private:
    using Button = engine::Ref<BottomMenuButton>;
    std::vector<Button> Buttons() const { return GetObject().GetAllBelow<BottomMenuButton>(true); }
    void OnButtonClicked(Button button, int additionalIndex, const OnClicked& on_clicked, bool isSameLobby);
    void Open(BottomMenuType menuType, int additionalIndex, bool isSameLobby);
    void OpenRankings(int additionalIndex);
    void Mark(Button selected);

    Button activeButton;
    double free_at_ = 0;  // real time
    engine::RoutineSlot rankings_;
    bool asks_ = false;  // for the rankings, as the buttons show it
    EXPOSE(BottomMenuController)
};

}  // namespace lobby
