// The SDK's web requests: its headers, its tries, and a line of telemetry for each.
#pragma once
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/http/http.h"

namespace orvane {

enum class RetryMode {
    ConnectionError,       // only when no reply came at all
    EverythingButSuccess,  // whenever there was no success
};

struct OrvaneRequest {
    std::string method = "GET";
    std::string url;
    engine::HttpRequest::Fields headers = {};  // one of the SDK's own names replaces the SDK's value
    std::string json = {};                     // the body; a GET may have one too
    std::vector<engine::HttpRequest::Section> form = {};  // in place of JSON; always a POST
    int retries = 0;                                      // 3 at most
    RetryMode retry_mode = RetryMode::ConnectionError;
};

class OrvaneHttp : public engine::Component {
public:
    // The callback comes once, with the reply of the last try.
    static void SendOrvaneRequest(OrvaneRequest request, engine::Http::Callback done);
    // Logs go out one after the other. The callback gets the reply's text, whatever the status.
    static void SendFerrowLog(std::string url, std::string payload,
                              std::function<void(const std::string& reply)> done = {});

    void OnFrame() override;

private:
    struct FerrowLog {
        std::string url, payload;
        std::function<void(const std::string&)> done;
    };
    void Try(std::shared_ptr<const OrvaneRequest> request, int retries_left, engine::Http::Callback done);

    std::deque<FerrowLog> logs_;
    bool sending_log_ = false;
};

}  // namespace orvane
