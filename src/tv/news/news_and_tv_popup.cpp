/*
 * Runs a popup with two screens to swipe between, the second of which shows one list out of
 * several. ShowPopup chooses the screen and the list from the "Type" parameter. From then on the
 * pager's events switch the panels, and the toggles' events switch the lists.
 */
#include "tv/news/news_and_tv_popup.h"

#include "app/game_ui_manager.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"

namespace tv {
namespace {

// The values are pages of the pager and places in _panels, so their order has to match both.
enum Screen { kNews, kVideos };
// These are places in both _sections and _lists.
enum Section { kTv, kTutorials, kFinals };

const ui::PopupClass<NewsAndTVPopup> news_and_tv_popup_row(ui::PopupType::NewsListPopup);

}  // namespace

void NewsAndTVPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _pager->MoveStarted.Add(this, &NewsAndTVPopup::OnMoveStarted);
    _pager->MoveEnded.Add(this, &NewsAndTVPopup::OnMoveEnded);
    for (size_t section = 0; section < _sections.size(); ++section)
        _sections[section]->Changed.Add(this, [this, section](bool on) {
            // A toggle that goes off is passed over, as acting on it would bring up the list that
            // is being left.
            if (on) OnSection(int(section));
        });
}

bool NewsAndTVPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    const auto tab = E_TAB_TYPE(GetParam().GetInt("Type"));
    const int section = tab == E_TAB_TYPE::TUTORIAL ? kTutorials : kTv;
    _sections.at(size_t(section))->SetSilent(true);
    // Called directly, so that the lists are right whether or not the toggle reports a change.
    OnSection(section);
    _pager->SetMoveTime(0);  // it opens without a slide
    _pager->GoTo(tab == E_TAB_TYPE::NEWS ? kNews : kVideos);
    _pager->SetMoveTime(0.3f);
    return true;
}

// A screen loads when it is first seen, and stands still while it isn't.
void NewsAndTVPopup::OnMoveStarted(int screen) { _panels.at(size_t(screen))->SetActive(true); }
// During a slide the old and the new panel are both active. The old one is switched off only here,
// so that it doesn't vanish on its way out.
void NewsAndTVPopup::OnMoveEnded(int screen) {
    for (size_t other = 0; other < _panels.size(); ++other) _panels[other]->SetActive(int(other) == screen);
}

void NewsAndTVPopup::OnSection(int section) {
    for (size_t other = 0; other < _lists.size(); ++other) _lists[other]->SetActive(int(other) == section);
}

void NewsAndTVPopup::OnClickBack() {
    ClosePopup();
    app::GameUIManager::Instance()->GotoMainLobby();
}

}  // namespace tv
