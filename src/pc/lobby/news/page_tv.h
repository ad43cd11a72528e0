#pragma once

#include "engine/ui/input_field.h"
#include "lobby/lists/rings/tag_filter.h"
#include "tv/replies/video_page.h"
#include "tv/videos/video_list.h"

namespace pc {

// Videos in a grid: the first ones of each chosen tag, or of all.
class Page_TV : public tv::VideoList {
public:
    void OnPage();  // its tab is opened
    void OnCreated() override;
    void OnHidden() override { _host->CloseTVPanel(); }

private:
    using Tags = lobby::Tag_Filter::Selection;

    void Show(const Contents& contents) override { _host->Panel()->Show(contents, *this); }
    engine::Routine LoadTags();
    void UpdateList(Tags curCheckedTags);
    engine::Routine Ask(int page, TakePage take) override;
    void OnClickSearch();
    void OnClickCancel();

    engine::Ref<lobby::Tag_Filter> _filter;
    engine::Ref<engine::InputField> _inputField_search;
    engine::Ref<engine::Widget> _obj_cancelBtn;
    engine::Ref<tv::KRVTV> _host;
    bool isOn = false;  // the tags are there
    std::string currentTitle;
    Tags loaded_;  // what the list shows, or was to show
    engine::RoutineSlot tags_;
    EXPOSE(Page_TV, _filter, _inputField_search, _obj_cancelBtn, _host, OnClickSearch, OnClickCancel)
};

}  // namespace pc
