#pragma once

#include "features/mazes/MysticMazeDoor.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/effects/Effect.h"

// Seven mazes around a tower. When all of them are cleared, the tower opens for a while; the player can buy
// a little more of that time.
class MysticMazeUI : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/MysticMaze/MysticMazeUI";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { LoadState(); }
  void OnHide(const Navigation& navigation) override;
  void Frame() override;

  Task<> OnClickAdd();
  int GetLayer() const { return m_n32Layer; }
  void LoadAnew() { LoadState(); }
  CALLS(MysticMazeUI, OnClickAdd, LoadAnew)

  FIELD(Object, m_objT);  // the time left, and the button for more
  FIELD(StringIDLabel, m_labelT);
  FIELDS(mazeItem, m_Mazes);  // of the maps from the second on
  FIELD(mazeItem, m_MyMaze);  // the tower
  FIELD(Texture, m_bk);

 private:
  Task<> LoadState();
  void ShowMazes(const Json& cleared, int seconds);
  void TakeOffer(const Json& data);
  void SetT(int seconds);
  int SecondsLeft() const;
  void Open();
  void StopEffect();
  void EnterTower();

  int m_n32M = 0;            // purchases of time that are left,
  std::string m_strCash;     // the price of the next,
  int m_n32lastAddTime = 0;  // and its seconds
  double closesAt_ = 0;      // in real seconds
  int m_n32Layer = 1;
  Ref<Effect> m_pobjEffect;
};
