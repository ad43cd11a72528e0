#pragma once

#include "tv/parts/community.h"
#include "tv/videos/video_list.h"
#include "ui/widgets/pictures/web_image_loader.h"

namespace tv {

// A video in a list. The picture opens it in the client, the small button in the browser.
class ItemTVContent : public engine::Component {
public:
    void Set(int index, VideoList::Info record, VideoList& list);
    // Shows the likes and replies, once the player has been at the video.
    void SetCommunity();

private:
    void OnClickOpen();
    void OnClickPlay();
    // With a mouse, on the PC.
    void OnPointerEnter() { _imagePlay->Set("010.news", "btn_playon"); }
    void OnPointerExit() { _imagePlay->Set("010.news", "btn_play"); }

    engine::Ref<ui::WebImageLoader> _imageLoader;
    engine::Ref<engine::Image> _imagePlay;
    engine::Ref<engine::Text> _title;
    engine::Ref<Community> _community;
    int index_ = -1;
    VideoList::Info record_;
    engine::Ref<VideoList> list_;
    EXPOSE(ItemTVContent, _imageLoader, _imagePlay, _title, _community, OnClickOpen, OnClickPlay,
           OnPointerEnter, OnPointerExit)
};

}  // namespace tv
