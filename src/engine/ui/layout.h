// Screens from XML files: content/layouts/NAME.xml says what the class or part NAME looks like. The README of
// that folder explains the files.
//
//   Ref<BuyInPopup> popup = Layouts::Build<BuyInPopup>(layer);
//   Ref<Object> row = Layouts::Build("FriendRow", list);
//
// A component class without a file gets an automatic layout that shows everything it exposes. So does one
// whose file is broken; the log then says where.
#pragma once
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/object.h"

namespace engine {

class Layouts {
public:
    // By the name of a layout or component class. Its hooks run once it is complete, unless it is to stay
    // inactive. An unknown name is logged with those most like it, and gives nothing.
    static Ref<Object> Build(std::string_view name, Object& parent, bool active = true);
    template <class T>
    static Ref<T> Build(Object& parent, bool active = true);
    // In a later frame. `done` comes exactly once, with nothing when the name is unknown or the parent gone.
    static void BuildLater(std::string name, Object& parent, std::function<void(Ref<Object>)> done);

    static bool Exists(std::string_view name);
    static std::vector<std::string> Names();  // of layouts and of classes that can have one
    static std::vector<std::string> Nearest(std::string_view name, size_t count = 3);

    // The exposed members that the layouts loaded so far have no node for.
    struct Unbound {
        std::string layout, class_name, member;
    };
    static const std::vector<Unbound>& LeftUnbound();

    // Layouts of this kind come first: those in the folder "pc", for example.
    static void SetVariant(std::string folder);
    // Another folder of layouts, looked through before those added earlier.
    static void AddFolder(const std::filesystem::path& folder);
    // Reads all files anew when they are next needed.
    static void Forget();
};

template <class T>
Ref<T> Layouts::Build(Object& parent, bool active) {
    const Ref<Object> built = Build(Exposed::ClassOf<T>().FullName(), parent, active);
    return built ? built->GetBelow<T>(true) : Ref<T>();
}

}  // namespace engine
