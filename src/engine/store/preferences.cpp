#include "engine/store/preferences.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/dates.h"
#include "engine/store/device_keys.h"
#include "engine/store/protected_text.h"

namespace engine {
namespace {

constexpr std::string_view kProtected = "protected";  // {"protected": "..."} in place of a text

}  // namespace

Preferences::~Preferences() { Remember({}); }

void Preferences::Remember(Json values) {
    if (read_file_ >= 0) close(read_file_);
    read_file_ = values.is_object() ? open(file_.c_str(), O_RDONLY | O_CLOEXEC) : -1;
    values_ = values.is_object() ? std::move(values) : Json::object();
}

const Json& Preferences::Values() {
    struct stat now = {}, read = {};
    bool exists = stat(file_.c_str(), &now) == 0;
    // Files are only ever replaced, never changed: the same file means the same content.
    bool known = read_file_ >= 0 && fstat(read_file_, &read) == 0 && now.st_ino == read.st_ino;
    if (exists && known) return values_;
    if (!exists) {
        Remember({});
    } else if (!in_step_) {
        InOneStep([this] { Values(); });  // so that nobody replaces the file while it is read
    } else {
        auto content = ReadFile(file_);
        Json values = content ? ParseJson(*content, file_.string()).value_or(Json()) : Json();
        if (!values.is_object()) SetAsideBrokenFile();
        Remember(std::move(values));
    }
    return values_;
}

void Preferences::SetAsideBrokenFile() {
    auto now = std::chrono::time_point_cast<Ticks>(std::chrono::system_clock::now());
    std::filesystem::path aside = file_.string() + ".broken-" + DateText(now, "yyyyMMdd-HHmmss-fff");
    std::error_code error;
    std::filesystem::rename(file_, aside, error);
    LogError("{}: can't be read; the preferences start afresh, the old file is kept as {}", file_.string(),
             aside.filename().string());
}

const Json* Preferences::Find(std::string_view key) {
    const Json& values = Values();
    auto found = values.find(key);
    return found == values.end() ? nullptr : &*found;
}

int Preferences::GetInteger(std::string_view key, int absent) {
    if (const Json* value = Find(key)) TakeJson(*value, absent);
    return absent;
}

double Preferences::GetFraction(std::string_view key, double absent) {
    if (const Json* value = Find(key)) TakeJson(*value, absent);
    return absent;
}

std::string Preferences::GetText(std::string_view key, std::string_view absent) {
    std::string text(absent);
    if (const Json* value = Find(key)) TakeJson(*value, text);
    return text;
}

bool Preferences::Has(std::string_view key) { return Find(key) != nullptr; }

void Preferences::Put(std::string_view key, Json value) {
    InOneStep([&] {
        Json values = Values();
        values[std::string(key)] = std::move(value);
        Write(std::move(values));
    });
}

void Preferences::Delete(std::string_view key) {
    InOneStep([&] {
        Json values = Values();
        if (values.erase(std::string(key)) > 0) Write(std::move(values));
    });
}

void Preferences::DeleteAll() {
    InOneStep([&] { Write(Json::object()); });
}

void Preferences::Write(Json values) {
    if (WriteFile(file_, JsonText(values, 1), Access::OnlyUser)) Remember(std::move(values));
}

std::string Preferences::GetSecret(std::string_view key) {
    const Json* value = Find(key);
    if (!value) return {};
    if (value->is_string()) {
        std::string plain = *value;
        SetSecret(key, plain);
        return plain;
    }
    auto text = Unprotect(key, MemberText(*value, kProtected));
    if (!text && !DeviceKeys::Locked())
        LogError("{}: the protected value of \"{}\" can't be opened", file_.string(), key);
    return text.value_or("");
}

bool Preferences::IsSecretLocked(std::string_view key) {
    return DeviceKeys::Locked() && Has(key) && GetSecret(key).empty();
}

void Preferences::SetSecret(std::string_view key, std::string_view value) {
    if (auto text = Protect(key, value)) Put(key, {{kProtected, *text}});
}

void Preferences::InOneStep(const std::function<void()>& change) {
    if (in_step_) return change();
    // The lock has a file of its own, since the preferences' file is a new one after each write.
    std::string lock_file = file_.string() + ".lock";
    std::error_code error;
    std::filesystem::create_directories(file_.parent_path(), error);
    int lock = open(lock_file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (flock(lock, LOCK_EX) != 0) LogError("{}: can't be locked: {}", lock_file, std::strerror(errno));
    struct Step {
        bool& in_step;
        int lock;
        ~Step() {
            in_step = false;
            if (lock >= 0) close(lock);
        }
    } step{in_step_, lock};
    in_step_ = true;
    change();
}

Preferences& StoredPreferences() {
    static Preferences preferences(DataFolder() / "preferences.json");
    return preferences;
}

}  // namespace engine
