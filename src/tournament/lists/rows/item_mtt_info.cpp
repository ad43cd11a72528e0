/*
 * Fills the rows of the tournament lists from a list entry and decides what a click on them does.
 * The setters call Set_PublicInfo first, because the later steps read _listInfo and links_; then
 * they add badge, medal and player count, or the winner and the end time once the tournament is
 * over. Clicks go through Act, which turns the badge's current state into a popup, a table or a
 * call from links_. The PC lobby's row holds a normal and a result part and passes its entry to
 * one of them.
 */
#include "tournament/lists/rows/item_mtt_info.h"

#include <fmt/format.h>

#include "app/text/players.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "table/model/table_common.h"
#include "tournament/model/currencies.h"
#include "tournament/model/go_to_table.h"
#include "ui/openers/games.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace tournament {
namespace {

constexpr int kCancelConfirmPanel = 3;

// A result record counts as over whatever its state says, while one of the player's own needs the
// state to be end. An entry with only a normal record gives false.
bool HasEnded(const mtt_list_totalInfo& entry) {
    return entry.listInfo_result || (entry.listInfo_my && entry.data->state == packets::tour::_e_state::end);
}

// The pattern has year, month, day, hour and minute.
std::string EndText(std::string_view pattern, int64 end_time) {
    // The time is made local before it is split into parts. Only hour and minute are padded, so
    // 9:05 gives 09 and 05.
    const engine::DateParts end = engine::PartsOf(engine::ToLocal(engine::FromUnixSeconds(end_time)));
    return engine::FillText(pattern, end.year, end.month, end.day, fmt::format("{:02}", end.hour),
                            fmt::format("{:02}", end.minute));
}

}  // namespace

void TournamentWinner::Show(const std::string& name, const std::string& picture, const std::string& flag,
                            packets::_e_client_label label) {
    GetObject().SetActive(!name.empty());  // one that was called off has none
    // A layout may leave the portrait out, but the nickname is needed.
    if (_playerPortrate_WinnerPic) {
        _playerPortrate_WinnerPic->SetAvatar(picture);
        _playerPortrate_WinnerPic->DisplayNationalFlag(flag);
    }
    _textNickname->Set(name);
    app::SetHighlightPlayer_TMP(label, "#ffffff", _textNickname, _img_badge);
}

// --- Rows with a state

void ItemBase_MTT_State::OnCreated() {
    ItemBase_MTT_Public::OnCreated();
    // IsIdle depends on the state, so the tint is worked out again when the badge changes.
    _mtt_State->Changed.Add(this, [this](State) { ShowTint(); });
    // On the PC the whole row is a button, too, and this one lies in it.
    const engine::Ref<engine::Object> in_row = GetObject().Find("btn_state");
    const auto around = _mtt_State->GetObject().GetAbove<engine::Button>();
    // If the layout has btn_state, it takes the cover, else the nearest button around the badge
    // does. With neither there is no cover.
    if (in_row || around)
        ui::BusyCover::Attach(in_row ? *in_row : around->GetObject(), [this] {
            // The number is read at each call, so a row that is filled again asks about its new
            // tournament.
            return lobby::IsUnderWay(session::Wish::Tournament(Get_PublicInfo().tournament_id));
        });
}

void ItemBase_MTT_State::ShowState(packets::uint8 tour_color) {
    static constexpr const char* kMedals[] = {"icon_recommend_bronze", "icon_recommend_silver",
                                              "icon_recommend_gold"};
    // Values 1 to 3 pick a medal, so 2 gives kMedals[1], the silver one. With 0, or 4 and above,
    // the icon is hidden.
    const bool recommended = tour_color >= 1 && tour_color <= std::size(kMedals);
    _img_recommendIcon->Show(recommended);
    if (recommended) _img_recommendIcon->Set("tournament-lists", kMedals[tour_color - 1]);

    if (links_.on_selected)
        SetPlayerCount();
    else
        _text_player_count->Set(fmt::format("{}/{}", Get_PublicInfo().reg_players, _listInfo.max_player));
    _mtt_State->SetInfo(_listInfo, [this](packets::tour::_e_state state) {
        if (links_.on_selected) SetPlayerCount(state);
    });
    // This comes after SetInfo because IsIdle reads the badge's state.
    ShowTint();
}

