/*
 * Plays one guide: an event starts the current step, its awards or dialog are shown, and a finish
 * event ends it and moves the index on. Taps and award windows do not end a step themselves;
 * through Finisher they raise the step's finish event at GuideSystem, which brings it back to
 * OnEvent. Where progress must be saved, that event first sends a report, and the answer raises it
 * again, which now passes because the saved progress has grown. What waits in between keeps the
 * step's index and does nothing once another step runs.
 */
#include "features/tutorial/Guide.h"

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/tutorial/GuideSystem.h"
#include "features/tutorial/dialogs/StepDialog.h"
#include "net/Loading.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace tutorial {
namespace {

// An event that takes longer may need the player, as when a battle waits for a turn.
constexpr double kLongestWait = 8;

std::vector<std::string> Ids(const Json& joined) {
  return Text::Pieces(joined.text(), "_");
}

Task<> ReportLostPoint(int point) {
  co_await GameServer::Request("user.php?do=EditLostPoint", {{"LostPoint", point}});
  DebugLog::Log(fmt::format("Receive Lost Point {}", point));
}

// The guide's id and the number go out as one text: step 3 of guide "7" is sent as "7_3".
Task<GameServer::Response> ReportProgress(const GuidePlan& plan, int step, Asker asker) {
  return GameServer::Request("user.php?do=EditFresh", {{"FreshStep", fmt::format("{}_{}", plan.id, step)}},
                             asker);
}

// The server pays what a guide gives upon a report, and its answer does not tell of all.
bool Gives(const std::vector<Step>& steps) {
  return std::ranges::any_of(steps, [](const Step& each) { return !each.localAwards.empty(); });
}

}  // namespace

// The plan is read again after the wait, so it has to outlive the request.
Task<> ReportDone(const GuidePlan& plan) {
  const bool gives = Gives(BuildSteps(plan));
  co_await ReportProgress(plan, plan.stepMax, Asker::Debtor);
  UserData::Info()->SetFreshStep(plan.id, plan.stepMax);
  if (gives) FetchAwards();
}

// The number saved for the player, to be compared with n32Step and stepMax. It is not the index
// into m_listSteps, which starts anew with each activation.
int Guide::Progress() const {
  return UserData::Info()->GetFreshStep(plan.id);
}

// The priority is also the lowest level: a guide of priority 5 starts from level 5 on. A prepared
// guide already stands in line and must not be put there twice.
bool Guide::StartsOn(GuideEvent event) const {
  return !m_bActive && !m_bPrepared && std::ranges::count(plan.startConditions, event) > 0 &&
         GuideSystem::IsGuideComplete(plan.previous) && UserData::Info()->Level() >= plan.priority;
}

Guide::Result Guide::Activate(GuideEvent event, const Wrapper& wrapper) {
  m_bActive = true;
  m_bPrepared = false;
  // StepOver counts up first, so -1 leads to step 0, which may start on the very event that
  // started the guide.
  m_n32CurrStep = -1;
  const Result result = StepOver(event, wrapper);
  ShowStartWindow();
  // None only means that the first step waits for another event; the guide itself is active all
  // the same.
  return result == Result::None ? Result::Active : result;
}

void Guide::ShowStartWindow() const {
  const std::string& path = plan.startUIPath;
  if (path.empty()) {
    if (plan.id == "7") UISystem::TopWindow()->object().Call("LoadMap", std::string("2"));
  } else if (!UISystem::HasWindow(path)) {
    UISystem::BacktoRoot();
    UISystem::CreateWindow(path.starts_with("GUI/") ? path : "GUI/" + path);
  } else if (!UISystem::InWindow(path)) {
    UISystem::BackwardTo(path);
  }
}

Guide::Result Guide::OnEvent(GuideEvent event, const Wrapper& wrapper) {
  if (!stepActive_) {
    if (event == step().startCondition) StartStep(wrapper);
    return Result::None;
  }
  if (event != step().finishCondition) return Result::None;
  // With n32Step 4 and a progress of 4, 5 is reported. Once that is saved, the repeated event
  // finds 5 <= 4 false and no longer stops here.
  if (step().bEditPoint && Progress() <= step().n32Step) {
    Report(step().n32Step + 1);
  } else if (step().n32Step == plan.logicFinish && Progress() < plan.stepMax) {
    Report(plan.stepMax);
  } else {
    // This has to come before StepOver, since it reads the step that ends and StepOver moves the
    // index on.
    StopStep();
    return StepOver(event, wrapper) == Result::Finish ? Result::Finish : Result::None;
  }
  return Result::None;
}

Guide::Result Guide::StepOver(GuideEvent event, const Wrapper& wrapper) {
  // After Finish the index stands behind the last step and step() would throw, so the caller has
  // to drop the guide.
  if (++m_n32CurrStep == std::ssize(m_listSteps)) return Result::Finish;
  if (step().startCondition != GuideEvent::None && step().startCondition != event) {
    LimitTheWait();
    return Result::None;
  }
  StartStep(wrapper);
  return Result::Active;
}

// StopStep has turned touches off. If the start event has not come after the wait, they are turned
// on again, but the step goes on waiting for it.
Task<> Guide::LimitTheWait() {
  const int waiting = m_n32CurrStep;
  co_await Seconds(kLongestWait);
  if (m_n32CurrStep == waiting && !stepActive_) UISystem::EnableControl(true);
}

// Starting a step

