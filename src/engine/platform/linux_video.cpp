// Videos by libmpv, which is loaded with the first one, and which lets go of all threads and memory after
// each.
#include <dlfcn.h>
#include <mpv/client.h>
#include <mpv/render.h>

#include <atomic>

#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "engine/platform/video.h"

namespace engine {
namespace {

// The library's functions by their own names: mpv.create is mpv_create.
struct MpvLibrary {
// MPV_FUNCTION(create) declares a member named create with the type of mpv_create's address, and
// fills it with what Find("mpv_create") returns. The header gives the types only; nothing is
// linked.
#define MPV_FUNCTION(name) decltype(&mpv_##name) name = Find<decltype(&mpv_##name)>("mpv_" #name)
    template <class Function>
    Function Find(const char* name) {
        void* found = library ? dlsym(library, name) : nullptr;
        // One function that isn't found leaves complete false for good, and Begin then uses none
        // of them.
        complete = complete && found;
        return reinterpret_cast<Function>(found);
    }

    // library and complete must stay above the functions: members are initialised in the order of
    // their declaration, and Find reads both.
    void* library = dlopen("libmpv.so.2", RTLD_NOW | RTLD_LOCAL);
    bool complete = library != nullptr;
    MPV_FUNCTION(create);
    MPV_FUNCTION(initialize);
    MPV_FUNCTION(terminate_destroy);
    MPV_FUNCTION(set_option_string);
    MPV_FUNCTION(command_async);
    MPV_FUNCTION(set_property_async);
    MPV_FUNCTION(observe_property);
    MPV_FUNCTION(wait_event);
    MPV_FUNCTION(set_wakeup_callback);
    MPV_FUNCTION(error_string);
    MPV_FUNCTION(render_context_create);
    MPV_FUNCTION(render_context_set_update_callback);
    MPV_FUNCTION(render_context_update);
    MPV_FUNCTION(render_context_render);
    MPV_FUNCTION(render_context_free);
#undef MPV_FUNCTION
};

const MpvLibrary& Mpv() {
    static const MpvLibrary library;
    return library;
}

// What a server names is a film on the web: no file of this device, no list of other addresses, no program.
constexpr const char* kMpvOptions[][2] = {
    {"vo", "libmpv"},
    {"config", "no"},
    {"terminal", "no"},
    {"load-scripts", "no"},
    {"ytdl", "no"},
    {"access-references", "no"},
    {"load-unsafe-playlists", "no"},
    {"demuxer-lavf-o", "protocol_whitelist=%28%http,https,httpproxy,tls,tcp"},
    {"audio-fallback-to-null", "yes"},
    {"hwdec", "no"},
    {"sub", "no"},
    {"osd-level", "0"},
    {"pause", "yes"},
    {"keep-open", "yes"},  // the last picture stays
    {"network-timeout", "10"},
    {"demuxer-max-bytes", "64MiB"},
};

// One film, from its address to its end.
class MpvFilm {
public:
    MpvFilm(const std::string& address, Video::Listener listener) : listener_(std::move(listener)) {
        Begin(address);
    }
    // The render context belongs to the mpv handle and has to be freed before it. Either may be
    // null if Begin gave up halfway.
    ~MpvFilm() {
        if (pictures_) Mpv().render_context_free(pictures_);
        if (mpv_) Mpv().terminate_destroy(mpv_);
    }
    // own_ holds this object's address, and libmpv holds those of its members, so a film must stay
    // where it was made.
    MpvFilm(const MpvFilm&) = delete;

    void Pause(bool pause) {
        // paused_ changes at once, so that Playing needn't wait for libmpv to report the property.
        // The copy is an int because that is what MPV_FORMAT_FLAG reads.
        int flag = paused_ = pause;
        if (mpv_) Mpv().set_property_async(mpv_, 0, "pause", MPV_FORMAT_FLAG, &flag);
    }
    void Seek(double time) {
        // Time answers with the target from now on, and while seeking_ holds, ReadProperty passes
        // over time-pos. After Seek(60) at second 5, a late report of 5.04 can't make the clock
        // jump back.
        time_ = time;
        seeking_ = true;
        Tell({"seek", std::to_string(time).c_str(), "absolute+exact"});
    }
    void SetVolume(float volume) {
        // libmpv counts in percent: 0.5 becomes 50.
        double percent = 100 * volume;
        if (mpv_) Mpv().set_property_async(mpv_, 0, "volume", MPV_FORMAT_DOUBLE, &percent);
    }

    bool Playing() const { return ready_ && !paused_ && !over_; }
    bool CanSeek() const { return ready_ && seekable_; }
    double Time() const { return time_; }
    double Length() const { return length_; }

