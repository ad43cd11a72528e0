#pragma once

#include <functional>
#include <string>

namespace ui {

// A popup with sample data, for those who draw it: "./run --screen ReconnectPopup".
//
//     static const PopupSample sample("ReconnectPopup", [] { ShowReconnectPopup(ReconnectPopup::Type::Fail);
//     });
struct PopupSample {
    PopupSample(const std::string& screen, std::function<void()> show);
};

}  // namespace ui
