#pragma once
#include <chrono>

#include "engine/platform/input_method.h"

struct _GVariant;
struct _IBusBus;
struct _IBusInputContext;
struct _IBusText;

namespace engine {

// Speaks with ibus, and with fcitx5, which knows ibus' protocol. Either may be missing, hang, end, and come
// again.
class LinuxInputMethod : public InputMethod {
public:
    LinuxInputMethod();

    void Begin(Listener listener) override;
    void End() override;
    void Restart() override { Drop("Reset"); }
    void PlaceAt(const Rect& caret) override;
    bool Takes(const Key& key) override;
    void Poll() override;

    // So long the frame waits for a key's answer. After that no key waits until the old answer has come.
    std::chrono::milliseconds patience{500};

private:
    using Answer = std::function<void(_GVariant*)>;  // null: it has failed

    void OpenContext();
    void SetContext(_IBusInputContext* context);
    void Ask(const char* method, Answer answer = {}, _GVariant* arguments = nullptr);
    void Drop(const char* method);
    void LeaveComposed();
    bool WaitForAnswers();
    void OnAnswer();
    bool Listens() const { return listener_.typed && !late_ && dropping_ == 0; }
    void OnTyped(_IBusText* text);
    void OnComposed(_IBusText* text, size_t caret);

    _IBusBus* bus_ = nullptr;
    _IBusInputContext* context_ = nullptr;  // while there is an input method
    Listener listener_;                     // while a field is being written in
    std::string composed_;                  // and what is being composed in it
    Rect caret_;
    Key asked_;  // the last one that went down
    bool taken_ = false, handed_back_ = false;
    int awaited_ = 0;    // answers to it
    bool late_ = false;  // they didn't come in time, and haven't since
    int dropping_ = 0;   // questions after which nothing more comes of what was composed before
};

}  // namespace engine
