/*
 * Works out what a component class exposes by making one sample of it and letting a Collector
 * visit the sample's members. Members::Of does this at the first request for a class and then
 * returns the same object, so its pointers stay valid.
 */
#include "engine/ui/members.h"

#include "engine/ui/widget.h"

namespace engine {
namespace {

class Collector : public MemberVisitor {
public:
    Collector(Members& members, Component& component) : members_(members), component_(component) {}

    void Field(const char* name, const FieldType& type, void* field) override {
        std::string written = name;
        // A field style_ is found as "style", but a reference keeps its name unchanged, underscore
        // included.
        if (!type.IsReference() && written.ends_with('_')) written.pop_back();
        // Measured from the Component base, as Field::In adds it to a Component pointer again. It
        // fits only objects of the sample's class.
        members_.fields.push_back(
            {std::move(written), &type, static_cast<char*>(field) - reinterpret_cast<char*>(&component_)});
    }
    void Operation(const char* name, const engine::Operation& operation) override {
        members_.calls.push_back({name, operation.takes});
    }

private:
    Members& members_;
    Component& component_;
};

// The last one of a name is that of the most derived class.
template <class Items>
const typename Items::value_type* FindLast(const Items& items, std::string_view name) {
    const auto found =
        std::find_if(items.rbegin(), items.rend(), [&](const auto& i) { return i.name == name; });
    return found == items.rend() ? nullptr : &*found;
}

}  // namespace

const Members* Members::Of(const ClassInfo& info) {
    // Never freed: a component may outlive every static of this file.
    static auto& all = *new std::unordered_map<const ClassInfo*, std::unique_ptr<Members>>;
    // Stands before the map access, so that abstract classes leave no entry behind.
    if (info.IsAbstract()) return nullptr;
    std::unique_ptr<Members>& members = all[&info];
    if (!members) {
        members = std::make_unique<Members>();
        members->sample_ = info.Make();
        // Stays null for a class that is no widget; HasEvent then answers false.
        members->widget_ = dynamic_cast<Widget*>(members->sample_.get());
        Collector collector(*members, *members->sample_);
        ClassInfo::VisitMembers(*members->sample_, collector);
    }
    return members.get();
}

const Members::Field* Members::FindField(std::string_view name) const { return FindLast(fields, name); }
const Members::Call* Members::FindCall(std::string_view name) const { return FindLast(calls, name); }
bool Members::HasEvent(std::string_view name) const { return widget_ && widget_->HasEvent(name); }

}  // namespace engine
