#pragma once

#include "engine/ui/input_field.h"
#include "social/people/friends/people_list.h"

namespace social {

// The players whom one follows, or those blocked, met or found, in one list; and below it what can be done
// with them.
class FriendTab : public engine::Component {
public:
    enum class E_LIST_TYPE { Unknown = -1, Friend, FriendCancel, BlackList, Search, MAX };

    // Brings the followed players up to date, unless others are looked for.
    void OnPage();
    void RefreshList();  // a server has changed it
    void GotoBack();     // to the followed players
    E_LIST_TYPE ListType() const { return _listType; }
    engine::Ref<PeopleList> People() const { return _people; }

    void OnCreated() override;

protected:
    void Open(E_LIST_TYPE type);

private:
    void OnClickUnFollow();
    void OnClickBlackList() { Open(E_LIST_TYPE::BlackList); }
    void OnShowFindTab() { Open(E_LIST_TYPE::Search); }
    void OnClickGotoBack() { GotoBack(); }
    void OnClickSearch();
    void OnValueChangedSearch();
    void ClearInputField() { _inputField->Set({}); }
    void OnClickChangeFriend();
    void SetBottomUI();
    void ShowTicks();
    void OnCounted(int count, int most);

    engine::Ref<PeopleList> _people;
    engine::Ref<engine::InputField> _inputField;
    engine::Ref<engine::Text> _textFriendCount, _textCheckCount;
    engine::Ref<engine::Widget> _goFriendTab, _goUnFollowTab, _goBlackListTab, _goSearchTab, _goIconCancle;
    engine::Ref<engine::Control> _btnManage;
    std::vector<engine::Ref<engine::Control>> _btnChange;
    E_LIST_TYPE _listType = E_LIST_TYPE::Unknown;
    EXPOSE(FriendTab, _people, _inputField, _textFriendCount, _textCheckCount, _goFriendTab, _goUnFollowTab,
           _goBlackListTab, _goSearchTab, _goIconCancle, _btnManage, _btnChange, OnClickUnFollow,
           OnClickBlackList, OnShowFindTab, OnClickGotoBack, OnClickSearch, OnValueChangedSearch,
           ClearInputField, OnClickChangeFriend)
};

}  // namespace social
