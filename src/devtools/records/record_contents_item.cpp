/*
 * Turns a spin record into the texts and bars of the record page's sections. The owner passes the
 * record to UpdateItem, which returns at once while the section is closed. SetExpanded therefore
 * also tells the owner, through onExpand, when a section needs filling again.
 */
#include "devtools/records/record_contents_item.h"

#include <fmt/format.h>

#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "slots/framework/base/string_utils.h"

namespace devtools {

using engine::ShortestText;
using slots::SpinRecord;
using slots::StringUtils;

namespace {

// Sums may be longer than any number that a pattern takes.
struct Sum {
    SpinRecord::Total value;
    std::string Text() const { return fmt::format("{}", value); }
};

struct Line {
    const char* name;
    std::string value;

    Line(const char* name, std::string value) : name(name), value(std::move(value)) {}
    Line(const char* name, SpinRecord::Total value) : Line(name, engine::NumberText(Sum{value}, "#,0")) {}
    Line(const char* name, float value) : Line(name, engine::NumberText(value, "#,0")) {}
};

std::string TextOf(std::initializer_list<Line> lines) {
    std::string text;
    // The line end goes before each line but the first, so the text has none at its end. A spin
    // count of 12 and a win of 3400 give "Spin : 12" and "Win : 3,400".
    for (const Line& line : lines)
        text += fmt::format("{}{} : {}", text.empty() ? "" : "\n", line.name, line.value);
    return text;
}

}  // namespace

void RecordContentsItem::SetExpanded(bool isOn) {
    isExpanded = isOn;
    content->SetActive(isOn);
    if (openMark) openMark->SetActive(isOn);
    if (closedMark) closedMark->SetActive(!isOn);
    // Raised last, so that a handler that calls UpdateItem finds isExpanded already set and isn't
    // turned away.
    onExpand.Raise(isOn);
}

void RecordContentsTotalItem::UpdateItem(const SpinRecord& record) {
    if (!IsExpanded()) return;
    const std::string rtp =
        fmt::format("{} ({})", ShortestText(record.CurrentRTP()), ShortestText(record.TargetRTP));
    // The cast to Total picks the constructor of Line outright, whatever type the count itself
    // has.
    text->Set(TextOf({{"RTP", rtp},
                      {"Spin", SpinRecord::Total(record.TotalSpinCount)},
                      {"Bet", record.TotalBet},
                      {"Bet (AVG)", record.TotalBetAverage()},
                      {"Win", record.TotalWin},
                      {"Win (AVG)", record.TotalWinAverage()}}));
}

// --- Details

void RecordContentsDetailsItem::UpdateItem(const SpinRecord& r) {
    if (!IsExpanded()) return;
    record = &r;
    using Total = SpinRecord::Total;
    // The first toggle that is on decides. With none on, the old text stays.
    if (baseToggle->On())
        text->Set(TextOf(
            {{"Spin", Total(r.BaseSpinCount)}, {"Win", r.BaseWin}, {"Win (AVG)", r.BaseWinAverage()}}));
    else if (freeToggle->On())
        text->Set(TextOf({{"Trigger", Total(r.FreeTriggerCount)},
                          {"Spin", Total(r.FreeSpinCount)},
                          {"Spin (AVG)", r.FreeSpinCountAverage()},
                          {"Win", r.FreeWin},
                          {"Win (AVG)", r.FreeWinAverage()}}));
    else if (linkToggle->On())
        text->Set(TextOf({{"Trigger", Total(r.LinkTriggerCount)},
                          {"Spin", Total(r.LinkSpinCount)},
                          {"Spin (AVG)", r.LinkSpinCountAverage()},
                          {"Win", r.LinkWin},
                          {"Win (AVG)", r.LinkWinAverage()}}));
    else if (respinToggle->On())
        text->Set(TextOf(
            {{"Spin", Total(r.RespinCount)}, {"Win", r.RespinWin}, {"Win (AVG)", r.RespinWinAverage()}}));
}

// Redraws from the record of the last update, without waiting for another spin. Before the first
// update in the open state there is no record, and nothing happens.
void RecordContentsDetailsItem::OnToggleValueChanged() {
    if (record) UpdateItem(*record);
}

// --- Graph

void RecordContentsGraphItem::UpdateItem(const SpinRecord& record) {
    if (!IsExpanded()) return;
    graph->places = graphItemCount;
    const int32_t count = std::min(graphItemCount, record.GetHistoryCount());
    // An empty history has to leave here, since the code below reads the spin at 0.
    if (count == 0) {
        graph->bars.clear();
        return text->Clear();
    }
    const int64_t start = record.CoinsAtStartOfRecording;
    int64_t most = 0, least = record.GetHistory(0).coins;
    for (int32_t i = 0; i < count; ++i) {
        most = std::max(most, record.GetHistory(i).coins);
        least = std::min(least, record.GetHistory(i).coins);
    }
    const double above = double(most) - double(start), below = double(start) - double(least);
    // The larger distance from the start sets the scale both ways, which keeps the start in the
    // middle. With a start of 1000, a most of 1500 and a least of 800, above is 500, below is 200
    // and reach is 500.
    const double reach = above > 0 ? std::max(above, below) : below;
    // With a reach of 0 the spins all stand at the start, and the height would be 0 divided by 0.
    if (reach != 0) {
        graph->bars.clear();
        for (int32_t i = 0; i < count; ++i) {
            const SpinRecord::SpinRecordHistory spin = record.GetHistory(i);
            // With that start and reach, 1500 coins give (500 + 1500 - 1000) / 1000 = 1, 1000
            // coins give 0.5 and 800 give 0.3.
            const double height = (reach + double(spin.coins) - double(start)) / (2 * reach);
            graph->bars.push_back({float(height), spin.spinType});
        }
    }
    text->Set(fmt::format("Center : {}\nMin : {}\nMax : {}\n", StringUtils::ToComma(start),
                          StringUtils::ToComma(least), StringUtils::ToComma(most)));
}

}  // namespace devtools
