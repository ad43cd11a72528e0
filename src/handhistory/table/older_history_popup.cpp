// The compact history that tables had before: one list of lines for each hand. No screen opens it.
#include <fmt/format.h>

#include "app/palette.h"
#include "app/text/amounts.h"
#include "app/text/hands.h"
#include "app/text/term.h"
#include "engine/draw/styles.h"
#include "engine/ui/toggle.h"
#include "handhistory/rows/action_rows.h"
#include "handhistory/table/table_history_popup.h"
#include "table/model/table_info.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/parts/row_pool.h"

namespace handhistory {

// A street, an action, an insurance or a result: each fills the fields that it has.
class gridItem_HandHistory : public engine::Component {
public:
    // Plain data for one row. An optional that is not set hides its cards or leaves the amount
    // blank, whereas an amount of 0 is written out.
    struct Line {
        std::string name, words;
        std::optional<int64> amount;
        bool is_change = false;  // shown with its sign
        bool own = false;
        std::optional<Cards> hole, board;
    };

    void Draw(const Line& line, bool omaha, bool shaded) {
        _imgBack->Show(shaded);
        _textName->Set(line.name);
        _textWords->Set(line.words);
        for (const auto& text : {_textName, _textWords})
            text->SetColor(line.own ? app::HANDHISTORY_MYDATA : app::HANDHISTORY_OTHERDATA);
        const int64 amount = line.amount.value_or(0);
        // 500 reads "+500" as a change but "500" as a bet or pot; -500 has its minus in both
        // cases. Zero has no sign.
        const char* sign = amount < 0 ? "-" : amount > 0 && line.is_change ? "+" : "";
        _textAmount->Set(line.amount ? sign + app::GetChipsUnit(std::abs(amount)) : "");
        // Looks at the first character of the sign, which is the closing null when there is none;
        // that case gets the plain colour.
        _textAmount->SetColor(engine::Styles::Color(*sign == '-' ? "hand-loss"
                                                    : *sign      ? "hand-check"
                                                                 : "ivory"));
        _handCard->Show(line.hole.has_value());
        // Cards are set even while hidden, with an empty set if there are none, so that those of
        // an earlier line don't stay in the row.
        _handCard->ShowHole(line.hole.value_or(Cards()), omaha);
        _comCard->Show(line.board.has_value());
        _comCard->ShowBoard(line.board.value_or(Cards()));
    }

private:
    engine::Ref<engine::Surface> _imgBack;
    engine::Ref<engine::Text> _textName, _textWords, _textAmount;
    engine::Ref<CardLine> _handCard, _comCard;
    EXPOSE(gridItem_HandHistory, _imgBack, _textName, _textWords, _textAmount, _handCard, _comCard)
};

namespace {

using Line = gridItem_HandHistory::Line;
using Lines = std::vector<Line>;
using engine::Terms;

// The user must be among the hand's players, as the result of `Find` is used without a test.
// `is_change` stays false, so a caller that wants a plus sign has to set it.
Line LineAbout(const Hand& hand, int64 user_no, std::string words, std::optional<int64> amount) {
    const ActionUserInfo& player = *hand.Find(user_no);
    return {.name = fmt::format("{} {}", player.nickname, app::SetPosition(player.position)),
            .words = std::move(words),
            .amount = amount,
            .own = user_no == hand.viewer};
}

Line ActionLine(const Hand& hand, const Action& action) {
    // A kind of `Other` has no word of its own, so its line shows just the name and perhaps an
    // amount. Insurance has its outs and odds added in brackets.
    std::string words = action.kind == Action::Kind::Other ? "" : Terms::Text(ActionTerm(action.kind));
    if (action.kind == Action::Kind::Insurance)
        words += fmt::format(" ({}: {}, {}: {})", Terms::Text("hh_outs"), action.insurance.outs,
                             Terms::Text("hh_odds"), action.insurance.odds);
    // An action without an amount gets none, rather than a 0 that would be written out.
    return LineAbout(hand, action.user_no, words,
                     action.HasAmount() ? std::optional(action.amount) : std::nullopt);
}

Lines StreetLines(const Hand& hand, Street street) {
    // Indexed by the street's value, so the order here must be that of `Street`, starting with
    // pre-flop at 0.
    constexpr const char* kTerms[] = {"hh_preflop", "hh_flop", "hh_turn", "hh_river"};
    const BettingRound& round = hand.On(street);
    // The first line is the street's heading, with its pot and board. Pre-flop, the viewer's own
    // cards join it and the blinds follow.
    Lines lines{{.name = Terms::Text(kTerms[size_t(street)]), .amount = round.pot, .board = round.board}};
    if (street == Street::PreFlop) {
        if (hand.Own()) lines.front().hole = hand.Own()->cards;
        for (const Action& blind : hand.blinds) lines.push_back(ActionLine(hand, blind));
    }
    for (const Action& action : round.actions)
        if (!action.IsBlind()) lines.push_back(ActionLine(hand, action));
    return lines;
}

Lines ResultLines(const Hand& hand, const ActionUserInfo& player) {
    // The first line gives the player's result over the whole hand, and the ones after it split
    // that up by run and insurance.
    Lines lines{LineAbout(hand, player.user_no, player.made.Text(), player.change)};
    lines.front().is_change = true;
    lines.front().hole = player.cards;
    // With several runs there is no single board, so each run's line carries its own.
    if (hand.runs.empty()) lines.front().board = hand.board;
    for (size_t run = 0; run < hand.runs.size(); ++run) {
        // Null for a run that the player did not win; its line then has no words and an amount of
        // 0.
        const Run::Win* win = hand.runs[run].WinOf(player.user_no);
        lines.push_back({.name = RunCaption(run),
                         .words = win ? win->made.Text() : "",
                         .amount = win ? win->amount : 0,
                         .board = hand.runs[run].board});
    }
    if (player.insurance) {
        // The premium is negated to read as a cost: 300 is written "-300" in the loss colour. The
        // payout is not marked as a change and so has no plus.
        lines.push_back({.words = Terms::Text("insurance_premium"), .amount = -player.insurance->premium});
        lines.push_back({.words = Terms::Text("insurance_payout"), .amount = player.insurance->payout});
    }
    return lines;
}

}  // namespace

// Changes how `HandHistoryPopup_new` draws a hand: `DrawHand` writes the heading and keeps the
// hand, and `DrawLines` builds the list from it. As the hand is kept, the toggle can switch
// between summary and detail without fetching it again.
class HandHistoryPopup : public HandHistoryPopup_new {
public:
    void OnModeChanged() { DrawLines(); }

private:
    bool Fill() override {
        // Dropped before the toggle is set, so that a call of `OnModeChanged` before the next
        // `DrawHand` finds no hand and draws nothing, instead of the former one.
        hand_ = nullptr;
        _toggleSummary->Set(true);
        return HandHistoryPopup_new::Fill();
    }

