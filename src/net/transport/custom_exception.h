#pragma once

#include <stdexcept>

namespace transport {

// What went wrong on the link. It ends the link, and its text goes to the application's error log.
struct CustomException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace transport
