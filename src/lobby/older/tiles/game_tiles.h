// The older home page's tiles, each of one kind of game.
#pragma once

#include "app/enums.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "lobby/home/area_object.h"
#include "studio/variant.h"
#include "ui/widgets/texts/text_counter.h"

namespace packets {
struct P_GENERAL_Event_Ranking_Exists_RES;
}

namespace lobby {

// One button leads to the game's list; the other does what the tile's owner says.
class GameTile : public AreaObject {
public:
    using Action = std::function<void()>;

    void OnClick_List();
    void OnClick_Play();

    void OnCreated() override;
    void OnShown() override { guard_.Clear(); }

protected:
    using RakeRaces = packets::P_GENERAL_Event_Ranking_Exists_RES;

    // Hold'em and Omaha ask whether a rake race is on.
    void SetGame(app::GameType gameType, Action play);
    void SetFigures(const std::string& buyIn, int maxseat);
    virtual void OnRakeRaces(const RakeRaces& reply);

    engine::Ref<engine::Text> text_title, text_groupname, text_maxseat, text_buyin;
    engine::Ref<engine::Object> img_lake, obj_aofTitle;
    app::GameType _gameType = app::GameType::NONE;

private:
    Action onClick_Play;
    bool asked_ = false;
    engine::ClickGuard guard_;
    EXPOSE(GameTile, text_title, text_groupname, text_maxseat, text_buyin, img_lake, obj_aofTitle,
           OnClick_List, OnClick_Play)
};

class MainItem_RingGame : public GameTile {
public:
    // An empty text is hidden.
    void SetInfos(app::GameType gameType, const std::string& stake, const std::string& buyIn,
                  const std::string& groupname, int maxseat, Action callBack_onClick_Play);

private:
    engine::Ref<engine::Text> text_stake;
    EXPOSE(MainItem_RingGame, text_stake)
};

class MainItem_Bottom : public GameTile {
public:
    // `callback_onComplete` comes with the answer about rake races.
    void SetInfos(app::GameType gameType, const std::string& buyIn, int maxseat, Action callBack_onClick_Play,
                  int jackpot_rate, Action callback_onComplete);

    void OnCreated() override;

private:
    void OnRakeRaces(const RakeRaces& reply) override;
    void slot_OnUpdateQuillpotPrize(const studio::QNVariant& vParam);
    void OnClick_SlotPlay();

    engine::Ref<engine::Object> img_new;
    engine::Ref<ui::TextCounter> textCounter_jackpotWinnerPrize;
    int64_t _accumulate_prize = 0;
    int _jackpot_rate = 0;
    Action on_complete_;
    EXPOSE(MainItem_Bottom, img_new, textCounter_jackpotWinnerPrize, OnClick_SlotPlay)
};

class MainItem_SpinAndGo : public GameTile {
public:
    void SetInfos(const std::string& buyIn, const std::string& groupname, int64_t prize,
                  Action callBack_onClick_Play);

private:
    engine::Ref<engine::Text> text_prize;
    EXPOSE(MainItem_SpinAndGo, text_prize)
};

}  // namespace lobby