    const Sprite& Frame() {
        // The exchange stands last, so that the news of a picture isn't used up before it can be
        // drawn. With no new picture the caller gets the last sprite again, without any rendering.
        if (!ready_ || width_ <= 0 || height_ <= 0 || !has_picture_.exchange(false)) return frame_;
        // What it answers can't be relied on: it forgets a picture that nobody draws in 0.2 seconds. While
        // the film pauses, no other would come.
        Mpv().render_context_update(pictures_);
        // As large as it is, up to a screen's width: drawing it scales it anyway.
        constexpr int64_t kWidest = 1280;
        // A film of 1920 x 1080 becomes 1280 wide and 1080 * 1280 / 1920 = 720 high; one of 640 x
        // 360 keeps its size. The height is at least 1, even where the division gives 0 for a very
        // flat film.
        int size[] = {int(std::min(width_, kWidest)), 0};
        size[1] = int(std::max<int64_t>(1, height_ * size[0] / width_));
        Picture picture(size[0], size[1]);
        size_t stride = size_t(size[0]) * sizeof(uint32_t);
        // With 0, rendering doesn't block until the picture is due, which would hold up the frame
        // of the caller.
        int wait = 0;
        mpv_render_param with[] = {{MPV_RENDER_PARAM_SW_SIZE, size},
                                   {MPV_RENDER_PARAM_SW_FORMAT, const_cast<char*>("rgb0")},
                                   {MPV_RENDER_PARAM_SW_STRIDE, &stride},
                                   {MPV_RENDER_PARAM_SW_POINTER, picture.Row(0)},
                                   {MPV_RENDER_PARAM_BLOCK_FOR_TARGET_TIME, &wait},
                                   {}};
        if (Mpv().render_context_render(pictures_, with) < 0) return frame_;
        // In "rgb0" the fourth byte is only padding, so it is set to 255 here to make each pixel
        // opaque. The loop runs from the first row to the end of the last, and so needs rows that
        // follow each other without gaps.
        for (uint32_t* pixel = picture.Row(0); pixel != picture.Row(size[1]); ++pixel) *pixel |= 0xFF000000;
        return frame_ = Sprite("video", std::move(picture));
    }

private:
    void Begin(const std::string& address) {
        // Each way to fail returns before loadfile, so ready_ stays false and Frame never touches
        // a missing render context.
        if (!Mpv().complete) return FailLater("libmpv isn't installed");
        mpv_ = Mpv().create();
        if (!mpv_) return FailLater("libmpv doesn't start");
        // Options come before initialize, since some, such as config, have no effect after it. In
        // demuxer-lavf-o, %28% makes mpv take the next 28 characters as they are; otherwise the
        // commas in the list of protocols would part it into several options.
        for (const auto& [name, value] : kMpvOptions)
            if (Mpv().set_option_string(mpv_, name, value) < 0) LogWarning("libmpv has no option {}", name);
        mpv_render_param with[] = {{MPV_RENDER_PARAM_API_TYPE, const_cast<char*>(MPV_RENDER_API_TYPE_SW)},
                                   {}};
        if (Mpv().initialize(mpv_) < 0 || Mpv().render_context_create(&pictures_, mpv_, with) < 0)
            return FailLater("libmpv can't draw");
        // This runs on a thread of libmpv, where its functions mustn't be called. So it only sets
        // the flag, and Frame draws later.
        Mpv().render_context_set_update_callback(
            pictures_, [](void* has) { *static_cast<std::atomic<bool>*>(has) = true; }, &has_picture_);

        // The member's address travels as the observer's user data, and ReadProperty writes the
        // value straight to it. The format must therefore fit the member: DOUBLE for double, INT64
        // for int64_t, and FLAG for bool, which is converted.
        for (const auto& [name, number] : {std::pair("time-pos", &time_), std::pair("duration", &length_)})
            Mpv().observe_property(mpv_, uint64_t(number), name, MPV_FORMAT_DOUBLE);
        for (const auto& [name, flag] : {std::pair("pause", &paused_), std::pair("seekable", &seekable_),
                                         std::pair("eof-reached", &over_)})
            Mpv().observe_property(mpv_, uint64_t(flag), name, MPV_FORMAT_FLAG);
        for (const auto& [name, number] : {std::pair("dwidth", &width_), std::pair("dheight", &height_)})
            Mpv().observe_property(mpv_, uint64_t(number), name, MPV_FORMAT_INT64);
        // Its threads only say that there is news. They may do so once more after our end.
        Mpv().set_wakeup_callback(
            mpv_,
            [](void* handle) {
                // The weak pointer is copied on libmpv's thread, but locked only on the main
                // queue, where a film that has ended meanwhile is passed over.
                PostToMain([film = *static_cast<std::weak_ptr<MpvFilm*>*>(handle)] {
                    if (const auto self = film.lock()) (*self)->ReadNews();
                });
            },
            &handle_);
        // Comes last, so that the observers and the wakeup are in place before the film has any
        // news. It loads paused, as the options say, until Pause(false).
        Tell({"loadfile", address.c_str()});
    }
    void FailLater(const std::string& error) {
        // Begin runs inside the constructor, before the owner has its film, so the listener hears
        // of the failure through the queue. own_ is already set then, as members are initialised
        // before the constructor's body.
        PostToMain([film = std::weak_ptr(own_), error] {
            if (const auto self = film.lock()) (*self)->Raise((*self)->listener_.failed, error);
        });
    }
    // Whoever is called may open another film, and so end this one.
    template <class Call, class... Args>
    static void Raise(Call call, const Args&... args) {
        // call is a copy, so the function that runs doesn't vanish along with listener_.
        if (call) call(args...);
    }
    void Tell(std::vector<const char*> words) {
        // libmpv finds the end of a command by its null pointer.
        words.push_back(nullptr);
        if (mpv_) Mpv().command_async(mpv_, 0, words.data());
    }

