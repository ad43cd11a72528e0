/*
 * Wraps one curl easy handle from request to reply. The constructor turns the request into
 * options, curl's callbacks collect the body and the progress while it runs, and Finish builds the
 * HttpReply. curl holds pointers to this object and into its members, so it must stay at its
 * address as long as the handle lives. Finish moves the body out and is good for one call.
 */
#include "engine/http/curl_transfer.h"

#include <fmt/format.h>
#include <netinet/in.h>
#include <unistd.h>

#include "engine/base/files.h"
#include "engine/data/text.h"

namespace engine {
namespace {

constexpr long kLongestSilence = 60;  // seconds in which no byte moves

bool IsLoopback(const sockaddr& address) {
    if (address.sa_family == AF_INET) {
        auto& v4 = reinterpret_cast<const sockaddr_in&>(address);
        return ntohl(v4.sin_addr.s_addr) >> 24 == 127;
    }
    auto& v6 = reinterpret_cast<const sockaddr_in6&>(address);
    return address.sa_family == AF_INET6 && IN6_IS_ADDR_LOOPBACK(&v6.sin6_addr);
}

// Asked for every connection, those that a redirection leads to included.
curl_socket_t OpenLoopbackSocket(void*, curlsocktype, curl_sockaddr* address) {
    // This sees the resolved address, so a host name that leads elsewhere fails to connect too.
    if (!IsLoopback(address->addr)) return CURL_SOCKET_BAD;
    return socket(address->family, address->socktype | SOCK_CLOEXEC, address->protocol);
}

}  // namespace

CurlTransfer::CurlTransfer(int number, HttpRequest request, Report report)
    : number_(number), request_(std::move(request)), report_(std::move(report)), curl_(curl_easy_init()) {
    curl_easy_setopt(curl_, CURLOPT_PRIVATE, this);
    curl_easy_setopt(curl_, CURLOPT_URL, request_.url.c_str());
    curl_easy_setopt(curl_, CURLOPT_ERRORBUFFER, error_);
    // Keeps curl from using signals for its time limits, which does not go with several threads.
    curl_easy_setopt(curl_, CURLOPT_NOSIGNAL, 1L);
    SetMethodAndBody();
    SetHeaders();
    SetSafety();
    SetLimits();
    SetCallbacks();
}

CurlTransfer::~CurlTransfer() {
    // The handle goes first, since it still refers to the header list.
    curl_easy_cleanup(curl_);
    curl_slist_free_all(headers_);
}

void CurlTransfer::SetMethodAndBody() {
    bool post = request_.method == "POST";
    if (post || !request_.body.empty()) {
        // With the size given, a body may contain zero bytes. curl does not copy the body, so
        // request_ has to keep it. For a PUT with a body these options choose POST, and the custom
        // method below then replaces the name.
        curl_easy_setopt(curl_, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request_.body.size()));
        curl_easy_setopt(curl_, CURLOPT_POSTFIELDS, request_.body.c_str());
    }
    // Left alone, a POST that is redirected goes on as a GET, as in every browser.
    if (!post) curl_easy_setopt(curl_, CURLOPT_CUSTOMREQUEST, request_.method.c_str());
}

void CurlTransfer::SetHeaders() {
    for (auto& [name, value] : request_.headers) {
        std::string line = name + ": " + value;
        std::erase_if(line,
                      [](char letter) { return letter == '\r' || letter == '\n'; });  // one header, not two
        headers_ = curl_slist_append(headers_, line.c_str());
    }
    // A name with nothing after the colon removes curl's own header, which would make it wait for
    // the server's consent before a long body.
    headers_ = curl_slist_append(headers_, "Expect:");  // long bodies follow at once
    curl_easy_setopt(curl_, CURLOPT_HTTPHEADER, headers_);
    if (request_.user.empty()) return;
    curl_easy_setopt(curl_, CURLOPT_USERNAME, request_.user.c_str());
    curl_easy_setopt(curl_, CURLOPT_PASSWORD, request_.password.c_str());
}

