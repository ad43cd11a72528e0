#pragma once

#include <climits>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "devtools/frame/developer_tools_contents.h"
#include "devtools/frame/developer_tools_menu_item.h"
#include "engine/ui/alpha_group.h"

namespace devtools {

// The ids of the items that pages speak of.
struct DeveloperTools {
    static constexpr char ITEM_ID_FPS[] = "fps";
    static constexpr char ITEM_ID_PAUSE_AND_RESUME[] = "pause_resume";
    static constexpr char ITEM_ID_LOG[] = "log";
    static constexpr char ITEM_ID_SYSTEM[] = "system";
    static constexpr char ITEM_ID_TEST[] = "testaction";
    static constexpr char ITEM_ID_TIMESCALE[] = "timescale";
};

// The overlay: a menu at the side, at most one open page beside it, and notices that flash up over the
// machine. An item opens its page, runs its action, or is only there to be read.
class DeveloperToolsViewer : public engine::Component {
public:
    void Show() { SetShown(true); }
    void Hide();
    bool IsShown() const { return menu->GetObject().Active(); }
    void Toggle() { IsShown() ? Hide() : Show(); }
    void OnSizeControllerToggle();

    // --- Items. An id that is taken or unknown changes nothing. The last argument but one counts the items.
    static constexpr int32 kLast = INT_MAX;
    bool ContainsID(const std::string& id) const { return Find(id) != nullptr; }
    void AddItem(const std::string& id, const std::string& name, std::function<void()> action,
                 engine::Ref<DeveloperToolsContents> contents, const std::string& menuItemLayout,
                 int32 siblingIndex = kLast, IconType iconType = IconType::None);
    void AddMenuItem(const std::string& id, const std::string& name, const std::string& menuItemLayout,
                     int32 siblingIndex = kLast, IconType iconType = IconType::None) {
        AddItem(id, name, {}, {}, menuItemLayout, siblingIndex, iconType);
    }
    void AddLabelItem(const std::string& id, const std::string& name, int32 siblingIndex = kLast) {
        AddMenuItem(id, name, "DeveloperToolsLabel", siblingIndex);
    }
    void AddActionItem(const std::string& id, const std::string& name, std::function<void()> action,
                       int32 siblingIndex = kLast, IconType iconType = IconType::None);
    void AddContentsItem(const std::string& id, const std::string& name,
                         engine::Ref<DeveloperToolsContents> contents, int32 siblingIndex = kLast,
                         IconType iconType = IconType::None);
    void AddSeparator(const std::string& id, int32 siblingIndex = kLast) {
        AddMenuItem(id, {}, "DeveloperToolsSeparator", siblingIndex);
    }
    void RemoveItem(const std::string& id);
    void SetItemName(const std::string& id, const std::string& name);
    void SetItemIcon(const std::string& id, IconType iconType);
    void ExecuteMenuItem(const std::string& id) { OnMenuItemClickHandler(id); }
    void CloseAllContents();

    // --- Notices. They fade in real time, and nobody can touch them.
    bool ContainsToastNotificationView(const std::string& id) const {
        return toastNotificationViews.count(id) > 0;
    }
    void AddToastNotificationView(const std::string& id, engine::Object& target);
    void RemoveToastNotificationView(const std::string& id, bool destory = true);
    void ShowToastNotificationView(const std::string& id);

    void OnCreated() override;
    void OnFrame() override;
    void OnResized() override;

    engine::Ref<engine::Object> contentsRoot;

private:
    struct ItemInfo {
        std::string id, name;
        std::function<void()> action;
        engine::Ref<DeveloperToolsContents> contents;
        engine::Ref<DeveloperToolsMenuItem> menuItem;
    };
    const ItemInfo* Find(const std::string& id) const;
    void SetShown(bool shown);
    void OnMenuItemClickHandler(const std::string& id);
    void UpdateSizeController(SizeType sizeType);

    engine::Ref<engine::Widget> menu;
    engine::Ref<engine::Object> tools, toastNotificationRoot;  // the first: menu and page
    engine::Ref<engine::Text> sizeControllerText;
    float sizeMin = 64, sizeMax = 168;
    std::vector<std::shared_ptr<const ItemInfo>> itemList;
    std::map<std::string, engine::Ref<engine::AlphaGroup>> toastNotificationViews;
    SizeType currentSizeType = SizeType::Min;
    EXPOSE(DeveloperToolsViewer, tools, menu, contentsRoot, toastNotificationRoot, sizeControllerText, sizeMin,
           sizeMax, OnSizeControllerToggle, Hide, Toggle)
};

}  // namespace devtools
