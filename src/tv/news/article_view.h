/*
 * Declares the view of an article in full and the popup around it. The popup only hands the
 * article over; the view does the rest, from the texts and the picture to the button.
 */
#pragma once

#include "engine/lists/scroll_view.h"
#include "tv/news/news_service.h"
#include "tv/news/news_when.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/pictures/web_image_loader.h"

namespace tv {

// An article in full, with the button that leads on.
class ArticleView : public engine::Component {
public:
    void SetNewsInfo(const Article& article);

private:
    void ShowPicture(const std::string& path);
    void OnClickGo();

    engine::Ref<ui::WebImageLoader> _imageLoader;
    engine::Ref<engine::Text> _title, _content, _goButtonName;
    engine::Ref<engine::Widget> _goButton;
    engine::Ref<NewsWhen> _when;
    engine::Ref<engine::ScrollView> _scroll;
    // It has to be set from outside: left at 0, it would limit the height of each picture to 0 as
    // well.
    float _widest = 0;  // of the picture, which keeps its shape
    // The upper limit; pictures too wide for it come out lower.
    float _height = 283;
    // Our own copy, since the button is pressed long after SetNewsInfo has returned.
    Article article_;
    EXPOSE(ArticleView, _imageLoader, _title, _content, _goButtonName, _goButton, _when, _scroll, _widest,
           _height, OnClickGo)
};

class NewsInfoPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<ArticleView> _article;
    EXPOSE(NewsInfoPopup, _article)
};

}  // namespace tv
