// The main function of every test program.
#include <gmock/gmock.h>

#include <cstdlib>
#include <optional>

#include "engine/base/files.h"
#include "tests/harness/log/become_window.h"
#include "tests/harness/log/errors.h"

namespace {

// It sees a test from before its fixture is made until after that is destroyed.
class FailOnLoggedErrors : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo& test) override {
        watch_.emplace(
            [&test](const std::string& fault) { ADD_FAILURE_AT(test.file(), test.line()) << fault; });
    }
    void OnTestEnd(const testing::TestInfo&) override { watch_.reset(); }

    std::optional<harness::ErrorWatch> watch_;
};

}  // namespace

int main(int count, char** arguments) {
    if (harness::become_window) harness::become_window(count, arguments);

    // No test touches the data of whoever runs it.
    const engine::TempFolder data;
    for (const char* folder : {"XDG_DATA_HOME", "XDG_CONFIG_HOME"}) setenv(folder, data.Path().c_str(), 1);

    testing::InitGoogleMock(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new FailOnLoggedErrors);
    return RUN_ALL_TESTS();
}
