#include "net/packets/core/declarations.h"

namespace packets {
namespace {

std::vector<Declaration>& All() {
    static std::vector<Declaration> all;
    return all;
}

const Declaration* Find(uint32 pid, bool to_server) {
    using Key = std::pair<uint32, bool>;
    static const std::map<Key, const Declaration*> by_id = [] {
        std::map<Key, const Declaration*> result;
        for (const Declaration& declaration : All()) {
            if (declaration.pid != 0)
                result[{declaration.pid, declaration.kind == Kind::request}] = &declaration;
        }
        return result;
    }();
    const auto found = by_id.find({pid, to_server});
    return found == by_id.end() ? nullptr : found->second;
}

}  // namespace

const std::vector<Declaration>& Declarations() { return All(); }

Register::Register(std::initializer_list<Declaration> declarations) {
    All().insert(All().end(), declarations);
}

std::unique_ptr<Packet> MakePacket(uint32 pid, bool to_server) {
    const Declaration* declaration = Find(pid, to_server);
    return std::unique_ptr<Packet>(declaration && declaration->make ? declaration->make() : nullptr);
}

std::string EntryName(uint32 pid, bool to_server) {
    const Declaration* declaration = Find(pid, to_server);
    if (!declaration) return std::to_string(pid >> 16) + '/' + std::to_string(pid & 0xFFFF);
    if (declaration->entry) return declaration->entry;
    const std::string name = NameOf(*declaration->type);
    return name.starts_with("P_") ? name.substr(2) : name;
}

}  // namespace packets
