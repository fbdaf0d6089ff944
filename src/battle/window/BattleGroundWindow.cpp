/*
 * Runs the visible side of a battle: its ground, its controls and the boxes that open over it.
 * Frame lets the base class advance first, then announces a changed round and works out the
 * buttons afresh from the state of the battle, so click handlers need not update them. Live
 * battles branch off to their own set of controls. At the end OpenResultBox creates the result
 * box, ties its closing to OnClose and lets the caller fill it.
 */
#include "battle/window/BattleGroundWindow.h"

#include "battle/live/RealtimeBattleMessageParser.h"
#include "battle/stage/Fighter.h"
#include "battle/window/BattleDescription.h"
#include "battle/window/BattleGround_Equip.h"
#include "battle/window/BattleResultBox.h"
#include "battle/window/ResultFilling.h"
#include "battle/window/Seams.h"
#include "battle/window/TombShow.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"

namespace {

// "Skip" takes the place of "Auto", where an impatient player may press once more: seconds.
constexpr double kSecondThought = 0.8;

// Of the children whose names begin with `family`, only the one called `name` is shown.
void ShowOnly(Object& parent, std::string_view family, std::string_view name) {
  for (Object* child : parent.children()) {
    // Children outside the family keep their state. If none is called `name`, the whole family
    // ends up hidden.
    if (child->name().starts_with(family)) child->Show(child->name() == name);
  }
}

void TellLocked(std::string stage) {
  GeneralMessageBoxController::Pop("ui_battle_lockFunctionTip", std::vector{std::move(stage)});
}

}  // namespace

void BattleGroundWindow::OnLoad(Navigation& navigation) {
  m_pobjBattleTip->Hide();
  // Both ends of the tween are kept here because OnClickChat later overwrites `from` and `to`.
  // Without these copies the laid-out places would be lost after the first click.
  ChatShow = m_pobjChatInput->from;
  ChatHide = m_pobjChatInput->to;
  BattleGroundBase::OnLoad(navigation);
}

void BattleGroundWindow::OnUnload() {
  BattleGroundBase::OnUnload();
  WithdrawQuestion();
}

void BattleGroundWindow::InitUIObjects() {
  const bool live = IsRealtimeBattle();
  Opponent->DeckVisible = !live;
  PVPControlPanel->Show(live);
  PVEControlPanel->Show(!live);
  ProcessButtons();
}

void BattleGroundWindow::UpdateUIObjects() {
  m_ButtonEntryTheme->Show(battle::HasEntryTheme(Defender->HeroSpells()));
}

// Goes from the contract panel to the tomb lists, then to the equipment panels, and reaches the
// base class when none of them was found. Each loop returns in its first pass, so one press closes
// at most one of them.
void BattleGroundWindow::OnEscape() {
  if (m_contractPanel->shown()) return OnReturn();
  for (TombShow* list : object().AllBelow<TombShow>(true)) return list->Show(false);
  for (auto* panel : object().AllBelow<BattleGround_Equip>(true)) return panel->object().Hide();
  BattleGroundBase::OnEscape();
}

void BattleGroundWindow::Frame() {
  BattleGroundBase::Frame();
  // A round with which a later answer begins is not announced.
  if (RecordPlayer->currRound != shownRound_) ShowRound(IsMyRound(), RecordPlayer->currRound);
  ProcessButtons();
}

// Controls