void ItemBase_MTT_State::SetPlayerCount(packets::tour::_e_state localState) {
    using packets::tour::_e_state;
    const auto& data = Get_PublicInfo();
    // Late entries count only in the normal list, and the moment of late_end is already too late.
    // In the other lists a running tournament is treated as closed.
    const bool takes_entries = _listInfo.curListType == ListType::Normal &&
                               app::GetCurrentUTCTime() < ScheduleOf(_listInfo).late_end;
    // Either source of the state is enough. With 100 registered, 40 left and room for 200, a
    // closed tournament reads 40/100 and an open one 100/200.
    const bool closed = (localState == _e_state::play || data.state == _e_state::play) && !takes_entries;
    _text_player_count->Set(closed ? fmt::format("{}/{}", _listInfo.remain_players, data.reg_players)
                                   : fmt::format("{}/{}", data.reg_players, _listInfo.max_player));
}

bool ItemBase_MTT_State::IsIdle() const {
    const State state = GetState();
    return ItemBase_MTT_Public::IsIdle() || state == State::Announced || state == State::Finish ||
           state == State::BustOut || state == State::Pause;
}

// On a phone, the way to register and all else leads through the information.
void ItemBase_MTT_State::OnClickRegister() {
    // Act has to come first: the information opens only where it returned false, and not in a PC
    // row.
    if (!Act() && !links_.on_selected) OnClickInformation();
}

void ItemBase_MTT_State::OnClickRow() {
    OnSelectItem();
    // The count must be exactly two, so the first click only selects and a count of three doesn't
    // act again.
    if (GetObject().Get<engine::Button>()->ClickCount() == 2) OnDoubleClick();
}

// Answers whether the click was dealt with. On a phone, false leads on to the information, so a
// case that must not open it has to return true.
bool ItemBase_MTT_State::Act() {
    const auto& data = Get_PublicInfo();
    const TournamentTable table{.game = CurrencyOf(_listInfo.is2ndCurrencyTour).holdem,
                                .game_server = data.gs_no,
                                .tournament = data.tournament_id};
    // An empty call answers false, which is how a phone's row gets from Register to the
    // information.
    const auto ask_list = [this](std::function<void(int)> call) {
        if (call) call(links_.index);
        return bool(call);
    };
    switch (GetState()) {
        case State::Register:
        case State::Late_Reg:
            return ask_list(links_.on_register);
        case State::Pause:
        case State::Invitational:
            return ask_list(links_.on_structure);
        case State::Unregister:
            ui::Show_MTT_ConfirmPopup(kCancelConfirmPanel, data.tournament_id, data.name, false, 0,
                                      _listInfo.is2ndCurrencyTour, ui::OnRefresh());
            return true;
        case State::Observe:
        case State::BustOut:
            // The player's own list returns the answer of CheckOpenedTable and doesn't use the
            // guard.
            if (_listInfo.curListType == ListType::My)
                return table::TableCommonFuction::CheckOpenedTable(table.game, 0, table.tournament, true);
            // When the guard refuses, the click still counts as dealt with, so a quick repeat
            // doesn't open the information instead.
            if (guard_.Take()) GoToTable(table);
            return true;
        case State::Enter:
            if (guard_.Take()) GoToSeat(table);
            return true;
        default:
            return false;
    }
}

void Item_MTT_NormalInfo::Set_MTT_Info(const mtt_list_totalInfo& entry, bool is2ndCurrencyTourn,
                                       RowLinks links) {
    // It is generic because the two record types keep their ticket count under different names.
    // The first call moves the links away, so an entry must carry just one of the two records.
    const auto fill = [&](const auto& record, int32 tickets) {
        Set_PublicInfo(entry.Info(is2ndCurrencyTourn), {tickets, record.is_prize_ticket}, std::move(links));
        ShowState(record.tour_color);
    };
    if (entry.listInfo_normal) fill(*entry.listInfo_normal, entry.listInfo_normal->min_ticke_cnt);
    if (entry.listInfo_my) fill(*entry.listInfo_my, entry.listInfo_my->prize_ticket_cnt);
}

