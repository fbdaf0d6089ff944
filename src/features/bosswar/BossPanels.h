#pragma once

#include "ui/kit/text/PriceLabel.h"

namespace bosswar {

// A panel of the boss's window: its content grows out of the middle while the rest darkens.
class PopPanel : public Component {
 public:
  void Open();
  void OnClose();
  CALLS(PopPanel, OnClose)

  FIELD(Sprite, m_widMask);
  FIELD(Object, m_transContent);

 protected:
  bool m_bClosing = false;
};

}  // namespace bosswar

// What the boss's next level brings, and what it costs.
class BossBreath : public bosswar::PopPanel {
 public:
  void Init(const Json& data);
  Task<> OnUograde();
  void LoadAnew();
  CALLS(BossBreath, OnUograde, LoadAnew)

  FIELD(Label, m_labelLevel, m_labelLevelto, m_labelDamage, m_labelDamageto, m_labelAttack, m_labelAttackto);
  FIELD(PriceLabel, m_labelGold, m_labelGen);

 private:
  Json _data;  // the offer, until it is bought
};
