#!/usr/bin/env bash
# The client that players get is made of nothing that belongs to the developers' tools.
#     players_build.sh BUILD-FOLDER      from the top of the checkout; the folder is a developer's build
set -euo pipefail

players=$(mktemp -d)
trap 'rm -r "$players"' EXIT
cmake -S . -B "$players" -G Ninja -DCMAKE_BUILD_TYPE=Release >"$players/log" 2>&1 || { cat "$players/log"; exit 1; }

# All that the linker is given, one file a line.
ninja -C "$1" -t inputs bin/client >"$players/of_developers"
ninja -C "$players" -t inputs bin/client >"$players/of_players"

# Else the question below would have no meaning.
grep -q src/devtools/ "$players/of_developers" || { echo "the developers' client has no tools"; exit 1; }
grep -q src/slots/host/ "$players/of_players" || { echo "the players' client has no slot machines"; exit 1; }
if grep src/devtools/ "$players/of_players"; then
  echo "these belong to the developers' tools"
  exit 1
fi
