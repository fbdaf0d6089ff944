/*
 * Walks through rounds of actions with two indices, CurrentRound and CurrentAction. PlayNext runs
 * Seek in a loop; Seek steps the indices, PreparePlay builds the action there, PlayAction starts
 * it, and OnActionFinish leads back to PlayNext. At the start of a round the way goes through the
 * battle window, which gets PreparePlay as a callback. Whether jsonRounds is present tells playing
 * from idle, and Play and OnFinish both go by it.
 */
#include "battle/record/BattleRecordPlayer.h"

#include "battle/flow/BattleGroundBase.h"
#include "battle/record/BattleAction.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "ui/kit/text/StringIDLabel.h"

namespace {

constexpr int kMostAtOnce = 500;  // actions that need no time; then a frame is drawn
constexpr std::string_view kRaiseWait = "1025";

// The highest speed is a right of those who have a month card.
const AtSignOut kForget([] { BattleRecordPlayer::speedRecord = BattleRecordPlayer::Speed::X1; });

// What the tutorial may want to explain when this action has been played.
GuideEvent EventAfter(const BattleAction& action, bool attackersRound) {
  // An action without targets gets an empty name, which matches none of the cases below.
  const std::string_view target = action.Target.empty() ? std::string_view() : action.Target.front();
  switch (action.OP()) {
    case BattleAction::OP_HeroHPVary:
      return target == "def" ? GuideEvent::DenfenderHPLost : GuideEvent::None;
    case BattleAction::OP_CardHPVary:
      if (target.starts_with("def_")) return GuideEvent::DenfenderHPLost;
      return target.starts_with("atk_") ? GuideEvent::AttackerCardHPLost : GuideEvent::None;
    case BattleAction::OP_CardMove: {
      constexpr int kStock = 1, kHand = 2;
      // A draw is a move from 1 to 2 that keeps its side. A card that comes to 2 from elsewhere
      // gives None.
      const bool drawn = action.ValueInt() == kHand && action.GetExtraInt("from") == kStock &&
                         !action.GetExtraBool("change_side");
      return drawn && attackersRound ? GuideEvent::AttackerCardEnterWait : GuideEvent::None;
    }
    default:
      return GuideEvent::None;
  }
}

void TellGuide(GuideEvent event, BattleGroundBase& window) {
  if (event != GuideEvent::None) seams::OnGuideEvent(event, &window.Wrapper());
}

}  // namespace

BattleRecordPlayer::BattleRecordPlayer() = default;
BattleRecordPlayer::~BattleRecordPlayer() = default;

void BattleRecordPlayer::Init() {
  battleGround = object().Get<BattleGroundBase>();
}

void BattleRecordPlayer::Play(const Json& record) {
  if (!alive() || battleGround->IsClosing) return;
  // Taken before jsonRounds is filled below, because afterwards a fresh start looks like an
  // addition.
  const bool idle = !jsonRounds;
  // While idle, the window still has to hear of an end. While playing, the record at work will
  // bring it.
  if (!record.isArray()) {
    if (idle) OnFinish();
    return;
  }
  if (idle) jsonRounds = Json::Array();  // of its own: the caller's answer may be played again
  for (Json round : record) jsonRounds.push(round);
  // Seek reads the number of rounds at each step, so it finds the added ones by itself.
  if (!idle) return;
  CurrentRound = CurrentAction = 0;
  Finished = false;
  PlayNext();
}

// In a list of one, that card counts whatever its UUID; in a longer one, only the card that
// PreparePlay has noted in SkillAddWaitUdid. Without a match the old wait stays.
void BattleRecordPlayer::CardMessage(const Json& selfCards, const Json& enemyCards) {
  auto read = [this](const Json& cards, int& wait) {
    for (Json card : cards) {
      UUID = card["UUID"].text(UUID);
      if (cards.size() == 1 || battleGround->SkillAddWaitUdid == UUID) wait = battle::FigureOf(card["Wait"]);
    }
  };
  read(selfCards, battleGround->SelfAddWaitCD);
  read(enemyCards, battleGround->EnemyAddWaitCD);
}

void BattleRecordPlayer::Pause() {
  if (battleGround->CanPause) m_bPaused = true;
}

void BattleRecordPlayer::Resume() {
  m_bPaused = false;
}

void BattleRecordPlayer::SetPlaySpeed(Speed speed) {
  // The enum's value is the factor itself: X4 gives 4 for the time scale, the label and the icon.
  const int factor = static_cast<int>(speed);
  m_eCurrSpeed = speed;
  Time::SetScale(factor);
  if (labSpeedUp) {
    labSpeedUp->Show(speed != Speed::X1);
    if (auto* text = labSpeedUp->Get<StringIDLabel>()) text->Format({std::to_string(factor)});
  }
  battleGround->setSpeedIcon(factor);
}

