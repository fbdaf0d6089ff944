#pragma once

#include "features/abyss/AbyssWindow.h"

class CardObject;

// The season's destined cards: those that bring more crystals, and those that unlock the enhancement.
class CrystalAbyssTianxuanBlessings : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssTianxuanBlessings";
  void OnLoad(Navigation& navigation) override;
  void OnClickRule() { ShowRules(Rules::DestinedCards); }
  CALLS(CrystalAbyssTianxuanBlessings, OnClickRule)

  FIELD(Label, m_endtime, m_moudle1_info, m_moudle2_info);
  FIELD(Grid, m_moudle1_grid, m_moudle2_grid);
  FIELD(Template, m_obj_cardPrefab);
};

// A destined card. A click tells all about it.
class CrystalAbyssCardElement : public Component {
 public:
  void setCardID(int id);
  CALLS(CrystalAbyssCardElement)

  FIELD(Object, m_transCardParent);

 private:
  Ref<CardObject> cardObject;
};
