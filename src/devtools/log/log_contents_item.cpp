#include "devtools/log/log_contents_item.h"

#include "engine/data/text.h"

namespace devtools {

void LogContentsItem::SetLog(LogStatus newStatus, const std::string& message, const std::string& newDetail) {
    constexpr size_t kLongest = 400;  // a whole record would fill the list; its detail and copies have it all
    static constexpr const char* kStyles[] = {"dev-log", "dev-log-error", "dev-log-warning", "dev-log-json"};
    status = newStatus;
    detail = newDetail;
    std::string shown = engine::CutCharacters(message, kLongest);
    if (shown.size() < message.size()) shown += "…";
    text->SetStyle(kStyles[size_t(status)]);
    text->Set(shown);
    if (more) more->SetActive(!detail.empty());
}

}  // namespace devtools
