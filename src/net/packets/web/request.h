#pragma once

#include "net/packets/core/declarations.h"

namespace packets {

// Who is signed in, and what program asks. Each new request asks for it anew.
class WebUser {
public:
    int64 userNo{};
    string loginSessionKey;
    string name;
    string avatar;
    int32 lang{};
    int32 site = 1;
    int32 platform = 11;

    static WebUser Current() { return source ? source() : WebUser(); }
    inline static WebUser (*source)() = nullptr;  // the account's; the server's side has none
};

// What every request to the web API begins with or carries. The operation is counted within one service.
//
//     KRVTV_LIKE_REQ{.videoNo = 7}
template <int32 kOperation>
class WebRequest : public WebRecord {
public:
    int32 p = kOperation;
    int64 userNo = WebUser::Current().userNo;
    string loginSessionKey = WebUser::Current().loginSessionKey;
};

// A reply that is a list.
template <class Element>
class WebList : public WebRecord {
public:
    int32 result = -1;
    List<Element> list;
    FIELDS(result, list)
};

}  // namespace packets
