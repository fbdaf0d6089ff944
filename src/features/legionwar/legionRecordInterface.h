#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/widgets/Mark.h"

// One fighter of a record.
class LegionRecordSide : public Component {
 public:
  void Init(const Json& record, const std::string& side, bool won);
  CALLS(LegionRecordSide)
  FIELD(Label, m_name, m_legion);
  FIELD(Texture, m_head);
  MARK(win, lose);
};

class legionRecord : public Component {
 public:
  void Init(const Json& record);
  void OnClickPlay();
  CALLS(legionRecord, OnClickPlay)
  FIELD(LegionRecordSide, m_left, m_right);

 private:
  std::string replay_;
};

// The single fights of a territory's battles, of all players or of one.
class legionRecordInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/LegionsBattle/LegionBattleRecords";

  void OnLoad(Navigation& navigation) override { navigation.startLoading = navigation.transparent = true; }
  Task<> Init(std::string mapId);
  Task<> OnClickSearch();
  CALLS(legionRecordInterface, OnClickSearch)
  FIELD(ListCycle, m_Cycle);

 private:
  void Show(const Json& records);
  std::string m_strId;
};

namespace legionwar {

// Whose fights: reports 1 for the player's own, 2 for those of the name that was typed.
class Search : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/LegionsBattle/LegionRecordSearchBoxPrefab";
  void OnCancelButton() { CloseThenReport(0); }
  void OnClickMy() { CloseThenReport(1); }
  void OnClickSearch() { CloseThenReport(2); }
  CALLS(Search, OnCancelButton, OnClickMy, OnClickSearch)
  FIELD(TextInput, m_input);
};

}  // namespace legionwar
