#pragma once

#include "net/packets/core/declarations.h"

// What the issue reporter sends: a page of the wiki, an issue of the tracker, a card for a chat. The services
// give the members their names, and want those that we don't use as null.
namespace devtools {

struct Unused {
    FIELDS()
};

struct WikiForm {
    struct Space {
        std::string key = "GDD";
        FIELDS(key)
    };
    struct Storage {
        std::string value, representation = "storage";
        FIELDS(value, representation)
    };
    struct Body {
        Storage storage;
        FIELDS(storage)
    };
    struct Ancestors {
        int32_t id = 0;
        FIELDS(id)
    };
    struct Version {
        int32_t number = 1;
        FIELDS(number)
    };

    std::string title, type = "page";
    Space space;
    Body body;
    packets::List<Ancestors> ancestors{1};
    Version version;
    FIELDS(title, type, space, body, ancestors, version)
};

// A text of the tracker with a link in it, as its newer forms want texts.
struct Environment {
    struct Attr {
        std::string href;
        FIELDS(href)
    };
    struct Mark {
        std::string type = "link";
        Attr attrs;
        FIELDS(type, attrs)
    };
    struct ContentInfo {
        std::string type = "text", text;
        packets::List<Mark> marks;
        FIELDS(type, text, marks)
    };
    struct ContentItem {
        std::string type = "paragraph";
        packets::List<ContentInfo> content;
        FIELDS(type, content)
    };

    std::string type = "doc";
    int32_t version = 1;
    packets::List<ContentItem> content;
    FIELDS(type, version, content)
};

struct JiraForm {
    struct Project {
        std::string key;
        FIELDS(key)
    };
    struct Issuetype {
        std::string id;
        FIELDS(id)
    };
    struct Priority {
        std::string iconUrl, id = "3", name = "Medium";
        FIELDS(iconUrl, id, name)
    };
    struct Fields_ {  // the macro makes a function of the plain name
        Project project;
        std::string summary, description = "**이슈 내용 정리 부탁 드립니다.**";
        Issuetype issuetype;
        std::string environment;
        Priority priority;
        std::optional<Unused> versions;
        FIELDS(project, summary, description, issuetype, environment, priority, versions)
    };

    Fields_ fields;
    std::optional<Unused> update;
    FIELDS(fields, update)
};

struct TeamsWebhookForm {
    std::string context, type = "MessageCard", themeColor = "0072C6", title, text;
    FIELDS(context, type, themeColor, title, text)
};

}  // namespace devtools
