// An error in the log fails the test that is running, unless the test has said that it is coming:
//
//     harness::ExpectError("is no colour");
//     Layouts::Build("Broken", canvas);
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace harness {

// Until the test ends, errors that contain the text are in order. At least one must come.
void ExpectError(std::string text);
// The same where it depends on chance whether one comes.
void AllowError(std::string text);

// Listens to the log for as long as one test or tour lasts. There is one at a time.
class ErrorWatch {
public:
    using Report = std::function<void(const std::string& fault)>;

    explicit ErrorWatch(Report report);
    ~ErrorWatch();  // reports the expected errors that didn't come

private:
    friend void ExpectError(std::string text);
    friend void AllowError(std::string text);

    struct Announced {
        std::string text;
        bool owed;
    };
    void OnError(const std::string& text);

    Report report_;
    std::vector<Announced> announced_;
    std::shared_ptr<void> listening_;
};

}  // namespace harness
