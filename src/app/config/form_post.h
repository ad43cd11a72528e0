#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "app/config/game_config.h"
#include "engine/core/ref.h"
#include "net/packets/core/json.h"

// Calls of the web API as forms: an operation code, the call's own fields, and a JSON object for an answer.
//
//     PostForm(WebService::config, 8, {{"site", "1"}}, this, [this](const FormReply& reply) { ... });
//     PostFormAsPlayer(WebService::user, 10, {}, this, ...);     with the player's number and session key
//
// The answer comes in a later frame, exactly once, unless the owner has gone.
namespace app {

struct FormReply {
    enum class Outcome { Done, Refused, Failed };  // Failed: no answer, or one that can't be read

    Outcome outcome = Outcome::Failed;
    int result = -1;
    std::shared_ptr<const nlohmann::ordered_json> json;  // an object, unless the call failed

    explicit operator bool() const { return outcome == Outcome::Done; }
    // Members that are absent or of another kind read as 0 and "".
    int64_t Number(const char* member) const;
    std::string Text(const char* member) const;

    // The whole reply, or a member, as records of net/packets/web. What is absent keeps its defaults.
    template <class Record>
    Record As() const {
        return json ? packets::FromLooseJson<Record>(*json) : Record();
    }
    template <class Record>
    std::vector<Record> List(const char* member = "list") const {
        std::vector<Record> records;
        const auto list = json ? json->find(member) : engine::Json::const_iterator();
        if (!json || list == json->end() || !list->is_array()) return records;
        for (const auto& entry : *list) records.push_back(packets::FromLooseJson<Record>(entry));
        return records;
    }
};

using FormFields = std::vector<std::pair<std::string, std::string>>;
using FormHandler = std::function<void(const FormReply&)>;

void PostForm(WebService service, int operation, FormFields fields, engine::Ref<engine::Tracked> owner,
              FormHandler handler);
void PostFormAsPlayer(WebService service, int operation, FormFields fields,
                      engine::Ref<engine::Tracked> owner, FormHandler handler);

}  // namespace app
