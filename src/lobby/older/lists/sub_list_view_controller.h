#pragma once

#include "engine/lists/list_view.h"
#include "lobby/model/list_filters.h"

namespace lobby {

class LobbyTableController;

struct ItemMainPageViewInfo {
    filters::Game gameType = filters::Game::Unknown;
    engine::Ref<LobbyTableController> lobbyTableController;
};

// The list on one page of the carousel: placeholders, until the controller has rows for it.
class SubListViewController : public engine::Component {
public:
    void UpdatePageInfos(const ItemMainPageViewInfo& infos);
    void UpdateListInfos();  // the carousel has come to this page
    void ShowPlaceholders();
    void UpdateList(int count);  // so many of the controller's rows; the list stays where it is
    void RefreshShown() { mLoopListView->RefreshShown(); }
    void ResetPosition() { mLoopListView->ResetToTop(); }
    bool FocusPositionByIndex(int index);  // refused while the player drags the list

    // Of the template for that list, and not yet filled.
    static engine::Ref<engine::Object> NewRow(engine::ListView& list, filters::Game game, bool groups,
                                              int index);
    static void ShowPlaceholder(engine::Object& row);

    void OnCreated() override;
    void OnHidden() override { dragged_ = false; }

private:
    engine::Ref<engine::Object> OnGetItemByGameType(engine::ListView& list, int index);

    engine::Ref<engine::ListView> mLoopListView;
    ItemMainPageViewInfo curInfos;
    bool isInit = true;  // it shows placeholders
    bool dragged_ = false;
    EXPOSE(SubListViewController, mLoopListView)
};

class itemMainPageView : public engine::Component {
public:
    void UpdatePageInfos(const ItemMainPageViewInfo& infos, bool isGameRoom);
    void UpdateLiveMTTListLayout(bool isGameRoom);
    engine::Ref<SubListViewController> GetSubView() const { return subview; }

private:
    engine::Ref<SubListViewController> subview;
    filters::Game game_ = filters::Game::Unknown;
    EXPOSE(itemMainPageView, subview)
};

}  // namespace lobby
