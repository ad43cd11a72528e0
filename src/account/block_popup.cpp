/*
 * Fills in how long the block lasts and when it ends, either in one rich text or in two separate
 * ones. ShowPopup takes both values from the popup's parameters.
 */
#include "account/block_popup.h"

#include "app/login_steps.h"
#include "app/text/term.h"
#include "net/session/way_back.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"

namespace app {
namespace {

const ui::PopupClass<BlockPopup> block_popup_row(ui::PopupType::Block);

}  // namespace

bool BlockPopup::ShowPopup() {
    NoUseOnAosBack();
    const int days = GetParam().GetInt("Duraion");
    const std::string duration = FillTerm("common_date_days", days);
    const std::string release = FillTerm("account_block_term_txt", GetParam().GetString("ReleaseDate"));
    if (_textNotice)
        _textNotice->SetRich(engine::Terms::Text("account_block_main") + "\n" +
                             engine::Terms::Text("account_block_term") + " <color=#F4291C>" + duration +
                             "</color>\n\n" + engine::Text::Literal(release));
    // Zero days stands for a block without end: 7 gives the filled-in day count and the release
    // date, 0 the everlasting text and no date.
    _textDuration->Set(days ? duration : engine::Terms::Text("account_block_everlasting"));
    _textReleaseDate->Set(days ? release : "");
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void BlockPopup::OnClickContactUs() {
    session::WayBack::Instance()->OnRead();
    ClosePopup();
    // In the intro already, closing is enough. Nothing here uses the popup's members after
    // ClosePopup.
    if (ui::Host().Scene() != ui::SceneType::Intro) LoginSteps::Current().GoToIntro();
}

}  // namespace app
