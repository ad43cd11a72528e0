// What the player's device remembers between runs: numbers and texts by key. Any text can be a key.
#pragma once
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

#include "engine/data/json.h"

namespace engine {

// Every write stands on the disk when the call returns; there is nothing to save. Several processes may use
// one file: each read sees what the others wrote, and each write changes only its own key. Main thread only.
//
// A guest's account hangs on one value in here. So the file's last state stays beside it, for when the file
// is damaged or missing; and a file that can't be read just now is left alone: nothing is written then.
class Preferences {
public:
    explicit Preferences(std::filesystem::path file) : file_(std::move(file)) {}
    ~Preferences();
    Preferences(const Preferences&) = delete;
    Preferences& operator=(const Preferences&) = delete;

    // A key that is missing, or holds another kind of value, answers the default.
    int GetInteger(std::string_view key, int absent = 0);
    double GetFraction(std::string_view key, double absent = 0);
    std::string GetText(std::string_view key, std::string_view absent = {});
    bool Has(std::string_view key);

    void SetInteger(std::string_view key, int value) { Put(key, value); }
    void SetFraction(std::string_view key, double value) { Put(key, value); }
    void SetText(std::string_view key, std::string_view value) { Put(key, value); }
    void Delete(std::string_view key);
    void DeleteAll();

    // Tokens and other secrets stand in the file encrypted (see protected_text.h). One that an older version
    // left in the clear is read once more, and protected on the way.
    std::string GetSecret(std::string_view key);
    bool SetSecret(std::string_view key, std::string_view value);  // false: it couldn't be stored
    // It may be there, but reads as empty until the system's key store opens, or the file.
    bool IsSecretLocked(std::string_view key);

    // Reads and writes inside the call happen in one step: no other process writes in between, and the disk
    // has all of it or nothing. False: nothing.
    bool InOneStep(const std::function<void()>& change);

private:
    const Json& Values();
    const Json* Find(std::string_view key);
    bool Put(std::string_view key, Json value);
    void Read();
    Json ReadLastState();
    bool Write();
    void Remember(Json values);
    void SetAsideBrokenFile();
    std::filesystem::path LastState() const { return file_.string() + ".last"; }

    std::filesystem::path file_;
    Json values_ = Json::object();  // what stands in the file that is held open, or will at the step's end
    int read_file_ = -1;            // held open, so that its number can't pass on to a newer file
    bool readable_ = true;
    bool in_step_ = false;
    bool changed_ = false;  // in this step
};

// The program's own, in the player's data folder.
Preferences& StoredPreferences();

}  // namespace engine
