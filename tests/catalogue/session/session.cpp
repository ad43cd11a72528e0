/*
 * Puts the session's two tables into words. The rows are copied and sorted by packet, so that the
 * output doesn't depend on the order in which the tables were filled. Receipts are written almost
 * as they are, while a request's rule is told by three helpers, of which DescribeReply looks up
 * the receipt that takes the answer.
 */
#include <nlohmann/json.hpp>

#include "net/session/receipt.h"
#include "net/session/request_rule.h"
#include "tests/catalogue/catalogue.h"

// What the session does with packets and requests: the sections "receive" and "requests".
namespace session {
namespace {

using Json = nlohmann::ordered_json;

// Takes its rows by value, so the caller's table keeps its order. Rows with equal keys stay in the
// order they had.
template <class Row, class Key>
std::vector<Row> Sorted(std::vector<Row> rows, Key key) {
    std::stable_sort(rows.begin(), rows.end(), [&](const Row& a, const Row& b) { return key(a) < key(b); });
    return rows;
}

Json DescribeReceipt(const Receipt& row) {
    constexpr const char* kStarts[] = {"command", "list", "drop", "empty", "never"};
    return {{"segment", row.Segment()},
            {"offset", row.Offset()},
            {"packet", row.Name()},
            {"command", row.CommandName()},
            {"hides_overlay", row.hides_overlay},
            {"start", kStarts[size_t(row.start)]},
            {"label", row.LabelText()}};
}

// A wait of 0 seconds means no overlay, whatever the other members say. Otherwise the text is, for
// example, "image, not on PC".
std::string DescribeOverlay(const RequestRule& rule) {
    if (rule.seconds == 0) return "none";
    return std::string(rule.image ? "image" : "no image") + (rule.on_pc ? "" : ", not on PC");
}

std::string DescribeRelay(const RequestRule& rule) {
    if (rule.relayed == kAnyWindow) return "any window";
    std::string text;
    // The windows are bits of one mask: kTable and kSlot together give "table+slot". The value for
    // any window is told apart before this.
    for (const auto& [window, name] : {std::pair(kTable, "table"), {kPopup, "popup"}, {kSlot, "slot"}}) {
        if (rule.relayed & window) text += (text.empty() ? "" : "+") + std::string(name);
    }
    return text.empty() ? "none" : text;
}

std::string DescribeReply(const RequestRule& rule) {
    if (rule.reply == 0) return "none";
    // The first receipt with the reply's id decides. A rule that restores is told so even if the
    // receipt has a handler of its own, and "unknown" means that no receipt has this id.
    for (const Receipt& row : AllReceipts()) {
        if (row.packet != rule.reply) continue;
        const char* way = rule.restores ? "restores " : row.then_handler ? "custom " : "handler ";
        return way + row.Name();
    }
    return "unknown";
}

const catalogue::Section receive("receive", [] {
    Json list = Json::array();
    for (const Receipt& row : Sorted(AllReceipts(), [](const Receipt& one) { return one.id; }))
        list.push_back(DescribeReceipt(row));
    return list;
});

const catalogue::Section requests("requests", [] {
    Json list = Json::array();
    for (const RequestRule& rule :
         Sorted(AllRequestRules(), [](const RequestRule& one) { return one.packet; }))
        list.push_back({{"name", rule.name},
                        {"packet", rule.PacketName()},
                        {"wait", rule.seconds},
                        {"overlay", DescribeOverlay(rule)},
                        {"relay", DescribeRelay(rule)},
                        {"reply", DescribeReply(rule)}});
    return list;
});

}  // namespace
}  // namespace session
