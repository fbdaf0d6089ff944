#pragma once

#include "features/legion/LegionParts.h"

// A box that gives to one technology. What that has changed of the legion is asked for when it closes.
class DonationBox : public LegionBox {
 public:
  void OnClickBack() override;

 protected:
  void Donated();  // to a technology
  int tech_ = -1;

 private:
  bool donated_ = false;
};

// The three kinds of donation: much crystal, a little, or gold.
class ChangeDonateTypeWindow : public DonationBox {
 public:
  static constexpr std::string_view kPath = "GUI/Society/legion/Boxes/DonateType";
  void Init(int tech);
  void OnClickType1() { Donate(1, 100); }
  void OnClickType2() { Donate(2, 20); }
  void OnClickType3();
  CALLS(ChangeDonateTypeWindow, OnClickType1, OnClickType2, OnClickType3)

  FIELDS(Label, m_hints);

 private:
  Task<> Donate(int kind, int price);
};

// An amount of gold, for a technology or for the legion's resources.
class DonateCoinWindow : public DonationBox {
 public:
  static constexpr std::string_view kPath = "GUI/Society/legion/Boxes/DonateCoin";
  void Init(int tech) { tech_ = tech; }
  void OnClickAdd();
  void OnClickMax();
  Task<> OnSureButton();
  CALLS(DonateCoinWindow, OnClickAdd, OnClickMax, OnSureButton)

  FIELD(TextInput, m_amount);
};
