#include "engine/platform/linux_input_method.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wvariadic-macros"
#include <ibus.h>
#pragma GCC diagnostic pop

#include "engine/base/log.h"

namespace engine {
namespace {

constexpr int kNoLimit = G_MAXINT;
// fcitx5 answers first and sends the texts after. The answer to this comes behind them.
constexpr const char* kPing = "org.freedesktop.DBus.Peer.Ping";

std::string TextOf(IBusText* text) { return text ? ibus_text_get_text(text) : ""; }

// A background marks the clause that is being converted. Korean has one, too, but behind all of it, and no
// underline.
std::pair<size_t, size_t> ClauseOf(IBusText* text) {
    IBusAttrList* const marks = text ? ibus_text_get_attributes(text) : nullptr;
    std::pair<size_t, size_t> clause;
    bool underlined = false;
    for (guint i = 0; const IBusAttribute* mark = marks ? ibus_attr_list_get(marks, i) : nullptr; ++i) {
        underlined |= mark->type == IBUS_ATTR_TYPE_UNDERLINE;
        if (mark->type == IBUS_ATTR_TYPE_BACKGROUND) clause = {mark->start_index, mark->end_index};
    }
    const bool all = text && clause.second - clause.first == ibus_text_get_length(text);
    return underlined || !all ? clause : std::pair<size_t, size_t>();
}

// The handler gets what the signal brings, and at the end `self`.
template <class Handler>
void Connect(void* object, const char* signal, LinuxInputMethod* self, Handler handler) {
    g_signal_connect(object, signal, G_CALLBACK(+handler), self);
}

}  // namespace

LinuxInputMethod::LinuxInputMethod() {
    using Self = LinuxInputMethod;
    ibus_init();
    bus_ = ibus_bus_new_async();
    Connect(bus_, "connected", this, [](IBusBus*, Self* self) { self->OpenContext(); });
    Connect(bus_, "disconnected", this, [](IBusBus*, Self* self) { self->SetContext(nullptr); });
}

void LinuxInputMethod::OpenContext() {
    const auto opened = [](GObject*, GAsyncResult* result, void* data) {
        auto* const self = static_cast<LinuxInputMethod*>(data);
        self->SetContext(ibus_bus_create_input_context_async_finish(self->bus_, result, nullptr));
    };
    ibus_bus_create_input_context_async(bus_, "cardroom", kNoLimit, nullptr, opened, this);
}

void LinuxInputMethod::SetContext(IBusInputContext* context) {
    if (context_) g_signal_handlers_disconnect_by_data(context_, this);
    if (context_) g_object_unref(context_);
    context_ = context;
    caret_ = {};
    LeaveComposed();
    if (!context) return;

    using Self = LinuxInputMethod;
    using Context = IBusInputContext;
    Connect(context, "commit-text", this, [](Context*, IBusText* text, Self* self) { self->OnTyped(text); });
    Connect(context, "update-preedit-text", this,
            [](Context*, IBusText* text, guint caret, gboolean shown, Self* self) {
                self->OnComposed(shown ? text : nullptr, caret);
            });
    Connect(context, "update-preedit-text-with-mode", this,
            [](Context*, IBusText* text, guint caret, gboolean shown, guint, Self* self) {
                self->OnComposed(shown ? text : nullptr, caret);
            });
    Connect(context, "hide-preedit-text", this, [](Context*, Self* self) { self->OnComposed(nullptr, 0); });
    Connect(context, "forward-key-event", this, [](Context*, guint symbol, guint code, guint, Self* self) {
        self->handed_back_ |= symbol == self->asked_.symbol && code == self->asked_.code;
    });
    ibus_input_context_set_capabilities(context, IBUS_CAP_PREEDIT_TEXT | IBUS_CAP_FOCUS);
    ibus_input_context_set_client_commit_preedit(context, true);
    if (listener_.typed) Ask("FocusIn");
}

// --- What it is told

void LinuxInputMethod::Begin(Listener listener) {
    listener_ = std::move(listener);
    Ask("FocusIn");
}

void LinuxInputMethod::End() {
    Restart();  // or ibus-hangul goes on choosing a Chinese letter
    Drop("FocusOut");
    listener_ = {};
}

void LinuxInputMethod::PlaceAt(const Rect& caret) {
    if (!context_ || std::exchange(caret_, caret) == caret) return;
    ibus_input_context_set_cursor_location(context_, int(caret.x), int(caret.y), int(caret.w), int(caret.h));
}

void LinuxInputMethod::Ask(const char* method, Answer answer, GVariant* arguments) {
    if (!context_) return;
    const auto done = [](GObject* context, GAsyncResult* result, void* data) {
        const std::unique_ptr<Answer> call(static_cast<Answer*>(data));
        GVariant* const found = g_dbus_proxy_call_finish(G_DBUS_PROXY(context), result, nullptr);
        if (*call) (*call)(found);
        if (found) g_variant_unref(found);
    };
    g_dbus_proxy_call(G_DBUS_PROXY(context_), method, arguments, G_DBUS_CALL_FLAGS_NONE, kNoLimit, nullptr,
                      done, new Answer(std::move(answer)));
}

// The field keeps what is composed, and so nothing more may come of that.
void LinuxInputMethod::Drop(const char* method) {
    composed_.clear();
    if (!context_) return;
    ++dropping_;
    Ask(method);
    Ask(kPing, [this](GVariant*) { --dropping_; });
}

// It will hear no more of it, and whatever it composes next must not take its place.
void LinuxInputMethod::LeaveComposed() {
    if (const std::string text = std::exchange(composed_, {}); !text.empty()) listener_.typed(text);
}

// --- Keys

bool LinuxInputMethod::Takes(const Key& key) {
    Poll();
    if (!context_ || !listener_.typed || late_) return false;
    const auto judge = [&](unsigned release, Answer answer) {
        Ask("ProcessKeyEvent", std::move(answer),
            g_variant_new("(uuu)", key.symbol, key.code, key.modifiers | release));
    };
    if (!key.down) {  // some methods are switched on and off by one
        judge(IBUS_RELEASE_MASK, {});
        return false;
    }
    asked_ = key;
    taken_ = handed_back_ = false;
    awaited_ = 2;
    judge(0, [this](GVariant* answer) {
        gboolean taken = false;
        if (answer) g_variant_get(answer, "(b)", &taken);
        taken_ = taken;
        OnAnswer();
    });
    Ask(kPing, [this](GVariant*) { OnAnswer(); });
    late_ = !WaitForAnswers();
    if (!late_) return taken_ && !handed_back_;
    LogWarning("The desktop's input method doesn't answer");
    LeaveComposed();
    return false;
}

bool LinuxInputMethod::WaitForAnswers() {
    bool over = false;
    const auto end = [](void* is_over) -> gboolean { return !(*static_cast<bool*>(is_over) = true); };
    const guint timer = g_timeout_add(guint(patience.count()), end, &over);
    while (awaited_ > 0 && !over) g_main_context_iteration(nullptr, true);
    if (!over) g_source_remove(timer);
    return awaited_ == 0;
}

void LinuxInputMethod::OnAnswer() {
    if (--awaited_ == 0 && std::exchange(late_, false)) Restart();
}

// --- What it says

void LinuxInputMethod::Poll() {
    while (g_main_context_iteration(nullptr, false)) continue;
}

void LinuxInputMethod::OnTyped(IBusText* text) {
    if (!Listens()) return;
    composed_.clear();
    listener_.typed(TextOf(text));
}

void LinuxInputMethod::OnComposed(IBusText* text, size_t caret) {
    if (!Listens()) return;
    composed_ = TextOf(text);
    const auto [begin, end] = ClauseOf(text);
    listener_.composed({composed_, caret, begin, end});
}

InputMethod& InputMethod::Native() {
    static LinuxInputMethod method;
    return method;
}

}  // namespace engine
