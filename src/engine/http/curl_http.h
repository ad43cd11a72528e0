#pragma once
#include <map>
#include <memory>

#include "engine/http/http.h"

namespace engine {

// The real client: all transfers run side by side on one thread of its own. Certificates are always checked;
// plain HTTP never leaves this machine.
class CurlHttp : public Http {
public:
    CurlHttp();
    ~CurlHttp() override;  // breaks off what still runs

    int Send(HttpRequest request, Callback on_reply) override;
    void Cancel(int number) override;

private:
    class Worker;
    // Callbacks stay on the main thread: what they hold may not be touched, or freed, by another one.
    struct Waiting {
        Callback on_reply;
        std::function<void(int64_t, int64_t)> on_progress;
    };
    using WaitingMap = std::map<int, Waiting>;

    int last_number_ = 0;
    std::shared_ptr<WaitingMap> waiting_ = std::make_shared<WaitingMap>();
    std::unique_ptr<Worker> worker_;
};

}  // namespace engine
