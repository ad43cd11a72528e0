/*
 * Keeps one tab of a page open and its toggles and panels in step. A click passes through
 * OnToggled, which may refuse it, to Open, which marks the tab and then raises Opened. Tabs are
 * numbered by their order, hidden ones included, so hiding one doesn't renumber the others.
 */
#include "pc/lobby/shell/page_tabs.h"

#include "app/sound/sound_manager.h"

namespace pc {

std::vector<engine::Ref<engine::Toggle>> PageTabs::Tabs() const {
    auto tabs = GetObject().GetAllBelow<engine::Toggle>(true);
    // Toggles inside the panels belong to the page's content and must not count as tabs.
    std::erase_if(tabs, [this](const auto& toggle) {
        for (const engine::Object* above = &toggle->GetObject(); above; above = above->Parent())
            if (above == panels.Get()) return true;
        return false;
    });
    return tabs;
}

void PageTabs::OnCreated() {
    int tab = 0;
    for (const auto& toggle : Tabs())
        toggle->Changed.Add(this, [this, tab = tab++](bool) { OnToggled(tab); });
}

void PageTabs::OnToggled(int tab) {
    // The click has already flipped the toggle, so a refused one has to be set back.
    if (tab == current_ || (Allows && !Allows(tab))) return MarkToggles();
    if (tab_sound_ >= 0) app::SoundManager::Instance()->PlaySound(tab_sound_);
    Open(tab);
}

void PageTabs::Open(int tab) {
    const auto tabs = Tabs();
    const auto offered = [](const auto& toggle) { return toggle->GetObject().Active(); };
    if (tab < 0 || tab >= std::ssize(tabs) || !offered(tabs[tab]))
        tab = int(std::ranges::find_if(tabs, offered) - tabs.begin());
    // With no tab on offer, the search ends past the last one and nothing is opened.
    if (tab == std::ssize(tabs)) return Reset();
    Mark(tab);
    Opened.Raise(tab);
}

void PageTabs::ShowTab(int tab, bool shown) { Tabs().at(tab)->Show(shown); }

void PageTabs::Mark(int tab) {
    current_ = tab;
    MarkToggles();
    if (!panels) return;
    const int count = int(panels->ChildCount());
    // All are hidden first, so the chosen panel is shown afresh even if it was open.
    for (int i = 0; i < count; ++i) panels->Child(i).SetActive(false);
    if (tab >= 0 && tab < count) panels->Child(tab).SetActive(true);
}

void PageTabs::MarkToggles() {
    int tab = 0;
    // Set silently, or each change would come back to OnToggled.
    for (const auto& toggle : Tabs()) toggle->SetSilent(tab++ == current_);
}

}  // namespace pc
