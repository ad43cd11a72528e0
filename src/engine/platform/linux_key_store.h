#pragma once
#include <chrono>

#include "engine/platform/key_store.h"

namespace engine {

// The desktop's key ring, through libsecret. The kernel's key ring is no substitute: it forgets everything at
// a restart, and with it a guest would lose the account.
class LinuxKeyStore : public KeyStore {
public:
    // For a whole visit, the typing of a password included. The question then stays on the desktop:
    // who answers it late has unlocked the key ring for the next visit.
    explicit LinuxKeyStore(std::chrono::milliseconds time_limit) : time_limit_(time_limit) {}

    void Open(Visit visit, Done done) override;

private:
    const std::chrono::milliseconds time_limit_;
};

}  // namespace engine
