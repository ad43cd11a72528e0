// Keeps credentials out of logs, traces, telemetry and error texts.
#pragma once
#include <string>
#include <string_view>

#include "engine/data/json.h"

namespace orvane {

// The text with the values of tokens, keys, passwords and the like masked, wherever they stand: in JSON, also
// cut off or nested in a text, in addresses and in headers. Rather masks too much than too little.
std::string MaskSecrets(std::string_view text);
// The same for what the SDK sends: there a "code" is always one that only the player should know.
std::string MaskRequestBody(std::string_view body);
// The same for the fields of an event, which stay JSON.
engine::Json MaskFields(engine::Json fields);

// An address without what follows "?" or "#": pages get tokens there.
std::string WithoutQuery(std::string_view url);

}  // namespace orvane
