/*
 * Shows a leader board in a popup: the player's own row, the list of ranks, and notices that
 * depend on the board's dates. Opening the popup and the retry both go through Fetch, which clears
 * the view and starts the request; the answer arrives in Show. Show has to fill _lbList before it
 * sets the row count, because the list's callback reads its rows from there by index. One row
 * class draws both the own row and the listed ones.
 */
#include "tournament/live/events/leader_board_popup.h"

#include "app/text/amounts.h"
#include "app/text/dates.h"
#include "app/text/players.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "net/packets/web/request.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentLeaderBoardPopup> leader_board_row(
    ui::PopupType::Tournament_LeaderBoard);

void gridItem_LeaderBoardListItem::Set(const LeaderBoardInfo& info, bool isMyRank) {
    constexpr engine::Color kHighlight{0xFF, 0xF9, 0x99}, kPlain{};
    GetObject().SetActive(true);
    _textRank->Set(info._rank > 0 ? std::to_string(info._rank) : "-");
    _textNick->Set(info._nickName);
    // A nickname of "-" stands for nobody, so no flag is shown for it.
    _imageFlag->Show(info._nickName != "-" && !info._flag.empty());
    _imageFlag->Set(app::GetNationalSprite(info._flag));
    _textPoint->Set(info._point);
    SetCurrency(info._currency, info._value);
    // The player's separate row keeps its colours; only listed rows are highlighted, by comparing
    // nicknames.
    if (isMyRank) return;
    const bool own = info._nickName == packets::WebUser::Current().name;
    // Both colours are set each time, so a row object that is filled again doesn't keep an earlier
    // highlight.
    for (const auto& text : {_textRank, _textNick, _textPoint, _textGold})
        text->SetColor(own ? kHighlight : kPlain);
}

void gridItem_LeaderBoardListItem::SetCurrency(int currency, const std::string& value) {
    // The values without a number follow on from the one before: kAmbassador is 3 and
    // kRewardPoints is 16.
    enum Kind { kAmount, kTeamPro = 2, kAmbassador, kGold = 11, kTicket = 13, kJewel = 15, kRewardPoints };
    const auto draw = [&](const char* picture, const std::string& text) {
        _imageIcon->Show(picture != nullptr);
        // Currencies below 11 take their picture from another atlas than the rest. A null picture
        // hides the icon and leaves only the text.
        if (picture) _imageIcon->Set(currency < kGold ? "00.common" : "common", picture);
        _textGold->Set(text);
    };
    // Text that doesn't start with a number gives 0. Tickets use the original text instead.
    const int64_t amount = std::strtoll(value.c_str(), nullptr, 10);
    switch (currency) {
        case kAmount:
        case kGold:
            return draw(currency == kGold ? "coin" : nullptr,
                        app::DisplayChipText(amount, app::MoneyType::Gold));
        case kTeamPro:
            return draw("icon-teampro", "");
        case kAmbassador:
            return draw("icon-ambassador", "");
        case kTicket:
            return draw("ticket", value);
        case kJewel:
            return draw("diamond", engine::NumberText(amount, "#,0"));
        case kRewardPoints:
            // The amount is in hundredths, and the fraction is left out when it is zero: 12345
            // becomes "123.45", 1205 becomes "12.05" and 12300 becomes "123".
            return draw("trophy", engine::NumberText(amount / 100, "#,0") +
                                      (amount % 100 ? fmt::format(".{:02}", std::abs(amount % 100)) : ""));
        default:
            return draw(nullptr, "");
    }
}

void TournamentLeaderBoardPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _status->RetryWanted.Add(this, &TournamentLeaderBoardPopup::Fetch);
    _mLoopListView->Init(0, [this](engine::ListView& list, int index) {
        const auto row = list.NewRow("gridItem_LeaderBoardListItem");
        row->SetName("item_LeaderBoard_" + std::to_string(index));
        row->Get<gridItem_LeaderBoardListItem>()->Set(_lbList.at(index), false);
        return row;
    });
}

bool TournamentLeaderBoardPopup::ShowPopup() {
    // Fetching first clears what an earlier board left before the popup is shown.
    Fetch();
    return InstantiatePopup::ShowPopup();
}

void TournamentLeaderBoardPopup::Fetch() {
    _mLoopListView->SetCount(0);
    _textDataText->Hide();
    _myLeaderBoardInfo->GetObject().SetActive(false);
    for (const auto& note : {_goEndOfEvent, _goHelp, _goPrizeTips})
        if (note) note->SetActive(false);  // a rake race has no notice about prizes
    _status->ShowLoading(0);
    mCorDoGetLeaderBoardList.Restart(*this, Ask([this](auto board) { Show(std::move(board)); }));
}

engine::Routine TournamentLeaderBoardPopup::Ask(std::function<void(LeaderBoard)> done) {
    // The board's number comes from the popup's parameters, so "tlbNo" has to be set before the
    // popup is shown.
    return DoGetLeaderBoardList(GetParam().GetInt("tlbNo"), std::move(done));
}

void TournamentLeaderBoardPopup::Show(LeaderBoard board) {
    const auto start = engine::ReadDate(board.start), end = engine::ReadDate(board.end);
    const engine::UtcTime now = app::GetCurrentUTCTime();
    // If either date can't be read, the board counts as not started: the period text isn't touched
    // and no ranks are listed.
    const bool started = start && end && *start <= now;
    if (start && end)
        _textPreiod->Set(fmt::format("{} : {} ~ {}", engine::Terms::Text("common_duedata"),
                                     app::GetTimeString_noSec(engine::ToLocal(*start)),
                                     app::GetTimeString_noSec(engine::ToLocal(*end))));
    _myLeaderBoardInfo->Set(board.own, true);
    // Ranks sent before the start are dropped, so the notice below appears instead; the own row is
    // filled either way.
    _lbList = started ? std::move(board.list) : std::vector<LeaderBoardInfo>();
    _mLoopListView->SetCount(int(_lbList.size()), true, true);
    _status->ShowResult(1);  // an empty board has notices of its own
    _textDataText->Show(_lbList.empty());
    _textDataText->SetTerm(started ? "mtt_leaderboard_noti2" : "mtt_leaderboard_noti1");
    // End is only dereferenced when started holds, which implies that both dates were read.
    _goEndOfEvent->SetActive(started && now >= *end);
}

}  // namespace tournament
