#pragma once

#include "engine/ui/toggle.h"

namespace pc {

// The tabs of a page: the toggles below it, numbered in their order. Where it has `panels`, the child of the
// same number is the one that is shown.
//
//     <Column name="_tabs" class="PageTabs">
//       <Row spacing="10"> <PcChip term="..."/> <PcChip term="..."/> </Row>
//       <Node name="panels" weight="1"> ... </Node>
//     </Column>
//
//     _tabs->Opened.Add(this, &PCPage_Shop::ChangePanel);  // when created
//     _tabs->Open(GetParam().GetInt("type"));              // when shown
class PageTabs : public engine::Widget {
public:
    // Marks the tab, shows its panel afresh and tells the page, also when it was open already. A tab that is
    // hidden or doesn't exist stands for the first one that is shown.
    void Open(int tab);
    // Marks none and hides the panels. Nobody is told, so a page that is being hidden sends no request.
    void Reset() { Mark(-1); }
    int Current() const { return current_; }  // -1 for none
    void ShowTab(int tab, bool shown);

    engine::Event<int> Opened;
    // Asked before the player's click changes the tab.
    std::function<bool(int tab)> Allows;

    void OnCreated() override;

private:
    std::vector<engine::Ref<engine::Toggle>> Tabs() const;
    void OnToggled(int tab);
    void Mark(int tab);
    void MarkToggles();

    engine::Ref<engine::Object> panels;
    int tab_sound_ = 37;  // -1 for none
    int current_ = -1;
    EXPOSE(PageTabs, panels, tab_sound_)
};

}  // namespace pc
