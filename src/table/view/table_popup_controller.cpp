/*
 * Opens, finds, reuses and closes the popups of one table. shown_ lists the open ones in order of
 * opening, mCachingPopUpDic keeps closed ones by kind, waiting_boxes_ queues message boxes behind
 * the one that stands, and answered_ holds questions that may have to be put again. OpenPopup
 * looks for a standing popup before CreatePopup reuses or makes one. Closing moves a popup from
 * shown_ to the cache and may schedule the next waiting box.
 */
#include "table/screen/table_popup_controller.h"

#include "app/data_manager.h"
#include "app/process_role.h"
#include "engine/core/world.h"
#include "studio/debug.h"
#include "table/screen/chip_demand.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_base.h"
#include "ui/popup/back_key.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using studio::QNDebug;
using ui::PopupKind;
using Popup = TablePopupController::Popup;

// System messages stand aside: any number may be shown, and nothing that concerns the others concerns them.
bool Counts(const Popup& popup) { return popup && !popup->IsClose() && !popup->GetPopupType().traits.aside; }

bool IsThere(const Popup& popup) { return !popup->GetObject().OutOfSight(); }

}  // namespace

// A kind has one popup at a time, apart from those with the aside trait, which GetPopup doesn't
// find. If one stands already, the result is false and the new bag is dropped, save for a message
// box, whose bag joins the queue.
bool TablePopupController::OpenPopup(const PopupKind& kind, studio::QNVariant bag) {
    if (const Popup standing = GetPopup(kind)) {
        standing->GetObject().SetActive(true);
        // It had made room for a turn, in which the player asks for it again.
        if (standing->GetObject().OutOfSight() && ui::PopupManager::Instance()->AskedAt())
            standing->TablePopup::ShowPopup();
        if (kind == ui::PopupType::TableMessageBox) waiting_boxes_.push_back(std::move(bag));
        return false;
    }
    if (CreatePopup(kind, std::move(bag))) return true;
    QNDebug::Log("TablePopupController", "OpenPopup - popupItem is null");
    return false;
}

Popup TablePopupController::CreatePopup(const PopupKind& kind, studio::QNVariant bag) {
    if (!bag.IsExistKey("Object_path")) {
        QNDebug::LogErr("PopupController", "CreatePopup - vParam.IsExistKey(sourceObject_path) is false");
        return {};
    }
    Popup popup;
    // Takes the first cached popup that still exists and drops empty entries on the way. The pop
    // also runs after a hit, so a reused popup leaves the cache.
    for (auto& kept = mCachingPopUpDic[kind.number]; !popup && !kept.empty(); kept.pop_front())
        popup = kept.front();
    if (!popup) {
        const auto made =
            MakePopup(kind, bag.GetString("Object_path"), ParentFor(kind), ui::PopupFamily::Table);
        popup = dynamic_cast<ui::TablePopup*>(made.Get());
        // An object that isn't a TablePopup would end up in no list, so it is destroyed here.
        if (made && !popup) made->GetObject().Destroy();
    }
    if (!popup) {
        QNDebug::LogErr("PopupController", "CreatePopup - failed.");
        return {};
    }
    popup->GetObject().SetAsLast();
    popup->SetParam(std::move(bag));
    popup->SetTablePopupController(this);
    popup->SetIndex(++mPopupIndex);
    // Listed before ShowPopup runs, because ClosePopup works only on what shown_ holds. A popup
    // that refuses to show thus goes to the cache and isn't lost.
    shown_.push_back(popup);
    if (popup->ShowPopup()) return popup;
    ClosePopup(popup);
    return {};
}

// A table window has no other table, and its popups lie with the program's.
engine::Object& TablePopupController::ParentFor(const PopupKind& kind) const {
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    // Falls back to the table's own parents when the program has no popup controller.
    if (app::ProcessRole::isMultiClient && program)
        return kind.traits.above_all ? *program->GetTopParent() : *program->GetParent();
    return kind.traits.above_all ? *_goTopParent : *_goParent;
}

void TablePopupController::OpenOrUpdate(const PopupKind& kind, studio::QNVariant bag) {
    // A standing popup that isn't an UpdatablePopup takes the other branch, where OpenPopup finds
    // it and leaves its contents alone.
    if (auto* standing = dynamic_cast<UpdatablePopup*>(GetPopup(kind).Get()))
        standing->Update(bag);
    else
        OpenPopup(kind, std::move(bag));
}

bool TablePopupController::ClosePopup(const PopupKind& kind) {
    const Popup popup = GetPopup(kind);
    if (popup) popup->ClosePopup();
    // Forgets the answers to all parts of this kind, even if no popup was open. A repeat that is
    // still pending then finds its weak pointer expired and asks nothing.
    std::erase_if(answered_, [&](const auto& asked) { return asked.first.first == kind.number; });
    return bool(popup);
}

bool TablePopupController::ClosePopup(Popup popup) {
    // Erasing nothing means that the popup was closed before, so a second call can't put it into
    // the cache twice.
    if (!popup || std::erase(shown_, popup) == 0) return false;
    const PopupKind& kind = popup->GetPopupType();
    popup->GetObject().SetActive(false);
    if (popup) mCachingPopUpDic[kind.number].push_back(popup);
    if (kind == ui::PopupType::TableMessageBox && !waiting_boxes_.empty() && !IsShowPopup(kind)) {
        // Not inside this call: the closed box, which would be taken for it, has yet to tell its answer.
        After(
            0, [this] { OpenWaitingBox(); }, engine::CallClock::Real);
    }
    return true;
}

