/*
 * Looks for declarations of the client that have nothing at their other end, and reads the lists
 * that name the expected ones. Find walks the registries of receipts, request rules, packets,
 * popups and joints, and merges in the results of three separate searches. SourcesText gives such
 * a search the client's code as one plain text. ReadLists turns each listed line into the same End
 * that Find would produce, so the two sides can be compared by simple equality.
 */
#include "tests/open_ends/find/open_ends.h"

#include <sstream>

#include "commands/command_row.h"
#include "engine/base/files.h"
#include "engine/data/text.h"
#include "net/packets/core/declarations.h"
#include "sandbox/server/answers.h"
#include "studio/hook.h"
#include "ui/popup/popup_class.h"

namespace open_ends {
namespace {

using session::Receipt;
using session::RequestRule;

// Whether the packet is a reply that can't be asked for without a handler, which then takes the command's
// place.
bool GoesToHandler(const Receipt& receipt) {
    if (receipt.then_handler) return false;
    const auto hands_over = [&](const RequestRule& rule) {
        return rule.reply == receipt.packet && !rule.restores;
    };
    // First the requests with at least one rule that hands this reply to a handler, then the check
    // that their other rules do so too. If request 5 has two rules and one of them restores, the
    // packet can also come without a handler, and the answer is false. The test for empty is
    // needed because all_of is true when no rule is concerned.
    std::set<packets::uint32> requests;
    for (const RequestRule& rule : session::AllRequestRules())
        if (hands_over(rule)) requests.insert(rule.packet);
    return !requests.empty() && std::ranges::all_of(session::AllRequestRules(), [&](const RequestRule& rule) {
        return !requests.contains(rule.packet) || hands_over(rule);
    });
}

bool IsOpen(const Receipt& receipt) {
    const bool goes_up = receipt.start == Receipt::Start::command || receipt.start == Receipt::Start::list;
    return goes_up && !commands::FindRow(receipt.packet) && !GoesToHandler(receipt);
}

// The client reads it, and nobody waits for it.
bool IsLost(const packets::Declaration& declared) {
    // A receipt of any start counts here, even one that starts nothing: it shows that the packet
    // was thought of.
    return declared.make && declared.kind != packets::Kind::request &&
           std::ranges::count(session::AllReceipts(), declared.pid, &Receipt::packet) == 0;
}

// No rule says how it is sent.
bool HasNoRule(const packets::Declaration& declared) {
    return declared.make && declared.kind == packets::Kind::request &&
           std::ranges::count(session::AllRequestRules(), declared.pid, &RequestRule::packet) == 0;
}

// A build folder elsewhere has only a link to the content.
std::filesystem::path Checkout() { return std::filesystem::canonical(engine::ContentFolder()).parent_path(); }

Listed ReadLine(std::string_view line, std::string feature) {
    // "click Foo: later" has its blank at 5 and its colon at 9, which gives the kind "click", the
    // name "Foo" and the reason "later". Without a colon the name runs to the end and the reason
    // stays empty. The separator includes a blank, so a name such as A::B stays whole. A line
    // without a blank before the colon throws.
    const size_t blank = line.find(' '), colon = std::min(line.find(": "), line.size());
    if (blank >= colon)
        throw std::runtime_error(fmt::format("{}.txt: kind and name, please: {}", feature, line));
    return {{std::string(line.substr(0, blank)), std::string(line.substr(blank + 1, colon - blank - 1))},
            std::move(feature),
            std::string(engine::Trim(line.substr(std::min(colon + 1, line.size()))))};
}

}  // namespace

std::string SourcesText(const std::function<bool(const std::string& file)>& wanted) {
    std::string text;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Checkout() / "src")) {
        const std::filesystem::path file = entry.path();
        if ((file.extension() != ".h" && file.extension() != ".cpp") || !wanted(file)) continue;
        std::istringstream lines(engine::ReadFile(file).value());
        // The line break is put back because searches in this text recognise declarations and
        // closing braces by where a line starts.
        for (std::string line; std::getline(lines, line);) text += line.substr(0, line.find("//")) + '\n';
        // A search for a lone closing brace that starts in this file ends here at the latest, and
        // doesn't run on into the next one.
        text += "}\n";
    }
    return text;
}

std::set<End> Find() {
    std::set<End> ends = FindUnboundClicks();
    ends.merge(FindKeepersOfPlayers());
    ends.merge(FindUncalled());
    for (const Receipt& receipt : session::AllReceipts())
        if (IsOpen(receipt)) ends.insert({"receive", receipt.Name()});
    for (const packets::Declaration& declared : packets::Declarations()) {
        if (IsLost(declared)) ends.insert({"arrive", packets::NameOf(*declared.type)});
        if (HasNoRule(declared)) ends.insert({"request", packets::NameOf(*declared.type)});
    }
    // A packet with several rules can come up more than once; the set keeps one End for it.
    for (const RequestRule& rule : session::AllRequestRules())
        if (!sandbox::HasAnswer(rule.packet)) ends.insert({"request", rule.PacketName()});
    for (const ui::PopupKind* kind : ui::PopupKind::All())
        if (*kind != ui::PopupType::Unknown && !ui::HasPopupClass(*kind)) ends.insert({"popup", kind->name});
    for (const studio::Joint* joint : studio::Joint::All())
        if (!joint->IsConnected()) ends.insert({"hook", std::string(joint->Name())});
    return ends;
}

// A vector, because a line that is written twice has to reach the caller twice. Blank lines and
// those that start with # are passed over; any other that can't be parsed throws.
std::vector<Listed> ReadLists() {
    std::vector<Listed> all;
    for (const auto& file : engine::FilesIn(Checkout() / "tests/open_ends", ".txt")) {
        if (file.filename() == "CMakeLists.txt") continue;
        std::istringstream text(engine::ReadFile(file).value());
        for (std::string line; std::getline(text, line);)
            if (!line.empty() && line.front() != '#') all.push_back(ReadLine(line, file.stem()));
    }
    return all;
}

}  // namespace open_ends
