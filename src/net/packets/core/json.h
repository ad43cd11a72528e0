#pragma once

#include "engine/data/json.h"
#include "net/packets/core/record.h"

// Records as JSON objects: members in the order of declaration, enumerations as numbers.
namespace packets {

engine::Json ToJson(const Field& field);
engine::Json ToJson(const Type& type, const void* record);
bool FromJson(const engine::Json& json, const Type& type, void* record);
void FromLooseJson(const engine::Json& json, const Type& type, void* record);

template <class Record>
engine::Json ToJson(const Record& record) {
    return ToJson(TypeOf<Record>::value, &record);
}

template <class Record>
std::string ToJsonText(const Record& record) {
    return engine::JsonText(ToJson(record));
}

// A new record, or nothing when a member has another type than declared. Unknown members are ignored; absent
// and null ones keep the record's defaults.
template <class Record>
std::optional<Record> FromJson(const engine::Json& json) {
    std::optional<Record> record(std::in_place);
    return FromJson(json, TypeOf<Record>::value, &*record) ? std::move(record) : std::nullopt;
}

// For the web API's forms, which send numbers as text and texts as numbers as it suits them. Whatever can't
// be read keeps the record's default.
template <class Record>
Record FromLooseJson(const engine::Json& json) {
    Record record;
    FromLooseJson(json, TypeOf<Record>::value, &record);
    return record;
}

}  // namespace packets
