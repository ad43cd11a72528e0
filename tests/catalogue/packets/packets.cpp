/*
 * Turns the table of declarations into four sections of JSON. Catalogue goes through the table
 * once and constructs each type in spare memory with a Describer, which notes the fields and the
 * types that they mention. Those types are then described in the same way, until no new name turns
 * up. The four sections at the end read the one result through All.
 */
#include "net/packets/core/declarations.h"
#include "net/packets/core/json.h"
#include "tests/catalogue/catalogue.h"

// What the protocol's declarations say: the sections "packets", "records", "enums" and "web_records".
namespace packets {
namespace {

using engine::Json;

// The words stand in the order of the Width values, which index them. A list is told with its
// element, to any depth, as in "list<list<int32>>".
std::string WidthWord(const Type& type) {
    constexpr const char* kWords[] = {"uint8", "int8",    "uint16", "int16",  "uint32",  "int32", "uint64",
                                      "int64", "float64", "bool",   "string", "wstring", "list",  "record"};
    if (type.width == Width::list) return "list<" + WidthWord(*type.element) + ">";
    return kWords[size_t(type.width)];
}

// Lists the fields of one new record, and notes the types that they mention.
class Describer final : public Archive {
public:
    explicit Describer(std::vector<const Type*>& mentioned) : Archive(Use::kFills), mentioned_(mentioned) {}

    bool Visit(const Field& field) override {
        // For a list, the element's type decides whether a record or an enum is mentioned. A list
        // of records gets the width "list<record>" and the record's name beside it, a single
        // record only the name, and an enum both its width and its name.
        const Type& type = field.type.width == Width::list ? *field.type.element : field.type;
        Json entry{{"name", field.Name()}};
        if (field.type.width != Width::record) entry["width"] = WidthWord(field.type);
        if (type.signature) {
            entry[type.members_text ? "enum" : "record"] = NameOf(type);
            mentioned_.push_back(&type);
        }
        // Everything before list in the order of widths is a single value, and the new record
        // holds its default. Lists and records get no "default".
        if (field.type.width < Width::list) entry["default"] = ToJson(field);
        fields.push_back(std::move(entry));
        return true;
    }

    Json fields = Json::array();

private:
    std::vector<const Type*>& mentioned_;
};

struct Catalogue {
    Json packets = Json::array();
    std::map<std::string, Json> records;  // by name
    std::map<std::string, Json> enums;
    std::map<std::string, Json> web_records;

    // A request and a packet to the client may share a pid, so the key also holds the side. The
    // map puts packets in order of pid, and for equal pids the one to the client comes first, as
    // false sorts before true. Of two declarations with the same key the later one stays.
    Catalogue() {
        std::map<std::pair<uint32, bool>, const Declaration*> by_id;
        for (const Declaration& declaration : Declarations()) {
            if (declaration.make) {
                by_id[{declaration.pid, declaration.kind == Kind::request}] = &declaration;
            } else if (declaration.pid == 0) {
                Add(*declaration.type, declaration.is_web_record);
            }
        }
        for (const auto& [id, declaration] : by_id) AddPacket(*declaration);
    }

private:
    void AddPacket(const Declaration& packet) {
        constexpr const char* kKinds[] = {"request", "reply", "push", "command"};
        packets.push_back({{"name", NameOf(*packet.type)},
                           {"segment", packet.pid >> 16},
                           {"offset", packet.pid & 0xFFFF},
                           {"direction", packet.kind == Kind::request ? "to_server" : "to_client"},
                           {"kind", kKinds[size_t(packet.kind)]},
                           {"fields", Fields(*packet.type, false)}});
    }

    void Add(const Type& type, bool for_web) {
        const std::string name = NameOf(type);
        if (type.members_text) {
            // An enum may be mentioned many times. Its values are then written again under the
            // same names, which changes nothing.
            Json& values = enums[name];
            for (const auto& [member, value] : MembersOf(type.members_text)) values[member] = value;
            return;
        }
        auto& all = for_web ? web_records : records;
        // The name is entered before its fields are known. A record that mentions itself, directly
        // or through others, finds the name here and the recursion ends.
        if (!all.try_emplace(name).second) return;
        all[name] = Fields(type, for_web);
    }

    Json Fields(const Type& type, bool for_web) {
        std::vector<const Type*> mentioned;
        Describer describer(mentioned);
        // Room for one object of the type, in units that suit any ordinary alignment. The added
        // unit covers the remainder of the division: 40 bytes in units of 16 give 2 + 1 units, 48
        // bytes.
        std::vector<std::max_align_t> memory(type.bytes / sizeof(std::max_align_t) + 1);
        type.new_fields(memory.data(), describer);
        // What a web record mentions is filed with the web records too, so one type can be in both
        // maps.
        for (const Type* one : mentioned) Add(*one, for_web);
        // A member of a local object isn't moved by itself on return, so the move is spelled out.
        return std::move(describer.fields);
    }
};

// Built when the first of the four sections is written, which is after main has started, and then
// shared by the others.
const Catalogue& All() {
    static const Catalogue all;
    return all;
}

Json Named(const std::map<std::string, Json>& entries, const char* key) {
    Json list = Json::array();
    for (const auto& [name, entry] : entries) list.push_back({{"name", name}, {key, entry}});
    return list;
}

// JSON knows one kind of text, and no difference between a width and a record's name.
Json WebMembers(const Json& fields) {
    Json members = Json::array();
    for (const Json& field : fields) {
        // A record without a width gives its own name. A "list<record>" whose record is Item
        // becomes "list<Item>", and an enum is told by its width alone.
        std::string type = field.value("width", field.value("record", ""));
        if (type.ends_with("wstring")) type = "string";
        if (type == "list<record>") type = "list<" + field["record"].get<std::string>() + ">";
        Json member{{"name", field["name"]}, {"type", type}};
        if (field.contains("default")) member["default"] = field["default"];
        members.push_back(std::move(member));
    }
    return members;
}

const catalogue::Section packets_section("packets", [] { return All().packets; });
const catalogue::Section records_section("records", [] { return Named(All().records, "fields"); });
const catalogue::Section enums_section("enums", [] { return Named(All().enums, "values"); });
const catalogue::Section web_records_section("web_records", [] {
    std::map<std::string, Json> members;
    for (const auto& [name, fields] : All().web_records) members[name] = WebMembers(fields);
    return Named(members, "members");
});

}  // namespace
}  // namespace packets
