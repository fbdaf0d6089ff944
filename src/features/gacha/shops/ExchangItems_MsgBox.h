#pragma once

#include <optional>

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/rewards/CommonReward.h"

// How many of one thing the player buys: for prayer points, for a pool's PT, or crystals for stones. The box
// asks the server itself, and tells the player how that went.
//
//   auto box = co_await UISystem::OpenBox<ExchangItems_MsgBox>();
//   box->DiamondExchangeInit(UserData::Info()->InoriStone(), stonesOfAUnit, crystalsOfAUnit);
class ExchangItems_MsgBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/ExchangItems_MsgBox";

  struct Terms {
    std::int64_t funds = 0, price = 0;
    std::optional<std::int64_t> stock;  // none: any number
    std::int64_t Most() const;          // that can be bought
  };

  void Init(const Json& goods, std::int64_t points);
  void PtInit(const Json& award, const std::string& name, Terms terms, std::int64_t storeId,
              std::int64_t poolType);
  void DiamondExchangeInit(std::int64_t userInoriStone, int inoriStone, int diamond);

  void OnClickAddNum();
  void OnClickSubtractNum() { SetCount(count_ - 1); }
  void OnSlide(float value);
  Task<> OnClickRight();
  CALLS(ExchangItems_MsgBox, OnClickAddNum, OnClickSubtractNum, OnSlide, OnClickRight)

  FIELD(CommonReward, _boxReward);
  FIELD(Label, m_labTitle, m_labGoodsName, m_labGoodsPrice, m_labExchangeNum, m_labStock);
  FIELD(Object, m_stockLine, tip);
  FIELD(Sprite, m_sprPropIcon, m_sprSubtractBtn, m_sprAddBtn);
  FIELD(Slider, m_ExchangeSlider);
  FIELD(Button, m_btnExchange);

 private:
  enum class Kind { Points, PT, Diamonds };
  void Start(Kind kind, const Json& award, const std::string& name, const char* currency, Terms terms);
  void SetCount(std::int64_t count);
  float Share() const;  // of the slider that stands for the count
  std::int64_t totalPrice() const { return count_ * terms_.price; }
  Task<> Exchange();

  Kind kind_ = Kind::Points;
  Json award_;
  Terms terms_;
  std::int64_t count_ = 0, storeId_ = 0, poolType_ = 0;
  std::int64_t times_ = 1;  // what the player gets for each that is counted
};
