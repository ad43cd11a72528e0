#pragma once

#include <map>

#include "engine/http/http.h"

namespace harness {

// TheHttp() of a window while it lives: its requests are made by the test's process, where the sandbox is.
class ForwardedHttp : public engine::Http {
public:
    ForwardedHttp() : before_(engine::ReplaceHttp(this)) {}
    ~ForwardedHttp() override { engine::ReplaceHttp(before_); }

    int Send(engine::HttpRequest request, Callback on_reply) override;
    void Cancel(int number) override { waiting_.erase(number); }
    // Before each frame. The replies are handed over in that frame.
    void FetchReplies();

private:
    engine::Http* before_;
    int last_number_ = 0;
    std::map<int, Callback> waiting_;
};

}  // namespace harness
