#pragma once

#include "engine/ui/text.h"

namespace tournament {

// Says that a registration went through, or waits for a club's host; and warns before a cancellation.
class MTT_Confirm_Complete : public engine::Component {
public:
    // `time` is the start, in Unix seconds. The text doesn't count down.
    void UpdateInfo(std::string_view tour_name, int32_t time);
    void UpdateAuthInfo(std::string_view tour_name);
    void UpdateCancelInfo(bool isLimit);

protected:
    virtual std::string UntilStart(int64_t seconds) const;  // negative once it runs

private:
    engine::Ref<engine::Text> _textTournamentName, _textCompleteMsg;
    engine::Ref<engine::Object> _goLimitText;
    EXPOSE(MTT_Confirm_Complete, _textTournamentName, _textCompleteMsg, _goLimitText)
};

// The same in the words of the older confirmation.
class Confirm_CompletePanel : public MTT_Confirm_Complete {
protected:
    std::string UntilStart(int64_t seconds) const override;

private:
    EXPOSE(Confirm_CompletePanel)
};

}  // namespace tournament
