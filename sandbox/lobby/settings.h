#pragma once

#include <string>

namespace sandbox {

// The document in which a client keeps the player's settings. The server only stores it.
struct Settings {
    // Of a new account: without any of these members a client doesn't load it at all. Tables fill up the stack
    // of whoever has "auto_rebuy", or "aof_rebuy" where it is all in or fold.
    std::string document =
        R"({"language":1,"notification":1,"bgm":1,"sound_effect":1,"vibration":1,"auto_rebuy":0,)"
        R"("run_it_multi_time":1,"all_in_insurance":1,"rabbit_hunting":1,"emoji":1,"card_setting":1,)"
        R"("tableimage":2,"auto_switch_table":1})";
};

}  // namespace sandbox
