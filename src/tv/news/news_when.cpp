/*
 * Shows the date of news and a mark for their state. ShowStatus comes first and sets both;
 * ShowRegistDate may then replace them, and reads the text that ShowStatus has left. SetMark turns
 * the outcome into styles and a term.
 */
#include "tv/news/news_when.h"

#include "app/text/periods.h"

namespace tv {

bool NewsWhen::ShowStatus(int type, const std::string& period, int status) {
    const bool dated = type >= 1 && type <= 4;
    _date->Show(dated);
    // Other types get an empty text, not just a hidden one, because ShowRegistDate and ShowInList
    // test whether it is empty.
    _date->Set(dated ? app::ConvertToStartEndTime_KRV_Global(period, "", false) : "");
    // The status numbers equal those of Mark, so 2 becomes Running. For any other, false lets an
    // article try the registration date.
    const bool known = status >= Upcoming && status <= Ended;
    SetMark(known ? Mark(status) : None);
    return known;
}

void NewsWhen::ShowRegistDate(int type, const std::string& regDate) {
    if ((type == 3 || type == 4) && !regDate.empty()) {
        SetMark(Registered);
        _date->Set(pc_ ? app::ConvertToRegistTime_KRV(regDate, "")
                       : app::ConvertToStartEndTime_KRV_Global(regDate, "", true));
    } else if (_date->Get().empty() && regDate.empty()) {
        // With neither date, even a mark that ShowStatus has just set goes away.
        SetMark(None);
    }
}

void NewsWhen::SetMark(Mark mark) {
    // Indexed by Mark, so the rows must keep its order; the empty one holds the place of None.
    constexpr struct {
        const char *term, *style, *pc_style, *color;
    } kLooks[] = {{"", "", "", ""},
                  {"news_upcoming", "badge-brass", "pc-state-brass", "brass"},
                  {"news_running", "badge-blue", "pc-state-blue", "blue"},
                  {"news_ended", "badge", "pc-state-dim", "soft"},
                  {"news_registration", "badge-green", "pc-state-green", "green"}};
    _status->Show(mark != None);
    if (mark == None) return;
    const auto& look = kLooks[mark];
    _status->SetStyle(pc_ ? look.pc_style : look.style);
    _mark->SetStyle(pc_                ? std::string("news-mark-") + look.color
                    : mark == Upcoming ? "badge-brass"
                                       : "badge");
    _mark->SetTerm(look.term);
}

}  // namespace tv
