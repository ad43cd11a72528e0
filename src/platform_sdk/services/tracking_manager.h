// What players do, for those who look after the game.
//
//     TrackingManager::Tracking_Game_First("HO_NORMAL");
#pragma once
#include <string>

#include "net/packets/core/enumeration.h"
#include "net/packets/shared/enums.h"

namespace engine {
// A declaration is enough, since the product is only passed by reference here.
struct StoreProduct;
}

namespace orvane {

// The events below fill these members by position, so changing the order of the members would
// change their meaning. The events are constants, which is why the call and TakeTurn are const:
// what has been sent is remembered in the preferences, not in the event.
struct TrackingEvent {
    // Always asks nothing. OncePerInstall and OncePerPlayer set a mark at the first call, the
    // latter with the player's number in its key. ThirdTime counts the calls and lets only the
    // third through.
    enum class Rule { Always, OncePerInstall, OncePerPlayer, ThirdTime };

    // Together with detail_id this also forms the key of the mark or count, so changing either one
    // gives the event a fresh turn on every device.
    const char* log_id;
    const char* detail_id;
    Rule rule = Rule::Always;
    const char* field = nullptr;         // names the text; without one the player's number is sent
    const char* social_event = nullptr;  // advertisers hear of it under this name
    // Names the text in the advertisers' report. Without it that report has no fields, and without
    // a social_event it isn't used.
    const char* social_field = nullptr;

    // Answers whether it was sent.
    bool operator()(const std::string& text = "TRUE") const;

private:
    // This is no plain query: it may count or mark in the preferences, so a second call for the
    // same occasion uses up another turn.
    bool TakeTurn() const;
};

// MAX stands one past the last button, so a button added after straddle takes 7 and moves MAX up.
ENUM(IngameBtnType, std::int32_t, Unknown = -1, handhistory = 0, emoji = 1, setting = 2, addchip = 3,
     timechip = 4, shop = 5, straddle = 6, MAX = 7)

class TrackingManager {
    using Rule = TrackingEvent::Rule;

public:
    // Registration and tutorial
    static void Tracking_Complete_Registration(const std::string& account);
    // With a field set, the log gets the text given to the call, or "TRUE" when the caller gives
    // none.
    static constexpr TrackingEvent Tracking_Login{"Login", "", Rule::Always, "Login_"};
    // The fifth entry is set here, so advertisers get a report in the same turn as the log.
    static constexpr TrackingEvent Tracking_StartTutorial{"Start", "Tutorial", Rule::OncePerInstall,
                                                          "Start_Tutorial", "Start_Tutorial"};
    static constexpr TrackingEvent Tracking_SkipTutorial{"Skip", "Tutorial", Rule::OncePerInstall,
                                                         "Skip_Tutorial"};
    static constexpr TrackingEvent Tracking_CompleteTutorial{
        "Complete", "Tutorial", Rule::OncePerInstall, "Complete_Tutorial", "fb_mobile_tutorial_completion"};

    // First and third times
    static constexpr TrackingEvent Tracking_Game_First{"game", "first", Rule::OncePerInstall, "game_first"};
    static constexpr TrackingEvent Tracking_Game_Sit{"game", "Sit", Rule::OncePerInstall, "game_Sit"};
    static constexpr TrackingEvent Tracking_Game_Hand{"game", "Hand", Rule::OncePerInstall, "game_Hand"};
    static constexpr TrackingEvent Tracking_Play_first{"play", "first", Rule::OncePerInstall, "play_first"};
    // Call the play3 events at every play, not just at the third: the counting is done in
    // TakeTurn.
    static constexpr TrackingEvent Tracking_Ringgame_play3{"ringgame", "play3", Rule::ThirdTime,
                                                           "ringgame_play3"};
    static constexpr TrackingEvent Tracking_Freeroll_play3{"freeroll", "play3", Rule::ThirdTime,
                                                           "freeroll_play3"};
    static constexpr TrackingEvent Tracking_Tournament_play3{"tournament", "play3", Rule::ThirdTime,
                                                             "tournament_play3"};
    // The events with OncePerPlayer set no field, so their log entry carries the player's number.
    static constexpr TrackingEvent Traking_ring_game_first{"ring_game", "first", Rule::OncePerPlayer};
    static constexpr TrackingEvent Tracking_sit_n_go_first{"sit_n_go", "first", Rule::OncePerPlayer};
    static constexpr TrackingEvent Traking_buyin_tournament_first{"buyin_tournament", "first",
                                                                  Rule::OncePerPlayer};
    static constexpr TrackingEvent Tracking_pick_n_go_first{"pick_n_go", "first", Rule::OncePerPlayer};
    static constexpr TrackingEvent Tracking_shop_open_first{"shop_open", "first", Rule::OncePerPlayer};
    static void Tracking_first_allin_or_allin();

    // At any time
    static constexpr TrackingEvent Tracking_allin{"allin", ""};
    static constexpr TrackingEvent Tracking_free_channel_bigwing{"free_channel", "bigwing"};
    static constexpr TrackingEvent Tracking_Reward_Purchase{"Reward", "Purchase", Rule::Always,
                                                            "Reward_Purchase"};
    static constexpr TrackingEvent Tracking_Create_Club{"Create", "Club", Rule::Always, "Create_Club"};
    static constexpr TrackingEvent Tracking_Join_Club{"Join", "Club", Rule::Always, "Join_Club"};
    static constexpr TrackingEvent Tracking_Complete_Join_Club{"Complete_Join", "Club", Rule::Always,
                                                               "Complete_Join_Club"};
    // Each call is logged, as no rule is asked here.
    static void Tracking_Lobby_first();
    // The overloads differ in what the log shows as the platform: the given text here, the number
    // of the enumeration below.
    static void Tracking_IAP(const std::string& detail_id, const std::string& platform);
    static void Tracking_IAP(const std::string& detail_id, packets::_e_platform platform);
    static void Tracking_levelup(int level);  // only every fifth one, up to 20
    static void Tracking_Click_IngameBtn(const std::string& game_type, IngameBtnType button,
                                         std::int64_t buy_in);

    // For advertisers only. Amounts are decimal numbers, in "KRW" or "USD".
    static void Tracking_InAppPurchase(const engine::StoreProduct& product, bool restored);
    // Both overloads report under the same name, "revenue", so calling both for one sale would
    // report it twice.
    static void Tracking_Revenue(const std::string& currency, const std::string& amount);
    struct Goods {
        std::string sku, name, category;
        int quantity = 1;
        std::string price;
    };
    static void Tracking_Revenue(const std::string& currency, const std::string& amount, const Goods& goods);
    static std::string GetADID();

    // Asks for a review in the store, once.
    static void OpenMarketReview();
    // Held in memory only, so it is false again at each start. OpenMarketReview doesn't read it.
    inline static bool IsShowReview = false;  // the player has won a tournament: a good moment to ask
};

}  // namespace orvane
