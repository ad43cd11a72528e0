#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/data/json.h"
#include "net/packets/core/types.h"

namespace tv {

struct Video {
    std::string id, title;
    packets::int64 views = 0;
    std::string uploaded;  // "2023-07-04T09:30:00+09:00"
    double seconds = 0;
};

// Asks the video platform about its videos. An answer comes later and once, and is empty when there is none.
// Whoever asks binds the callback to itself.
class VideoClient {
public:
    using Found = std::function<void(std::shared_ptr<const Video>)>;
    void Find(const std::string& id, Found found) const;
    // The address of the best picture that comes together with its sound.
    void FindStream(const std::string& id, std::function<void(const std::string& address)> found) const;
};

struct YoutubeVideoInfo {
    std::shared_ptr<VideoClient> youtubeClient;
    std::shared_ptr<const Video> video;
};

// What was asked about the videos of one list, by their numbers. Only what was found is kept.
class VideoDetails {
public:
    using Found = std::function<void(const YoutubeVideoInfo&)>;  // without a video: there is none
    void Get(packets::int32 vno, const std::string& link, Found found);

private:
    using Known = std::map<std::pair<packets::int32, size_t>, YoutubeVideoInfo>;  // in each language
    std::shared_ptr<Known> known_ =
        std::make_shared<Known>();  // answers that come after our end keep nothing
};

}  // namespace tv
