/*
 * Reads the developers' times and switches from an ini file, and can write a file that has them
 * all. Two lists of rows drive both Load and Create, so a row added there is read and written
 * alike. The times are members of the object, while the switches set state that lives elsewhere,
 * in QNDebug and in the current GameConfig.
 */
#include "table/model/test_manager.h"

#include "app/config/game_config.h"
#include "app/edition.h"
#include "app/real_time.h"
#include "studio/debug.h"
#include "studio/ini_manager.h"

namespace table {
namespace {

using studio::IniManager;
using studio::QNDebug;

constexpr struct {
    const char* key;
    float TestManager::*value;
} kTimes[] = {{"FoldAniSpeed", &TestManager::foldAniSpeed},
              {"DisplayHandTime", &TestManager::displayHandTime},
              {"DisplayWinnerTime", &TestManager::displayWinnerTime},
              {"DisplayAcquiredChipsTime", &TestManager::displayAcquiredChipsTime}};

constexpr struct {
    const char* section;
    const char* key;
    void (*set)(bool);
} kSwitches[] = {{"Log", "ShowLog", TestManager::SetShowLog},
                 {"Check", "WhiteList", TestManager::SetWhiteList}};

// Digits and points alone pass for a number: 1.5 is read, but -1 and 1e3 give nothing, as an empty
// value does. The caller then keeps what it has.
std::optional<float> ReadNumber(const char* section, const char* key, const std::filesystem::path& file) {
    const std::string text = IniManager::ReadValue(section, key, file);
    if (text.empty() || text.find_first_not_of("0123456789.") != text.npos) return {};
    return IniManager::ReadValueToFloat(section, key, file);
}

}  // namespace

bool TestManager::IsShowLog() { return QNDebug::showLog; }
void TestManager::SetShowLog(bool show) { QNDebug::showLog = show; }
bool TestManager::IsWhiteList() { return app::GameConfig::Current().isWhiteList; }
void TestManager::SetWhiteList(bool whiteList) { app::GameConfig::Current().isWhiteList = whiteList; }

// Anybody can write such a file, and it lets him in during a maintenance.
void TestManager::Load(const std::filesystem::path& file) {
    // In other builds the file isn't even read.
    if (!app::IsTestBuild()) return;
    for (const auto& [key, value] : kTimes)
        this->*value = ReadNumber("TableFX", key, file).value_or(this->*value);
    // 1 turns a switch on; another number, such as 0 or 2, turns it off.
    for (const auto& [section, key, set] : kSwitches)
        if (const auto number = ReadNumber(section, key, file)) set(*number == 1);
}

// Changes the file alone: the values in use stay until the next Load.
void TestManager::Create(const std::filesystem::path& file) {
    for (const auto& row : kTimes) IniManager::WriteValue("TableFX", row.key, 1, file);
    for (const auto& row : kSwitches) IniManager::WriteValue(row.section, row.key, 1, file);
}

void TestManager::StartTimeCounting() { time = app::QNRealTime::time(); }

void TestManager::StopTimeCounting() const {
    QNDebug::Log("StopTimeCounting", "{}", app::QNRealTime::time() - time);
}

}  // namespace table
