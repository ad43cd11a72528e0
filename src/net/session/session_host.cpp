/*
 * Keeps the session's host and command sink as plain pointers that it doesn't own; the getters
 * throw std::logic_error while theirs is null, so the setters must come first.
 */
#include "net/session/session_host.h"

#include <stdexcept>

namespace session {
namespace {

SessionHost* the_host = nullptr;
CommandSink* the_commands = nullptr;

template <class T>
T& Needed(T* service, const char* missing) {
    return service ? *service : throw std::logic_error(missing);
}

}  // namespace

SessionHost& Host() { return Needed(the_host, "the session has no host"); }
void SetHost(SessionHost* host) { the_host = host; }

CommandSink& Commands() { return Needed(the_commands, "the session has no command sink"); }
void SetCommands(CommandSink* commands) { the_commands = commands; }

}  // namespace session
