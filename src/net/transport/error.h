/*
 * Holds the transport's error codes in a single list, which is expanded twice: into the
 * enumerators of _e_error and into the cases of ToString. An entry added to the list thus gets its
 * number and its text together, and the two can't drift apart. The macros are undefined after
 * their last use and don't reach the files that include this one.
 */
#pragma once

#include <string_view>

namespace transport {

#define TRANSPORT_ERRORS(X)                                                 \
    X(no_error, 0)                                                          \
    X(ER_NETWORK_NULL, -1001)                                               \
    X(ER_ALREADY_CONNECT, -1002)                                            \
    X(ER_CONNECT_EXCEPT, -1003)                                             \
    X(call_Receive_fail, -1004)                                             \
    X(send_scramble_fail, -1005) /* the frame would be too long */          \
    X(send_scramble_critical, -1006)                                        \
    X(connect_wait_timeout, -1007)                                          \
    X(ls_disconnect_by_ping, -1008)                                         \
    X(send_make, -1009) /* the packet could not be written */               \
    X(except_Connect_func, -1104)                                           \
    X(except_Receive_func, -1105)                                           \
    X(except_Send_func, -1106)                                              \
    X(except_OnConnect_func, -1107)                                         \
    X(except_get_ip_address_func, -1108)                                    \
    X(except_ConnectAsync_func, -1109)                                      \
    X(except_OnSend_func, -1110)                                            \
    X(except_OnRecv_func, -1111)                                            \
    X(except_domain_to_ip_fail, -1112) /* the address is no IPv4 address */ \
    X(relay_already_created, -1200)                                         \
    X(relay_no_gc, -1201)                                                   \
    X(relay_disconnect_by_ls, -1202)                                        \
    X(relay_already_connected, -1203)                                       \
    X(relay_no_connected, -1204)                                            \
    X(relay_disconnect_by_ping, -1205)                                      \
    X(not_connected, -2001)

// What the operations of the transport return. Not all of these occur.
enum class _e_error {
// X(send_make, -1009) becomes `send_make = -1009,`.
#define TRANSPORT_ERROR(name, value) name = value,
    TRANSPORT_ERRORS(TRANSPORT_ERROR)
#undef TRANSPORT_ERROR
};

constexpr std::string_view ToString(_e_error error) {
    switch (error) {
// #name turns the enumerator into a literal, so the returned view stays valid for the whole run:
// send_make gives "send_make".
#define TRANSPORT_ERROR(name, value) \
    case _e_error::name:             \
        return #name;
        TRANSPORT_ERRORS(TRANSPORT_ERROR)
#undef TRANSPORT_ERROR
    }
    // Reached only by a number cast to _e_error that the list doesn't hold, such as -1.
    return "unknown";
}
#undef TRANSPORT_ERRORS

}  // namespace transport
