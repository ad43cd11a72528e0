#include "ui/content/checked_download.h"

#include <memory>

#include "engine/base/files.h"
#include "engine/content/background.h"
#include "engine/data/encoding.h"
#include "engine/data/text.h"

namespace app {

void LoadChecked(engine::HttpRequest request, Digest digest, const std::string& expected,
                 const std::filesystem::path& file, std::function<void(const std::string&)> done) {
    const auto loaded = [=](const engine::HttpReply& reply) {
        if (!reply.Succeeded()) return done(reply.error);
        const auto error = std::make_shared<std::string>("the file can't be checked");
        auto check = [=, body = reply.body] {
            if (engine::ToHex(digest(body)) != engine::FoldCase(expected))
                *error = "the file is damaged, or not the one that was announced";
            else
                *error = engine::WriteFile(file, body) ? "" : "the file can't be written";
        };
        engine::InBackground(std::move(check), [=] { done(*error); });
    };
    engine::TheHttp().Send(std::move(request), loaded);
}

}  // namespace app
