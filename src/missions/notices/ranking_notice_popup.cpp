/*
 * Shows for five seconds that a rank has changed, with the points and a number that rolls from the
 * old rank to the new one. Everything is read from the popup's parameters on each showing, so one
 * popup serves again and again, and the base class shows it only once it is filled in.
 */
#include "app/process_role.h"
#include "app/text/term.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/texts/text_wheel_animator.h"

namespace missions {
namespace {

// Over a table: the player has risen in a ranking.
class RankingNoticePopup : public ui::InstantiatePopup {
public:
    using Type = ui::enums::RankingNoticePopup::Type;

    bool ShowPopup() override {
        constexpr double kSeconds = 5;
        const Type* type = GetParam().GetObject<Type>("type");
        // A missing type is taken for an ordinary ranking, so exactly one of the two pictures is
        // on.
        const bool race = type && *type == Type::RakeRace;
        // Chosen on each showing and before the base call, as the lobby may have been turned since
        // the last one.
        actionType = app::ProcessRole::isLobbyHorizontal ? ui::PopupAction::ActionType::ToRight
                                                         : ui::PopupAction::ActionType::ToLeft;
        NoUseOnAosBack();
        _goRanking->SetActive(!race);
        _goRakeRaceRanking->SetActive(race);
        _textTitle->Set(GetParam().GetString("title"));
        _textPoint->Set(
            app::FillTerm("ranking_notice_points", engine::NumberText(GetParam().GetLong("point"), "#,0")));
        const int old_rank = GetParam().GetInt("prevRank"), new_rank = GetParam().GetInt("newRank");
        // The old rank is written before the animator starts: from 12 to 9, the text reads 12 when
        // the wheel begins.
        _textRank->SetNumber(old_rank);
        _textRank->GetObject().Get<ui::TextWheelAnimator>()->Play(old_rank, new_rank);
        _textRankUnit->SetTerm("ranking_change_notice");
        _textRankUnit->Show(engine::Terms::Current().name != "EN");
        // A second rise within the five seconds starts them anew, instead of being cut short by
        // the first call.
        CancelCall(end_);
        end_ = After(kSeconds, [this] { ClosePopup(); });
        return InstantiatePopup::ShowPopup();
    }

private:
    engine::Ref<engine::Object> _goRanking, _goRakeRaceRanking;
    engine::Ref<engine::Text> _textTitle, _textPoint, _textRank, _textRankUnit;
    engine::CallId end_ = 0;
    EXPOSE(RankingNoticePopup, _goRanking, _goRakeRaceRanking, _textTitle, _textPoint, _textRank,
           _textRankUnit)
};

const ui::PopupClass<RankingNoticePopup> ranking_notice_row(ui::PopupType::RankingNotice);

}  // namespace
}  // namespace missions
