/*
 * Keeps a JSON object in memory in step with its file, which is replaced whole at each change. A
 * read goes through Find to Values, which compares the file at the path with the one held open and
 * reads again when they differ. A change goes through InOneStep, which locks out other processes,
 * edits the memory, writes, and then holds the new file open. changed_ marks edits the disk
 * doesn't have yet, and readable_ turns changes away while the file can't be opened.
 */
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

// An object has to be what the file holds now, since that file is then held open for Values to
// compare. Anything else, as in `Remember({})`, forgets: with no file held, the next Values looks
// at the disk again.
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
    // After a change inside a step the memory is ahead of the disk, and reading would lose that
    // change.
    if (changed_ || (exists && known)) return values_;
    std::error_code error;
    if (!exists && !std::filesystem::exists(LastState(), error))
        Remember({});
    else if (in_step_)
        Read();
    else
        InOneStep([this] { Read(); });  // so that nobody replaces the file while it is read
    return values_;
}

// Needs the lock, as it may move the file away or write it anew.
void Preferences::Read() {
    std::error_code error;
    if (!std::filesystem::exists(file_, error)) {
        LogWarning("{}: is missing. What stood there before the last change takes its place", file_.string());
        readable_ = true;
        return Remember(ReadLastState());
    }
    auto content = ReadFile(file_);
    // The former state is kept so that only the first of several failures in a row is logged.
    const bool was_readable = std::exchange(readable_, content.has_value());
    if (!readable_ && was_readable)
        LogError("{}: can't be opened; nothing is stored meanwhile", file_.string());
    if (!readable_) return;
    Json values = ParseJson(*content, file_.string()).value_or(Json());
    if (!values.is_object()) {
        SetAsideBrokenFile();
        values = ReadLastState();
    }
    Remember(std::move(values));
}

// Puts it in the damaged file's place.
Json Preferences::ReadLastState() {
    auto content = ReadFile(LastState());
    Json values = content ? ParseJson(*content, LastState().string()).value_or(Json()) : Json();
    std::error_code error;
    if (values.is_object())
        WriteFile(file_, *content, Access::OnlyUser);
    else
        std::filesystem::remove(LastState(), error);
    return values;
}

void Preferences::SetAsideBrokenFile() {
    auto now = std::chrono::time_point_cast<Ticks>(std::chrono::system_clock::now());
    std::filesystem::path aside = file_.string() + ".broken-" + DateText(now, "yyyyMMdd-HHmmss-fff");
    std::error_code error;
    std::filesystem::rename(file_, aside, error);
    LogError("{}: is damaged, and kept as {}. What stood there before the last change takes its place",
             file_.string(), aside.filename().string());
}

// The pointer leads into values_, so it is good only until the next write or reading.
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

bool Preferences::Put(std::string_view key, Json value) {
    const bool stored = InOneStep([&] {
        // Looked at again under the lock, so the key joins what other processes wrote last.
        Values();
        if (!readable_) return;
        values_[std::string(key)] = std::move(value);
        changed_ = true;
    });
    // InOneStep answers true when nothing changed, so an unreadable file must be told apart here.
    return stored && readable_;
}

void Preferences::Delete(std::string_view key) {
    InOneStep([&] {
        Values();
        if (readable_ && values_.erase(std::string(key)) > 0) changed_ = true;
    });
}

void Preferences::DeleteAll() {
    InOneStep([&] {
        Values();
        if (!readable_) return;
        values_ = Json::object();
        changed_ = true;
    });
}

// The hard link keeps the old content, since WriteFile puts a new file in its place. It becomes
// the last state only after the write succeeded: changes from A to B to C leave C in the file and
// B beside it. Before the first write there is nothing to link, and that error is ignored.
bool Preferences::Write() {
    namespace fs = std::filesystem;
    const fs::path before = file_.string() + ".before";
    std::error_code error;
    fs::remove(before, error);
    fs::create_hard_link(file_, before, error);
    if (!WriteFile(file_, JsonText(values_, 1), Access::OnlyUser)) return false;
    fs::rename(before, LastState(), error);
    return true;
}

std::string Preferences::GetSecret(std::string_view key) {
    const Json* value = Find(key);
    if (!value) return {};
    if (value->is_string()) {
        // Copied first, because SetSecret changes the values that `value` points into.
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
    // Asked first, because looking at the file also brings readable_ up to date.
    const bool there = Has(key);
    return !readable_ || (DeviceKeys::Locked() && there && GetSecret(key).empty());
}

bool Preferences::SetSecret(std::string_view key, std::string_view value) {
    const auto text = Protect(key, value);
    return text && Put(key, {{kProtected, *text}});
}

bool Preferences::InOneStep(const std::function<void()>& change) {
    // An inner step joins the outer one, which alone locks and writes. Locking again through a
    // second descriptor would wait for itself.
    if (in_step_) return change(), true;
    // The lock has a file of its own, since the preferences' file is a new one after each write.
    std::string lock_file = file_.string() + ".lock";
    std::error_code error;
    std::filesystem::create_directories(file_.parent_path(), error);
    int lock = open(lock_file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (flock(lock, LOCK_EX) != 0) LogError("{}: can't be locked: {}", lock_file, std::strerror(errno));
    // A destructor, so that a change that throws ends the step too. The lock is closed last, when
    // the memory is in order again.
    struct Step {
        Preferences& own;
        int lock;
        ~Step() {
            // What didn't reach the disk isn't remembered either.
            if (std::exchange(own.changed_, false)) own.Remember({});
            own.in_step_ = false;
            if (lock >= 0) close(lock);
        }
    } step{*this, lock};
    in_step_ = true;
    change();
    if (!changed_) return true;
    if (!Write()) return false;
    // Cleared first, or the end of the step would forget the values. The lock still holds here, so
    // the file Remember opens is the one just written.
    changed_ = false;
    Remember(std::move(values_));
    return true;
}

Preferences& StoredPreferences() {
    static Preferences preferences(DataFolder() / "preferences.json");
    return preferences;
}

}  // namespace engine