void Guide::StartStep(const Wrapper& wrapper) {
  stepActive_ = true;
  uiWrapper = wrapper;
  UISystem::EnableControl(true);
  // Remembers whether this step has paused the window, so that LetGo resumes only what was paused
  // here.
  holdsPause_ = step().bPauseUIonStart && wrapper.get();
  if (holdsPause_) wrapper.get()->Pause();
  if (step().localAwards) return ShowAwards(step().localAwards);
  ControlWindow();
  if (!step().opDialog.empty()) OpenDialog();
}

void Guide::ShowAwards(const Json& awards) {
  // Settled before anything is queued: asked again later, the queue would no longer be empty and
  // only the first command would get in.
  const bool guess = m_queUIControllList.empty();  // the server has not said which ones are the player's
  const bool old = !paid_ && Progress() >= step().n32Step;  // it was given before the program was restarted
  const auto tell = [old](std::string bonus) {
    if (!old) BonusShow::Announce(std::move(bonus));
  };
  const auto lead = [&](const std::string& command) {
    if (guess) m_queUIControllList.push_back(command);
  };
  const auto each = [&](const Json& ids, const std::string& kind) {
    for (const std::string& id : Ids(ids)) {
      tell(kind + id);
      lead(kind + id);
    }
  };
  each(awards["Cards"], "Card_");
  // "12_3" is announced as Cards_12_3, but queued as three commands Card_12, one for each card.
  if (const auto pile = Ids(awards["Card_Merger"]); pile.size() == 2) {
    tell(fmt::format("Cards_{}_{}", pile[0], pile[1]));
    for (auto left = Text::Whole(pile[1]).value_or(0); left > 0; --left) lead("Card_" + pile[0]);
  }
  each(awards["Runes"], "Rune_");
  if (const Json coins = awards["Coins"]) tell(fmt::format("Coins_{}_0", coins.text()));
  if (!old) return BonusShow::Show(Finisher());
  // Nothing is announced, so no window will report the end. A tick later StartStep has returned
  // and the finish event can be raised.
  GameClient::NextTick({this, [finish = Finisher()] { finish(1); }});
}

void Guide::ControlWindow() {
  IUIWrapper* window = uiWrapper.get();
  if (!window) return;
  if (!step().controlParam.empty()) window->Control(step().controlParam);
  // Each step that asks for it uses up one command, so two awarded cards need two such steps.
  if (!step().bControlUIWrapper || m_queUIControllList.empty()) return;
  window->Control(m_queUIControllList.front());
  m_queUIControllList.pop_front();
}

// A dialog that has to be fetched may come when its step or its guide is over.
void Guide::OpenDialog() {
  const auto create = GameClient::Instance().ConsoleMode() ? UISystem::CreateDialogGuideBoxForConsole
                                                           : UISystem::CreateDialogGuideBox;
  // Bound to Forever and not to the guide, because it must also run when the guide is gone, to
  // destroy the late dialog.
  create(step().opDialog, {Forever, [guide = Ref<Guide>(this), index = m_n32CurrStep](Object* dialog) {
                             if (guide && guide->m_n32CurrStep == index) return guide->OnDialog(dialog);
                             if (dialog) dialog->DestroyNow();
                           }});
}

// Without a dialog there is nothing to tap. What a window has to do, it can do without one.
void Guide::OnDialog(Object* dialog) {
  m_objDialog = dialog;
  if (!dialog) {
    if (step().finishCondition == GuideEvent::Tap) Finisher()(1);
    return;
  }
  StepDialog& shown = *dialog->Get<StepDialog>();
  // Set before Init, which compares it with "1".
  shown.stepId = std::to_string(step().n32Step);
  shown.Init(step());
  shown.SetCallback(Finisher());
  UISystem::BroadCast(*dialog, "OnSkip_Guide_id", plan.id);
}

// Ending a step

Callback<int> Guide::Finisher() {
  // The index is taken now, so a callback that outlasts its step cannot end the next one.
  return {this, [this, index = m_n32CurrStep](int) {
            if (m_n32CurrStep == index) GuideSystem::OnEvent(step().finishCondition, uiWrapper.get());
          }};
}

// The step stays until the server has heard of it; after a failure its next finish event tries again.
Task<> Guide::Report(int progress) {
  const int index = m_n32CurrStep;
  const Callback<int> finish = Finisher();
  GameServer::Response answer;
  {
    const Loading loading(nullptr);
    answer = co_await ReportProgress(plan, progress, Asker::Actor);
  }
  if (m_n32CurrStep != index) co_return;  // it was sent twice
  if (!answer) {
    if (!m_objDialog) LetGo();  // there is no skip button either
    co_return;
  }
  UserData::Info()->SetFreshStep(plan.id, progress);
  if (Gives(m_listSteps)) FetchAwards();
  if (step().bEditPoint) {
    // An edit point at step 4 saves 5. Without this mark, awards in step 5 would then pass for old
    // ones and not be announced.
    paid_ = true;
    for (const std::string& id : Ids(answer["Cards"])) m_queUIControllList.push_back("UserCard_" + id);
    for (const std::string& id : Ids(answer["Runes"])) m_queUIControllList.push_back("UserRune_" + id);
  }
  finish(1);
}

void Guide::LetGo() {
  // The flag is cleared first, so a second call does nothing; a window that is gone is left out.
  if (std::exchange(holdsPause_, false) && uiWrapper.get()) uiWrapper.get()->Resume();
}

void Guide::StopStep() {
  stepActive_ = false;
  // Needs the wrapper, so it comes before the wrapper is emptied; otherwise the window would stay
  // paused.
  LetGo();
  uiWrapper = {};
  UISystem::EnableControl(false);
  if (m_objDialog) UISystem::DestroyGuideDialog();
  if (step().n32LastPoint != -1) ReportLostPoint(step().n32LastPoint);
}

}  // namespace tutorial
