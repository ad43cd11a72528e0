#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class ClassInfo;

// One element of a layout, after the parts that it is made of were put in.
struct LayoutElement {
    std::string name;
    std::vector<std::pair<std::string, std::string>> attributes;
    std::vector<LayoutElement> children;
    std::shared_ptr<const std::string> file;
    int line = 0;
    bool expanded = false;                  // its parts were put in
    std::vector<const ClassInfo*> classes;  // besides those that it names

    const std::string* Find(std::string_view attribute) const;
    std::string Get(std::string_view attribute) const;
    void Set(std::string_view attribute, std::string value);  // over an older value
    std::string Place() const;                                // "shop/ShopPopup.xml:12"
};

// Reads layout files and puts layouts into each other: an element with the name of a layout stands for that
// layout. See content/layouts/README.md.
class LayoutReader {
public:
    explicit LayoutReader(
        std::function<std::optional<std::string>(const std::string& name, std::string& file)> find);
    ~LayoutReader();

    // Nothing when there is no such layout, or when it is no XML.
    std::optional<LayoutElement> Read(const std::string& name);
    static std::optional<LayoutElement> Parse(std::string_view xml, std::string file);

private:
    struct Parameters;
    const LayoutElement* Load(const std::string& name);
    void Expand(LayoutElement& element, std::vector<std::string>& inside);

    std::function<std::optional<std::string>(const std::string&, std::string&)> find_;
    std::map<std::string, std::optional<LayoutElement>, std::less<>> loaded_;
};

}  // namespace engine
