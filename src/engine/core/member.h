#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/core/ref.h"
#include "engine/core/routine.h"

// What a component exposes, seen without its class: settings and references as fields, operations as calls.
namespace engine {

class ClassInfo;
class Component;
class Object;

// What an event or a layout hands to an operation.
using Value = std::variant<std::monostate, bool, int64_t, double, std::string, Ref<Object>>;

// How layouts write settings: "true", "-12", "0.25", "text", "10 20" or "left top" (a vector; one number
// counts for both sides, one word for its own), "#e0bb6a", "#e0bb6aff" or "brass 60%" (a colour). A
// text that can't be read leaves the setting as it was.
bool ParseSetting(std::string_view text, bool& setting);
bool ParseSetting(std::string_view text, int64_t& setting);
bool ParseSetting(std::string_view text, double& setting);
bool ParseSetting(std::string_view text, std::string& setting);
bool ParseSetting(std::string_view text, Vec2& setting);
bool ParseSetting(std::string_view text, Color& setting);
std::string PrintSetting(bool setting);
std::string PrintSetting(int64_t setting);
std::string PrintSetting(double setting);
std::string PrintSetting(const std::string& setting);
std::string PrintSetting(Vec2 setting);
std::string PrintSetting(Color setting);
// The styles know the names of colours, and stand above this.
void NameColors(std::optional<Color> (*find)(std::string_view name));

// A type with a ParseSetting and a PrintSetting of its own, declared beside it.
template <class T>
concept ReadsItself = requires(std::string_view text, T& setting) {
    ParseSetting(text, setting);
};

// For the ParseSetting of an enumeration whose values, counted from 0, have these names.
template <class Enum, size_t kCount>
bool ParseName(std::string_view text, const std::string_view (&names)[kCount], Enum& setting) {
    for (size_t i = 0; i < kCount; ++i) {
        if (names[i] != text) continue;
        setting = static_cast<Enum>(i);
        return true;
    }
    return false;
}

// Integers, nameless enumerations and fractions are all read and written through the widest of their kind.
template <class T>
using SettingForm = std::conditional_t<
    std::is_same_v<T, bool>, bool,
    std::conditional_t<std::is_integral_v<T> || (std::is_enum_v<T> && !ReadsItself<T>), int64_t,
                       std::conditional_t<std::is_floating_point_v<T>, double, T>>>;

// Lists of any of these: "1, 2.5, 3". Where the items are lists or records themselves, a semicolon stands
// between them.
//
// A record is a small struct whose settings stand side by side, "0 Free OnGallop". The last ones may be left
// out:
//     struct Rule {
//         int32_t reel = 0;
//         ReelMode mode{};
//         std::string call;
//         auto Settings() { return std::tie(reel, mode, call); }
//     };
template <class T>
concept IsRecord = requires(T& record) {
    record.Settings();
};
template <class T>
concept IsList = std::is_base_of_v<std::vector<typename T::value_type>, T>;
template <class T>
constexpr char kBetweenItems = IsRecord<T> || IsList<T> ? ';' : ',';

template <class T>
bool ParseSetting(std::string_view text, std::vector<T>& list);
template <class T>
std::string PrintSetting(const std::vector<T>& list);
template <IsRecord T>
bool ParseSetting(std::string_view text, T& record);
template <IsRecord T>
std::string PrintSetting(const T& record);

template <class T>
bool ReadSetting(std::string_view text, T& setting) {
    auto read = static_cast<SettingForm<T>>(setting);
    if (!ParseSetting(text, read)) return false;
    setting = static_cast<T>(std::move(read));
    return true;
}

// Takes the part before the next separator off the front, without blanks around it.
std::string_view TakePart(std::string_view& rest, char separator);

template <class T>
bool ParseSetting(std::string_view text, std::vector<T>& list) {
    std::vector<T> read;
    while (!text.empty()) {
        const std::string_view part = TakePart(text, kBetweenItems<T>);
        if (part.empty()) continue;
        T item{};
        if (!ReadSetting(part, item)) return false;
        read.push_back(std::move(item));
    }
    list = std::move(read);
    return true;
}

template <class T>
std::string PrintSetting(const std::vector<T>& list) {
    std::string text;
    for (const T& item : list) {
        if (!text.empty()) text += kBetweenItems<T>;
        text += PrintSetting(static_cast<SettingForm<T>>(item));
    }
    return text;
}

template <IsRecord T>
bool ParseSetting(std::string_view text, T& record) {
    T read = record;
    const auto take = [&text](auto& setting) {
        text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
        const std::string_view word = TakePart(text, ' ');
        return word.empty() || ReadSetting(word, setting);
    };
    const bool good = std::apply([&](auto&... settings) { return (take(settings) && ...); }, read.Settings());
    if (good && text.empty()) record = std::move(read);
    return good && text.empty();
}

template <IsRecord T>
std::string PrintSetting(const T& record) {
    std::string text;
    const auto add = [&text](const auto& setting) {
        using Form = SettingForm<std::remove_cvref_t<decltype(setting)>>;
        text += (text.empty() ? "" : " ") + PrintSetting(static_cast<Form>(setting));
    };
    std::apply([&](const auto&... settings) { (add(settings), ...); }, T(record).Settings());
    return text;
}

// One field type, in the only way the engine needs to handle it. References have no text, settings no target.
struct FieldType {
    enum class Kind { Bool, Integer, Fraction, Text, Vector, Color, Reference, References };

