#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "app/text/message_box.h"
#include "net/packets/shared/errors.h"
#include "platform_sdk/core/result.h"

// Tells the player what went wrong. Each answers whether it was an error that is shown: successes aren't, nor
// are codes that only we can do something about. Those are logged.
namespace app {

using packets::int32;

// The lobby server's. `reply` is the command that got it: for the log, and for the box's title.
bool ShowError(packets::_e_lcs_err_t error, std::string_view reply, std::string title = {},
               MessageBox::OnClosed closed = {});
// A game server's.
bool ShowError(packets::_e_gcs_err_t error, std::string_view reply);
bool ShowErrorWebAPI(int32 error);
bool ShowErrorOrvane(orvane::ResultCode result, int32 detail, std::string_view message);

Words GetErrorString(int32 error);  // with the number, for what has no text of its own
template <class Error>
requires std::is_enum_v<Error> Words GetErrorString(Error error) { return GetErrorString(int32(error)); }

// How a code is told. All others are looked up by their name, then by their number.
struct ErrorRow {
    int32 code;
    std::string term;  // empty: not at all
};
const std::vector<ErrorRow>& ErrorRows();

}  // namespace app
