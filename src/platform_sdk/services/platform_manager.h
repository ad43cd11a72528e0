#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/draw/picture.h"
#include "engine/http/http.h"
#include "studio/singleton.h"

namespace orvane {

// Pictures that players pick on their device and upload.
class PlatformManager : public studio::QNMonoSingleton<PlatformManager> {
public:
    struct Upload {
        std::int32_t result = -1;  // 0, or an error code of the web API to show
        std::int32_t ver = 0;
        std::string name;
        engine::Picture picture;
        bool unreadable = false;  // the file that the player chose; nothing was sent
    };
    // Comes when the upload has ended, however it did. Who picks nothing only sees the waiting overlay go.
    using Done = std::function<void(const Upload&)>;

    // `url` is that of the blob service. False: the device is asking the player for the right to see
    // pictures, and the player has to press again.
    bool UploadUserImage(const std::string& url, Done done);
    bool UploadClubImage(const std::string& url, std::int32_t club, Done done);

    void OnHidden() override;

private:
    // One upload at a time: a new one ends the one before.
    struct Slot {
        bool portrait = false;  // the player waits for it behind the overlay, and the reply names it
        int number = 0;
        void Wait() const;
        void StopWaiting() const;
    };
    bool Pick(Slot& slot, const std::string& url, std::optional<std::int32_t> club, Done done);
    void Send(Slot& slot, const engine::HttpRequest& request, const engine::Picture& picture,
              const Done& done);

    Slot user_{.portrait = true}, club_;
    EXPOSE(PlatformManager)
};

}  // namespace orvane
