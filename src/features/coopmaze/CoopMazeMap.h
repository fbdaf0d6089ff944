#pragma once

#include <array>
#include <deque>
#include <map>

#include "features/coopmaze/CoopMazePieces.h"

class CoopMazeMain;

// The board that a party shares. It shows what the game server has decided, for the player and for the
// others, and skips seats and members that it does not know. A seat is x + 10 y, from the top left.
class CoopMazeMap : public Component {
 public:
  static constexpr int WIDTH = 10, HEIGHT = 5, EntranceIndex = 9;
  enum Direction { Left, Right, Up, Down };
  struct Grid {
    coopmaze::Kind type = coopmaze::Kind::Blank;
    Json mosterData;
    Ref<coopmaze::Item> item;
  };

  void Create();
  void Init(const Json& maze);
  void Correct(const Json& kinds);  // of all squares but those that are fought for

  static Vec2 CentreOf(int seat);
  static int Next(int seat, Direction direction);          // -1 beyond the edge
  static bool IsStep(std::int64_t from, std::int64_t to);  // at most one
  Grid* At(std::int64_t seat);                             // null for what is no seat
  bool CanMove(int seat, Direction direction) const;
  coopmaze::Hero* HeroOf(const std::string& uid) const;
  coopmaze::Hero* me() const;
  std::size_t nMemberCount() const { return heroList.size(); }
  int Count(coopmaze::Kind kind) const;
  CoopMazeMain& parent() const;

  void OnUserMove(const Json& result);
  void OnUserBattle(const Json& result);
  void OnUserRevive(const Json& result);
  void OnUserRemove(const std::string& uid);
  void OnUserSpeak(const std::string& uid, const std::string& text);

  void ShowIndicator();  // around the player's hero, while it can move; and the heroes' names
  void OnClickIndicator(Direction direction);
  void OnClickLeft() { OnClickIndicator(Left); }
  void OnClickRight() { OnClickIndicator(Right); }
  void OnClickUp() { OnClickIndicator(Up); }
  void OnClickDown() { OnClickIndicator(Down); }
  CALLS(CoopMazeMap, OnClickLeft, OnClickRight, OnClickUp, OnClickDown)

  FIELD(Object, mapRoot, indicator, toastPanel);
  FIELDS(Object, vecDirects);  // in the order of the directions
  FIELD(Template, m_ground, m_wallRight, m_wallDown, m_item, m_toast);

 private:
  void Make(std::int64_t seat, coopmaze::Kind kind);
  void Clear(std::int64_t seat);
  void ApplyStance(const Json& stance, void (coopmaze::Hero::*go)(int seat));
  void OnEvent(const Json& event);
  void OnBattleOver(coopmaze::Hero& hero, const Json& result, const std::string& monster);
  void _T(std::string text);
  Task<> ShowToasts();

  std::array<Grid, WIDTH * HEIGHT> grids;
  std::vector<Ref<Object>> wallHors;   // between columns, row by row
  std::vector<Ref<Object>> wallVerts;  // between rows, column by column
  std::map<std::string, Ref<coopmaze::Hero>> heroList;
  std::deque<std::string> pendingToast;  // the first is on the screen
};
