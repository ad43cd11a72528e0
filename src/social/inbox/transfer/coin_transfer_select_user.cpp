/*
 * Fills four pages of players, each with its own rows and question counter, and keeps the one
 * choice they share. Moving the pager runs UpdatePage, which shows a page as it stands or has
 * Fetch empty it and ask the server again; OnList then stores the reply and RowAt draws it. A
 * click on a row goes through OnClickUser to Choose, which redraws the rows. The choice has to be
 * read while the picker is still shown, since OnHidden clears it.
 */
#include "social/inbox/transfer/coin_transfer_select_user.h"

#include "app/config/game_config.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "engine/data/text.h"
#include "social/inbox/transfer/transfer_user_row.h"

namespace social {
namespace {

constexpr int kOtherSite = 4;  // its players may not receive anything

}  // namespace

void CoinTransferSelectUser::OnCreated() {
    for (int screen = 0; screen < int(_lists.size()); ++screen) {
        _lists[size_t(screen)]->View().Init(
            0, [this, screen](engine::ListView& list, int index) { return RowAt(list, screen, index); });
        _lists[size_t(screen)]->PageWanted.Add(this, [this, screen] { Fetch(screen); });
    }
    _pager->MoveStarted.Add(this, [this](int screen) {
        // A move to the page that is already open keeps the choice but still updates the page. The
        // new number is stored before the comparison, and OnClickSearhCancel depends on it to know
        // which page is open.
        if (std::exchange(_curScreenNo, screen) != screen) Choose({});
        UpdatePage(screen);
    });
    _inputField->Submitted.Add(this, [this](const std::string&) { OnClickSearch(); });
    _inputField->Changed.Add(this,
                             [this](const std::string& text) { _goCancelIcon->SetActive(!text.empty()); });
}

void CoinTransferSelectUser::OnShown() {
    _goCancelIcon->SetActive(!_inputField->Get().empty());
    Choose({});
    _pager->GoTo(kFollowed);
}

// --- Lists. Followed players hardly change while the popup is open; the others are asked for each time.

void CoinTransferSelectUser::UpdatePage(int screen) {
    if (screen == kFound) return _lists[kFound]->ShowRows(_userList[kFound].size(), false);
    if (screen == kFollowed && !_userList[kFollowed].empty()) return;
    Fetch(screen);
}

// Each question carries the counter's new value into its reply handler. With questions 1 and 2 of
// a page both under way, asked_ stands at 2, so the reply to 1 is dropped whichever comes first.
void CoinTransferSelectUser::Fetch(int screen) {
    constexpr int kGold = 11, kChips = 18;
    _userList.at(size_t(screen)).clear();
    _lists.at(size_t(screen))->Restart();
    const auto ask = [&](Messenger operation, app::FormFields fields) {
        Ask(operation, std::move(fields), this,
            [this, screen, asked = ++asked_[size_t(screen)]](const app::FormReply& reply) {
                if (asked == asked_[size_t(screen)]) OnList(screen, reply);
            });
    };
    if (screen == kFollowed) return ask(Messenger::Followed, Page(100, 1));
    if (screen == kFound) return ask(Messenger::Search, ByName(keyword_) + Page(50, 1));
    // Both pages of latest receivers use one operation; the currency alone tells their questions
    // apart.
    ask(Messenger::Recipients, {{"currency_type", std::to_string(screen == kRecentGold ? kGold : kChips)}});
}

void CoinTransferSelectUser::OnList(int screen, const app::FormReply& reply) {
    if (reply.outcome == app::FormReply::Outcome::Failed) return _lists[size_t(screen)]->ShowFailure();
    auto& users = _userList[size_t(screen)];
    // These replies hold another record type, so each entry is converted on its way into the
    // shared row type.
    if (screen == kRecentGold || screen == kRecentChips) {
        for (const RecipientInfo& user : reply.List<RecipientInfo>()) users.push_back(user);
    } else {
        users = reply.List<UserListInfo>();
    }
    // Found players stay in the order of the reply; the other pages are sorted by nickname.
    if (screen != kFound)
        std::ranges::sort(users, [](const UserListInfo& a, const UserListInfo& b) {
            return engine::CompareNames(a._userNick, b._userNick) < 0;
        });
    _lists[size_t(screen)]->ShowRows(users.size(), false);
}

engine::Ref<engine::Object> CoinTransferSelectUser::RowAt(engine::ListView& list, int screen, int index) {
    const UserListInfo& user = _userList[size_t(screen)].at(size_t(index));
    const auto row = list.NewRow("item_transferUser", user._userNo);
    row->SetName(fmt::format("user_{}", index));
    // chosen_ has number 0 when nobody is picked. Without the test for 0, a row whose own number
    // is 0 would then look chosen.
    row->Get<item_transferUser>()->UpdateInfo(user, user._userNo != 0 && user._userNo == chosen_._userNo,
                                              [this](const UserListInfo& clicked) { OnClickUser(clicked); });
    return row;
}

// --- The choice

void CoinTransferSelectUser::Choose(const UserListInfo& user) {
    // Stored before the refresh, because RowAt compares each redrawn row with chosen_.
    chosen_ = user;
    _buttonSelectUserConfirm->SetInteractable(user._userNo > 0);
    for (const auto& list : _lists) list->View().RefreshShown();
}

void CoinTransferSelectUser::OnClickUser(const UserListInfo& user) {
    if (user._site == kOtherSite || user._userNo <= 0) {
        Choose({});
        return ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("-5628"), 2.5,
                                                            app::Toast::Icon::Fail);
    }
    // A second click on the chosen player takes the choice back.
    Choose(user._userNo == chosen_._userNo ? UserListInfo() : user);
}

// --- By nickname

void CoinTransferSelectUser::OnClickSearch() {
    keyword_ = app::TypedWord(_inputField);
    const bool searches =
        int(engine::CountCharacters(keyword_)) >= app::GameConfig::Current().nicknameCheckminimum;
    _userList[kFound].clear();
    _lists[kFound]->ShowRows(0, false);
    // A word that is too short starts no Fetch, so the counter must be raised here as well;
    // otherwise the reply to an earlier search could still fill the emptied page.
    ++asked_[kFound];
    _textInfoSearch->SetTerm(searches ? "transfer_serach_list_none" : "transfer_search_first");
    _pager->GoTo(kFound);
    if (searches)
        Fetch(kFound);
    else if (!keyword_.empty())
        commands::TellTerm("search_error_character");
}

void CoinTransferSelectUser::OnClickSearhCancel() {
    _inputField->Set("");
    if (_curScreenNo == kFound) _pager->GoTo(kFollowed);
}

}  // namespace social
