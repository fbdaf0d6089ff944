#pragma once

#include "features/abyss/AbyssWindow.h"

// The end of a run, over its map: what it has brought, and a badge for each feat.
class CrystalAbyssResult : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssResult";
  void OnLoad(Navigation& navigation) override { OpenOver(navigation); }
  void OnEscape() override { OnSureClick(); }
  // The summary has been booked. The callback runs when the window has gone.
  void Enter(bool won, const abyss::LayerComplete& summary, bool breakThrough, Callback<> callback);
  void OnSureClick() { UISystem::Backward(this, m_pfuncCallback); }
  CALLS(CrystalAbyssResult, OnSureClick)

  FIELD(Object, m_objSuccess, m_objFail);
  FIELD(Label, m_up_limit, m_battleCount, m_baseCollect, m_additionCollect, m_awardCollect, m_retreatLoss,
        m_obtain);
  FIELDS(UIPanel, m_icons);     // energy restored, break-through, new record, new product
  FIELDS(Object, m_vectorArr);  // where they may land

 private:
  void StampBadges(const std::array<bool, 4>& earned);
  Callback<> m_pfuncCallback;
};
