/*
 * Builds a page for a component class out of its reflected members alone. Build makes the heading
 * and the frame, and AddMembers goes through the fields that are references and the operations.
 * Topic pairs a button's field with the operation it calls, AddReference picks an element by the
 * class of the target, and what fits no widget goes to AddPart, which may come back to AddMembers
 * one level down. Each level gathers its elements in its own Groups, and Put then adds them to the
 * content in a fixed order.
 */
#include "engine/ui/automatic_layout.h"

#include "engine/ui/members.h"

namespace engine {
namespace {

using Attributes = std::vector<std::pair<std::string, std::string>>;
using Elements = std::vector<LayoutElement>;

// So many are made for a list of references: a table has up to nine seats.
constexpr int kListed = 9;
// Parts open at depths 0 and 1, and from 2 on they are only a named box. This also ends the
// recursion where classes refer to each other. The entries of a list count one level more: on the
// page itself they still open, but a list inside a part shows closed boxes.
constexpr int kDeepest = 2;

LayoutElement Make(std::string name, Attributes attributes, Elements children = {}) {
    static const auto file = std::make_shared<const std::string>("automatic layout");
    return {std::move(name), std::move(attributes), std::move(children), file, 0, true, {}};
}

// "mBtnBuyIn" and "OnClickBuyIn" both are about "buy in".
std::string Topic(std::string_view name) {
    std::vector<std::string> words;
    for (const char c : name) {
        // A capital after another capital starts no word, so "mIDText" gives "m" and "IDText". The
        // look at the last letter needs every word to have one, which is why an empty word is
        // dropped at once.
        const bool starts =
            words.empty() || (std::isupper(c) && !std::isupper(words.back().back())) || c == '_';
        if (starts) words.emplace_back();
        if (c != '_') words.back() += c;
        if (words.back().empty()) words.pop_back();
    }
    for (std::string& word : words)
        std::transform(word.begin(), word.end(), word.begin(),
                       [](unsigned char c) { return std::tolower(c); });
    // Only leading words are dropped, and the last word stays: "mButton" is about "button", while
    // "mBuyInBtn" keeps its "btn" and doesn't match "OnClickBuyIn".
    static const std::set<std::string, std::less<>> kKinds{
        "m",      "on", "click", "btn",   "button", "text", "txt",    "label", "img", "image",    "toggle",
        "slider", "go", "obj",   "input", "field",  "list", "object", "rect",  "tr",  "transform"};
    while (words.size() > 1 && kKinds.contains(words.front())) words.erase(words.begin());
    std::string topic;
    for (const std::string& word : words) topic += (topic.empty() ? "" : " ") + word;
    return topic;
}

std::string Caption(std::string_view name) {
    std::string caption = Topic(name);
    if (!caption.empty())
        caption[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(caption[0])));
    return caption;
}

LayoutElement Label(const std::string& text, const std::string& style) {
    return Make("Text", {{"text", text},
                         {"style", style},
                         {"align", "centre middle"},
                         {"smallest", "12"},
                         {"inset", "14 0"}});
}

LayoutElement Captioned(const std::string& caption, LayoutElement value) {
    value.Set("weight", "1");
    LayoutElement text =
        Make("Text", {{"text", caption}, {"style", "label"}, {"width", "190"}, {"ellipsis", "true"}});
    return Make("Row", {{"spacing", "12"}}, {std::move(text), std::move(value)});
}

LayoutElement Framed(LayoutElement value) {
    value.Set("inset", "8");
    return Make("Surface", {{"style", "well"}, {"height", "96"}}, {std::move(value)});
}

class Builder {
public:
    LayoutElement Build(const ClassInfo& info) {
        Elements content{Make("Text", {{"text", info.Name()}, {"style", "heading"}, {"ellipsis", "true"}})};
        AddMembers(info, content, 0);
        LayoutElement column = Make("Column", {{"padding", "24"}, {"spacing", "12"}}, std::move(content));
        // Scrolling is the business of another module, which a program may do without.
        if (const ClassInfo* const scroll = ClassInfo::Find("ScrollView")) {
            for (const auto& [key, value] : Attributes{{"name", "content"}, {"anchor", "top"}})
                column.Set(key, value);
            column = Make("Node", {}, {std::move(column)});
            column.classes.push_back(scroll);
        }
        // A stack is as high as its content, where it becomes the row of a list.
        LayoutElement page = Make("Stack", {{"style", "screen"}}, {std::move(column)});
        // The class goes on the outermost element, so that all its members lie below it. The
        // layout keeps a pointer to the class, which has to outlive it.
        page.classes.push_back(&info);
        return page;
    }

private:
    // What a page shows, from its top to its end.
    struct Groups {
        Elements pictures, texts, controls, parts, objects, buttons;
    };
    // How widgets are shown, by the first of these classes that they are.
    enum class Name { None, Beside, Inside };
    struct Kind {
        std::string_view class_name;
        Elements Groups::*group;
        Name name;
        Attributes attributes;
    };

