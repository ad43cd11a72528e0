/*
 * Runs the phone's video lists: loads them when first shown, opens a video in a popup, and narrows
 * the TV list by a tag and by words of the title. Chips and search field change currentTag or
 * currentTitle and then load the list again; Ask puts both into the request, so the two filters
 * work together. The tags have a request of their own.
 */
#include "tv/videos/krv_tv_list.h"

#include "app/sound/sound_manager.h"
#include "app/text/texts.h"
#include "engine/anim/tween.h"
#include "engine/data/text.h"
#include "net/session/web_requests.h"
#include "tv/model/video_links.h"
#include "tv/videos/item_tv_content.h"
#include "ui/openers/rewards.h"
#include "ui/widgets/buttons/hash_tag.h"
#include "ui/widgets/parts/row_pool.h"

namespace tv {

using namespace packets;

void PhoneVideoList::OnShown() {
    // The exchange clears the flag as it reads it, so later showings keep their rows until Reset
    // sets it again.
    if (std::exchange(isFirstOpen, false)) tvInfoList.Load();
}

void PhoneVideoList::Reset() {
    isFirstOpen = true;
    GetObject().SetActive(false);
}

void PhoneVideoList::Show(const Contents& contents) {
    const auto row = _list->View().RowAt(contents.index);
    // The cast gives null for a list that isn't a KrvTvList, such as the tutorials; an empty list
    // is what KrvTvPopup takes for a tutorial.
    ui::ShowKrvTvInfoPopup(contents.info, contents.details.youtubeClient, contents.details.video,
                           ThumbnailOf(VideoIdOf(contents.info->link)), contents.index,
                           row ? row->Get<ItemTVContent>() : engine::Ref<ItemTVContent>(),
                           engine::Ref<KrvTvList>(dynamic_cast<KrvTvList*>(this)));
}

engine::Routine KrvTutorialList::Ask(int page, TakePage take) {
    return session::SendPacketWebReq(
        KRVTUTORIAL_LIST_REQ{.page = page},
        [take = std::move(take)](const KRVTUTORIAL_LIST_RES& reply) { take(PageOf(reply.list)); });
}

// --- TV

void KrvTvList::OnCreated() {
    VideoList::OnCreated();
    _searchInputField->Ended.Add(this, &KrvTvList::OnSearch);
}

void KrvTvList::OnShown() {
    PhoneVideoList::OnShown();
    // Asked again at each showing until an answer has set has_tags_.
    if (!has_tags_) tags_.Restart(*this, LoadTags());
}

void KrvTvList::OnHidden() {
    PhoneVideoList::OnHidden();
    _searchInputField->SetSilent("");
    _searchBar->Hide();
    _searchButton->Show();
}

// Tags that lie further to the side fade out there.
void KrvTvList::OnFrame() {
    constexpr float kSoft = 40;  // layout units
    const engine::Ref<engine::Object> tags = tag_row_->Content();
    // Tags 500 wide in a view of 400 hide 100. At position 0.25, 25 of them lie before the view
    // and 75 after it, so the fades are 25 and, cut to kSoft, 40. Tags that fit give 0 on both
    // sides.
    const float hidden = tags ? std::max(0.f, tags->Size().x - tag_row_->ViewSize().x) : 0;
    const float before = hidden * tag_row_->Position().x;
    tag_sides_->fade = {std::clamp(before, 0.f, kSoft), std::clamp(hidden - before, 0.f, kSoft)};
}

engine::Routine KrvTvList::Ask(int page, TakePage take) {
    _text_listempty->SetTerm(currentTitle.empty() ? "krv_tv_no_list_msg" : "tv_nothing_found");
    return session::SendPacketWebReq(
        KRVTV_LIST_REQ{.tagNo = currentTag, .page = page, .title = currentTitle},
        [take = std::move(take)](const KRVTV_LIST_RES& reply) { take(PageOf(reply.list)); });
}

engine::Routine KrvTvList::LoadTags() {
    co_await session::SendPacketWebReq(KRVTV_TAGLIST_REQ(),
                                       [this](const KRVTV_TAGLIST_RES& reply) { ShowTags(reply.list); });
}

void KrvTvList::ShowTags(const List<KRVTV_TAG_Info>& tags) {
    has_tags_ = true;
    ui::RowPool chips(_tagToggleGroup->GetObject());
    for (const KRVTV_TAG_Info& tag : tags) {
        auto& chip = chips.Next<ui::TagToggle>();
        chip.GetObject().SetName("tag_" + std::to_string(tag.tno));
        // The number is copied, because the chip can be tapped long after the reply is gone.
        chip.SetTagToggle(
            tag.tag_name, [this, number = tag.tno](bool on) { OnTag(number, on); }, false);
    }
}

// Of two that change, the one that goes on loads the list.
void KrvTvList::OnTag(int32 tag, bool on) {
    // From tag 3 to tag 5, the "off" of 3 stops here because a chip is selected, and the "on" of 5
    // loads. If the selected chip goes off and none follows, the tag becomes 0 and the whole list
    // is loaded.
    if (!on && _tagToggleGroup->Selected()) return;
    currentTag = on ? tag : 0;
    tvInfoList.Load();
}

// --- Searching

void KrvTvList::ShowFindTab() {
    app::SoundManager::Instance()->PlaySound(0);
    _searchButton->Hide();
    _searchBar->Show();
    _searchCancelUI->SetActive(false);
    // The cancel button and the focus wait until the bar has its full width.
    SlideFindTab(bar_open_, [this] {
        _searchCancelUI->SetActive(true);
        _searchInputField->Focus();
    });
}

void KrvTvList::HideFindTab() {
    _searchCancelUI->SetActive(false);
    SlideFindTab(bar_closed_, [this] {
        _searchBar->Hide();
        _searchButton->Show();
    });
}

void KrvTvList::SlideFindTab(float width, std::function<void()> done) {
    engine::Animate(*_searchBar, engine::Tween::Size({width, _searchBar->GetObject().Size().y}),
                    {.seconds = 0.5, .ease = engine::Ease::OutSine, .done = std::move(done)});
}

void KrvTvList::OnSearch(const std::string&) {
    const std::string title = app::TypedWord(_searchInputField);
    // One character is too little to search for, and the same title again would load the same
    // rows. Emptying the field doesn't end a search either; OnClickCancel does that.
    if (engine::CountCharacters(title) < 2 || title == currentTitle) return;
    currentTitle = title;
    tvInfoList.Load();
}

void KrvTvList::OnClickCancel() {
    _searchInputField->SetSilent("");
    HideFindTab();
    // Clears the title and tells whether there was one; without a search the rows are already
    // right.
    if (!std::exchange(currentTitle, "").empty()) tvInfoList.Load();
}

}  // namespace tv
