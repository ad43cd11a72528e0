#pragma once
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "ui/widgets/buttons/animated_toggles.h"

namespace ui {

// A filter chip: "#" and a word, as wide as the word. The chip is the toggle itself.
class HashTag : public FollowedToggle {
protected:
    // Shows a term by its text, and the player's part of a text for several languages.
    void SetWord(std::string_view word);
    void Follow(bool on, bool at_once) override;

private:
    engine::Ref<engine::Text> label;
    EXPOSE(HashTag, label)
};

class TagToggle : public HashTag {
public:
    // Reports what the player does from here on, and nothing now.
    void SetTagToggle(std::string_view tag, std::function<void(bool)> action, bool isOn);
    EXPOSE(TagToggle)
};

// The chip of a tag that the server knows.
class Item_tag : public HashTag {
public:
    using Report = std::function<void(packets::int32 id, bool on)>;

    Item_tag();
    void SetTagInfo(const packets::_s_tag_id_name& info, bool isOn, Report callback_toggle);
    const packets::_s_tag_id_name& Info_tag() const { return _info_tag; }

    // Lists may use chips as tabs, with listeners of their own. They then say which one counts as on, and the
    // chip looks as they say, whatever the state of its toggle is.
    bool IsOn() const { return _isOn; }
    void OnValueChanged(bool value, bool forceBlock);
    void toggleSwich(bool isOn);

protected:
    std::string_view Look() const override;
    void Follow(bool, bool at_once) override { HashTag::Follow(_isOn, at_once); }

private:
    void ShowState(bool on);

    packets::_s_tag_id_name _info_tag;
    Report _callback_toggle;
    bool _isOn = false;
    EXPOSE(Item_tag)
};

}  // namespace ui
