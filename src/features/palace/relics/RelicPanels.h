#pragma once

#include "features/palace/KeywordTags.h"
#include "features/palace/UIEndlessPalace.h"
#include "features/palace/relics/PanelKeyword.h"

// What every row of a relic shows: its picture, its name and its keywords.
class RelicRow : public Component {
 public:
  void OnClickedSelf() { ClickedCallBack(ID); }
  CALLS(RelicRow, OnClickedSelf)
  FIELD(Texture, mHeadIcon);
  FIELD(Label, mName);
  FIELD(Object, mSelObj);
  FIELD(Grid, mGird_keyword);
  FIELD(Template, keywordPre);
  std::string ID;
  Callback<std::string> ClickedCallBack;

 protected:
  void ShowRelic(const HolyModel& relic);
  void ShowBright(bool bright);  // its keywords
  std::vector<Ref<Keyword2>> keywords;
};

// A relic to pick, or one in the bag.
class ShengwuItem1 : public RelicRow {
 public:
  void Init(const HolyModel& relic, bool selected, Callback<std::string> clicked);
  void InitInBag(const HolyModel& relic);
  void SetSelStatus(bool selected);
  void SetKeywordStatus(const palace::Ids& sceneKeywords, const palace::Ids& activated);
  CALLS(ShengwuItem1)
  FIELD(Object, mBottom1, mBottom2, mNew, mBlackMask);

 private:
  void Highlight(bool on);
};

// A panel with a list of relics that the player can narrow by their keywords.
class RelicPanel : public PalacePanel {
 public:
  Task<> OnClickedKeyword();
  CALLS(RelicPanel, OnClickedKeyword)
  FIELD(Grid, mGird);
  FIELD(Template, shengwuPre);

 protected:
  void List(palace::Ids relics, const palace::Ids& keywords);  // with a new filter over these keywords
  virtual void ShowRow(RelicRow& row, const HolyModel& relic) {}
  // Picks a relic or puts it back. Beyond the limit the player is told that text.
  void Pick(const std::string& id, int limit, std::string_view fullText);
  palace::Ids selList;  // in the order of picking

 private:
  void InitItems();
  palace::Ids relics_;
  std::shared_ptr<palace::KeywordFilter> keywordDic;
};

// The relics that the player has in this run.
class PanelShengwu : public RelicPanel {
 public:
  void Init();
  CALLS(PanelShengwu)

 private:
  void ShowRow(RelicRow& row, const HolyModel& relic) override;
};

// The choice of the relics to take into a run.
class PanelChooseShengwu : public RelicPanel {
 public:
  void Init();
  Task<> OnClickedSave();
  CALLS(PanelChooseShengwu, OnClickedSave)
  FIELD(Label, mLabNum);

 private:
  void ShowRow(RelicRow& row, const HolyModel& relic) override;
  void OnItemClicked(const std::string& id);
  void UpdateNum();
};
