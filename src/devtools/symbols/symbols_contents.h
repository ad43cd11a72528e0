#pragma once

#include <map>

#include "devtools/frame/developer_tools_contents.h"
#include "devtools/symbols/symbols_contents_mini_view.h"

namespace devtools {

// Chooses the symbols that the next spin shall show. Each combination of reel groups has its own editor,
// which comes up as the machine changes over. The digits apply a preset while the page is closed.
class SymbolsContents : public SlotMachineContents {
public:
    bool PreInitialize() override;
    void Initialize() override;
    void ForceUpdate() override;

    void Apply(int32 presetIndex);
    void ResetCheatInfo();
    void DisplayMessageText(const std::string& message);

private:
    void Apply(const std::string& id, int32 presetIndex, CheatSelection cheat,
               const std::vector<std::string>& presets);
    void SaveToStorage(const std::string& id, int32 presetIndex, CheatSelection cheat,
                       const std::vector<std::string>& presets);
    void LoadFromStorage();
    static std::filesystem::path GetFileName();

    void UpdateActivedReelGroups();
    bool UpdateContentID();  // whether it is another one
    std::string NameOf(const slots::ReelGroup& group) const;
    void SetContentView(const std::string& id);
    SymbolsContentView& MakeContentView(const std::string& id);
    void UpdateShortcut();
    void OnStateChangeHandler(const std::string& state);

    engine::Ref<engine::Object> contentViewArea;
    engine::Ref<engine::Text> reelGroupNameText;
    engine::Ref<engine::Text> messageText;
    engine::Ref<SymbolsContentsMiniView> miniView;

    SymbolsContentsInfo symbolsContentsInfo;
    std::vector<engine::Ref<slots::ReelGroup>> reelGroupList, activedReelGroupList;
    std::string currentContentID;
    std::map<std::string, engine::Ref<SymbolsContentView>> contentViews;
    engine::Ref<SymbolsContentView> currentView;
    EXPOSE(SymbolsContents, contentViewArea, reelGroupNameText, messageText, miniView)
};

}  // namespace devtools
