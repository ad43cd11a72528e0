#pragma once
#include <curl/curl.h>

#include <atomic>
#include <memory>

#include "engine/http/http.h"

namespace engine {

// One request on its way, on the worker's thread.
class CurlTransfer {
public:
    struct Progress {
        std::atomic<int64_t> loaded = 0, total = 0;
        std::atomic<bool> reported = true;  // false while a report is on its way to the main thread
    };
    using Report = std::function<void(std::shared_ptr<Progress>)>;

    CurlTransfer(int number, HttpRequest request, Report report);
    ~CurlTransfer();
    CurlTransfer(const CurlTransfer&) = delete;
    CurlTransfer& operator=(const CurlTransfer&) = delete;

    int Number() const { return number_; }
    CURL* Handle() { return curl_; }
    HttpReply Finish(CURLcode result);

private:
    void SetMethodAndBody();
    void SetHeaders();
    void SetSafety();
    void SetLimits();
    void SetCallbacks();

    int number_;
    HttpRequest request_;
    Report report_;
    CURL* curl_;
    curl_slist* headers_ = nullptr;
    char error_[CURL_ERROR_SIZE] = "";
    std::string body_;
    std::shared_ptr<Progress> progress_ = std::make_shared<Progress>();
};

}  // namespace engine