void Item_MTT_NormalInfo::UpdateUserCount(const packets::_s_mtt_krv_lobby_detail_update_data& update_data) {
    // During play the pushed count is ignored and the text comes from the stored record. Otherwise
    // only the text changes, and the record keeps its number.
    if (Get_PublicInfo().state == packets::tour::_e_state::play) return SetPlayerCount();
    _text_player_count->Set(fmt::format("{}/{}", update_data.join_user_cnt, _listInfo.max_player));
}

void Item_MTT_MyInfo::Set_MyMTT_Info(const mtt_list_totalInfo& entry, bool is2ndCurrency, RowLinks links) {
    // The entry must have a record of the player's own.
    const packets::_s_mtt_my_list_info& record = *entry.listInfo_my;
    const bool ended = HasEnded(entry);
    Set_PublicInfo(entry.Info(is2ndCurrency), {record.prize_ticket_cnt, record.is_prize_ticket},
                   std::move(links));
    // These parts are set both ways, so a row can be filled again with an entry of the other kind.
    _text_tournament_tags->Show(!ended);
    _text_EndDate->Show(ended);
    ShowPart(_btn_register, !ended);
    _mtt_State->GetObject().SetActive(!ended);
    _obj_ResultRoot->GetObject().SetActive(ended);
    if (!ended) return ShowState(record.tour_color);

    // An ended entry never reaches ShowState, so a medal from earlier use has to be hidden here.
    _img_recommendIcon->Show(false);
    _obj_ResultRoot->Set(record);
    _text_player_count->Set(std::to_string(record.data.reg_players));
    _text_EndDate->Set(EndText(" {0}/{1}/{2}  {3}:{4}", record.end_time));
}

// --- Results

void Item_MTT_ResultInfo::Set_ResultMTT_Info(const mtt_list_totalInfo& entry, bool is2ndCurrencyTourna,
                                             RowLinks links) {
    const auto fill = [&](const auto& record) {
        Set_PublicInfo(entry.Info(is2ndCurrencyTourna), {record.prize_ticket_cnt, record.is_prize_ticket},
                       std::move(links));
        // The winner is optional in this layout, unlike in the player's own row.
        if (_obj_ResultRoot) _obj_ResultRoot->Set(record);
    };
    if (entry.listInfo_result) fill(*entry.listInfo_result);
    if (entry.listInfo_my) fill(*entry.listInfo_my);
    _text_player_count->Set(std::to_string(entry.data->reg_players));
    _text_EndDate->Set(EndText(engine::Terms::Text("krv_ends_four"), entry.end_time));
}

void Item_MTT_TotalInfo::Set_MTT_Info(const mtt_list_totalInfo& totalinfo, bool is2ndCurrencyTourn,
                                      RowLinks links) {
    // Without a result part this stays false, and the normal part gets the entry. Shown relies on
    // the value later.
    is_result_ = item_result && HasEnded(totalinfo);
    // Rows 1, 3, 5 and so on get the background. The index is read here, before the links are
    // moved away.
    if (_img_background) _img_background->SetActive(links.index % 2 != 0);
    if (item_result) item_result->GetObject().SetActive(is_result_);
    item_normal->GetObject().SetActive(!is_result_);
    if (is_result_)
        item_result->Set_ResultMTT_Info(totalinfo, is2ndCurrencyTourn, std::move(links));
    else
        item_normal->Set_MTT_Info(totalinfo, is2ndCurrencyTourn, std::move(links));
}

ItemBase_MTT_Public& Item_MTT_TotalInfo::Shown() const {
    if (is_result_) return *item_result;
    return *item_normal;
}

}  // namespace tournament
