/*
 * Holds one hook for each page kind; PageClass fills them and the lobby calls them to build its
 * pages.
 */
#include "pc/lobby/shell/base_page.h"

namespace pc {

// The array is made on first use, since pages register from static objects of other files.
PageMaker& MakerOf(E_PCLOBBY_TYPE kind) {
    // In the order of the kinds, from TABLELIST on.
    static PageMaker makers[] = {
        PageMaker("PCPage_TableList"),   PageMaker("PCPage_Event"),   PageMaker("PCPage_Ranking"),
        PageMaker("PCPage_Mission"),     PageMaker("PCPage_Shop"),    PageMaker("PCPage_Setting"),
        PageMaker("PCPage_News"),        PageMaker("PCPage_Social"),  PageMaker("PCPage_InBox"),
        PageMaker("PCPage_HandHistory"), PageMaker("PCPage_Profile"), PageMaker("PCPage_RakeBack")};
    static_assert(std::size(makers) == size_t(E_PCLOBBY_TYPE::MAX) - 1);
    // SHOP is 5, so it takes entry 4. LOBBYMAIN has no entry and must not be passed.
    return makers[int(kind) - int(E_PCLOBBY_TYPE::TABLELIST)];
}

}  // namespace pc
