/*
 * Plays scenes one after another from a table that the server sends. OnInteraction stores the
 * table, and Frame waits for it and for the hub to be on top before it plays anything. Taps,
 * answers and news only leave a scene's name in one of three slots; playScene takes the next name,
 * and ChangeScenes, playMotion and Talk then carry it out from scenesData. Her mood picks the
 * branches, grows with the scenes played, and is reported once it has risen far enough. The answer
 * to that report passes through OnInteraction again and renews the table.
 */
#include "features/assistant/AssistantController.h"

#include <algorithm>

#include "core/DebugLog.h"
#include "core/Once.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/hub/Offers.h"
#include "platform/values/Numbers.h"

namespace {

constexpr std::string_view kEndTime = "endtime";

// Covers UserData::Info() too, so whoever has passed this check may dereference it in the same
// call.
bool HubIsOnTop() {
  return MainInterface::Instace && MainInterface::Instace->isTopWindow() && UserData::Info();
}

// Limits the mood before narrowing it to int: with bounds of 0 and 100, 130 becomes 100 and -5
// becomes 0.
int WithinMoods(std::int64_t mood) {
  const UserInfo& player = *UserData::Info();
  return static_cast<int>(
      std::max<std::int64_t>(player.MoodValueMin(), std::min<std::int64_t>(mood, player.MoodValueMax())));
}

}  // namespace

void AssistantController::Started() {
  m_pobjTips->Hide();
  m_pobjDiaologPanel->Hide();
  GameServer::Request("kanban.php?do=Interaction", {}, {this, &AssistantController::OnInteraction});
}

// Serves the first request and every later mood report. Rank and level count as known from here
// on, so only changes after this answer are news.
void AssistantController::OnInteraction(const GameServer::Response& answer) {
  if (!answer.Data() || !UserData::Info()) return;
  ScenesDic = assistant::ScenesOf(answer.Data());
  known_ = {UserData::Info()->Rank(), UserData::Info()->Level()};

  // The lower bound keeps a missing or tiny interval from giving a timer no period. An interval of
  // 300 looks for news every 299 and lets her be asked again every 300. The old timers go first,
  // because a later answer may bring another interval.
  const double interval = std::max(1.0, answer["TimeInterval"].real());
  Cancel("checkUserInfoChange");
  Cancel("UpDateInteraction");
  Every(2, std::max(1.0, interval - 1), "checkUserInfoChange");
  Every(interval, interval, "UpDateInteraction");
}

void AssistantController::Frame() {
  if (!ScenesDic || !HubIsOnTop()) return;
  if (!welcome) return Welcome();
  // These cut the running motion short. News found by the timer sets no flag and so waits until
  // the motion is finished.
  const bool urgent = !userChoiceScenes.empty() || !clickRoleScenes.empty() || isClickInteraction;
  if (urgent || _model->finished()) playScene();
}

// Tried again on each frame until the default girl is "10". It sets the scene directly, since
// ChangeScenes does nothing while scenesName is still empty.
void AssistantController::Welcome() {
  if (PosterGirlController::DefaultID() != "10") return;
  welcome = true;
  scenesName = UserData::Info()->InitKanBanType();
  scenesData = ScenesDic[scenesName];
  playMotion();
  After(0.2, [this] { Talk(); });
}

// Takes one name a call, an answer before a tap before news. Swapping with the empty `next` clears
// the slot, so a name is played once and the other slots keep theirs for a later call.
void AssistantController::playScene() {
  std::string next;
  if (!userChoiceScenes.empty()) {
    next.swap(userChoiceScenes);
  } else if (!clickRoleScenes.empty()) {
    next.swap(clickRoleScenes);
  } else if (!noticeScenes.empty()) {
    next.swap(noticeScenes);
    isClickInteraction = false;
  } else {
    // Nobody has asked for anything, so the scene leads on by itself. If no range holds the mood,
    // the name is empty and "standby" follows.
    next = assistant::Jump(scenesData["EndJump"], Mood());
  }
  ChangeScenes(next.empty() ? "standby" : next);
  playMotion();
  Talk();
}

void AssistantController::ChangeScenes(const std::string& name) {
  if (scenesName.empty()) return;
  scenesName = name;
  // An unknown name leaves scenesData alone, so the caller plays the former scene again.
  if (!ScenesDic.has(name)) {
    DebugLog::Log(fmt::format("找到不到名字为：{0}的场景，请确认配置中是否缺少{0}场景", name));
    return;
  }
  scenesData = ScenesDic[name];
  // The former scene's timer must not end the new one early. A scene with an "endtime" of 5000 is
  // left after 5 seconds, even in the middle of its motion.
  Cancel(kEndTime);
  if (const Json milliseconds = scenesData[kEndTime])
    After(milliseconds.real() / 1000, [this] { ForceChangeScenesToEndJump(); }, kEndTime);
}

void AssistantController::ForceChangeScenesToEndJump() {
  if (!HubIsOnTop() || !active()) return;  // then the end of the motion leads on, when she is seen again
  // Unlike in playScene, no fitting range means no change here: the scene goes on, and Frame
  // decides when its motion is finished.
  const std::string next = assistant::Jump(scenesData["EndJump"], Mood());
  if (next.empty()) return;
  ChangeScenes(next);
  playMotion();
  Talk();
}

// A scene without a motion of its own repeats the last one.
void AssistantController::playMotion() {
  _model->Play(scenesData["Action"] ? scenesData["Action"].integer() : _model->motion());
  // Points count each time the scene is played. A mood of 95 with 10 points stops at a maximum of
  // 100.
  if (const Json points = scenesData["Point"]) {
    _mood = WithinMoods(SaturatedSum(Mood(), points.integer()));
    changMoodToSever();
  }
  ShowDialog();
}

