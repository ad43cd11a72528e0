#pragma once

#include "social/people/friends/people_list.h"
#include "ui/popup/base_popup.h"

namespace social {

// The players whom one has blocked, to release some of them.
class BlackListPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;
    void RefreshList() { _people->Renew(); }  // a server has changed it

    void OnCreated() override;

private:
    void OnCounted(int count, int most);
    void ShowTicks();
    void OnClickChangeFriend() { Request(RelationStep::Release, _people->Ticked()); }

    engine::Ref<PeopleList> _people;
    engine::Ref<engine::Text> _textCount, _textCheckCount;
    engine::Ref<engine::Control> _btnRelease;
    engine::Ref<engine::Widget> _barRelease;
    EXPOSE(BlackListPopup, _people, _textCount, _textCheckCount, _btnRelease, _barRelease,
           OnClickChangeFriend)
};

}  // namespace social
