#pragma once

#include "pc/link/row.h"

// The tables that Rows() is put together from.
namespace pc {

std::span<const Row> GameCopies();
std::span<const Row> LobbyCopies();
std::span<const Row> RequestCopies();
std::span<const Row> RecordRows();  // written by register.cmake

template <class Record>
constexpr Row RowFor(std::string_view name) {
    Row row{.name = name,
            .direction = Record::kDirection,
            .record = &packets::TypeOf<Record>::value,
            .make = []() -> void* { return new Record; },
            .destroy = [](void* record) { delete static_cast<Record*>(record); }};
    if constexpr (requires { Record::kTraits; }) row.traits = Record::kTraits;
    return row;
}

}  // namespace pc
