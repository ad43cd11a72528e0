/*
 * Registers two popups about the player's cube: one hosts the tabbed rakeback pages, the other
 * tells how the cube's grade has changed. Both read their parameters when they are shown, so
 * whoever opens them must have set "Type" or "info" by then. The result popup asks CubeResult for
 * one code, and that code picks the title, the sentence, the arrow and the timing of the
 * animation. Its history button leads back to the pages and reuses the first popup if that is
 * still open.
 */
#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/anim/tween.h"
#include "missions/rakeback/cube_items.h"
#include "missions/rakeback/rake_back_pages.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace missions {
namespace {

using app::RakeBack_Change_Info;
using engine::Tween;

class LobbyRakeBackPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        InstantiatePopup::ShowPopup();
        _pages->OpenTab(GetParam().GetInt("Type"));
        return true;
    }
    void OnClickHistory() { _pages->OpenTab(RakeBackPages::HISTORY); }

private:
    void OnClickBack() {
        ClosePopup();
        app::GameUIManager::Instance()->GotoMainLobby();
    }
    engine::Ref<RakeBackPages> _pages;
    EXPOSE(LobbyRakeBackPopup, _pages, OnClickBack)
};

// What has become of the player's cube: up, down or the same, with the gold that it brought.
class RakeBackResultPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        const auto* change = GetParam().GetObject<RakeBack_Change_Info>("info");
        // Without "info" a default-constructed change is drawn, so Show can work with a reference
        // and needs no null check.
        Show(change ? *change : RakeBack_Change_Info());
        return InstantiatePopup::ShowPopup();
    }

private:
    // Show compares the plain int from CubeResult with these values, so the two must agree. A code
    // outside the four up and down ones, kSame included, counts as no change.
    enum Result { kUp = 1, kDown = 2, kUpMany = 11, kDownMany = 12, kSame = 100 };

    // The sentence about it. {0} is the new grade, {1} the gold.
    static const char* TermFor(int result, const RakeBack_Change_Info& change) {
        const bool paid = change.reward > 0;
        const auto grades = CubeGrades();
        // True if the cube stayed at the given grade: both ends of the change must match. A change
        // from 2 to 1 is not "at" grade 1.
        const auto is_at = [&](const CubeGrade& grade) {
            return change.from == grade.no && change.to == grade.no;
        };
        switch (result) {
            case kUp:
                return "tresure_pop_success_txt";
            case kUpMany:
                return "tresure_pop_success_txt_many";
            case kDown:
                return paid ? "tresure_pop_fail_txt" : "tresure_pop_fail_cp";
            case kDownMany:
                return paid ? "tresure_pop_fail_txt_many" : "tresure_pop_fail_cp_many";
            default:
                // The order decides here. A cube that stayed at the first grade of the list gets
                // its own sentence whether or not gold came with it, one that stayed at the last
                // grade does so only without gold, and the rest share the reward sentence. The
                // empty checks keep front() and back() off an empty list.
                if (!grades.empty() && is_at(grades.front())) return "tresure_pop_sucess_cube";
                if (!grades.empty() && is_at(grades.back()) && !paid) return "tresure_pop_fail_cube";
                return "tresure_pop_fail_cube_reward";
        }
    }

    void Show(const RakeBack_Change_Info& change) {
        // Either grade may be null. The name is then empty, the sprite is looked up under an empty
        // name, and the cubes count as the same kind.
        const CubeGrade* from = FindCube(change.from);
        const CubeGrade* to = FindCube(change.to);
        const int result = CubeResult(change);
        const bool up = result == kUp || result == kUpMany, down = result == kDown || result == kDownMany;
        const std::string name = to ? engine::Terms::Text(to->box_name) : "";
        _title->SetTerm(up ? "rakeback_result_up" : down ? "rakeback_result_down" : "rakeback_result_same");
        _main->Set(app::FillTerm(TermFor(result, change), name,
                                 app::DisplayChipPirzeText(change.reward, app::MoneyType::Gold, true, true)));
        _reward->Set({packets::_e_currency::gold, change.reward});
        _from->Set(engine::Sprites::Find("missions", from ? CubePicture(from->box_no) : ""));
        _to->Set(engine::Sprites::Find("missions", to ? CubePicture(to->box_no) : ""));
        _fromBox->SetActive(up || down);
        _arrow->SetActive(up || down);
        // One picture serves both directions. An unchanged cube gets 180 too, which does not
        // matter because the arrow is hidden then.
        _arrow->SetRotation(up ? 0 : 180);
        // The kind is judged by box_no, so two grades can share a box. The delay is 0.1 + 0.1 =
        // 0.2 s for the same kind, 1.3 s for a rise to another kind and 1.1 s for any other change
        // of kind.
        const bool other_kind = from && to && from->box_no != to->box_no;
        Reveal(0.1 + (!other_kind ? 0.1 : up ? 1.2 : 1), up);
    }

    // The new cube comes out of the old one, which one sees longer when a cube of another kind follows.
    void Reveal(double delay, bool up) {
        for (engine::Object* hidden : {&_to->GetObject(), _arrow.Get()}) {
            // The scale goes to 0 at once, before the delay runs, so the new cube and the arrow
            // stay out of sight until their tween starts.
            hidden->SetScale(0);
            Animate(*hidden, Tween::Scale(1),
                    {.seconds = 0.5,
                     .delay = delay,
                     .ease = engine::Ease::OutBack,
                     .clock = engine::CallClock::Real});
        }
        // Uses the same delay and clock as the tweens, so the sound falls together with the start
        // of the growth.
        if (up)
            After(
                delay, [] { app::SoundManager::Instance()->PlaySound(59); }, engine::CallClock::Real);
    }

    void OnClickHistory() {
        // An open pages popup only has to change its tab. Otherwise the horizontal lobby shows the
        // history as a page, and any other lobby opens the popup on that tab.
        const auto open = ui::PopupManager::Instance()->Find<LobbyRakeBackPopup>();
        ClosePopup();
        if (open) return open->OnClickHistory();
        if (app::ProcessRole::isLobbyHorizontal) return ShowRakeBackPage(RakeBackPages::HISTORY);
        ui::ShowLobbyRakeBackPopup(ui::enums::LobbyRakeBackPopup::E_TAB_TYPE::HISTORY);
    }

    engine::Ref<engine::Text> _title, _main;
    engine::Ref<engine::Image> _from, _to;
    engine::Ref<engine::Object> _fromBox, _arrow;
    engine::Ref<ui::RewardView> _reward;
    EXPOSE(RakeBackResultPopup, _title, _main, _from, _to, _fromBox, _arrow, _reward, OnClickHistory)
};

const ui::PopupClass<LobbyRakeBackPopup> rake_back_row(ui::PopupType::RakeBackPopup);
const ui::PopupClass<RakeBackResultPopup> rake_back_result_row(ui::PopupType::LobbyRakeBackResult_Popup);

}  // namespace
}  // namespace missions
