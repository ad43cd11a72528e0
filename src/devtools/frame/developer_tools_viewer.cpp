/*
 * Keeps the overlay's items in one list and drives the menu and the pages from it. AddItem hangs a
 * page under contentsRoot, builds its menu entry and hooks up the click; a click or
 * ExecuteMenuItem then comes back by id to OnMenuItemClickHandler, which runs the action or
 * switches the page. A page opens only after the others were closed, so one is open at most.
 * Notices are kept apart from the items, in a map by id, and fade by tweens of their own.
 */
#include "devtools/frame/developer_tools_viewer.h"

#include "engine/anim/tween.h"
#include "engine/store/preferences.h"
#include "engine/ui/container.h"
#include "engine/ui/layout.h"

namespace devtools {

using engine::Object;
using engine::Ref;
using engine::Tween;

constexpr char SIZE_SAVED_KEY[] = "dtv_size_con";

void DeveloperToolsViewer::OnCreated() {
    Component::OnCreated();
    // OnSizeControllerToggle stores the SizeType as a number, and Max is 1. Any other stored value
    // gives the small menu.
    UpdateSizeController(engine::StoredPreferences().GetInteger(SIZE_SAVED_KEY) == 1 ? SizeType::Max
                                                                                     : SizeType::Min);
}

void DeveloperToolsViewer::OnFrame() {
    // Walks a copy, so a page may add or remove items in its ForceUpdate without breaking the
    // loop. The shared pointers keep each record alive until the loop ends.
    for (const auto& item : std::vector(itemList))
        if (item->contents) item->contents->ForceUpdate();
}

// Between the machine's own bars, so that it can be played while a page is open. A lying screen is too low
// for that: there the tools are smaller, and reach down to its edge.
void DeveloperToolsViewer::OnResized() {
    constexpr float kUpperBar = 164, kLowerBar = 282, kLowUpperBar = 78, kMargin = 4;
    const float height = GetObject().Size().y, wanted = tools->Size().y;
    const bool fits = height >= kUpperBar + wanted + kLowerBar;
    // With tools 800 high, a screen of 1246 or more leaves them at full size. At 720 they get (720
    // - 78 - 4) / 800, about 0.8; at 400 the quotient is below 0.4 and the lower bound of 0.5
    // holds.
    const float scale = fits ? 1 : std::clamp((height - kLowUpperBar - kMargin) / wanted, 0.5f, 1.f);
    tools->SetAnchoredPosition({6, fits ? -kUpperBar : -kLowUpperBar});
    tools->SetScale({scale, scale});
}

void DeveloperToolsViewer::SetShown(bool shown) {
    // Place and scale are worked out for the present screen before anything appears.
    OnResized();
    menu->Show(shown);
    contentsRoot->SetActive(shown);
}

void DeveloperToolsViewer::Hide() {
    // Pages are closed one by one, not just hidden with their root, so the next Show starts with
    // the menu alone.
    CloseAllContents();
    SetShown(false);
}

void DeveloperToolsViewer::OnSizeControllerToggle() {
    const bool wide = currentSizeType == SizeType::Max;
    UpdateSizeController(wide ? SizeType::Min : SizeType::Max);
    engine::StoredPreferences().SetInteger(SIZE_SAVED_KEY, int(currentSizeType));
}

void DeveloperToolsViewer::UpdateSizeController(SizeType sizeType) {
    currentSizeType = sizeType;
    const bool wide = sizeType == SizeType::Max;
    sizeControllerText->Set(wide ? "<<<" : ">>>");
    engine::Cell::Of(menu->GetObject()).SetSize({wide ? sizeMax : sizeMin, -1});
    for (const auto& item : itemList) item->menuItem->SetSize(sizeType);
}

// --- Items

const DeveloperToolsViewer::ItemInfo* DeveloperToolsViewer::Find(const std::string& id) const {
    const auto found = std::ranges::find(itemList, id, [](const auto& item) { return item->id; });
    return found == itemList.end() ? nullptr : found->get();
}

void DeveloperToolsViewer::AddItem(const std::string& id, const std::string& name,
                                   std::function<void()> action, Ref<DeveloperToolsContents> contents,
                                   const std::string& menuItemLayout, int32 siblingIndex, IconType iconType) {
    // Comes before anything is touched: with a taken id, the page passed in is neither adopted nor
    // changed.
    if (ContainsID(id)) return;
    if (contents) {
        // Set before PreInitialize, so that a page can already reach its viewer there.
        contents->viewer = this;
        contents->GetObject().SetParent(*contentsRoot, engine::Keep::LocalPlace);
        contents->PreInitialize();
        contents->SetActive(false);
    }
    const Ref<Object> made = engine::Layouts::Build(menuItemLayout, menu->GetObject());
    made->SetName(id);
    const auto menuItem = made->Get<DeveloperToolsMenuItem>();
    menuItem->Initialize(id, name, iconType);
    // The cast comes before the addition, since kLast + 1 would overflow an int32. Index 0 becomes
    // child 1, right after the size button.
    made->SetSiblingIndex(size_t(siblingIndex) + 1);  // the menu's first child changes its size
    menuItem->SetOn(false);
    // Needs the icon that Initialize has set, as only entries with one lose their text when small.
    menuItem->SetSize(currentSizeType);
    // Labels and separators have neither page nor action and so don't listen for clicks.
    if (contents || action) menuItem->OnClick.Add(this, &DeveloperToolsViewer::OnMenuItemClickHandler);
    // The list is in the order of adding, which needn't be the order in the menu.
    itemList.push_back(
        std::make_shared<const ItemInfo>(ItemInfo{id, name, std::move(action), contents, menuItem}));
}

void DeveloperToolsViewer::AddActionItem(const std::string& id, const std::string& name,
                                         std::function<void()> action, int32 siblingIndex,
                                         IconType iconType) {
    AddItem(id, name, std::move(action), {}, "DeveloperToolsMenuItem", siblingIndex, iconType);
}

void DeveloperToolsViewer::AddContentsItem(const std::string& id, const std::string& name,
                                           Ref<DeveloperToolsContents> contents, int32 siblingIndex,
                                           IconType iconType) {
    AddItem(id, name, {}, std::move(contents), "DeveloperToolsMenuItem", siblingIndex, iconType);
}

void DeveloperToolsViewer::RemoveItem(const std::string& id) {
    const auto found = std::ranges::find(itemList, id, [](const auto& item) { return item->id; });
    if (found == itemList.end()) return;
    // Holds the record past the erase, which drops the list's own pointer to it. The id is free
    // again before the objects are destroyed.
    const std::shared_ptr<const ItemInfo> item = *found;
    itemList.erase(found);
    if (item->contents) item->contents->GetObject().Destroy();
    if (item->menuItem) item->menuItem->GetObject().Destroy();
}

void DeveloperToolsViewer::SetItemName(const std::string& id, const std::string& name) {
    if (const ItemInfo* item = Find(id)) item->menuItem->SetName(name);
}

void DeveloperToolsViewer::SetItemIcon(const std::string& id, IconType iconType) {
    if (const ItemInfo* item = Find(id)) item->menuItem->SetIcon(iconType);
}

void DeveloperToolsViewer::CloseAllContents() {
    for (const auto& item : itemList) {
        if (!item->contents) continue;
        item->contents->SetActive(false);
        item->menuItem->SetOn(false);
    }
}

void DeveloperToolsViewer::OnMenuItemClickHandler(const std::string& id) {
    const ItemInfo* pressed = Find(id);
    if (!pressed) return;
    // An action takes precedence: an item that was given both never opens its page by a click.
    if (pressed->action) return pressed->action();
    if (!pressed->contents) return;
    // Read before everything is closed; afterwards the pressed page would count as closed too, and
    // a second click would reopen it.
    const bool opens = !pressed->contents->IsOn();
    CloseAllContents();
    pressed->contents->SetActive(opens);
    pressed->menuItem->SetOn(opens);
}

// --- Notices

void DeveloperToolsViewer::AddToastNotificationView(const std::string& id, Object& target) {
    if (ContainsToastNotificationView(id)) return;
    Ref<engine::AlphaGroup> view = target.Get<engine::AlphaGroup>();
    if (!view) view = target.Add<engine::AlphaGroup>();
    view->SetTakesInput(false);
    view->SetSolid(false);
    target.SetParent(*toastNotificationRoot, engine::Keep::LocalPlace);
    // Stays hidden until ShowToastNotificationView asks for it.
    target.SetActive(false);
    toastNotificationViews[id] = view;
}

void DeveloperToolsViewer::RemoveToastNotificationView(const std::string& id, bool destory) {
    const auto found = toastNotificationViews.find(id);
    if (found == toastNotificationViews.end()) return;
    if (const Ref<engine::AlphaGroup> view = found->second) {
        // The tweens and their callbacks refer to the view, so they must end before it is
        // destroyed. Without destroying, only the fading and the bookkeeping stop.
        Tween::StopAll(*view);
        if (destory) view->GetObject().Destroy();
    }
    toastNotificationViews.erase(found);
}

void DeveloperToolsViewer::ShowToastNotificationView(const std::string& id) {
    const auto found = toastNotificationViews.find(id);
    if (found == toastNotificationViews.end() || !found->second) return;
    engine::AlphaGroup& view = *found->second;
    view.Show();
    view.GetObject().SetAsLast();
    view.SetOpacity(0);
    // A notice shown again during its fade starts over. Otherwise the end of the old fade would
    // hide the new showing.
    Tween::StopAll(view);
    constexpr auto kClock = engine::CallClock::Real;  // also while the game stands still
    // Runs when the fade-in is done: 0.05 s in, 0.6 s waiting and 0.3 s out make about 0.95 s in
    // all. It captures the view itself, not its entry in the map.
    const auto fade_out = [&view] {
        Animate(view, Tween::Fade(0),
                {.seconds = 0.3, .delay = 0.6, .clock = kClock, .done = [&view] { view.Hide(); }});
    };
    Animate(view, Tween::Fade(1), {.seconds = 0.05, .clock = kClock, .done = fade_out});
}

}  // namespace devtools
