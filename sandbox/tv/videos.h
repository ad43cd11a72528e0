#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace sandbox {

class World;

struct VideoRow {
    int32_t number;
    std::string title;
    std::string id;  // on the video platform
    std::vector<int32_t> tags;
};
// With its number: "Aces cracked on the river · #3". The language is as app::Language.
std::string TitleIn(int language, const VideoRow& row);
const std::vector<VideoRow>& TvVideos();
const std::vector<VideoRow>& TutorialVideos();
std::string PageOfVideo(World& world, const std::string& id);  // for the browser
const VideoRow* FindVideo(const std::string& id);

}  // namespace sandbox
