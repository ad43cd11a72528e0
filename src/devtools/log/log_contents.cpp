/*
 * Collects log events, filters them and shows them as rows. HandleLog makes one entry per event,
 * files it in the lists it belongs to and marks the view as stale; OnFrame then refreshes the view
 * at most once per frame. A change of search text or a clearing rebuilds the shown list from the
 * full one. Copying and the first of the two written files use the shown list, so they follow the
 * filters.
 */
#include "devtools/log/log_contents.h"

#include "devtools/log/json_formatter.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/dates.h"
#include "engine/data/text.h"
#include "engine/platform/device.h"
#include "engine/ui/ui.h"

namespace devtools {
namespace {

std::string TimeNow(std::string_view pattern) {
    const int64 now = engine::World::Get().clock.UtcTicks();
    return engine::DateText(engine::ToLocal(engine::FromTicksSinceYear1(now)), pattern);
}

LogStatus StatusOf(engine::LogKind kind, bool has_json) {
    // The kind of an error or warning takes precedence over JSON.
    if (kind == engine::LogKind::Error) return LogStatus::Error;
    if (kind == engine::LogKind::Warning) return LogStatus::Warning;
    return has_json ? LogStatus::Json : LogStatus::Normal;
}

}  // namespace

void LogContents::OnCreated() {
    Component::OnCreated();
    detailView->Close();
    UpdateLogCountText();
    // The listener captures this object, so the handle must be dropped when the object is
    // destroyed.
    listening = engine::ListenToLog([this](const engine::LogEvent& event) { HandleLog(event); });
}

void LogContents::Initialize() { listView->Init(0, this, &LogContents::MakeRow); }

void LogContents::SetActive(bool on) {
    DeveloperToolsContents::SetActive(on);
    messagePopup->SetActive(false);
    if (!on) detailView->Close();
    // Lines go on being collected while the page is off, so the list is refreshed when it comes
    // back on.
    isListOld = on;
}

// --- Collecting

void LogContents::HandleLog(const engine::LogEvent& event) {
    // Room is made before the new entry goes in, so the list never grows past its limit.
    if (totalLogList.size() >= MAX_LOG_COUNT) DropOldest();
    // Only ordinary lines are searched for JSON; warnings and errors keep their stack as the
    // detail.
    const std::string_view json =
        event.kind == engine::LogKind::Info ? JsonFormatter::FindIn(event.text) : std::string_view();
    const LogStatus status = StatusOf(event.kind, !json.empty());
    const auto log = std::make_shared<const Log>(
        Log{TimeNow("[HH:mm:ss] "), status, event.text, json.empty() ? event.stack : std::string(json)});
    totalLogList.push_back(log);
    ++FilterOf(status).count;
    UpdateLogCountText();
    if (IsValidLogWithFilters(*log)) {
        currentLogList.push_back(log);
        // The list view isn't touched here, so a burst of lines costs one refresh.
        isListOld = true;
    }
    if (status != LogStatus::Json) return;
    // JSON entries have a limit of their own and can outlast their place in the full list.
    if (jsonLogList.size() >= MAX_JSON_LOG_COUNT) jsonLogList.pop_front();
    jsonLogList.push_back(log);
}

// Needs a full list that isn't empty. The count texts are left to the caller, which updates them
// after adding the new entry.
void LogContents::DropOldest() {
    const std::shared_ptr<const Log> oldest = totalLogList.front();
    totalLogList.pop_front();
    int32& count = FilterOf(oldest->status).count;
    count = std::max(count - 1, 0);
    // The shown list keeps the order of the full one, so the oldest entry can only be at its
    // front. If another is there, the filters had left the oldest out.
    if (!currentLogList.empty() && currentLogList.front() == oldest) currentLogList.pop_front();
}

LogContents::Filter& LogContents::FilterOf(LogStatus status) {
    if (status == LogStatus::Error) return errors;
    // Normal and JSON lines share one filter and one count.
    return status == LogStatus::Warning ? warnings : messages;
}

std::string LogContents::GetCountText(int32 count) {
    // 999 is shown as "999", 1000 as "+999".
    return count <= MAX_COUNT_TEXT ? std::to_string(count) : fmt::format("+{}", MAX_COUNT_TEXT);
}

void LogContents::UpdateLogCountText() {
    for (const Filter* filter : {&messages, &warnings, &errors})
        filter->countText->Set(GetCountText(filter->count));
}

// --- Choosing

bool LogContents::IsValidLogWithFilters(const Log& log) {
    // The search text is already folded by Search, so only the message has to be folded here. An
    // entry without a message passes any search.
    const bool found = currentSearchText.empty() || log.message.empty() ||
                       engine::FoldCase(log.message).find(currentSearchText) != std::string::npos;
    return found && FilterOf(log.status).toggle->On();
}

void LogContents::Search(const std::string& text) {
    std::string wanted = engine::FoldCase(text);
    // Texts that differ only in letter case don't cause a rebuild.
    if (wanted == currentSearchText) return;
    currentSearchText = std::move(wanted);
    UpdateFiltersAndLogList();
}

void LogContents::UpdateFiltersAndLogList() {
    currentLogList.clear();
    std::ranges::copy_if(totalLogList, std::back_inserter(currentLogList),
                         [this](const auto& log) { return IsValidLogWithFilters(*log); });
    // With a count of 0, OnFrame doesn't take the list for scrolled away and moves to the end of
    // the new selection.
    listView->SetCount(0);
    isListOld = true;
}

void LogContents::Clear() {
    totalLogList.clear();
    for (Filter* filter : {&messages, &warnings, &errors}) filter->count = 0;
    UpdateLogCountText();
    UpdateFiltersAndLogList();
}

// --- Showing

// New lines come into sight once a frame, unless the player has scrolled away from the end.
void LogContents::OnFrame() {
    if (!IsOn()) return;
    LogTestLines();
    if (!std::exchange(isListOld, false)) return;
    // This has to be asked before the count changes: if the last of the old rows doesn't exist at
    // the moment, the end is out of sight.
    const bool isScrollLock = listView->Count() > 0 && !listView->RowAt(listView->Count() - 1);
    listView->SetCount(GetItemsCount(), false, true);
    if (!isScrollLock) listView->MoveTo(GetItemsCount());
}

void LogContents::LogTestLines() {
    if (IgnoreShortcut()) return;
    const engine::UiInput& input = engine::Ui::Get().input;
    if (input.WentDown(engine::Key::A)) engine::LogWarning("Warning!!!");
    if (input.WentDown(engine::Key('s'))) engine::LogError("Error!!!");
    if (input.WentDown(engine::Key('d'))) engine::LogInfo("Hello World!!!");
}

engine::Ref<engine::Object> LogContents::MakeRow(engine::ListView& list, int index) {
    if (size_t(index) >= currentLogList.size()) return {};  // the oldest have gone meanwhile
    const Log& log = *currentLogList[size_t(index)];
    const engine::Ref<engine::Object> row = list.NewRow("LogContentsItem");
    const auto item = row->Get<LogContentsItem>();
    // The row shows time and message, while the detail is kept for the click.
    item->SetLog(log.status, log.time + " : " + log.message, log.detail);
    item->onClick = [this](LogStatus status, const std::string& detail) {
        OnLogItemClickHandler(status, detail);
    };
    return row;
}

void LogContents::OnLogItemClickHandler(LogStatus status, const std::string& detail) {
    detailView->GetObject().SetActive(true);
    detailView->Draw(status, detail, [this](const std::string& notice) { ShowMessagePopup(notice); });
}

void LogContents::ShowMessagePopup(const std::string& text) {
    static const std::string kHide = "hide";
    // Cancels the hiding still due from an earlier notice. Otherwise a notice shown one second
    // after another would vanish after half a second.
    CancelCalls(kHide);
    messagePopupText->Set(text);
    messagePopup->SetActive(true);
    After(
        1.5, [this] { messagePopup->SetActive(false); }, engine::CallClock::Game, kHide);
}

// --- Taking it elsewhere

std::string LogContents::TextOf(const Logs& logs) {
    std::string text;
    for (const auto& log : logs) text += log->time + log->message + '\n';
    return text;
}

void LogContents::CopyToClipboard() {
    engine::Platform<engine::Clipboard>().SetText(TextOf(currentLogList));
    ShowMessagePopup("Copied to clipboard.");
}

void LogContents::WriteToFile() {
    // The stamp goes down to minutes, so two writes within the same minute use the same names.
    const std::string stamp = TimeNow("yyMMddHHmm");
    const std::string name = "log_" + stamp + ".txt", json_name = "log_json_" + stamp + ".txt";
    const std::filesystem::path folder = engine::DataFolder() / "devtools";
    // If the first file fails, the second isn't tried. The event below is raised only when both
    // are written.
    if (!engine::WriteFile(folder / name, TextOf(currentLogList), engine::Access::OnlyUser) ||
        !engine::WriteFile(folder / json_name, TextOf(jsonLogList), engine::Access::OnlyUser))
        return ShowMessagePopup("The logs can't be written.");
    ShowMessagePopup(fmt::format("Wrote logs to a file named {} , {}.", name, json_name));
    onLogFileSaved.Raise(name, json_name);
}

}  // namespace devtools
