#pragma once

#include "pc/lobby/bookmarks/bookmark_button.h"
#include "tournament/info/popup/mtt_info_pane.h"

namespace pc {

// The pane beside the list of tournaments. It is filled anew for each one that is selected.
class MTT_InfoSection : public tournament::MTT_InfoPane {
public:
    MTT_InfoSection() : MTT_InfoPane(tournament::Rules::Section) {}

    // Another tournament slides in on its first page. The one that is shown only takes the newer entry, and
    // stays on the page that the player reads.
    void OnPage(tournament::MTT_ListInfo info);
    // While there is no tournament to show, with words that say so or, while the list loads, without.
    void UpdateEmptyPanel(bool isEmpty);
    void UpdateBookMark();
    void SetInSubPopup() { _isSubPopup = true; }  // no star
    void Refresh();                               // its list

    engine::Event<> BookmarkChanged;

    void OnCreated() override;

private:
    void OnBookMarked(bool isActive);
    void AppearInfoPage();

    engine::Ref<BookmarkButton> btn_bookmark;
    engine::Ref<engine::Object> _obj_content, _obj_emptyPanel, _cardPlace, _slide;
    bool _isSubPopup = false;
    EXPOSE(MTT_InfoSection, btn_bookmark, _obj_content, _obj_emptyPanel, _cardPlace, _slide, _isSubPopup)
};

}  // namespace pc
