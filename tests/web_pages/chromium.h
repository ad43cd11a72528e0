#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/data/json.h"

namespace harness {

// A real browser without a display, driven through its debugging pipe. It needs real time, in which
// `meanwhile` runs again and again. What doesn't happen in two minutes throws.
class Chromium {
public:
    Chromium(const std::filesystem::path& profile, std::function<void()> meanwhile);
    ~Chromium() { Quit(); }
    Chromium(const Chromium&) = delete;

    void Open(const std::string& address);  // in a new tab, which the following mean
    bool Shows(const std::string& text);
    void AwaitText(const std::string& text);
    void Click(const std::string& id_or_text);
    void Back();
    std::string Address() { return Ask("location.href"); }
    void CloseTab();
    void Quit();  // its files are complete then

private:
    struct Tab {
        std::string target, session;
    };
    engine::Json Call(const std::string& method, engine::Json parameters, const std::string& session = {});
    std::string Ask(const std::string& script);
    void Await(const std::function<bool()>& holds, const std::string& what);
    void Read();

    std::function<void()> meanwhile_;
    int process_ = 0;
    int commands_ = -1, answers_ = -1;
    int last_call_ = 0;
    std::string received_;
    std::map<int, engine::Json> replies_;
    std::vector<Tab> tabs_;
};

}  // namespace harness
