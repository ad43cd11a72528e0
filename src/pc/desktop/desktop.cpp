/*
 * Holds the desktop and the host that the getters hand out. A DesktopScope sets both and clears
 * both at its end.
 */
#include "pc/desktop/desktop.h"

#include <stdexcept>

namespace pc {
namespace {

Desktop* current_desktop = nullptr;
WindowHost* current_host = nullptr;

template <class Service>
Service& Required(Service* service) {
    if (!service) throw std::logic_error("A window was asked for outside a DesktopScope");
    return *service;
}

}  // namespace

DesktopScope::DesktopScope(Desktop& desktop, WindowHost& host) {
    // Throwing here leaves the first scope's pointers alone, since no destructor runs for an
    // unfinished object.
    if (current_desktop) throw std::logic_error("There is a DesktopScope already");
    current_desktop = &desktop;
    current_host = &host;
}

DesktopScope::~DesktopScope() {
    current_desktop = nullptr;
    current_host = nullptr;
}

Desktop& CurrentDesktop() { return Required(current_desktop); }
WindowHost& CurrentWindowHost() { return Required(current_host); }

}  // namespace pc