void TablePopupController::OpenWaitingBox() {
    // Asked again, because the queue may have been cleared or another box opened since the call
    // was scheduled.
    if (waiting_boxes_.empty() || IsShowPopup(ui::PopupType::TableMessageBox)) return;
    studio::QNVariant bag = std::move(waiting_boxes_.front());
    waiting_boxes_.pop_front();
    OpenPopup(ui::PopupType::TableMessageBox, std::move(bag));
}

void TablePopupController::CloseQuestion() {
    if (question_) question_->ClosePopup();
}

void TablePopupController::CloseAllPopup(const PopupKind& ignoreType) {
    // Waiting boxes would otherwise open one after another once the standing box is closed.
    if (ignoreType != ui::PopupType::TableMessageBox) waiting_boxes_.clear();
    // Open returns a copy, so closing may take entries out of shown_ during the loop. Popups that
    // must be answered stay; EndQuestions is the one to close those.
    for (const Popup& popup : Open())
        if (popup && popup->GetPopupType() != ignoreType && popup->IsCloseAllPopup() && !popup->MustAnswer())
            popup->ClosePopup();
}

void TablePopupController::EndQuestions() {
    // Cleared first, so that no pending repeat can bring back a question that is closed here.
    answered_.clear();
    CloseQuestion();
    for (const Popup& popup : Open())
        if (popup && popup->MustAnswer()) popup->ClosePopup();
}

void TablePopupController::Clear() {
    waiting_boxes_.clear();
    answered_.clear();
    if (question_ && ui::PopupManager::Instance()) question_->ClosePopupImmediate();
    // Both lists are emptied before anything is destroyed, so code that runs meanwhile finds no
    // popup that is about to go.
    std::vector<Popup> all = std::exchange(shown_, {});
    for (const auto& [kind, kept] : std::exchange(mCachingPopUpDic, {}))
        all.insert(all.end(), kept.begin(), kept.end());
    for (const Popup& popup : all)
        if (popup) popup->GetObject().Destroy();
}

// --- Refused answers

void TablePopupController::KeepAnswered(const PopupKind& kind, int part, studio::QNVariant bag,
                                        double seconds) {
    // Kept as a moment, not a length, so time goes on counting: 20 seconds kept and asked for
    // again after 12 leave 8.
    const double ends = engine::World::Get().clock.RealTime() + seconds;
    answered_[{kind.number, part}] = std::make_shared<Answered>(Answered{std::move(bag), ends});
}

void TablePopupController::AskAgain(const PopupKind& kind, int part) {
    const auto answered = answered_.find({kind.number, part});
    if (answered != answered_.end()) AskOnceRead(kind, answered->second);
}

// Another part may still be asked.
void TablePopupController::AskOnceRead(const PopupKind& kind, std::weak_ptr<const Answered> question) {
    const auto answered = question.lock();
    if (!answered) return;
    // The weak pointer lets ClosePopup, EndQuestions and Clear call the repeat off. kind is held
    // by reference and has to outlive the wait.
    const auto ask = [this, &kind, question] {
        const auto asked = question.lock();
        const double left = asked ? asked->ends - engine::World::Get().clock.RealTime() : 0;
        // A forgotten answer counts as 0 seconds left and ends here as well.
        if (left < 1) return;
        if (GetPopup(kind)) return AskOnceRead(kind, question);
        // The bag still holds the first time limit, so the popup is told what is left of it.
        if (OpenPopup(kind, asked->bag)) GetPopup<TablePopupBase>(kind)->GoOnWith(left);
    };
    // The qualifier picks the namespace's function; the bare name would find this member.
    table::AskOnceRead(answered->bag.GetLong("gcKey"), ask);
}

std::vector<Popup> TablePopupController::Open() const {
    std::vector<Popup> open = shown_;
    std::erase_if(open, [](const Popup& popup) { return !Counts(popup); });
    return open;
}

Popup TablePopupController::GetPopup(const PopupKind& kind) const {
    for (const Popup& popup : shown_)
        if (Counts(popup) && popup->GetPopupType() == kind) return popup;
    return {};
}

// The last one that the player sees, if there is any.
Popup TablePopupController::GetLastPopup() const {
    // Searches from the newest back. If all are out of sight the newest is returned anyway, so a
    // caller that needs a visible one must ask IsThere, as OnAOSBack does.
    const std::vector<Popup> open = Open();
    const auto seen = std::find_if(open.rbegin(), open.rend(), IsThere);
    return seen != open.rend() ? *seen : open.empty() ? Popup() : open.back();
}

bool TablePopupController::IsTableCovered() const {
    return std::ranges::any_of(shown_, [](const Popup& popup) { return Counts(popup) && popup->Covers(); });
}

void TablePopupController::PausePopup() {
    if (const auto tables = GameTableController::Current()) tables->MakeRoomForPlay();
}

void TablePopupController::ResumePopup(float delay) {
    const auto tables = GameTableController::Current();
    const auto table = GetObject().GetAbove<HoldemGameTable>();
    // A table behind another must not bring popups back over the one in front.
    if (tables && table && table->IsInFront()) tables->room_for_play.ReturnAfter(delay);
}

// True means that the key was used up here. Opening the table menu still returns false.
bool TablePopupController::OnAOSBack(int64 gcKey, engine::Ref<engine::Object> anchor) {
    if (app::DataManager::Instance()->IsShowTooltip) return false;
    const Popup last = GetLastPopup();
    if (!last || !IsThere(last)) return ShowTableMenuPopup(gcKey, anchor), false;
    // A sheet on the popup goes first and uses up the key, so the popup itself stays for the next
    // press.
    if (ui::CloseSheetOf(*last)) return true;
    if (!ui::TakesBackKey(*last)) return false;
    last->OnBackKey();
    return true;
}

}  // namespace table
