#pragma once

#include <vector>

#include "devtools/frame/developer_tools_contents.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "slots/framework/info/slot_preset.h"

namespace devtools {

// One result that the server can be asked for. The symbols page has them too.
class CheatContentsItem : public engine::Component {
public:
    void SetCheat(const slots::SlotPresetCheatkey& cheat);
    std::string GetCheatKey() const { return nameText->Get(); }
    engine::Toggle& Toggle() const { return *GetObject().Get<engine::Toggle>(); }

    int32 ID = 0;

private:
    engine::Ref<engine::Text> nameText, idText;
    EXPOSE(CheatContentsItem, nameText, idText)
};

// The results that every machine knows, after those of the running one. Empty without a preset.
std::vector<slots::SlotPresetCheatkey> CheatKeys();

// Asks for the result of the next spin. Shift with a digit does it while the page is closed, and says so in a
// banner.
class CheatContents : public SlotMachineContents {
public:
    void Initialize() override;
    void SetActive(bool isOn) override;
    void OnFrame() override;

    void SelectItem(int32 index);
    int32 GetSelectedCheatkeyID() const;  // -1: none
    void Apply();
    void OnApplyButtonClickHandler();
    void ResetCheatInfo();
    void OnStateChangeHandler(const std::string& state);
    void Shortcut(int32 miniViewNum);  // counts from 1

private:
    void ShowMinView(const std::string& cheatKey, int32 index);
    void HideMinView();

    engine::Ref<engine::Object> cheatRoot;
    engine::Ref<engine::AlphaGroup> miniView;
    engine::Ref<engine::Text> miniVewCheatNameText;
    std::vector<engine::Ref<CheatContentsItem>> cheatItems;
    EXPOSE(CheatContents, cheatRoot, miniView, miniVewCheatNameText, OnApplyButtonClickHandler)
};

}  // namespace devtools
