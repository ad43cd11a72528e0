/*
 * Turns notices into pages of a carousel, each a panel whose layout is picked by the notice's
 * type, and tells the panel in view to refresh itself. That happens when the carousel moves, when
 * the banner is shown and shortly after a new list. refreshed_ ties these together: a move soon
 * after the rebuild isn't followed by a second refresh.
 */
#include "lobby/home/widgets/lobby_notice_banner.h"

#include "app/config/game_config.h"
#include "lobby/home/widgets/notice_panels.h"
#include "lobby/home/widgets/pages.h"

namespace lobby {
namespace {

using packets::_s_lobby_notice;

const char* LayoutOf(const _s_lobby_notice& notice) {
    switch (NoticeType(notice.notice_type)) {
        case NoticeType::AOF:
        case NoticeType::BBJ:
            return "ItemPanel_Jackpot";
        case NoticeType::News:
            return "ItemPanel_News";
        case NoticeType::Notice:
            return "ItemPanel_Notice";
    }
    return nullptr;
}

}  // namespace

void LobbyNoticeBanner::OnCreated() {
    scrollSnap->MoveStarted.Add(this, [this](int) { OnChangedPage(); });
}

void LobbyNoticeBanner::GenerateNotics(const packets::List<_s_lobby_notice>& notices) {
    RemovePages(*scrollSnap);
    for (const _s_lobby_notice& notice : notices) {
        if (NoticeType(notice.notice_type) == NoticeType::AOF && !app::GameConfig::Current().isShowAOF)
            continue;
        const char* layout = LayoutOf(notice);
        if (!layout) {
            engine::LogError("Unhandled NoticeType: {}", notice.notice_type);
            continue;
        }
        // It is shown when it knows what to show.
        const engine::Ref<engine::Object> page =
            engine::Layouts::Build(layout, scrollSnap->GetObject(), false);
        // The data goes in before the panel is made active, since a news panel starts its request
        // as soon as it is shown.
        page->Get<ItemPanel>()->SetData(notice);
        page->SetActive(true);
    }
    scrollSnap->Rebuild();
    refreshed_ = false;
    scrollSnap->GoTo(0);
    // A new page in the place of the old one: the carousel, which tells at its next step, has nothing to
    // tell.
    After(0.1, [this] {
        if (!refreshed_) OnChangedPage();
    });
}

void LobbyNoticeBanner::GenerateDefaultNotice() {
    _s_lobby_notice all_in_or_fold, bad_beat;
    all_in_or_fold.notice_type = int(NoticeType::AOF);
    all_in_or_fold.notice_detaail = int(packets::_e_si_no::HO_AOF);
    bad_beat.notice_type = int(NoticeType::BBJ);
    bad_beat.notice_detaail = int(packets::_e_si_no::HO_NORMAL);
    // These pass through the same filter, so with isShowAOF off only the bad-beat jackpot is left.
    GenerateNotics({all_in_or_fold, bad_beat});
}

void LobbyNoticeBanner::OnChangedPage() {
    refreshed_ = true;
    // There is nothing to refresh when the list came out empty.
    if (const auto page = scrollSnap->PageAt(scrollSnap->Page())) page->Get<ItemPanel>()->Refresh();
}

}  // namespace lobby
