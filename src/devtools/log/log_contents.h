/*
 * Declares the log page and the state behind it. Entries are shared and constant, so the full, the
 * shown and the JSON list can hold the same one without copies. New lines, filter changes and
 * clearing alter these lists and set a flag, and the frame update brings the list view in line
 * with them.
 */
#pragma once

#include <deque>
#include <memory>

#include "devtools/frame/developer_tools_contents.h"
#include "devtools/log/log_contents_detail_view.h"
#include "engine/lists/list_view.h"
#include "engine/ui/input_field.h"

namespace engine {
// A declaration is enough, since the event is only passed by reference here.
struct LogEvent;
}

namespace devtools {

// The program's log since the overlay came: filtered, searched, copied, written to files.
class LogContents : public DeveloperToolsContents {
public:
    // At its limit, each list loses its oldest entry for every new one.
    static constexpr size_t MAX_LOG_COUNT = 2000, MAX_JSON_LOG_COUNT = 2000;
    static constexpr int32 MAX_COUNT_TEXT = 999;

    struct Log {
        std::string time;  // "[13:45:00] "
        LogStatus status = LogStatus::Normal;
        std::string message;
        std::string detail;  // an error's stack, or the JSON in the message
    };

    void OnCreated() override;
    void OnDestroyed() override { listening.reset(); }
    void OnFrame() override;
    void Initialize() override;
    void SetActive(bool isOn) override;

    void HandleLog(const engine::LogEvent& event);
    void Search(const std::string& text);
    void UpdateFiltersAndLogList();
    void Clear();
    void CopyToClipboard();
    void WriteToFile();
    void ShowMessagePopup(const std::string& text);

    int32 GetItemsCount() const { return int32(currentLogList.size()); }
    // Static, so one event serves all instances and can be subscribed to without having the page.
    // It carries the names of the log file and the JSON file, without their folder.
    inline static engine::Event<const std::string&, const std::string&> onLogFileSaved;

private:
    using Logs = std::deque<std::shared_ptr<const Log>>;
    // Ordinary lines, warnings or errors: each has its switch and its count.
    struct Filter {
        // These refer to the page's own members, so a filter sees whatever widget the member holds
        // at the time of use.
        engine::Ref<engine::Toggle>& toggle;
        engine::Ref<engine::Text>& countText;
        // Counts the entries of this kind in the full list, whether or not the filters show them.
        int32 count = 0;
    };
    Filter& FilterOf(LogStatus status);
    static std::string GetCountText(int32 count);
    static std::string TextOf(const Logs& logs);
    bool IsValidLogWithFilters(const Log& log);
    void UpdateLogCountText();
    void DropOldest();
    engine::Ref<engine::Object> MakeRow(engine::ListView& list, int index);
    void OnLogItemClickHandler(LogStatus status, const std::string& detail);
    void LogTestLines();

    engine::Ref<engine::ListView> listView;
    engine::Ref<LogContentsDetailView> detailView;
    engine::Ref<engine::Toggle> messageToggle, warningToggle, errorToggle;
    engine::Ref<engine::Text> messageCountText, warningCountText, errorCountText;
    engine::Ref<engine::InputField> searchInputField;
    engine::Ref<engine::Object> messagePopup;
    engine::Ref<engine::Text> messagePopupText;

    // Each filter is tied to its widgets here, and FilterOf decides which status belongs to which.
    Filter messages{messageToggle, messageCountText}, warnings{warningToggle, warningCountText},
        errors{errorToggle, errorCountText};
    // Stored folded, because the filter compares it with folded messages.
    std::string currentSearchText;                   // without regard to letter case
    // The shown list must keep the order of the full one, since dropping the oldest entry only
    // looks at its front.
    Logs totalLogList, currentLogList, jsonLogList;  // the oldest first; the second is what the list shows
    // Set when the shown entries change; OnFrame clears it when it refreshes the view.
    bool isListOld = false;
    // Keeps the log listener registered for as long as it is held.
    std::shared_ptr<void> listening;
    EXPOSE(LogContents, listView, detailView, messageToggle, warningToggle, errorToggle, messageCountText,
           warningCountText, errorCountText, searchInputField, messagePopup, messagePopupText, Search,
           UpdateFiltersAndLogList, Clear, CopyToClipboard, WriteToFile)
};

}  // namespace devtools
