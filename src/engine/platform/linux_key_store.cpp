#include "engine/platform/linux_key_store.h"

#include <libsecret/secret.h>

#include <future>
#include <thread>

#include "engine/base/log.h"
#include "engine/base/main_queue.h"

namespace engine {
namespace {

using Secrets = KeyStore::Secrets;

const SecretSchema kSchema{"cardroom.Secret", SECRET_SCHEMA_NONE, {{"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};
constexpr const char* kLabel = "Card room: saved sign-ins";  // as the desktop lists our entries

// To take back a question for the password crashes GNOME's key ring (version 42), for the whole desktop.
constexpr GCancellable* kNeverCancelled = nullptr;

template <class Object>
using Owned = std::unique_ptr<Object, void (*)(void*)>;

template <class Object>
Owned<Object> Own(Object* object, void (*release)(void*) = g_object_unref) {
    return {object, release};
}

Owned<GHashTable> Named(const std::string& name) {
    return Own(secret_attributes_build(&kSchema, "name", name.c_str(), nullptr),
               [](void* table) { g_hash_table_unref(static_cast<GHashTable*>(table)); });
}

// One conversation with the key ring. Each step waits for its answer, and throws where it can't go on.
class KeyRing {
public:
    KeyRing()
        : service_(Own(secret_service_open_sync(SECRET_TYPE_SERVICE, nullptr, SECRET_SERVICE_OPEN_SESSION,
                                                kNeverCancelled, &error_))) {
        Check();
    }

    // Before anything is looked for: some key rings find nothing while they are locked, and that would read
    // as a lost secret.
    void Unlock() {
        const auto ring = Own(secret_collection_for_alias_sync(
            service_.get(), SECRET_COLLECTION_DEFAULT, SECRET_COLLECTION_NONE, kNeverCancelled, &error_));
        Check();
        if (!ring || !secret_collection_get_locked(ring.get())) return;
        GList only{.data = ring.get()};
        const int unlocked =
            secret_service_unlock_sync(service_.get(), &only, kNeverCancelled, nullptr, &error_);
        Check();
        if (unlocked < 1) throw std::runtime_error("it stays locked");
    }

    void Write(const std::string& name, const std::string& secret) {
        const auto value = Own(secret_value_new(secret.c_str(), -1, "text/plain"), secret_value_unref);
        secret_service_store_sync(service_.get(), &kSchema, Named(name).get(), SECRET_COLLECTION_DEFAULT,
                                  kLabel, value.get(), kNeverCancelled, &error_);
        Check();
    }

    std::optional<std::string> Read(const std::string& name) {
        const auto flags = SecretSearchFlags(SECRET_SEARCH_UNLOCK | SECRET_SEARCH_LOAD_SECRETS);
        const auto found =
            Own(secret_service_search_sync(service_.get(), &kSchema, Named(name).get(), flags,
                                           kNeverCancelled, &error_),
                [](void* list) { g_list_free_full(static_cast<GList*>(list), g_object_unref); });
        Check();
        if (!found) return {};
        const auto value = Own(secret_item_get_secret(SECRET_ITEM(found->data)), secret_value_unref);
        if (!value) throw std::runtime_error("an entry stays locked");
        size_t size = 0;
        const char* text = secret_value_get(value.get(), &size);
        return std::string(text, size);
    }

private:
    void Check() {
        if (!error_) return;
        const std::string reason = error_->message;
        g_clear_error(&error_);
        throw std::runtime_error(reason);
    }

    GError* error_ = nullptr;  // of the last step
    const Owned<SecretService> service_;
};

Secrets Exchange(const KeyStore::Visit& visit) {
    KeyRing ring;
    ring.Unlock();
    for (const auto& [name, secret] : visit.leave) ring.Write(name, secret);
    Secrets found;
    for (const std::string& name : visit.fetch) {
        if (auto secret = ring.Read(name)) found[name] = std::move(*secret);
    }
    return found;
}

// The conversation has a thread of its own, and may go on when nobody waits for it any more.
std::optional<Secrets> ExchangeWithin(std::chrono::milliseconds limit, KeyStore::Visit visit) {
    std::packaged_task exchange([visit = std::move(visit)] { return Exchange(visit); });
    std::future<Secrets> found = exchange.get_future();
    std::thread(std::move(exchange)).detach();
    try {
        if (found.wait_for(limit) == std::future_status::ready) return found.get();
        LogWarning("The desktop's key ring didn't open in time");
    } catch (const std::exception& error) {
        LogInfo("The desktop's key ring isn't used: {}", error.what());
    }
    return {};
}

}  // namespace

void LinuxKeyStore::Open(Visit visit, Done done) {
    std::thread([limit = time_limit_, visit = std::move(visit), done = std::move(done)]() mutable {
        PostToMain(
            [found = ExchangeWithin(limit, std::move(visit)), done = std::move(done)] { done(found); });
    }).detach();
}

KeyStore& KeyStore::Native() {
    static LinuxKeyStore store(std::chrono::seconds(30));
    return store;
}

}  // namespace engine
