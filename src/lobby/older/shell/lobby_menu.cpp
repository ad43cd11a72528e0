/*
 * Opens and closes the lobby menu with a staggered slide and sends each button to its screen by
 * name. OnCreated ties every button to Choose, which opens the screen and then closes the menu.
 * The object has to be active before Slide brings the buttons in, and it is switched off only when
 * the closing fade has ended.
 */
#include "lobby/older/shell/lobby_menu.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/text/program.h"
#include "commands/boxes.h"
#include "engine/anim/tween.h"
#include "engine/ui/button.h"
#include "lobby/tournament_rows/row_parts.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/openers/games.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"

namespace lobby {

// Zero and negative counts hide the badge and also empty its text; 99 is still written out, and
// 100 becomes "99+".
void ShowAlarm(const engine::Ref<engine::Object>& badge, const engine::Ref<engine::Text>& text, int count) {
    ShowPart(badge, count > 0);
    text->Set(count <= 0 ? "" : count > 99 ? "99+" : std::to_string(count));
}

void LobbyMenu::OnCreated() {
    // A build under review has neither the second button nor the last.
    if (app::ThisRun::isBlock) {
        // Both go before the loop below, so no handler is tied to them. The count is read again
        // after the first removal to find the last one.
        list_buttons->Child(1).Destroy();
        list_buttons->Child(list_buttons->ChildCount() - 1).Destroy();
    }
    for (const auto& button : list_buttons->Children()) {
        // Only the first "_" splits the name: "btn_Inbox" gives "Inbox". Without one, find returns
        // npos, adding 1 wraps to 0, and the whole name is kept.
        const std::string name = button->Name().substr(button->Name().find('_') + 1);
        button->GetBelow<engine::Button>(true)->Clicked.Add(this, [this, name] { Choose(name); });
    }
}

void LobbyMenu::Choose(const std::string& name) {
    static const std::map<std::string, void (*)()> screens{{"Notice", [] { ui::ShowPromotionWebView(); }},
                                                           {"Players", [] { ui::ShowUserListPopup(); }},
                                                           {"Inbox", [] { ui::ShowInboxPopup(); }},
                                                           {"Ticketbox", [] { ui::ShowTournamentTicketBoxPopup(); }},
                                                           {"Setting", [] { ui::ShowGameSettingPopup(); }},
                                                           {"Message", [] { ui::ShowUserMessagePopup(); }}};
    // Transfer stands apart from the table because it has a level condition and closes the menu
    // itself, only when that is met.
    if (name == "Transfer") return OnClick_Transfer();
    // A button with an unlisted name does nothing, and the menu stays open.
    if (!screens.contains(name)) return;
    screens.at(name)();
    CloseMenu();
}

void LobbyMenu::OnClick_Transfer() {
    const int32_t needed = app::DataManager::Instance()->_GoldTransferLevel;
    // The needed level itself is enough: if it is 10, level 9 gets the message with the menu still
    // open, and level 10 passes.
    if (app::AccountManager::Instance()->level < needed)
        return commands::Tell(app::Say("transfer_lv_limit", needed));
    ui::ShowMenuTransferPopup();
    CloseMenu();
}

void LobbyMenu::OpenMenu() {
    GetObject().SetActive(true);
    Slide(true);
}

void LobbyMenu::CloseMenu() { Slide(false); }

// They come from the first on, and leave from the last on.
void LobbyMenu::Slide(bool in) {
    using engine::Ease, engine::Tween;
    constexpr double kStagger = 0.05;  // seconds
    constexpr float kAside = 80;
    const size_t count = list_buttons->ChildCount();
    for (size_t i = 0; i < count; ++i) {
        engine::AlphaGroup& button = *list_buttons->Child(i).Get<engine::AlphaGroup>();
        engine::Object& face = button.GetObject().Child(0);
        // With six buttons, the first comes at 0 and the last at 0.25 seconds; on leaving, the
        // last goes at 0.05 and the first at 0.3.
        const double delay = kStagger * double(in ? i : count - i);
        // Hidden at once, or a button would be visible while it waits for its delay.
        if (in) button.SetOpacity(0);
        // Input follows the direction immediately, so a leaving button can't be clicked during its
        // animation.
        button.SetTakesInput(in);
        face.SetAnchoredPosition({in ? kAside : 0, 0});
        engine::Animate(button, Tween::Fade(in),
                        {.seconds = in ? 0.2 : 0.1, .delay = delay, .ease = Ease::OutSine});
        engine::Animate(face, Tween::X(in ? 0 : kAside),
                        {.seconds = 0.2, .delay = delay, .ease = in ? Ease::OutSine : Ease::InSine});
    }
    btn_Back->SetTakesInput(in);
    // This fade outlasts the buttons, because its end switches the whole object off. With six it
    // takes 0.05 * 6 + 0.2 = 0.5 seconds, just when the first button, delayed by 0.3, finishes its
    // 0.2 second slide. Longer slides need a longer fade here.
    engine::Animate(*btn_Back, Tween::Fade(in),
                    {.seconds = kStagger * double(count) + 0.2, .ease = Ease::OutSine, .done = [this, in] {
                         GetObject().SetActive(in);
                     }});
}

}  // namespace lobby
