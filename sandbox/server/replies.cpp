/*
 * Makes and fills packets known only by id or name, through their field descriptions instead of
 * their C++ types. Requests lead to replies by ReplyTo, which knows the exceptions to the rule
 * that a reply has the next id; one reply is sent under another id than it is declared with, and
 * EmptyPacket and PacketByName both translate between the two. Fields are set by a visitor or by
 * way of JSON.
 */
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

    // Returning true goes on to the next field, false ends the visit.
    bool Visit(const packets::Field& field) override {
        // Types are told apart by the address of their description; other fields are passed over
        // untouched.
        if (&field.type != &packets::TypeOf<packets::_e_lcs_err_t>::value &&
            &field.type != &packets::TypeOf<packets::_e_gcs_err_t>::value)
            return true;
        // Copies four bytes whatever the enum, so both error enums have to be that wide.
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

// "P_Connect_REQ" becomes "Connect", but "InBox_Cnt_REQ_V2" stays whole because its ending is not
// the last thing in it. The result points into the text it was given.
std::string_view ShortName(std::string_view name) {
    if (name.starts_with("P_")) name.remove_prefix(2);
    return Without(Without(name, "_RES"), "_REQ");
}

// One reply is sent with the id of its request, and declared with the next.
constexpr uint32_t kSentLikeItsRequest = Pid(101, 1111);

// What a reply calls by another name than its request.
constexpr std::pair<std::string_view, const char*> kOtherNames[] = {{"tournament_id", "tour_no"},
                                                                    {"_tournament_id", "tour_no"},
                                                                    {"_tour_no", "tour_no"},
                                                                    {"reqDataList", "gsInfoList"}};

}  // namespace

uint32_t ReplyTo(uint32_t request) {
    switch (request) {
        case Pid(21, 1402):
            return Pid(21, 1421);
        case kSentLikeItsRequest:
            return request;
        case Pid(100, 9015):
        case Pid(101, 1201):
            return 0;
    }
    // The offset is the low part of the id, so Pid(100, 5) would be answered by Pid(100, 6).
    return request + 1;
}

std::unique_ptr<packets::Packet> EmptyReply(uint32_t request) { return EmptyPacket(ReplyTo(request)); }

std::unique_ptr<packets::Packet> EmptyPacket(uint32_t sent_id) {
    // Pid(101, 1111) is made from the declaration of Pid(101, 1112), and gets back the id it is
    // sent with below.
    auto packet = packets::MakePacket(sent_id == kSentLikeItsRequest ? sent_id + 1 : sent_id, false);
    if (packet) packet->set(sent_id);
    return packet;
}

// The packet hands its fields to the setter one by one; when none is a code, nothing is changed.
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
    // Built once, on the first call. Index 1 holds the requests and 0 everything else, which is
    // why `to_server` can serve as the index.
    static const std::array<Names, 2> names = [] {
        std::array<Names, 2> result;
        for (const packets::Declaration& declaration : packets::Declarations()) {
            if (!declaration.make) continue;
            const bool request = declaration.kind == packets::Kind::request;
            const bool moves = !request && declaration.pid == kSentLikeItsRequest + 1;
            const uint32_t id = moves ? kSentLikeItsRequest : declaration.pid;
            // emplace keeps the first id when two declarations shorten to the same name.
            result[request].emplace(ShortName(packets::NameOf(*declaration.type)), id);
            // The entry's name may differ from the type's, and either finds the packet.
            if (declaration.entry) result[request].emplace(ShortName(declaration.entry), id);
        }
        return result;
    }();
    const auto found = names[to_server].find(ShortName(name));
    return found == names[to_server].end() ? 0 : found->second;
}

void EchoFields(const packets::Packet& request, packets::Packet& reply) {
    const engine::Json fields = packets::ToJson(request);
    for (const auto& field : fields.items()) {
        // Each field goes over by itself and the result is ignored, so one that doesn't fit the
        // reply doesn't keep back the rest.
        engine::Json one = engine::Json::object();
        // Lists and records aren't copied under their own name, only under another name from the
        // table.
        if (field.value().is_primitive()) one[field.key()] = field.value();
        // A request's tournament_id of 7 is offered to the reply as tournament_id and also as
        // tour_no.
        for (const auto& [asked, told] : kOtherNames)
            if (field.key() == asked) one[told] = field.value();
        SetFields(reply, one);
    }
}

}  // namespace sandbox
