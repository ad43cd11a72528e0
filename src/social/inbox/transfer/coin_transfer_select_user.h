#pragma once

#include <array>

#include "engine/lists/swipe_pager.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "social/model/messenger.h"
#include "ui/widgets/parts/paged_list.h"

namespace social {

// Picks the receiver of a transfer: among the players that are followed, the latest receivers, or by
// nickname.
class CoinTransferSelectUser : public engine::Component {
public:
    int64 UserNo() const { return chosen_._userNo; }  // 0: nobody
    const std::string& ReceiverNickname() const { return chosen_._userNick; }

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override { Choose({}); }

private:
    enum Screen { kFollowed, kRecentGold, kRecentChips, kFound, kScreens };

    void UpdatePage(int screen);
    void Fetch(int screen);
    void OnList(int screen, const app::FormReply& reply);
    void Choose(const UserListInfo& user);
    void OnClickUser(const UserListInfo& user);
    void OnClickSearch();
    void OnClickSearhCancel();
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int screen, int index);

    engine::Ref<engine::SwipePager> _pager;
    std::vector<engine::Ref<ui::PagedList>> _lists;  // by screen
    engine::Ref<engine::InputField> _inputField;
    engine::Ref<engine::Text> _textInfoSearch;  // in place of players found
    engine::Ref<engine::Object> _goCancelIcon;
    engine::Ref<engine::Button> _buttonSelectUserConfirm;

    std::array<std::vector<UserListInfo>, kScreens> _userList;
    std::array<int, kScreens> asked_{};  // only the answer to a screen's last question counts
    std::string keyword_;                // of the last search: "Try again" means that one
    int _curScreenNo = kFollowed;
    UserListInfo chosen_;
    EXPOSE(CoinTransferSelectUser, _pager, _lists, _inputField, _textInfoSearch, _goCancelIcon,
           _buttonSelectUserConfirm, OnClickSearch, OnClickSearhCancel)
};

}  // namespace social
