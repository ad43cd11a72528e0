/*
 * Fetches the news in two steps: a list with a summary for each item, then the content and button
 * of one item picked by its number. Both requests take the site from WebUser when they are built
 * and send it as siteType.
 */
#pragma once

#include "net/packets/web/request.h"

// News. An item's button leads to a screen of the client.
namespace packets {

struct KRV_NEWS_Info : WebRecord {
    int32 order{};
    int32 nno{};
    int32 p_type{};
    string p_date;
    int32 p_status{};
    string img;
    string top_img;
    string title;
    string summary;
    string reg_date;
    FIELDS(order, nno, p_type, p_date, p_status, img, top_img, title, summary, reg_date)
};

struct KRV_NEWS_LIST_REQ : WebRequest<1> {
    int32 siteType = WebUser::Current().site;
    FIELDS(p, userNo, siteType, Secret(loginSessionKey))
};

struct KRV_NEWS_RES : WebList<KRV_NEWS_Info> {};

struct KRV_NEWS_INFO_REQ : WebRequest<2> {
    // Takes the nno of a list entry, which is narrower and fits.
    int64 newsNo{};
    int32 siteType = WebUser::Current().site;
    FIELDS(p, newsNo, userNo, siteType, Secret(loginSessionKey))
};

// The item's number does not come back, so the caller has to remember which one it asked for.
struct KRV_NEWS_INFO_RES : WebRecord {
    int32 result = -1;
    int32 p_type{};
    string p_date;
    int32 p_status{};
    string img;
    string title;
    string content;
    string c_img;
    int32 button_type{};
    string button_text;
    string link_text;
    int32 link_no{};
    string reg_date;
    string link_sub_value;
    FIELDS(result, p_type, p_date, p_status, img, title, content, c_img, button_type, button_text, link_text,
           link_no, reg_date, link_sub_value)
};

}  // namespace packets
