/*
 * Declares the phone's paged video lists: a base that loads at the first showing and opens videos
 * in a popup, the TV list with its tags and search, and the tutorials. The base leaves the request
 * for a page to its subclasses, through Ask. In KrvTvList, OnShown and OnHidden call the base and
 * then look after the tags and the search bar.
 */
#pragma once

#include "engine/lists/scroll_view.h"
#include "engine/ui/input_field.h"
#include "engine/ui/soft_sides.h"
#include "engine/ui/toggle.h"
#include "tv/videos/video_list.h"

namespace tv {

// The lists of a phone, which grow page by page.
class PhoneVideoList : public VideoList {
public:
    void OnShown() override;
    void Reset();  // the next showing loads it again

protected:
    void Show(const Contents& contents) override;

private:
    // Cleared by the showing that loads the list.
    bool isFirstOpen = true;
    EXPOSE(PhoneVideoList, Reset)
};

// TV: narrowed by one tag, and by words of the title.
class KrvTvList : public PhoneVideoList {
public:
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnFrame() override;

private:
    // Reads currentTag and currentTitle at the time of the request, so a change to either needs a
    // new Load.
    engine::Routine Ask(int page, TakePage take) override;

    engine::Routine LoadTags();
    void ShowTags(const packets::List<packets::KRVTV_TAG_Info>& tags);
    void OnTag(int32 tag, bool on);

    void ShowFindTab();
    void HideFindTab();
    void SlideFindTab(float width, std::function<void()> done);
    void OnSearch(const std::string& text);
    void OnClickCancel();

    engine::Ref<engine::SoftSides> tag_sides_;
    engine::Ref<engine::ScrollView> tag_row_;
    engine::Ref<engine::ToggleGroup> _tagToggleGroup;
    engine::Ref<engine::Widget> _searchButton, _searchBar;
    engine::Ref<engine::Object> _searchCancelUI;
    engine::Ref<engine::InputField> _searchInputField;
    engine::Ref<engine::Text> _text_listempty;
    float bar_closed_ = 56, bar_open_ = 672;  // its width

    int32 currentTag = 0;  // 0: all
    // Empty when there is no search.
    std::string currentTitle;
    // Set by the answer, not by the request.
    bool has_tags_ = false;
    engine::RoutineSlot tags_;
    EXPOSE(KrvTvList, tag_sides_, tag_row_, _tagToggleGroup, _searchButton, _searchBar, _searchCancelUI,
           _searchInputField, _text_listempty, bar_closed_, bar_open_, ShowFindTab, OnClickCancel)
};

// Asks by page number alone, without tag or title. As it isn't a KrvTvList, its videos open
// without a list to step through.
class KrvTutorialList : public PhoneVideoList {
public:
    VideoKind Kind() const override { return VideoKind::Tutorial; }

private:
    engine::Routine Ask(int page, TakePage take) override;
    EXPOSE(KrvTutorialList)
};

}  // namespace tv
