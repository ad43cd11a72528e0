#include "engine/store/device_keys.h"

#include <unistd.h>

#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/encoding.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

constexpr size_t kKeySize = 32, kNameSize = 16;  // bytes

// --- The key in a file

fs::path KeyFile() { return DataFolder() / "device.key"; }

fs::path KeyCopy() { return DataFolder() / "device.key.copy"; }

// The same key has the same name, whoever stores it, and no key can replace another.
std::string NameOf(const std::string& key) { return ToHex(Sha256("name " + key).substr(0, kNameSize)); }

// Its name stands behind it. A key that keeps its length shows no damage by itself.
void WriteKeyCopy(const std::string& key) { WriteFile(KeyCopy(), key + NameOf(key), Access::OnlyUser); }

std::optional<std::string> ReadKeyCopy() {
    const std::string copy = ReadFile(KeyCopy()).value_or("");
    const std::string key = copy.substr(0, kKeySize);
    return copy == key + NameOf(key) ? std::optional(key) : std::nullopt;
}

std::optional<std::string> ReadKeyFile() {
    const auto key = ReadFile(KeyFile());
    std::error_code error;
    const bool closed = !key && fs::exists(KeyFile(), error);
    if (closed) return {};
    const bool whole = key && key->size() == kKeySize;
    const auto copy = ReadKeyCopy();
    if (whole && (!copy || copy == key)) return key;
    if (copy) {
        LogWarning("{}: is damaged or gone, its copy takes its place", KeyFile().string());
        WriteFile(KeyFile(), *copy, Access::OnlyUser);
        return copy;
    }
    if (key) LogError("{}: is damaged, what was protected with it is lost", KeyFile().string());
    unlink(KeyFile().c_str());
    return {};
}

// Two processes may get here at once. Only one of them can give the file its name; both then read that key.
std::optional<std::string> MakeKeyFile() {
    const fs::path file = KeyFile(), made = file.string() + "." + ToHex(RandomBytes(8));
    if (!WriteFile(made, RandomBytes(kKeySize), Access::OnlyUser)) return {};
    if (link(made.c_str(), file.c_str()) != 0 && errno != EEXIST) rename(made.c_str(), file.c_str());
    unlink(made.c_str());
    auto key = ReadKeyFile();
    if (!key) LogError("{}: the key of protected values can't be read", file.string());
    return key;
}

// --- The keys in the store

// One empty file for each: so processes that store a key at the same time can't undo each other.
fs::path NamesFolder() { return DataFolder() / "stored-keys"; }

std::vector<std::string> StoredNames() {
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(NamesFolder(), error)) {
        std::string name = entry.path().filename();
        if (name.size() == 2 * kNameSize) names.push_back(std::move(name));
    }
    return names;
}

struct Fetched {
    // What the store said last, by name. Without a key: it opened, and has none of that name.
    std::map<std::string, std::optional<std::string>> keys;
    std::vector<std::function<void()>> waiting;
};

Fetched& TheFetched() {
    static Fetched fetched;
    return fetched;
}

std::vector<std::string> StoredKeys() {
    std::vector<std::string> keys;
    for (const std::string& name : StoredNames()) {
        const auto found = TheFetched().keys.find(name);
        if (found != TheFetched().keys.end() && found->second) keys.push_back(*found->second);
    }
    return keys;
}

std::optional<std::string> KeyNamed(const std::string& name, const KeyStore::Secrets& secrets) {
    const auto found = secrets.find(name);
    auto key = found == secrets.end() ? std::nullopt : FromHex(found->second);
    return key && NameOf(*key) == name ? key : std::nullopt;
}

// The file goes last: at no time is the key nowhere.
void NoteAsStored(const std::string& key) {
    if (!WriteFile(NamesFolder() / NameOf(key), "", Access::OnlyUser)) return;
    TheFetched().keys[NameOf(key)] = key;
    if (ReadKeyFile() != key) return;
    unlink(KeyCopy().c_str());
    unlink(KeyFile().c_str());
}

void EndFetching() {
    for (const auto& done : std::exchange(TheFetched().waiting, {})) RunGuarded("after fetching keys", done);
}

// Fetches the stored keys, and leaves one more there if there is one.
void VisitStore(KeyStore& store, const std::optional<std::string>& to_store) {
    const std::vector<std::string> names = StoredNames();
    KeyStore::Visit visit{.fetch = names};
    if (to_store) {
        visit.leave[NameOf(*to_store)] = ToHex(*to_store);
        visit.fetch.push_back(NameOf(*to_store));
    }
    store.Open(std::move(visit), [&store, names, to_store](const std::optional<KeyStore::Secrets>& secrets) {
        auto& keys = TheFetched().keys;
        keys.clear();
        if (!secrets) return EndFetching();
        for (const std::string& name : names) {
            keys[name] = KeyNamed(name, *secrets);
            if (!keys[name]) LogWarning("The key store has lost {}, and so what was protected with it", name);
        }
        if (to_store && KeyNamed(NameOf(*to_store), *secrets)) NoteAsStored(*to_store);
        if (!to_store && StoredKeys().empty()) return VisitStore(store, RandomBytes(kKeySize));
        EndFetching();
    });
}

}  // namespace

void DeviceKeys::Fetch(KeyStore& store, std::function<void()> done) {
    const bool under_way = Fetching();
    TheFetched().waiting.push_back(std::move(done));
    if (under_way) return;
    auto to_store = ReadKeyFile();
    if (!to_store && StoredNames().empty()) to_store = RandomBytes(kKeySize);
    VisitStore(store, to_store);
}

bool DeviceKeys::Fetching() { return !TheFetched().waiting.empty(); }

bool DeviceKeys::Locked() {
    std::error_code error;
    if (fs::exists(KeyFile(), error) && !ReadFile(KeyFile())) return true;
    return std::ranges::any_of(StoredNames(), [](auto& name) { return !TheFetched().keys.contains(name); });
}

std::vector<std::string> DeviceKeys::ForReading() {
    std::vector<std::string> keys = StoredKeys();
    if (auto key = ReadKeyFile()) keys.push_back(std::move(*key));
    return keys;
}

std::optional<std::string> DeviceKeys::ForWriting() {
    if (const std::vector<std::string> keys = StoredKeys(); !keys.empty()) return keys.front();
    auto key = ReadKeyFile();
    if (!key) key = MakeKeyFile();
    if (key && ReadKeyCopy() != key) WriteKeyCopy(*key);
    return key;
}

}  // namespace engine
