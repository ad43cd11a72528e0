/*
 * Shows one of two pictures for the cards' state, in a multi-client process with streaming mode
 * on; otherwise the whole button stays off.
 */
#include "table/seats/hand_cover_button.h"

#include "app/process_role.h"
#include "app/streaming_mode.h"

namespace table {

void HandCoverButton::Display(bool covered) {
    GetObject().SetActive(app::ProcessRole::isMultiClient &&
                          app::StreamingMode::Instance()->IsStreamingMode());
    _imageCovered->Show(covered);
    _imageOpen->Show(!covered);
}

}  // namespace table
