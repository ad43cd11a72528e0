// The SDK's web requests: its headers, its tries, and a line of telemetry for each.
#pragma once
#include <deque>
#include <memory>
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
    // The callback comes once, with the reply of the last try. A try ends when the web client gives up on a
    // silent connection.
    static void SendOrvaneRequest(OrvaneRequest request, engine::Http::Callback done);
    // Logs go out one after the other, each once. One that has no address, or finds too many waiting, is
    // answered at once: without a status, and with the reason as the body.
    static void SendFerrowLog(std::string url, std::string payload, engine::Http::Callback done = {});

    void OnFrame() override;

private:
    struct FerrowLog {
        std::string url, payload;
        engine::Http::Callback done;
    };
    void Try(std::shared_ptr<const OrvaneRequest> request, int retries_left, engine::Http::Callback done);

    std::deque<FerrowLog> logs_;
    bool sending_log_ = false;
};

}  // namespace orvane
