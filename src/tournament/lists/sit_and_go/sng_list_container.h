#pragma once

#include "lobby/lists/hosts/multi_table_page.h"
#include "tournament/lists/parts/two_tab_block.h"
#include "tournament/lists/sit_and_go/sng_lists.h"

namespace tournament {

// The sit-and-goes: a page of the phone's lists of games, and the body of the PC lobby's screen.
class SNG_ListContainer : public TwoTabBlock, public lobby::MultiTablePage {
public:
    void OnPage(int32 focusedTourNo);
    void UpdateList();  // the list that is shown asks again
    SNG_List& ShownList() const { return ListOf(IsMyList()); }

    // Of whichever list is shown, where its layout says that it selects.
    engine::Event<const packets::_s_list_info*> Selected;
    engine::Event<bool> BookmarkChanged;

    void OpenPage(const lobby::ListOpening&) override { OnPage(0); }
    void ClosePage() override { OnClose(); }
    void RefreshPage(lobby::ListPage) override { UpdateList(); }

    void OnCreated() override;

private:
    SNG_List& ListOf(bool mine) const;
    engine::Object& PageOf(bool mine) const override { return ListOf(mine).GetObject(); }
    void ForgetSort() override;

    engine::Ref<SNG_NormalList> normalList;
    engine::Ref<SNG_MyList> myList;
    engine::Ref<SNG_Sorting> _sorting;
    EXPOSE(SNG_ListContainer, normalList, myList, _sorting)
};

}  // namespace tournament
