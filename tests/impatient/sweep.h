#pragma once

#include <string>
#include <vector>

namespace impatient {

struct Options;

// Every mishap with every request of every errand. Words leave the others out: names of errands, requests and
// mishaps. Answers whether all went well.
bool Sweep(const std::vector<std::string>& words, const Options& options);

}  // namespace impatient
