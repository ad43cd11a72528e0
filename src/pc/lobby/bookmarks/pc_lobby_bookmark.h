#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "pc/lobby/bookmarks/bookmark_info.h"
#include "studio/variant.h"

namespace packets {
struct P_PC_Ver_MTT_BookMark_RES;
}

namespace pc {

// The home view's list of the player's bookmarks, newest first. Loading it also takes those out of the store
// that the service no longer offers.
class PCLobbyBookmark : public engine::Component {
public:
    // Asks the server about the tournaments among them. Its answer rebuilds the list.
    void SetBookmarkInfo();
    void delete_BookMarkInfo(app::BOOKMARK_KIND kind, std::string_view data);  // the row alone
    void update_BookMarkList();
    // Asks how the player's time attack stands, at most once in three seconds.
    void update_timeAttack();

    const std::vector<BookmarkInfo>& Rows() const { return _datas; }
    bool IsBehindStore() const;  // a bookmark was added or removed elsewhere

    void OnCreated() override;
    void OnFirstRun() override { Start(LoadFirst()); }
    void OnHidden() override { time_attack_free_at_ = 0; }

private:
    struct Request {
        std::vector<BookmarkInfo> asked;
        packets::List<packets::_s_mtt_list_pc_ver_info> answered;  // the reply comes in pieces
        double time = 0;
        bool again = false;  // another load waits for this one
    };

    engine::Routine LoadFirst();
    void GetBookMark_MttInfo();
    void OnReply(const packets::P_PC_Ver_MTT_BookMark_RES* reply);
    void TakeTournaments(const Request& request);
    void TakeRecommended();
    void OnTimeAttack(const studio::QNVariant&) { update_BookMarkList(); }
    void ShowRows();
    void ShowTexts();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Widget> _goEmptyList;
    engine::Ref<engine::Text> _textBookmarkCount, _textNoListBookmark;
    std::vector<BookmarkInfo> _datas;
    bool isLoadInfo = false;
    std::optional<Request> request_;
    double time_attack_free_at_ = 0;
    EXPOSE(PCLobbyBookmark, _loopListView, _goEmptyList, _textBookmarkCount, _textNoListBookmark)
};

}  // namespace pc