    // The first match counts, so the order matters: a class that is both a Button and a Control
    // gets the button's row. Put a narrower class before a wider one; Widget comes last, to take
    // the widgets that nothing above it took.
    static const std::vector<Kind>& Kinds() {
        static const std::vector<Kind> kinds{
            {"Text", &Groups::texts, Name::Beside, {{"text", "–"}}},
            {"Image", &Groups::pictures, Name::None, {}},
            {"Toggle", &Groups::buttons, Name::Inside, {{"style", "key"}, {"height", "56"}}},
            {"Button", &Groups::buttons, Name::Inside, {{"style", "button"}, {"height", "56"}}},
            {"Control", &Groups::controls, Name::Beside, {{"height", "56"}}},
            {"ScrollView", &Groups::parts, Name::None, {{"style", "panel"}, {"height", "360"}}},
            {"Widget", &Groups::objects, Name::None, {{"height", "44"}}}};
        return kinds;
    }

    void AddMembers(const ClassInfo& info, Elements& content, int depth) {
        const Members* const members = Members::Of(info);
        if (!members) return;
        std::map<std::string, std::string> operations;  // by topic
        // Of two operations with the same topic the later one stays here. The other finds no
        // field, and so gets a button of its own below.
        for (const Members::Call& call : members->calls) operations[Topic(call.name)] = call.name;

        Groups groups;
        std::set<std::string> called;
        for (const Members::Field& field : members->fields) {
            if (!field.type->IsReference()) continue;
            const ClassInfo* const target = field.type->target();
            if (target) Members::Of(*target);  // a class knows its base from its first component on
            const auto operation = operations.find(Topic(field.name));
            // Only a button takes the operation. A text "mTxtBuyIn" has the same topic as
            // "OnClickBuyIn", but leaves it free for a button.
            const bool calls = operation != operations.end() && target && target->Is("Button");
            if (calls) called.insert(operation->second);
            const std::string click = calls ? operation->second : "", caption = Caption(field.name);
            // Other references count as lists: "mSeats" becomes nine elements, captioned "Seats 1"
            // to "Seats 9". All of them carry the field's name, and the same operation if there is
            // one.
            if (field.type->kind == FieldType::Kind::Reference)
                AddReference(groups, {field.name, caption, click}, target, depth);
            else
                for (int i = 1; i <= kListed; ++i)
                    AddReference(groups, {field.name, caption + " " + std::to_string(i), click}, target,
                                 depth + 1);
        }
        // Comes after all fields, when it is known which operations have a button already.
        for (const Members::Call& call : members->calls)
            if (!called.contains(call.name)) AddButton(groups, call.name);
        Put(content, groups);
    }

    static void AddButton(Groups& groups, const std::string& operation) {
        groups.buttons.push_back(
            Make("Button", {{"name", operation}, {"click", operation}, {"style", "button"}, {"height", "56"}},
                 {Label(Caption(operation), "button-small")}));
    }

    struct Named {
        std::string name, caption, click;
    };

    void AddReference(Groups& groups, const Named& named, const ClassInfo* target, int depth) {
        const auto& kinds = Kinds();
        const auto kind = std::find_if(kinds.begin(), kinds.end(),
                                       [&](const Kind& k) { return target && target->Is(k.class_name); });
        // A field without a known target matches no kind either, and ends as a closed box.
        if (kind == kinds.end()) return AddPart(groups, named, target, depth);

        LayoutElement element = Make("Node", kind->attributes);
        element.Set("name", named.name);
        // No object can be made of an abstract class, so a plain column with the field's name
        // stands in its place.
        if (target->IsAbstract())
            element.name = "Column";
        else
            element.classes.push_back(target);
        if (!named.click.empty()) element.Set("click", named.click);
        if (kind->name == Name::Inside) element.children.push_back(Label(named.caption, "button-small"));
        // Wrapping comes last: from here on `element` is the row or frame around the widget, and a
        // name, class or click set now would miss the widget.
        if (kind->name == Name::Beside) element = Captioned(named.caption, std::move(element));
        if (kind->class_name == "Image") element = Framed(std::move(element));
        (groups.*kind->group).push_back(std::move(element));
    }

    // A plain object, or another component with members of its own.
    void AddPart(Groups& groups, const Named& named, const ClassInfo* target, int depth) {
        const bool open = target && depth < kDeepest;
        LayoutElement element =
            open ? Make("Column", {{"style", "panel"}, {"padding", "16"}, {"spacing", "10"}},
                        {Make("Text", {{"text", named.caption}, {"style", "strong"}})})
                 : Make("Surface", {{"style", "pill"}, {"height", "44"}}, {Label(named.caption, "small")});
        element.Set("name", named.name);
        // A closed box carries its class too; only the members below it are left out.
        if (target && !target->IsAbstract()) element.classes.push_back(target);
        if (open) AddMembers(*target, element.children, depth + 1);
        (open ? groups.parts : groups.objects).push_back(std::move(element));
    }

    static void Put(Elements& content, Groups& groups) {
        // Moves the items out, so the groups are used up afterwards. An empty group adds no
        // container, and so no gap; the order of the calls below is the order on the page.
        const auto put = [&](const char* container, const char* columns, Elements& items) {
            if (items.empty()) return;
            LayoutElement element = Make(container, {{"spacing", "10"}}, std::move(items));
            if (*columns) element.Set("columns", columns);
            content.push_back(std::move(element));
        };
        put("Grid", "6", groups.pictures);
        put("Column", "", groups.texts);
        put("Column", "", groups.controls);
        put("Column", "", groups.parts);
        put("Grid", "3", groups.objects);
        put("Grid", "3", groups.buttons);
    }
};

}  // namespace

LayoutElement AutomaticLayout(const ClassInfo& info) { return Builder().Build(info); }

}  // namespace engine
