#pragma once

#include <string>

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/core/types.h"

// What the rows of a tournament's information share.
namespace tournament {

using packets::int32;
using packets::int64;

// The next row of a list, from its class's layout, named after it: "Item_mtt_InfoPopup_Blind_3".
template <class Row>
engine::Ref<Row> NewInfoRow(engine::ListView& list, int index) {
    const std::string& name = engine::Exposed::ClassOf<Row>().Name();
    const engine::Ref<engine::Object> row = list.NewRow(name);
    row->SetName(name + "_" + std::to_string(index));
    return row->Get<Row>();
}

// "12,500 (25BB)", or the chips alone while there is no big blind.
std::string StackText(int64 chips, int64 big_blind);
std::string CountOrDash(int32 count);           // "1,204"; "-" below 1
std::string GameName(int32 game);               // "NLH", "PLO", or "-" for what is no tournament's game
std::string LateEntryText(int64 seconds_left);  // "(Entry closes in 25:03:00)", or that it has closed
// Shows the medal of a rank, and answers whether it has one.
bool ShowMedal(const engine::Ref<engine::Image>& image, int32 rank);

namespace ink {  // names of the styles, or their own values
inline constexpr const char* kPlain = "#FFFFFF";
inline constexpr const char* kOwn = "brass";  // the player's row and table, the present level
inline constexpr const char* kPrize = "#F1BB00";
inline constexpr const char* kOut = "#A4A4A4";
}  // namespace ink
void Paint(std::initializer_list<engine::Ref<engine::Text>> texts, const char* color);
// Gives a row the ground of a marked one, or takes it away.
void MarkRow(engine::Object& row, bool marked);

}  // namespace tournament
