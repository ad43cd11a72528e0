/*
 * Adds a timed opening to the welcome popup and replaces two of its first steps. ShowPopup lets
 * the base fill in the texts, hides the items and starts a routine that fades the name in and out
 * and then reveals the items in turn. The routine runs in a slot of the popup, so showing it again
 * restarts the opening.
 */
#include "lobby/welcome/new_user_welcome_popup_new.h"

#include "app/game_ui_manager.h"
#include "engine/anim/tween.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/widgets/links/link.h"
#include "platform_sdk/services/tracking_manager.h"
#include "ui/openers/games.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"

namespace lobby {
namespace {

using engine::Animate;
using engine::Ease;
using engine::Tween;

const ui::PopupClass<NewUserWelcomePopup_New> new_user_welcome_popup_new_row(ui::PopupType::NewUserWelcome);

}  // namespace

bool NewUserWelcomePopup_New::ShowPopup() {
    const bool shown = NewUserWelcomePopup::ShowPopup();
    orvane::TrackingManager::Tracking_Lobby_first();
    // Hidden before the routine starts, since it reaches the first item only after the name has
    // faded.
    for (const auto& item : _goItem) item->SetActive(false);
    items_.Restart(*this, ShowItems());
    return shown;
}

engine::Routine NewUserWelcomePopup_New::ShowItems() {
    // The second item comes 1.5 seconds after the first, the later ones 1 second apart.
    constexpr double kWaits[] = {0.03, 1.5, 1, 1, 1};  // seconds before each item
    if (_krvTextCanvasGroup) {
        _krvTextCanvasGroup->SetOpacity(0);
        // Once in and once out, each 0.1 seconds of delay and 1.5 of fading, so about 3.2 seconds
        // in all.
        for (const float opacity : {1.f, 0.f})
            co_await Animate(*_krvTextCanvasGroup, Tween::Fade(opacity),
                             {.seconds = 1.5, .delay = 0.1, .ease = Ease::OutSine});
    }
    for (size_t i = 0; i < _goItem.size(); ++i) {
        // From the sixth item on, the last wait is used again.
        co_await engine::Seconds(kWaits[std::min(i, std::size(kWaits) - 1)]);
        _goItem[i]->SetActive(true);
        _goItem[i]->SetScale(0.8f);
        // Not awaited: the item grows while the wait for the next one already runs.
        Animate(*_goItem[i], Tween::Scale(1), {.seconds = 0.3, .ease = Ease::OutBack});
    }
}

void NewUserWelcomePopup_New::PlayHoldem() {
    if (!FollowToPcPage({Link::GameList, LinkType::NLH, {}, {}})) ui::ShowMultiTablePopup(0, 0, 0, 0, "");
}

void NewUserWelcomePopup_New::GoToMissions() {
    if (ui::Host().Scene() == ui::SceneType::GameRoom) return;
    NewUserWelcomePopup::GoToMissions();
    const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>();
    // The button is selected only if the mission list isn't open after the base's step.
    if (lobby && !LobbyBase::IsOpen(ui::PopupType::MissionListPopup))
        lobby->SelectButton(BottomMenuType::Mission);
}

}  // namespace lobby
