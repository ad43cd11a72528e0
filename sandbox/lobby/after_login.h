#pragma once

namespace sandbox {

class User;

// What a feature pushes to a client that has just logged in:
//
//     const AfterLogin tags([](User& user) { user.Send(...); });
struct AfterLogin {
    explicit AfterLogin(void (*send)(User&));
};

// What a feature settles before a client that has lost what it had open learns its balances.
struct BeforeLogin {
    explicit BeforeLogin(void (*settle)(User&));
};

}  // namespace sandbox
