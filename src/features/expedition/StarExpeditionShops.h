#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/text/PriceLabel.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/Mark.h"

namespace expedition {

// An entry of either shop.
class IShopItem : public Component {
 public:
  virtual void Init(const Json& entry, std::int64_t held) = 0;
  const std::string& GetID() const { return occultId; }
  std::int64_t Price() const { return price_; }  // in crystals
  void OnClickBuy();
  CALLS(IShopItem, OnClickBuy)

 protected:
  std::string occultId;
  std::int64_t price_ = 0;
};

// A row of entries, and what the player can pay for them.
class Shop : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void ShowTitle(bool isSeason);
  virtual Task<> onClickBuy(std::string id, std::int64_t price) = 0;
  void LoadAnew() { GetData(); }
  CALLS(Shop, LoadAnew)

  FIELD(Grid, m_shopList);
  FIELD(Template, m_shopitemPrefab);
  FIELDS(Object, m_title);  // the usual one, a season's

 protected:
  virtual Task<> GetData() = 0;
  void ShowEntries(const Json& entries, std::int64_t held);
};

}  // namespace expedition

class StarExpeditionJiangliItem : public expedition::IShopItem {
 public:
  void Init(const Json& entry, std::int64_t points) override;
  CALLS(StarExpeditionJiangliItem)

  FIELD(AwardCell, m_award);
  FIELD(Label, const_xn, const_je);  // exchanges left, price
  FIELD(Button, m_btnBuy);
  MARK(const_bg);
};

// Awards for expedition points.
class StarExpeditionJiangli : public expedition::Shop {
 public:
  void OnLoad(Navigation& navigation) override;
  static constexpr std::string_view kPath = "GUI/StarExpedition/StarExpeditionjiangli";
  Task<> onClickBuy(std::string id, std::int64_t price) override;
  CALLS(StarExpeditionJiangli)

  FIELD(Label, m_points);

 private:
  Task<> GetData() override;
};

class StarExpeditionShopItem : public expedition::IShopItem {
 public:
  void Init(const Json& entry, std::int64_t cash) override;
  CALLS(StarExpeditionShopItem)

  FIELD(Texture, m_titleImage);
  FIELD(Label, m_titleText, m_introduce);
  FIELD(PriceLabel, m_const);
  FIELD(StringIDLabel, m_remainder);
  MARK(m_SXObj, m_btnBuy);  // the first says that it is at work, and not on sale meanwhile
};

// Help for the open run, for crystals.
class StarExpeditionSecretStore : public expedition::Shop {
 public:
  static constexpr std::string_view kPath = "GUI/StarExpedition/StarExpeditionSecretStore";
  Task<> onClickBuy(std::string id, std::int64_t price) override;
  void OnClickBuyGem();
  CALLS(StarExpeditionSecretStore, OnClickBuyGem)

 private:
  Task<> GetData() override;
};
