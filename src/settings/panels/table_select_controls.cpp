/*
 * Lists the cloths for a kind of table in a sliding panel and redraws the sample table when
 * another one is picked. The two public ways to show it turn their enum into an int and meet in
 * the private Show, which sets the kind and the current cloth before anything reads them. The
 * toggles write chosen_, and the base class fetches it through Chosen on confirmation.
 */
#include "settings/panels/table_select_controls.h"

#include "engine/ui/layout.h"
#include "settings/options/choices.h"
#include "ui/popup/base_popup.h"

namespace settings {

engine::Ref<TableSelectControls> TableSelectControls::Of(const engine::Component& component) {
    const auto popup = component.GetObject().GetAbove<ui::BasePopupMonoBehaviour>();
    return popup ? popup->GetObject().GetBelow<TableSelectControls>(true)
                 : engine::Ref<TableSelectControls>();
}

void TableSelectControls::Show(TableSelectType type, app::TableType nowtype, std::function<void(int)> done) {
    Show(type, int(nowtype), std::move(done));
}
void TableSelectControls::Show_Bounty(app::BTableType nowtype, std::function<void(int)> done) {
    Show(TableSelectType::Bounty, int(nowtype), std::move(done));
}

void TableSelectControls::Show(TableSelectType type, int now, std::function<void(int)> done) {
    _tableType = type;
    chosen_ = now;
    Open(std::move(done));
    ShowChoices();
    ShowPicture();
}

// Builds the list anew at each opening, because bounty tables have other cloths than the rest. The
// old entries have to go first, or they would stand beside the new ones.
void TableSelectControls::ShowChoices() {
    while (_colors->ChildCount()) _colors->Child(0).Destroy();
    for (const Choice& choice : ChoicesOf(_tableType == TableSelectType::Bounty ? "btable" : "tableimage")) {
        const auto entry = engine::Layouts::Build("ChoiceCloth", *_colors);
        entry->SetName("cloth" + std::to_string(choice.value));
        entry->Find("cloth")->Get<engine::Surface>()->SetStyle(choice.style);
        const auto toggle = entry->Get<engine::Toggle>();
        // Marked before the listener is added, so this can't run it and draw the picture too
        // early.
        toggle->SetSilent(choice.value == chosen_);
        toggle->Changed.Add(this, [this, value = choice.value](bool on) {
            if (!on) return;
            chosen_ = value;
            ShowPicture();
        });
    }
}

void TableSelectControls::ShowPicture() {
    // Indexed by TableSelectType, so the order matters: NTable draws Cash, TRTable draws
    // Tournament, and Bounty draws Bounty.
    constexpr TablePicture::Kind kKinds[] = {TablePicture::Kind::Cash, TablePicture::Kind::Tournament,
                                             TablePicture::Kind::Bounty};
    _picture->Draw(kKinds[int(_tableType)], chosen_);
}

}  // namespace settings