    void DrawHand(const std::shared_ptr<const Hand>& hand, const table::TableInfo& table) override {
        // Must be set before `DrawLines`, which reads the hand from here. Sharing ownership keeps
        // it alive for later changes of the toggle.
        hand_ = hand;
        _textTitle->Set(fmt::format("{} ({})", Terms::Text(hand->omaha ? "common_plo" : "common_nlh"),
                                    StakesText(*hand)));
        _textRoomNum->Set(table.mTourType == packets::tour::_e_tour_type::mtt_game ? "" : hand->table_number);
        _textStageNum->Set(fmt::format("({})", hand->number));
        _textDate->Set(hand->time ? engine::DateText(engine::ToLocal(*hand->time), "yyyy-MM-dd HH:mm:ss")
                                  : "");
        DrawLines();
    }

    // Every other street or player is shaded.
    void DrawLines() {
        if (!hand_) return;
        const bool detailed = !_toggleSummary->On();
        std::vector<Lines> groups;
        // Streets are added only in detail, and only those that were dealt; the players' results
        // follow in both modes.
        for (const Street street : {Street::PreFlop, Street::Flop, Street::Turn, Street::River})
            if (detailed && hand_->On(street).dealt) groups.push_back(StreetLines(*hand_, street));
        for (const ActionUserInfo& player : hand_->players) groups.push_back(ResultLines(*hand_, player));
        ui::RowPool rows(*_lines);
        // Shading goes by group, not by line. If the hand ended on the flop, detail has pre-flop
        // as group 0, unshaded, the flop as 1, shaded, and the first player as 2, unshaded.
        for (size_t i = 0; i < groups.size(); ++i)
            for (const Line& line : groups[i])
                rows.Next<gridItem_HandHistory>().Draw(line, hand_->omaha, i % 2 == 1);
    }

    engine::Ref<engine::Text> _textDate, _textStageNum;
    engine::Ref<engine::Toggle> _toggleSummary;
    engine::Ref<engine::Object> _lines;
    std::shared_ptr<const Hand> hand_;
    EXPOSE(HandHistoryPopup, _textDate, _textStageNum, _toggleSummary, _lines, OnModeChanged)
};

// Being a static object, it is constructed during static initialisation, and so ties this class to
// its popup type and layout name without an explicit call.
static const ui::PopupClass<HandHistoryPopup> older_history_row(ui::PopupType::HandHistory,
                                                                "popup_instantiate_fullscreen_HandHistory");

}  // namespace handhistory
