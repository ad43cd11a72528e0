// The pages of the PC lobby. A page's own file registers it, and the window builds it from the layout of its
// class:
//
//     static const PageClass<PCPage_Shop> page(E_PCLOBBY_TYPE::SHOP);
//
// It gets the room below the header (the table lists: below the row of games), less 24 at the sides.
#pragma once

#include "engine/core/component.h"
#include "engine/ui/layout.h"
#include "studio/hook.h"
#include "studio/variant.h"

namespace pc {

enum class E_PCLOBBY_TYPE {
    Unknown = -1,
    LOBBYMAIN,
    TABLELIST,
    LIVEEVENT,
    RANKING,
    MISSION,
    SHOP,
    SETTING,
    NEWSTV,
    SOCIAL,
    INBOX,
    HANDHISTORY,
    PROFILE,
    RAKEBACK,
    MAX
};

// A page reads its bag each time it is shown, never when it is given, and keeps it until it gets another.
class BasePage : public engine::Component {
public:
    void SetParam(studio::QNVariant vParam) { _vParam = std::move(vParam); }
    const studio::QNVariant& GetParam() const { return _vParam; }

protected:
    studio::QNVariant _vParam;
    EXPOSE(BasePage)
};

// Builds a page, hidden. Each kind has a hook of its class's name, so a missing page is an open end.
using PageMaker = studio::Hook<engine::Ref<BasePage>(engine::Object& parent)>;
PageMaker& MakerOf(E_PCLOBBY_TYPE kind);

template <class Page>
struct PageClass : studio::Receiver {
    explicit PageClass(E_PCLOBBY_TYPE kind)
        : Receiver(MakerOf(kind), [](engine::Object& parent) -> engine::Ref<BasePage> {
              return engine::Layouts::Build<Page>(parent, false).Get();
          }) {}
};

}  // namespace pc