void BattleGroundWindow::ProcessButtons() {
  if (IsRealtimeBattle()) return ProcessLiveButtons();
  // Tried again on each pass, because the player's stages may still be unknown when the battle
  // opens. ApplyLocks remembers what it has locked, so repeating it costs little.
  if (PVEControlPanel->shown() && battleType != BattleType::LocalTest) ApplyLocks();
  m_pobjManualButton->interactable = InManualControlling;
  // Before the start, the caption and the choice between Auto and Skip stay as they are.
  if (!IsBattleStart()) return;
  ShowTurn(*m_pobjManualButton, Myself->hasManualBattleCard() ? "bg_kaishigongji" : "bg_huihejieshu");
  m_pobjAutoButton->object().Show(!IsBattleFinished());
  m_pobjSkipButton->object().Show(IsBattleFinished());
  // If Auto was pressed at 10.0, Skip answers from 10.8 on. The initial -1 lets the test pass when
  // Auto was not pressed at all. A locked Skip is left as ApplyLocks has set it.
  if (!locks_.skip) m_pobjSkipButton->interactable = Time::Real() - wentAutoAt_ >= kSecondThought;
}

void BattleGroundWindow::ApplyLocks() {
  auto lock = [](Button& button, bool& locked, std::string_view tip) {
    // The flag is set by the same step that tests it, so a button is prepared for its lock once,
    // however often this runs. Nothing here takes a lock back.
    if (std::exchange(locked, true)) return;
    const bool shown = button.object().shown();
    Common::disabledBtn(button);
    Common::setLevelfunctionName(button, tip);
    // Puts back the visibility from before the two calls, so that locking does not bring up a
    // button that ProcessButtons keeps hidden.
    button.object().Show(shown);
  };
  if (!UserData::Stages()) return;  // nobody knows yet what he has won
  const battle::Locks due = battle::LocksFor(*UserData::Stages());
  if (due.skip) lock(*m_pobjSkipButton, locks_.skip, "ShowSkipLockTip");
  if (due.automatic) lock(*m_pobjAutoButton, locks_.automatic, "ShowAutoFightLockTip");
}

void BattleGroundWindow::ShowSkipLockTip() {
  TellLocked("1-5");
}

void BattleGroundWindow::ShowAutoFightLockTip() {
  TellLocked("1-2");
}

void BattleGroundWindow::ShowTurn(Button& button, std::string_view caption) {
  ShowOnly(button.object(), "bg_", caption);
}

void BattleGroundWindow::OnClickManualBattle() {
  isAutoBattle = true;
  ManualBattle();
}

void BattleGroundWindow::OnClickAutoBattle() {
  // Further presses are dropped until the timer below clears the flag.
  if (std::exchange(AutoBattle_lock, true)) return;
  After(2, [this] { AutoBattle_lock = false; });
  // ProcessButtons measures the delay before Skip answers from this moment.
  wentAutoAt_ = Time::Real();
  isAutoBattle = true;
  AutoBattle();
}

void BattleGroundWindow::OnClickSpeed() {
  // The player's info may be missing, which counts as not being allowed to rush, except in a local
  // test.
  const bool mayRush =
      battleType == BattleType::LocalTest || (UserData::Info() && UserData::Info()->isCardUser());
  // The speed is also kept in a static member, so it outlasts this window and its player.
  BattleRecordPlayer::speedRecord = battle::SpeedAfter(RecordPlayer->PlaySpeed(), mayRush);
  RecordPlayer->SetPlaySpeed(BattleRecordPlayer::speedRecord);
}

void BattleGroundWindow::setSpeedIcon(int speed) {
  const std::string icon = fmt::format("speedx{}", speed);
  // Speed 2 looks for a child called "speedx2". The check keeps the old icon for a speed that has
  // none, where ShowOnly alone would hide them all.
  if (m_pobjSpeedButton->object().Child(icon)) ShowOnly(m_pobjSpeedButton->object(), "speedx", icon);
}

// The board

void BattleGroundWindow::ShowGround(const std::string& letter) {
  // Exactly one ground is shown for A to D. Any other letter hides all four.
  m_Forest->Show(letter == "A");
  m_Dungeon->Show(letter == "B");
  m_Lava->Show(letter == "C");
  m_Glacier->Show(letter == "D");
}

