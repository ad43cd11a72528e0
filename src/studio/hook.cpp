/*
 * Keeps the list of all joints and guards each against a second receiver.
 */
#include "studio/hook.h"

#include <stdexcept>
#include <string>

#include "studio/debug.h"

namespace studio {
namespace {

// A static inside the function is made at its first use, so joints in other files can register
// during program start in whatever order.
std::vector<const Joint*>& Joints() {
    static std::vector<const Joint*> joints;
    return joints;
}

}  // namespace

Joint::Joint(const char* name) : name_(name) { Joints().push_back(this); }

const std::vector<const Joint*>& Joint::All() { return Joints(); }

void Joint::Connect() {
    if (std::exchange(connected_, true)) throw std::logic_error(std::string(name_) + " has two receivers");
}

void Joint::LogOpen() const { QNDebug::Log("Hook", "{} has no receiver", name_); }

}  // namespace studio
