#pragma once

#include "net/packets/core/record.h"

namespace packets {

std::string LogText(const Type& type, const void* record);

// One line for the log: "P_Select_RES{_errCd: no_error}". Secret fields show "***".
template <class Record>
std::string LogText(const Record& record) {
    return LogText(TypeOf<Record>::value, &record);
}

}  // namespace packets
