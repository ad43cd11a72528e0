#include "sandbox/server/replies.h"

#include <map>

#include "net/packets/core/declarations.h"
#include "net/packets/core/json.h"
#include "net/packets/shared/errors.h"

namespace sandbox {
namespace {

using packets::Pid;

class CodeSetter final : public packets::Archive {
public:
    explicit CodeSetter(int32_t code) : Archive(Use::kFills), code_(code) {}

    bool Visit(const packets::Field& field) override {
        if (&field.type != &packets::TypeOf<packets::_e_lcs_err_t>::value &&
            &field.type != &packets::TypeOf<packets::_e_gcs_err_t>::value)
            return true;
        std::memcpy(field.value, &code_, sizeof code_);
        done = true;
        return false;  // only the first one is the packet's own
    }

    bool done = false;

private:
    const int32_t code_;
};

std::string_view Without(std::string_view name, std::string_view ending) {
    return name.ends_with(ending) ? name.substr(0, name.size() - ending.size()) : name;
}

std::string_view ShortName(std::string_view name) {
    if (name.starts_with("P_")) name.remove_prefix(2);
    return Without(Without(name, "_RES"), "_REQ");
}

}  // namespace

uint32_t ReplyTo(uint32_t request) {
    switch (request) {
        case Pid(21, 1402):
            return Pid(21, 1421);
        case Pid(101, 1111):
            return request;
        case Pid(100, 9015):
        case Pid(101, 1201):
            return 0;
    }
    return request + 1;
}

std::unique_ptr<packets::Packet> EmptyReply(uint32_t request) {
    const bool declared_elsewhere = request == Pid(101, 1111);
    auto reply = packets::MakePacket(declared_elsewhere ? request + 1 : ReplyTo(request), false);
    if (reply) reply->set(ReplyTo(request));
    return reply;
}

bool SetCode(packets::Packet& packet, int32_t code) {
    CodeSetter setter(code);
    packet.Fields(setter);
    return setter.done;
}

bool SetFields(packets::Packet& packet, const engine::Json& fields) {
    return packets::FromJson(fields, packets::TypeOf<packets::Packet>::value, &packet);
}

uint32_t PacketByName(std::string_view name, bool to_server) {
    using Names = std::map<std::string, uint32_t, std::less<>>;
    static const std::array<Names, 2> names = [] {
        std::array<Names, 2> result;
        for (const packets::Declaration& declaration : packets::Declarations()) {
            if (!declaration.make) continue;
            const bool request = declaration.kind == packets::Kind::request;
            result[request].emplace(ShortName(packets::NameOf(*declaration.type)), declaration.pid);
        }
        return result;
    }();
    const auto found = names[to_server].find(ShortName(name));
    return found == names[to_server].end() ? 0 : found->second;
}

void EchoFields(const packets::Packet& request, packets::Packet& reply) {
    const engine::Json fields = packets::ToJson(request);
    for (const auto& field : fields.items()) {
        engine::Json one = engine::Json::object();
        if (field.value().is_primitive()) one[field.key()] = field.value();
        SetFields(reply, one);
    }
}

}  // namespace sandbox
