#pragma once

#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "profile/model/profile_service.h"

namespace profile {

// What the player thinks of somebody: a colour tag with a name, and a note. The tag has a popup of its own;
// the note is saved when the profile closes, or shows somebody else.
class PlayerMemo : public engine::Component {
public:
    // Until the note has come, it can't be written: saving would destroy what nobody has seen.
    void Wait(int64 user);
    void Set(const ProfileCard& card);
    void DisplayTag(int32 tag, const std::string& name);
    bool IsInputFocus() const { return _memoInput && _memoInput->Focused(); }
    // Outlives the popup.
    void Save();

    void OnCreated() override;
    void OnHidden() override { Save(); }

private:
    void OnClickTagSet();

    engine::Ref<engine::InputField> _memoInput;
    engine::Ref<engine::Text> _textTag;
    engine::Ref<engine::Widget> _imgTag;
    int64 _userNo = 0;
    int32 _tagColor = 0;
    std::optional<std::string> saved_;  // what the server has
    EXPOSE(PlayerMemo, _memoInput, _textTag, _imgTag, OnClickTagSet)
};

}  // namespace profile