void CurlTransfer::SetSafety() {
    bool secure = EqualIgnoringCase(request_.url.substr(0, 8), "https://");
    const char* protocol = secure ? "https" : "http";
    curl_easy_setopt(curl_, CURLOPT_PROTOCOLS_STR, protocol);
    // A redirection has to keep the scheme, so https can't fall back to http. An address with some
    // other scheme is held to http and fails.
    curl_easy_setopt(curl_, CURLOPT_REDIR_PROTOCOLS_STR, protocol);
    curl_easy_setopt(curl_, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl_, CURLOPT_MAXREDIRS, 10L);
    if (secure) return;  // certificate and host name are checked unless somebody asks otherwise
    curl_easy_setopt(curl_, CURLOPT_PROXY, "");
    curl_easy_setopt(curl_, CURLOPT_OPENSOCKETFUNCTION, OpenLoopbackSocket);
}

void CurlTransfer::SetLimits() {
    if (request_.time_limit > 0) {
        // curl wants milliseconds: 1.5 becomes 1500. The limits on silence below are then not set.
        curl_easy_setopt(curl_, CURLOPT_TIMEOUT_MS, static_cast<long>(request_.time_limit * 1000));
        return;
    }
    // One limit covers connecting; the other two end a transfer that stays below 1 byte a second
    // for 60 s.
    curl_easy_setopt(curl_, CURLOPT_CONNECTTIMEOUT, kLongestSilence);
    curl_easy_setopt(curl_, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl_, CURLOPT_LOW_SPEED_TIME, kLongestSilence);
}

void CurlTransfer::SetCallbacks() {
    using Write = size_t (*)(char*, size_t, size_t, void*);
    // The typed pointer is needed: curl_easy_setopt takes variable arguments and would not turn a
    // lambda into a function pointer. Returning fewer bytes than were given would break the
    // transfer off.
    Write write = [](char* data, size_t size, size_t count, void* self) {
        static_cast<CurlTransfer*>(self)->body_.append(data, size * count);
        return size * count;
    };
    curl_easy_setopt(curl_, CURLOPT_WRITEFUNCTION, write);
    curl_easy_setopt(curl_, CURLOPT_WRITEDATA, this);
    if (!report_) return;
    curl_xferinfo_callback progress = [](void* self, curl_off_t total, curl_off_t loaded, curl_off_t,
                                         curl_off_t) {
        auto& transfer = *static_cast<CurlTransfer*>(self);
        transfer.progress_->total = total;
        transfer.progress_->loaded = loaded;
        // exchange lets a report out only when none is on its way. The numbers above are stored
        // regardless, so a waiting report shows the latest ones when it is read.
        if (loaded > 0 && transfer.progress_->reported.exchange(false)) transfer.report_(transfer.progress_);
        return 0;
    };
    curl_easy_setopt(curl_, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl_, CURLOPT_XFERINFOFUNCTION, progress);
    curl_easy_setopt(curl_, CURLOPT_XFERINFODATA, this);
}

HttpReply CurlTransfer::Finish(CURLcode result) {
    // The outcome stays at its default, NoReply. curl's detailed message is preferred to the
    // general text for the code.
    if (result != CURLE_OK) return {.error = *error_ ? error_ : curl_easy_strerror(result)};
    long status = 0;
    curl_easy_getinfo(curl_, CURLINFO_RESPONSE_CODE, &status);
    HttpReply reply{HttpReply::Outcome::Succeeded, {}, static_cast<int>(status), std::move(body_)};
    const char* url = nullptr;
    if (curl_easy_getinfo(curl_, CURLINFO_EFFECTIVE_URL, &url) == CURLE_OK && url) reply.url = url;
    curl_header* date = nullptr;
    // Of several replies in a redirection, -1 picks the last. A date that can't be read gives -1,
    // which becomes 0 for unknown.
    if (curl_easy_header(curl_, "Date", 0, CURLH_HEADER, -1, &date) == CURLHE_OK)
        reply.date = std::max<int64_t>(0, curl_getdate(date->value, nullptr));
    if (status >= 400) {
        reply.outcome = HttpReply::Outcome::Refused;
        reply.error = fmt::format("HTTP status {}", status);
    } else if (!request_.to_file.empty()) {
        // Only the body of a reply below 400 reaches the file. If writing fails, a new reply with
        // NoReply and status 0 takes the place of this one.
        if (!WriteFile(request_.to_file, reply.body)) return {.error = "the file can't be written"};
        reply.body.clear();
    }
    return reply;
}

}  // namespace engine
