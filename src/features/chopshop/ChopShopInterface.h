#pragma once

#include <deque>

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/text/HtmlLabel.h"

// One kind of goods: what a piece is worth, and how many the player holds.
class GoodPrefab : public Component {
 public:
  void Init(const Json& goods);
  void Clear() { m_labelCount->text = "0"; }
  CALLS(GoodPrefab)

  FIELD(Label, m_strlabelHint, m_labelCount);
  FIELD(Texture, m_tex);
};

// An event in which a trader takes goods for points, and pays when they reach a target.
class ChopShopInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/ChopShop/ChopShop";

  void OnLoad(Navigation& navigation) override;
  Task<> OnClickExchange();
  void OnClickDialog();
  void OnClickRank();
  void LoadAnew() { Fill(); }
  CALLS(ChopShopInterface, OnClickExchange, OnClickDialog, OnClickRank, LoadAnew)

  FIELD(Grid, m_ItemGrid, m_GoodGrid);
  FIELD(Template, m_target, m_goods);
  FIELD(Label, m_strlabelName, m_strlabelPointCnt, m_strlabelStartT, m_strlabelEndT);
  FIELD(HtmlLabel, m_htmlDialog);
  FIELD(Texture, m_objUITexture);
  FIELD(Button, m_buttonExchange);

 private:
  Task<> Fill();
  void Show(const Json& status, std::initializer_list<Json> lines);

  std::deque<std::string> m_strDialog;  // what the trader has still to say
  std::string headIcon_;
  Json goods_;
  std::int64_t recordPoint_ = 0, totalPoint = 0;
};

// The players by their points, from the top or around the player.
class ChopShopRankInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/ChopShop/ChopShopRankInterface";

  void OnLoad(Navigation& navigation) override;
  void OnClickTop() { Fill("devoteMazeActivity.php?do=GetRankList", true); }
  void OnClickMyRank() { Fill("devoteMazeActivity.php?do=GetMyRankList", false); }
  void OnClickAward();
  CALLS(ChopShopRankInterface, OnClickTop, OnClickMyRank, OnClickAward)
  FIELD(ListCycle, m_list);

 private:
  Task<> Fill(std::string operation, bool fromTop);
};

// What their places bring.
class ChopShopAwardInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/ChopShop/ChopShopAward";

  void OnLoad(Navigation& navigation) override;
  CALLS(ChopShopAwardInterface)
  FIELD(Grid, m_objGrids);
  FIELD(Template, m_objperson);

 private:
  Task<> Fill();
};
