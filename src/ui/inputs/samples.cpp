// The popups with something in them: "./run --screen InputPopup" and the like.
#include "ui/inputs/input_description_popup.h"
#include "ui/inputs/lobby_sub_menu_popup.h"
#include "ui/inputs/time_select_popup.h"
#include "ui/popup/popup_sample.h"

namespace ui {
namespace {

using Condition = InputDescriptionPopup::EnableCondition;

// The samples only show the popups, so the answers go nowhere.
void IgnoreText(const std::string&) {}
void IgnoreTime(app::LocalTime) {}

// The lambdas put off the work until a sample is opened, so the current time below is that of the
// opening and not of the program's start.
const PopupSample samples[] = {
    {"InputPopup",
     [] { ShowInputPopup("A note about Riverstone", "Bluffs on the river", "Save", IgnoreText); }},
    {"InputDescriptionPopup",
     [] {
         // The last 12 is the length that the Length flag demands. The field begins empty, and 0
         // is less than 12, so the confirm button starts disabled.
         ShowInputDescriptionPopup("Coupon", "You find the code on your voucher. It has twelve characters.",
                                   "", "Your code", "Redeem", IgnoreText, engine::InputField::Kind::Any,
                                   Condition::Length | Condition::SpecialCharacter, 12);
     }},
    {"CalendarPopup", [] { ShowCalendarPopup(IgnoreTime, std::nullopt, "Hands are kept for 30 days."); }},
    {"TimeSelectPopup",
     [] {
         // With this type, times before the moment of opening are refused.
         ShowTimeSelectPopup(IgnoreTime, app::GetCurrentTime(),
                             TimeSelectPopup::Type::SetTournamentStartTime);
     }},
    {"LobbySubMenuPopup", [] { ShowSubMenuPopup(); }},
};

}  // namespace
}  // namespace ui
