#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <variant>
#include <vector>

#include "engine/core/for_each.h"
#include "engine/core/member.h"

// EXPOSE(Class, members...) inside a component lists the members that a layout may fill or call: references
// to widgets and objects, settings, operations and routines. From that list come the binding of a layout's
// named nodes, the settings a layout gives, buttons and animation events that call an operation by name,
// copies, the inspector and the automatic layout.
//
//     class BuyInPopup : public TablePopup {
//         Ref<Text> mTextAmount;
//         float countdownStep = 0.1f;
//         void OnClickOk();
//         EXPOSE(BuyInPopup, mTextAmount, countdownStep, OnClickOk)
//     };
//
// EXPOSE_NEEDED(operations...) lists operations that code waits for and only content can call: a layout that
// leaves one unbound fails to load. The members of the base class are exposed as well.
namespace engine {

class Component;

// "engine::Text" and "Text".
std::string FullName(const std::type_info& type);
std::string ShortName(const std::type_info& type);

// A component class as layouts know it.
class ClassInfo {
public:
    using Visit = void (*)(Component&, MemberVisitor&);

    ClassInfo(const std::type_info& type, Component* (*make)(), uint32_t hooks, Visit visit);

    const std::type_info& Type() const { return type_; }
    const std::string& Name() const { return name_; }
    // With its namespaces: slot machines reuse each other's class names.
    const std::string& FullName() const { return full_name_; }
    const ClassInfo* Base() const { return base_; }
    // By its own name or that of a class it derives from.
    bool Is(std::string_view class_name) const;
    bool IsAbstract() const { return !make_; }
    uint32_t Hooks() const { return hooks_; }
    std::unique_ptr<Component> Make() const;

    // All exposed members, those of the base classes first.
    static void VisitMembers(Component& component, MemberVisitor& visitor);

    // By full name, or by short name where only one class has it.
    static const ClassInfo* Find(std::string_view name);
    static std::vector<const ClassInfo*> All();
    static const ClassInfo& OfComponent();

private:
    friend struct ClassLink;
    void VisitFrom(Component& component, MemberVisitor& visitor) const;

    const std::type_info& type_;
    std::string full_name_;
    std::string name_;
    Component* (*make_)();
    uint32_t hooks_;
    Visit visit_;
    // The nearest exposed base class, known once a component of this class has been made.
    mutable const ClassInfo* base_ = nullptr;
};

// Tells a component under construction its class, from the base classes down.
struct ClassLink {
    ClassLink(Component& component, const ClassInfo& info);
};

// The hooks that a class overrides, so that the engine calls no empty ones.
enum Hook : uint32_t {
    kFrame = 1,
    kFixedFrame = 2,
    kLateFrame = 4,
    kDraw = 8,
    kDrawEnd = 16,
    kPose = 32,
};

struct Exposed {
    template <class T>
    static const ClassInfo& Info() {
        static const ClassInfo info(typeid(T), Maker<T>(), HooksOf<T>(), &Visit<T>);
        return info;
    }

    // The class itself, or the nearest exposed one that it derives from.
    template <class T>
    static const ClassInfo& ClassOf() {
        if constexpr (std::is_same_v<T, Component>)
            return ClassInfo::OfComponent();
        else
            return T::own_class_;
    }

    template <class T, class Member>
    static void Item(T& self, MemberVisitor& visitor, const char* name, Member member) {
        if constexpr (std::is_member_function_pointer_v<Member>)
            visitor.Operation(name, MakeOperation(self, name, member));
        else
            visitor.Field(name, TypeOf(self.*member), &(self.*member));
    }

    template <class T>
    static uint32_t HooksOf() {
        uint32_t hooks = 0;
        if (!std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>) hooks |= kFrame;
        if (!std::is_same_v<decltype(&T::OnFixedFrame), void (Component::*)()>) hooks |= kFixedFrame;
        if (!std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>) hooks |= kLateFrame;
        if (!std::is_same_v<decltype(&T::OnPose), void (Component::*)()>) hooks |= kPose;
        if (!std::is_same_v<decltype(&T::OnDraw), void (Component::*)(class Canvas&)>) hooks |= kDraw;
        if (!std::is_same_v<decltype(&T::OnDrawEnd), void (Component::*)(class Canvas&)>) hooks |= kDrawEnd;
        return hooks;
    }

private:
    template <class T>
    static void Visit(Component& component, MemberVisitor& visitor) {
        static_cast<T&>(component).VisitOwnMembers(visitor);
    }
    template <class T>
    static Component* (*Maker())() {
        if constexpr (std::is_abstract_v<T> || !std::is_default_constructible_v<T>)
            return nullptr;
        else
            return []() -> Component* { return new T; };
    }
};

}  // namespace engine

#define EXPOSE_ITEM(Class, member) ::engine::Exposed::Item(*this, visitor, #member, &Class::member);

#define EXPOSE(Class, ...)                                                                  \
private:                                                                                    \
    friend struct ::engine::Exposed;                                                        \
    void VisitOwnMembers([[maybe_unused]] ::engine::MemberVisitor& visitor) {               \
        FOR_EACH(EXPOSE_ITEM, Class, __VA_ARGS__)                                           \
    }                                                                                       \
    inline static const ::engine::ClassInfo& own_class_ = ::engine::Exposed::Info<Class>(); \
    [[no_unique_address]] struct Class##Link : ::engine::ClassLink {                        \
        using ClassLink::ClassLink;                                                         \
    } class_link_{*this, own_class_};

#define EXPOSE_NEEDED(...) \
public:                    \
    std::string_view NeededOperations() const override { return #__VA_ARGS__; }
