#include "net/packets/core/log_text.h"

#include "net/packets/core/json.h"

namespace packets {
namespace {

class Printer final : public Archive {
public:
    Printer() : Archive(Use::kShows) {}

    bool Visit(const Field& field) override {
        if (!text.ends_with('{') && !text.ends_with('[')) text += ", ";
        if (!field.Name().empty()) text.append(field.Name()) += ": ";
        PrintValue(field);
        return true;
    }

    std::string text;

private:
    void PrintValue(const Field& field) {
        if (field.mark == Field::kSecret) {
            text += "***";
        } else if (!field.value) {
            text += "unset";
        } else if (field.type.width == Width::record || field.type.width == Width::list) {
            const bool is_list = field.type.width == Width::list;
            text += is_list ? '[' : '{';
            VisitInside(field);
            text += is_list ? ']' : '}';
        } else if (field.type.members_text) {
            text += EnumToText(field.type.members_text, ToJson(field).get<int64>());
        } else {
            text += engine::JsonText(ToJson(field));
        }
    }
};

}  // namespace

std::string LogText(const Type& type, const void* record) {
    Printer printer;
    printer.text = NameOf(type) + '{';
    type.fields(const_cast<void*>(record), printer);  // changes nothing
    return printer.text + '}';
}

}  // namespace packets
