#include "platform_sdk/core/secrets.h"

#include "engine/data/text.h"

namespace orvane {
namespace {

constexpr std::string_view kMask = "***";

bool IsNameLetter(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_' || letter == '-';
}

bool IsSecretName(std::string_view name) {
    // Other keys than these, such as hot keys, are no secrets.
    for (const char* part :
         {"token", "password", "passwd", "secret", "authorization", "cookie", "verifier", "verifycode",
          "apikey", "api_key", "logkey", "enckey", "ivkey", "idkey", "guestkey", "instrumentationkey"}) {
        if (name.find(part) != name.npos) return true;
    }
    // And what proves a payment.
    return name == "ikey" || name == "receipt" || name == "signature" || name == "payload";
}

// Short names that mean a secret in addresses only.
bool IsSecretParameter(std::string_view name) {
    return name == "at" || name == "it" || name == "rt" || name == "ticket";
}

// Looks at what stands at the beginning of a text, and takes it off.
class Reader {
public:
    explicit Reader(std::string_view text) : rest_(text) {}

    std::string_view Rest() const { return rest_; }
    bool Take(char letter) {
        if (!rest_.starts_with(letter)) return false;
        rest_.remove_prefix(1);
        return true;
    }
    void TakeBlanks() { rest_.remove_prefix(std::min(rest_.find_first_not_of(" \t\r\n"), rest_.size())); }
    size_t TakeAll(char letter) {
        size_t count = 0;
        while (Take(letter)) ++count;
        return count;
    }
    // The quotes of JSON within JSON have backslashes before them. Answers how many; nothing without a quote.
    std::optional<size_t> TakeQuote() {
        const Reader before = *this;
        const size_t backslashes = TakeAll('\\');
        if (Take('"')) return backslashes;
        *this = before;
        return {};
    }
    void TakeUntilAny(std::string_view ends) {
        rest_.remove_prefix(std::min(rest_.find_first_of(ends), rest_.size()));
    }
    // A list or an object, up to the bracket that ends it.
    void TakeBracketed() {
        Take(rest_.front());
        for (int depth = 1; !rest_.empty(); Take(rest_.front())) {
            while (const auto backslashes = TakeQuote()) {
                TakeQuoted(*backslashes);
                TakeQuote();
            }
            if (rest_.empty()) return;
            if (rest_.front() == '[' || rest_.front() == '{') ++depth;
            if ((rest_.front() == ']' || rest_.front() == '}') && --depth == 0) return;
        }
    }
    // Up to the quote that ends a value; those within it have more backslashes than the one that began it.
    void TakeQuoted(size_t backslashes) {
        size_t seen = 0;
        for (size_t i = 0; i < rest_.size(); ++i) {
            if (rest_[i] == '"' && seen <= backslashes) return rest_.remove_prefix(i - seen);
            seen = rest_[i] == '\\' ? seen + 1 : 0;
        }
        rest_ = {};
    }

private:
    std::string_view rest_;
};

// From behind the name to the value. False: this is no name with a value.
bool TakeSign(Reader& text, std::string_view name, std::string_view also_secret) {
    const bool secret = IsSecretName(name) || (!also_secret.empty() && name == also_secret);
    if (name == "bearer") return text.TakeAll(' ') > 0;
    if (text.Take('=')) return secret || IsSecretParameter(name);
    text.TakeQuote();
    text.TakeBlanks();
    return secret && text.Take(':');
}

void TakeValue(Reader& text) {
    if (text.Rest().starts_with('[') || text.Rest().starts_with('{')) return text.TakeBracketed();
    text.TakeUntilAny("&,;}\"\\\r\n");
}

std::string Mask(std::string_view text, std::string_view also_secret) {
    std::string masked;
    while (!text.empty()) {
        const size_t length = std::find_if_not(text.begin(), text.end(), IsNameLetter) - text.begin();
        Reader after(text.substr(length));
        if (length == 0 || !TakeSign(after, engine::FoldCase(text.substr(0, length)), also_secret)) {
            const size_t taken = std::max<size_t>(length, 1);
            masked += text.substr(0, taken);
            text.remove_prefix(taken);
            continue;
        }
        after.TakeBlanks();
        const auto quoted = after.TakeQuote();
        masked += text.substr(0, text.size() - after.Rest().size());
        const size_t before = after.Rest().size();
        if (quoted)
            after.TakeQuoted(*quoted);
        else
            TakeValue(after);
        if (after.Rest().size() != before) masked += kMask;
        text = after.Rest();
    }
    return masked;
}

}  // namespace

std::string MaskSecrets(std::string_view text) { return Mask(text, {}); }
std::string MaskRequestBody(std::string_view body) { return Mask(body, "code"); }

engine::Json MaskFields(engine::Json fields) {
    if (fields.is_string()) return MaskSecrets(fields.get<std::string>());
    if (!fields.is_structured()) return fields;
    for (const auto& field : fields.items()) {
        const bool secret = IsSecretName(engine::FoldCase(field.key()));
        field.value() = secret ? engine::Json(kMask) : MaskFields(std::move(field.value()));
    }
    return fields;
}

std::string WithoutQuery(std::string_view url) { return std::string(url.substr(0, url.find_first_of("?#"))); }

}  // namespace orvane
