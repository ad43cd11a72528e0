/*
 * Fills the view of an article and follows its button. The popup takes the article from its
 * parameters and passes it to SetNewsInfo, which keeps a copy for the later click. The picture
 * comes last: the loader calls back with it, and only then is its size known and set.
 */
#include "tv/news/article_view.h"

#include "tv/news/news_links.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"

namespace tv {

static const ui::PopupClass<NewsInfoPopup> news_info_popup_row(ui::PopupType::NewsInfoPopup);

void ArticleView::SetNewsInfo(const Article& article) {
    article_ = article;
    _title->Set(article.title);
    _content->Set(article.content);
    _when->ShowInArticle(article);
    _goButton->Show(HasButton(article));
    _goButtonName->Set(article.button_text);
    ShowPicture(article.c_img);
    // The view may be used again, and mustn't keep the place to which the last article was
    // scrolled.
    _scroll->SetPosition({0, 1});
}

void ArticleView::ShowPicture(const std::string& path) {
    _imageLoader->GetObject().SetActive(!path.empty());
    if (path.empty()) return;
    _imageLoader->Set(NewsPicture(path), [this](const engine::Sprite& picture) {
        const engine::Vec2 size = picture.NativeSize();
        // Both sides are divisors below.
        if (size.x <= 0 || size.y <= 0) return;
        // The tighter of the two limits decides. With _widest at 400, a picture of 800 by 200 gets
        // a height of 100, not 283, and so a width of 400.
        const float height = std::min(_height, _widest * size.y / size.x);
        _imageLoader->GetObject().SetSize({height * size.x / size.y, height});
    });
}

void ArticleView::OnClickGo() {
    const Article followed = article_;  // it may close us
    FollowButton(followed);
}

bool NewsInfoPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    // Without this parameter the view stays as it is.
    if (const auto info = GetParam().GetObject<std::shared_ptr<const Article>>("info"))
        _article->SetNewsInfo(**info);
    return true;
}

}  // namespace tv