void AssistantController::ShowDialog() {
  const Json answers = scenesData["UserChoice"];
  // An open panel keeps its answers until one is chosen, even if the scenes move on behind it.
  // That is why they are copied to dialog_ and not read from scenesData later.
  if (m_pobjDiaologPanel->shown() || answers.empty()) return;
  for (std::size_t i = 0; i < m_pobj_Btn.size(); ++i) {
    m_pobj_Btn[i]->object().Show(i < answers.size());
    m_pobj_Btn[i]->SetText(answers[i]["content"].text());
  }
  m_pobjContent->SetPosition({285, answers.size() == 1 ? -60.f : answers.size() == 2 ? 0 : 70.f});
  dialog_ = answers;
  m_pobjDiaologPanel->Show();
}

// Judges the answer by the mood at the click, not at the time the panel opened. Hiding the panel
// before the next frame matters: ShowDialog would skip the chosen scene's own answers while it was
// still shown.
void AssistantController::DialogSelect(int answer) {
  const std::string next = assistant::Jump(dialog_[answer]["EndJump"], Mood());
  if (!next.empty()) User_Choice(next);
  m_pobjDiaologPanel->Hide();
}

void AssistantController::Talk() {
  const Json lines = scenesData["message"];
  const Ref<PosterGirlController> girl = PosterGirlController::Controller;
  if (lines.empty() || !girl) return;
  const Json line = lines[Random::Whole(0, static_cast<int>(lines.size()))];
  // Voice and words are independent, and a line may have just one of them. The girl and the model
  // get the same clip, one for the sound and the other for the mouth.
  if (const std::string dubbing = line["dubbing"].text(); !dubbing.empty()) {
    const auto voice = Clip::Load("CharacterModel/Voice/" + dubbing);
    girl->modelMusic(voice);
    _model->Speak(voice);
  }
  if (const std::string words = line["dialogue"].text(); !words.empty()) girl->ModelTalk(words);
}

void AssistantController::ClickHeadBody(std::string_view part) {
  const Json table = scenesData["tap"][part];
  if (!table) return;
  // A tap adds no mood of its own; the points come when the scene it leads to is played.
  Click_Role(assistant::Jump(table, Mood()));
  changMoodToSever();
}

void AssistantController::Click_Role(const std::string& scene) {
  // The first tap holds until it is played, so quick tapping cannot replace it, whereas a later
  // User_Choice overwrites an earlier one.
  if (clickRoleScenes.empty()) clickRoleScenes = scene;
}

int AssistantController::Mood() {
  // Read from the player once and then kept here, ahead of the server's value. The limits are
  // applied on each call, as they belong to the player and may move.
  if (!_mood) _mood = UserData::Info()->MoodValue();
  return WithinMoods(*_mood);
}

Task<> AssistantController::changMoodToSever() {
  constexpr int kUntold = 10;    // so much it may rise before the server hears of it
  constexpr double kPause = 60;  // seconds after a failure
  const int mood = Mood();
  // With 50 on the server, a mood of 60 is not reported yet, but 61 is.
  if (mood - kUntold <= UserData::Info()->MoodValue()) co_return;
  const Once once(this, "mood");
  const auto answer =
      co_await GameServer::Request("kanban.php?do=KanBanConf", {{"Mood", mood}}, Asker::Debtor);
  // `once` lives until the coroutine ends, so it also covers this pause after a failure.
  if (!answer) co_return co_await Seconds(kPause);
  // Stores the mood that was sent, not the present one: points gained during the request still
  // count towards the next report.
  UserData::Info()->SetMoodValue(mood);
  OnInteraction(answer);
}

void AssistantController::Notice(const std::string& name, bool afterThisScene) {
  // Names without a scene stop here. News that can wait never replaces a waiting notice, while a
  // click's notice does.
  if (name.empty() || !ScenesDic.has(name) || (afterThisScene && !noticeScenes.empty())) return;
  noticeScenes = name;
  if (!afterThisScene) isClickInteraction = true;
}

std::string AssistantController::News() const {
  return assistant::News(*UserData::Info(), MainInterface::Instace->isFightFail, known_);
}

void AssistantController::checkUserInfoChange() {
  // Once she has been asked, the sign stays away until UpDateInteraction clears the flag.
  if (!HubIsOnTop() || hasShowInteraction) return;
  const std::string event = News();
  m_pobjTips->Show(!event.empty());
  Notice(event, true);
}

void AssistantController::OnClickInteraction() {
  m_pobjTips->Hide();
  if (!ScenesDic || !HubIsOnTop()) return;
  // Only the first click of an interval looks for news. Later clicks, and a first one that finds
  // none, follow the present scene's "Talk" entry instead.
  const std::string event = std::exchange(hasShowInteraction, true) ? "" : News();
  if (event.empty()) return Notice(assistant::Jump(scenesData["Talk"][0]["EndJump"], Mood()), false);

  const UserInfo& player = *UserData::Info();
  // These three events are ticked off when told, or News would find them again. The others last as
  // long as the player's own numbers say so.
  if (event == assistant::kBattleFailed) MainInterface::Instace->isFightFail = false;
  if (event == assistant::kRank) known_.rank = player.Rank();
  if (event == assistant::kLevel) known_.level = player.Level();
  Notice(assistant::EventJump(event, ScenesDic[event], player.Level(), Mood()), false);
}
