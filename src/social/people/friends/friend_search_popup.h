#pragma once

#include "engine/ui/input_field.h"
#include "social/people/friends/people_list.h"
#include "ui/popup/base_popup.h"

namespace social {

// Players met lately, and those found by their nickname. Who is followed or blocked from here leaves the
// list.
class FriendSearchPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

private:
    void OnClickSearch();
    void OnValueChangedSearch();
    void ClearInputField();

    engine::Ref<PeopleList> _people;
    engine::Ref<engine::InputField> _inputField;
    engine::Ref<engine::Text> _textTitle;
    engine::Ref<engine::Widget> _goIconCancle;
    EXPOSE(FriendSearchPopup, _people, _inputField, _textTitle, _goIconCancle, OnClickSearch,
           OnValueChangedSearch, ClearInputField)
};

}  // namespace social