void BattleGroundWindow::ShowRound(bool mine, int round) {
  // Frame compares this with the player's current round, so a round announced through here is not
  // announced by Frame again.
  shownRound_ = round;
  roundIndicator->Switch(mine, round);
}

void BattleGroundWindow::ShowCasts(CastBar bar, int used, int allowed) {
  if (bar == CastBar::Self) objSpellCastLimit->SetSelf(used, allowed);
  if (bar == CastBar::Oppo) objSpellCastLimit->SetOppo(used, allowed);
  if (bar == CastBar::Share) objSpellCastLimit->SetShare(used, allowed);
}

void BattleGroundWindow::MoveBattleAreaToFocusOn(int target, Callback<> onFinish) {
  BattleAreaFocusIndex = target;
  // The slot is emptied as its callback is taken out, and this happens before the new move starts.
  // Otherwise the earlier callback could run again when the new move ends.
  std::exchange(cardsSpring->onFinished, nullptr)();  // for whoever waits for the move before
  const float cellWidth = Myself->object().Get<Fighter>()->BattleCellWidth();
  cardsSpring->Start({battle::RowsOffsetFor(target, cellWidth, UISystem::Width()), 0, 0});
  // onFinish is handed to the next tick instead of running inside the spring's own callback.
  // Without an onFinish the slot stays empty.
  if (onFinish) cardsSpring->onFinished = {this, [onFinish] { GameClient::NextTick(onFinish); }};
}

// Boxes

Task<> BattleGroundWindow::OnClickBattleTip() {
  auto box = co_await UISystem::OpenBox<BattleDescription>(std::string(BattleDescription::kPath),
                                                           Layer_MessageBox_Medium);
  // The battle is paused after this check, since it is the box's callback that resumes it. Pausing
  // first would leave the battle standing still if no box came.
  if (!box) co_return;
  Wrapper().Pause();
  box->init(SkillName, SkillDescription, types, ImageUrl, {this, [this](bool goOn) {
                                                             if (goOn) Wrapper().Resume();
                                                           }});
}

void BattleGroundWindow::OnAEntryTheme() {
  if (const Json spells = Defender->HeroSpells()) seams::ShowEntryThemes(spells);
}

void BattleGroundWindow::OpenResultBox(std::function<void(BattleResultBox&)> fill) {
  auto created = [this, fill](UIMessageBox* made) {
    auto* box = dynamic_cast<BattleResultBox*>(made);
    // The cast also gives null when nothing was made. The battle window then closes at once, as
    // there is no box whose buttons could close it.
    if (!box) return OnClose();
    box->closeBattle = {this, &BattleGroundWindow::OnClose};
    // Both ways out of the box are tied to OnClose before `fill` runs, so the callers need to
    // supply nothing but the contents.
    box->SetCallback({this, &BattleGroundWindow::OnClose});
    fill(*box);
  };
  UISystem::CreateMessageBox(BattleResultBox::kPath, {this, created});
}

void BattleGroundWindow::ShowResult() {
  // A surrender question that is still open has lost its point once the result is there.
  WithdrawQuestion();
  seams::SetFightFail(!IsMeWinner());
  if (IsRealtimeBattle()) RealtimeBattleMessageParser::RequestBattleOver();
  // "Jump" is taken over when the result has a "PomptId". Otherwise UIid keeps the value it had.
  if (Result.has("PomptId")) UIid = Result["Jump"].text();
  OpenResultBox([this](BattleResultBox& box) {
    box.UIid = UIid;
    FillResultBox(box, {battleType, IsAttackerWin(), IsMeWinner(), CurrentStageID, Result});
  });
}

void BattleGroundWindow::ShowWinWithoutWar(int coins, int exp) {
  seams::SetFightFail(false);
  // Coins and experience are captured by value, because the box may be filled after this method
  // has returned.
  OpenResultBox([=](BattleResultBox& box) {
    box.SetCoins(coins);
    box.SetExp(exp);
    box.Init(true);
  });
}
