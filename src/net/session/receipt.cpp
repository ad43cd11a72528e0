#include "net/session/receipt.h"

namespace session {
namespace {

std::vector<Receipt>& Listed() {
    static std::vector<Receipt> rows;
    return rows;
}
std::map<packets::uint32, Receipt>& Expected() {
    static std::map<packets::uint32, Receipt> rows;  // by the packet
    return rows;
}

}  // namespace

Receipts::Receipts(std::initializer_list<Receipt> rows) {
    for (const Receipt& row : rows) {
        if (std::ranges::count(Listed(), row.id, &Receipt::id) > 0)
            throw std::logic_error("two receive rows for " + row.Name());
        Listed().push_back(row);
    }
}

void ExpectPacket(const Receipt& usual) { Expected().emplace(usual.packet, usual); }

// Complete once the program has started.
const std::vector<Receipt>& AllReceipts() {
    static const std::vector<Receipt> all = [] {
        std::vector<Receipt> rows = Listed();
        for (const auto& [packet, row] : Expected())
            if (std::ranges::count(Listed(), packet, &Receipt::packet) == 0) rows.push_back(row);
        return rows;
    }();
    return all;
}

const Receipt* FindReceipt(packets::uint16 segment, packets::uint16 offset) {
    static const std::map<packets::uint32, const Receipt*> by_id = [] {
        std::map<packets::uint32, const Receipt*> result;
        for (const Receipt& row : AllReceipts()) result[row.id] = &row;
        return result;
    }();
    const auto found = by_id.find(packets::Pid(segment, offset));
    return found == by_id.end() ? nullptr : found->second;
}

std::string Receipt::Name() const { return packets::NameOf({.signature = signature}); }

std::string Receipt::CommandName() const {
    if (start != Start::command) return {};
    return command ? command : "Cmd_" + Name();
}

std::string Receipt::LabelText() const {
    std::string text = label;
    if (const size_t place = text.find("{}"); place != text.npos) text.replace(place, 2, Name());
    return text;
}

}  // namespace session
