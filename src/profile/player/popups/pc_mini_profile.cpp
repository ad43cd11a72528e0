/*
 * Shows another user's card from two independent questions: the profile card brings the portrait
 * and the relation buttons, the messenger's user info brings name, level and history. ShowPopup
 * empties everything first, and either answer may come first. The history is kept, so a click on a
 * game only looks up its record. SetCallTime works on the user that ShowPopup has set, so it has
 * to come after it.
 */
#include "profile/player/popups/pc_mini_profile.h"

#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "social/model/messenger.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"

namespace profile {

// In the order of E_GAME_TYPE. The service keeps nothing about open-face Chinese.
static constexpr struct {
    // Compared with _svNum of the history records; the position in the table is the toggle's
    // number. Toggle 3, for instance, finds code 1 and uses the tournament captions.
    int32 code;
    const char *hands, *biggest;
} kRecords[] = {{101, "pofile_ring_handswin", "profile_biggestpotwon"},
                {102, "pofile_ring_handswin", "profile_biggestpotwon"},
                {0, "pofile_ring_handswin", "profile_biggestwon"},
                {1, "profile_tournament_win", "profile_biggestprize"},
                {2, "profile_tournament_win", "profile_biggestprize"}};

void PC_MiniProfile::ShowPopup(int64 userNo) {
    _userNo = userNo;
    _relation->Wait();
    // The countdown goes on writing _textCallTime while it runs, so it stops before the texts are
    // cleared.
    call_time_.Stop();
    _playerPortrait->Clear();
    _historyList.clear();
    for (const auto& text :
         {_textLevel, _textNickName, _textUID, _textWinPlayed, _textBiggestPot, _textCallTime})
        text->Clear();
    GetObject().SetActive(true);
    GetProfileCard(userNo, {}, this, [this, userNo](const ProfileCard* card) {
        // The window may have turned to somebody else since the question, so an answer counts only
        // for the user still shown.
        if (!card || userNo != _userNo) return;
        _playerPortrait->SetAvatar(card->i);
        _relation->SetUser(userNo, *card, true);
    });
    social::Ask(social::Messenger::UserInfo, social::With(userNo), this,
                [this, userNo](const app::FormReply& reply) {
                    if (reply && userNo == _userNo) UpdateInfo(reply.As<social::UserInfo_UserData>());
                });
}

void PC_MiniProfile::UpdateInfo(const social::UserInfo_UserData& userData) {
    _textLevel->Set(fmt::format("LV {}", userData._level));
    _textNickName->Set(userData._nickName);
    _textUID->Set(fmt::format("(UID: {})", userData._uid));
    _historyList = userData._historyList;
    // The toggle is set silently, so the figures of the first game are filled in by the direct
    // call below.
    _toggleGameHistory.at(0)->SetSilent(true);
    OnClickGame(0);
}

void PC_MiniProfile::OnClickGame(int type) {
    const auto& record = kRecords[size_t(type)];
    _textHandWinPlayedText->SetTerm(record.hands);
    _textBiggest->SetTerm(record.biggest);
    const auto found = std::ranges::find(_historyList, record.code, &social::UserInfo_GameHistory::_svNum);
    SetHistoryString(found == _historyList.end() ? nullptr : &*found);
}

void PC_MiniProfile::SetHistoryString(const social::UserInfo_GameHistory* history) {
    _textWinPlayed->Set(history ? history->_strHandWinPlayed : "-");
    const std::string biggest = history ? history->_strBiggestPot : "-";
    // The biggest pot comes as text. If it reads as a whole number it is shown as an amount of
    // gold, otherwise the text is shown as it came.
    const auto gold = engine::ReadNumber<int64>(biggest);
    _textBiggestPot->Set(gold ? app::DisplayChipText(*gold, app::MoneyType::Gold) : biggest);
}

void PC_MiniProfile::SetCallTime(int64 gcKey) {
    const table::TablePtr table = table::TableInfoManager::Instance()->GetTableInfoByGCKey(gcKey);
    const table::UserPtr player = table ? table->GetUserInfo(_userNo) : nullptr;
    // Without the table, or when the user isn't found there, the call time is left as it was.
    if (!player) return;
    const int32 left = player->GetCurrentCallTime();
    const auto draw = [this] {
        // In the last second, and when no call time is left, the text is empty instead of showing
        // zero.
        const int32 seconds = call_time_.Seconds();
        _textCallTime->Set(
            seconds < 1 ? "" : app::FillTerm("game_profile_ct", app::GetTimeStringSecond(seconds, false)));
    };
    call_time_.Start(left, left, draw, {}, 1);
}

}  // namespace profile
