#pragma once

#include "features/growth/result/TargetView.h"
#include "features/growth/rooms/GrowthPanel.h"

// A panel in which a card uses up exactly one other card.
class PairPanel : public GrowthPanel {
 public:
  void CleanView() override;
  void OnClickSelectMaterial();
  CALLS(PairPanel, OnClickSelectMaterial)

  FIELD(TargetView, m_CardparentLeft, m_CardparentRight);

 protected:
  virtual bool OnCanShow_Material(const UserCardInfo& card) const = 0;
  // Whether what was picked earlier may stay.
  virtual bool KeepsTarget(const UserCardInfo& card) const = 0;
  virtual bool KeepsMaterial(const UserCardInfo& card) const = 0;

  void ShowChoice() override;
  UserCardInfo target() const;
  UserCardInfo material() const;
  bool HasTarget() const;  // else the player is told so
  bool HasBoth() const;

  SelectElementData m_MaterialData;
};
