#pragma once

namespace sandbox {

class User;

// What a feature pushes to a client that has just logged in:
//
//     const AfterLogin tags([](User& user) { user.Send(...); });
struct AfterLogin {
    explicit AfterLogin(void (*send)(User&));
};

}  // namespace sandbox
