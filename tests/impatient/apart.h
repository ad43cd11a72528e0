#pragma once

#include <functional>
#include <string>

namespace impatient {

// Runs work(0) to work(count - 1), each in a process of its own and at most `jobs` at once. `done` gets what
// each has answered, as they end. One that crashes answers that it has.
void RunApart(int count, int jobs, const std::function<std::string(int)>& work,
              const std::function<void(int number, const std::string& answer)>& done);

}  // namespace impatient
