/*
 * Defines an empty receipt table, so general_rows adds no rows.
 */
#include "net/packets/game/connection.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

const Receipts general_rows{};

}  // namespace
}  // namespace session
