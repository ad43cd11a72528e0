/*
 * Shows one log message as it came or, for JSON, pretty-printed. Draw stores the message and
 * refreshes both the tabs and the text, while a tab press rewrites the text only if the choice has
 * changed.
 */
#include "devtools/log/log_contents_detail_view.h"

#include "devtools/log/json_formatter.h"
#include "engine/platform/device.h"

namespace devtools {

void LogContentsDetailView::Draw(LogStatus status, const std::string& message,
                                 std::function<void(const std::string&)> onDispatch) {
    onDispatchMessage = std::move(onDispatch);
    isJson = status == LogStatus::Json;
    currentMessage = message;
    UpdateTab();
    UpdateText();
}

void LogContentsDetailView::OnTabClicked(Tab tab) {
    const bool changes = isJson && tab != currentJsonTab;
    if (changes) currentJsonTab = tab;
    UpdateTab();  // the press has changed the switch in any case
    if (changes) UpdateText();
}

void LogContentsDetailView::UpdateTab() {
    // A message that isn't JSON counts as original whatever currentJsonTab holds, so the
    // remembered choice survives it.
    const bool pretty = isJson && currentJsonTab == Tab::Pretty;
    prettyTab->Show(isJson);
    originalTab->SetSilent(!pretty);
    prettyTab->SetSilent(pretty);
}

void LogContentsDetailView::UpdateText() {
    const bool pretty = isJson && currentJsonTab == Tab::Pretty;
    const std::optional<std::string> shown =
        pretty ? JsonFormatter::ToPrettyPrint(currentMessage) : currentMessage;
    if (shown) text->Set(*shown);
    scrollRect->SetPosition({0, 1});
}

void LogContentsDetailView::CopyToClipboard() {
    // Takes the text on display, so a pretty-printed message is copied in that form.
    engine::Platform<engine::Clipboard>().SetText(text->Get());
    if (onDispatchMessage) onDispatchMessage("Copied to clipboard.");
}

}  // namespace devtools