    Kind kind;
    bool (*parse)(std::string_view text, void* field) = nullptr;
    std::string (*print)(const void* field) = nullptr;
    void (*copy)(const void* from, void* to) = nullptr;

    // References: the class they point to (none for plain objects), binding to what a node has of it
    // (a list takes one more), and what they point to now.
    const ClassInfo* (*target)() = nullptr;
    bool (*bind)(Object& node, void* field) = nullptr;
    std::vector<Object*> (*targets)(const void* field) = nullptr;
    void (*clear)(void* field) = nullptr;

    // Flags and numbers, for what changes them over time.
    double (*number)(const void* field) = nullptr;
    void (*set_number)(double number, void* field) = nullptr;

    bool IsReference() const { return kind >= Kind::Reference; }
};

struct Operation {
    enum class Takes { Nothing, Bool, Integer, Fraction, Text, Object };

    Takes takes = Takes::Nothing;
    // The handle is that of the routine, where the operation is one.
    std::function<RoutineHandle(const Value&)> call;
};

class MemberVisitor {
public:
    virtual ~MemberVisitor() = default;
    virtual void Field(const char* name, const FieldType& type, void* field) = 0;
    virtual void Operation(const char* name, const engine::Operation& operation) = 0;
};

// The component of that class on the node, or nothing. Ref<Object> binds the node itself.
template <class T>
T* FindTarget(Object& node);
template <class T>
const ClassInfo* TargetClass();
Object* ObjectOf(Object* object);
Object* ObjectOf(Component* component);

namespace detail {

template <class T>
constexpr FieldType::Kind KindOf() {
    using Form = SettingForm<T>;
    if (std::is_same_v<Form, bool>) return FieldType::Kind::Bool;
    if (std::is_same_v<Form, int64_t>) return FieldType::Kind::Integer;
    if (std::is_same_v<Form, double>) return FieldType::Kind::Fraction;
    if (std::is_same_v<Form, Vec2>) return FieldType::Kind::Vector;
    if (std::is_same_v<Form, Color>) return FieldType::Kind::Color;
    return FieldType::Kind::Text;
}

template <class T>
bool ParseField(std::string_view text, void* field) {
    return ReadSetting(text, *static_cast<T*>(field));
}
template <class T>
std::string PrintField(const void* field) {
    return PrintSetting(static_cast<SettingForm<T>>(*static_cast<const T*>(field)));
}
template <class T>
void CopyField(const void* from, void* to) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

template <class T>
double NumberOfField(const void* field) {
    return static_cast<double>(*static_cast<const T*>(field));
}
template <class T>
void SetNumberOfField(double number, void* field) {
    *static_cast<T*>(field) = static_cast<T>(number);
}

template <class T>
struct FieldTypeOf {
    static constexpr FieldType Describe() {
        FieldType type{KindOf<T>(), &ParseField<T>, &PrintField<T>, &CopyField<T>};
        if constexpr (std::is_arithmetic_v<SettingForm<T>>) {
            type.number = &NumberOfField<T>;
            type.set_number = &SetNumberOfField<T>;
        }
        return type;
    }
    static constexpr FieldType type = Describe();
};

template <class T>
struct FieldTypeOf<Ref<T>> {
    static bool Bind(Object& node, void* field) {
        T* target = FindTarget<T>(node);
        if (target) *static_cast<Ref<T>*>(field) = target;
        return target != nullptr;
    }
    static std::vector<Object*> Targets(const void* field) {
        T* target = static_cast<const Ref<T>*>(field)->Get();
        return target ? std::vector{ObjectOf(target)} : std::vector<Object*>{};
    }
    static void Clear(void* field) { *static_cast<Ref<T>*>(field) = nullptr; }
    static constexpr FieldType type{FieldType::Kind::Reference,
                                    nullptr,
                                    nullptr,
                                    &CopyField<Ref<T>>,
                                    &TargetClass<T>,
                                    &Bind,
                                    &Targets,
                                    &Clear};
};

template <class T>
struct FieldTypeOf<std::vector<Ref<T>>> {
    using List = std::vector<Ref<T>>;
    static bool Bind(Object& node, void* field) {
        T* target = FindTarget<T>(node);
        if (target) static_cast<List*>(field)->push_back(target);
        return target != nullptr;
    }
    static std::vector<Object*> Targets(const void* field) {
        std::vector<Object*> objects;
        for (const Ref<T>& ref : *static_cast<const List*>(field))
            if (T* target = ref.Get()) objects.push_back(ObjectOf(target));
        return objects;
    }
    static void Clear(void* field) { static_cast<List*>(field)->clear(); }
    static constexpr FieldType type{FieldType::Kind::References,
                                    nullptr,
                                    nullptr,
                                    &CopyField<List>,
                                    &TargetClass<T>,
                                    &Bind,
                                    &Targets,
                                    &Clear};
};

template <class A>
constexpr Operation::Takes TakesOf() {
    if (std::is_same_v<A, Ref<Object>>) return Operation::Takes::Object;
    switch (KindOf<A>()) {
        case FieldType::Kind::Bool:
            return Operation::Takes::Bool;
        case FieldType::Kind::Integer:
            return Operation::Takes::Integer;
        case FieldType::Kind::Fraction:
            return Operation::Takes::Fraction;
        default:
            return Operation::Takes::Text;
    }
}

bool ToBool(const Value& value);
int64_t ToInteger(const Value& value);
double ToFraction(const Value& value);
std::string ToText(const Value& value);
Ref<Object> ToObject(const Value& value);

template <class A>
A Convert(const Value& value) {
    constexpr Operation::Takes takes = TakesOf<A>();
    if constexpr (takes == Operation::Takes::Object)
        return ToObject(value);
    else if constexpr (takes == Operation::Takes::Bool)
        return ToBool(value);
    else if constexpr (takes == Operation::Takes::Integer)
        return static_cast<A>(ToInteger(value));
    else if constexpr (takes == Operation::Takes::Fraction)
        return static_cast<A>(ToFraction(value));
    else
        return A(ToText(value));
}

template <class T, class Call>
RoutineHandle Perform(T& self, const char* name, Call call) {
    if constexpr (std::is_same_v<decltype(call()), Routine>) {
        return self.Start(call(), name);
    } else {
        call();
        return {};
    }
}

}  // namespace detail

template <class T>
const FieldType& TypeOf(const T&) {
    return detail::FieldTypeOf<T>::type;
}

template <class T, class R, class C>
Operation MakeOperation(T& self, const char* name, R (C::*operation)()) {
    return {Operation::Takes::Nothing, [&self, name, operation](const Value&) {
                return detail::Perform(self, name, [&] { return (self.*operation)(); });
            }};
}
template <class T, class R, class C, class A>
Operation MakeOperation(T& self, const char* name, R (C::*operation)(A)) {
    using Argument = std::remove_cvref_t<A>;
    return {detail::TakesOf<Argument>(), [&self, name, operation](const Value& value) {
                return detail::Perform(self, name,
                                       [&] { return (self.*operation)(detail::Convert<Argument>(value)); });
            }};
}

}  // namespace engine
