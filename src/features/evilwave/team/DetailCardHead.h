#pragma once

#include "ui/kit/cards/CardObject.h"

// A card's head, if wanted with its new skill and a button for its details:
// "GUI/EvilWave/MapEvent/EvilWaveCardHead".
class DetailCardHead : public Component {
 public:
  void Init(const UserCardInfo& card, bool showSkill, bool showDetail);
  const UserCardInfo& userCardInfo() const { return card_; }
  void SetMonochrome(bool grey) { head_->SetMonochrome(grey); }
  void OnClickDetail();
  CALLS(DetailCardHead, OnClickDetail)

  FIELD(Object, m_place);
  FIELD(Texture, skill_icon);
  FIELD(Label, skill_name);
  MARK(detail_icon, skill_obj);

 private:
  Ref<CardObject> head_;
  UserCardInfo card_;
};
