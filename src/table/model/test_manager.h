#pragma once

#include <filesystem>

#include "studio/singleton.h"

namespace table {

// The developers' switches. In their builds, lobby and table windows of the PC program read them from
// "Test.ini" in the working directory. What developers can do to a running table stands in devtools/offline.
class TestManager : public studio::QNMonoSingleton<TestManager> {
public:
    // Seconds, of the steps that show a hand's result.
    float displayHandTime = 1;
    float displayWinnerTime = 1;
    float displayAcquiredChipsTime = 1.5f;
    float foldAniSpeed = 1;  // the file may have it, but nothing depends on it

    // The player's turn is answered by a call or a check, after so many seconds.
    bool autoActionCall = false;
    float autoActionCallDelay = 3;

    float GetDisplayHandTime() const { return displayHandTime; }
    float GetDisplayWinnerTime() const { return displayWinnerTime; }
    float GetDisplayAcquiredChipsTime() const { return displayAcquiredChipsTime; }
    bool IsAutoActionCall() const { return autoActionCall; }
    float GetAutoActionCallDelay() const { return autoActionCallDelay; }

    // These switches belong to the log and to the login.
    static bool IsShowLog();
    static void SetShowLog(bool show);
    static bool IsWhiteList();
    static void SetWhiteList(bool whiteList);

    // A key that is missing, empty or no number leaves its switch as it is.
    void Load(const std::filesystem::path& file = "Test.ini");
    static void Create(const std::filesystem::path& file = "Test.ini");  // with every key set to 1

    void StartTimeCounting();
    void StopTimeCounting() const;  // logs the seconds since the start

private:
    double time = 0;
};

}  // namespace table
