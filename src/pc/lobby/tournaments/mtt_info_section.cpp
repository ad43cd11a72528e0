/*
 * Shows the tournament selected in the list, with a star for bookmarking it. OnPage either updates
 * the shown tournament or slides in another, and then sets the star from the stored bookmarks. A
 * click on the star changes that store and raises BookmarkChanged for the list.
 */
#include "pc/lobby/tournaments/mtt_info_section.h"

#include "app/bookmarks.h"
#include "app/sound/sound_manager.h"
#include "pc/lobby/tournaments/mtt_list_section.h"
#include "pc/lobby/tournaments/slide_in.h"
#include "tournament/model/currencies.h"

namespace pc {

void MTT_InfoSection::OnCreated() {
    MTT_InfoPane::OnCreated();
    onRefresh = [section = engine::Ref(this)] {
        if (section) section->Refresh();
    };
    btn_bookmark->Init([this](bool isActive) { OnBookMarked(isActive); });
    // On phones the card with prize and clock heads the first page. Here it stays in sight above all five.
    Page_Info()->LendCard(*_cardPlace);
}

void MTT_InfoSection::OnPage(tournament::MTT_ListInfo info) {
    _obj_emptyPanel->SetActive(false);
    _obj_content->SetActive(true);
    // The newer entry is written into the object already held, so the pane keeps its page. Another
    // tournament gets an object of its own.
    if (ListInfo() && TournamentID() == info.data->tournament_id) {
        *ListInfo() = std::move(info);
        UpdateInfo();
    } else {
        Show(std::make_shared<tournament::MTT_ListInfo>(std::move(info)));
        AppearInfoPage();
    }
    UpdateBookMark();
}

// With false both content and words are hidden, which leaves the pane blank.
void MTT_InfoSection::UpdateEmptyPanel(bool isEmpty) {
    if (ListInfo()) ShowNothing();
    _obj_content->SetActive(false);
    _obj_emptyPanel->SetActive(isEmpty);
}

void MTT_InfoSection::AppearInfoPage() { SlideIn(*_slide); }

void MTT_InfoSection::Refresh() {
    if (ListInfo() && ListInfo()->target_listSection) ListInfo()->target_listSection->Refresh();
}

// --- The star

void MTT_InfoSection::UpdateBookMark() {
    using enum packets::tour::_e_state;
    if (!ListInfo()) return;
    const auto state = ListInfo()->data->state;
    btn_bookmark->Show(!_isSubPopup && state != end && state != crash && state != stop);
    // A bookmark is found by the currency's kind and the number as text. OnBookMarked has to build
    // the same pair, or the star wouldn't find what it stored.
    btn_bookmark->SetBookmarkButton(app::Bookmarks::Instance()->isBookMaked(
        tournament::CurrencyOf(ListInfo()->is2ndCurrencyTour).bookmark, std::to_string(TournamentID())));
}

void MTT_InfoSection::OnBookMarked(bool isActive) {
    if (!ListInfo()) return;
    app::SoundManager::Instance()->PlaySound(37);
    const app::BOOKMARK_KIND kind = tournament::CurrencyOf(ListInfo()->is2ndCurrencyTour).bookmark;
    const std::string key = std::to_string(TournamentID());
    if (isActive)
        app::Bookmarks::Instance()->RegistBookMarkData(kind, key);
    else
        app::Bookmarks::Instance()->Remove_BookMarkData(kind, key);
    // Raised once the store has changed, because the list redraws its stars on this event.
    BookmarkChanged.Raise();
}

}  // namespace pc
