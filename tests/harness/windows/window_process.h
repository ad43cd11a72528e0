#pragma once

#include <memory>
#include <string>
#include <vector>

#include "pc/desktop/made_up_desktop.h"
#include "tests/harness/windows/parcel.h"

namespace harness {

class App;

// The test program, where the lobby has started it as a window. It does what the test's process asks.
class WindowProcess {
public:
    explicit WindowProcess(std::vector<std::string> arguments);
    ~WindowProcess();
    static WindowProcess& Get();

    void Begin(uint64_t seed, bool verbose, const std::map<std::string, std::string>& key_store);
    // Answers the desktop as the frame has left it. Where the window quits, the process ends in here.
    pc::MadeUpDesktop Frame(const pc::MadeUpDesktop& desktop, int64_t utc_ticks);
    App& GetApp();

    const std::vector<std::string> arguments;

private:
    struct Parts;

    std::unique_ptr<Parts> parts_;
};

void Carry(Parcel& parcel, pc::MadeUpDesktop::MadeUpWindow& window);
void Carry(Parcel& parcel, pc::MadeUpDesktop& desktop);

}  // namespace harness
