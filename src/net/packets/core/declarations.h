#pragma once

#include <initializer_list>
#include <memory>

#include "net/packets/core/packet.h"

// All that the headers of net/packets declare, for those who look packets up by id. The build finds the
// declarations by itself (register.cmake).
namespace packets {

struct WebRecord {};  // the base of what travels as JSON: struct KRVTV_LIST_RES : WebRecord { ... };

// An id that has a name but no packet: struct Server_Error_INFO : IdOnly<100, 9002> {};
template <uint16 segment, uint16 offset>
struct IdOnly {
    static constexpr uint32 kPid = Pid(segment, offset);
    FIELDS()
};

struct Declaration {
    const Type* type;
    bool is_web_record = false;

    uint32 pid = 0;  // this and the rest: packets
    Kind kind = Kind::push;
    const char* entry = nullptr;  // name in the id table, where it isn't the class's without "P_"
    Packet* (*make)() = nullptr;  // null: IdOnly
};

const std::vector<Declaration>& Declarations();

// Ids are unique per direction only. Nothing when no packet has this one.
std::unique_ptr<Packet> MakePacket(uint32 pid, bool to_server);

// The packet's name in its id table, for log lines: "Select_REQ". Without one, "21/1402".
std::string EntryName(uint32 pid, bool to_server);

template <class T>
constexpr Declaration Declare() {
    Declaration declaration{&TypeOf<T>::value, std::is_base_of_v<WebRecord, T>};
    if constexpr (requires { T::kPid; }) declaration.pid = T::kPid;
    if constexpr (requires { T::kEntry; }) declaration.entry = T::kEntry;
    if constexpr (std::is_base_of_v<Packet, T>) {
        declaration.kind = T::kKind;
        declaration.make = []() -> Packet* { return new T; };
    }
    return declaration;
}

struct Register {
    Register(std::initializer_list<Declaration> declarations);
};

}  // namespace packets
