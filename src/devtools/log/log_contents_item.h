#pragma once

#include <functional>
#include <string>

#include "engine/ui/text.h"

namespace devtools {

enum class LogStatus { Normal, Error, Warning, Json };

// A line of the log. One with something behind it can be pressed.
class LogContentsItem : public engine::Component {
public:
    void SetLog(LogStatus status, const std::string& message, const std::string& detail);
    void OnClickHandler() {
        if (!detail.empty() && onClick) onClick(status, detail);
    }

    std::function<void(LogStatus status, const std::string& detail)> onClick;

private:
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Object> more;  // marks a line that has a detail
    LogStatus status = LogStatus::Normal;
    std::string detail;
    EXPOSE(LogContentsItem, text, more, OnClickHandler)
};

}  // namespace devtools