    void ReadNews() {
        const std::weak_ptr alive = own_;
        while (!alive.expired()) {
            // A timeout of 0 returns at once, with MPV_EVENT_NONE when the queue is empty. One
            // wakeup may stand for several events, hence the loop. The event is valid only until
            // the next wait_event.
            const mpv_event& event = *Mpv().wait_event(mpv_, 0);
            if (event.event_id == MPV_EVENT_NONE) return;
            Read(event);
        }
    }
    void Read(const mpv_event& event) {
        if (event.event_id == MPV_EVENT_PROPERTY_CHANGE) return ReadProperty(event);
        // The first picture is there, or that of the place that was sought.
        if (event.event_id == MPV_EVENT_PLAYBACK_RESTART) {
            // The same event tells of both: the first one means that the film is prepared, and a
            // later one answers a Seek, if one was asked for.
            if (!std::exchange(ready_, true)) return Raise(listener_.prepared);
            return std::exchange(seeking_, false) ? Raise(listener_.seek_done) : void();
        }
        if (event.event_id == MPV_EVENT_END_FILE) {
            const auto& end = *static_cast<const mpv_event_end_file*>(event.data);
            // Other reasons are no failure. The film's natural end is told by eof-reached, because
            // keep-open holds the file open.
            if (end.reason == MPV_END_FILE_REASON_ERROR)
                Raise(listener_.failed, std::string(Mpv().error_string(end.error)));
        }
    }
    void ReadProperty(const mpv_event& event) {
        const auto& property = *static_cast<const mpv_event_property*>(event.data);
        void* const member = reinterpret_cast<void*>(event.reply_userdata);
        // A property without a value comes with MPV_FORMAT_NONE; no branch takes it, and the
        // member keeps what it had.
        if (property.format == MPV_FORMAT_DOUBLE && !(member == &time_ && seeking_))
            *static_cast<double*>(member) = *static_cast<const double*>(property.data);
        if (property.format == MPV_FORMAT_INT64)
            *static_cast<int64_t*>(member) = *static_cast<const int64_t*>(property.data);
        if (property.format != MPV_FORMAT_FLAG) return;
        *static_cast<bool*>(member) = *static_cast<const int*>(property.data) != 0;
        // A seek back from the end makes eof-reached false again, so one film can raise ended more
        // than once.
        if (member == &over_ && over_) Raise(listener_.ended);
    }

    const Video::Listener listener_;
    const std::shared_ptr<MpvFilm*> own_ = std::make_shared<MpvFilm*>(this);
    // libmpv gets the address of this weak pointer. It must be declared after own_, from which it
    // is made.
    std::weak_ptr<MpvFilm*> handle_ = own_;
    mpv_handle* mpv_ = nullptr;
    mpv_render_context* pictures_ = nullptr;
    std::atomic<bool> has_picture_ = false;  // set by libmpv's threads
    Sprite frame_;
    bool ready_ = false, seeking_ = false;
    // As libmpv tells them.
    double time_ = 0, length_ = 0;
    // paused_ starts as true to agree with the option "pause".
    bool paused_ = true, seekable_ = false, over_ = false;
    int64_t width_ = 0, height_ = 0;
};

class MpvVideo : public Video {
public:
    void Open(const std::string& address, Listener listener) override {
        // The old film goes before the new one is made, so there is at most one at a time.
        film_.reset();
        // Other schemes never reach libmpv. Their failure is posted, as a film's own failures are.
        if (address.starts_with("https://") || address.starts_with("http://")) {
            film_ = std::make_unique<MpvFilm>(address, std::move(listener));
            film_->SetVolume(volume_);
        } else if (listener.failed) {
            PostToMain([failed = listener.failed] { failed("no address of a film"); });
        }
    }
    void Clear() override { film_.reset(); }
    void Play() override {
        if (film_) film_->Pause(false);
    }
    void Pause() override {
        if (film_) film_->Pause(true);
    }
    bool Playing() override { return film_ && film_->Playing(); }
    bool CanSeek() override { return film_ && film_->CanSeek(); }
    void Seek(double time) override {
        if (film_) film_->Seek(time);
    }
    double Time() override { return film_ ? film_->Time() : 0; }
    double Length() override { return film_ ? film_->Length() : 0; }
    void SetVolume(float volume) override {
        // Kept here as well, because each new film has to be given the volume anew.
        volume_ = volume;
        if (film_) film_->SetVolume(volume);
    }
    Sprite Frame() override { return film_ ? film_->Frame() : Sprite(); }

private:
    std::unique_ptr<MpvFilm> film_;
    float volume_ = 1;
};

}  // namespace

Video& Video::Native() {
    static MpvVideo video;
    return video;
}

}  // namespace engine
