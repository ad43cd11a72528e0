#include "net/packets/core/record.h"

namespace packets {

std::string NameOf(const Type& type) {
    // "... [with T = packets::P_TablePot::BET_CHIP]", or with "; ..." behind the type.
    std::string_view text = type.signature;
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.starts_with("packets::")) text.remove_prefix(9);
    std::string name(text);
    for (size_t colons; (colons = name.find("::")) != name.npos;) name.replace(colons, 2, ".");
    return name;
}

std::string_view Field::Name() const {
    // "chip", or "As<int64>(chip)".
    std::string_view name = declared;
    if (name.ends_with(')')) name = name.substr(name.rfind('(') + 1, name.size() - name.rfind('(') - 2);
    return name;
}

bool Archive::VisitInside(const Field& field) {
    if (field.type.width == Width::record) return field.type.fields(field.value, *this);
    for (size_t i = 0; i < field.type.size(field.value); ++i) {
        if (!Visit({"", *field.type.element, field.type.at(field.value, i)})) return false;
    }
    return true;
}

}  // namespace packets
