/*
 * Describes each message of the link by visiting the body of a newly made one. For each row of the
 * table the section makes a Message and sends a Describer through its content, which notes names
 * and widths. Records and lists are told by recursion, with fields and prefix_ as the state that
 * each level puts back when it leaves.
 */
#include "engine/data/json.h"
#include "pc/link/body_archive.h"
#include "pc/link/fields.h"
#include "pc/link/message.h"
#include "tests/catalogue/catalogue.h"

// The section "link": the body of each message between the lobby process and its windows, in wire order.
// An embedded record's fields stand in its place, as "data.gold". A list of records has "fields" of its own.
namespace pc {
namespace {

using engine::Json;
using packets::Field;

std::string WidthWord(const packets::Type& type) {
    constexpr const char* kWords[] = {"uint8", "int8",    "uint16", "int16",  "uint32", "int32", "uint64",
                                      "int64", "float64", "bool",   "string", "string", "list",  "record"};
    // kWords has no entry for float32, so it is recognised by the address of its type before the
    // table is used.
    if (&type == &packets::TypeOf<float32>::value) return "float32";
    if (type.width == Width::list) return "list<" + WidthWord(*type.element) + ">";
    return kWords[size_t(type.width)];
}

class Describer final : public BodyArchive {
public:
    explicit Describer(const Row& row) : BodyArchive(row, Use::kFills) {}

    Json fields = Json::array();

private:
    bool VisitValue(const Field& field) override {
        fields.push_back({{"name", prefix_ + std::string(field.Name())}, {"width", WidthWord(field.type)}});
        return true;
    }

    bool VisitRecord(const Field& field) override {
        const std::string outer = prefix_;
        // Inside a record named "data" a field "gold" is noted as "data.gold". A record without a
        // name adds nothing, and the old prefix returns for the fields that follow.
        if (!field.Name().empty()) prefix_.append(field.Name()) += '.';
        BodyArchive::VisitRecord(field);
        prefix_ = outer;
        return true;
    }

    bool VisitList(const Field& field) override {
        VisitValue(field);
        if (field.type.element->width != Width::record) return true;
        // The entry of the list itself is already the last of the outer array. The element's
        // fields are gathered in a fresh array with an empty prefix, then hung on that entry.
        Json outer = std::exchange(fields, Json::array());
        const std::string outer_prefix = std::exchange(prefix_, "");
        // A new list has no element to visit, so it gets one.
        field.type.resize(field.value, 1);
        VisitElement(field, 0);
        outer.back()["fields"] = std::move(fields);
        fields = std::move(outer);
        prefix_ = outer_prefix;
        return true;
    }

    std::string prefix_;
};

const catalogue::Section link_section("link", [] {
    constexpr const char* kDirections[] = {"to_lobby", "to_window", "both"};
    Json all = Json::array();
    for (const Row& row : Rows()) {
        Message message(row);
        Describer describer(row);
        describer.VisitBody(message.Content(), message.gcKey);
        all.push_back({{"name", row.name},
                       {"direction", kDirections[size_t(row.direction)]},
                       {"fields", describer.fields}});
    }
    return all;
});

}  // namespace
}  // namespace pc
