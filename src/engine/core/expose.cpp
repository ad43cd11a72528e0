/*
 * Keeps the register of component classes and answers questions about their names, bases and
 * members. Each ClassInfo enters itself when it is constructed, while its base is filled in later,
 * as a component is being built. Name checks and member visits then follow that chain.
 */
#include "engine/core/expose.h"

#include <cxxabi.h>

#include "engine/core/component.h"

namespace engine {
namespace {

std::vector<const ClassInfo*>& Classes() {
    // Local to the function so that it exists before the first ClassInfo, whichever source file's
    // static members are initialized first.
    static std::vector<const ClassInfo*> all;
    return all;
}

}  // namespace

std::string FullName(const std::type_info& type) {
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : type.name();
}

std::string ShortName(const std::type_info& type) {
    const std::string full = FullName(type);
    // In "engine::Text" the last colons are at 6, so the short name starts at 8.
    const size_t colon = full.rfind("::");
    return colon == std::string::npos ? full : full.substr(colon + 2);
}

ClassInfo::ClassInfo(const std::type_info& type, Component* (*make)(), uint32_t hooks, Visit visit)
    : type_(type),
      full_name_(engine::FullName(type)),
      name_(ShortName(type)),
      make_(make),
      hooks_(hooks),
      visit_(visit) {
    Classes().push_back(this);
}

const ClassInfo& ClassInfo::OfComponent() {
    static const ClassInfo info(typeid(Component), nullptr, 0, [](Component&, MemberVisitor&) {});
    return info;
}

bool ClassInfo::Is(std::string_view class_name) const {
    for (const ClassInfo* info = this; info; info = info->base_)
        if (info->name_ == class_name || info->full_name_ == class_name) return true;
    return false;
}

std::unique_ptr<Component> ClassInfo::Make() const { return std::unique_ptr<Component>(make_()); }

void ClassInfo::VisitMembers(Component& component, MemberVisitor& visitor) {
    component.GetClass().VisitFrom(component, visitor);
}

void ClassInfo::VisitFrom(Component& component, MemberVisitor& visitor) const {
    if (base_) base_->VisitFrom(component, visitor);
    visit_(component, visitor);
}

const ClassInfo* ClassInfo::Find(std::string_view name) {
    const ClassInfo* found = nullptr;
    for (const ClassInfo* info : Classes()) {
        if (info->full_name_ == name) return info;
        if (info->name_ != name) continue;
        // A second class with the same short name makes it ambiguous, and neither is returned.
        if (found) return nullptr;
        found = info;
    }
    return found;
}

std::vector<const ClassInfo*> ClassInfo::All() { return Classes(); }

ClassLink::ClassLink(Component& component, const ClassInfo& info) {
    // Runs once per exposed class of the object, base first. For B derived from A, A's link leaves
    // class_ at A; B's then takes A as its base and sets class_ to B.
    info.base_ = component.class_;
    component.class_ = &info;
}

}  // namespace engine
