#pragma once

#include "app/config/form_post.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "ui/popup/base_popup.h"

namespace social {

// Marks another player with one of nine colours, which have names of the player's own. Every change is saved
// at once, and seen at the tables.
class ProfileTagPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

    void OnCreated() override;

private:
    void DoGetTagInfo();
    void OnTagInfo(const app::FormReply& reply);
    void OnChangeToggle(bool on);
    void DoSaveTagInfo();
    int GetToggleIndex() const;

    std::vector<engine::Ref<engine::Toggle>> _toggleTag;         // by colour; 0 is none
    std::vector<engine::Ref<engine::InputField>> _InputTagText;  // from colour 1 on
    engine::Ref<engine::Widget> _goFailed;

    int64_t _userNo = 0;
    bool loaded_ = false;  // until then, saving would write empty names over the stored ones
    int request_ = 0;      // these count them: only the last one's answer counts
    int save_ = 0;
    std::vector<std::string> shown_;  // in the fields, when the tags were asked for
    EXPOSE(ProfileTagPopup, _toggleTag, _InputTagText, _goFailed, OnChangeToggle, DoSaveTagInfo, DoGetTagInfo)
};

}  // namespace social
