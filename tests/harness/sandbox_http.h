#pragma once

#include <map>
#include <memory>

#include "engine/http/http.h"

namespace sandbox {
class Server;
}

namespace harness {

// TheHttp() while it lives: hands requests straight to a sandbox in this process. Scenarios apply, and time
// limits run on the sandbox's clock. Any other address gives no reply.
class SandboxHttp : public engine::Http {
public:
    explicit SandboxHttp(sandbox::Server& server) : server_(server), before_(engine::ReplaceHttp(this)) {}
    ~SandboxHttp() override { engine::ReplaceHttp(before_); }

    int Send(engine::HttpRequest request, Callback on_reply) override;
    void Cancel(int number) override { waiting_->erase(number); }

private:
    struct Waiting {
        engine::HttpRequest request;
        Callback on_reply;
    };

    sandbox::Server& server_;
    engine::Http* before_;
    int last_number_ = 0;
    // Replies that are still on their way when this goes find it expired.
    std::shared_ptr<std::map<int, Waiting>> waiting_ = std::make_shared<std::map<int, Waiting>>();
};

}  // namespace harness
