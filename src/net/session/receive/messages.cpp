/*
 * Holds no rows of its own: messages_rows is built empty.
 */
#include "net/packets/lobby/ring/lists.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

const Receipts messages_rows{};

}  // namespace
}  // namespace session
