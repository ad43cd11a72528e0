/*
 * Builds POST requests from JSON, form fields or multipart sections. Each kind encodes its data
 * into one body and goes through Post, which sets the method and the content type; sending is left
 * to an Http client.
 */
#include "engine/http/http.h"

#include <fmt/format.h>

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"

namespace engine {
namespace {

constexpr double kJsonTimeLimit = 5;

HttpRequest Post(std::string url, std::string kind, std::string body) {
    return {.method = "POST",
            .url = std::move(url),
            .headers = {{"Content-Type", std::move(kind)}},
            .body = std::move(body)};
}

// Names stand in quotes on a line of their own.
std::string Quoted(std::string_view name) {
    std::string quoted = "\"";
    for (char letter : name) {
        // A quote would end the name early and a line break the header line. So a"b becomes
        // "a%22b"; a percent sign stays as it is.
        if (letter == '"' || letter == '\r' || letter == '\n')
            quoted += fmt::format("%{:02X}", letter);
        else
            quoted += letter;
    }
    return quoted + '"';
}

}  // namespace

HttpRequest HttpRequest::Json(std::string url, std::string json) {
    HttpRequest request = Post(std::move(url), "application/json", std::move(json));
    request.time_limit = kJsonTimeLimit;
    return request;
}

HttpRequest HttpRequest::Form(std::string url, const Fields& fields) {
    std::string body;
    for (auto& [name, value] : fields) {
        // After the first field the body holds at least its '=', so even an empty name is followed
        // by '&'. Two fields give a=1&b=2.
        if (!body.empty()) body += '&';
        body += UrlEncode(name) + '=' + UrlEncode(value);
    }
    return Post(std::move(url), "application/x-www-form-urlencoded", std::move(body));
}

HttpRequest HttpRequest::Multipart(std::string url, const std::vector<Section>& sections) {
    // The data is not searched for the boundary; 16 random bytes make a clash practically
    // impossible.
    std::string boundary = "section-" + ToHex(RandomBytes(16));
    std::string body;
    for (const Section& section : sections) {
        body += "--" + boundary + "\r\nContent-Disposition: form-data; name=" + Quoted(section.name);
        if (!section.file_name.empty()) body += "; filename=" + Quoted(section.file_name);
        if (!section.kind.empty()) body += "\r\nContent-Type: " + section.kind;
        // The empty line ends the section's headers. The last line break belongs to the next
        // boundary, not to the data.
        body += "\r\n\r\n" + section.data + "\r\n";
    }
    // Two more dashes close the list. Without sections this line is the whole body.
    body += "--" + boundary + "--\r\n";
    return Post(std::move(url), "multipart/form-data; boundary=" + boundary, std::move(body));
}

}  // namespace engine
