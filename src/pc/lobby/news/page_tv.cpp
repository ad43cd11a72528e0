/*
 * Fills the tag filter and the video grid of the TV tab. Opening the tab restarts the list and
 * asks for the tags; once they are in, or when the filter or the search changes, UpdateList stores
 * the wanted tags in loaded_ and starts a load. Ask then turns loaded_ and currentTitle into
 * requests and hands their rows over as a single page.
 */
#include "pc/lobby/news/page_tv.h"

#include "app/config/game_config.h"
#include "app/sound/sound_manager.h"
#include "app/text/texts.h"
#include "commands/boxes.h"
#include "engine/data/text.h"
#include "net/session/web_requests.h"

namespace pc {

void Page_TV::OnCreated() {
    VideoList::OnCreated();
    _filter->onFilter.Add(this, [this](const Tags& tags) {
        // The filter may report a change while LoadTags is still filling it. isOn is false for
        // that time, so the list loads once, at the end of LoadTags.
        if (isOn) UpdateList(tags);
    });
    _inputField_search->Submitted.Add(this, [this](const std::string&) { OnClickSearch(); });
}

void Page_TV::OnPage() {
    _list->Restart();
    tags_.Restart(*this, LoadTags());
}

engine::Routine Page_TV::LoadTags() {
    isOn = false;
    co_await session::SendPacketWebReq(packets::KRVTV_TAGLIST_REQ(),
                                       [this](const packets::KRVTV_TAGLIST_RES& reply) {
                                           std::vector<lobby::Tag_Filter::Tag> tags;
                                           for (const packets::KRVTV_TAG_Info& tag : reply.list) {
                                               tags.emplace_back().id = tag.tno;
                                               tags.back().name = tag.tag_name;
                                           }
                                           _filter->Update_TagList(std::move(tags));
                                       });
    isOn = true;
    UpdateList(_filter->CurTag_Filter());
}

void Page_TV::UpdateList(Tags curCheckedTags) {
    loaded_ = std::move(curCheckedTags);
    tvInfoList.Load();
}

// All that is asked for comes as one page.
engine::Routine Page_TV::Ask(int, TakePage take) {
    // A copy, because UpdateList may replace loaded_ while a request is awaited. With tags 3 and 5
    // there are two requests, one after the other; with none there is one, for tag 0.
    const Tags tags = loaded_.empty() ? Tags{0} : loaded_;
    // Stays unset until a reply comes. An empty reply still gives a page without rows, while no
    // reply at all gives no page.
    std::optional<Page> all;
    for (const int32_t tag : tags)
        co_await session::SendPacketWebReq(
            packets::KRVTV_LIST_REQ{.tagNo = tag, .page = 1, .title = currentTitle},
            [&all](const packets::KRVTV_LIST_RES& reply) {
                if (!all) all.emplace();
                std::ranges::move(tv::PageOf(reply.list).rows, std::back_inserter(all->rows));
            });
    if (all) take(std::move(*all));
}

// Among all videos, whatever tags are chosen.
void Page_TV::OnClickSearch() {
    app::SoundManager::Instance()->PlaySound(0);
    const std::string text = app::TypedWord(_inputField_search);
    const size_t length = engine::CountCharacters(text);
    // An empty field changes nothing: an earlier search stays in force and no message is shown.
    // With a minimum of 2, one character brings the message and two go through.
    if (length == 0) return;
    if (length < size_t(app::GameConfig::Current().nicknameCheckminimum))
        return commands::TellTerm("search_error_character");
    // Kept until the search is cancelled, so a later change of tags is narrowed by the same title.
    currentTitle = text;
    _obj_cancelBtn->Show();
    UpdateList({});
}

void Page_TV::OnClickCancel() {
    app::SoundManager::Instance()->PlaySound(0);
    // Cleared before UpdateList, as Ask reads the title when it builds its requests.
    currentTitle.clear();
    _inputField_search->SetSilent("");
    _obj_cancelBtn->Hide();
    UpdateList({});
}

}  // namespace pc
