#include "net/packets/core/json.h"

namespace packets {
namespace {

using engine::Json;

// Calls `use` with a number of the width's type.
template <class Use>
auto WithNumber(Width width, Use use) {
    switch (width) {
        case Width::uint8:
            return use(uint8());
        case Width::int8:
            return use(int8());
        case Width::uint16:
            return use(uint16());
        case Width::int16:
            return use(int16());
        case Width::uint32:
            return use(uint32());
        case Width::int32:
            return use(int32());
        case Width::uint64:
            return use(uint64());
        case Width::int64:
            return use(int64());
        case Width::float64:
            return use(float64());
        default:
            return use(bool());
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

Json ListToJson(const Field& field) {
    Json array = Json::array();
    for (size_t i = 0; i < field.type.size(field.value); ++i) {
        array.push_back(ToJson(Field{"", *field.type.element, field.type.at(field.value, i)}));
    }
    return array;
}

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

// What a text or a switch says as a number. Digits beyond the width count as unreadable.
Json NumberOf(const Json& json, Width width) {
    if (json.is_boolean() && width != Width::boolean) return Json(int(json.get<bool>()));
    if (json.is_number_integer() && width == Width::boolean) return Json(json.get<int64>() != 0);
    if (!json.is_string()) return json;
    const std::string& text = json.get_ref<const std::string&>();
    if (width == Width::boolean) return Json(text == "1" || text == "true");
    const Json number = engine::ReadJson(text);
    return number.is_number() ? number : Json();
}

class LooseJsonReader final : public Archive {
public:
    explicit LooseJsonReader(const Json& object) : Archive(Use::kFills), object_(object) {}

    bool Visit(const Field& field) override {
        const auto member = object_.find(field.Name());
        if (member != object_.end()) Read(*member, field);
        return true;
    }

private:
    static void Read(const Json& json, const Field& field) {
        switch (field.type.width) {
            case Width::record:
                return FromLooseJson(json, field.type, field.value);
            case Width::list:
                if (!json.is_array()) return;
                field.type.resize(field.value, 0);
                field.type.resize(field.value, json.size());
                for (size_t i = 0; i < json.size(); ++i)
                    Read(json[i], {"", *field.type.element, field.type.at(field.value, i)});
                return;
            case Width::string:
            case Width::wstring:
                if (json.is_primitive() && !json.is_null())
                    field.Text() = json.is_string() ? json.get<std::string>() : json.dump();
                return;
            default:
                FromJson(NumberOf(json, field.type.width), field);
        }
    }

    const Json& object_;
};

bool FromJson(const Json& json, const Field& field) {
    if (json.is_null()) return true;
    switch (field.type.width) {
        case Width::record:
            return FromJson(json, field.type, field.value);
        case Width::list:
            return ListFromJson(json, field);
        case Width::string:
        case Width::wstring:
            return engine::TakeJson(json, field.Text());
        default:
            return WithNumber(field.type.width, [&](auto number) {
                const bool taken = engine::TakeJson(json, number);
                if (taken) std::memcpy(field.value, &number, sizeof number);
                return taken;
            });
    }
}

}  // namespace

Json ToJson(const Field& field) {
    switch (field.type.width) {
        case Width::record:
            return ToJson(field.type, field.value);
        case Width::list:
            return ListToJson(field);
        case Width::string:
        case Width::wstring:
            return field.Text();
        default:
            return WithNumber(field.type.width,
                              [&](auto number) { return Json(field.Number<decltype(number)>()); });
    }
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

void FromLooseJson(const Json& json, const Type& type, void* record) {
    if (!json.is_object()) return;
    LooseJsonReader reader(json);
    type.fields(record, reader);
}

}  // namespace packets
