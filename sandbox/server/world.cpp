#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using Option = Tables::Option;
using packets::_e_game_limit;
using packets::_e_game_option;
using packets::_e_si_no;

std::vector<Option> RingGames() {
    std::vector<Option> options;
    const auto add = [&](_e_si_no game, _e_game_limit limit, _e_game_option kind) {
        Option option;
        option._gameOptionNo = uint32_t(game) * 10;
        option._si_no = game;
        option._gameLimitTy = limit;
        option._gameOptionTy = kind;
        option._sb = 10'000;
        option._bb = 20'000;
        option._minBuyinChip = 800'000;
        option._maxBuyinChip = 2'000'000;
        option._minPlayerCnt = 2;
        option._maxPlayerCnt = 6;
        options.push_back(option);
    };
    add(_e_si_no::HO_NORMAL, _e_game_limit::no_limit, _e_game_option::normal);
    add(_e_si_no::OM_NORMAL, _e_game_limit::pot_limit, _e_game_option::normal);
    add(_e_si_no::HO_SECOND, _e_game_limit::no_limit, _e_game_option::normal);
    add(_e_si_no::HO_AOF, _e_game_limit::no_limit, _e_game_option::allin_or_fold);
    add(_e_si_no::HO_AOF_SECOND, _e_game_limit::no_limit, _e_game_option::allin_or_fold);
    add(_e_si_no::OM_SECOND, _e_game_limit::pot_limit, _e_game_option::normal);
    return options;
}

}  // namespace

World::World(uint64_t seed_, int64_t start_utc) : seed(seed_), clock(start_utc), options(RingGames()) {}

User& World::GetUser(int64_t number) { return users_.try_emplace(number, *this, number).first->second; }

User* World::FindUser(int64_t number) {
    const auto found = users_.find(number);
    return found == users_.end() ? nullptr : &found->second;
}

}  // namespace sandbox
