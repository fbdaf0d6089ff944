/*
 * Shows the heroes, monsters and finds on a run's board and plays out what happens to them. A hero
 * draws himself through the Item on his own object, and that Item's fighting flag also tells
 * whether he is in battle. Steps queue up and are walked one after another; a battle holds the
 * hero until EndBattle, which sends a winner on to the target square or lets a loser die. The
 * map's ShowIndicator is called whenever moving, fighting or death changes what a hero can do.
 */
#include "features/coopmaze/CoopMazePieces.h"

#include "battle/window/ChatBox.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/coopmaze/CoopMazeMain.h"
#include "features/coopmaze/CoopMazeMap.h"
#include "platform/motion/Spring.h"

namespace coopmaze {

// Forces the server's number into the enum's range: 0 becomes Blank and 12 becomes Slain.
Kind KindOf(const Json& number) {
  return static_cast<Kind>(std::clamp<std::int64_t>(number.integer(), int(Kind::Blank), int(Kind::Slain)));
}

void Item::Init(Kind kind, const Json& monster) {
  // In the order of Kind from Treasure to Boss, so a new kind between them needs its picture at
  // the same place. Mob is 5 and Treasure 2, which gives index 3, "chess_piece_4". Blank and Slain
  // leave the picture as it is.
  constexpr const char* kPictures[] = {"treasure_new",    "icon_elixir",       "icon_ice",
                                       "chess_piece_4",   "chess_piece_elite", "chess_piece_elite",
                                       "chess_piece_boss"};
  type = kind;
  title->Show(monster.isObject());
  labelName->text = monster["NpcName"].text();
  labelLevel->text = "Lv." + monster["HeroLevel"].text();
  if (kind >= Kind::Treasure && kind <= Kind::Boss)
    SetPicture(kPictures[int(kind) - int(Kind::Treasure)], kind == Kind::Mob ? 1 : 0.8f);
}

void Item::SetPicture(const char* name, float scale) {
  spriteIcon->sprite = name;
  spriteIcon->object().parent()->SetScale({scale, scale, 1});
}

void Item::SetFighting(bool on) {
  fighting_ = on;
  on ? void(nameTweener()->Play()) : nameTweener()->Reset();
}

void Hero::Init(CoopMazeMap& board, const Json& record) {
  constexpr const char* kPictures[] = {"chess_piece_1", "chess_piece_5", "chess_piece_2", "chess_piece_3",
                                       "chess_piece_6"};
  map = &board;
  data = record;
  isMyself = record["Uid"].text() == UserData::Info()->UID();
  piece = object().Get<Item>();
  piece->labelName->text = nick();
  piece->labelLevel->text = "Lv." + record["Level"].text();
  // Two avatar levels share a picture: 4 and 5 both give index 2, "chess_piece_2". From level 10
  // on the index is past the end and the first picture is used.
  const std::int64_t rank = record["AvatarLv"].integer() / 2;
  piece->SetPicture(kPictures[rank >= 0 && rank < std::ssize(kPictures) ? rank : 0], 1);
  object().Hide();  // until it has a square
  // Has to come last, since Die uses the map, the piece and isMyself.
  if (record["IsDie"].flag()) Die();
}

Vec3 Hero::PlaceOn(int square) const {
  const Vec2 centre = CoopMazeMap::CentreOf(square);
  // The depth follows the seat, -1 for seat 0 and -11 for seat 10, so no two squares share one.
  return {centre.x, centre.y, static_cast<float>(-square - 1)};
}

void Hero::Enter(int square) {
  seat = square;
  object().SetPosition(PlaceOn(square));
  object().Show();
  map->ShowIndicator();
  // Something that lies there still was cleared by a deed that he could not tell of.
  const CoopMazeMap::Grid* grid = map->At(square);
  if (!isMyself && grid && grid->item && !grid->item->fighting()) map->parent().OnMemberSays();
}

// The dead and the fighting ignore steps. A hero without a square has nowhere to slide from, so
// his first one is entered at once.
void Hero::StepTo(int square) {
  if (die || piece->fighting()) return;
  if (seat < 0) return Enter(square);
  // Compares with where he will end up, not with where he is. On the way to 6 and then 7, another
  // 7 is ignored and an 8 is queued.
  if (square == (moving ? pendingMoves.back() : seat)) return;
  pendingMoves.push_back(square);
  // If a slide is running, its arrival picks up the new square; a second slide must not start
  // beside it.
  if (std::exchange(moving, true)) return;
  map->ShowIndicator();
  Moving(square);
}

// The square being walked to stays at the front of the queue until he arrives, so the queue is not
// empty while moving is true. The seat changes only when the last queued square is reached.
void Hero::Moving(int square) {
  const auto arrived = [this, square] {
    pendingMoves.pop_front();
    if (!pendingMoves.empty()) return Moving(pendingMoves.front());
    moving = false;
    Enter(square);
  };
  Spring::To(object(), PlaceOn(square), 25, {this, arrived});
}

void Hero::BattleWith(int target, bool win, bool dies, double seconds, std::function<void()> finished) {
  constexpr int kWidth = CoopMazeMap::WIDTH, kReach = 40;
  // Settles a battle that still runs, its callback included, before its fields are overwritten.
  EndBattle();
  targetSeat = target;
  winLastFighting = win;
  diesOfIt = dies;
  onFinished = std::move(finished);
  piece->SetFighting(true);
  map->ShowIndicator();
  // Puts the effect 40 units towards the target for each column and row between them: one column
  // to the right gives x = 40, one row further gives y = -40.
  piece->battleEffect->SetPosition({static_cast<float>((target % kWidth - seat % kWidth) * kReach),
                                    static_cast<float>((seat / kWidth - target / kWidth) * kReach), -12});
  piece->battleEffect->Show();
  battleTarget = map->At(target)->item;
  if (battleTarget) battleTarget->SetFighting(true);
  After(seconds, [this] { EndBattle(); }, "EndBattle");
}

// Does nothing outside a battle, so the timer, BattleWith and Revive can all call it. The fighting
// flag must be cleared before StepTo, which ignores a fighting hero.
void Hero::EndBattle() {
  if (!piece->fighting()) return;
  Cancel("EndBattle");
  piece->SetFighting(false);
  piece->battleEffect->Hide();
  if (battleTarget) battleTarget->SetFighting(false);
  if (winLastFighting) {
    StepTo(targetSeat);
  } else if (diesOfIt) {
    Die();
  }
  map->ShowIndicator();
  // Emptied before the call, so that the callback may start a battle with a callback of its own.
  // It must hold a function, since calling an empty std::function throws.
  std::exchange(onFinished, {})();
}

void Hero::Die() {
  die = true;
  piece->tweenColor()->Reset();
  Tween::Alpha(piece->spriteIcon, 0.3f, 0.4);
  piece->labelName->color = *piece->nameTweener()->to;
  map->ShowIndicator();
  if (isMyself) map->parent().OnHeroDie();
}

// Ending a deadly battle first lets Die happen before the revival; otherwise the battle's timer
// would kill the revived hero again.
void Hero::Revive() {
  if (diesOfIt) EndBattle();  // its member may be quicker than this board
  if (!std::exchange(die, false)) return;
  Tween::Alpha(piece->spriteIcon, 1, 0.1);
  piece->labelName->color = *piece->nameTweener()->from;
  map->ShowIndicator();
}

void Hero::Speak(const std::string& text) {
  constexpr float kFurthest = 340, kAbove = 70;  // the bubble stays over the board
  const Vec3 at = object().position();
  // The bubble's place is relative to the hero: at x = 400 it moves by -60 to stay at 340, at x =
  // 100 it does not move. In the first row it hangs below him.
  piece->objChat->SetPosition({std::clamp(at.x, -kFurthest, kFurthest) - at.x,
                               seat < CoopMazeMap::WIDTH ? -kAbove : kAbove, piece->objChat->position().z});
  piece->objChat->Get<ChatBox>()->Add(text);
}

void Hero::SetBuff(Kind kind, double value) {
  if (kind != Kind::EliteATK && kind != Kind::EliteHP) return;
  piece->objBuff->Show();
  piece->sprBuffATK->Show(kind == Kind::EliteATK);
  piece->sprBuffHP->Show(kind == Kind::EliteHP);
  piece->tweenColor()->to = kind == Kind::EliteATK ? Color{1, 0, 0, 1} : Color{0, 0.5f, 1, 1};
  piece->tweenColor()->Play();
  // The fraction is cut, not rounded: 0.155 shows 15%. The tiny addition keeps 0.29, which times
  // 100 is just under 29, from showing 28%.
  piece->labelBuffValue->text = fmt::format("{:.0f}%", std::trunc(value * 100 + 1e-6));
}

void Hero::ClearBuff() {
  piece->objBuff->Hide();
  if (!die) piece->tweenColor()->Reset();
}

void Toast::OnVanish() {
  for (auto* fade : object().AllBelow<TweenAlpha>()) fade->Play();
  // The toast is destroyed when its movement ends, whether or not the fades are through.
  tweenPosition->Play().then({&object(), &Object::Destroy});
}

}  // namespace coopmaze