void BattleRecordPlayer::OnActionFinish(const BattleAction& action) {
  // A report from an action that has been replaced must not move the record on.
  if (&action != Action.get()) return;
  // Comes before PlayNext, which may replace the action and change IsAttackerRound.
  TellGuide(EventAfter(action, IsAttackerRound), *battleGround);
  PlayNext();
}

// An action that finishes inside its own Work returns here before the next one begins.
void BattleRecordPlayer::PlayNext() {
  // seekAgain_ is the wish, seeking_ says that the loop below is already running. A nested call
  // leaves its wish and returns, so a long run of instant actions does not deepen the stack.
  seekAgain_ = true;
  if (std::exchange(seeking_, true)) return;
  while (alive() && std::exchange(seekAgain_, false)) Log::Guard("a battle record", [this] { Seek(); });
  seeking_ = false;
}

void BattleRecordPlayer::Seek() {
  // Drop leaves no Action, so its absence means that the record has not begun and that position 0,
  // 0 is still to be played, not stepped over.
  if (!Action) return jsonActions().empty() ? OnFinish() : EnterRound(true);
  if (++CurrentAction < jsonActions().size()) return PreparePlay();
  CurrentAction = 0;
  // Rounds without actions are passed over unannounced. With 2, 0 and 1 actions, the end of round
  // 0 leads straight to index 2.
  while (++CurrentRound < jsonRounds.size()) {
    if (!jsonActions().empty()) return EnterRound(false);
  }
  OnFinish();
}

void BattleRecordPlayer::EnterRound(bool first) {
  const Json round = jsonRounds[CurrentRound], attack = round["isAttack"];
  currRound = battle::FigureOf(round["Round"]);
  IsAttackerRound = attack == Json(true) || (attack.kind() == Json::Kind::Integer && attack.integer() == 1);
  // The answer to a turn goes on in the round in which the turn was made.
  if (first && currRound != 1) return PreparePlay();
  battleGround->SwitchNewRound(first, {this, &BattleRecordPlayer::PreparePlay});
}

void BattleRecordPlayer::PreparePlay() {
  BattleGroundBase& window = *battleGround;
  const Json data = jsonActions()[CurrentAction];
  const std::string opp = data["Opp"].text();
  window.isAttack = IsAttackerRound;
  // Noted for CardMessage. The sides are crossed: in the attacker's round the value goes to the
  // enemy's field.
  if (opp == kRaiseWait) {
    window.SkillAddWaitUdid = data["UUID"].text();
    (IsAttackerRound ? window.EnemySkillAddWaitCD : window.SelfSkillAddWaitCD) =
        battle::FigureOf(data["Value"]);
  }

  // The old action may be the very caller that led here, so it is kept until LateFrame.
  if (Action) played_.push_back(std::move(Action));
  Action = BattleAction::Make(BattleAction::GenActionType(opp));
  Action->Init(data, *this, static_cast<int>(CurrentAction));
  if (Action->OP() == BattleAction::OP_Attack && Action->UUID().starts_with("atk_"))
    TellGuide(GuideEvent::AttackerCardPrepareFight, window);

  // Counts all prepared actions, also those that took time: 500 start directly, the 501st waits
  // for a tick and the count begins again at 0.
  if (++stackCount <= kMostAtOnce) return PlayAction();
  stackCount = 0;
  GameClient::NextTick({this, &BattleRecordPlayer::PlayAction});
}

void BattleRecordPlayer::PlayAction() {
  // Stop takes effect here: the prepared action is not started, and OnFinish is not run.
  if (Finished) return Drop();
  // A pause holds back only the start; the same action is tried again until Resume.
  if (m_bPaused) return GameClient::NextTick({this, &BattleRecordPlayer::PlayAction}, 0.1);
  Action->Play();
}

void BattleRecordPlayer::Drop() {
  jsonRounds = {};
  if (Action) played_.push_back(std::move(Action));
}

void BattleRecordPlayer::OnFinish() {
  // Going idle first lets a Play that comes from here on start at once, not join a finished
  // record.
  Drop();
  Finished = true;
  battleGround->Myself->ClearSimulateBattleCard();
  GameClient::NextTick({this, [this] {
                          if (!jsonRounds) battleGround->OnPlayerFinish();  // else the next record has come
                        }});
}

void BattleRecordPlayer::LateFrame() {
  played_.clear();
}
