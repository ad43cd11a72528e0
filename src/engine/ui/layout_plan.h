#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/layout.h"
#include "engine/ui/layout_reader.h"
#include "engine/ui/members.h"
#include "engine/ui/widget.h"

namespace engine {

// A layout with all names looked up, ready to be built any number of times.
class LayoutPlan {
public:
    // Logs what it can't use, with file and line.
    LayoutPlan(const std::string& name, const LayoutElement& root);

    // Complete, but not active. Nothing when an operation that code waits for is called by nobody.
    Object* Build(Object& parent) const;
    bool StartsActive() const { return nodes_[0].active; }

    // What no node of the layout fills, although it doesn't say that it leaves it out.
    std::vector<Layouts::Unbound> unbound;

private:
    struct Setting {
        size_t component;
        const Members::Field* field;
        std::string value;
    };
    struct EventCall {
        size_t component;
        Widget::Binding binding;
        std::optional<std::pair<size_t, size_t>> target;  // node and component
        std::string place;
    };
    struct Node {
        std::string name;
        std::vector<std::string> lacks;  // members that it needs no node for
        size_t parent = 0;
        bool active = true;
        Placement place;
        int order = 0;
        Vec2 size{-1, -1};       // what the layout gives; below 0 nothing
        bool fit_width = false;  // to its content, once
        bool fit_height = false;
        std::vector<const ClassInfo*> classes;
        std::vector<const Members*> members;
        std::vector<Setting> settings;
        std::vector<EventCall> events;
    };
    struct Bound {
        size_t owner, component;
        const Members::Field* field;
        size_t target;
    };

    void Add(const LayoutElement& element, size_t parent, bool in_container);
    void AddClasses(Node& node, const LayoutElement& element);
    void AddClass(Node& node, const ClassInfo& info);
    static void ReadLacks(Node& node, const LayoutElement& element);
    void ReadPlace(Node& node, const LayoutElement& element, bool in_container);
    static bool FollowContent(Node& node, std::string_view setting);
    void ReadAttribute(size_t index, const LayoutElement& element, const std::string& key,
                       const std::string& value, bool in_container);
    void ReadEvents(size_t index, size_t component, const LayoutElement& element, const std::string& event,
                    std::string_view calls);
    void BindName(size_t index);
    bool IsBound(size_t node, size_t component, const Members::Field& field) const;
    void FindUnbound();
    bool CallsAllNeeded(const std::vector<Object*>& objects) const;

    std::string name_;
    std::string place_;
    bool ignored_;             // by a container in which it is built
    std::vector<Node> nodes_;  // parents before children
    std::vector<Bound> bound_;
    mutable std::set<std::string> told_;  // operations that are nowhere
};

}  // namespace engine
