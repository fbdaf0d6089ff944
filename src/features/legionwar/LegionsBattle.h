#pragma once

#include "features/legion/Offers.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/Mark.h"

// One territory of the map: who holds it, or that it is fought over.
class LegionBattleInterface_MapData : public Component {
 public:
  void Init(const Json& record, bool recordMode);  // absent: it takes no part
  void OnPress(bool down) { m_outline = down && m_JsData && !m_bRecord; }
  void OnClick();
  void OnClickRecord();
  CALLS(LegionBattleInterface_MapData, OnPress, OnClick, OnClickRecord)

  FIELD(LegionEmblem, m_emblem);
  FIELD(Label, m_labelLegionname, m_labelMapName);
  MARK(m_outline, m_holder, m_uiSpriteBattle, m_btnRecord);

 private:
  Json m_JsData;
  bool m_bRecord = false;
};

// The territories that legions fight over. A touch on one leads to signing up, to its battle, or to its
// records.
class LegionsBattle : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/LegionsBattle/LegionsBattle";
  static std::string FindMapName(const std::string& id);
  static Json Territory(const Json& info, std::string_view id);
  // By their places on the map: the first six are kept for the ids 1 to 6.
  static std::vector<Json> Places(const Json& info);

  struct Notice {
    std::string id;
    std::vector<std::string> values;
  };
  // What a touch on a territory only tells; no id when it leads on, or does nothing.
  static Notice NoticeOf(const Json& territory, const Json& data);

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { Refresh(); }
  void OnEscape() override;
  Task<> Refresh();
  Task<> OnClickArea(Json territory);
  template <class Box>
  Box& Open() {
    return *Open(Box::kPath).template Get<Box>();
  }

  void OnClickRecords() { ShowTerritories(true); }
  void OnBackButton();
  void OnMaxScale() { Magnify(true); }
  void OnMinScale() { Magnify(false); }
  void LoadAnew();
  CALLS(LegionsBattle, OnClickRecords, OnBackButton, OnMaxScale, OnMinScale, LoadAnew)

  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_gridSheets);  // each sheet of the map has room for six territories
  FIELD(Template, m_sheet);
  FIELD(Object, m_targetTran, m_btnRecords, m_MaxScale, m_MinScale, m_schedule, m_boxes);
  FIELD(Label, legionBattleTimeInfo);

 private:
  void ShowTerritories(bool recordMode);
  void Magnify(bool magnify);
  Object& Open(std::string_view path);

  Json m_JsData;
  bool m_bRecord = false;
};

// The legions that have signed up for a territory.
class SignUpBattleInterface : public LegionBox {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/LegionsBattle/SignUpBattleInterface";
  void Init(const Json& legions, const Json& territory);
  void OnClickSure();
  CALLS(SignUpBattleInterface, OnClickSure)

  FIELD(Label, m_label_time, m_labelMapName);
  FIELD(Grid, m_objGrid);
  FIELD(Template, m_objLabelLegionNamePrefab);

 private:
  Json territory_;
};

// The coins that the player's legion bids.
class SignUpMoneyInterface : public LegionBox {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/LegionsBattle/SignUp_MoneyInterface";
  void Init(const Json& territory) { territory_ = territory; }
  Task<> OnClickSure();
  CALLS(SignUpMoneyInterface, OnClickSure)
  FIELD(TextInput, m_Input);

 private:
  Json territory_;
};

// The two legions of a battle that is about to begin.
class JoinOrWatchInterface : public LegionBox {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/LegionsBattle/JoinOrWatchInterface";
  void Init(const Json& territory, const Json& player);
  void OnClickJoin() { Enter(true); }
  void OnClickWatch() { Enter(false); }
  CALLS(JoinOrWatchInterface, OnClickJoin, OnClickWatch)

  FIELD(Label, m_labelMapName, m_labelLeftLegionName, m_labelRightLegionName);
  FIELD(LegionEmblem, m_left, m_right);
  FIELD(Object, m_ButtonJoin);
  FIELD(Grid, m_buttons);

 private:
  void Enter(bool join);
  std::string mapId_;
};
