#include "net/packets/core/json.h"

namespace packets {
namespace {

using engine::Json;

// Calls `use` with a number or text in its own type.
template <class Use>
auto WithValue(const Field& field, Use use) {
    switch (field.type.width) {
        case Width::uint8:
            return use(*static_cast<uint8*>(field.value));
        case Width::int8:
            return use(*static_cast<int8*>(field.value));
        case Width::uint16:
            return use(*static_cast<uint16*>(field.value));
        case Width::int16:
            return use(*static_cast<int16*>(field.value));
        case Width::uint32:
            return use(*static_cast<uint32*>(field.value));
        case Width::int32:
            return use(*static_cast<int32*>(field.value));
        case Width::uint64:
            return use(*static_cast<uint64*>(field.value));
        case Width::int64:
            return use(*static_cast<int64*>(field.value));
        case Width::float64:
            return use(*static_cast<float64*>(field.value));
        case Width::boolean:
            return use(*static_cast<bool*>(field.value));
        default:
            return use(*static_cast<std::string*>(field.value));
    }
}

class JsonWriter final : public Archive {
public:
    JsonWriter() : Archive(Use::kShows) {}

    bool Visit(const Field& field) override {
        object[std::string(field.Name())] = field.value ? ToJson(field) : Json();
        return true;
    }

    Json object = Json::object();
};

bool FromJson(const Json& json, const Field& field);

class JsonReader final : public Archive {
public:
    explicit JsonReader(const Json& object) : Archive(Use::kFills), object_(object) {}

    bool Visit(const Field& field) override {
        const auto member = object_.find(field.Name());
        return member == object_.end() || FromJson(*member, field);
    }

private:
    const Json& object_;
};

bool ListFromJson(const Json& json, const Field& field) {
    if (!json.is_array()) return false;
    field.type.resize(field.value, 0);
    field.type.resize(field.value, json.size());
    for (size_t i = 0; i < json.size(); ++i) {
        if (!FromJson(json[i], {"", *field.type.element, field.type.at(field.value, i)})) return false;
    }
    return true;
}

bool FromJson(const Json& json, const Field& field) {
    if (json.is_null()) return true;
    if (field.type.width == Width::list) return ListFromJson(json, field);
    if (field.type.width == Width::record) return FromJson(json, field.type, field.value);
    return WithValue(field, [&](auto& value) { return engine::TakeJson(json, value); });
}

}  // namespace

Json ToJson(const Field& field) {
    if (field.type.width == Width::record) return ToJson(field.type, field.value);
    if (field.type.width != Width::list) return WithValue(field, [](auto& value) { return Json(value); });
    Json array = Json::array();
    for (size_t i = 0; i < field.type.size(field.value); ++i) {
        array.push_back(ToJson(Field{"", *field.type.element, field.type.at(field.value, i)}));
    }
    return array;
}

Json ToJson(const Type& type, const void* record) {
    JsonWriter writer;
    type.fields(const_cast<void*>(record), writer);  // changes nothing
    return std::move(writer.object);
}

bool FromJson(const Json& json, const Type& type, void* record) {
    JsonReader reader(json);
    return json.is_object() && type.fields(record, reader);
}

}  // namespace packets
