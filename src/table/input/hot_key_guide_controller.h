#pragma once

#include "app/hot_keys.h"
#include "engine/ui/toggle.h"
#include "table/input/input_part.h"

namespace table {

// The label that names a key. It is pale while keys wait, since he was writing until a second ago.
class HotKeyGuide : public engine::Component {
public:
    void UpdateUI(app::HotKeyType type, bool wanted);
    void OnFrame() override;

private:
    engine::Ref<engine::Text> _textHotKey;
    EXPOSE(HotKeyGuide, _textHotKey)
};

// Lies on a control and says which key works it: <HotKeyMarker _hotKeyType="Fold"/>. The key acts only while
// such a control is on screen. The label lies inside the marker, and so comes and goes with the control.
class HotKeyMarker : public engine::Component {
public:
    app::HotKeyType GetHotKeyType() const;
    void ShowGuide(bool wanted) { _hotKeyGuide->UpdateUI(GetHotKeyType(), wanted); }

private:
    std::string _hotKeyType;
    engine::Ref<HotKeyGuide> _hotKeyGuide;
    EXPOSE(HotKeyMarker, _hotKeyType, _hotKeyGuide)
};

// Knows which keys may act in a table window of the PC program, and switches their labels.
class HotKeyGuideController : public InputPart {
public:
    void Init(int64 gcKey);
    using InputPart::IsActive;
    bool IsActive(app::HotKeyType type) const;
    void UpdateUI();

    void ShowGuide(bool isShow);
    void ShowToggle(bool isShow);
    bool EnableHotKeyToggle() const;  // the keys are switched on, and it is the player's turn

    void OnCreated() override;
    // Of several windows, only the one that names the keys has them.
    void OnFocusChanged(bool) override { UpdateUI(); }

private:
    std::vector<engine::Ref<HotKeyMarker>> Markers() const;
    void ShowMouseOver(bool isShow);
    void OnUpdateMyTurnCallback() { ShowToggle(EnableHotKeyToggle()); }
    void OnUpdateEndGameCallback() { ShowToggle(false); }
    void OnUpdateGameSettingCallback();

    engine::Ref<engine::Toggle> _toggleHotKey;
    engine::Ref<engine::Object> _toggleToolTip;
    bool mIsShowHotKey = false;
    EXPOSE(HotKeyGuideController, _toggleHotKey, _toggleToolTip, ShowGuide, ShowMouseOver)
};

}  // namespace table
