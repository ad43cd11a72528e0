#pragma once

#include <cstddef>
#include <cstring>
#include <new>
#include <optional>
#include <type_traits>

#include "net/packets/core/enumeration.h"
#include "net/packets/core/types.h"

// Lists the members of a packet or record that travel, in wire order. Everything else is derived from it.
// Odd cases are said around the member: As<int64>(x), Secret(x), SignedCount(x).
#define FIELDS(...)                                                    \
    bool Fields([[maybe_unused]] ::packets::Archive& archive) {        \
        return true __VA_OPT__(FIELDS_LOOP(FIELDS_EACH(__VA_ARGS__))); \
    }

#define FIELDS_EACH(FIELD, ...) \
    &&archive(#FIELD, FIELD) __VA_OPT__(FIELDS_NEXT FIELDS_PARENTHESES(__VA_ARGS__))
#define FIELDS_NEXT() FIELDS_EACH
#define FIELDS_PARENTHESES ()
// Each scan handles one more field; these make 85.
#define FIELDS_LOOP(...) FIELDS_SCAN3(FIELDS_SCAN3(FIELDS_SCAN3(FIELDS_SCAN3(__VA_ARGS__))))
#define FIELDS_SCAN3(...) FIELDS_SCAN2(FIELDS_SCAN2(FIELDS_SCAN2(FIELDS_SCAN2(__VA_ARGS__))))
#define FIELDS_SCAN2(...) FIELDS_SCAN1(FIELDS_SCAN1(FIELDS_SCAN1(FIELDS_SCAN1(__VA_ARGS__))))
#define FIELDS_SCAN1(...) __VA_ARGS__

namespace packets {

class Archive;

// The integers' order lets WidthOf count them off.
enum class Width : uint8 {
    uint8,
    int8,
    uint16,
    int16,
    uint32,
    int32,
    uint64,
    int64,
    float64,
    boolean,
    string,
    wstring,
    list,
    record
};

// How a member's type travels: one constant per type, made by TypeOf.
struct Type {
    Width width;
    const char* signature = nullptr;     // enumerations and records: for NameOf
    const char* members_text = nullptr;  // enumerations: for MembersOf

    bool (*fields)(void* record, Archive& archive) = nullptr;      // this and the next two: records
    bool (*new_fields)(void* memory, Archive& archive) = nullptr;  // of a record made there for the visit
    size_t bytes = 0;                                              // of memory that a record needs

    const Type* element = nullptr;  // this and the rest: lists
    size_t (*size)(const void* list) = nullptr;
    void (*resize)(void* list, size_t size) = nullptr;
    void* (*at)(void* list, size_t index) = nullptr;
};

// The declared name, with dots: "P_TablePot.BET_CHIP".
std::string NameOf(const Type& type);

struct Field {
    enum Mark : uint8 { kPlain, kSecret, kSignedCount };

    const char* declared;  // as it stands in FIELDS
    const Type& type;
    void* value;  // null: an embedded record that the sender has not set
    Mark mark = kPlain;

    std::string_view Name() const;

    // The value of a number, flag or enumeration. Its member may be an enumeration, so no T stands there.
    template <class T>
    T Number() const {
        T number;
        std::memcpy(&number, value, sizeof number);
        return number;
    }
    std::string& Text() const { return *static_cast<std::string*>(value); }
};

template <class Wire, class T>
struct AsField {
    T& value;
};
template <class T>
struct MarkedField {
    T& value;
    Field::Mark mark;
};

// The member travels in the width of another type.
template <class Wire, class T>
AsField<Wire, T> As(T& member) {
    return {member};
}
// The log shows no value.
template <class T>
MarkedField<T> Secret(T& member) {
    return {member, Field::kSecret};
}
// A list whose count is signed: one below 1 means an empty list.
template <class T>
MarkedField<T> SignedCount(T& member) {
    return {member, Field::kSignedCount};
}

// Visits the fields of a record in wire order. What reads, writes or prints records is an archive.
class Archive {
public:
    virtual ~Archive() = default;

    // False ends the visit: the record is given up.
    virtual bool Visit(const Field& field) = 0;

    template <class T>
    bool operator()(const char* declared, T& member);
    template <class T>
    bool operator()(const char* declared, MarkedField<T> field);
    template <class Wire, class T>
    bool operator()(const char* declared, AsField<Wire, T> field);
    template <class T>
    bool operator()(const char* declared, std::optional<T>& embedded);

protected:
    enum class Use { kShows, kFills };
    explicit Archive(Use use) : use_(use) {}

    // The elements of a list, or the fields of a record.
    bool VisitInside(const Field& field);

private:
    const Use use_;
};

template <class T>
constexpr Width WidthOf() {
    if constexpr (std::is_enum_v<T>) return WidthOf<std::underlying_type_t<T>>();
    if constexpr (std::is_same_v<T, bool>) return Width::boolean;
    if constexpr (std::is_same_v<T, float64>) return Width::float64;
    if constexpr (std::is_same_v<T, string>) return Width::string;
    if constexpr (std::is_same_v<T, wstring>) return Width::wstring;
    if constexpr (std::is_class_v<T>) return Width::record;
    constexpr int size_step = sizeof(T) == 1 ? 0 : sizeof(T) == 2 ? 2 : sizeof(T) == 4 ? 4 : 6;
    return Width(size_step + std::is_signed_v<T>);
}

template <class T>
constexpr const char* Signature() {
    return __PRETTY_FUNCTION__;
}

template <class T, class Wire = T>
struct TypeOf {
    static constexpr Type Make() {
        Type type{WidthOf<Wire>()};
        if constexpr (std::is_enum_v<T>) {
            type.signature = Signature<T>();
            type.members_text = MembersText(T{});
        } else if constexpr (WidthOf<T>() == Width::record) {
            type.signature = Signature<T>();
            type.fields = [](void* record, Archive& archive) {
                return static_cast<T*>(record)->Fields(archive);
            };
            if constexpr (std::is_default_constructible_v<T>) {
                type.bytes = sizeof(T);
                type.new_fields = [](void* memory, Archive& archive) {
                    T& record = *new (memory) T;
                    const bool visited = record.Fields(archive);
                    record.~T();
                    return visited;
                };
            }
        }
        return type;
    }
    static constexpr Type value = Make();
};

template <class T>
struct TypeOf<List<T>> {
    static constexpr Type value{
        .width = Width::list,
        .element = &TypeOf<T>::value,
        .size = [](const void* all) { return static_cast<const List<T>*>(all)->size(); },
        .resize = [](void* all, size_t size) { static_cast<List<T>*>(all)->resize(size); },
        .at = [](void* all, size_t index) -> void* { return &(*static_cast<List<T>*>(all))[index]; }};
};

template <class T>
bool Archive::operator()(const char* declared, T& member) {
    return Visit({declared, TypeOf<T>::value, &member});
}

template <class T>
bool Archive::operator()(const char* declared, MarkedField<T> field) {
    return Visit({declared, TypeOf<T>::value, &field.value, field.mark});
}

template <class Wire, class T>
bool Archive::operator()(const char* declared, AsField<Wire, T> field) {
    Wire wire = Wire(field.value);
    const bool visited = Visit({declared, TypeOf<T, Wire>::value, &wire});
    field.value = T(wire);
    return visited;
}

template <class T>
bool Archive::operator()(const char* declared, std::optional<T>& embedded) {
    if (!embedded && use_ == Use::kFills) embedded.emplace();
    return Visit({declared, TypeOf<T>::value, embedded ? &*embedded : nullptr});
}

}  // namespace packets
