/*
 * Describes samples that fill a table with invented hands and open its history popup, in several
 * layouts and once without hands. The account's user and the table's list are set before the popup
 * opens, because it reads both while it fills.
 */
#include "app/account/account_manager.h"
#include "handhistory/rows/sample_hands.h"
#include "handhistory/table/sample_record.h"
#include "table/model/table_info.h"
#include "table/samples/popup_samples.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_controller.h"

namespace handhistory {
namespace {

table::TablePopupSample HistorySample(const std::string& screen, std::string path, int hands) {
    // Captured by value, since the function runs after this call has returned.
    return {screen, [path, hands](table::TablePopupController& popups, table::TableInfo& table) {
                app::AccountManager::Instance()->userNumber = 1;
                table.mName = "Velvet";
                // The popup takes a hand only if its number is above the last one taken, so the
                // numbers rise: 12 hands run from 84'210'330 to 84'210'341.
                for (int i = 0; i < hands; ++i) table.AddHandHistoryList(SampleRecord(84'210'330 + i, 1));
                studio::QNVariant bag;
                bag.AppendString("Object_path", "popup_instantiate_fullscreen_" + path);
                bag.AppendLong("gcKey", table.mGCKey);
                popups.OpenPopup(ui::PopupType::HandHistory, bag);
                if (hands > 0) SendSamplePortraits();
            }};
}

const table::TablePopupSample history_samples[] = {
    HistorySample("HandHistoryPopup_new", "HandHistory_new", 12),
    HistorySample("HandHistoryPopup_new_Empty", "HandHistory_new", 0),
    HistorySample("HandHistoryPopup_new_pc", "HandHistory_new_pc", 12),
    HistorySample("HandHistoryPopup", "HandHistory", 12)};

}  // namespace
}  // namespace handhistory
