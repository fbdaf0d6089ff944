#pragma once

#include <deque>

#include "platform/motion/DesignedTween.h"
#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

class ChatBox;
class CoopMazeMap;

// What stands on the board of a run.
namespace coopmaze {

enum class Kind { Blank = 1, Treasure, Elixir, Gamble, Mob, EliteATK, EliteHP, Boss, Slain };
Kind KindOf(const Json& number);

// A monster or a find, and what is seen of a hero.
class Item : public Component {
 public:
  void Init(Kind kind, const Json& monster);
  bool isMonster() const { return type >= Kind::Mob && type <= Kind::Boss; }
  bool fighting() const { return fighting_; }
  void SetFighting(bool on);
  void SetPicture(const char* name, float scale);
  TweenColor* nameTweener() const { return labelName->object().Get<TweenColor>(); }
  TweenColor* tweenColor() const { return spriteIcon->object().Get<TweenColor>(); }

  Kind type = Kind::Blank;
  CALLS(Item)
  FIELD(Object, title, battleEffect, objBuff, sprBuffATK, sprBuffHP);
  FIELD(Sprite, spriteIcon);
  FIELD(Label, labelName, labelLevel, labelBuffValue);
  FIELD(Object, objChat);

 private:
  bool fighting_ = false;
};

// A member of the party, on the object of an Item. Squares are named by their seats.
class Hero : public Component {
 public:
  void Init(CoopMazeMap& board, const Json& record);
  std::string nick() const { return data["NickName"].text(); }
  bool canMove() const { return !moving && !die && !piece->fighting(); }
  int goal() const { return moving ? pendingMoves.back() : seat; }

  void Enter(int square);   // at once
  void StepTo(int square);  // after the steps that it has yet to take
  void BattleWith(int target, bool win, bool dies, double seconds, std::function<void()> finished);
  void EndBattle();
  void Die();
  void Revive();
  void Speak(const std::string& text);
  void SetBuff(Kind kind, double value);
  void ClearBuff();
  void ShowName(bool shown) { piece->title->Show(shown); }

  int seat = -1;  // where it has last arrived
  bool isMyself = false, die = false;
  CALLS(Hero)

 private:
  void Moving(int square);
  Vec3 PlaceOn(int square) const;

  Ref<CoopMazeMap> map;
  Ref<Item> piece;
  Ref<Item> battleTarget;
  Json data;
  int targetSeat = -1;
  std::function<void()> onFinished;
  std::deque<int> pendingMoves;
  bool moving = false, winLastFighting = false, diesOfIt = false;
};

// A line of news over the board.
class Toast : public Component {
 public:
  void OnVanish();
  CALLS(Toast)
  FIELD(Label, labelText);
  FIELD(TweenPosition, tweenPosition);
};

}  // namespace coopmaze
