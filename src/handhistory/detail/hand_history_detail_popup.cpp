/*
 * Shows one hand of the history in a popup. ShowHandHistoryDetailPopup gives the hand to the
 * opener, which boxes it under "data"; ShowPopup takes it out under that same key, so the two must
 * agree. The samples go the same way with made-up hands.
 */
#include "app/game_setting_manager.h"
#include "handhistory/detail/hand_of_game.h"
#include "handhistory/detail/hand_sheet.h"
#include "handhistory/rows/sample_hands.h"
#include "ui/openers/tables.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_sample.h"

namespace handhistory {

// One hand of the lobby's history, on a phone.
class HandHistoryDetailPopup : public ui::InstantiatePopup {
public:
    // Refuses to open without a hand, and checks this before drawing, because HandSheet::Draw
    // reads the hand's fields at once.
    bool ShowPopup() override {
        const HandOfGame* shown = GetParam().GetObject<HandOfGame>("data");
        if (!shown || !shown->hand) return false;
        _textTitle->Set(shown->title);
        _sheet->Draw(*shown);
        return InstantiatePopup::ShowPopup();
    }

private:
    engine::Ref<engine::Text> _textTitle;
    engine::Ref<HandSheet> _sheet;
    EXPOSE(HandHistoryDetailPopup, _textTitle, _sheet)
};

namespace {

const ui::PopupClass<HandHistoryDetailPopup> detail_popup_row(ui::PopupType::HandHistoryDetail);
const ui::Opener open_detail_popup{ui::PopupType::HandHistoryDetail, "Lobby/HandHistoryDetail",
                                   ui::key::Boxed<HandOfGame>("data")};

// The kind of hand is captured by value, since the call runs after this function has returned.
ui::PopupSample DetailSample(const std::string& screen, SampleHand which) {
    return {screen, [which] {
                app::GameSettingManager::Instance()->SetShowFlag(true);
                ShowHandHistoryDetailPopup(
                    {std::make_shared<const Hand>(MakeSampleHand(which)), "Velvet (100/200)"});
                SendSamplePortraits();
            }};
}

const ui::PopupSample detail_samples[] = {
    DetailSample("HandHistoryDetailPopup", SampleHand::AllIn),
    DetailSample("HandHistoryDetailPopup_Runs", SampleHand::RunTwice),
    DetailSample("HandHistoryDetailPopup_BadBeat", SampleHand::BadBeatJackpot),
    DetailSample("HandHistoryDetailPopup_AOF", SampleHand::AllInOrFold)};

}  // namespace

void ShowHandHistoryDetailPopup(const HandOfGame& shown) { open_detail_popup(shown); }

}  // namespace handhistory
