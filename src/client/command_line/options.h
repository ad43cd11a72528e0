#pragma once
#include <string>
#include <vector>

namespace client {

struct Options {
    std::string screen = "EngineGallery";
    std::string shot, script;
    int width = 720, height = 1280;
    bool headless = false;

    // As ./run --help describes them. Throws std::runtime_error, with what is wrong, on anything that it
    // doesn't know.
    static Options Read(const std::vector<std::string>& arguments);
};

}  // namespace client
