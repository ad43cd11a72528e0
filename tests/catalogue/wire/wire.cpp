#include <nlohmann/json.hpp>

#include "net/transport/wire_constants.h"
#include "tests/catalogue/catalogue.h"

namespace {

// What another peer needs to know to talk to ours.
const catalogue::Section wire("wire", [] {
    return nlohmann::ordered_json{
        {"adder_table", transport::kAdderTable},
        {"multiplier_table", transport::kMultiplierTable},
        {"filler_seed", transport::kFillerSeed},
        {"tap_bits", transport::kTapBits},  // a mask
    };
});

}  // namespace
