#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/Mark.h"

// One floor of the list.
class Floors : public Component {
 public:
  void Init(int floor, const Json& condition, bool met, bool next);
  void ShowSelected(bool selected) { m_spriteSelect = selected; }
  void OnClickFloor();
  CALLS(Floors, OnClickFloor)

  FIELD(StringIDLabel, m_IDlabelFloor);
  FIELD(Label, m_labelCondition);
  FIELD(Object, m_sprite0);
  MARK(m_IDlabelCondition, m_texFinish, m_spriteExtra, m_spriteSelect);

 private:
  int m_n32Index = 0;
};

// What anger has bought for the dungeon's fights; its button tells what that does.
class AngerBuff : public Component {
 public:
  struct Buff {
    std::string id, description;  // without an id: none
  };
  void SetBuffShow(Buff buff);
  const Buff& buff() const { return buff_; }
  Task<> OnClickBuff();
  CALLS(AngerBuff, OnClickBuff)
  FIELD(Texture, m_TexBuff);

 private:
  Buff buff_;
};

// The floors down to the next one, of which the player chooses one to fight.
class DungeonBattle : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Dungeon/BattleMain";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override;
  void SetLayer(int floor) { m_n32layer.Select(floor); }

  Task<> OnClickBattle();
  void OnClickHistory();
  Task<> OnClickAdd();
  void OnClickAnger();
  void OnClickShop();
  void OnClickCardGroup();
  void LoadAnew() { Result(); }
  CALLS(DungeonBattle, OnClickBattle, OnClickHistory, OnClickAdd, OnClickAnger, OnClickShop, OnClickCardGroup,
        LoadAnew)

  FIELD(Label, m_labelCurFloor);
  FIELD(Object, m_objCurFloor);
  FIELD(ListCycle, m_Cycle);
  FIELD(AngerBuff, m_buff);
  FIELD(StringIDLabel, m_strlabelCount);

 private:
  Task<> Result();  // reads the dungeon
  void ShowRevives(std::int64_t count);

  SelectedRow<Floors> m_n32layer;
  std::string m_strCash;  // of the next revive
  std::int64_t m_n32Resurrect = 0, anger_ = 0;
  int maxLayer = 120;
  bool m_bOpenAnger = false;
};
