/*
 * Declares the points store and its rows, where a row only reports the press and the window does
 * the buying.
 */
#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/widgets/Mark.h"

// One article on sale. It must sit below an EvilWaveStore, which it looks up when pressed.
class EvilWaveStoreItem : public Component {
 public:
  void Init(const Json& goods);
  void OnClickBuy();
  CALLS(EvilWaveStoreItem, OnClickBuy)

  FIELD(AwardCell, m_cell);
  FIELD(Label, m_labPrice, m_labRemaining);
  FIELD(Button, m_btnBuy);

 private:
  // Kept from Init, so that the press can name the article.
  Json goods_;
};

// Goods for merit points, some of them only so many times.
class EvilWaveStore : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveStore";
  void OnLoad(Navigation& navigation) override;
  Task<> onClickBuy(Json goods);
  void LoadAnew() { Fill(); }
  CALLS(EvilWaveStore, LoadAnew)

  FIELD(Label, m_labPoints);
  FIELD(Grid, m_gridGoods);
  FIELD(Template, m_item);

 private:
  Task<> Fill();
};
