#pragma once

namespace table {

class Stage;

// Popups step aside for the player's turn, and the reply to the action brings them back. This is for turns
// that end without such a reply.
void BringBackPopups(const Stage& stage);

}  // namespace table
