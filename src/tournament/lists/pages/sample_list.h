#pragma once

namespace tournament {

// For samples. Their list asks a server that isn't there, and is then told what it would have said.
void SetSampleTags();
void AnswerSampleList();

}  // namespace tournament
