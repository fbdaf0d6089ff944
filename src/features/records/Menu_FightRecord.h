/*
 * Pairs a window with the rows that it lists. A row holds its entry and its place and passes
 * clicks upward; the window keeps the selection, the filter and the rows themselves. A row has to
 * go through Init before its uid or type is asked for.
 */
#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/text/StringIDLabel.h"

// One fight against another player.
class FightRecord : public Component {
 public:
  void Init(const Json& entry, int index);
  // The mark turns transparent and is not hidden.
  void ShowSelected(bool selected) { selectedFlag->SetAlpha(selected ? 1 : 0); }
  std::string GetUid() const { return m_JsData["Uid"].text(); }
  std::string GetRecordType() const { return m_JsData["Type"].text(); }

  void OnClickRecord();
  void OnClickPlay();
  void OnClickAvatar();
  CALLS(FightRecord, OnClickRecord, OnClickPlay, OnClickAvatar)

  FIELD(Label, m_labelTime, m_labelName, m_labelLevel, m_labelRate, m_labelCnt);
  FIELD(Texture, m_objHeaderTex, m_objBattleResult);
  FIELD(StringIDLabel, m_objRecordType);
  FIELD(Widget, selectedFlag);

 private:
  // The whole entry is kept, since uid, type and replay are read from it later.
  Json m_JsData;
  // Counts rows, not the server's entries, which begin with the player.
  int index_ = 0;
};

// The player's recent fights against others: to watch again, to fight again, or to make friends.
class Menu_FightRecord : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Menu_FightRecords/Menu_FightRecords";

  void OnLoad(Navigation& navigation) override;
  // No value drops the selection and switches the buttons off.
  void SelectRecord(std::optional<int> row);
  void OnClickRecordClass(int kind);  // 0: all

  Task<> OnClickBattle();
  Task<> OnClickFriendApply();
  Task<> OnClickClass();
  CALLS(Menu_FightRecord, OnClickBattle, OnClickFriendApply, OnClickClass)

  FIELD(Texture, m_objHeaderTex);
  FIELD(Label, m_objName, m_objLevel, m_objRate, m_objCnt);
  FIELD(ScrollPanel, m_objDraagablePanel);
  FIELD(Template, m_objFightRecord);
  FIELD(Grid, m_objGrids);
  FIELDS(Button, m_forSelected);

 private:
  Task<> Fill();
  void Show(const Json& list);
  std::string SelectedUid() const;  // empty without a selection

  // Its key is an index into m_objRecords, so Show renews both together.
  SelectedRow<FightRecord> m_objSelectRecord;
  std::vector<Ref<FightRecord>> m_objRecords;
  int kind_ = 0;  // that is shown
};
