#pragma once

#include <string>

namespace sandbox {

class User;

// A letter from the service. Without a sender it is the house's own.
void SendNotice(User& user, std::string title, std::string body, std::string sender = {});
int UnreadNotices(User& user);

}  // namespace sandbox
