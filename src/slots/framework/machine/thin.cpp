/*
 * Gives members of MachineItem, MachineItemGroup and SlotMachine bodies that do no work, so that
 * code calling them links. Plain methods drop their arguments and keep nothing, so one call has no
 * effect on a later one. Queries answer with an empty value: false, zero, null, or an empty string
 * or container. Routines reach co_return without awaiting anything, and CreateSlotMachineInfo
 * alone throws. A program may hold one definition of each non-inline member, so a working body
 * must replace the one here, not join it.
 */
#pragma clang diagnostic ignored "-Wunused-parameter"
#include "slots/framework/machine/slot_machine.h"

// A first form that links: nothing spins yet.
namespace slots {

// Empty definitions make these types complete for the code below. A header that defines one of
// them in this namespace can't be included here as well: that would be a redefinition, so the
// empty class has to go first.
class AutoPlayData {};
// CreateSlotMachineInfo returns a unique_ptr to this type, and the default deleter rejects an
// incomplete type wherever such a pointer is destroyed.
class SlotMachineInfo {};
class SpinRecord {};
class PaylinesHelper {};
class ReelGroupHelper {};
class ReelStripHelper {};
// HitSymbolInRepeatWinningLinesForSingle takes a WinInfo by value, and a function definition needs
// complete parameter types. For the methods that take it by reference a forward declaration would
// do.
struct WinInfo {};

MachineItem::MachineItem() {}
MachineItem::~MachineItem() {}
void MachineItem::Setup(const SlotMachineInfo& ) {}
void MachineItem::SetupPaylines(const SlotMachineInfo& ) {}
void MachineItem::SetOverrideReelGroup(engine::Ref<ReelGroup> , bool ) {}
void MachineItem::ClearOverrideReelGroup(bool ) {}
void MachineItem::ShowDimPanel() {}
void MachineItem::HideDimPanel() {}
// Keeps no copy, so LoadSymbols has nothing to put back: a save followed by a load leaves the
// reels as they are.
void MachineItem::SaveSymbols(bool , bool ) {}
void MachineItem::LoadSymbols() {}
void MachineItem::ChangeSymbols(const std::vector<int32>& ) {}
bool MachineItem::Fits(const std::vector<int32>& ) const { return {}; }
// The outer vector is empty, not a list of empty columns, so a caller must check size() before it
// indexes even column 0.
std::vector<std::vector<std::string>> MachineItem::Columns(const std::vector<int32>& ) const { return {}; }
void MachineItem::ShowOverride(bool ) {}
// The callback is not called for any cell, so whatever a caller gathers inside it keeps its
// starting value.
void MachineItem::ForEachCell(const std::function<void(BaseReel&, int32 row)>& ) const {}
// Stores no reference to the item. Contains therefore answers false right after an Add, and Remove
// has nothing to undo.
void MachineItemGroup::Add(MachineItem& ) {}
void MachineItemGroup::Remove(MachineItem& ) {}
bool MachineItemGroup::Contains(const MachineItem& ) const { return {}; }
// Zero agrees with GetItem and GetEnableItem, which give null for every index: a loop from 0 up to
// this count doesn't reach them.
int32 MachineItemGroup::EnabledCount() const { return {}; }
MachineItem* MachineItemGroup::GetItem(int32 ) const { return {}; }
MachineItem* MachineItemGroup::GetEnableItem(int32 ) const { return {}; }
// With IsBusy and IsSpinning both false, a loop that waits for the group to come to rest ends at
// its first test, even just after StartSpin.
bool MachineItemGroup::IsBusy() const { return {}; }
bool MachineItemGroup::IsSpinning() const { return {}; }
void MachineItemGroup::ForEach(const ForEachItemDelegate& , bool ) const {}
void MachineItemGroup::ForEachWithIndex(const std::function<void(MachineItem&, int32)>& , bool ) const {}
void MachineItemGroup::IgnoreInterval() {}
void MachineItemGroup::AllReelStripsJumpToStartIndex() {}
void MachineItemGroup::AllReelStripsJumpToStartIndexFromServer(const SlotMachineInfo& ) {}
void MachineItemGroup::StartSpin(const std::vector<std::vector<int32>>& ) {}
void MachineItemGroup::StopSpin(const std::vector<ReelStopInfo>& ) {}
// Takes the list by value, unlike StopSpin, because a coroutine can outlive the call that made it.
// A by-value parameter moves into the coroutine frame, while a reference could dangle after the
// first suspension.
engine::Routine MachineItemGroup::StopSpinInSequence(std::vector<ReelStopInfo> ) { co_return; }
// The test is a plain function pointer, so a lambda passed here can't capture. It is not called,
// and the answer is false for any group.
bool MachineItemGroup::AnyAwake(bool (*test)(const ReelGroup&)) const { return {}; }
SlotMachine::SlotMachine() {}
SlotMachine::~SlotMachine() {}
void SlotMachine::Initialize(const MachineStart& ) {}
void SlotMachine::SetForceUiOrientationType(SlotOrientationType ) {}
// Stays false after Initialize too, since that method records nothing. Code that waits for true
// here would not get past the wait.
bool SlotMachine::IsInitialized() const { return {}; }
void SlotMachine::OnDestroyed() {}
void SlotMachine::ForceResume() {}
void SlotMachine::SetSystemPause(bool ) {}
void SlotMachine::StartSpin() {}
// The two overloads are independent: neither forwards to the other, so a body given to one leaves
// the other idle.
void SlotMachine::StartSpin(bool ) {}
void SlotMachine::StopSpin(const SpinData& ) {}
void SlotMachine::ForceStop() {}
void SlotMachine::SkipResult() {}
bool SlotMachine::IsResultSkipPossible() const { return {}; }
void SlotMachine::Choice(const ChoiceData& ) {}
void SlotMachine::SetChoiceIndex(int32 ) {}
void SlotMachine::SetSpecial(const SpecialData& ) {}
void SlotMachine::SetBet(const BetData& ) {}
void SlotMachine::SetCoins(int64 ) {}
int64 SlotMachine::GetCurrentTotalBet() const { return {}; }
// This is an empty optional, not an average bet of 0. value() would throw
// std::bad_optional_access, while value_or(50) would give 50.
std::optional<int64> SlotMachine::GetCurrentAverageBet() const { return {}; }
int64 SlotMachine::GetNextTotalBet() const { return {}; }
int64 SlotMachine::GetPrevTotalBet() const { return {}; }
// Both this and IsLastTotalBet are false, which describes a bet somewhere between the ends of the
// range, although every total bet reported here is 0.
bool SlotMachine::IsFirstTotalBet() const { return {}; }
bool SlotMachine::IsLastTotalBet() const { return {}; }
int64 SlotMachine::GetMaxTotalBet() const { return {}; }
int64 SlotMachine::GetMaxTotalBetForIndex() const { return {}; }
int64 SlotMachine::GetMaxTotalBetForCoins() const { return {}; }
void SlotMachine::SetAverageBet(std::optional<int64> ) {}
int64 SlotMachine::GetJackpotCoinsCount() const { return {}; }
int64 SlotMachine::GetJackpotCoins(int32 ) const { return {}; }
// Answers false without comparing anything. A balance of 0 against the total bet of 0 reported
// above would pass a plain "coins >= bet" test, but here it doesn't.
bool SlotMachine::HasEnoughCoinsForSpin() const { return {}; }
// Null, just as CreateUI hands back an empty reference, so a caller has to test the pointer before
// using it.
BottomUI* SlotMachine::MachineUI() const { return {}; }
void SlotMachine::SetActiveUI(bool , GameUIType , bool ) {}
void SlotMachine::OnTotalBetButtonClicked(int64 ) {}
void SlotMachine::OpenPaytable(PaytableType ) {}
bool SlotMachine::ContainsPaytable(PaytableType ) const { return {}; }
bool SlotMachine::ContainsPaytableAny() const { return {}; }
void SlotMachine::SetAutoSpin(bool , bool ) {}
SlotMachineLocalization* SlotMachine::Localization() const { return {}; }
bool SlotMachine::IsStateExecuted(const std::string& ) const { return {}; }
void SlotMachine::SetSkin(const std::string& ) {}
void SlotMachine::SetFastSpin(bool ) {}
bool SlotMachine::IsTumblingReelGroupActive() const { return {}; }
engine::Ref<TumblingReelController> SlotMachine::GetTumblingReelGroups(const ReelGroup& ) const { return {}; }
// Braces around nothing give an enum the value zero, whichever enumerator that is.
// CalculateReelMode, PresetOrientation and ConvertPlayModeInFeature answer in the same way,
// whatever their arguments.
SlotOrientationType SlotMachine::Orientation() const { return {}; }
std::string SlotMachine::GetPopupNameForOrientation(const std::string& ) const { return {}; }
// Throws instead of returning an empty pointer, so a caller fails at the call itself and not later
// on a null dereference. Catching std::logic_error or std::exception stops it.
std::unique_ptr<SlotMachineInfo> SlotMachine::CreateSlotMachineInfo(int32 , int32 , SlotOrientationType , JackpotWinType ) { throw std::logic_error("thin"); }
void SlotMachine::PostInitialize(const EnterData& ) {}
void SlotMachine::ReelStripJumpToStartIndex(const EnterData& ) {}
void SlotMachine::SetupPopups() {}
void SlotMachine::RemovePopups() {}
void SlotMachine::SetupUI(engine::Ref<engine::Object> , MachineUiType , MachineUISkin , SlotOrientationType ) {}
void SlotMachine::SetUiContainer(engine::Ref<engine::Object> ) {}
void SlotMachine::BroadcastMessage(std::string_view ) {}
// Doesn't record the name. The state routines below don't ask for a following state either, so
// nothing here moves the machine from one state to the next.
void SlotMachine::NextState(const std::string& ) {}
// The co_return is what makes this a coroutine. With an empty body it would be an ordinary
// function that runs off its end without returning its Routine, which is undefined behaviour. The
// same holds for each routine below.
engine::Routine SlotMachine::EnterState() { co_return; }
engine::Routine SlotMachine::IdleState() { co_return; }
engine::Routine SlotMachine::BuyFeatureState() { co_return; }
engine::Routine SlotMachine::PrepareTumblingState() { co_return; }
engine::Routine SlotMachine::SpinStartState() { co_return; }
engine::Routine SlotMachine::SpinUpdateState() { co_return; }
engine::Routine SlotMachine::SpinPreStopState() { co_return; }
engine::Routine SlotMachine::SpinStopState() { co_return; }
engine::Routine SlotMachine::SpinEndState() { co_return; }
engine::Routine SlotMachine::ResultStartState() { co_return; }
engine::Routine SlotMachine::HitState() { co_return; }
engine::Routine SlotMachine::HitNormalState() { co_return; }
engine::Routine SlotMachine::HitBigwinState() { co_return; }
engine::Routine SlotMachine::HitJackpotState() { co_return; }
engine::Routine SlotMachine::ResultEndState() { co_return; }
engine::Routine SlotMachine::RespinStartState() { co_return; }
engine::Routine SlotMachine::RespinEndState() { co_return; }
engine::Routine SlotMachine::ScatterState() { co_return; }
engine::Routine SlotMachine::FreespinStartState() { co_return; }
engine::Routine SlotMachine::FreespinEndState() { co_return; }
engine::Routine SlotMachine::ChoiceStartState() { co_return; }
engine::Routine SlotMachine::ChoiceEndState() { co_return; }
engine::Routine SlotMachine::ExtraspinState() { co_return; }
engine::Routine SlotMachine::LinkRespinScatterState() { co_return; }
engine::Routine SlotMachine::LinkRespinStartState() { co_return; }
engine::Routine SlotMachine::LinkRespinEndState() { co_return; }
engine::Routine SlotMachine::MaxWinState() { co_return; }
std::string SlotMachine::GetStateBeforeEnd() { return {}; }
std::string SlotMachine::GetStateAfterEnd() { return {}; }
float SlotMachine::GetResultEndDelay() { return {}; }
// Ignores the time, so WaitForSeconds(2.0f, false) ends without a delay. A loop that relies on
// this wait to give up its turn would spin without pause.
engine::Routine SlotMachine::WaitForSeconds(float , bool ) { co_return; }
engine::Routine SlotMachine::ReadyToResultSkip(float ) { co_return; }
engine::Routine SlotMachine::WaitForSpinSignalEffect() { co_return; }
engine::Routine SlotMachine::WaitForBigwinSignalEffect() { co_return; }
bool SlotMachine::IsFreeFeatureEnabled() const { return {}; }
bool SlotMachine::IsTumblingSpin() const { return {}; }
bool SlotMachine::IsSkipSymbolHitOnTumblingReel() const { return {}; }
engine::Routine SlotMachine::ChangeReels() { co_return; }
void SlotMachine::UpdateEnableReelGroupList() {}
void SlotMachine::TryChangeReelStrip(BaseReel& ) {}
void SlotMachine::SetMachineGroupForSpin(PlayMode ) {}
void SlotMachine::CreateReelStopInfo() {}
void SlotMachine::SetReelMode(ReelMode ) {}
ReelMode SlotMachine::CalculateReelMode(bool , bool , bool ) { return {}; }
void SlotMachine::UpdateVariableSymbols(ReelGroup& ) {}
void SlotMachine::SaveSymbols(bool ) {}
void SlotMachine::LoadSymbols() {}
void SlotMachine::RestoreReelsBeforeFreeGames() {}
void SlotMachine::ResetSpinReelIndexAll() {}
void SlotMachine::ShowDimPanel() {}
void SlotMachine::HideDimPanel() {}
engine::Routine SlotMachine::HitNormal(WinGrade , int64 , int64 , bool , bool ) { co_return; }
engine::Routine SlotMachine::HitBigwin(WinGrade , int64 , int64 , bool , bool ) { co_return; }
engine::Routine SlotMachine::HitJackpot(int32 , int64 , int64 , bool , bool ) { co_return; }
bool SlotMachine::IsJackpot(const SpinResult& , int32 ) const { return {}; }
bool SlotMachine::IsBigWin(int64 ) const { return {}; }
engine::Routine SlotMachine::HitSymbols(float ) { co_return; }
void SlotMachine::HitScatterSymbols() {}
void SlotMachine::HitLinkSymbols() {}
engine::Routine SlotMachine::TotalFreespinBigWin() { co_return; }
void SlotMachine::BeforeOpeningResult() {}
bool SlotMachine::ValidRepeatWinningLines() { return {}; }
void SlotMachine::StartRepeatWinningLines(const SpinResult& , WinningLinesRepeatType , PaylineIgnoreType ) {}
void SlotMachine::StopRepeatWinningLines(bool ) {}
// The result comes in as a pointer, so the frame holds just the address. A body that reads it
// after a suspension needs the caller to keep the SpinResult alive until the routine ends.
engine::Routine SlotMachine::RepeatWinningLines(int32 , const SpinResult* , WinningLinesRepeatType , PaylineIgnoreType ) { co_return; }
void SlotMachine::HitSymbolInRepeatWinningLinesForJackpot(int32 , const WinInfo& , PaylineIgnoreType , int32 ) {}
engine::Routine SlotMachine::HitSymbolInRepeatWinningLinesForSingle(int32 , WinInfo , PaylineIgnoreType , bool , float , int32 ) { co_return; }
engine::Routine SlotMachine::HitSymbolInRepeatWinningLinesForAll(int32 , const SpinResult* , PaylineIgnoreType , float , int32 ) { co_return; }
engine::Routine SlotMachine::HitSymbosAllBeforeRepeatWinningLines(const SpinResult* , float , int32 ) { co_return; }
bool SlotMachine::IsValidPaylineExceptIgnoreType(PaylineIgnoreType ) const { return {}; }
bool SlotMachine::ExistFeatureInPaylineIgnoreType(int32 , PaylineIgnoreType ) { return {}; }
engine::Routine SlotMachine::OpenBigWinPopup(WinGrade , int64 ) { co_return; }
engine::Routine SlotMachine::OpenMaxWinPopup() { co_return; }
engine::Routine SlotMachine::OpenMessagePopup(std::string , std::string , std::string , bool ) { co_return; }
// False with no coins taken, so a caller that treats the answer as success or failure sees a
// failed payment. EarnCoins likewise leaves the balance alone.
bool SlotMachine::PayCoins(int64 ) { return {}; }
void SlotMachine::EarnCoins(int64 ) {}
std::string SlotMachine::CheckEarnCoinValidity(int64 ) const { return {}; }
void SlotMachine::UpdateLineBetSummary() {}
void SlotMachine::DispatchWinCoins(int64 , float , WinGrade , bool , bool ) {}
void SlotMachine::DispatchTotalWinCoins(int64 , float , bool ) {}
void SlotMachine::DispatchChangeJackpotCoins(const std::vector<int64>& ) {}
void SlotMachine::DispatchChangeJackpotCoins(const std::vector<int64>& , bool ) {}
void SlotMachine::UpdateJackpotCoins() {}
void SlotMachine::DispatchError(const std::string& , const std::string& , bool ) {}
engine::Routine SlotMachine::WaitForCheckAutoPlayForFeatureStart() { co_return; }
void SlotMachine::CheckAutoPlayForFeatureStart() {}
bool SlotMachine::IsValidAutoPlayFeatureType(AutoPlayFeatureType ) const { return {}; }
void SlotMachine::UpdateAutoPlayData() {}
void SlotMachine::SetupMachineItems() {}
void SlotMachine::SetupTumblingReelGroups() {}
void SlotMachine::SetupSlotNotificationView() {}
// Shared ownership arrives by value and is given up when the call returns, so the options live on
// only if the caller or someone else still holds them.
void SlotMachine::SetupBuyFeature(std::shared_ptr<const BuyFeatureOptions> ) {}
void SlotMachine::PostInitializeLegacy(const EnterData& ) {}
void SlotMachine::SetupFSM() {}
engine::Ref<BottomUI> SlotMachine::CreateUI(MachineUiType , MachineUISkin , SlotOrientationType ) { return {}; }
void SlotMachine::DestoryUI() {}
void SlotMachine::SetPause(bool ) {}
SlotOrientationType SlotMachine::PresetOrientation() const { return {}; }
engine::Routine SlotMachine::StartFSM() { co_return; }
engine::Routine SlotMachine::RunState() { co_return; }
// The handle is dropped unused. The routine it refers to is neither awaited nor stopped here.
engine::Routine SlotMachine::EndState(engine::RoutineHandle ) { co_return; }
void SlotMachine::PreProcessingOnState(const std::string& ) {}
void SlotMachine::RefuseSpin() {}
bool SlotMachine::HasAllSymbols(const SpinData& ) const { return {}; }
// Empty for every index, like MachineItem::Columns, so looping over the result is fine but taking
// its first element is not.
std::vector<std::vector<int32>> SlotMachine::HitPositions(int32 ) const { return {}; }
void SlotMachine::SetIsForceStop(bool ) {}
void SlotMachine::UpdateBuyFeatureUI() {}
bool SlotMachine::IsManualPlay() const { return {}; }
float SlotMachine::ChooseWinSound(WinGrade , int64 ) { return {}; }
engine::Routine SlotMachine::HitWhileCounting(float ) { co_return; }
engine::Routine SlotMachine::OpenTotalBigWin() { co_return; }
void SlotMachine::HitAll(MachineItem& , int32 , const SpinResult& , PaylineIgnoreType , int32 ) {}
void SlotMachine::HitOne(MachineItem& , const WinInfo& , PaylineIgnoreType , int32 , bool ) {}
engine::Routine SlotMachine::CountWin(WinGrade , int64 , int64 , bool ) { co_return; }
void SlotMachine::ResetReelsLook() {}
void SlotMachine::ResetToIdle(MachineItem& ) {}
void SlotMachine::SetupAutoSpin(MachineUISkin ) {}
void SlotMachine::StartAutoSpin() {}
std::string SlotMachine::AutoPlayStartText() const { return {}; }
std::string SlotMachine::AutoPlayStopText(const std::vector<AutoPlayCondition*>& ) const { return {}; }
void SlotMachine::UpdateResultConditions() {}
void SlotMachine::StopByCompleteConditions(bool ) {}
// False tells the caller that no feature condition was applied, so the paths that would stop auto
// play on a feature aren't taken.
bool SlotMachine::CompleteFeatureCondition() { return {}; }
void SlotMachine::UpdatePlayMode() {}
// Doesn't pass its argument through: whatever mode comes in, the enumerator with value zero comes
// out.
PlayMode SlotMachine::ConvertPlayModeInFeature(PlayMode ) const { return {}; }
bool SlotMachine::NeedToCheckAutoPlayConditinos() const { return {}; }
// Takes the state name by value because it is a coroutine. CheckAutoPlayConditionsOnStateEnd is an
// ordinary function, done before its caller goes on, so a reference is enough there.
engine::Routine SlotMachine::CheckAutoPlayConditionsOnStateStart(std::string ) { co_return; }
void SlotMachine::CheckAutoPlayConditionsOnStateEnd(const std::string& ) {}
void SlotMachine::CheckAutoPlayConditionsOnSyncCoin() {}
void SlotMachine::UpdateAndAddCompleteConditionOfAutoPlay(AutoPlayCondition& , bool , bool , bool ) {}
void SlotMachine::CheckCompleteAutoPlayConditionAndClear(AutoPlayCondition& ) {}
engine::Routine SlotMachine::CheckCompleteAllConditionsOfAutoPlay() { co_return; }
// Ends at once instead of looping, so no time is counted while auto play runs.
engine::Routine SlotMachine::UpdateTimeConditionOfAutoPlay() { co_return; }

}  // namespace slots
