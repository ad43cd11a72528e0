// What "./run --screen" puts into a screen that holds a GameBrowser, in place of the server's answers.
#pragma once

namespace engine {
class Object;
}

namespace handhistory {

void ShowSampleGames(engine::Object& screen);
void ShowSampleHands(engine::Object& screen);  // of the first of those games

}  // namespace handhistory
